/*
 * Sends earned tricks to the current robot and remembers per robot which were accepted.
 * CheckToUnlockBehaviors drops those already in the preferences and hands the rest to a coroutine,
 * which posts them one by one. A success raises a flag that ShowPopupIfNewBehaviors consumes, so
 * the news waits until it is asked for and is told once.
 */
#include "playroom/rewards/robot_reward_behavior_service.h"

#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "server/legacy/api_helper.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/dialog_managers.h"
#include "ui/typesetting/markup.h"

#include <QScopedValueRollback>

namespace quor_06_play {
namespace {

struct UnlockedBehaviorData {
    static constexpr auto key = "PlayRobotUnlockedBehaviorData";

    struct UnlockedBehavior {
        QString cdid;
        QStringList cmids;
        JSON_RECORD(cdid, cmids)
    };

    QList<UnlockedBehavior> unlockedBehaviors;
    JSON_RECORD(unlockedBehaviors)

    static UnlockedBehaviorData Load() { return PlayerPref_Manager::GetObjectAsJson<UnlockedBehaviorData>(key); }

    QStringList &cmidsOf(const QString &cdid)
    {
        // An unknown robot gets an empty entry, so a caller that changes the list must also save
        // this object.
        const auto entry = std::ranges::find(unlockedBehaviors, cdid, &UnlockedBehavior::cdid);
        return (entry != unlockedBehaviors.end() ? *entry : unlockedBehaviors.emplaceBack(UnlockedBehavior{cdid, {}}))
            .cmids;
    }
};

void SaveUnlockedBehaviorCmids(const QString &cdid, const QStringList &unlockedCmids)
{
    // The stored list is extended, not replaced, and a cmid in both is kept once.
    auto data = UnlockedBehaviorData::Load();
    (data.cmidsOf(cdid) += unlockedCmids).removeDuplicates();
    PlayerPref_Manager::SetObjectAsJson(UnlockedBehaviorData::key, data);
    PlayerPref_Manager::Save();
}

} // namespace

void RobotRewardBehaviorService::CheckToUnlockBehaviors(QList<RewardBehavior> checkRewardBehaviors)
{
    const QStringList sent = UnlockedBehaviorData::Load().cmidsOf(app().cdid());
    checkRewardBehaviors.removeIf([&](const RewardBehavior &each) { return sent.contains(each.cmid); });
    for (const RewardBehavior &each : std::as_const(checkRewardBehaviors))
        Log::info("[CheckToUnlockBehavior] " + each.cmid);
    if (!checkRewardBehaviors.isEmpty())
        UnlockBehaviors(checkRewardBehaviors);
}

Task<> RobotRewardBehaviorService::UnlockBehaviors_Coroutine(QList<RewardBehavior> rewardBehaviors)
{
    co_await until([this] { return !m_isProcessingApi; });
    // Calls take turns. The rollback clears the flag however the coroutine ends, or later calls
    // would wait forever.
    const QScopedValueRollback processing(m_isProcessingApi, true);
    // Kept for the whole run, so that the posts and the record concern the same robot even if the
    // current one changes meanwhile.
    const QString cuid = app().cuid(), cdid = app().cdid();

    QStringList sent;
    for (const auto &[cmid, version] : rewardBehaviors) {
        // A failed one is left out of the record, so a later check sends it again.
        if ((co_await APIHelper::PostUsersRobotsDesiredContents(cuid, cdid, cmid, version)).IsSuccess())
            sent.append(cmid);
    }
    if (sent.isEmpty())
        co_return;
    SaveUnlockedBehaviorCmids(cdid, sent);
    m_isNewBehaviorUnlocked = true;
}

void RobotRewardBehaviorService::ShowPopupIfNewBehaviors()
{
    if (std::exchange(m_isNewBehaviorUnlocked, false))
        run(RewardPopup::Show());
}

Task<> RewardPopup::Show()
{
    const QString news = Markup::fill(textOf(eStringID::QUOR_STR_GUD_OZLEPLAY_GET_NEW_BIHAVIOR),
                                      {{"[mivo名前]", app().GetCurrentRobotInfo().name}});
    // Lives while Tell is awaited, so the back key closes the popup and not the room.
    const BackEntry back(ScreenId_RewardPopup, Hide);
    co_await SimplePopupNormalManager::Instance().Tell({.descCenter = news});
}

void RewardPopup::Hide()
{
    SimplePopupNormalManager::Instance().Hide();
}

} // namespace quor_06_play

#include "moc_robot_reward_behavior_service.cpp"
