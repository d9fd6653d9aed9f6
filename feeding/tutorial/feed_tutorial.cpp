/*
 * Leads a new owner through a first meal and on to a first friend, using canned answers in place
 * of the server's. lead() fills the screen's stock, balance, catalogue and dish, then runs three
 * stages in order: choosing the food, watching it being eaten and meeting the friend. A cursor and
 * an input block take turns in keeping the owner on the path. The last stage leaves a handler
 * behind that moves on to the friends screen when OK is pressed.
 */
#include "feeding/tutorial/feed_tutorial.h"

#include "core/state/global_params.h"
#include "feeding/guests/feed_guests.h"
#include "feeding/meal/dish_states.h"
#include "feeding/menu/feed_menu.h"
#include "feeding/scene/feed_mode_manager.h"
#include "feeding/tutorial/tutorial_meal.h"
#include "friends/cursor/tutorial_cursor.h"
#include "friends/service/friend_names.h"
#include "friends/service/tutorial_state.h"
#include "server/graphql/friend_conversions.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/dialog_managers.h"
#include "ui/screen/input_block.h"

using namespace quor_1072_friend_SM;
using enum eStringID;
using enum FeedState::DishState;

namespace {

void pointAt(QObject *control, eStringID text)
{
    // The cast gives null for an object that isn't a QQuickItem, and for a null one.
    quor_1072_tutorial_cursor::Instance().Show({.text = textOf(text), .target = qobject_cast<QQuickItem *>(control)});
}

} // namespace

Task<> FeedFriendTutorial::lead()
{
    isRunning = true;
    // Back would otherwise lead out of the tutorial in the middle of a stage.
    BackKeyManager::SetEnableForTutorial(false);
    app().reservedInitOpenFeedModeMenuType = int(MenuType::Unknown);
    {
        // The loading icon stays up just for this wait, until the guard leaves its scope.
        const LoadingGuard loading;
        co_await seconds(TutorialDummyWaitSec);
    }
    // Has to be in place before chooseFood(), which opens the item list and waits for its rows.
    screen->belongings->UserItemListResponse = GetTutorialPurchaseGetUsersItemList();
    screen->balance->set(GetTutorialPurchaseGetUsersCurrency());
    screen->catalogue->FeedDataList = GetTutorialOZLEFeedDataList();
    screen->dishDataResponse = GetTutorialDishDataResponse(VACANT);
    screen->modeState = FeedState::ModeState::Active;

    co_await chooseFood();
    co_await watchMeal();
    co_await meetNewFriend();
}

// While no cursor holds the owner there, the page could be left, and the next cursor would point at nothing.
Task<> FeedFriendTutorial::chooseFood()
{
    // An optional, so that the block can be lifted for the owner's taps and put back within the
    // same stage.
    std::optional<InputBlock> block(std::in_place);
    screen->feedMenuController->OpenUsetItemListCore(true);
    co_await until([this] { return screen->feedMenuController->rows.count() > 0; });
    co_await SimplePopupSquareFitManager::Instance().Tell({.desc = textOf(QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0107)});

    // Closing the popup without using the item leaves no food chosen, so the owner is led to it
    // again.
    while (!screen->putItemInfo()) {
        pointAt(world().find(QString("Items/") + ITEM_ID_KARIKARI), QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0108);
        // Lifted only once the cursor is up, so there is no moment without either.
        block.reset();
        co_await until([this] { return itemUseConfirmPopupController->IsOpen(); });
        pointAt(world().find("ItemUsePopup/YesButton"), QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0109);
        co_await until([this] { return !itemUseConfirmPopupController->IsOpen(); });
        // Back in place before the cursor goes, for the same reason.
        block.emplace();
        quor_1072_tutorial_cursor::Instance().Hide();
        // The popup may close a little before the choice is recorded, so it gets a moment before
        // the loop decides to ask again.
        co_await until([this] { return screen->putItemInfo().has_value(); }, 1);
    }
}

// Plays the dish's states by the clock, with no robot taking part: full for 6 s, then approached,
// licked and empty.
Task<> FeedFriendTutorial::watchMeal()
{
    isWatching = true;
    apply(OCCUPIED);
    co_await seconds(6);
    apply(TARGETED);
    co_await seconds(0.1);
    apply(LICKED);
    // Awaited, unlike the plain call in apply(), so the dish isn't emptied until this has
    // finished.
    co_await screen->states->ApplyNowDishDataCoroutine();
    apply(VACANT);
    isWatching = false;
    screen->guests->HideFriend3DMivo();
}

Task<> FeedFriendTutorial::meetNewFriend()
{
    co_await friendTutorialRewardPopupController->Ask();
    // Runs on OK, when this coroutine may already have ended, so it captures nothing but the
    // object. The phase is set before the screen is left.
    const auto goOn = [this] {
        SetTutorialPhaseToGlobalParams(TutorialPhase::OneNeedApi);
        screen->Hide(Screens::Friends);
    };
    // The cursor leaves only OK within reach, and the screen has no other way out.
    co_await friendProfilePopupManager->Show(Util::Utility::ToRobotFriendProfile(GetTutorialProfile_First()),
                                             FriendProfilePopupManager::BecomeFriend, {}, goOn, true);
    // Comes after Show(), so the button is there to be pointed at.
    pointAt(friendProfilePopupManager->okButton, QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0201);
}

void FeedFriendTutorial::apply(FeedState::DishState state)
{
    // The answer is replaced first, since ApplyNowDishData() is given no state of its own.
    screen->dishDataResponse = GetTutorialDishDataResponse(state);
    screen->states->ApplyNowDishData();
}

#include "moc_feed_tutorial.cpp"
