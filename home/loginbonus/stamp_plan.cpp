/*
 * Turns the server's counts into a plan for a stamp card: which places are stamped at first, and
 * after how many seconds today's stamps follow. finalReward gives the card's length, planStamps
 * lays out the places by it, and restingIndex searches that list for the place to show first.
 */
#include "home/loginbonus/stamp_plan.h"

namespace {
constexpr int mostPlaces = 366;
}

std::optional<StampReward> finalReward(const StampCard &card)
{
    const auto last = std::max_element(card.rewards.begin(), card.rewards.end(),
                                       [](const StampReward &a, const StampReward &b) { return a.count < b.count; });
    // A card without rewards has no final one. A missing count ranks below any number and passes
    // the limit, which makes a card of 0 places.
    return last == card.rewards.end() || last->count > mostPlaces ? std::nullopt : std::optional(*last);
}

QList<StampPlan> planStamps(const StampCard &card, bool isNew)
{
    const int placeCount = finalReward(card).value_or(StampReward()).count.value_or(0);
    const int stampsNow = std::clamp(card.userLoginBonusCount.value_or(0), 0, mostPlaces);
    // Negative when today's stamps filled a card and began the next.
    const int stampsBefore =
        isNew ? stampsNow - std::clamp(card.addedLoginBonusCount.value_or(0), 0, mostPlaces) : stampsNow;
    const bool restarts = stampsBefore < 0;
    const int firstToday = (restarts ? placeCount + stampsBefore : stampsBefore) + 1;
    const int lastToday = restarts ? placeCount : stampsNow;

    QList<StampPlan> places;
    for (int number = placeCount; number >= 1; --number) {
        StampPlan place{.stampNo = number, .isStamped = number < firstToday, .isFirst = number == firstToday};
        if (firstToday <= number && number <= lastToday)
            place.delaySec = number - firstToday;
        else if (restarts && number <= stampsNow)
            place.delaySec = number - stampsBefore - 1;
        place.isReset = restarts && number == 1 && place.delaySec;
        places.append(place);
    }
    return places;
}

int restingIndex(const QList<StampPlan> &places)
{
    int lowestEmpty = -1;
    for (int index = 0; index < places.size(); ++index) {
        // Asks whether there is a delay, not how long: today's first stamp has 0.
        if (places[index].delaySec)
            continue;
        if (places[index].isStamped)
            return index;
        lowestEmpty = index;
    }
    return lowestEmpty;
}
