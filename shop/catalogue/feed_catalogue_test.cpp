/*
 * Checks the food catalogue in a small scene with a scripted cloud, clock and chance: what a load
 * gives after the owner agrees or refuses, which variant is drawn on which date, and when a card
 * is offered. The fixture builds the scene, and loadCatalogue() answers the download question in
 * the owner's place. The expected draws rest on a clock that starts in May 2026.
 */
#include "shop/catalogue/feed_catalogue.h"

#include "engine/support/chance.h"
#include "owner/session/testing/session_fixture.h"
#include "server/packages/asset_bundle_loader.h"
#include "shop/cards/message_card_data_manager.h"
#include "shop/catalogue/feed_model.h"
#include "shop/catalogue/feed_models.h"
#include "shop/catalogue/feed_options.h"

using namespace FeedUtility;

namespace {

class Catalogue : public OwnerTest {
public:
    Catalogue()
    {
        cloud.load({"shop"});
        loadQml(R"(import Mivo.Ui; import Mivo.Server; import Mivo.Feeding; import Mivo.Shop
            AppScene {
                FeedCatalogue { m_downloadConfirmProgress: downloads.manager; m_feedDataManager: names }
                OZLEFeedDataManager { id: names }
                MessageCardDataManager {}
                DownloadProgress_Canvas { id: downloads }
            })");
    }

    static FeedCatalogue &catalogue() { return *world().findByType<FeedCatalogue>(); }

    bool loadCatalogue(const QString &button)
    {
        // The answer has to be under way before the load is awaited, because the load stops at the
        // question until a button is pressed.
        tasks().run([button]() -> Task<> {
            auto *download = world().findByType<DownloadConfirmProgress>();
            co_await until([&] { return *download->isAsking; });
            QMetaObject::invokeMethod(download, qPrintable(button));
        });
        return await(catalogue().LoadAssetBundle());
    }

    static bool isUsable(const QString &itemId)
    {
        return IsEnableUseItem(GetItemData(catalogue().FeedDataList, itemId), {}, nullptr);
    }
};

TEST_F(Catalogue, EveryFoodOfOursHasAllThatItNames)
{
    ASSERT_TRUE(loadCatalogue("OnClickConfirmOK"));
    for (const standin::Data &item : cloud.data("shop/items").children()) {
        if (item["itemKind"].integer() == 1)
            EXPECT_TRUE(isUsable(item.key())) << item.key();
    }
    auto &loader = quorAssetBundles::AssetBundleLoader::Instance();
    // Expired periods are left out of the download, so a package can be absent even after the
    // owner agreed to everything.
    EXPECT_FALSE(loader.GetLoadedAssetBundle(ServerDirectory::purchase_divided, "home/feed/biscuit_blossom"));
    EXPECT_TRUE(loader.GetLoadedAssetBundle(ServerDirectory::purchase_divided, "home/feed/biscuit_snow"));

    quorAssetBundles::ReleaseScopeList scopes;
    for (const OZLEFeedData &item : catalogue().FeedDataList->data) {
        QList<OZLEFeedBaseData> variants{item.defaultBaseData};
        for (const OZLEFeedLimitedData &period : item.limitedDatas) {
            for (const auto &variant : period.baseDatasWithWeight)
                variants.append(variant.baseData);
        }
        for (const OZLEFeedBaseData &data : std::as_const(variants)) {
            SCOPED_TRACE(qPrintable(data.modelAssetInfo.assetName));
            // Packages of expired periods haven't come with the catalogue, so each one is fetched
            // here before its models are looked at.
            await(loader.ShareOrLoadAsset(ServerDirectory::purchase_divided, data.modelAssetInfo.assetBundleName,
                                          scopes));
            EXPECT_TRUE(IsEnableUseItem(data, {}, nullptr));
            EXPECT_GE(GetFeedARModelModelObjectNum(data), 3);
            EXPECT_EQ(GetItemAnimationClips(data).size(), data.clipsInfo.size());
            EXPECT_EQ(bool(GetItemModelObject2D(data)), data.modelAssetInfo.asset2D.has_value());
        }
    }

    const auto *names = world().findByType<OZLEFeedDataManager>();
    DishDataResponseFeedOpt meal{.eatRandom = {{OZLELimitedDataType::HistoryRandom, "any", "rice_ball_plum"}}};
    EXPECT_EQ(names->GetVariableFoodName(meal.text()), "Plum rice ball");
    meal.eatRandom->limitedDataType = OZLELimitedDataType::ARRandom;
    EXPECT_EQ(names->GetVariableFoodName(meal.text()), "");
}

TEST_F(Catalogue, APackageThatIsDeclinedOrDamagedCostsOnlyItsOwnItems)
{
    // A refusal still gives true: packages that aren't loaded don't make the list unsound, and the
    // refusal excuses what is missing.
    EXPECT_TRUE(loadCatalogue("OnClickConfirmCancel"));
    EXPECT_FALSE(isUsable(ITEM_ID_KARIKARI));
    EXPECT_TRUE(IsCannotLoadedIcon(GetItemIcon(catalogue().FeedDataList, ITEM_ID_KARIKARI, true)));

    // Agreeing now loads the rest, but the failed package is missing without a refusal, so the
    // result is false.
    cloud.switches.fail("home/feed/salmon", 404);
    EXPECT_FALSE(loadCatalogue("OnClickConfirmOK"));
    EXPECT_TRUE(isUsable(ITEM_ID_KARIKARI));
    EXPECT_FALSE(isUsable("ITEM_010010000000002"));
}

TEST_F(Catalogue, FoodDoesNotWaitForThePicturesOfCoins)
{
    cloud.switches.hold("currency/icons");
    const double begun = clock.now();
    EXPECT_TRUE(loadCatalogue("OnClickConfirmOK"));
    EXPECT_LT(clock.now() - begun, 5);
    cloud.switches.release();
}

TEST_F(Catalogue, DrawsAVariantFromTheFirstOpenPeriod)
{
    const auto period = [](QString start, QString end, int usualWeight, int weight, QString model) {
        return OZLEFeedLimitedData{start, end, usualWeight, {{weight, {.modelAssetInfo = {"package", model}}}}};
    };
    const auto draw = [](QList<OZLEFeedLimitedData> periods, double chance) {
        const OZLEFeedData item{"item", {.modelAssetInfo = {"package", "usual"}}, {}, periods};
        Chance::script({chance});
        return GetItemData(OZLEFeedDataList{{item}}, "item", true)->modelAssetInfo.assetName;
    };
    const auto may = period("2026-05-01T00:00:00", "2026-05-31T23:59:59", 1, 3, "may");
    const auto year = period("2026/01/01", "2026/12/31", 0, 5, "year");
    // The usual food weighs 1 and the variant 3, so the usual one takes the first 1 / (1 + 3) =
    // 0.25 of the chance: 0.24 falls inside it and 0.26 beyond.
    EXPECT_EQ(draw({may, year}, 0.24), "usual");
    EXPECT_EQ(draw({may, year}, 0.26), "may");
    // With a usual weight of 0 even the lowest chance gives the variant, and the period listed
    // first wins though both are open.
    EXPECT_EQ(draw({year, may}, 0), "year");
    EXPECT_EQ(draw({period("2026/01/01", "2026/12/31", 0, 0, "weightless")}, 0.9), "usual");
    // An unreadable start keeps a period shut, and so does a start in the coming month, so no draw
    // takes place.
    EXPECT_EQ(
        draw({period("soon", "2026/12/31", 0, 1, "unreadable"), period("2026/06/01", "2026/12/31", 0, 1, "coming")},
             0.9),
        "usual");

    const QDateTime today = clock.utc();
    clock.setUtc(today.addMonths(1));
    // May is over by now, so the draw goes on to the next period. It also stores the later time,
    // which the check below depends on.
    EXPECT_EQ(draw({may, year}, 0.9), "year");
    clock.setUtc(today);
    EXPECT_EQ(draw({may}, 0.9), "usual") << "Setting the clock back reopens nothing";
}

TEST_F(Catalogue, ACardIsOfferedInItsPeriodOnly)
{
    const QDateTime now = clock.local();
    const auto isInDate = [&](QString start, QString end) {
        const MessageCardList::MessageCard card{.messageDate = {{start, end}}};
        return MessageCardDataManager::IsInDate(&card, now);
    };
    EXPECT_TRUE(isInDate("", ""));
    EXPECT_TRUE(isInDate("2026/05/01", ""));
    EXPECT_FALSE(isInDate("2026/06/01", ""));
    EXPECT_FALSE(isInDate("", now.addSecs(-60).toString(Qt::ISODate)));
    // An end that can't be read shuts the card out, whereas an empty one leaves it open.
    EXPECT_FALSE(isInDate("", "some day"));
}

TEST(PlayCount, RoundsHalfToEvenAndPlaysAtLeastOnce)
{
    // 15 / 6 = 2.5 goes down to 2 while 15 / 10 = 1.5 goes up to 2, both to the even number; a
    // clip of 0 s gives 1 play.
    const std::tuple<double, double, int> cases[] = {{15, 6, 2}, {15, 10, 2}, {14, 4, 4},
                                                     {5, 4, 1},  {0, 4, 1},   {9, 0, 1}};
    for (const auto &[seconds, clip, plays] : cases)
        EXPECT_EQ(playCount(seconds, clip), plays) << seconds << " s on " << clip;
}

} // namespace
