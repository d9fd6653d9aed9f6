#pragma once

#include "core/analytics/action_log_controller.h"
#include "core/analytics/testing/usage_events.h"
#include "owner/session/testing/session_fixture.h"
#include "shop/entrance/feed_mode_manager_sub.h"
#include "shop/store/desktop_store.h"
#include "ui/screen/input_block.h"

// The owner has 300 paid and 85 free coins.
class ShopTest : public OwnerTest {
public:
    using enum eStringID;
    using Type = PurchaseFeedDefine::ItemProductType;

    ShopTest()
    {
        cloud.load({"shop"});
        await(PurchaseStaticMessageManager::Instance().UpdateMessage());
        ActionLogController::Instance().Init();
    }

    // A screen with nothing but the shop's popups.
    FeedModeManagerSub &loadShop()
    {
        loadQml("import Mivo.Ui; import Mivo.Shop\nAppScene { ShopPopups { objectName: 'Shop' } }");
        return shop();
    }
    FeedModeManagerSub &shop() { return *world().findByType<FeedModeManagerSub>(); }
    PurchasePopupController &popup() { return *shop().purchasePopupController; }

    // Until nothing has been loading or moving for a moment.
    void settleDown()
    {
        // Counts calm checks in a row. A busy one sets it back to 0, so a gap of five calm checks
        // between two loads does not end the wait; the ninth in a row does.
        int calmFrames = 0;
        EXPECT_TRUE(runUntil([&] {
            const bool isBusy = Util::Utility::IsShowLoadingIcon() || UIDisabledManager::Instance().swallowsInput();
            calmFrames = isBusy ? 0 : calmFrames + 1;
            return calmFrames > 8;
        }));
        SceneTree::layOut(world().root()); // A list makes its new rows only then.
    }
    void choose(const QString &button)
    {
        tap(button);
        settleDown();
    }
    void answer(const QString &caption)
    {
        tapText(caption);
        settleDown();
    }
    void payWith(const QString &button)
    {
        ASSERT_TRUE(runUntil([] { return world().find("DesktopStoreSheet"); }));
        advance(0.4);
        shot("store_sheet");
        tap(button);
    }
    // Waits for a popup with these words, and closes it.
    [[nodiscard]] bool acknowledge(const QString &words)
    {
        // Gives back false instead of failing the test itself, so the caller has to put the result
        // into an expectation.
        if (!runUntil([&] { return isOnScreen(words); }))
            return false;
        advance(0.4);
        tapText("OK");
        advance(0.3);
        return true;
    }
    [[nodiscard]] bool acknowledge(eStringID message) { return acknowledge(textOf(message)); }

    QString listed()
    {
        QStringList names;
        for (int row = 0; row < popup().rows.count(); ++row)
            names.append(popup().rows.at(row).value("name").toString());
        return names.join(", ");
    }
    int paidCoins() { return cloud.data("owner/coins/currency").integer(); }
    static int pendingPurchases() { return DesktopStore::Instance().openOrders(); }
    static int timesReported(const QString &event)
    {
        // The name's closing quote is left out, so this counts events whose name begins with these
        // words: "Shop" finds "ShopTop" too.
        return int(usageEvents().filter("\"ScreenView\",\"" + event).size());
    }

    // The app is killed, and the owner comes home.
    void startAgainAtHome()
    {
        restartApp();
        speakEnglish();
        signInOwner();
        loadQml("import Mivo.Ui; import Mivo.Shop\nAppScene { PurchasePopupController { noPopupForCheckOnly: true } }");
        // The controller can be found only after loadQml() has made it.
        world().findByType<PurchasePopupController>()->SetupIAPCheckOnly();
        advance(1);
    }
};
