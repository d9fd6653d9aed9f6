#pragma once

#include "contents/cache/behavior_details.h"
#include "server/queue/api_proc.h"
#include "server/rest/robot_records.h"

using ContentDetail = std::shared_ptr<const get_contents_Data_response>;

// What all content screens know: the robot's basic data, and each content's detail. Details are also kept in files,
// so that a list stands at once and gets fresh afterwards. It shows nothing, and its tasks run on their callers.
class quor_1022_installable_read : public Component {
public:
    using eInstallStatus = ::eInstallStatus;
    enum class eContentTargetType { Behavior, EyeSkin, SoundSkin };
    using ListEntry = get_robots_contentList_Data_response::Contens;
    using OnUpdate = std::function<void(const ContentDetail &)>;
    struct Fetched {
        ApiProc failed;
        ContentDetail detail;
        bool changed = false;
    };

    static quor_1022_installable_read &GetInstance() { return world().service<quor_1022_installable_read>(); }

    // The basic data. Each request gives the handle that failed, or none; after a failure all stays as it was.
    Task<ApiProc> RequestBasicDataCoroutine(QString cdid, QString modelNumber);
    Task<ApiProc> requestBasicDataOfCurrentRobot();
    Task<ApiProc> RequestContentListCoroutine(QString cdid);
    Task<ApiProc> RequestInstalableContentsCoroutine(QString cdid);
    Task<ApiProc> RequestSystemSettingCoroutine(QString cdid);
    void ClearBasicData();
    bool IsBasicDataDownloaded() const { return instalableContents_response.has_value(); }
    bool HasInstalableContents() const { return IsBasicDataDownloaded(); }

    std::optional<get_robots_installableContents_Data_response> instalableContents_response;
    std::optional<get_robots_contentList_Data_response> contentList_response;
    std::optional<get_robots_systemSetting_Data_response> systemSetting_response;
    QStringList premium_response;
    QList<get_users_contents_Data_response> userContent_response; // The owner's purchases, which no screen asks for.
    QStringList displayTargetCmidList, applyOwnersExtensionTargetList;

    // Details.
    Task<> SetupLocalCache();
    // Asks quietly for all that haven't come in this run. `onUpdate` hears of those that changed and aren't hidden.
    // False when one couldn't be had.
    Task<bool> RequestAllDetailsCoroutine(QString cdid, OnUpdate onUpdate);
    Task<Fetched> RequestDetailsCoroutine(QString cdid, QString cmid);
    // Each content screen calls it when it goes.
    static void StopAllDetailsApiProc();
    // True when it differs from the one held.
    bool AddContentsDetail(const ContentDetail &detail);
    ContentDetail GetContentsDetail(const QString &cmid) const { return ContentsDetailMap.value(cmid); }
    bool IsContainContentsDetail(const QString &cmid) const { return ContentsDetailMap.contains(cmid); }
    bool IsDownloadedDetail(const QString &cmid) const { return ContentsDetailServerMap.contains(cmid); }
    QList<ContentDetail> allDetails() const { return ContentsDetailMap.values(); }

    // Categories.
    std::optional<ListEntry> GetContentListData(const QString &cmid) const;
    // In the order of the robot's list.
    QStringList installedCmids() const;
    // All that a screen may list: what is on the robot, and what is offered to it.
    QStringList listedCmids() const;
    QStringList GetOriginInstallableList(ContentCategory category) const;
    QStringList GetDisplayTargetInstallableList(ContentCategory category) const;
    bool IsContainInstallableList(const QString &cmid, ContentCategory category) const;
    ContentCategory GetFilter(const get_contents_Data_response &detail) const;
    QList<ContentDetail> GetContentsDetailList(ContentCategory category) const;
    QMap<eInstallStatus, QList<ContentDetail>> CreateContentsList(ContentCategory category,
                                                                  eContentTargetType type) const;
    static bool IsTargetContent(const ContentDetail &detail, eContentTargetType type);
    static bool IsOwnedLearnedType(ContentCategory category);
    static bool IsLearnedType(ContentCategory category);
    static bool IsSharedType(ContentCategory category);

    QString RobotLanguage() const;
    // What a robot has learnt is shown in its own language, all else in the app's.
    QString GetContentLanguage(const behaviorDetails &details) const;

protected:
    void awake() override { object()->setObjectName("quor_1022_installable_read_new"); }

private:
    void UpdateDisplayTarget();
    ApiProc askForDetail(const QString &cdid, const QString &cmid, bool quietly) const;
    Fetched takeDetail(const ApiProc &proc);

    QMap<QString, ContentDetail> ContentsDetailMap;
    QSet<QString> ContentsDetailServerMap, ContentsDetailReadCacheFileMap;
    QList<ApiProc> ContentsDetailApiProcList;
};

inline quor_1022_installable_read &contentCache()
{
    return quor_1022_installable_read::GetInstance();
}
