#pragma once

#include "core/json/json.h"
#include "server/shop/purchase_feed_define.h"
#include "shop/catalogue/feed_data_list.h"

namespace FeedUtility {

struct DishDataResponseFeedOptEatRandom {
    OZLELimitedDataType limitedDataType = OZLELimitedDataType::None;
    QString folder, model; // The package and the asset of the variant that was drawn.
    JSON_RECORD(limitedDataType, folder, model)
};

// The text that travels with a meal as its `feedOpt`, so that every phone shows the same food.
struct DishDataResponseFeedOpt {
    PurchaseFeedDefine::EatType eatType = PurchaseFeedDefine::EatType::Alone;
    std::optional<DishDataResponseFeedOptEatRandom> eatRandom;
    QString resumeMessageCardId;
    JSON_RECORD(eatType, eatRandom, resumeMessageCardId)

    static std::optional<DishDataResponseFeedOpt> read(const QString &text)
    {
        return Json::read<DishDataResponseFeedOpt>(text);
    }
    QString text() const { return Json::write(*this); }
};

} // namespace FeedUtility
