#pragma once

#include "home/robot/ozle_variable_anim_controller.h"

// The home robot's day: an entrance, then one drawn behaviour after another, with pauses between them.
class OzleBehaviorController : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(double, minWaitTimeSec, 20)
    SCENE_FIELD(double, maxWaitTimeSec, 30)
    // Where the robot has no character or mood, take the defaults rather than drawing one.
    SCENE_FIELD(bool, isStopDefaultRandomSelect, false)
    // A caption for everything, not only for dances.
    SCENE_FIELD(bool, isDispDanceNameAll, false)
    // Draw the mode clip, whatever mode the robot is in.
    SCENE_FIELD(bool, isModeRandomSelect, false)

public:
    enum class Behavior { Nothing, Default, Emotion, Seasonality, PP_Common, PP_Special, Mode_Special, Appearance };
    using Player = OzleVariableAnimController;

    struct BehaviorWeight {
        OzleBehaviorController::Behavior Behavior = Behavior::Nothing;
        int Weight = 1;
    };
    struct PlayAnimInfo {
        QString TriggerName;
        double MinWaitTimeSec = 0; // 0: until the robot is at rest again.
        double MaxWaitTimeSec = 0;
        int Weight = 1;
    };
    struct PlayVariableAnimInfo {
        Player::AnimClipDef AnimClipDef = Player::Mode_Patrol;
        int Weight = 1;
    };

    QList<BehaviorWeight> behaviorWeightList{
        {Behavior::Emotion, 50},   {Behavior::Default, 10},    {Behavior::Seasonality, 10},
        {Behavior::PP_Common, 10}, {Behavior::PP_Special, 10}, {Behavior::Mode_Special, 10},
    };
    QList<PlayVariableAnimInfo> modeAnimList{
        {Player::Mode_Patrol}, {Player::Mode_Brovan}, {Player::Mode_Osumashi}, {Player::Mode_Waiting}};
    RobotInfo::ePersonality defaultPersonality = RobotInfo::ePersonality::Wild;
    RobotInfo::eEmotion defaultEmotion = RobotInfo::eEmotion::Anticipation;

    // Always from the entrance.
    void StartBehavior();
    void StopBehavior();

    // The idles that suit this robot's doings and gender.
    static QList<PlayAnimInfo> GetDefaultAnimTriggerNameList(const RobotInfo &robot);
    // None for a robot in no mode.
    static std::optional<Player::AnimClipDef> GetModeAnim(const RobotInfo &robot);

protected:
    void awake() override;

private:
    Task<> ExecuteBehavior();
    // False when the behaviour was cancelled.
    Task<bool> perform(Behavior behavior);
    Task<> playIdle();
    Task<> playDance(Player::AnimClipDef set) { return m_anim->PlayVariableAnim(set, "♪ ", "", true, true); }
    Task<bool> playMode();
    Task<> playEntrance(RobotInfo::ePersonality personality);
    void report(Behavior behavior) const;
    Task<> pause();

    Behavior GetHappenBehavior() const;
    PlayAnimInfo GetHomeDefaultAnimInfo() const;
    PlayVariableAnimInfo GetPlayVariableAnimInfo() const;
    RobotInfo::ePersonality GetPersonality();
    RobotInfo::eEmotion GetEmotion();
    template <class Trait> Trait orFallback(Trait known, Trait &fallback, const QString &asker) const;

    Player *m_anim = nullptr;
    TaskHandle m_loop;
};
