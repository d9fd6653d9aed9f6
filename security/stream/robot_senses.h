#pragma once

#include "core/state/robot_info.h"
#include "engine/scene/component.h"

// What goes with the live picture: the robot's battery, whom and what it notices, and how it feels.
class RobotSenses : public Component {
    Q_OBJECT
    QML_ELEMENT
    // From 1 to 4; 0 when the robot doesn't say, and -1 before it has been asked.
    VIEW_STATE(int, batteryBars, -1)
    VIEW_STATE(bool, isFindPerson, false)
    VIEW_STATE(bool, isFindFriend, false)
    VIEW_STATE(bool, isFindHobby, false)
    VIEW_STATE(bool, isSleepy, false)
    VIEW_STATE(int, emotion, 0) // A RobotInfo::eEmotion.
    VIEW_STATE(QColor, emotionColor, RobotInfo::GetEmotionColor(RobotInfo::eEmotion::None))

public:
    static int barsOf(int batteryPercentage);

    void readBattery() { run(UpdateEnergyCoroutine()); }
    // Every ten seconds. A second call changes nothing.
    void followBrain();
    void stop();

private:
    Task<> UpdateEnergyCoroutine();
    Task<> GetRobotsBrainCoroutine();
    void take(const blain_memory &memory);
    void feel(RobotInfo::eEmotion feeling);

    TaskHandle m_brainPoll;
};
