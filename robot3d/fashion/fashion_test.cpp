/*
 * Tests the wardrobe, its data manager, the accessory feed and the package download against a
 * scripted cloud, in a small scene with a robot. Fashion builds the scene and makes the manager
 * and the download popup; Wardrobe and Download each add the component they try. A test first sets
 * cloud.switches to fail, hold or replace an answer, then starts a task and drives the scene with
 * runUntil, step or advance while it taps buttons as the owner would.
 */
#include "core/state/global_params.h"
#include "engine3d/space/renderer.h"
#include "robot3d/fashion/fashion_canvas.h"
#include "robot3d/fashion/feed_self_accessory_manager.h"
#include "robot3d/fashion/load_fashion_asset_bundle.h"
#include "robot3d/robot/ozle_attachment.h"
#include "server/shop/purchase_feed_define.h"
#include "server/testing/error_popups.h"
#include "server/testing/signed_in_fixture.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/dialog_managers.h"
#include "ui/screen/input_block.h"
#include "ui/testing/empty_screens.h"

using namespace quor_06_play;
using enum eStringID;

namespace {

const QString collar = "ITEM_020010000000001";
const QString bowTie = "ITEM_020010000000002";
const QString hat = "ITEM_020020000000001";

// Stands in for the real chooser. It records the calls with the sizes of the lists, and keeps the
// callback so that a test can close the chooser when it likes.
struct Chooser : FashionChooser {
    void Setup(FashionDataManager *, const quorAPIResponse_PurchaseGetUsersItems &all,
               const quorAPIResponse_PurchaseGetUsersUserItemListPurchase &worn) override
    {
        calls << QString("Setup(%1, %2)").arg(all.itemList.size()).arg(worn.itemList.size());
    }

    void Show(std::function<void()> onHide) override
    {
        calls << "Show";
        hide = std::move(onHide);
    }

    QStringList calls;
    std::function<void()> hide;
};

class Fashion : public SignedInTest {
protected:
    // The cloud's data and the ids of owner and robot are set before the scene opens, so that
    // whatever wakes in it finds them.
    Fashion()
    {
        speakEnglish();
        cloud.load({"shop"});
        app().setCuid(Cloud::ownerId);
        app().setCdid(Cloud::robotId);
        openScreen();
    }

    // Tests also call this midway to replace the scene. The manager and the popup are then made
    // anew, so pointers taken from the earlier scene must not be used after it.
    void openScreen()
    {
        loadQml(R"(import QtQuick3D; import Mivo.Engine3d; import Mivo.Robot3d; import Mivo.Ui; import Mivo.Server
            AppScene {
                Item { objectName: "Header" }
                Item { objectName: "Menu" }
                SceneView {
                    SceneCamera { y: 32; z: 65; eulerRotation.x: -12 }
                    RoomLights {}
                    OzleRobot { eulerRotation.y: 220 }
                }
            })");
        fashions = FashionDataManager::create();
        popup = world().spawn<DownloadConfirmProgress>("DownloadProgress_Canvas");
    }

    // A component wakes only once its references are set.
    template <class T> T *place(const std::function<void(T &)> &setReferences)
    {
        QObject *holder = world().newObject({});
        SceneObject::setActive(holder, false);
        T *component = world().add<T>(holder);
        setReferences(*component);
        SceneObject::setActive(holder, true);
        // Lets the component start before a test uses it; Fashion_Canvas has no data manager until
        // start() has run.
        step();
        return component;
    }

    void answerQuestion(const QString &button)
    {
        // ASSERT_TRUE leaves only this helper when it fails, and the calling test goes on.
        ASSERT_TRUE(runUntil([this] { return *popup->isAsking; }));
        step();
        tapText(button);
    }

    FashionDataManager *fashions = nullptr;
    DownloadConfirmProgress *popup = nullptr;
};

class Wardrobe : public Fashion {
protected:
    Wardrobe()
    {
        emptyScreens(*this, {Screens::RobotPage});
        chooser = world().add<Chooser>(world().sceneRoot());
        canvas = place<Fashion_Canvas>([this](Fashion_Canvas &canvas) {
            // With a chooser given, ShowFashionCore has no need of the template.
            canvas.m_selectFashion = chooser;
            canvas.m_downloadConfirmProgress = popup;
            canvas.m_headerCanvas = item("Header");
            canvas.m_furumai_contents = item("Menu");
        });
    }

    // Returns while the task still runs, so the test must wait for what it expects.
    void open() { canvas->run(canvas->GetAccessoryResponse()); }

    void expectMenuAtRest()
    {
        // Gives a late popup or a late opening a second to show itself before the checks.
        advance(1);
        EXPECT_TRUE(chooser->calls.isEmpty() && item("Menu")->isVisible());
        EXPECT_FALSE(UIDisabledManager::Enable() || Util::Utility::IsShowLoadingIcon() || *popup->isShown);
    }

    // What the error popups said on the way to the robot's menu.
    QString takeErrorAndLeave()
    {
        QString message;
        // The popups are closed inside the condition because the canvas waits for them before it
        // leaves. Their messages are joined, so a second popup would change the text that the test
        // compares.
        EXPECT_TRUE(runUntil([&] {
            for (auto *error : SceneTree::all<ErrorPopup_Manager>(world().root())) {
                if (error->IsShowPopup()) {
                    message += *error->message;
                    error->OnClick_OkButton();
                }
            }
            return world().sceneName().startsWith("1010");
        }));
        return message;
    }

    Chooser *chooser = nullptr;
    Fashion_Canvas *canvas = nullptr;
};

class Download : public Fashion {
protected:
    using Status = LoadFashionAssetBundle::LoadStatus;

    // The owner's part runs between the start and the wait, as the task can't end until the
    // question is answered. The default does nothing, for a download that should ask nothing.
    Status download(const std::function<void()> &owner = [] {})
    {
        auto *loader = place<LoadFashionAssetBundle>([this](auto &made) { made.m_downloadConfirmProgress = popup; });
        loader->run(loader->LoadAssetBundle());
        loader->run(loader->LoadAssetBundle()); // A second tap.
        owner();
        EXPECT_TRUE(runUntil([loader] { return !loader->IsAssetBundleLoading(); }));
        EXPECT_FALSE(*popup->isShown);
        return loader->GetStatus();
    }
};

} // namespace

TEST_F(Fashion, EveryWearableOfTheShopHasItsIconAndCanBeWorn)
{
    ASSERT_TRUE(await(fashions->LoadMaster()));
    auto &attachment = component<OZLEAttachment>("Mivo");
    attachment.DispAccessoryByGroup(OZLEAttachment::AccGroup::Fashion);
    int wearables = 0;
    // Goes by the shop's goods and not by the fashion list, so that a ware the list lacks is
    // noticed: its icon would be empty, with a width of 0.
    for (const standin::Data &ware : cloud.data("shop/items").children()) {
        if (ware["itemKind"].integer() != int(PurchaseFeedDefine::ItemKind::Accessory))
            continue;
        ++wearables;
        // Takes off the piece before, so each picture shows one wearable.
        attachment.RemoveAccessoryByGroup(OZLEAttachment::AccGroup::Fashion);
        await(fashions->PutOn({{ware.key(), ware["itemType"].integer()}}, &attachment));
        shot("wearing_" + ware.key());
        EXPECT_EQ(fashions->InstItemIcon(ware.key()).width(), 256);
        EXPECT_TRUE(world().find(fashions->GetFashionItemData(ware.key())->defaultBaseData.parts[0].modelName));
    }
    // Without this count the test would pass even if the shop had no accessories and the loop
    // checked nothing.
    EXPECT_EQ(wearables, 6);
    // PutOn loaded just the shop's wares, one at a time, so this also shows that the fashion list
    // holds nothing beyond them.
    EXPECT_TRUE(fashions->IsLoadedItemAssetAll());
    EXPECT_FALSE(hasLogged("is null"));
}

TEST_F(Fashion, PartsGoToTheirOwnNodeOrThatOfTheirTypeAndWhatIsMissingIsLeftOut)
{
    // Before the master list is there, the id can't be looked up and the call ends without
    // loading.
    await(fashions->LoadItemAsset(hat));
    EXPECT_FALSE(fashions->IsLoadedItemAsset(hat));
    ASSERT_TRUE(await(fashions->LoadMaster()));
    cloud.switches.fail("red_collar", 500);
    component<OZLEAttachment>("Mivo").DispAccessoryByGroup(OZLEAttachment::AccGroup::Fashion);
    // The two that can't be had are mixed in ahead of good ones, to show that a failed collar or
    // an unknown id doesn't keep the bow tie and the hat off the robot.
    await(fashions->PutOn({{collar, 2001}, {"unknown", 2001}, {bowTie, 2001}, {hat, 2002}},
                          &component<OZLEAttachment>("Mivo")));

    EXPECT_TRUE(world().find("neck_Point001/Item_Attach_Dummy/bow_tie"));
    // No item type leads to Tail_Point001, so this node can only come from the part itself.
    EXPECT_TRUE(world().find("Tail_Point001/Item_Attach_Dummy/tail_bow"));
    EXPECT_TRUE(world().find("headgear_Point001/Item_Attach_Dummy/straw_hat"));
    EXPECT_EQ(Renderer::of(object("bow_tie"))->material().color(), QColor("#5d49a8"));
    EXPECT_FALSE(world().find("red_collar"));
    EXPECT_TRUE(hasLogged("ERROR : fashionData or loadedAsset is null"));
}

TEST_F(Fashion, TheMasterIsLoadedByOneCallerAtATimeAndTriedAgainAfterAFailure)
{
    cloud.switches.fail("fashions/data", 500);
    EXPECT_FALSE(await(fashions->LoadMaster()));
    cloud.switches.clear();

    // Runs up to its first wait and leaves the loading flag set, so the second call gives false
    // while this one goes on to succeed.
    const TaskHandle first = tasks().run(fashions->LoadMaster());
    EXPECT_FALSE(await(fashions->LoadMaster()));
    ASSERT_TRUE(runUntil([&] { return !first.isRunning(); }));
    EXPECT_TRUE(fashions->IsLoadedMaster());
    // A new manager has no list of its own, so it has to go through the loader and can't return
    // early.
    EXPECT_TRUE(await(FashionDataManager::create()->LoadMaster(), 2));
}

TEST_F(Fashion, OfTwoLoadsOfOnePieceOneMayBeCancelled)
{
    ASSERT_TRUE(await(fashions->LoadMaster()));
    // Holds the answer back, so that both loads are still waiting for it when one is stopped.
    cloud.switches.hold("straw_hat");
    const TaskHandle cancelled = tasks().run(fashions->LoadItemAsset(hat));
    const TaskHandle kept = tasks().run(fashions->LoadItemAsset(hat));
    // Stopping before the request has gone out would not test a shared download.
    ASSERT_TRUE(runUntil([this] { return !cloud.requests("straw_hat").isEmpty(); }));
    cancelled.stop();
    cloud.switches.release();
    ASSERT_TRUE(runUntil([&] { return !kept.isRunning(); }));
    EXPECT_TRUE(fashions->InstItemModels(hat).value(0).inst);
    // One request served both loads, and stopping one of them didn't end it for the other.
    EXPECT_EQ(cloud.requests("straw_hat").size(), 1);

    // The manager goes with its scene and so do its scopes, after which the loader should no
    // longer hold the fashions.
    openScreen();
    step(10);
    EXPECT_FALSE(quorAssetBundles::AssetBundleLoader::Instance().IsLoadedAssetBundleMaster(ServerDirectory::fashions));
}

TEST_F(Fashion, OnlyTheCurrentRobotsThingsCountAndAFailureKeepsThem)
{
    // A hat on another robot: it is in the owner's list but must not count, so wornItems gives 2
    // and not 3.
    cloud.data("owner/uses")
        .append(QJsonObject{{"cdid", "mivo-2"}, {"itemId", hat}, {"itemKind", 2}, {"itemType", 2002}});
    auto *accessories = world().add<FeedSelfAccessoryManager>(world().newObject({}, world().persistentRoot()));
    // The first call starts the fetch and the second gets the handle of the same run, hence the
    // single request below.
    const auto fetch = [accessories]() -> Task<> {
        accessories->GetSelfAccessory();
        co_await accessories->GetSelfAccessory();
    };
    EXPECT_EQ(errorPopupsOf(*this, fetch), "");
    EXPECT_EQ(cloud.requests("userItemList").size(), 1);
    EXPECT_EQ(accessories->wornItems().size(), 2);

    cloud.switches.fail("userItemList", 500, 1);
    EXPECT_NE(errorPopupsOf(*this, fetch), "");
    // Unlike the failure above, this answer arrives and can be read, but its status is a refusal.
    // Both kinds must leave the earlier items in place.
    cloud.switches.answer("userItemList",
                          QJsonObject{{"statusInfo", QJsonObject{{"code", 9999}, {"messageCode", "X"}}}});
    EXPECT_EQ(errorPopupsOf(*this, fetch), textOf(QUOR_STR_ERR_FOOD_TOP_UNKNOWN_ERR));
    EXPECT_EQ(accessories->wornItems().size(), 2);
}

TEST_F(Wardrobe, AsksBeforeTheFirstDownloadAndSetsTheChooserUpOnce)
{
    open();
    ASSERT_TRUE(runUntil([this] { return *popup->isAsking; }));
    advance(0.5);
    shot("wardrobe_question");
    answerQuestion("Download");
    // Show fills this callback, so its presence tells that the chooser is open.
    ASSERT_TRUE(runUntil([this] { return bool(chooser->hide); }));
    EXPECT_FALSE(item("Menu")->isVisible() || item("Header")->isVisible());
    // Empties the stored callback before calling it; otherwise the next wait would be met by the
    // one from the first opening.
    std::exchange(chooser->hide, {})();
    EXPECT_TRUE(item("Menu")->isVisible() && item("Header")->isVisible());

    open();
    ASSERT_TRUE(runUntil([this] { return bool(chooser->hide); }));
    // The second opening needs no answer to a question, as the packages are loaded by then, and it
    // adds a Show but no Setup.
    EXPECT_EQ(chooser->calls.join(' '), "Setup(2, 2) Show Show");
    step(5);
    EXPECT_FALSE(UIDisabledManager::Enable());
}

TEST_F(Wardrobe, DecliningOrStoppingTheDownloadLeavesTheMenuAsItWas)
{
    open();
    answerQuestion("Later");
    expectMenuAtRest();
    // Declining must come before any wearable is requested.
    EXPECT_TRUE(cloud.requests("straw_hat").isEmpty());

    // Keeps the download under way for as long as it takes to tap Cancel.
    cloud.switches.hold("straw_hat");
    open();
    answerQuestion("Download");
    tapText("Cancel");
    expectMenuAtRest();
    // The notice about missing images is for loads that fail. A stopped one makes loadWithConsent
    // false, and the coroutine ends before it.
    EXPECT_FALSE(SimplePopupNormalManager::Instance().IsOpen());
}

TEST_F(Wardrobe, APieceThatCannotBeHadIsToldOf)
{
    // One missing package is enough: the owner agreed, but IsLoadedItemAssetAll stays false and
    // the notice comes up.
    cloud.switches.fail("straw_hat", 500);
    open();
    answerQuestion("Download");
    ASSERT_TRUE(runUntil([this] { return isOnScreen(textOf(QUOR_STR_ERR_FRIEND_NO_IMAGE)); }));
    advance(1);
    tapText("OK");
    expectMenuAtRest();
}

TEST_F(Wardrobe, AFailedRequestIsToldOfBeforeARefusalAndLeadsBack)
{
    // One list is refused while the other request fails outright. fetchAccessories looks for
    // unreadable answers before it looks at any status, so the refusal's text must not appear.
    cloud.switches.answer("/items$", QJsonObject{{"statusInfo", QJsonObject{{"code", 9999}, {"messageCode", "X"}}}});
    cloud.switches.fail("userItemList", 500);
    open();
    const QString told = takeErrorAndLeave();
    EXPECT_FALSE(told.isEmpty() || told.contains(textOf(QUOR_STR_ERR_FOOD_TOP_UNKNOWN_ERR)));
}

TEST_F(Wardrobe, ARefusalOfTheShopLeadsBack)
{
    cloud.switches.answer("/items$", QJsonObject{{"statusInfo", QJsonObject{{"code", 9999}, {"messageCode", "X"}}}});
    open();
    // The comparison is exact, so a second message would fail it.
    EXPECT_EQ(takeErrorAndLeave(), textOf(QUOR_STR_ERR_FOOD_TOP_UNKNOWN_ERR));
}

TEST_F(Download, EndsAsTheOwnerAndTheServerHaveIt)
{
    // Each call places a new loader in the same scene, so the outcomes can follow one another. The
    // successful one comes last, because after it there is nothing left to ask about.
    EXPECT_EQ(download([this] { answerQuestion("Later"); }), Status::Canceled);

    cloud.switches.fail("straw_hat", 500);
    EXPECT_EQ(download([this] { answerQuestion("Download"); }), Status::LoadError);

    cloud.switches.hold("straw_hat");
    const auto stop = [this] {
        answerQuestion("Download");
        tapText("Cancel");
    };
    EXPECT_EQ(download(stop), Status::Canceled);

    // Lifts both the failure and the hold set above.
    cloud.switches.clear();
    EXPECT_EQ(download([this] { answerQuestion("Download"); }), Status::Successed);
    EXPECT_FALSE(hasLogged("is not in AssetBundle"));

    openScreen();
    step(10);
    // Nobody answers here, so a question would keep the loader busy and fail the wait. What was
    // downloaded before the scene changed needs no new consent.
    EXPECT_EQ(download(), Status::Successed);
    // The repository holds the list's package and none of the wearables', so this success came
    // without loading them.
    EXPECT_EQ(quorAssetBundles::AssetBundleLoader::Instance().repository(ServerDirectory::fashions).names(),
              QStringList{"fashions/data"});
}
