#pragma once

#include "engine3d/space/camera_3d.h"
#include "feeding/meal/dish_watch.h"
#include "feeding/scene/feed_controls.h"
#include "feeding/scene/feed_mode_manager.h"
#include "owner/session/testing/session_fixture.h"
#include "ui/loading/loading_icon.h"
#include "ui/screen/input_block.h"
#include "ui/testing/empty_screens.h"

// The whole feeding screen, for an owner who has been there before. A test arranges the cloud and enters.
class FeedingTest : public OwnerTest {
public:
    using Object = standin::Object;
    using DishState = FeedState::DishState;
    // Length in seconds of one step of simulated time in wait() and waitFor().
    static constexpr double coarseFrame = 0.1;
    static constexpr auto crunchies = "ITEM_010010000000001", salmon = "ITEM_010010000000002",
                          riceBall = "ITEM_010010000000003", biscuit = "ITEM_010020000000001",
                          partyCake = "ITEM_010020000000002", sharedCake = "ITEM_010020000000003",
                          water = "ITEM_010030000000001", milk = "ITEM_010030000000002";

    FeedingTest()
    {
        cloud.load({"shop", "friends"});
        emptyScreens(*this, {Screens::Home});
        // Marks the first-visit help and tutorials as seen, so they don't cover the screen.
        for (const char *key : {"FeedHelpOnce", "ZukanHelpOnce", "FeedTutorialOnce", "FeedPresentTutorialTextOnce"})
            Prefs::SetBool(key, true);
    }

    // The part has to exist, as the pointer is followed unchecked.
    template <class T> static T &part() { return *world().findByType<T>(); }
    static FeedModeManager &screen() { return part<FeedModeManager>(); }
    static bool isOnFeedingScreen() { return world().sceneName() == "1071_feed"; }

    // Agrees to every download, until the screen is at rest or the condition holds.
    void enter(const std::function<bool()> &condition = {})
    {
        load("1071_feed");
        ASSERT_TRUE(waitFor(
            [&] {
                // Comes first, as the parts asked for below belong to the feeding screen. It also
                // ends the wait when the screen has sent the owner elsewhere.
                if (!isOnFeedingScreen())
                    return true;
                if (auto &download = part<DownloadConfirmProgress>(); download.isAsking && agreesToDownloads)
                    download.OnClickConfirmOK();
                else if (download.isAsking)
                    download.OnClickConfirmCancel();
                // A condition replaces the check for rest, so a test can stop while a popup is
                // still up.
                return condition ? condition() : screen().IsEnableApplyDishData() && isAtRest();
            },
            120)); // A master list that can't be had is tried for a minute.
    }

    static bool isAtRest() { return !UIDisabledManager::Enable() && !Util::Utility::IsShowLoadingIcon(); }
    void wait(double seconds) { advance(seconds, coarseFrame); }
    // Checks before each step and once more at the end, so a condition that already holds takes no
    // time. It may run again after it has held, so one that also acts must bear being repeated.
    [[nodiscard]] bool waitFor(const std::function<bool()> &condition, double limitSeconds = 60)
    {
        for (double waited = 0; waited < limitSeconds && !condition(); waited += coarseFrame)
            step(1, coarseFrame);
        return condition();
    }
    [[nodiscard]] bool waitFor(DishState state, double limitSeconds = 60)
    {
        return waitFor([&] { return screen().nowDishState == state; }, limitSeconds);
    }
    [[nodiscard]] bool waitFor(eStringID text, double limitSeconds = 60)
    {
        // The text is looked up once, before the wait begins.
        return waitFor([&, words = textOf(text)] { return isOnScreen(words); }, limitSeconds);
    }

    // A tap, and the time for what it sets going.
    void choose(const QString &path)
    {
        tap(path);
        settle();
    }
    void settle()
    {
        // What a tap sets going may not block input at once, so some time passes before rest is
        // looked for.
        wait(0.5);
        EXPECT_TRUE(waitFor(isAtRest));
        wait(0.3);
    }
    // Waits for a popup with that text, and presses the button that is in sight.
    [[nodiscard]] bool answer(eStringID text, const QString &button = "YesButton", double limitSeconds = 60)
    {
        if (!waitFor(text, limitSeconds))
            return false;
        wait(0.4);
        QQuickItem *topmost = nullptr;
        for (QQuickItem *item : SceneTree::all<QQuickItem>(world().root())) {
            // Of several visible buttons with this name, the one on the highest layer wins, and
            // between equals the later one in the tree.
            if (item->objectName() == button && item->isVisible() && (!topmost || layerOf(item) >= layerOf(topmost)))
                topmost = item;
        }
        if (topmost)
            tapAt(centreOf(topmost));
        wait(0.4);
        // False also when the text appeared but no such button was visible.
        return topmost;
    }

    void tapNode(const QString &name)
    {
        const auto *camera = world().find<Camera3D>("Camera_3D_default");
        // Aims a little above the node's own origin.
        const QVector3D seen =
            camera->worldToViewportPoint(Transform3D::of(object(name))->transformPoint({0, 0.03f, 0}));
        // The viewport counts y upwards from 0 to 1 and the window counts it downwards: 0.25 in a
        // window 800 high becomes 600.
        tapAt({int(seen.x() * float(window.width())), int((1 - seen.y()) * float(window.height()))});
        settle();
    }
    // By the owner's taps, from the belongings.
    void give(const QString &itemId)
    {
        choose("BelongingsButton");
        // Scrolls when the item isn't there yet or lies too low. The position is asked for only
        // once the item is known to exist.
        if (!world().find("Items/" + itemId) || centreOf(item("Items/" + itemId)).y() > 600) {
            drag({200, 600}, {200, 200});
            wait(2);
        }
        choose("Items/" + itemId);
        // A plain tap, since the dish has to fill within 5 s and settle() would use up part of
        // that.
        tap("ItemUsePopup/YesButton");
        ASSERT_TRUE(waitFor(DishState::OCCUPIED, 5));
        settle();
    }
    void openCameraView()
    {
        choose("ARButton");
        ASSERT_TRUE(answer(eStringID::QUOR_STR_GUD_FOOD_TOP_ARMODE));
    }
    static QString foodInDish()
    {
        const QObject *food = screen().dogBowlController->GetPutFeedObj();
        return food ? food->objectName() : "";
    }
    static QString guide() { return screen().controls->isGuideShown ? *screen().controls->guideText : ""; }
    // The stock in the cloud, which can differ from the list the screen holds.
    int owned(const QString &itemId) { return cloud.data("owner/items")[itemId]["num"].integer(); }
    void look(const QString &name) { shot("feed_" + name + '_' + quor00_TextManager::GetSystemLanguageToSimple()); }

    // Set it to false before enter() to refuse the downloads instead.
    bool agreesToDownloads = true;

private:
    // The highest z among the item and its ancestors, and at least 0. A button with z 0 in a popup
    // with z 5 counts as 5.
    static qreal layerOf(const QQuickItem *item) { return item ? std::max(item->z(), layerOf(item->parentItem())) : 0; }
};
