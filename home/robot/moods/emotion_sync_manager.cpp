/*
 * Fetches the robot's memory about once a minute and stores it in the app's record, from where its
 * mood can be read. update counts the time and starts SyncEmotion, which requests the memory and
 * polls for it. The flag they share stops the count during a sync, so syncs don't overlap and the
 * minute runs from the end of the last one: after a request at 60 seconds that times out at 90,
 * the next comes at 150.
 */
#include "home/robot/moods/emotion_sync_manager.h"

#include "core/json/json.h"
#include "core/state/global_params.h"
#include "engine/support/log.h"
#include "server/device/device_messages.h"
#include "server/polling/put_and_polling.h"
#include "server/rest/brain_memory.h"
#include "server/rest/robot_requests.h"

namespace PutAndPolling = Util::APIUtility::PutAndPolling;

void EmotionSyncManager::update()
{
    if (m_isSyncingEmotion)
        return;
    m_timer += world().clock().delta();
    if (m_timer > SyncEmotionInterval) {
        m_timer = 0;
        run(SyncEmotion());
    }
}

Task<> EmotionSyncManager::SyncEmotion()
{
    m_isSyncingEmotion = true;
    // A copy, so the answer is stored under the id that was asked, even if the current robot
    // changes during the wait.
    const RobotInfo robot = app().GetCurrentRobotInfo();
    if (!GlobalParams::IsSignIn() || !robot.IsRobotSetupCompleted())
        co_return; // With the flag left set, that was the last try of this visit.

    using Brain = get_robots_brain_Data_response;
    const auto outcome = co_await PutAndPolling::Request(
        GetRobotsBrainPollingTimeout, PutAndPolling::writing(quorAPIRequest_DevicesMessageBrainMemoryStart(robot.cdid)),
        PutAndPolling::reading<Brain>(quorAPIRequest_GetRobotsBrain(robot.cdid)));
    // A failed request and an unreadable memory both end up as an empty optional; the old record
    // then stays as it is.
    const auto answer = outcome.ok() ? outcome.result<Brain>() : std::nullopt;
    if (const auto memory = answer ? Json::read<blain_memory>(answer->brain.memory.toUtf8()) : std::nullopt) {
        app().SetRobotBrainMemory(robot.cdid, std::make_shared<const blain_memory>(*memory));
        // The memory holds the people whom the robot knows, so it stays out of the log.
        Log::debug("[EmotionSyncManager] Emotion updated.\n" + robot.cdid);
    }
    // Reached after a failure as well, so one bad answer doesn't end the syncing.
    m_isSyncingEmotion = false;
}

#include "moc_emotion_sync_manager.cpp"
