/*
 * Asks a robot to refresh whom it has met and waits for the outcome. The news normally arrives
 * through a subscription, and if it doesn't, the latest list is polled until its time stamp
 * changes. An empty optional means failure, whereas an empty list means that the robot met nobody.
 */
#include "friends/service/encounters.h"

#include "friends/service/friend_calls.h"
#include "server/device/device_messages.h"
#include "server/queue/api_controller.h"
#include "server/subscriptions/app_sync_manager.h"

using namespace AppSync::Friend;

namespace quor_1072_friend_SM {
namespace {

constexpr double eventPatience = 20;
constexpr double pollingPatience = 20;

// Listens for as long as it lives.
class EncounterEvent : public QObject {
public:
    explicit EncounterEvent(const QString &cdid)
    {
        AppSyncManager::Instance().Subscribe(quorAPIConst::addressOf(quorAPIConst::QUOR_FRIEND_SERVER),
                                             SubscriptionQuery::SubscribeToRefreshRobotEncounter, {{"cdid", cdid}},
                                             AppSyncManager::QoS::OneOrMulti, {this, &EncounterEvent::take},
                                             [this](bool success, const ApiProc &) { isSubscribed = success; });
    }
    ~EncounterEvent() override
    {
        // Uses existing() because the manager may already be gone when the event is destroyed, and
        // must not be made anew just to unsubscribe.
        if (AppSyncManager *subscriptions = AppSyncManager::existing())
            subscriptions->Unsubscribe({this, &EncounterEvent::take});
    }

    std::optional<bool> isSubscribed;
    std::optional<RefreshRobotEncounterOperation> record;

private:
    void take(const QString &message)
    {
        const auto read = Json::read<SubscriptionResponse>(message);
        // A message that can't be read leaves the record empty, so the wait simply goes on.
        record = read && read->data ? read->data->subscribeToRefreshRobotEncounter : std::nullopt;
    }
};

Task<std::optional<RobotEncounterLatestList>> readLatest(QString cdid)
{
    const auto data = co_await RequestFriendQueryCoroutine(quorAPIRequest_AppSyncFriendQueryRobotEncounterLatest(cdid),
                                                           {.showLoadingIcon = false});
    co_return data ? std::optional(bodyOf(data->robotEncounterLatest)) : std::nullopt;
}

Task<std::optional<QStringList>> pollUntilNewerThan(QString cdid, QString previousTime)
{
    const double deadline = world().clock().now() + pollingPatience;
    while (world().clock().now() <= deadline) {
        const auto latest = co_await readLatest(cdid);
        if (!latest)
            co_return std::nullopt;
        // Any other time stamp counts as news; the two are compared as texts, not by which is
        // later. A failed read ends the polling at once.
        if (latest->updatedAt != previousTime) {
            QStringList met;
            for (const RobotEncounterLatest &encounter : latest->encounters)
                met.append(encounter.cdid);
            co_return met;
        }
        co_await seconds(1);
    }
    co_await quorAPIController::ProcGeneralErrorDialogForPolling({});
    co_return std::nullopt;
}

} // namespace

Task<std::optional<QStringList>> RequestRefreshRobotEncounter(QString cdid)
{
    // Read before the robot is asked, since polling needs the old time stamp to recognise a new
    // list.
    const auto before = co_await readLatest(cdid);
    if (!before)
        co_return std::nullopt;

    ApiProc message;
    {
        EncounterEvent event(cdid);
        // The subscription must be settled before the message is sent, or a quick answer could be
        // missed. After at most 2 * 20 = 40 seconds the message goes out anyway, and polling takes
        // the place of the event.
        co_await until([&] { return event.isSubscribed.has_value(); }, 2 * eventPatience);
        message = co_await send(quorAPIRequest_DevicesMessageRefreshRobotEncounter(cdid));
        if (message->IsSuccess() && event.isSubscribed == true
            && co_await until([&] { return event.record.has_value(); }, eventPatience))
            co_return event.record->encounter.value_or(RobotEncounter()).robots;
    }
    // The robot got the message but no event came in time. By now the event's scope has ended and
    // with it the subscription, so only polling is left.
    if (message->IsSuccess())
        co_return co_await pollUntilNewerThan(cdid, before->updatedAt);
    co_await quorAPIController::ProcGeneralErrorDialog(message);
    co_return std::nullopt;
}

} // namespace quor_1072_friend_SM
