/*
 * Runs one day's hunt, from placing the spots to telling the owner what was found. On start, a
 * coroutine waits for the robot, reads the room's dig points and asks the server which of them
 * hide something. A tapped spot calls dig, which asks the owner, sets the robot digging, and posts
 * the dig while the animation plays. The shared Digdig component links the two: this side writes
 * the status, the robot clears IsSearching and IsDigging, and dig waits on those flags. Alongside,
 * SendIoTEvent has the real robot act out the same hunt.
 */
#include "playroom/treasurehunt/treasure_hunt_controller.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "engine/support/build.h"
#include "playroom/treasurehunt/treasure_hunt_points.h"
#include "server/device/device_messages.h"
#include "server/queue/api_controller.h"
#include "server/rest/session_requests.h"
#include "server/shop/feed_menu_type.h"
#include "ui/navigation/screens.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"

#include <QScopedValueRollback>

using quor_06_play::OZLEDigdig;

namespace {

constexpr auto firstTimeKey = "TreasureHuntFirstTime";
constexpr auto doNotAskKey = "TreasureHuntIsDoNotShowInTheFuture";
// How long the real robot's own hunt takes.
constexpr double realHuntSeconds = 50;

// Saves at once, so a tick survives even if the app is closed right afterwards.
void remember(const char *key, bool value = true)
{
    PlayerPref_Manager::SetBool(key, value);
    PlayerPref_Manager::Save();
}

auto behaviour(const QString &name, const QString &id)
{
    return quorAPIRequest_DevicesMessageApplicationPackageNominated(app().cdid(), "com.pluv.mivo.inborn.bt." + name,
                                                                    id);
}

// The answer; or none, after the popup that says why.
template <class Request>
Task<std::optional<typename Request::ResponseBody>> ask(Request request, ErrorsToldOnce errors = {})
{
    // A reply that can't be read as the expected body counts as a failure too, so callers need
    // only test for an empty optional.
    const ApiProc proc = co_await sendCovered(std::move(request), errors);
    const auto answer = proc->read<typename Request::ResponseBody>();
    if (!answer)
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return answer;
}

} // namespace

// Each early return leaves the room without spots. The order matters: the targets need the robot's
// object, and the server needs the number of points.
Task<> GameTreasureHuntController::SetupCoroutine()
{
    // The robot may turn up later than this component, so look again every half second until it is
    // there.
    while (!m_ozleController) {
        m_ozleController = world().find<quor_06_play::OZLEController>(targetMivoName);
        co_await seconds(0.5);
    }
    QObject *ground = world().find(rootTreasureParentName);
    if (!ground)
        co_return;
    // Without a layout the list stays empty: the count sent is 0, and PlacesTreasures skips every
    // location.
    if (const auto *layout = SceneTree::get<TreasureHuntPoints>(ground))
        digginglocation = layout->digginglocation();
    QObject *treasureRoot = Transform3D::of(ground)->addChild(rootTreasureName)->object();
    DigEnabled = GlobalParams::IsSignIn() && app().HasUserSetupCompletedRobot();
    if (!DigEnabled)
        co_return;

    // Sends the number of points along, since the answer names locations by index into this list.
    const auto hunt =
        co_await ask(quorAPIRequest_GetUsersTreasureHunt(app().cuid(), digginglocation.Count()), errorsOnArrival);
    CanDigdig = hunt && hunt->canDigdig;
    // Three outcomes: a hunt that is open, an answer that says no more digging (End), and no
    // answer at all (Error).
    digState = CanDigdig ? DigState::CanDigdig : hunt ? DigState::End : DigState::Error;
    if (!CanDigdig)
        co_return;
    ActionLogController::Instance().SendAction_GeneralSingleAction("TransitionedToPlayWhenDigPossible");
    PlacesTreasures(treasureRoot, *hunt);
    // Comes before the message, which holds the coroutine until the owner has answered it.
    DebugShowAllDigPoint(treasureRoot);
    co_await FirstTimeFirstMessage();
}

// Spawns one target for each location that the layout knows. With 10 points, the valid ids are 0
// to 9, and a location with id 10 is left out.
void GameTreasureHuntController::PlacesTreasures(QObject *treasureRoot, const TreasureHuntState &body)
{
    for (const auto &[locationId, locationRarity] : body.locationInfos) {
        const auto point = digginglocation.TryGetPoint(locationId);
        if (!point)
            continue;
        auto *spot = world().spawn<GameTreasureHuntTarget>("TreasurePoint", treasureRoot);
        spot->transform()->setPosition(*point);
        spot->Setup(this, m_ozleController->object(), locationId, locationRarity);
        m_treasureHuntTargets.append(spot);
    }
    // The view's list is built aside and assigned once, so the view never sees it half filled.
    QVariantList all;
    for (GameTreasureHuntTarget *spot : std::as_const(m_treasureHuntTargets))
        all.append(QVariant::fromValue(spot));
    spots = all;
}

void GameTreasureHuntController::DebugShowAllDigPoint(QObject *treasureRoot) const
{
    if (!isDeveloperBuild || !app().DebugShowAllDigPoint)
        return;
    QObject *markers = Transform3D::of(treasureRoot)->addChild("_Debug")->object();
    for (int i = 0; i < digginglocation.Count(); ++i) {
        QObject *marker = world().spawn("TreasureSparkle", markers, {{"playOnAwake", true}});
        marker->setObjectName(QString("DebugTreasurePoint-%1").arg(i));
        Transform3D::of(marker)->setPosition(digginglocation.GetPoint(i));
    }
}

// Shown until it has been answered once; the key is stored only after the popup returns.
Task<> GameTreasureHuntController::FirstTimeFirstMessage()
{
    if (PlayerPref_Manager::GetBool(firstTimeKey))
        co_return;
    co_await firstTimeFirstMessagePopup->Ask(Screens::PlayRoom);
    remember(firstTimeKey);
}

// Returns without effect if another dig is under way, its question and popups included. Only a
// find closes the hunt: after a failure or an empty hole CanDigdig stays true and the owner may
// try again.
Task<> GameTreasureHuntController::dig(QVector3D spot, int rarity)
{
    if (m_isDigging)
        co_return;
    // Resets the flag however the coroutine ends, so no early return can block later digs.
    const QScopedValueRollback digging(m_isDigging, true);
    if (!co_await DisplayConfirmTreasureSearchPopup(rarity))
        co_return;
    OZLEDigdig &robot = *m_ozleController->Digdig;
    // Whatever the robot was doing is cancelled before the new dig is set, so that it is free to
    // start.
    m_ozleController->Cancel.SetCancel(quor_06_play::OZLECancel::All);
    robot.StartDigging(true, spot);
    // Not awaited: the real robot's hunt takes most of a minute and must not hold up the post or
    // the popups.
    run(SendIoTEvent());

    const auto answer = co_await sendDig(rarity);
    // A missing answer counts as a failure as well. The status has to leave Wait in every case,
    // because SendIoTEvent waits for that.
    robot.SetDiggingStatus(answer && answer->justPresented ? OZLEDigdig::Success : OZLEDigdig::Failure);
    // The robot picks its last clip by this status. Waiting here keeps a later dig from resetting
    // the status to Wait before the robot has read it.
    co_await until([&] { return !robot.IsSearching; });
    if (!answer)
        co_return;
    // An empty hole is told while the last clip may still play; a find waits below until the robot
    // has finished.
    if (!answer->justPresented)
        co_return co_await DisplayDiggingErrorPopup();
    co_await until([&] { return !robot.IsDigging; });
    co_await DisplayFoundTreasureInfoPopup(answer->description());
}

// Empty means that the request failed and its popup has been shown. An answer whose justPresented
// is false is still an answer: nothing was found.
Task<std::optional<GameTreasureHuntController::Find>> GameTreasureHuntController::sendDig(int rarity)
{
    const QString cuid = app().cuid();
    const ApiProc proc = co_await send(quorAPIRequest_PostUsersTreasureHunt(cuid, rarity));
    if (auto answer = proc->read<Find>())
        co_return answer;
    co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return std::nullopt;
}

// True means go ahead, either by the owner's OK or because the question was switched off earlier.
Task<bool> GameTreasureHuntController::DisplayConfirmTreasureSearchPopup(int rarity)
{
    if (PlayerPref_Manager::GetBool(doNotAskKey))
        co_return true;
    const bool isOk = co_await confirmTreasureSearchPopup->Ask(Screens::PlayRoom);
    ActionLogController::Instance().SendAction_DigDigConfirmTreasureSearchPopup(isOk ? "Ok" : "Cancel",
                                                                                isDoNotShowInTheFuture, rarity);
    // A tick counts only together with OK. If Cancel stored it, the next tap would dig without
    // ever having been agreed to.
    if (isOk && isDoNotShowInTheFuture)
        remember(doNotAskKey);
    co_return isOk;
}

Task<> GameTreasureHuntController::DisplayFoundTreasureInfoPopup(QString itemName)
{
    // The hunt closes before the popup opens, so the spots are already quiet behind it.
    EndDiggingToday();
    // A present without a name gets a text of its own rather than a sentence with a gap in it.
    foundText = itemName.isEmpty()
                    ? textOf(eStringID::QUOR_STR_GUD_OZLEPLAY_DIGDIG_INTRO_02_NOTE02)
                    : textOf(eStringID::QUOR_STR_VAL_OZLEPLAY_DIGDIG_INTRO_02).replace("[REPL_ITEM]", itemName);
    co_await foundTreasureInfoPopup->Ask(Screens::PlayRoom);
}

Task<> GameTreasureHuntController::DisplayDiggingErrorPopup()
{
    co_await SimplePopupNormalManager::Instance().Tell({{}, {}, textOf(eStringID::QUOR_STR_ERR_OZLEPLAY_DIG)});
    digState = DigState::Error;
}

void GameTreasureHuntController::EndDiggingToday()
{
    // With this false, the targets ignore the robot's comings and goings and taps, so no spot
    // starts to sparkle again.
    CanDigdig = false;
    digState = DigState::End;
    for (GameTreasureHuntTarget *spot : std::as_const(m_treasureHuntTargets))
        spot->StopEffect();
}

void GameTreasureHuntController::OnGotoFeedAndDisplayPresentList()
{
    ActionLogController::Instance().SendAction_GeneralSingleAction("PressGotoGiftBox");
    // Set before the change of scene, so that it is in place when the feeding screen opens.
    app().reservedInitOpenFeedModeMenuType = int(MenuType::Present);
    Util::Utility::GoToScene(Screens::Feeding);
}

// Plays the real robot's part: first the hunt, then its find once both the 50 seconds and the
// server's answer are in. If the hunt request fails, no find follows from here.
Task<> GameTreasureHuntController::SendIoTEvent()
{
    // A new dig may announce its own find again.
    m_alreadySentFindTreasureAnimationRequest = false;
    const ApiProc proc = co_await send(behaviour("treasurehunt", "1d00fd17-1475-4502-a61b-a11d9f39637d"));
    if (!proc->IsSuccess())
        co_return;
    co_await seconds(realHuntSeconds);
    co_await until([this] { return m_ozleController->Digdig->TreasureDiggingStatus != OZLEDigdig::Wait; });
    RequestFindTreasureAnimation();
}

// Called when the real hunt is over and also from Cleanup, whichever comes first. The flag makes
// sure that one dig sends the request once.
void GameTreasureHuntController::RequestFindTreasureAnimation()
{
    if (m_ozleController && m_ozleController->Digdig->TreasureDiggingStatus == OZLEDigdig::Success
        && !std::exchange(m_alreadySentFindTreasureAnimationRequest, true))
        quorAPIController::Instance().Request(behaviour("findtreasure", "6d6c8955-89fd-4640-a379-63f24068310b"));
}

TreasureHuntState GameTreasureHuntController::MakeDummy()
{
    // Locations 5 to 8 carry rarities 0 to 3, so a room needs at least 9 points to show all four.
    return {.canDigdig = true, .locationInfos = {{5, 0}, {6, 1}, {7, 2}, {8, 3}}};
}

// True if everything asked for was done; outside developer builds it changes nothing and returns
// false.
Task<bool> GameTreasureHuntController::PrepareToRetest(bool popup, bool treasureHunt)
{
    if (!isDeveloperBuild)
        co_return false;
    if (popup) {
        remember(firstTimeKey, false);
        remember(doNotAskKey, false);
    }
    if (!treasureHunt)
        co_return true;
    const auto token = co_await ask(quorAPIRequest_PostS2SToken());
    if (!token)
        co_return false;
    const QString cuid = app().cuid();
    co_return (co_await ask(quorAPIRequest_PutUsersTreasureHunt(cuid, true, token->access_token))).has_value();
}

#include "moc_treasure_hunt_controller.cpp"
