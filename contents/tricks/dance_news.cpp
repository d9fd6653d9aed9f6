/*
 * Catches up with the dances the robot has learnt from friends, before the catalogue is built.
 * tell() has the server check for updates, introduces the dances to an owner whose tutorial flag
 * isn't set, then announces the latest progress since the last saved time. A popup may lead to
 * another scene, so isLeaving() is asked after each stage that can show one, and it decides the
 * final result.
 */
#include "contents/tricks/dance_news.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "friends/service/friend_calls.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"
#include "ui/texts/text_manager.h"

using namespace DanceProgress;
using namespace quor_1072_friend_SM;
using LearnPopup = FriendDanceLearnPopupController;
using TutorialPopup = FriendDanceTutorialPopupController;

namespace {

constexpr auto fromHere = ActionLogController::FRIEND_DANCE_FROM::behaviour;

Task<> tellOfMissingDances()
{
    const QString text = quor00_TextManager::GetLocalizeText(eStringID::QUOR_STR_ERR_FRIEND_DANCE_PHONE_NW_ERR);
    co_await SimplePopupNormalManager::Instance().Tell({.descCenter = text});
}

Task<std::optional<Progress>> progressSince(QString cdid, QString time)
{
    const auto data = co_await RequestFriendQueryCoroutine(
        quorAPIRequest_AppSyncFriendQueryRobotAbilityContentProgress(cdid, time, false));
    co_return data ? std::optional(bodyOf(data->robotAbilityContentProgress)) : std::nullopt;
}

} // namespace

Task<bool> DanceNews::tell()
{
    const QString cdid = GlobalParams::GetInstance().cdid();
    // A failed check is told but doesn't end the visit: progress the server already holds can
    // still be read.
    if (!co_await RequestFriendMutationCoroutine(quorAPIRequest_AppSyncFriendMutationCheckAbilityContentUpdate(cdid)))
        co_await tellOfMissingDances();
    if (!TutorialPopup::LoadFriendDanceTutorialFlag(cdid) && !co_await introduceDances(cdid))
        co_return false;
    if (!transitionManager::isLeaving())
        co_await announceProgress(cdid);
    co_return !transitionManager::isLeaving();
}

Task<bool> DanceNews::introduceDances(QString cdid)
{
    const std::optional<Progress> progress = co_await progressSince(cdid, sinceEver);
    if (!progress)
        co_return false;
    // With more than one dance the robot is past the introduction, so the flag is set without a
    // popup.
    if (GetAbilityCount(*progress) > 1) {
        TutorialPopup::SaveFriendDanceTutorialFlag(cdid, true);
        co_return true;
    }
    const auto data = co_await RequestFriendQueryCoroutine(quorAPIRequest_AppSyncFriendQueryRobotProfile(cdid));
    if (!data)
        co_return false;
    // Saved once both answers are in, so a failed query leaves the introduction for another visit,
    // and before the popup, so leaving from there doesn't bring it back.
    TutorialPopup::SaveFriendDanceTutorialFlag(cdid, true);

    ActionLogController &usage = ActionLogController::Instance();
    if (bodyOf(data->robotProfile).homeArea.isEmpty()) {
        usage.SendAction_FriendDanceTutorial(cdid, false, fromHere);
        co_await tutorialPopup->Show();
    } else if (const std::optional<Ability> latest = SearchLatestAbility(*progress)) {
        usage.SendAction_FriendDanceTutorial(cdid, true, fromHere);
        usage.SendAction_FriendDanceLearn(cdid, latest->progress.cmid, latest->progress.count, true, fromHere);
        co_await learnPopup->Show(LearnPopup::TYPE_REGION, *latest);
    }
    co_return true;
}

Task<> DanceNews::announceProgress(QString cdid)
{
    const auto progress =
        co_await progressSince(cdid, LoadFriendDanceProgressLatestUpdatedAt(cdid).value_or(QString()));
    if (!progress)
        co_return co_await tellOfMissingDances();
    const std::optional<Ability> latest = SearchLatestAbility(*progress);
    if (!latest)
        co_return;

    const auto &dance = latest->progress;
    // Saved before the popup, so the same progress isn't announced again if the owner leaves from
    // there.
    SaveFriendDanceProgressUpdatedAt(cdid, dance.updatedAt, *progress);
    ActionLogController::Instance().SendAction_FriendDanceLearn(cdid, dance.cmid, dance.count, false, fromHere);
    // Only the first and the last step get a popup. With a max of 5, a count of 1 gives
    // TYPE_FIRST, 5 gives TYPE_MAX and 3 gives none; with a max of 1, a count of 1 gives TYPE_MAX.
    if (dance.count == dance.max || dance.count == 1)
        co_await learnPopup->Show(dance.count == dance.max ? LearnPopup::TYPE_MAX : LearnPopup::TYPE_FIRST, *latest);
}

#include "moc_dance_news.cpp"
