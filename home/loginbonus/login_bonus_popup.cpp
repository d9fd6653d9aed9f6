/*
 * Fetches the day's login stamps from the shop and shows the stamp cards one by one in a single
 * popup. Setup() keeps the answer in `response`, ShowLoginBonusPopup() shows its cards, and
 * ShowLoginBonusCoroutine() joins them with the question whether to try again. For each card the
 * places are built anew from a stamp plan. Stamping and scrolling run as tasks beside the open
 * popup; they reach the places by index, so they have to be stopped before the places go.
 */
#include "home/loginbonus/login_bonus_popup.h"

#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "engine/scene/scroll.h"
#include "server/queue/api_controller.h"
#include "server/shop/feed_utility.h"
#include "server/shop/purchase_messages.h"
#include "server/shop/shop_requests.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/scene_popup.h"

namespace {

using enum eStringID;

constexpr auto alreadyGiven = quorAPIResponse_PurchaseBase::LoginBonusAlreadyGet;
constexpr int cardBackKeyId = 1004004;
constexpr int retryBackKeyId = 1004005;

QString filled(eStringID id, const QString &placeholder, const QString &value)
{
    return textOf(id).replace(placeholder, value);
}

QString alreadyGivenText(const StampCard &card)
{
    // A missing count is treated like 0 and takes the text for no number.
    const int added = card.addedLoginBonusCount.value_or(0);
    return filled(added < 1 ? QUOR_STR_VAL_LOGIN_BONUS_ALREADY_GOT : QUOR_STR_VAL_LOGIN_BONUS_ALREADY_GOT_NUM,
                  "[STAMP_NUM]", QString::number(added));
}

// The shop's day changes at midnight in UTC.
QString dayChangeText()
{
    // In a zone nine hours ahead of UTC this gives 09:00. The date matters only where summer time
    // changes the offset.
    const QDateTime change = world().clock().local().date().startOfDay(Qt::UTC).toLocalTime();
    return filled(QUOR_STR_GUD_LOGIN_BONUS_DATE_CHANGE, "[TIME]", change.toString("HH:mm"));
}

} // namespace

void LoginBonusContent::Setup(int number, bool isGot)
{
    stampNo = number;
    isStamped = isGot;
}

void LoginBonusContent::StartAnim()
{
    isStamped = true;
    animator->play("StampDisp", 0);
}

Task<bool> LoginBonusPopupController::Setup(bool isShowLoadingIcon)
{
    const quorAPIRequest_PurchasePostUsersLoginBonuses request(app().cuid(), true);
    apiProc = co_await (isShowLoadingIcon ? sendWithLoadingIcon(request) : send(request));
    response = apiProc->read<quorAPIResponse_PurchasePostUsersLoginBonuses>();
    // `apiProc` keeps the failed request, from which ShowRetrySetupPopup() tells the reason.
    if (!response)
        co_return false;
    if (!response->loginBonuses) {
        co_await PurchaseStaticMessageManager::Instance().CheckAndShowErrorPopup(*response);
        co_return false;
    }
    // Stamps that were given earlier today are a usable answer too, since the cards come with it.
    co_return response->IsSuccess() || response->IsMatchStatusCode(alreadyGiven);
}

Task<bool> LoginBonusPopupController::ShowRetrySetupPopup()
{
    co_await quorAPIController::ProcGeneralErrorDialog(apiProc);
    co_return co_await loginRetryConfirmPopup->Ask(retryBackKeyId);
}

Task<bool> LoginBonusPopupController::ShowLoginBonusPopup(bool isShowNewOnly)
{
    if (!response)
        co_return false;
    if (!response->loginBonuses) {
        co_await PurchaseStaticMessageManager::Instance().CheckAndShowErrorPopup(*response);
        co_return false;
    }
    const bool isNew = response->IsSuccess();
    if (response->IsMatchStatusCode(alreadyGiven))
        Log::debug("[LoginBonusPopupController] Already got today");
    // New stamps are always shown. Those given earlier are shown only if the caller wants more
    // than new ones, and any other status shows nothing.
    if (!isNew && (isShowNewOnly || !response->IsMatchStatusCode(alreadyGiven)))
        co_return false;

    QList<StampCard> cards = *response->loginBonuses;
    // After new stamps, only the cards marked as new remain. When today's were given before, all
    // cards stay.
    cards.removeIf([&](const StampCard &card) { return isNew && card.isNew != 1; });
    for (const StampCard &card : std::as_const(cards)) {
        Log::debug("[LoginBonusPopupController] Get loginbonus : " + card.title);
        alreadyGetTodayText = isNew ? QString() : alreadyGivenText(card);
        SetLoginBonusInfo(card, isNew);
        co_await showPage();
        // A card completed by the new stamps gets a second page in the same popup, after the first
        // is closed.
        if (isNew && IsGetCompleteRewards(card)) {
            SetLoginBonusCompleteInfo(card);
            co_await showPage();
        }
    }
    co_return !cards.isEmpty();
}

Task<> LoginBonusPopupController::showPage()
{
    // Lives until this coroutine ends, so the back key acts like the button for as long as the
    // page is open.
    const BackEntry back(cardBackKeyId, [this] { OnClickYesButton(); });
    simplePopupManager->Setup([this] { OnClickYesButton(); }, {});
    simplePopupManager->Show();
    co_await untilClosed(simplePopupManager.data());
}

Task<> LoginBonusPopupController::ShowLoginBonusCoroutine(bool isShowNewOnly, std::optional<bool> alreadySuccess)
{
    // A caller's false leads straight to the question whether to try again. Only without a value
    // is the shop asked first.
    bool hasAnswer = alreadySuccess.value_or(false);
    if (!alreadySuccess)
        hasAnswer = co_await Setup(true);
    while (!hasAnswer) {
        if (!co_await ShowRetrySetupPopup())
            co_return;
        isShowNewOnly = false; // The stamp may have come without an answer, and she waits for it.
        hasAnswer = co_await Setup(true);
    }
    co_await ShowLoginBonusPopup(isShowNewOnly);
}

void LoginBonusPopupController::show(bool isShowNewOnly)
{
    // A second tap while the cards are loading or open is ignored, as both runs would share one
    // popup and one answer.
    if (GlobalParams::IsSignIn() && !m_showing.isRunning())
        m_showing = run(ShowLoginBonusCoroutine(isShowNewOnly));
}

bool LoginBonusPopupController::IsGetCompleteRewards(const StampCard &data)
{
    const auto reward = finalReward(data);
    const int stamps = data.userLoginBonusCount.value_or(0);
    // With the final reward at 10, a count of 10 completes the card. A count of 2 after 3 added
    // stamps does too: the count has begun anew, so one of the three was the last of the round
    // before.
    return reward && (stamps == reward->count || stamps < data.addedLoginBonusCount.value_or(0));
}

void LoginBonusPopupController::SetLoginBonusInfo(const StampCard &data, bool isNew)
{
    showsCompletion = false;
    clearPlaces();
    const auto reward = finalReward(data);
    if (!reward)
        return;
    // Has to come before the count text, which takes its total from the places laid out here.
    layOutPlaces(planStamps(data, isNew));
    countText = QString("%1 / %2").arg(data.userLoginBonusCount.value_or(0)).arg(m_places.size());
    campaignText = data.campaignDetail;
    titleText = data.title;
    detail1Text = QString(data.detail).replace("[REWARD_NUM]", QString::number(reward->rewardNum.value_or(0)));
    detail2Text = dayChangeText();
}

void LoginBonusPopupController::SetLoginBonusCompleteInfo(const StampCard &data)
{
    showsCompletion = true;
    if (const auto reward = finalReward(data)) {
        QString item =
            FeedUtility::GetItemNameWithNumText(FeedUtility::GetItemNameRemovedNewLine(reward->rewardName),
                                                reward->rewardNum.value_or(0), reward->rewardType.value_or(0));
        item.replace(' ', QChar::Nbsp); // The amount stays on one line with its name.
        completeDetail1Text = filled(QUOR_STR_VAL_LOGIN_BONUS_PRIZE_01, "[REPL_ITEM]", item);
    }
}

void LoginBonusPopupController::clearPlaces()
{
    // The tasks go first, because they would otherwise use indexes into a list that is empty by
    // then.
    for (const TaskHandle &task : std::exchange(m_cardTasks, {}))
        task.stop();
    for (LoginBonusContent *place : std::exchange(m_places, {})) {
        SceneObject::setActive(place, false);
        world().destroy(place->object());
    }
}

void LoginBonusPopupController::layOutPlaces(const QList<StampPlan> &places)
{
    for (const StampPlan &plan : places) {
        // The plans begin with the card's last place, so the one made while the list is still
        // empty is marked as last.
        auto *place =
            world().spawn<LoginBonusContent>("StampPlace", stampContentsRoot, {{"isLast", m_places.isEmpty()}});
        place->Setup(plan.stampNo, plan.isStamped);
        // The place is appended just below, so the size before that is its index.
        if (plan.delaySec)
            m_cardTasks.append(run(SetStampAnim(plan, int(m_places.size()))));
        m_places.append(place);
    }
    // Done once all places exist, because scrolling works with the height of the whole content.
    SceneTree::layOut(stampContentsRoot);
    if (const int index = restingIndex(places); index >= 0)
        m_cardTasks.append(run(SetScrollPosFix(true, index)));
}

// Takes the stamps off but keeps the numbers, for a plan in which the card starts again.
void LoginBonusPopupController::ResetStamp()
{
    for (LoginBonusContent *place : std::as_const(m_places))
        place->Setup(place->stampNo, false);
}

// The plan is taken by value because the task outlives the list it comes from.
Task<> LoginBonusPopupController::SetStampAnim(StampPlan plan, int index)
{
    co_await seconds(*plan.delaySec);
    if (plan.isReset)
        ResetStamp();
    // For the first stamp the view jumps to its place and rests for half a second; for later ones
    // it glides there. In both cases the place is in view before the stamp falls.
    co_await SetScrollPosFix(plan.isFirst, index);
    if (plan.isFirst)
        co_await seconds(0.5);
    m_places[index]->StartAnim();
}

// Brings a place to the middle of the view.
Task<> LoginBonusPopupController::SetScrollPosFix(bool isFirst, int targetIndex)
{
    co_await nextFrame();
    // Content no higher than the view has nowhere to scroll, and the range is a divisor below.
    if (scrollRange() <= 0)
        co_return;
    const qreal placeHeight = m_places[targetIndex]->item()->height();
    // Counts on places of equal height. With places of 100, a view of 300 and ten places, index 4
    // gives top = 400 - 100 = 300 and a target of 1 - 300 / 700, about 0.57. Index 0 gives more
    // than 1 and is held at 1, the upper end.
    const qreal top = placeHeight * targetIndex - (stampContentsScrollRect->height() - placeHeight) / 2;
    const double target = std::clamp(1 - top / scrollRange(), 0.0, 1.0);
    if (isFirst)
        Scroll::setVerticalPosition(stampContentsScrollRect, target);
    else
        co_await AnimScrollPosFix(Scroll::verticalPosition(stampContentsScrollRect), target, 0.5);
}

Task<> LoginBonusPopupController::AnimScrollPosFix(double currentPos, double targetPos, double sec)
{
    const Clock &clock = world().clock();
    // From 1 to 0.5 in half a second, the position is 0.75 after a quarter. The last frame of the
    // loop falls short of the end, so the target is set once more after it.
    for (const double start = clock.real(); clock.real() < start + sec; co_await nextFrame())
        Scroll::setVerticalPosition(stampContentsScrollRect,
                                    std::lerp(currentPos, targetPos, (clock.real() - start) / sec));
    Scroll::setVerticalPosition(stampContentsScrollRect, targetPos);
}

#include "moc_login_bonus_popup.cpp"
