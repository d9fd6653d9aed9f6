/*
 * Gathers news from the robots' messages and the user's own, and stores the ids of those read.
 * gather merges both, drops what IsDispNews rejects and sorts the rest newest first. Two flags
 * travel with the result: isComplete tells whether a missing id may be taken as gone, and
 * hasFailed whether something couldn't be read. They differ, since a robot may be skipped without
 * any failure.
 */
#include "home/news/news_sources.h"

#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "engine/support/log.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "server/rest/user_requests.h"
#include "server/static/static_files.h"

#include <QRegularExpression>

namespace {

// Changing this key loses sight of the marks already stored.
constexpr auto readMarksKey = "ReadMessageIds";

} // namespace

// The ids are joined with commas, so one that contained a comma would be loaded as two.
void NewsSources::SaveReadMessageIds(const QStringList &ids)
{
    PlayerPref_Manager::SetString(readMarksKey, ids.join(','));
    PlayerPref_Manager::Save();
}

QStringList NewsSources::LoadReadMessageIds()
{
    return PlayerPref_Manager::GetString(readMarksKey).split(',');
}

Task<NewsSources::Fetched<NewsSources::Templates>> NewsSources::RequestNewsfeedDataWithCache()
{
    const auto file = co_await Util::APIUtility::RequestStaticServerWithCache(
        quor00_TextManager::GetSystemLanguageNewsfeedJsonProxy());
    co_return {file.read<Templates>(), file.proc};
}

Task<NewsSources::Fetched<QList<UserMessages::Message>>> NewsSources::RequestPluvUsersMessages()
{
    const QString cuid = app().cuid();
    const ApiProc proc =
        co_await send(quorAPIRequest_GetUsersMessages(cuid, quor00_TextManager::GetSystemLanguageBCP47()));
    // Without a cuid the answer is read as a bare list of messages, and otherwise as an object
    // that holds the list.
    if (cuid.isEmpty())
        co_return {proc->read<QList<UserMessages::Message>>(), proc};
    const auto answer = proc->read<UserMessages>();
    co_return {answer ? std::optional(answer->messages) : std::nullopt, proc};
}

std::optional<NewsItem> NewsSources::CreateNewsContentData(const RobotMessage &message,
                                                           const QStringList &readMessageIds,
                                                           const Templates &newsfeedDataMap, const QString &name,
                                                           const QString &cdid)
{
    const auto &body = message.body;
    const auto words = newsfeedDataMap.find(body.data.message);
    // The words come from the templates, looked up by the message's key. Without an entry there
    // the message gives no item.
    if (words == newsfeedDataMap.end())
        return std::nullopt;
    // Only a null image is replaced by the picture for the news type; one that is empty but not
    // null is kept as it is.
    return NewsItem{
        .title = words->title,
        .hontaiName = name,
        .date = Util::DateUtility::ToLocalDateTime(message.created_at),
        .imageName = words->thumbnail,
        .detailImageName = words->image.isNull() ? NewsItem::GetImagePathFromHontaiNewsType(
                               NewsItem::GetHontaiNewsType(body.data.message))
                                                 : words->image,
        .type = body.type,
        .detailText = words->body,
        .notReadFlag = !readMessageIds.contains(body.message_id),
        .messageId = body.message_id,
        .url = words->reference,
        .isFromHontai = true,
        .message = body.data.message,
        .parameters = body.data.parameters,
        .cdid = cdid,
        .transitionRaw = words->transition,
    };
}

NewsItem NewsSources::CreateNewsContentData(const UserMessages::Message &message, const QStringList &readMessageIds)
{
    const auto &body = message.body;
    const auto extras = Json::read<UserMessages::Payload::Data>(body.payload.data);
    // Only data that is present but unreadable is logged. The item is made all the same, with code
    // and gift empty.
    if (!extras && !body.payload.data.isEmpty())
        Log::warning("The data of message " + body.messageId + " can't be read");
    return {
        .title = body.payload.notification.title,
        .date = Util::DateUtility::ToLocalDateTime(message.createdAt.value_or(0)),
        .imageName = body.thumbnail,
        .detailImageName = body.contentImage,
        .type = body.category,
        .detailText = body.payload.notification.body,
        .notReadFlag = !readMessageIds.contains(body.messageId),
        .messageId = body.messageId,
        .url = body.reference,
        .code = extras ? extras->code : "",
        .gift = extras ? extras->gift : "",
        .transitionRaw = body.transition,
    };
}

bool NewsSources::IsDispNews(const NewsItem &item)
{
    // The anchors bind just the N codes, which must match whole: N2-6 passes, N2-7 and N2-61
    // don't. The other words may stand anywhere in the text.
    static const QRegularExpression knownCategory(
        R"(\A(N1-[1-3]|N2-[1-6]|N3-[1-8])\z|NULL_FROM_CLOUD|COUPON|PURCHASE|TRANS|ACTIVATION1-1)");
    return item.isFromHontai ? item.GetHontaiInfoType() != NewsItem::HontaiInfoType::None
                             : item.GetPluvInfoType().contains(knownCategory);
}

// Takes the ids by value, as the caller's list may change while this waits.
Task<NewsSources::Gathered> NewsSources::gather(QStringList readMessageIds)
{
    Gathered news;
    if (GlobalParams::IsSignIn())
        news = co_await gatherFromRobots(readMessageIds);

    const auto messages = (co_await RequestPluvUsersMessages()).value;
    for (const UserMessages::Message &message : messages.value_or(QList<UserMessages::Message>()))
        news.items.append(CreateNewsContentData(message, readMessageIds));
    // An empty answer counts as incomplete though not as failed, so no marks are dropped on the
    // strength of it.
    news.isComplete &= messages && !messages->isEmpty();
    news.hasFailed |= !messages;

    news.items.removeIf(std::not_fn(IsDispNews));
    // The sort is stable, so items of the same time stay in gathering order, the robots' before
    // the user's.
    std::stable_sort(news.items.begin(), news.items.end(), [](const NewsItem &a, const NewsItem &b) {
        return a.date.toMSecsSinceEpoch() > b.date.toMSecsSinceEpoch();
    });
    co_return news;
}

Task<NewsSources::Gathered> NewsSources::gatherFromRobots(QStringList readMessageIds)
{
    const std::optional<Templates> templates = (co_await RequestNewsfeedDataWithCache()).value;
    // Robot messages get their words from the templates, so without them no robot is asked.
    if (!templates)
        co_return {.hasFailed = true};

    Gathered news{.isComplete = !app().isRobotListUnread};
    const QString cuid = app().cuid();
    QList<std::pair<RobotInfo, ApiProc>> requests;
    for (const RobotInfo &robot : app().RobotInfoList()) {
        // A robot that can't be asked makes the result incomplete, which keeps its marks from
        // being dropped. One that is merely not set up by its user is passed over without that.
        if (robot.cdid.isEmpty() || cuid.isEmpty()
            || (robot.IsRobotSetupCompleted() && robot.IsForbiddenNewsContentDownload()))
            news.isComplete = false;
        else if (robot.userSetupCompleted)
            requests.append(
                {robot, quorAPIController::Instance().Request(quorAPIRequest_GetRobotsMessages(robot.cdid, cuid))});
    }

    // The requests have all been made by now, so their waits can overlap. Each robot here is a
    // copy, which a change to the app's list doesn't touch.
    for (const auto &[robot, proc] : requests) {
        co_await proc->WaitUntilDone();
        const auto answer = proc->read<get_robots_messages_Data_response>();
        // A failure holds up the loop for the dialog, but the robots after it still add their
        // news.
        if (!answer)
            co_await quorAPIController::ProcGeneralErrorDialog(proc);
        news.isComplete &= answer.has_value();
        news.hasFailed |= !answer;
        for (const RobotMessage &message : answer ? answer->messages : QList<RobotMessage>()) {
            if (const auto item = CreateNewsContentData(message, readMessageIds, *templates, robot.name, robot.cdid))
                news.items.append(*item);
        }
    }
    co_return news;
}
