/*
 * Runs the camera view of the feeding screen from opening to closing. Opening is a coroutine that
 * checks the food, the camera permission and the tracking, and then picks one of two modes. In
 * Simple the user places the food through the view; in Normal update() puts it on a marker once
 * the follower accepts that. Both build the food with makeFood(), and it then follows the meal's
 * stages. Every way out goes through restoreScreen(), which undoes whatever the opening got done.
 */
#include "feeding/ar/feed_ar_mode.h"

#include "core/analytics/action_log_controller.h"
#include "core/texts/text_manager.h"
#include "core/util/os_info_function.h"
#include "feeding/guests/feed_guests.h"
#include "feeding/meal/dish_food.h"
#include "feeding/meal/feed_meal.h"
#include "feeding/scene/feed_controls.h"
#include "feeding/scene/feed_mode_manager.h"
#include "shop/catalogue/feed_models.h"
#include "shop/food/shared_cake.h"
#include "shop/tags/billboard.h"
#include "ui/popups/dialog_managers.h"

using enum eStringID;
using Mode = FeedState::ARModeType;

namespace {

// In seconds.
constexpr double sessionPatience = 10;

void report(const QString &screenView)
{
    ActionLogController::Instance().LogScreenView("1004/905/" + screenView);
}

bool isSystemNewEnough()
{
    const auto system = Util::OSInfoFunction::getOSInfo();
    const int major = system ? system->os_version.section('.', 0, 0).toInt() : 0;
    // From Android 7 and iOS 12 on. An unknown system counts as too old.
    return system && (system->os_name.startsWith("Android") ? major > 6 : system->os_name == "iOS" && major > 11);
}

} // namespace

void FeedArMode::start()
{
    screen->food->foodsInARView = [this] { return foodInSight() ? QObjectList{foodInSight()} : QObjectList(); };
    connect(screen->meal, &FeedMeal::stageChanged, this, &FeedArMode::ChangeARFeed);
}

QObject *FeedArMode::foodInSight() const
{
    const FeedModel *stages = stagesOfFood();
    // A food whose stages show nothing isn't in sight, even if its node is active.
    return m_food && SceneObject::isActive(m_food) && (!stages || stages->IsShowObject()) ? m_food.data() : nullptr;
}

FeedModel *FeedArMode::stagesOfFood() const
{
    // Includes inactive ones, because update() switches the whole food off once it is eaten.
    return m_food ? SceneTree::first<FeedModel>(m_food, SceneTree::Inactive::Included) : nullptr;
}

void FeedArMode::OpenARMode()
{
    if (isInUse || !FeedState::hasFood(screen->nowDishState))
        return;
    report("006");
    // Set before the first wait, so a second tap during the question for the camera starts
    // nothing.
    isInUse = true;
    m_opening = run(OpenARModeCoroutine());
}

void FeedArMode::CloseARMode()
{
    report("008");
    CloseARModeCore();
}

void FeedArMode::TakeScreenshot()
{
    if (view->TakeScreenshot())
        report("009");
}

void FeedArMode::CloseARModeCore()
{
    if (!isInUse)
        return;
    // Stopped first, or an opening that still waits could go on and open the view over the
    // restored screen.
    m_opening.stop();
    restoreScreen();
}

Task<> FeedArMode::OpenARModeCoroutine()
{
    // A food with no eating time has no place in the camera view. The screen is restored before
    // the popup, so it is usable again whatever becomes of that.
    if (screen->GetAREatingSec(*screen->dishDataResponse) == 0) {
        restoreScreen();
        co_await SimplePopupSquareManager::Instance().Tell({.desc = textOf(QUOR_STR_ERR_FOOD_TOP_UNSUPPORTED_FEED)});
        co_return;
    }
    if (!co_await SimpleArViewController::askForCamera())
        co_return restoreScreen();

    const bool isTracked = co_await canTrack();
    screen->arModeType = isTracked ? Mode::Normal : Mode::Simple;
    report(isTracked ? "006/001" : "006/002");
    clearTrimmings();
    // restoreScreen() takes this back.
    screen->SetMivoSEPlayEventSkipFlag(true);
    screen->controls->SetActiveEatFinishWaitGuideText(screen->meal->isEatFinishAR);
    view->open(isTracked ? SimpleArViewController::Food() : foodToPlace());
}

Task<bool> FeedArMode::canTrack()
{
    using enum MarkerTracker::Session;
    if (!isSystemNewEnough())
        co_return false;
    MarkerTracker &tracker = shared<MarkerTracker>();
    // Relies on the order of the sessions: everything after Ready counts as tracking. A session
    // that is still not past it after the wait leads to Simple.
    co_await until([&] { return tracker.session == Unsupported || tracker.session > Ready; }, sessionPatience);
    // Drops what piled up before the view opened, so that old sightings don't place the food.
    tracker.changes.clear();
    co_return tracker.session > Ready;
}

// The friend's turn makes up for the food's own. Without a card they are 132 and 0, with one -48
// and 180, and both add up to 132.
SimpleArViewController::Food FeedArMode::foodToPlace()
{
    const bool isDrink = screen->isDrink();
    SimpleArViewController::Food food{
        .make =
            [this](QObject *node) {
                // So that the friend comes from the right, and a little from behind.
                makeFood(node, 132 - cardTurn());
                bringFriend();
            },
        .turn = cardTurn(),
        .hintToPlace = isDrink ? QUOR_STR_GUD_FOOD_TOP_TUTORIAL_03_02 : QUOR_STR_GUD_FOOD_TOP_TUTORIAL_03,
        .hintToHandle = isDrink ? QUOR_STR_GUD_FOOD_TOP_TUTORIAL_04_02 : QUOR_STR_GUD_FOOD_TOP_TUTORIAL_04};
    if (screen->guests->IsFriendMivoARDisp()) {
        food.distance = 1.25f; // Leaves room for the friend.
        food.hintToPlace = isDrink ? QUOR_STR_GUD_FOOD_TOP_TUTORIAL_07 : QUOR_STR_GUD_FOOD_TOP_TUTORIAL_05;
        food.hintToHandle = isDrink ? QUOR_STR_GUD_FOOD_TOP_TUTORIAL_08 : QUOR_STR_GUD_FOOD_TOP_TUTORIAL_06;
    }
    return food;
}

float FeedArMode::cardTurn() const
{
    return screen->givenCardId().isEmpty() ? 0 : 180;
}

// Also runs when the view never opened, so each step has to cope with nothing having been made.
void FeedArMode::restoreScreen()
{
    view->close();
    // The food and the friend on a marker hang below this node and go with it.
    if (m_markerNode)
        world().destroy(std::exchange(m_markerNode, nullptr));
    m_food = nullptr;
    m_friend = nullptr;
    arTrackedImage.reset();
    // A new follower, so that the marker has to hold still again next time.
    m_follower = {};
    clearTrimmings();
    screen->arModeType = Mode::None;
    screen->controls->isCancelShown = screen->IsCancelFeedButtonEnable();
    screen->SetMivoSEPlayEventSkipFlag(false);
    screen->controls->SetActiveEatFinishWaitGuideText(screen->meal->isEatFinish);
    isInUse = false;
}

void FeedArMode::clearTrimmings()
{
    screen->food->ClearFeedItem2D();
    screen->food->PreferenceEffectFeedStop();
    screen->food->ClearMessageCard();
}

void FeedArMode::makeFood(QObject *node, float friendTurn)
{
    m_food =
        FeedUtility::GetItemARModelObject(screen->baseDataOf(screen->dishDataResponse->itemTypeId)).instantiate(node);
    // The same time and seed as for the cake in the dish give the figures the same colours.
    FeedCakeForSharingColor::TestAndChangeMiniOzleColor(m_food, screen->startDateTime, screen->cakeRandomSeed);
    // stageChanged tells only of later changes, so a food made in the middle of a meal has to
    // catch up here.
    ChangeARFeed(screen->meal->feedModelNowIndex);
    if (!screen->guests->IsFriendMivoARDisp())
        return;

    Transform3D *place = Transform3D::of(node)->addChild("FriendPlace");
    place->setLocalEulerAngles({0, friendTurn, 0});
    m_friend = FeedFriendMivo::make(place->object(), screen->guests->visitFrom(FeedFriendMivo::c_initPosOffsetAR));
    m_friend->nameTag->SetCamera(view->simpleARModeCamera);
    m_friend->nameTag->SetAutoScale(false);
    m_friend->nameTag->SetLocalOffset(0, -0.03f, 0.1f); // Seen from above, it would stand over the tail.
    auto *sphere = world().add<BoundingSphere>(m_friend->object());
    sphere->SetOffset(0, 0.12f, -0.02f);
    sphere->SetRadius(0.24f);
    sphere->SetCamera(view->simpleARModeCamera);
    sphere->UpdateMeshRenderersInChildren();
}

void FeedArMode::bringFriend()
{
    if (!m_friend)
        return;
    // Before the meal the friend walks up. If the robot is already eating, it joins in at once,
    // and if the bowl is empty, it just sits there.
    if (screen->nowDishState != FeedState::DishState::LICKED)
        m_friend->StartMove(FeedFriendMivo::MOVE_ROT_TYPE::IMM, false);
    else if (screen->dogBowlController->IsPutFeed())
        m_friend->StartEatSoon();
    else
        m_friend->StartSitSoon();
}

void FeedArMode::ChangeARFeed(int modelIndex)
{
    // The signal also comes while no food is in the view, and then does nothing.
    if (FeedModel *stages = stagesOfFood())
        stages->ShowObject(modelIndex);
}

void FeedArMode::update()
{
    // What stands on a food, such as its card, is no stage of it, and goes when the robot has eaten.
    if (m_food)
        SceneObject::setActive(m_food, !screen->meal->isEatFinish);
    if (screen->arModeType != Mode::Normal)
        return;
    // Takes one set of changes a frame, while the follower judges every frame, with or without
    // news.
    if (auto &changes = shared<MarkerTracker>().changes; !changes.isEmpty())
        OnImageChanged(changes.takeFirst());
    UpdateForAR();
}

void FeedArMode::OnImageChanged(const MarkerTracker::Changes &changes)
{
    const auto take = [this](const QList<Marker> &markers, bool areSeen) {
        for (const Marker &marker : markers) {
            // Markers for other kinds of food are passed over, so losing one of those doesn't
            // clear the one in use.
            if (FeedUtility::IsARModelDispByMarkerNameAndType(marker.name, screen->GetPutItemType()))
                arTrackedImage = areSeen ? std::optional(marker) : std::nullopt;
        }
    };
    // The order matters: a marker that is both removed and updated in one set counts as seen.
    take(changes.added, true);
    take(changes.removed, false);
    take(changes.updated, true);
}

void FeedArMode::UpdateForAR()
{
    // Without a marker the follower judges an empty one, which is how it learns of the loss.
    const MarkerFollower::Verdict verdict = m_follower.judge(arTrackedImage.value_or(Marker()));
    // The node is only hidden, and the same food comes back with the marker.
    if (verdict == MarkerFollower::Verdict::Lost && m_markerNode)
        SceneObject::setActive(m_markerNode, false);
    if (verdict != MarkerFollower::Verdict::Accepted)
        return;

    // Asked before the node is switched on below, since afterwards a return couldn't be told from
    // a mere move.
    const bool appears = !m_markerNode || !SceneObject::isActiveSelf(m_markerNode);
    if (!m_markerNode) {
        m_markerNode = Transform3D::of(view->simpleARFeedRoot)->addChild("TrackedFood")->object();
        makeFood(m_markerNode, 0);
    }
    // Needs a marker to be there, so the follower must not accept the empty one from above.
    const Pose &pose = arTrackedImage->pose;
    // Multiplied from the right, the turn is about the marker's own upright axis, however the
    // marker is tilted.
    Transform3D::of(m_markerNode)->setPose({pose.position, pose.rotation * Space::angleAxis(cardTurn(), Space::up)});
    SceneObject::setActive(m_markerNode, true);
    if (appears)
        bringFriend();
}

#include "moc_feed_ar_mode.cpp"
