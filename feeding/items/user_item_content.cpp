/*
 * Turns an item's liking levels into numbers for the tiles and converts products between the
 * shop's and the friend service's records. The conversion writes one record as JSON and reads it
 * back as the other, so it can come out empty.
 */
#include "feeding/items/user_item_content.h"

#include "server/graphql/dish_records.h"

namespace {

int likingOf(const QString &preferLevel)
{
    using enum AppSync::Norvale::PreferLevel;
    const auto level = enumFromName<AppSync::Norvale::PreferLevel>(preferLevel);
    return level == PreferLevelLove ? 2 : level == PreferLevelLike ? 1 : 0;
}

} // namespace

std::optional<UserItemContent::CoreProduct>
UserItemContent::Product::ToCoreProduct(const std::optional<AppSync::Friend::UserItemProduct> &product)
{
    return product ? Json::read<CoreProduct>(Json::write(*product)) : std::nullopt;
}

std::optional<AppSync::Friend::UserItemProduct>
UserItemContent::Product::ToAppSyncFriendProduct(const CoreProduct &product)
{
    return Json::read<AppSync::Friend::UserItemProduct>(Json::write(product));
}

int UserItemContent::liking() const
{
    return likingOf(data.preferLevel);
}

int UserItemContent::friendLiking() const
{
    // If there are no targets, value(0) gives a default one instead of reading past the end.
    return data.together ? likingOf(data.together->targets.value(0).preferLevel) : 0;
}

#include "moc_user_item_content.cpp"
