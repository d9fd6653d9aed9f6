/*
 * Holds what is known of one robot and derives from it what the robot may do. Set-up, hospital and
 * patrol are separate flags that can hold together, while the mode is a single string, so at most
 * one of the three mode checks is true. The rules build on one another, so a change to a lower one
 * such as IsForbiddenFeedWithFriend() also reaches news and books. The static functions judge
 * values that needn't belong to a stored robot.
 */
#pragma once

#include <QColor>
#include <QDateTime>

#include <memory>
#include <optional>

// A declaration is enough for the shared pointer below, so users of this header don't need the
// full type.
struct blain_memory;

// One of the owner's robots. It is a value: GlobalParams hands out copies.
struct RobotInfo {
    // The numeric order selects the text in GetPersonalityText(), which counts from Wild.
    enum class ePersonality { None, Wild, Cute, Shy, Easygoing, LittleWild, LittleCute, LittleShy, LittleEasygoing };
    // The two ends of each axis stand side by side, positive first, because strongestOf() counts
    // through them.
    enum class eEmotion { None, Anticipation, Surprise, Fear, Anger, Joy, Sadness, Trust, Disgust };

    static constexpr auto DeviceShadowMode_Normal = "NORMAL";
    static constexpr auto DeviceShadowMode_Development = "DEVELOPMENT";
    static constexpr auto DeviceShadowMode_Prim = "ZURA";                   // The quiet mode.
    static constexpr auto DeviceShadowMode_Brovan = "BROVAN_HOME_SECURITY"; // Watching for the security partner.

    QString cdid;
    QString name;
    bool userSetupCompleted = false;
    QString gender;
    QString birthDay;
    QString modelNumber;
    QString bodyColor;
    ePersonality personality = ePersonality::None;
    QString eyeSkinId;
    QString firmwareVersion;
    // A string that matches none of the three checked modes, an empty one included, restricts
    // nothing.
    QString deviceShadowMode;
    // Copies of a robot share one memory, and none can change it through this pointer.
    std::shared_ptr<const blain_memory> brainMemory;
    bool hospitalized = false;
    bool patrolling = false;

    bool brovanMode() const { return deviceShadowMode == DeviceShadowMode_Brovan; }
    bool developmentMode() const { return deviceShadowMode == DeviceShadowMode_Development; }
    bool primMode() const { return deviceShadowMode == DeviceShadowMode_Prim; }

    // What the robot may do in its present state.
    bool IsRobotSetupCompleted() const { return userSetupCompleted || hospitalized; }
    // Hospital before set-up: IsRobotSetupCompleted() is true for such a robot as well, so this
    // tells the two cases apart.
    bool IsRobotSetupBlocker() const { return !userSetupCompleted && hospitalized; }
    // A robot in hospital is already ruled out by IsRobotSetupCompleted(). The security mode
    // doesn't prevent set-up.
    bool CanStartSetup() const { return !IsRobotSetupCompleted() && !patrolling && !developmentMode() && !primMode(); }
    bool IsForbiddenHontaiVideoStream() const { return !userSetupCompleted || hospitalized || patrolling; }
    // Development mode still allows video, but not this.
    bool IsForbiddenHontaiEmergency() const { return IsForbiddenHontaiVideoStream() || developmentMode(); }
    bool IsForbiddenFeedWithFriend() const
    {
        // Patrol is missing on purpose of the rule: a patrolling robot may still be fed with
        // friends, and IsNotNormalMode() adds patrol for the stricter features.
        return !userSetupCompleted || hospitalized || developmentMode() || primMode() || brovanMode();
    }
    // Also true for a robot that isn't set up, even when its mode is normal.
    bool IsNotNormalMode() const { return IsForbiddenFeedWithFriend() || patrolling; }
    bool IsForbiddenNewsContentDownload() const { return IsNotNormalMode(); }
    bool IsForbiddenBook() const { return IsNotNormalMode(); }

    // None when the birthday is empty or can't be read.
    std::optional<QDateTime> GetBirthDay() const { return GetBirthDay(birthDay); }
    std::optional<QDateTime> GetBirthDayUtc() const { return GetBirthDayUtc(birthDay); }
    static std::optional<QDateTime> GetBirthDay(const QString &text);
    static std::optional<QDateTime> GetBirthDayUtc(const QString &text);

    static ePersonality GetPersonality(double openness, double extroversion);
    static QString GetPersonalityText(ePersonality type);

    // Of the brain memory's four axes. Never None: a robot that feels nothing anticipates.
    template <class Axes> static eEmotion GetStrongestEmotion(const Axes &emotion)
    {
        // The order has to follow the pairs in eEmotion; swapping two axes would report the wrong
        // emotion.
        return strongestOf(
            {emotion.anticipation_surprise, emotion.fear_anger, emotion.joy_sadness, emotion.trust_disgust});
    }
    static QColor GetEmotionColor(eEmotion emotion);

private:
    static eEmotion strongestOf(std::initializer_list<double> axes);
};
