/*
 * Builds fixed records in the shapes that the item list, the shop and the dish expect, so the meal
 * can run through them as if a server had answered. Nothing is kept between calls. The records fit
 * together through shared constants: ITEM_ID_KARIKARI joins the owned item, its assets and the
 * dish, and purchaseId joins the item put down to the dish that reports it. What varies is the
 * phone's language, the tutorial's first robot profile and the dish state that the caller passes
 * in.
 */
#include "feeding/tutorial/tutorial_meal.h"

#include "engine/phone/phone.h"
#include "engine/scene/world.h"
#include "friends/service/tutorial_state.h"
#include "shop/catalogue/feed_options.h"

using namespace PurchaseFeedDefine;

namespace quor_1072_friend_SM {
namespace {

// The put item and the dish record both carry this id, so change it for both or for neither.
constexpr auto purchaseId = "tutorial";
constexpr auto japaneseDetail = "七夕の短冊でお願いするぐらい、mivoが憧れているカリカリのえさです。"
                                "あげると美味しそうな音をたてながら食べるふるまいをしてくれます。\n"
                                "もぐもぐスタンプが１つもらえます。\n"
                                "mivo専用なので、残念ながら本当のわんちゃんには見えないようです。\n";
constexpr auto englishDetail = "A crunchy food that mivo just can't get resist. When you feed it to your mivo, your "
                               "mivo can perform a trick where it makes happy eating noises.\n"
                               "You can get a stamp in Yum-Yum Stamps.\n"
                               "Real dogs can't see it unfortunately, because it's only for mivo!\n";

// The name is appended to the folder as it stands: "dogCrnchy" gives
// "3D/1072_friend/food_dogrnchy/dogCrnchy".
OZLEFeedAssetInfo builtIn(const QString &name)
{
    return {.assetName = "3D/1072_friend/food_dogrnchy/" + name};
}

} // namespace

AppSync::Friend::UserItem GetTutorialPurchaseGetUsersItem()
{
    // Any language but Japanese gets the English name and detail.
    const bool isJapanese = phone().locale().language() == QLocale::Japanese;
    return {.itemId = ITEM_ID_KARIKARI,
            .num = 2,
            .name = isJapanese ? "ミヴォカリカリ" : "mivocrisp",
            .detail = isJapanese ? japaneseDetail : englishDetail,
            .itemKind = int(ItemKind::Food),
            .itemType = int(ItemType::Feed),
            .itemSubType = int(ItemSubType::Normal),
            .itemProduct = {{.id = "ITEMPROD_01001000002"}}};
}

AppSync::Friend::UserItems GetTutorialPurchaseGetUsersItemList()
{
    return {.itemList = QList{GetTutorialPurchaseGetUsersItem()}};
}

OZLEFeedData GetTutorialOZLEFeedData()
{
    return {ITEM_ID_KARIKARI, {builtIn("dogCrnchy"), builtIn("dogCrnchyAR"), builtIn("ico_food_karikari")}};
}

OZLEFeedDataList GetTutorialOZLEFeedDataList()
{
    return {{GetTutorialOZLEFeedData()}};
}

quorAPIResponse_PurchaseGetUsersCurrency GetTutorialPurchaseGetUsersCurrency()
{
    quorAPIResponse_PurchaseGetUsersCurrency balance;
    balance.currency = ShopBalance{.currency = -1, .freeCurrency = 0};
    return balance;
}

FeedState::ItemInfo GetTutorialPurchasePutUsersItemInfo()
{
    const AppSync::Friend::RobotProfile robot = GetTutorialProfile_First();
    // These fields are filled by position, so their order must follow the declaration of
    // UseUserItemTarget. The official English name is optional and becomes a null text when the
    // profile has none.
    const AppSync::Friend::UseUserItemTarget guest{
        robot.cdid,        robot.name,      robot.officialEnglishName ? robot.officialEnglishName->name : QString(),
        robot.modelNumber, robot.bodyColor, robot.eyeSkinId,
        robot.accessories};
    return {.purchaseId = purchaseId,
            .isCancelable = 0,
            .itemKind = int(ItemKind::Food),
            .itemType = int(ItemType::Feed),
            .dishNum = 1,
            .together = FeedState::Together{1, QList{guest}}};
}

FeedState::DishRecord GetTutorialDishDataResponse(FeedState::DishState state)
{
    FeedState::DishRecord record;
    // The response is optional, so it has to be created before its result can be set.
    record.response.emplace().result = "SUCCESS";
    // The state travels as the name of its enum value. It is the one field that differs from call
    // to call.
    record.status = enumName(state);
    record.canPutFeed = true;
    record.canCancelFeed = false;
    record.itemTypeId = ITEM_ID_KARIKARI;
    record.itemType = int(ItemType::Feed);
    record.purchaseId = purchaseId;
    record.feedOpt = FeedUtility::DishDataResponseFeedOpt{.eatType = EatType::TogetherInviting}.text();
    record.secArEating = 32;
    return record;
}

} // namespace quor_1072_friend_SM
