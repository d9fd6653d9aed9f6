/*
 * Turns the state of the dish into what lies over the room: buttons, guide text and hints. A
 * filled dish goes through showFilledDish(), an emptied one through OnVacantUIPre() and then
 * OnVacantUIPost(); both ways pass through SetCommonUI(). The guide's text and its visibility are
 * separate states, so a text can be prepared while hidden and shown later. Hints share that one
 * guide line with the messages about the meal.
 */
#include "feeding/scene/feed_controls.h"

#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "feeding/meal/dish_food.h"
#include "feeding/presents/present_list.h"
#include "feeding/quick/item_shortcut.h"
#include "feeding/scene/feed_mode_manager.h"
#include "feeding/shake/shake_box.h"
#include "shop/catalogue/feed_marks.h"

using enum eStringID;
using enum FeedState::DishState;

namespace {

bool isInHospital()
{
    return app().GetCurrentRobotInfo().hospitalized;
}

} // namespace

void FeedControls::SetCommonUI()
{
    isCommonUIShown = true;
    isCancelShown = screen->IsCancelFeedButtonEnable();
    const FeedState::DishState state = screen->nowDishState;
    // Without food in the dish the last value stays. It has to be settled before the texts below,
    // which differ for food and drink.
    if (FeedState::hasFood(state))
        isDrink = screen->isDrink();
    if (state == LICKED)
        setWaitingFor(mivoName);
    else if (state == TARGETED)
        guideText = textOf(isDrink ? QUOR_STR_STU_FOOD_TOP_DRINK_SEARCH : QUOR_STR_STU_HOME_FEED_SEARCH);
    else if (state == OCCUPIED)
        guideText = textOf(QUOR_STR_STU_FOOD_TOP_FEED_OCCUPIED);
    // Only TARGETED shows its text at once. The one for LICKED stays hidden until
    // SetActiveEatFinishWaitGuideText(true).
    SetActiveGuideText(state == TARGETED, true);
}

void FeedControls::SetActiveGuideText(bool flag, bool isWink)
{
    isGuideShown = flag;
    // A hidden guide never winks, whatever the caller passes.
    isGuideWinking = flag && isWink;
}

void FeedControls::setWaitingFor(const QString &robotName)
{
    guideText = textOf(isDrink ? QUOR_STR_STU_FOOD_TOP_DRINK_DRINKING : QUOR_STR_STU_FOOD_TOP_FEED_EAT)
                    .replace("[MIVO_NAME]", robotName);
}

void FeedControls::SetActiveEatFinishWaitGuideText(bool flag)
{
    if (screen->nowDishState == LICKED)
        SetActiveGuideText(flag, true);
}

void FeedControls::showFilledDish()
{
    screen->feedFurufuruPopupController->SetActiveRoot(false);
    // The dish can also be filled by other ways than the quick list, which must not stay open over
    // it. If it is not open, the call does nothing.
    screen->userItemListShortcutController->CloseUserItemListShortcut();
    // This comes before SetCommonUI(), which then has the last word on whether the guide is shown.
    HideTutorial(false);
    SetCommonUI();
    isEmptyDishUIShown = false;
    isFilledDishUIShown = true;
    screen->dogBowlController->SetContentRootActive(true);
    screen->food->SetActiveDogBowlType(screen->GetPutItemType());
}

void FeedControls::OnVacantUIPre()
{
    SetCommonUI();
    // The empty dish's controls come only with OnVacantUIPost(), so after a meal neither set is
    // shown in between.
    isFilledDishUIShown = false;
}

void FeedControls::OnVacantUIPost()
{
    // The quick list also checks this flag and cannot open before it is set.
    isEmptyDishUIShown = true;
    screen->dogBowlController->SetContentRootActive(!isInHospital());
    screen->food->SetActiveDogBowlType(PurchaseFeedDefine::ItemType::Feed);
    screen->food->ClearFeed();
    screen->feedFurufuruPopupController->UpdateFurufuruEnable();
}

void FeedControls::ShowTutorial()
{
    if (isInHospital() || screen->nowDishState != VACANT)
        return;
    SetActiveGuideText(false);
    // A new present takes precedence. Its hint is given once, and the hint about food is left out
    // for as long as that present is new, even if the text has been shown before.
    if (FeedUtility::IsExistNewPresent(screen->userPresentListController->UserPresentResponse)) {
        if (!FeedUtility::IsPresentTutorialTextAlreadyDisp())
            hint(QUOR_STR_GUD_FOOD_TOP_TUTORIAL_02);
        FeedUtility::SetPresentTutorialTextAlreadyDisp(true);
    } else if (FeedUtility::IsTutorial() && screen->belongings->isFoodItemOwn()) {
        screen->dogBowlController->StartEmission();
        hint(QUOR_STR_GUD_FOOD_TOP_TUTORIAL);
    }
}

void FeedControls::HideTutorial(bool isFinish)
{
    if (screen->isFriendTutorial || !FeedUtility::IsTutorial())
        return;
    screen->dogBowlController->StopEmission();
    // While the dish is TARGETED the line holds the search message, not a hint, so it stays.
    if (screen->nowDishState != TARGETED)
        SetActiveGuideText(false);
    // Callers that merely clear the hint away pass false, and it can then be shown again on the
    // next empty dish.
    if (isFinish)
        FeedUtility::finishTutorial();
}

void FeedControls::hint(eStringID text)
{
    guideText = textOf(text);
    SetActiveGuideText(true);
}

#include "moc_feed_controls.cpp"
