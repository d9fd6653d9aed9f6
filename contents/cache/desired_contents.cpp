/*
 * Sends small JSON bodies through the processor to put a content on the current robot, take it off
 * or assign a purchase to it. The three senders share write, which adds the current owner's and
 * robot's ids from app(). A taken wish doesn't show that the robot has acted, so a caller can
 * follow it with pollContentList, which rereads the robot's list through the shared cache.
 */
#include "contents/cache/desired_contents.h"

#include "contents/cache/content_cache.h"
#include "core/state/global_params.h"
#include "server/legacy/quor_processor.h"

namespace DesiredContents {
namespace {

Task<bool> write(quorProcessor::eRESTAPI_Method method, QString cmid, QString body)
{
    const LegacyArguments arguments{.cuid = app().cuid(), .cdid = app().cdid(), .cmid = cmid, .body_json = body};
    co_return (co_await quorProcessor::GetInstance().call(method, arguments)).isAnswered();
}

} // namespace

Task<bool> PostUsersRobotsDesiredContents(QString cmid)
{
    return write(quorProcessor::post_users_robots_desired_contents, cmid, bodyOf({{"cmid", cmid}}));
}

Task<bool> DeleteUsersRobotsDesiredContents(QString cmid)
{
    return write(quorProcessor::delete_users_robots_desired_contents, cmid, bodyOf({{"cmid", cmid}}));
}

Task<bool> assignPurchase(QString cmid)
{
    return write(quorProcessor::put_users_contents, cmid, bodyOf({{"cdid", app().cdid()}}));
}

Task<Wait> pollContentList(double limit, std::function<bool()> isOver)
{
    const double deadline = world().clock().real() + limit;
    for (;;) {
        co_await seconds(1);
        // Taken before the read, so one read still starts after the deadline, and isOver judges
        // its outcome before the wait gives up.
        const bool isLastTry = world().clock().real() > deadline;
        const ApiProc failed = co_await contentCache().RequestContentListCoroutine(app().cdid());
        if (isOver())
            co_return {.isOver = true};
        if (isLastTry)
            co_return {.failed = failed};
    }
}

QString bodyOf(const QList<std::pair<QString, QString>> &members)
{
    QByteArrayList written;
    // A null text is written as an empty one. The pair cmid and a gives {"cmid": "a"}.
    for (const auto &[key, text] : members)
        written.append(Json::write(key) + ": " + Json::write(text.isNull() ? QString("") : text));
    return QString::fromUtf8('{' + written.join(',') + '}');
}

} // namespace DesiredContents
