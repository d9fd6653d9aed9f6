/*
 * Shows the news item named by an opened push. start() takes the reference from the shared link
 * manager, and show() waits for the item and then opens its page, or leaves if there is none. A
 * reference with a cdid is looked up among that robot's messages, one without it among the
 * maker's. Both searches return nothing after a failure or without a match, so one check in show()
 * covers every such end.
 */
#include "settings/app/push_news/push_news_screen.h"

#include "core/state/global_params.h"
#include "engine/animation/animator.h"
#include "home/news/news_sources.h"
#include "owner/session/session_helpers.h"
#include "server/queue/api_controller.h"
#include "server/rest/robot_requests.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/screens.h"
#include "ui/screen/focus_group.h"
#include "ui/screen/input_block.h"

namespace {

using NewsData = DeepLinkManager::NewsData;

QStringList markRead(const QString &messageId)
{
    const QStringList ids = NewsSources::LoadReadMessageIds() << messageId;
    NewsSources::SaveReadMessageIds(ids);
    // Handing the list back lets the item be built from the ids just saved, this one included.
    return ids;
}

Task<std::optional<NewsItem>> fetchFromRobot(NewsData news)
{
    const auto robot = app().FindRobotInfo(news.cdid);
    // The order counts: the robot is looked into only after it is known to exist.
    if (!GlobalParams::IsSignIn() || !robot || robot->IsForbiddenNewsContentDownload())
        co_return std::nullopt;

    // Asked for before the templates are awaited, so the two requests can overlap. Each is then
    // checked by itself, as both are needed to build the item.
    const ApiProc proc =
        quorAPIController::Instance().Request(quorAPIRequest_GetRobotsMessages(news.cdid, app().cuid()));
    const auto templates = co_await NewsSources::RequestNewsfeedDataWithCache();
    if (!templates.value) {
        co_await quorAPIController::ProcGeneralErrorDialog(templates.proc);
        co_return std::nullopt;
    }
    // The answer may come later than the templates, and reading it before it is done would look
    // like a failure.
    co_await proc->WaitUntilDone();
    const auto answer = proc->read<get_robots_messages_Data_response>();
    if (!answer) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return std::nullopt;
    }
    for (const NewsSources::RobotMessage &message : answer->messages) {
        // Marking happens inside the match, so a message that is not found is not recorded as
        // read.
        if (message.body.message_id == news.messageId)
            co_return NewsSources::CreateNewsContentData(message, markRead(news.messageId), *templates.value,
                                                         robot->name, robot->cdid);
    }
    co_return std::nullopt;
}

Task<std::optional<NewsItem>> fetchFromMaker(QString messageId)
{
    const auto messages = co_await NewsSources::RequestPluvUsersMessages();
    if (!messages.value) {
        co_await quorAPIController::ProcGeneralErrorDialog(messages.proc);
        co_return std::nullopt;
    }
    for (const UserMessages::Message &message : *messages.value) {
        if (message.body.messageId == messageId)
            co_return NewsSources::CreateNewsContentData(message, markRead(messageId));
    }
    co_return std::nullopt;
}

Task<std::optional<NewsItem>> fetch(NewsData news)
{
    // Ends with this function, so the loading icon is gone before the page moves in.
    const LoadingGuard loading;
    co_await nextFrame();
    co_return co_await (news.cdid.isEmpty() ? fetchFromMaker(news.messageId) : fetchFromRobot(news));
}

} // namespace

void quor_1070_push_notification_news_SM::start()
{
    DeepLinkManager &links = DeepLinkManager::Instance();
    // Copied out before Clear() empties the manager. Clearing keeps the same push from being taken
    // up again at a later opening.
    const NewsData news = links.News.value_or(NewsData());
    links.Clear();
    BackKeyManager::BackKeySetAction(Screens::PushedNews, [this] { OnClick_Close(); });
    run(show(news));
}

Task<> quor_1070_push_notification_news_SM::show(NewsData news)
{
    const std::optional<NewsItem> item = co_await fetch(news);
    if (!item)
        co_return OnClick_Close();

    QObject *page = m_NewsDetailManager->object();
    // Filled before it is shown, so the page never appears without its item.
    m_NewsDetailManager->Setup(*item);
    SceneObject::setShown(page, true);
    Util::Utility::SetAccessibleUIGroupRoot(page, true);
    // Keeps taps out while the page moves in; it ends with the task, once the animation is over.
    const InputBlock block;
    co_await SceneTree::get<Animator>(page)->playAndWait("Show");
}

void quor_1070_push_notification_news_SM::OnClick_Close()
{
    Util::Utility::GoToHomeOrGuidanceScene();
}

#include "moc_push_news_screen.cpp"
