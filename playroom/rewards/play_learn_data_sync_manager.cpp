/*
 * Keeps a slot of play counts in step with the server. SetupPlayLearnData_Process chooses the slot
 * and reads it, and only on success lets update start uploads; count then changes the stored data,
 * and ProcessPut pushes it when it is dirty. One upload runs at a time. After a successful push
 * the slot's predecessor in the older API is deleted, and a preference remembers that this was
 * done.
 */
#include "playroom/rewards/play_learn_data_sync_manager.h"

#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "engine/scene/world.h"

namespace quor_06_play {
namespace {

struct OldPlayLearnDataDeletedFlags {
    static constexpr auto key = "OldPlayLearnDataDeletedFlags";

    struct OldPlayLearnDataId {
        int type = 0; // 1 for a robot's slot
        QString id;
        JSON_RECORD(type, id)
    };

    QList<OldPlayLearnDataId> deletedList;
    JSON_RECORD(deletedList)
};

// Just a 404 means that nothing is there. Any other failure, such as a 500, leaves that open, so
// no default may be stored over what the server might hold.
bool isAbsent(const ApiProc &proc)
{
    return proc && proc->IsErrorResponse() && proc->status() == 404;
}

} // namespace

Task<> PlayLearnDataSyncManager::SetupPlayLearnData_Process()
{
    if (!GlobalParams::IsSignIn())
        co_return;
    const RobotInfo robot = app().GetCurrentRobotInfo();
    m_isRobotsSlot = !robot.cdid.isEmpty() && robot.userSetupCompleted;
    if (m_isRobotsSlot) {
        PlayLearnDataPointer = {std::make_shared<RobotsPlayContactsRepository>(), robot.cdid};
        m_oldPlayLearnDataPointer = {std::make_shared<RobotsPlayLearnRepository>(), robot.cdid};
    } else {
        PlayLearnDataPointer = {std::make_shared<UsersPlayContactsRepository>(), app().cuid()};
        m_oldPlayLearnDataPointer = {std::make_shared<UsersPlayLearnRepository>(), app().cuid()};
    }

    if (!co_await readOrMoveOver())
        co_return Log::error("[PlayLearn] データ取得失敗");
    IsAutoSyncEnabled = true;
    Log::info("[PlayLearn] データ同期を有効化");
}

Task<bool> PlayLearnDataSyncManager::readOrMoveOver()
{
    const Pointer &slot = PlayLearnDataPointer, &old = m_oldPlayLearnDataPointer;
    co_await slot.Fetch();
    if (!isAbsent(slot.LastFetchedProc()))
        co_return slot.Find() != nullptr;

    co_await old.Fetch();
    const QString whose = QString("%1=%2").arg(m_isRobotsSlot ? "cdid" : "cuid", slot.Id);
    // If the old slot fails with something other than a 404, neither branch runs, Find stays null
    // and syncing stays off.
    if (old.Find()) {
        slot.Store(old.Find());
        Log::info("[PlayLearn] 旧APIにデータが存在 : " + whose);
    } else if (isAbsent(old.LastFetchedProc())) {
        slot.Store(PlayLearnData::CreateDefault());
        Log::info("[PlayLearn] 初期データ作成 : " + whose);
    }
    co_return slot.Find() != nullptr;
}

void PlayLearnDataSyncManager::count(ContactType type)
{
    if (const auto counts = PlayLearnDataPointer.IsValid() ? PlayLearnDataPointer.Find() : nullptr) {
        counts->IncrementContactCount(type);
        PlayLearnDataPointer.Store(counts);
    }
}

bool PlayLearnDataSyncManager::HasDirtyData() const
{
    const auto *state = PlayLearnDataPointer.IsValid() ? PlayLearnDataPointer.FindState() : nullptr;
    return state && state->IsDirty;
}

void PlayLearnDataSyncManager::update()
{
    // Time spent uploading isn't added, so the next interval begins when the upload has ended.
    if (!IsAutoSyncEnabled || IsPutting())
        return;
    m_elapsedTimeFromLastSync += world().clock().delta();
    if (m_shouldPut || m_elapsedTimeFromLastSync > syncInterval)
        m_put = run(ProcessPut());
}

Task<> PlayLearnDataSyncManager::ProcessPut()
{
    // Cleared before the push, so that a ReservePut during it stands and update starts another
    // upload right after.
    m_shouldPut = false;
    m_elapsedTimeFromLastSync = 0;
    if (!HasDirtyData())
        co_return;
    Log::info("[PlayLearnDataSyncManager] データ同期");
    co_await PlayLearnDataPointer.Push();
    // The old data goes only after the server has taken the new.
    if (PlayLearnDataPointer.LastPushedProc()->IsSuccess())
        co_await DeleteOldPlayLearnDataOnce_Process();
}

Task<> PlayLearnDataSyncManager::DeleteOldPlayLearnDataOnce_Process()
{
    using Flags = OldPlayLearnDataDeletedFlags;
    auto flags = PlayerPref_Manager::GetObjectAsJson<Flags>(Flags::key);
    // The flag becomes the type, 1 or 0, so a robot and an owner with equal ids would still be
    // told apart.
    const Flags::OldPlayLearnDataId old{m_isRobotsSlot, m_oldPlayLearnDataPointer.Id};
    if (flags.deletedList.contains(old))
        co_return;
    co_await m_oldPlayLearnDataPointer.Delete(); // However that ends, it isn't tried again.
    Log::info("[PlayLearn] 旧APIのデータ削除完了");
    flags.deletedList.append(old);
    PlayerPref_Manager::SetObjectAsJson(Flags::key, flags);
}

} // namespace quor_06_play

#include "moc_play_learn_data_sync_manager.cpp"
