/*
 * Loads the catalogue of tricks, shows it tab by tab and leads to a trick's page. On the way in,
 * awake takes the target that was handed over, and Setup checks the firmware, fetches the basic
 * data, builds the lists from the cache and opens the target. A refresh then goes on in the
 * background and appends details as they come. Whenever m_lists changes, the rows are made anew
 * from it by UpdateDisplay, which also keeps hasLearntNothing up to date.
 */
#include "contents/tricks/tricks_screen.h"

#include "contents/pages/content_popups.h"
#include "contents/tricks/trick_page.h"
#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "owner/robots/robot_firmware_version.h"
#include "server/behaviours/shared_behavior_util.h"
#include "server/queue/api_controller.h"
#include "ui/errors/tell_error.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/screen_requests.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"

#include <QScopeGuard>

using TricksScreen = quor_1044_content_behavior_SceneManager;
using Cache = quor_1022_installable_read;
using RobotFirmwareVersion::eAvailableType;
using enum eStringID;

namespace {

Task<bool> checkFirmware(eAvailableType feature)
{
    return RobotFirmwareVersion::hasFirmwareFor(app().cdid(), feature, Screens::Contents);
}

// Asks the cache and not the listed record, which may be older. A purchased content doesn't count,
// and a preinstalled one counts only while the installable list has it.
bool IsInstalledBehaviour(const QString &cmid)
{
    using enum get_contents_Data_response::eFilter;
    const ContentDetail detail = contentCache().GetContentsDetail(cmid);
    return detail && !detail->behaviors.isEmpty() && contentCache().installedCmids().contains(cmid)
           && detail->GetKind() != Purchased
           && (detail->GetKind() != Preinstall
               || contentCache().IsContainInstallableList(cmid, ContentCategory::Preinstall));
}

void appendSection(QList<RowModel::Row> &rows, eStringID heading, const QList<Trick> &tricks, bool hasCome)
{
    rows.append({{"heading", textOf(heading)}});
    for (const Trick &trick : tricks) {
        rows.append({{"cmid", trick->cmid},
                     {"name", trick->name()},
                     {"icon", trick->iconBase64},
                     {"picture", TricksScreen::pictureOf(trick->BehaviorType)}});
    }
    // Until the list has come, an empty section shows its heading alone, because its tricks may
    // still be on their way.
    if (tricks.isEmpty() && hasCome)
        rows.append({{"nothing", true}});
}

} // namespace

void TricksScreen::goToTrick(const QString &cmid, const QString &behaviorId, eBehaviorList list)
{
    handOverTrick(cmid, behaviorId, TrickLists::nameOf(list));
    Util::Utility::GoToScene(Screens::Tricks);
}

QString TricksScreen::pictureOf(ContentCategory category)
{
    return category == ContentCategory::Friend    ? "contents_trick_friend"
           : category == ContentCategory::Limited ? "contents_trick_limited"
                                                  : "contents_trick";
}

void TricksScreen::awake()
{
    // Taken out while being read, so that the next visit doesn't open the same trick again.
    cmidForTransitToDetailDirectly = app().HashGetAndRemove(GlobalParams::HASHKEY_TARGET_CMID, QString());
    const QString listName = app().HashGetAndRemove(GlobalParams::HASHKEY_TARGET_BEHAVIOR_LIST_TYPE, QString());
    app().HashRemove(GlobalParams::HASHKEY_TARGET_BEHAVIOR_ID); // A content has one trick in the lists.
    isCovered = !cmidForTransitToDetailDirectly.isEmpty();
    // A missing or unknown list name falls back to the tab with all tricks.
    if (isCovered)
        behaviorList = TrickLists::listNamed(listName).value_or(TrickLists::all);
}

Task<> TricksScreen::Setup()
{
    // The member isn't cleared, so another load after a failure still goes to the target.
    const QString target = cmidForTransitToDetailDirectly;
    // Runs on every way out, so the list doesn't stay hidden after a failed check, a failed fetch
    // or a target that is gone.
    const auto uncover = qScopeGuard([this] { isCovered = false; });
    const LoadingGuard loading;
    hasFailed = false;
    if (!co_await checkFirmware(eAvailableType::BehaviorContents))
        co_return Util::Utility::GoToScene(Screens::Contents);
    // The news is left out on the way to a target, where it would come between the owner and the
    // page.
    if (!co_await fetchLists(target.isEmpty())) {
        hasFailed = true;
        co_return;
    }
    SetupBehaviorContents();
    if (!target.isEmpty())
        co_await openTarget(target);
    startRefresh();
}

// False once the owner has been told of a failure.
Task<bool> TricksScreen::fetchLists(bool withNews)
{
    const ErrorsToldOnce errors = ErrorsToldOnce::begin();
    const ErrorsToldOnce::Cover cover(errors);
    if (withNews && !co_await danceNews->check({}, FriendDanceNews::From::behaviour))
        co_return false;
    if (const ApiProc failed = co_await contentCache().requestBasicDataOfCurrentRobot()) {
        co_await quorAPIController::ProcGeneralErrorDialog(failed);
        co_return false;
    }
    co_await contentCache().SetupLocalCache();
    co_return true;
}

Task<> TricksScreen::openTarget(QString cmid)
{
    // Relies on fetchLists having filled the cache before, which is why Setup opens the target
    // last.
    if (!contentCache().displayTargetCmidList.contains(cmid)) {
        const QString text = textOf(QUOR_STR_ERR_ACT_DETAIL_NO_CONTENT);
        Util::Utility::GetErrorPopupManager()->ShowGenericPopup(text);
    } else if (co_await fetchDetail(cmid)) {
        // Looked up only after the fetch, which may have just appended the record.
        if (const Trick trick = m_lists.GetTargetBehaviorDetails(cmid))
            co_await TransitionToBehaviorDetail(trick, {});
    }
}

// Unless it has come in this run. False when the owner has been told of a failure.
Task<bool> TricksScreen::fetchDetail(QString cmid)
{
    if (contentCache().IsDownloadedDetail(cmid))
        co_return true;
    const LoadingGuard loading;
    const Cache::Fetched fetched = co_await contentCache().RequestDetailsCoroutine(app().cdid(), cmid);
    // What has changed is shown even if the same fetch also reports a failure.
    if (fetched.changed) {
        m_lists.append(fetched.detail);
        rows.update(UpdateDisplay());
    }
    if (fetched.failed)
        co_await quorAPIController::ProcGeneralErrorDialog(fetched.failed);
    co_return !fetched.failed;
}

Task<> TricksScreen::refresh()
{
    const bool isWhole = co_await contentCache().RequestAllDetailsCoroutine(app().cdid(), [this](const auto &detail) {
        m_lists.append(detail);
        rows.update(UpdateDisplay());
    });
    // A refresh that broke off still counts as come if at least one trick is listed. Only a broken
    // refresh with no trick at all is a failure, while a whole one without tricks is a true empty
    // list.
    m_hasListCome = isWhole || !m_lists.isEmpty();
    hasFailed = !m_hasListCome;
    rows.update(UpdateDisplay());
}

void TricksScreen::SetupBehaviorContents()
{
    m_lists.rebuild();
    rows.update(UpdateDisplay());
}

Task<> TricksScreen::ReCreateList()
{
    const LoadingGuard loading;
    // Stopped first, or the old refresh would go on appending next to the one that is started
    // below.
    m_requestDetailCoroutine.stop();
    Cache::StopAllDetailsApiProc();
    // After a failure the lists are still built again, from what the cache holds.
    if (const ApiProc failed = co_await contentCache().requestBasicDataOfCurrentRobot())
        co_await quorAPIController::ProcGeneralErrorDialog(failed);
    rows.reset(); // Back to the top.
    SetupBehaviorContents();
    startRefresh();
}

Task<> TricksScreen::changeList(eBehaviorList list)
{
    ActionLogController::Instance().SendAction_BehaviourTransition(
        {"BehaviourSceneTabSelect_", TrickLists::nameOf(list)});
    // The check runs only when the robot isn't already known to be able to learn. If it fails, the
    // tab stays as it was, since behaviorList is set after it.
    if (list == TrickLists::learn && !RobotFirmwareVersion::IsBehaviorLearnAvailableRobot(app().cdid())
        && !co_await checkFirmware(eAvailableType::BehaviorLearn))
        co_return;
    behaviorList = list;
    rows.reset(UpdateDisplay());
}

QList<RowModel::Row> TricksScreen::UpdateDisplay()
{
    const bool isLearned = behaviorList == TrickLists::learn;
    const auto [upper, lower] = m_lists.sectionsOf(eBehaviorList(*behaviorList));
    hasLearntNothing = m_hasListCome && isLearned && upper.isEmpty() && lower.isEmpty();
    QList<RowModel::Row> shown;
    // Headings appear as soon as any tab has a trick. A learned tab that has come and is empty
    // gets no rows at all, and hasLearntNothing speaks for it.
    if (!hasLearntNothing && (m_hasListCome || !m_lists.isEmpty())) {
        appendSection(shown, isLearned ? QUOR_STR_LBL_ACTION_TEACH_DIRECT : QUOR_STR_LBL_CONTENT_INSTALL, upper,
                      m_hasListCome);
        appendSection(shown, isLearned ? QUOR_STR_LBL_ACTION_TEACH_IMITATE : QUOR_STR_LBL_CONTENT_NOT_INSTALL, lower,
                      m_hasListCome);
    }
    return shown;
}

void TricksScreen::onClick_Behavior(const QString &cmid)
{
    Log::debug("onClick_Behavior " + cmid);
    Util::Utility::Play_SE(SE::Yes);
    const Trick trick = m_lists.GetTargetBehaviorDetails(cmid);
    // The record says not installed but the cache says otherwise when the robot has got the trick
    // since the lists were built. The owner is told so, instead of seeing a page that offers to
    // teach it again.
    if (trick && !trick->isInstalled() && IsInstalledBehaviour(cmid))
        run(m_TwiceBehaviourErrPopup->Ask(SceanId_InstallCheckPopup));
    else if (trick)
        run(TransitionToBehaviorDetail(trick, {.slide = true}));
}

Task<> TricksScreen::TransitionToBehaviorDetail(Trick record, Opening opening)
{
    SharedBehaviorUtil::FeedbackResponse feedback;
    if (opening.getFeedback && Cache::IsSharedType(record->BehaviorType)) {
        const LoadingGuard loading;
        feedback =
            co_await SharedBehaviorUtil::RequestSharedFeedbackInfoForShare(record->cdid, record->cmid, app().cuid());
        // A trick that is still shared failed for another reason, which is told as such. One that
        // is shared no longer gets its own message below, and the lists are fetched again.
        if (!feedback.isSuccess && feedback.isShared) {
            co_await quorAPIController::ProcGeneralErrorDialog(feedback.apiProc);
            co_return;
        }
        if (!feedback.isSuccess) {
            co_await tellError(QUOR_STR_ERR_ACT_SHARE_SHARE_STOP);
            co_return co_await ReCreateList();
        }
    }
    // Comes before the selection changes, so after a failure the earlier selection and page are
    // untouched.
    if (!co_await fetchDetail(record->cmid))
        co_return;

    m_SelectedBehavior = record;
    // Reopening the page, as sharing does, keeps the one back entry instead of stacking a second.
    if (!m_pageEntry)
        m_pageEntry.emplace(SceanId_ContentsInfomation, [this] { onClick_InfomationReturn(); });
    m_contentInfomation->Open(record, feedback.likeCount, feedback.downloadCount, feedback.isLiked);
    if (opening.slide)
        co_await slide->slide(quor_1046_slide_anime::STEP::IN);
    else
        slide->ToDetailImmediately();
}

Task<> TricksScreen::InfomationReturn()
{
    // Dropped before the slide, so that the back key can't start the return again while the page
    // is moving.
    m_pageEntry.reset();
    co_await slide->slide(quor_1046_slide_anime::STEP::OUT);
}

Task<bool> TricksScreen::CheckSharedLearnFirmwareVersionCoroutine()
{
    return checkFirmware(eAvailableType::SharedBehavior);
}

#include "moc_tricks_screen.cpp"
