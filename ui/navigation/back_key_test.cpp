/*
 * Drives the back key's stack through its public calls and checks which entries ran and which are
 * left. Entries made by note() append their mark to the fixture's list, so that list shows both
 * what ran and in which order. A press is followed by a step, and tests that need a precise moment
 * place their pushes, steps and scene loads around it. Stack contents are compared from the bottom
 * up.
 */
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/simple_popup.h"
#include "ui/screen/input_block.h"
#include "ui/testing/empty_screens.h"
#include "ui/testing/ui_fixture.h"

namespace {

class BackKey : public UiTest {
public:
    BackKey()
    {
        // Id 1053 leads to this scene in the test of a scene that has gone, so it has to be
        // loadable.
        emptyScreens(*this, {Screens::AboutApp});
        loadScreenWithButton();
    }

    BackKeyManager::Action note(int mark)
    {
        return [=, this] { ran.append(mark); };
    }
    void back()
    {
        pressBack();
        step();
    }

    QList<int> ran;
};

TEST_F(BackKey, PushingOrPoppingAnIdDropsWhatLiesAboveIt)
{
    // The stack grows to 1, 2, 3. Pushing 2 again drops 2 and 3 and gives 1, 2, and then 4 goes on
    // top.
    for (const int id : {1, 2, 3, 2, 4})
        BackKeyManager::BackKeySetAction(id, note(id));
    // An id that is not on the stack takes nothing away.
    BackKeyManager::PopSceneNumber(5);
    EXPECT_EQ(BackKeyManager::ids(), (QList{1, 2, 4}));
    BackKeyManager::PopSceneNumber(2);
    back();
    // Popping 2 took 4 along and the first press spent 1, so this press meets an empty stack and
    // runs nothing.
    back();
    EXPECT_EQ(ran, QList{1});
    EXPECT_EQ(lastSound(), "a-OneShot_tap_yes");
}

TEST_F(BackKey, AnEntryThatRepushesItselfSurvivesEveryPress)
{
    BackKeyManager::BackKeySetActionAutoRepush(1, note(1));
    for (int i = 0; i < 3; ++i)
        back();
    EXPECT_EQ(ran, (QList{1, 1, 1}));
}

TEST_F(BackKey, RestsWhileAnEntrysTaskRuns)
{
    BackKeyManager::BackKeySetAction(1, note(1));
    BackKeyManager::BackKeySet(2, &tasks(), []() -> Task<> { co_await seconds(1); });
    back();
    // Comes while the one-second task of entry 2 is running, so it must not fall through to entry
    // 1.
    back();
    EXPECT_TRUE(ran.isEmpty());
    advance(1);
    back();
    EXPECT_EQ(ran, QList{1});
}

TEST_F(BackKey, NeverCallsIntoASceneThatHasGone)
{
    BackKeyManager::BackKeySet(1, 1053);
    BackKeyManager::BackKeySetAction(2, note(2));
    // Entry 2 holds a function of the old scene and is passed over. Entry 1 holds only a screen
    // id, so it still works in the new scene.
    loadScreen();
    back();
    EXPECT_TRUE(runUntilScene("1053_aboutapp"));
    EXPECT_TRUE(ran.isEmpty());
}

TEST_F(BackKey, AGuardTakesOnlyItsOwnEntryAway)
{
    // Held in an optional so that the guard can be ended in the middle of the test.
    std::optional<BackEntry> older(std::in_place, 1, note(1));
    {
        const BackEntry entry(2, note(2));
        // Lies above guard 2, yet has to survive when that guard goes out of scope.
        BackKeyManager::BackKeySet(3, 1004);
    }
    EXPECT_EQ(BackKeyManager::ids(), (QList{1, 3}));
    // Drops 3 but not the living guard, so id 1 is on the stack twice until the guard goes and
    // leaves this plain entry.
    BackKeyManager::BackKeySetAction(1, note(1));
    older.reset();
    EXPECT_EQ(BackKeyManager::ids(), QList{1});
}

TEST_F(BackKey, AGuardServesEveryPressAndGivesBackWhatItCovered)
{
    BackKeyManager::BackKeySetAction(1, note(1));
    {
        // Shares its id with the entry below and only covers it, so that one answers again after
        // the scope.
        const BackEntry page(1, note(2));
        back();
        back();
    }
    back();
    EXPECT_EQ(ran, (QList{2, 2, 1}));
}

TEST_F(BackKey, APopupSwallowsTheKeyUnlessItIsGivenAMeaningThere)
{
    const struct {
        QString fields;
        bool pushesAsItOpens;
        QList<int> expected;
    } cases[] = {
        {"", false, {}}, {"", true, {2}}, {"passesBackKey: true", false, {1}}, {"hasBackdrop: false", false, {1}}};
    for (const auto &[fields, pushesAsItOpens, expected] : cases) {
        loadScreen("SimplePopup { objectName: 'Own'; " + fields + " }");
        ran.clear();
        BackKeyManager::BackKeySetAction(1, note(1));
        // Puts the first push in an earlier frame than the popup's opening. The push below falls
        // into the opening frame itself, which is what lets mark 2 run.
        step();
        if (pushesAsItOpens)
            BackKeyManager::BackKeySetAction(1, note(2));
        component<SimplePopup_Manager>("Own").Show();
        finishAnimation();
        back();
        EXPECT_EQ(ran, expected) << fields;
    }
}

TEST_F(BackKey, TheInputBlockIsASwitchOverTouchesKeysAndTheBackKey)
{
    BackKeyManager::BackKeySetActionAutoRepush(1, note(1));
    // The space key goes to the focused item, so an unblocked round counts two taps: one by touch
    // and one by key.
    item("Below")->forceActiveFocus();
    const auto tryEverything = [this] {
        tap("Below");
        press(Qt::Key_Space);
        back();
    };
    UIDisabledManager::Enable(true);
    // Blocking twice and releasing once must leave the input free. With a counter the block would
    // still hold.
    UIDisabledManager::Enable(true);
    tryEverything();
    EXPECT_EQ(tapsBelow(), 0);
    EXPECT_TRUE(ran.isEmpty());
    UIDisabledManager::Enable(false);
    tryEverything();
    EXPECT_EQ(tapsBelow(), 2);
    EXPECT_EQ(ran, QList{1});
}

TEST_F(BackKey, BlockAndSwitchesAreReleasedBeforeTheNextSceneWakes)
{
    UIDisabledManager::Enable(true);
    BackKeyManager::SetEnableForTutorial(false);
    // Blocks again once the new scene is loaded. That this block still holds at the end shows that
    // the release comes before the signal and not after it.
    QObject::connect(&world(), &World::sceneLoaded, &tasks(), [] {
        EXPECT_FALSE(UIDisabledManager::Enable());
        EXPECT_TRUE(BackKeyManager::GetEnable());
        UIDisabledManager::Enable(true);
    });
    loadScreen();
    EXPECT_TRUE(UIDisabledManager::Enable());
}

} // namespace
