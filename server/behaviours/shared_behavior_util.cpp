/*
 * Takes a shared trick from its link to its installation on a robot. TryGetValue() gets the ids
 * that the requests need, the two feedback requests build on each other, and WaitUntilInstalled()
 * polls until there is an outcome, which GetErrorText() can put into words. Nothing is remembered
 * between calls. A 404 is often a valid answer here, so it is kept apart from other failures
 * throughout.
 */
#include "server/behaviours/shared_behavior_util.h"

#include "server/legacy/quor_processor.h"
#include "server/queue/api_controller.h"
#include "server/rest/content_requests.h"

#include <QRegularExpression>

namespace SharedBehaviorUtil {
namespace {

// In seconds, as is the pause between two reads.
constexpr double installLimit = 60;
constexpr double installPause = 1;
constexpr auto errorNeedsUpdate = "CON-001-0004";
constexpr auto errorMemoryFull = "CON-001-0005";

} // namespace

bool TryGetValue(const QString &link, QString &cdid, QString &cmid)
{
    static const QRegularExpression form("/#/tricks/(?<cmid>.*?)/.*?cdid=(?<cdid>[^&]*)");
    const auto match = form.match(link);
    // The length is 0 both for an empty id and for a link that doesn't match, so neither gets as
    // far as isPlainId().
    const auto isId = [&](const char *name) { return match.capturedLength(name) && isPlainId(match.captured(name)); };
    const bool isTrick = isId("cdid") && isId("cmid");
    // Both are written on every call, so a refused link can't leave the caller with the ids of an
    // earlier one.
    cdid = isTrick ? match.captured("cdid") : QString();
    cmid = isTrick ? match.captured("cmid") : QString();
    return isTrick;
}

Task<FeedbackResponse> RequestSharedFeedbackInfoForInstall(QString cdid, QString cmid)
{
    FeedbackResponse result;
    result.apiProc = co_await sendWithLoadingIcon(
        quorAPIRequest_GetContentPermission(cdid, cmid, quorAPIRequest_GetContentPermission::ActionPublicShare));
    const auto permission = result.apiProc->read<ContentPermission>();
    // Without a readable permission, only a 404 means unshared. After a 500, say, `isShared` stays
    // true while `isSuccess` is false, which tells the caller that the request failed.
    result.isShared = permission ? permission->permit : result.apiProc->status() != 404;
    if (!permission || !result.isShared)
        co_return result;

    // Replaces the permission's answer, so that `apiProc` is that of the last request made, and
    // thus of the one that failed.
    result.apiProc = co_await sendWithLoadingIcon(quorAPIRequest_GetContentFeedback(cmid));
    const auto feedback = result.apiProc->read<ContentFeedback>();
    if (feedback) {
        result.likeCount = feedback->likes;
        result.downloadCount = feedback->downloads;
    }
    // A 404 passes for a trick without any feedback: success, with both counts left at 0.
    result.isSuccess = feedback || result.apiProc->status() == 404;
    co_return result;
}

Task<FeedbackResponse> RequestSharedFeedbackInfoForShare(QString cdid, QString cmid, QString cuid)
{
    FeedbackResponse result = co_await RequestSharedFeedbackInfoForInstall(cdid, cmid);
    if (!result.isSuccess)
        co_return result;
    result.apiProc = co_await sendWithLoadingIcon(
        quorAPIRequest_GetUserContentFeedback(cuid, cmid, quorAPIRequest_UserContentFeedback::ActionLike));
    const auto own = result.apiProc->read<UserContentFeedback>();
    // A 404 means here that the user hasn't liked the trick. After any other failure `isSuccess`
    // becomes false, though the counts already read stay in the result.
    result.isLiked = own && own->result;
    result.isSuccess = own || result.apiProc->status() == 404;
    co_return result;
}

Task<InstallResult> WaitUntilInstalled(QString cdid, QString cmid)
{
    const double deadline = world().clock().real() + installLimit;
    // The deadline is checked before the read, so one last read is made after it has passed. An
    // install that finishes during the final pause is still noticed.
    for (bool isLastTry = false; !isLastTry; co_await seconds(installPause)) {
        isLastTry = world().clock().real() >= deadline;
        const ApiProc proc = co_await send(quorAPIRequest_GetRobotsContentList(cdid, true));
        // A single failed read ends the wait, and its `proc` tells the caller why.
        if (!proc->IsSuccess())
            co_return {.proc = proc};
        const auto list = proc->read<get_robots_contentList_Data_response>();
        // An unreadable list, or one without the trick, counts as not installed yet, and polling
        // goes on.
        const auto content = list ? GetContent(*list, cmid) : std::nullopt;
        if (content && (content->status == Content::INSTALLED || content->status == Content::ERROR_INSTALL))
            co_return {content->status, content->error, proc};
    }
    co_return {};
}

bool ShouldSystemUpdate(const QString &status, const QString &error)
{
    return status == Content::ERROR_INSTALL && error == errorNeedsUpdate;
}

QString GetErrorText(const QString &status, const QString &error)
{
    using enum eStringID;
    if (ShouldSystemUpdate(status, error))
        return textOf(QUOR_STR_ERR_GENERAL_REQ_UPDATE);
    // The code counts only together with a failed install. After a timeout the status is empty,
    // which gives the general text.
    const bool isFull = status == Content::ERROR_INSTALL && error == errorMemoryFull;
    return textOf(isFull ? QUOR_STR_ERR_ACT_SHARE_INSTALL_LIMIT : QUOR_STR_ERR_ACT_DETAIL_INSTALL);
}

std::optional<Content> GetContent(const get_robots_contentList_Data_response &list, const QString &cmid)
{
    for (const Content &content : list.contentList) {
        if (content.contentInfo.cmid == cmid)
            return content;
    }
    return std::nullopt;
}

bool IsInstalled(const get_robots_contentList_Data_response &list, const QString &cmid)
{
    return GetContent(list, cmid).value_or(Content()).status == Content::INSTALLED;
}

Task<std::optional<get_contents_Data_response>> RequestContentDetail(QString cdid, QString cmid)
{
    quorProcessor &processor = quorProcessor::GetInstance();
    const LegacyResult result = co_await processor.call(quorProcessor::get_contents, {.cdid = cdid, .cmid = cmid});
    // The processor is shared, so its flag is lowered whatever the result was, before the next
    // caller comes.
    processor.lowerPassFlag(quorProcessor::get_contents);
    const auto found = result.read<QList<get_contents_Data_response>>();
    co_return found && !found->isEmpty() ? std::optional(found->first()) : std::nullopt;
}

std::optional<ContentNames> GetContentName(const get_contents_Data_response &content,
                                           quor00_TextManager::eLanguage language)
{
    // A content without behaviours gives an empty list here, and so no name at all in the end.
    const QList<ContentNames> names = content.behaviors.value(0).behaviorNames;
    const auto wanted = get_contents_Data_response::GetContentsNameByLangage(language, names);
    // A name in another language is better than none, so the first one stands in when the wanted
    // language is missing.
    return wanted || names.isEmpty() ? wanted : names.first();
}

} // namespace SharedBehaviorUtil
