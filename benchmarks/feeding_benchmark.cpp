/*
 * Measures the feeding screen with one robot eating, with a guest at the dish, with a quick list
 * of 200 items and with the open shake box. Each benchmark first goes through enterFeeding, which
 * opens the screen and waits until it is ready, and then brings about its own scene before timing
 * it. Checks beside the timings make sure that the intended scene was really there.
 */
#include "benchmarks/owner.h"
#include "core/prefs/player_pref_manager.h"
#include "engine/phone/motion_sensors.h"
#include "engine/tasks/outside_work.h"
#include "feeding/guests/feed_guests.h"
#include "feeding/meal/dish_food.h"
#include "feeding/menu/item_actions.h"
#include "feeding/quick/item_shortcut.h"
#include "feeding/scene/feed_controls.h"
#include "feeding/scene/feed_mode_manager.h"
#include "feeding/shake/shake_box.h"

namespace {

FeedModeManager &enterFeeding(Bench &bench, Owner &owner)
{
    // Marks the help and tutorials as seen before the screen opens, so that none of them comes
    // between the benchmark and the dish.
    for (const char *key :
         {"FeedHelpOnce", "ZukanHelpOnce", "FeedTutorialOnce", FeedFurufuruPopupController::settingKey})
        PlayerPref_Manager::SetBool(key, true);
    owner.enter("1071_feed");
    auto *screen = world().findByType<FeedModeManager>();
    auto *downloads = world().findByType<DownloadConfirmProgress>();
    // The condition also acts: whenever a look finds the download question open, it agrees, as
    // otherwise the dish would never appear.
    owner.secondsUntil([&] {
        if (downloads->isAsking)
            downloads->OnClickConfirmOK();
        return *screen->controls->isEmptyDishUIShown;
    });
    owner.wait(0.5);
    bench.window.show();
    QCoreApplication::processEvents();
    return *screen;
}

} // namespace

BENCHMARK(meal)
{
    Owner owner(bench);
    FeedModeManager &screen = enterFeeding(bench, owner);
    const QString cake = "ITEM_010020000000002";
    screen.actions->run(screen.actions->give({{.itemId = cake}, screen.baseDataOf(cake)}, "card-birthday", false));
    // The meal runs as a task beside the frames, so timing begins once the robot really eats.
    owner.secondsUntil([&] { return screen.ozleController->IsEatingOrDrinkingAnimationPlaying(); });
    bench.require(screen.food->IsExistMessageCard() && screen.dogBowlController->IsPutFeed(),
                  "food and card are shown");

    bench.report("The feeding screen's logic during a meal, a frame", bench.time([&] { bench.step(); }), 0.5, "ms");
    // draw includes a step of the world, so this figure covers the logic as well as the picture.
    bench.report("Robot, dish, food and card, drawn at 405 x 720", bench.time([&] { bench.draw(); }), 40, "ms");
    owner.reportRest("A meal", 1);
}

BENCHMARK(sharedMeal)
{
    Owner owner(bench);
    FeedModeManager &screen = enterFeeding(bench, owner);
    // The guest is chosen before the item is given, as the meal needs to know who shares it.
    screen.belongings->EatWithFriendSettingForUseItem = {{{.cdid = "friend-1"}}, 1};
    screen.actions->run(
        screen.actions->give({{.itemId = ITEM_ID_KARIKARI}, screen.baseDataOf(ITEM_ID_KARIKARI)}, {}, true));
    const auto bothEat = [&] {
        const FeedFriendMivo *guest = screen.guests->guestAtDish();
        // There is no guest at the dish at first, hence the check for null before asking whether
        // it eats.
        return guest && guest->IsEatingOrDrinkingAnimationPlaying()
               && screen.ozleController->IsEatingOrDrinkingAnimationPlaying();
    };
    owner.secondsUntil(bothEat);
    bench.report("Two robots at the dish, drawn at 405 x 720", bench.time([&] { bench.draw(); }), 50, "ms");
    // Asked again after the timing: had one robot finished early, the drawn frames would not all
    // have shown two eating.
    bench.require(bothEat() && screen.dogBowlController->IsPutFeed(), "both robots eat, and there is food");
    owner.reportRest("A shared meal", 1.3);
}

BENCHMARK(quickList)
{
    Owner owner(bench);
    const standin::Object kibble = owner.cloud.data("shop/items")[ITEM_ID_KARIKARI].object();
    for (int item = 0; item < 200; ++item) {
        // An item needs both its entry in the shop's data and a count among the owner's items; all
        // 200 are copies of the kibble under names of their own.
        owner.cloud.data("shop/items")["ITEM_X" + QString::number(item)].set(kibble);
        owner.cloud.data("owner/items")["ITEM_X" + QString::number(item)]["num"].set(1);
    }
    UserItemListShortcutController &list = *enterFeeding(bench, owner).userItemListShortcutController;
    // Takes the longest single frame and not a median, because one long halt is what an owner
    // would notice. The opening call itself is the first candidate.
    double longest = bench.time([&] { list.OpenUsetItemListShortcut(); }, 1);
    for (int frame = 0; frame < 40; ++frame) {
        longest = std::max(longest, bench.time([&] { bench.step(); }, 1));
        // Work outside the main thread is waited for between the timed frames, so that its results
        // come in during the 40 that are watched. The waiting itself isn't timed.
        owner.secondsUntil([] { return !OutsideWork::isPending(); });
    }
    bench.require(list.items->size() >= 200 && list.sheet->IsOpen(), "the list is open and full");
    bench.report("The quick list opens with 200 items, its longest frame", longest, 50, "ms");
}

BENCHMARK(shakeBox)
{
    Owner owner(bench);
    const FeedFurufuruPopupController &box = *enterFeeding(bench, owner).feedFurufuruPopupController;
    // A reference to the scripted readings themselves, so later changes through it reach the app
    // without being set again.
    auto &sensors = MotionSensors::Instance().scripted = MotionSensors::Readings();
    owner.secondsUntil([&] {
        // Each look turns the acceleration round, which is the shaking that opens the box.
        sensors->acceleration *= -1;
        return *box.isOpen;
    });
    float tilt = 0;
    const auto tumble = [&] {
        // The direction turns on by 4 with each drawn frame, so the kibble keeps moving and the
        // figure isn't that of a heap at rest.
        sensors->acceleration = Space::euler(0, 0, tilt += 4) * -Space::up;
        bench.draw();
    };
    bench.report("The open box of kibble, drawn at 405 x 720", bench.time(tumble), 40, "ms");
    // Fewer pellets would make the drawing cheaper than the figure claims.
    bench.require(SceneTree::children(box.karikariParent).size() == 80, "all pellets are in it");
}
