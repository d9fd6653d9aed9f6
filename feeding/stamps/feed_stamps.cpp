/*
 * Fetches the owner's stamp cards and plays what is new on them after a meal.
 * StampCardGetCoroutine() asks the server afresh, then takes the active cards in turn: land() puts
 * the new stamps down and showRewards() shows what the full card pays. Rewards for the number of
 * completed cards follow, and only then can the stamp popup be closed. The view follows along
 * through the shared state, such as stamps, landedCount and isOkEnabled.
 */
#include "feeding/stamps/feed_stamps.h"

#include "core/analytics/action_log_controller.h"
#include "feeding/scene/feed_mode_manager.h"
#include "ui/popups/scene_popup.h"
#include "ui/sound/sound_manager.h"

namespace {

constexpr double DISP_ANIM_DELAY_BASE_SEC = 0.5;
constexpr double DISP_ANIM_DELAY_EACH_SEC = 0.2;
constexpr double settlingSeconds = 0.4;

} // namespace

Task<bool> FeedStamps::UpdateUsersStampCardsCoroutine(bool isUseCache)
{
    if (isUseCache && UserStampCardsResponse)
        co_return true;
    const auto answer = co_await Shop::ask(quorAPIRequest_PurchaseGetUsersStampCards(Shop::ownerId()));
    if (answer)
        UserStampCardsResponse = answer;
    // Tells whether this request succeeded, not whether an answer is held: an older one may still
    // be there after false.
    co_return answer.has_value();
}

Task<FeedStamps::Given> FeedStamps::StampCardGetCoroutine()
{
    {
        const ErrorsToldOnce::Cover cover(screen->mealErrors);
        if (!co_await UpdateUsersStampCardsCoroutine(false))
            co_return {};
    }
    // A copy, because the stored answer can be cleared or replaced while the popups are being
    // awaited.
    const Cards cards = *UserStampCardsResponse;
    Given given{.stamps = !cards.activeStamps.isEmpty(), .rewards = !cards.completeNumberRewards.isEmpty()};

    // Without handlers the popup can't be closed while stamps are landing.
    stampPopup->Setup({}, {});
    for (const Cards::ActiveStamp &card : cards.activeStamps) {
        co_await land(card);
        co_await showRewards(card.completeRewards);
        given.rewards |= !card.completeRewards.isEmpty();
    }
    co_await showRewards(cards.completeNumberRewards);
    // Only land() opens the popup, so with rewards but no active card there is nothing to close
    // here.
    if (IsOpen()) {
        isOkEnabled = true;
        const auto close = [this] { stampPopup->Hide(); };
        stampPopup->Setup(close, close);
        // Back closes the popup from here on, for as long as this entry lives.
        const BackEntry back(1071003, close);
        co_await untilClosed(stampPopup.data());
        isOkEnabled = false;
        ActionLogController::Instance().LogScreenView("1004/905/011");
    }
    co_return given;
}

Task<> FeedStamps::land(Cards::ActiveStamp card)
{
    landedCount = 0;
    stamps = StampCardStamp::slotsOf(card);
    // Counts the new stamps before they have landed, including those that find no slot.
    lastStamped = int(card.stamps.size() + card.nowStamps.size());
    if (!IsOpen())
        stampPopup->Show();
    // The popup can't be closed meanwhile, so none is waited for that has no place on the card.
    const qsizetype landing = std::min(card.nowStamps.size(), stamps->size() - card.stamps.size());
    // With 299 stamps there already and 5 new ones, the limit of 300 slots leaves room for one.
    // With more than 300 there the number is negative and the loop doesn't run.
    for (int stamp = 0; stamp < landing; ++stamp) {
        // Three stamps land 0.5, 0.7 and 0.9 s after the card appears.
        co_await seconds(stamp == 0 ? DISP_ANIM_DELAY_BASE_SEC : DISP_ANIM_DELAY_EACH_SEC);
        landedCount = stamp + 1;
        Util::Utility::Play_SE(SE::Yes);
    }
    co_await seconds(settlingSeconds);
}

Task<> FeedStamps::showRewards(QList<Cards::Reward> rewards)
{
    for (const Cards::Reward &reward : std::as_const(rewards)) {
        rewardIcon = FeedUtility::rewardIcon(screen->catalogue->FeedDataList, reward.type.value_or(0), reward.itemId);
        rewardCount = reward.num.value_or(0);
        Util::Utility::Play_SE(SE::Logo);
        // Waits for the owner's answer before the next reward overwrites the icon and count.
        co_await rewardPopup->Ask();
        ActionLogController::Instance().LogScreenView("1004/905/012");
    }
}

#include "moc_feed_stamps.cpp"
