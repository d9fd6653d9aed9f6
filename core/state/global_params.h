#pragma once

#include "core/state/global_constants.h"
#include "core/state/robot_info.h"
#include "core/state/user_setting.h"
#include "engine/scene/world.h"

#include <any>

// What the app knows between screens: who is signed in, the owner's robots and which of them is selected.
class GlobalParams : public Component, public GlobalConstants {
    Q_OBJECT

public:
    static GlobalParams &GetInstance() { return world().service<GlobalParams>(); }
    static bool HasInstance() { return world().existingService<GlobalParams>(); }

    // The owner.
    static bool IsSignIn() { return HasInstance() && !GetInstance().m_cuid.isEmpty(); }
    QString cuid() const { return m_cuid; }
    void setCuid(const QString &cuid);
    UserSetting userSetting;
    void SetUserName(const QString &name) { userSetting.name = name; }
    void SetDateOfBirth(const QString &text) { userSetting.dateOfBirth = text; }
    void SetUserNotificationEnable(std::optional<bool> enable) { userSetting.notificationEnable = enable; }
    void SetUserLocale(const QString &locale) { userSetting.locale = locale; }

    // The selected robot. The choice is stored at once.
    QString cdid() const { return m_cdid; }
    void setCdid(const QString &cdid);
    void SetDefaultCdid();
    // A placeholder named "mivo" when no registered robot is selected.
    RobotInfo GetCurrentRobotInfo() const;
    bool HasUserSetupCompletedRobot() const;

    // The registry, in the order of adding. It exists from InitRobotInfoList() on, and reads as empty before.
    void InitRobotInfoList();
    bool HasRobotInfoList() const { return m_hasRegistry; }
    // The server's list couldn't be read, so an empty registry says nothing about the owner's robots.
    bool isRobotListUnread = false;
    QList<RobotInfo> RobotInfoList() const { return m_robots; }
    std::optional<RobotInfo> FindRobotInfo(const QString &cdid) const;
    bool HasAnyRobot() const { return !m_robots.isEmpty(); }
    bool HasRobotSetupBlocker() const;
    static bool ExsitFirstSetupRobot();

    Task<> AddRobotInfo(QString cdid, QString name, QString gender, QString birthDay,
                        std::optional<bool> userSetupCompleted, QString modelNumber, QString bodyColor,
                        QString firmwareVersion);
    // The part of AddRobotInfo() that needs no server. False when the robot couldn't be added.
    bool RegisterRobot(RobotInfo robot);
    Task<> RequestQueryRobotAbilityContentProgress(QString cdid);
    // Both drop the robot's pending name.
    void SetRobotInfo(const QString &cdid, const QString &name, const QString &gender, const QString &birthDay,
                      bool userSetupCompleted, const QString &modelNumber, const QString &bodyColor,
                      const QString &firmwareVersion, RobotInfo::ePersonality personality);
    void SetRobotFirmwareVersion(const QString &cdid, const QString &version);
    void SetRobotEyeSkinId(const QString &cdid, const QString &id);
    void SetRobotBrainMemory(const QString &cdid, std::shared_ptr<const blain_memory> memory);
    // A name that the server reported waits until a screen is ready to show it.
    void SetRobotInfoNameTmp(const QString &cdid, const QString &name);
    void ApplyRobotInfoNameTmp();
    // By robot id, for all robots: one that is left out is at home, off patrol and in its normal mode.
    void SetHospitalized(const QHash<QString, bool> &hospitalized);
    void SetPatrolling(const QHash<QString, bool> &patrolling);
    void SetDeviceShadowMode(const QHash<QString, QString> &modes);

    // Genders compare without case.
    static bool IsGenderEquals(const QString &a, const QString &b) { return a.toLower() == b.toLower(); }
    static bool IsGenderMale(const QString &gender) { return IsGenderEquals(gender, GENDER_MALE); }
    static bool IsGenderFemale(const QString &gender) { return IsGenderEquals(gender, GENDER_FEMALE); }
    static bool IsGenderNeutral(const QString &gender) { return IsGenderEquals(gender, GENDER_NEUTRAL); }
    static bool IsGenderValid(const QString &gender);
    static QString GetGenderString(const QString &gender);
    static QString GetGenderStringForFriend(const QString &gender);

    // Values that one screen leaves for a later one. Each stays until a reader removes it.
    void HashAdd(const QString &key, std::any value) { m_hash.insert(key, std::move(value)); }
    void HashAdd(const QString &key, const char *text) { HashAdd(key, std::any(QString(text))); }
    bool HashContainsKey(const QString &key) const { return m_hash.contains(key); }
    void HashRemove(const QString &key) { m_hash.remove(key); }
    template <class T> std::optional<T> HashGet(const QString &key) const;
    template <class T> T HashGetAndRemove(const QString &key, T defaultValue);

    // Chooses initial_state_cdid among the robots that can start their set-up: the first that is on line, which gives
    // true, or else the first. Nothing when one of them couldn't even be asked; the owner has read why.
    Task<std::optional<bool>> GetInitialStateCdid();

    // What single features share.
    QString initial_state_cdid = ""; // The robot that first set-up and the Wi-Fi screens work on.
    QString SystemUpdateCdid = "";
    QString Connected_Wifi_SSID = "SSID";
    bool IsAddHontai_Setting = false;
    bool IsWifiConnect_Completed = false;
    bool isTalkBackRunning = false;
    bool needAppUpdateCheck = false;
    RobotInfo::eEmotion LastEmotion = RobotInfo::eEmotion::None;
    int reservedInitOpenFeedModeMenuType = -1;
    std::any eatWithFriendSettingInfo;
    bool DebugShowAllDigPoint = false;
    bool DebugShowVisibilityRangeOfDigPoint = false;

protected:
    void suspended(bool inBackground) override;
    void quitting() override;

private:
    RobotInfo *robot(const QString &cdid);
    RobotInfo *robotOrComplain(const QString &cdid, const char *table);

    QString m_cuid = "";
    QString m_cdid = "";
    bool m_hasRegistry = false;
    QList<RobotInfo> m_robots;
    QHash<QString, QString> m_pendingNames;
    QHash<QString, std::any> m_hash;
};

template <class T> std::optional<T> GlobalParams::HashGet(const QString &key) const
{
    const auto entry = m_hash.constFind(key);
    if (entry == m_hash.cend())
        return std::nullopt;
    if (const T *value = std::any_cast<T>(&*entry))
        return *value;
    qWarning("The value under %s has another type", qUtf8Printable(key));
    return std::nullopt;
}

template <class T> T GlobalParams::HashGetAndRemove(const QString &key, T defaultValue)
{
    T value = HashGet<T>(key).value_or(std::move(defaultValue));
    HashRemove(key);
    return value;
}

inline GlobalParams &app()
{
    return GlobalParams::GetInstance();
}
