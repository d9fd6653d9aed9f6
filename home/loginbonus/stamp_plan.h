#pragma once

#include "server/shop/shop_answers.h"

using StampCard = quorAPIResponse_PurchasePostUsersLoginBonuses::LoginBonus;
using StampReward = quorAPIResponse_PurchasePostUsersLoginBonuses::Reward;

// What one place of a stamp card shows when the card opens, and when today's stamp comes down on it.
struct StampPlan {
    int stampNo = 0;
    bool isStamped = false;
    std::optional<int> delaySec;
    bool isFirst = false;
    // The full card is wiped before this stamp begins the next.
    bool isReset = false;
};

// The one for the last stamp, which also tells how many places the card has. None for an absurdly long card.
std::optional<StampReward> finalReward(const StampCard &card);
// From the highest number down, as the places stand on the card.
QList<StampPlan> planStamps(const StampCard &card, bool isNew);
// Where the card is scrolled to at first; -1 when every place gets a stamp today.
int restingIndex(const QList<StampPlan> &places);
