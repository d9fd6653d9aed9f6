#pragma once

#include "engine/scene/component.h"

// What the panels note and nothing reads: shared<DebugOverrides>().
struct DebugOverrides {
    int DebugForceEmotion = 0;
    QString DebugForceTimeSlot, DebugForceWeather, DebugForceEffect, DebugForceSeason;
    QDateTime currentTime;
};

// The panels of DebugPanels.qml. Their operations take what its inputs hold.
namespace GlobalDebugMenu {

class SceneDebug : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QString, previousScene, {})
    VIEW_STATE(QString, currentScene, {})

public:
    void SetSceneInfo(const QString &current, const QString &prev);
    Q_INVOKABLE void Apply(const QString &screen);

protected:
    void start() override;
};

class BookDebug : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    Q_INVOKABLE void ApplyBookId(const QString &bookId);
};

class HomeDebug : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    Q_INVOKABLE void SetHomeAnimationDebugEnabled(bool enabled);
    Q_INVOKABLE void SetHomeMivoEmotionOverride(int emotion);
    Q_INVOKABLE void ClearBannerContentsRead();
};

class PlayDebug : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(bool, fillsGauges, false)
    VIEW_STATE(bool, showsDigPoints, false)
    VIEW_STATE(bool, showsDigRanges, false)
    VIEW_STATE(bool, isResetting, false)

public:
    Q_INVOKABLE void SetFeedFriendDanceDemoDebugEnabled(bool enabled);
    Q_INVOKABLE void SetPlayAnimationDebugEnabled(bool enabled);
    Q_INVOKABLE void SetOZLERewardGaugeFullEnabled(bool enabled);
    Q_INVOKABLE void SetTimeSlot(const QString &id);
    Q_INVOKABLE void SetWeather(const QString &id);
    Q_INVOKABLE void SetEffect(const QString &id);
    Q_INVOKABLE void SetSeason(const QString &id);
    // "1st_normal" to "3rd_rare".
    Q_INVOKABLE void PlayFireworks(const QString &type);
    Q_INVOKABLE void OnShowAllDigPointToggle(bool isOn);
    Q_INVOKABLE void OnShowVisibilityRangeOfDigPointToggle(bool isOn);
    Q_INVOKABLE void ResetTreasureHunt();

protected:
    void update() override;

private:
    Task<> allowAnotherDig();
};

class SignInDebug : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QString, sessionId, {})
    VIEW_STATE(QString, refreshToken, {})
    VIEW_STATE(QString, idToken, {})

public:
    Q_INVOKABLE void ApplySSID(const QString &text);
    Q_INVOKABLE void ApplyRefresh(const QString &text);
    Q_INVOKABLE void ApplyToken(const QString &text);

protected:
    void switched(bool on) override;
};

class TimeDebug : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QString, currentTime, {})
    VIEW_STATE(QString, shiftedTime, {})
    VIEW_STATE(QString, lastAccess, {})

public:
    QDateTime GetTime() const;
    // From the year to the second. What is no number stays as it is now; an impossible date clears the shift.
    Q_INVOKABLE void SetTime(const QStringList &parts);
    // A text that is no date and time clears it too.
    void SetTime(const QString &text);
    Q_INVOKABLE void ClearTime() { m_offset = 0; }
    Q_INVOKABLE void ClearLastAccessTime();

protected:
    void switched(bool on) override;
    void update() override;

private:
    qint64 m_offset = 0;
};

} // namespace GlobalDebugMenu

// Deletes the play room's counts on the server: the robot's once it is set up, and the owner's before.
class APIDebug : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    Q_INVOKABLE void DeletePlayLearnData();
    Q_INVOKABLE void DeletePlayContactsData();
};
