/*
 * Carries the screen from one dish state to the next and takes food back at the owner's wish.
 * ApplyNowDishData compares the record with nowDishState and calls the handler for the new state;
 * each handler goes through enter(), which notes the state before and clears the last meal when
 * food newly arrives. The meal or after-meal steps that a handler starts are kept in m_stateTask,
 * so that others can wait for them. A cancel sends its request and then feeds the answer into the
 * same path. forgetMeal() leaves the path and sets the state to UNKNOWN.
 */
#include "feeding/meal/dish_states.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "feeding/ar/feed_ar_mode.h"
#include "feeding/guests/feed_guests.h"
#include "feeding/meal/after_meal.h"
#include "feeding/meal/dish_food.h"
#include "feeding/meal/dish_watch.h"
#include "feeding/meal/feed_meal.h"
#include "feeding/scene/feed_controls.h"
#include "feeding/scene/feed_mode_manager.h"
#include "server/graphql/dish_requests.h"
#include "server/queue/api_controller.h"
#include "ui/errors/tell_error.h"
#include "ui/popups/dialog_managers.h"

#include <QScopedValueRollback>

using enum eStringID;
using enum FeedState::DishState;

namespace {

// Counted only while the dish is OCCUPIED, by update().
constexpr double OCCUPIED_TO_TARGETED_TIMEOUT_SEC = 30;

eStringID wordsFor(DishStates::ErrorType type, bool isDrink)
{
    using enum DishStates::ErrorType;
    // There is no default, so a compiler can warn when a new error type has no words.
    switch (type) {
    case OCCUPIED_TO_TARGETED: return isDrink ? QUOR_STR_ERR_FOOD_TOP_DRINK_DRINKING : QUOR_STR_ERR_FOOD_TOP_FEED_EAT;
    case LICKED_NOT_FINISH_APP_TIMEOUT: return QUOR_STR_ERR_FOOD_TOP_FEED_END_CONNECT_ERR;
    case LICKED_NOT_FINISH_DISHDATA_TIMEOUT:
        return isDrink ? QUOR_STR_ERR_FOOD_TOP_DRINK_END : QUOR_STR_ERR_FOOD_TOP_FEED_END;
    case MSG_SELECT_NO_FOOD: break;
    }
    return QUOR_STR_ERR_BAG_MSG_SELECT_NO_IMAGE;
}

} // namespace

void DishStates::ApplyNowDishData()
{
    // While applying is switched off, the record just stays on the screen object, and a later call
    // picks it up.
    if (!screen->IsEnableApplyDishData() || !screen->dishDataResponse)
        return;
    const FeedState::DishState state = FeedState::stateOf(*screen->dishDataResponse);
    if (state == screen->nowDishState)
        return;
    switch (state) {
    case VACANT: return OnVacant();
    case OCCUPIED: return OnOccupied();
    case TARGETED: return OnTargeted();
    case LICKED: return OnLicked();
    // A record whose state can't be told leaves everything as it is shown.
    case UNKNOWN: return;
    }
}

Task<> DishStates::ApplyNowDishDataCoroutine()
{
    ApplyNowDishData();
    // A record that comes during the wait can put another task in place, so the newest is looked
    // up after each one.
    for (TaskHandle latest = m_stateTask; latest.isRunning(); latest = m_stateTask)
        co_await latest;
}

void DishStates::enter(FeedState::DishState state)
{
    // Handlers that need the old state must read it before this call or take it from preDishState
    // afterwards.
    screen->preDishState = std::exchange(screen->nowDishState, state);
    // Any change of state ends the countdown. OnOccupied therefore starts it after entering.
    m_patience.reset();
    if (FeedState::hasFood(state) && !FeedState::hasFood(screen->preDishState)) {
        // The last meal's food and friends are still there while its after-meal steps run.
        screen->food->ClearFeed();
        screen->ClearTogetherInfo();
        screen->guests->HideFriend3DMivo();
    }
}

void DishStates::OnVacant()
{
    // Must be read before enter() overwrites the state. Only a dish that was being eaten from
    // counts as finished.
    const bool isFinishEating = screen->nowDishState == LICKED;
    // The state stays LICKED, so the same record still counts as a change when it is applied again
    // later.
    if (isFinishEating && screen->meal->waitsForNearFriend())
        return;
    // The live message can overtake the answer to a cancel.
    const bool isTakenBack = m_isCancelling && !isFinishEating;
    enter(VACANT);
    m_returnToOccupiedFutureAt.reset();
    screen->controls->OnVacantUIPre();
    screen->ozleController->StopEatFeedAnimationAndToSitLoop();
    screen->guests->endEating();
    screen->arMode->CloseARModeCore();
    if (isFinishEating)
        screen->meal->ProcFinishEating();
    if (screen->isFriendTutorial)
        return;
    // Kept as the state task, so that ApplyNowDishDataCoroutine also waits for the steps after the
    // meal.
    m_stateTask = screen->afterMeal->AfterVacant(isFinishEating, isTakenBack);
    if (!isFinishEating)
        screen->controls->ShowTutorial();
}

void DishStates::OnOccupied()
{
    enter(OCCUPIED);
    awaitRobot();
    // Has to come before the reset below, which forgets the announced time that this compares
    // with.
    if (IsReturnToOccupied(*screen->dishDataResponse))
        run(ShowErrorPopupCoroutine(ErrorType::LICKED_NOT_FINISH_DISHDATA_TIMEOUT));
    m_returnToOccupiedFutureAt.reset();
    // When the robot puts the food back and the dish is OCCUPIED again, it gets the full 30
    // seconds anew.
    m_patience = OCCUPIED_TO_TARGETED_TIMEOUT_SEC;
}

void DishStates::OnTargeted()
{
    enter(TARGETED);
    SetReturnToOccupiedFutureAt(*screen->dishDataResponse);
    awaitRobot();
}

void DishStates::OnLicked()
{
    enter(LICKED);
    SetReturnToOccupiedFutureAt(*screen->dishDataResponse);
    m_stateTask = screen->meal->begin();
}

// The food lies whole in the dish, and the robot sits before it.
void DishStates::awaitRobot()
{
    // After an interrupted meal the food is still in the dish, and PutFeed below leaves such food
    // alone. The bites are therefore undone here.
    if (screen->preDishState == LICKED) {
        screen->meal->ClearLickedCoroutine();
        screen->dogBowlController->ChangeFeed(0);
    }
    screen->controls->showFilledDish();
    screen->food->PutFeed(screen->dishDataResponse->itemTypeId);
    screen->ozleController->StopEatFeedAnimationAndToSitLoop();
    m_stateTask = run(screen->meal->gatherFriends());
}

void DishStates::forgetMeal()
{
    screen->arMode->CloseARModeCore();
    screen->meal->ClearLickedCoroutine();
    // OnVacant isn't called for this meal, so what it would end has to be ended here, but without
    // the after-meal steps.
    screen->ozleController->StopEatFeedAnimationAndToSitLoop();
    screen->food->ClearFeed();
    screen->clearPutItem();
    screen->ClearTogetherInfo();
    screen->belongings->ClearUserItemListResponse();
    m_stateTask.stop();
    m_returnToOccupiedFutureAt.reset();
    // Set directly instead of through enter(). If both meals are OCCUPIED, the new record would
    // otherwise look like no change and its food would never be put in.
    screen->nowDishState = UNKNOWN;
}

void DishStates::SetReturnToOccupiedFutureAt(const FeedState::DishRecord &record)
{
    // A record that announces something else doesn't erase a time noted earlier. That is left to
    // OnVacant, OnOccupied and forgetMeal.
    if (record.futureStatus == enumName(OCCUPIED))
        m_returnToOccupiedFutureAt = record.futureAt;
}

// The service puts the food back by itself when the robot hasn't gone on by the time that it announced.
bool DishStates::IsReturnToOccupied(const FeedState::DishRecord &record) const
{
    // With 1000 announced, a record from 1005 means that the time ran out, and one from 990 that
    // it didn't. With nothing announced, the empty optional makes this false.
    return m_returnToOccupiedFutureAt > 0 && record.updatedAt > *m_returnToOccupiedFutureAt;
}

void DishStates::update()
{
    // The subtraction stands last on purpose: it is reached only when the other conditions let it,
    // so the countdown pauses during the tutorial or while signed out.
    if (!m_patience || screen->nowDishState != OCCUPIED || screen->isFriendTutorial || !GlobalParams::IsSignIn()
        || (*m_patience -= world().clock().delta()) >= 0)
        return;
    // Without this the popup would be started again in the next frame.
    m_patience.reset();
    screen->controls->SetActiveGuideText(true, true);
    run(ShowErrorPopupCoroutine(ErrorType::OCCUPIED_TO_TARGETED));
}

Task<> DishStates::ShowErrorPopupCoroutine(ErrorType type)
{
    // The dialog may stay open for long, and by then another meal can lie in the dish, which
    // mustn't be taken back for this one's error.
    const QString purchaseId = screen->dishDataResponse->purchaseId;
    co_await tellError(wordsFor(type, screen->isDrink()));
    if (type == ErrorType::MSG_SELECT_NO_FOOD && screen->dishDataResponse->purchaseId == purchaseId)
        co_await CancelFeedCoroutine(false);
}

void DishStates::CancelFeed()
{
    // Further taps do nothing while the question is open or the request is under way.
    if (!m_cancel.isRunning())
        m_cancel = run(CancelFeedCoreCoroutine());
}

Task<> DishStates::CancelFeedCoreCoroutine()
{
    ActionLogController::Instance().LogScreenView("1004/905/007");
    if (co_await askToCancel())
        co_await CancelFeedCoroutine(true);
}

// The question goes away by itself once the robot has set off.
Task<bool> DishStates::askToCancel()
{
    auto &popup = SimplePopupSquareManager::Instance();
    // Shared with the popup's callback, so the flag outlives this coroutine if that is stopped
    // while the popup is open.
    const auto isConfirmed = std::make_shared<bool>(false);
    // The purchase id is captured when the question is asked, so a yes can't hit a later meal.
    const auto mayCancel = [this, meal = screen->dishDataResponse->purchaseId] {
        return screen->IsCancelFeedButtonEnable() && screen->dishDataResponse->purchaseId == meal;
    };
    popup.SetupWithButtonLabel(
        textOf(screen->isDrink() ? QUOR_STR_GUD_FOOD_TOP_DRINK_CANCEL : QUOR_STR_GUD_FOOD_TOP_CANCEL), {},
        textOf(QUOR_STR_BTN_FOOD_TOP_CANCEL_OK), textOf(QUOR_STR_BTN_FOOD_TOP_CANCEL_NO),
        [isConfirmed] { *isConfirmed = true; }, {});
    popup.Show();
    co_await until([&] { return !popup.IsOpen() || !mayCancel(); });
    if (popup.IsOpen())
        popup.Hide();
    co_await popup.WaitUntilClosed();
    // Asked again, because the robot may have set off while the popup was closing after a yes.
    co_return (*isConfirmed && mayCancel());
}

Task<> DishStates::CancelFeedCoroutine(bool tellsFailure)
{
    // A copy, since the live message can replace the record while the request is under way.
    const FeedState::DishRecord before = *screen->dishDataResponse;
    ApiProc proc;
    {
        // Covers the wait and the ApplyNowDishData below, so OnVacant knows the food as taken back
        // whichever brings the news first. Leaving the block restores the flag, also by co_return.
        const QScopedValueRollback cancelling(m_isCancelling, true);
        proc = co_await sendWithLoadingIcon(quorAPIRequest_AppSyncNorvaleMutationCancelFeed(
            app().cdid(), FeedState::DISH_NUM, before.purchaseId, app().cuid()));
        // Done whatever the answer says, as the food may be back among the belongings even if the
        // answer was lost.
        screen->belongings->ClearUserItemListResponse();
        const auto answer = proc->read<AppSync::Norvale::MutationResponse>();
        const auto record = answer && answer->isAccepted() ? answer->data->cancelFeed : std::nullopt;
        if (record && record->response && record->response->result == "SUCCESS") {
            screen->food->CreateSelectedFeedDataDict(before.itemTypeId);
            // If another meal has begun meanwhile, the answer is about the old one and mustn't
            // replace the record.
            if (screen->dishDataResponse->purchaseId == before.purchaseId) {
                screen->dishDataResponse = record;
                screen->clearPutItem();
                ApplyNowDishData();
            }
            co_return;
        }
    }
    // Only the answer may have got lost.
    if (!tellsFailure || screen->nowDishState == VACANT)
        co_return;
    // No answer gets the general dialog. A refusal gets its own message and then a refresh, since
    // the screen may be showing something that no longer holds.
    if (!proc->isAnswered()) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return;
    }
    co_await SimplePopupNormalManager::Instance().Tell({.descCenter = textOf(QUOR_STR_ERR_GENERAL_UNKNOWN_ERR)});
    screen->watch->refresh(true);
}

#include "moc_dish_states.cpp"
