#pragma once

#include "core/state/robot_info.h"
#include "engine3d/effects/audio_source.h"
#include "home/robot/dances/tavlin_data_manager.h"

class Animator;
class OzleEmotionEffectController;

// Plays one thing at a time on the home robot: one of its graph's idles, a pause, or a clip that is put into the state
// "Variable". A tap cuts the play short; with `isSkip` the robot then goes back to rest too.
class OzleVariableAnimController : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(AudioSource, audioSource)
    // The name of a JSON list of AnimClip.
    SCENE_FIELD(QString, animClipList, {})
    // Otherwise the dances are the downloaded ones.
    SCENE_FIELD(bool, isLoadDanceFromDirectRef, true)

public:
    // clang-format off
    enum AnimClipDef {
        Seasonality, PP_Common, PP_Special,
        Appearance_Wild = 1000, Appearance_Cute, Appearance_Shy, Appearance_Easygoing,
        Appearance_LittleWild, Appearance_LittleCute, Appearance_LittleShy, Appearance_LittleEasygoing,
        Emotion_Anticipation0 = 10000, Emotion_Surprise0, Emotion_Fear0, Emotion_Anger0,
        Emotion_Joy0, Emotion_Sadness0, Emotion_Trust0, Emotion_Disgust0,
        Emotion_Anticipation1 = 11000, Emotion_Surprise1, Emotion_Fear1, Emotion_Anger1,
        Emotion_Joy1, Emotion_Sadness1, Emotion_Trust1, Emotion_Disgust1,
        Emotion_Anticipation2 = 12000, Emotion_Surprise2, Emotion_Fear2, Emotion_Anger2,
        Emotion_Joy2, Emotion_Sadness2, Emotion_Trust2, Emotion_Disgust2,
        Mode_Patrol = 20000, Mode_Brovan, Mode_Osumashi, Mode_Waiting,
    };
    // clang-format on
    Q_ENUM(AnimClipDef)

    // A row of the list. Its motion is the pose file named like its definition.
    struct AnimClip {
        QString AnimClipDef;
        QString NameJP, NameUS;
        QString AudioClip;
        double AudioDelayTime = 0;
        JSON_RECORD(AnimClipDef, NameJP, NameUS, AudioClip, AudioDelayTime)
    };

    static constexpr int ANIM_CATEGORY_DIV_VALUE = 10000;
    static constexpr int ANIM_CATEGORY_MOD_VALUE = 10;
    enum Category { ANIM_CATEGORY_DANCE, ANIM_CATEGORY_EMOTION, ANIM_CATEGORY_MODE };
    static int GetAnimClipDefCategory(int value) { return value / ANIM_CATEGORY_DIV_VALUE % ANIM_CATEGORY_MOD_VALUE; }
    static RobotInfo::eEmotion GetEmotionFromAnimClipDef(int value);

    QPointer<TavlinDataManager> tavlinDataManager;

    // For `waitTimeSec`, or, when that is 0, until the robot is at rest again.
    Task<> PlayAnim(QString triggerName, double waitTimeSec, QString dispName, bool isDispDanceName, bool isSkip);
    Task<> PlayVariableAnim(AnimClipDef animClipDef, QString danceNamePrefix, QString danceNameSuffix,
                            bool isDispDanceName, bool isSkip);
    Task<> PlayEmotionAnim(RobotInfo::eEmotion emotion, int type, const QString &danceNamePrefix,
                           const QString &danceNameSuffix, bool isDispDanceName, bool isSkip);
    Task<> PlayAppearanceAnim(RobotInfo::ePersonality personality, const QString &danceNamePrefix,
                              const QString &danceNameSuffix, bool isDispDanceName, bool isSkip);
    Task<> Wait(double waitTimeSec, QString dispName, bool isDispDanceName, bool isSkip);

    void ClearCache();
    // Tidies up after a play whose task was stopped.
    void ClearPlayState();

    // Of the last play, until ClearCache().
    QString PlayAnimClipDefString() const { return m_playAnimClipDefString; }
    QString PlayAnimClipName() const { return m_loaded.inst ? m_loaded.inst->name : ""; }
    QString PlayAnimName() const { return m_loaded.name; }
    bool IsLoadedAnimClip() const { return bool(m_loaded.inst); }
    bool IsSkipAnim() const { return m_isSkipAnim; }

signals:
    void ShowAnimClipName(const QString &name);
    void HideAnimClipName();

protected:
    void awake() override;
    void switched(bool) override { m_isSkipAnim = false; }

private:
    Task<> LoadAnimationClip(AnimClipDef animClipDef);
    std::optional<TavlinDataInstance> findClip(AnimClipDef animClipDef) const;

    Task<> turn();
    Task<> PlayAnim_Init();
    void showCaption(const QString &caption, bool isWanted);
    void finishVariable();

    // Without a limit a wait lasts as long as the clip that is playing.
    using Limit = std::optional<double>;
    Task<> WaitAnim(const QString &stateName, bool isSkip, Limit limit = {})
    {
        return waitForState(stateName, true, isSkip, limit);
    }
    Task<> WaitNotAnim(const QString &stateName, bool isSkip, Limit limit = {})
    {
        return waitForState(stateName, false, isSkip, limit);
    }
    Task<> waitForState(QString stateName, bool isIn, bool isSkip, Limit limit);
    Task<> WaitTimeSec(double waitTimeSec, bool isSkip);

    void StartAudioClip(const SoundClip &clip, double delay);
    void StopAudioClip();

    Animator *m_animator = nullptr;
    OzleEmotionEffectController *m_emotionEffect = nullptr;
    QList<AnimClip> m_clips;
    TavlinDataInstance m_loaded;
    QString m_playAnimClipDefString = "";
    TaskHandle m_pendingSound;
    bool m_hasClipBegun = false;
    bool m_isSkipAnim = false;
    bool m_isPlayAnim = false;
};
