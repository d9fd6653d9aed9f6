#pragma once

#include "core/state/robot_info.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "home/robot/moods/emotion_sync_manager.h"
#include "home/robot/ozle_controller_home.h"
#include "robot3d/robot/ozle_appearance.h"
#include "server/queue/errors_told_once.h"
#include "server/static/server_data_utility.h"

#include <QColor>

// Makes the robot at home a likeness of the selected one: colour, eyes, clothes, doings, and the mood of its room.
class RobotLikeness : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ozleController_home, ozleController)
    SCENE_REF(quor_06_play::OZLEAppearance, ozleAppearance)
    SCENE_REF(EmotionSyncManager, emotionSync)
    // Warm and plain until a mood is known.
    VIEW_STATE(QColor, backgroundColor, QColor("#f8cfa4"))

public:
    void takeBodyColor();
    Task<> FetchAndApplyRobotsSystemSetting();
    Task<> LoadAndSetupTavlinData();
    void startBehavior();
    Q_INVOKABLE void OnSystemUpdate() { ozleController->ForceStopAnimation(); }

    Task<> dress(ErrorsToldOnce errors);
    // For another robot. Gives the task that goes on dressing it, if there is anything to put on.
    Task<TaskHandle> beginToChangeClothes();

    // Has the real robot report its mind, reads that, and sets the likeness up, whether or not there was an answer.
    Task<> ProcessAPIAcesses(ErrorsToldOnce errors = {});
    void InitBackgroundColor();
    void SetupEmotionSyncManager();

private:
    Task<> SendBrainMemoryStartEvent();
    Task<> FetchAndApplyRobotsBrain();
    void ApplyEmotionToBg(RobotInfo::eEmotion emotion);
    Task<> ChangeBgColorCoroutine(QColor color);
    Task<> awaitUntilFirstFailure(ServerDirectory directory, Task<> download);

    QPointer<TavlinDataManager> tavlinDataManager;
    QPointer<FashionDataManager> m_fashionDataManager;
    TaskHandle m_fade;
};
