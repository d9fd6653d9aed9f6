#pragma once

#include "server/queue/api_proc.h"
#include "server/rest/content_records.h"

// Tricks that one owner shares by a link and another has a robot learn. The popups are left to the screens.
namespace SharedBehaviorUtil {

// False, with both null, unless the link names a trick and its sharer's robot by ids that are safe to send.
bool TryGetValue(const QString &link, QString &cdid, QString &cmid);

// The counts hold with `isSuccess`. Without it, `isShared` false means that the trick isn't shared (any more),
// and true that `apiProc` failed.
struct FeedbackResponse {
    bool isSuccess = false;
    bool isShared = false;
    ApiProc apiProc;
    int likeCount = 0;
    int downloadCount = 0;
    bool isLiked = false;
};

// Both show the loading indicator. The second also asks whether the user has liked the trick.
Task<FeedbackResponse> RequestSharedFeedbackInfoForInstall(QString cdid, QString cmid);
Task<FeedbackResponse> RequestSharedFeedbackInfoForShare(QString cdid, QString cmid, QString cuid);

// Without a status, `proc` is the read that failed, or none when a minute has passed.
struct InstallResult {
    QString status;
    QString error;
    ApiProc proc;
};

Task<InstallResult> WaitUntilInstalled(QString cdid, QString cmid);
bool ShouldSystemUpdate(const QString &status, const QString &error);
QString GetErrorText(const QString &status, const QString &error);

using Content = get_robots_contentList_Data_response::Contens;
std::optional<Content> GetContent(const get_robots_contentList_Data_response &list, const QString &cmid);
bool IsInstalled(const get_robots_contentList_Data_response &list, const QString &cmid);
// Through the legacy processor, which shows its own popups. Nothing after a failure.
Task<std::optional<get_contents_Data_response>> RequestContentDetail(QString cdid, QString cmid);
// Of the content's first behaviour.
std::optional<ContentNames> GetContentName(const get_contents_Data_response &content,
                                           quor00_TextManager::eLanguage language);

} // namespace SharedBehaviorUtil
