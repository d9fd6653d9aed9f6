/*
 * Drives the popups as a user would, with taps, touches and keys, on a clock that the tests
 * advance themselves. The fixture loads a screen whose button "Below" counts the taps that get
 * past a popup, and ask() collects the answers of questions in the order in which they end. Most
 * checks depend on when they are made: before finishAnimation() a popup is still moving and blocks
 * input, after it the buttons can be used.
 */
#include "core/analytics/action_log_controller.h"
#include "core/analytics/testing/usage_events.h"
#include "core/state/global_params.h"
#include "ui/errors/error_popup.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"
#include "ui/popups/message_popup.h"
#include "ui/popups/popup_animation.h"
#include "ui/popups/slide_popup.h"
#include "ui/screen/input_block.h"
#include "ui/testing/empty_screens.h"
#include "ui/testing/ui_fixture.h"

#include <QTest>

namespace {

using enum eStringID;

class Popups : public UiTest {
public:
    Popups()
    {
        emptyScreens(*this, {Screens::AboutApp, Screens::RobotSettings});
        loadScreenWithButton();
    }

    // Starts a question without waiting for its answer, and returns when the popup has finished
    // its show and can be tapped.
    void ask(Task<bool> question)
    {
        // The task and the list are parameters because a coroutine keeps its parameters, while
        // captures would go with this temporary lambda.
        tasks().run([](Task<bool> inner, QList<bool> *noted) -> Task<> {
            noted->append(co_await inner);
        }(std::move(question), &answers));
        finishAnimation();
    }

    QList<bool> answers;
};

// The buttons call the manager directly, which runs the callbacks and nothing else. Closing is
// left to what Ask() has set up.
constexpr auto ownPopup = R"(SimplePopup {
    id: own; objectName: "Own"
    PopupCard {
        PopupText { text: "Mine" }
        buttons: PopupButtons { onYes: own.manager.OnClickYesButton(); onNo: own.manager.OnClickNoButton() }
    }
})";

TEST_F(Popups, LieOverAnOpenDropDownAsTheInputBlockDoes)
{
    loadScreen("DropDown { objectName: 'D'; x: 200; y: 400; options: ['1', '2', '3', '4', '5', '6', '7', '8'] }");
    tap("D");
    advance(0.3);
    UIDisabledManager::Enable(true);
    tapText("2");
    // The list is open but the block swallows the tap, so nothing is chosen yet.
    EXPECT_EQ(object("D")->property("currentIndex"), -1);
    UIDisabledManager::Enable(false);

    ask(Util::Utility::GetErrorPopupManager()->Tell(ErrorPopup_Manager::eGeneric, "Late news"));
    tapText("OK");
    finishAnimation();
    EXPECT_EQ(answers.size(), 1);
    // The list has stayed open below the popup. "2" is the second option, hence index 1.
    tapText("2");
    EXPECT_EQ(object("D")->property("currentIndex"), 1);
}

TEST_F(Popups, AnAnswerRunsAtOnceAndInputIsBlockedOnlyWhileThePopupMoves)
{
    auto &popup = SimplePopupNormalManager::Instance();
    // Nothing has been set up, so there is no popup to show, nor one that has finished hiding.
    EXPECT_FALSE(popup.Show() || popup.IsHideComplete());
    QString answer;
    popup.Setup(
        "Title", "Words", "", [&] { answer = "yes"; }, [&] { answer = "no"; });
    EXPECT_FALSE(isOnScreen("Words"));
    popup.Show();
    EXPECT_TRUE(popup.IsOpen() && isOnScreen("Words"));
    tapText("OK");
    // The show is still running, so this tap on OK is lost.
    EXPECT_EQ(answer, "");

    finishAnimation();
    EXPECT_FALSE(UIDisabledManager::Enable());
    tapAt({10, 10});
    tapText("Cancel");
    // Checked before any time passes: the callback has run although the hide has only begun.
    EXPECT_EQ(answer, "no");
    EXPECT_EQ(lastSound(), "a-OneShot_tap_no");
    EXPECT_TRUE(popup.IsOpen() && UIDisabledManager::Enable());

    finishAnimation();
    EXPECT_TRUE(popup.IsHideComplete());
    tap("Below");
    // Just the last tap counts. The one at {10, 10} ended at the open popup.
    EXPECT_EQ(tapsBelow(), 1);
}

TEST_F(Popups, TheBackKeyAnswersASquarePopupWithItsHarmlessButton)
{
    BackKeyManager::BackKeySet(1, 1004);
    ask(SimplePopupSquareManager::Instance().Ask({"Really?"}));
    pressBack();
    finishAnimation();
    ask(SimplePopupSquareFitManager::Instance().Tell({"Done"}));
    EXPECT_FALSE(isOnScreen("Cancel"));
    pressBack();
    finishAnimation();
    // Back means No to a question, hence false. A popup with nothing but OK has no other answer,
    // hence true.
    EXPECT_EQ(answers, (QList{false, true}));
    // Both popups have taken their entries away again, and the screen's own is left.
    EXPECT_EQ(BackKeyManager::ids(), QList{1});
}

TEST_F(Popups, TheKeyboardStaysInsideAnOpenPopupAndReturnsAfterwards)
{
    item("Below")->forceActiveFocus();
    ask(SimplePopupSquareManager::Instance().Ask({"Really?"}));
    // The focus has left "Below", so Space doesn't press it, and no button of the popup has the
    // focus yet.
    press(Qt::Key_Space);
    // Four Tabs are more than the two buttons need, so the focus has to go round inside the popup
    // before Return presses OK.
    for (int i = 0; i < 4; ++i)
        press(Qt::Key_Tab);
    press(Qt::Key_Return);
    finishAnimation();
    EXPECT_EQ(answers, QList{true});
    EXPECT_EQ(tapsBelow(), 0);
    EXPECT_TRUE(item("Below")->hasActiveFocus());
}

TEST_F(Popups, FingersAreKeptOutByBlockAndBackdropAndReachTheButtons)
{
    const std::unique_ptr<QPointingDevice> screen(QTest::createTouchDevice());
    const auto touch = [&](QPoint place) {
        QTest::touchEvent(&window, screen.get()).press(0, place);
        step();
        QTest::touchEvent(&window, screen.get()).release(0, place);
        finishAnimation();
    };
    UIDisabledManager::Enable(true);
    touch({10, 10});
    ask(SimplePopupSquareManager::Instance().Ask({"Really?"}));
    touch({10, 10});
    touch(centreOf(item("SimplePopupSquare_Canvas/YesButton")));
    EXPECT_EQ(answers, QList{true});
    touch({10, 10});
    // Three touches fall on the same place and one arrives: the first meets the block, the second
    // the backdrop, and the third finds both gone.
    EXPECT_EQ(tapsBelow(), 1);
}

TEST_F(Popups, OfTwoFingersOnYesAndNoOnlyTheFirstToLiftCounts)
{
    const std::unique_ptr<QPointingDevice> screen(QTest::createTouchDevice());
    auto &popup = SimplePopupSquareManager::Instance();
    popup.Setup(
        "Really?", "", [&] { answers.append(true); }, [&] { answers.append(false); });
    popup.Show();
    finishAnimation();
    const QPoint yes = centreOf(item("SimplePopupSquare_Canvas/YesButton"));
    const QPoint no = centreOf(item("SimplePopupSquare_Canvas/NoButton"));
    QTest::touchEvent(&window, screen.get()).press(0, yes);
    // No is already pressed when Yes is released, so its own release comes a step after the
    // answer.
    QTest::touchEvent(&window, screen.get()).stationary(0).press(1, no);
    step();
    QTest::touchEvent(&window, screen.get()).release(0, yes).stationary(1);
    step();
    QTest::touchEvent(&window, screen.get()).release(1, no);
    finishAnimation();
    EXPECT_EQ(answers, QList{true});
}

TEST_F(Popups, AQuestionEndsWhenItsPageIsSwitchedOffWhileItHides)
{
    loadScreen(QString("Item { objectName: 'Page'; anchors.fill: parent; %1 }").arg(ownPopup));
    QObject *page = object("Page");
    ask(component<SimplePopup_Manager>("Own").Ask());
    tapText("OK");
    // The tap has stored the answer and started the hide. Switching the page off cuts that run
    // short, and close() then hides the popup at once, which lets the question end with true.
    SceneObject::setActive(page, false);
    finishAnimation();
    EXPECT_EQ(answers, QList{true});
    SceneObject::setActive(page, true);
    step();
    EXPECT_FALSE(isOnScreen("Mine"));
}

TEST_F(Popups, ReportingPopupsAndScreenChangesAppearAsScreenViews)
{
    ActionLogController::Instance().Init();
    app().setCuid("owner");
    loadScreen(
        "SimplePopup { objectName: 'Own'; SimplePopup_KPI { popupManager: own.manager; screenName: '7/' } id: own }");
    auto &popup = component<SimplePopup_KPI>("Own");
    popup.Setup([] { Util::Utility::GoToScene(1053); }, {});
    popup.Show();
    popup.OnClickYesButton();
    step(2);
    // An entry holds the new view, then the one before. The prefix "7/" gives "7/Show" and
    // "7/Yes", and scene 1053 follows "7/Yes" because the answer is reported before its callback
    // changes the scene.
    EXPECT_EQ(usageEvents().filter("ScreenView").last(2),
              (QStringList{R"(["ScreenView","7/Yes","7/Show"])", R"(["ScreenView","1053","7/Yes"])"}));
}

TEST_F(Popups, QuestionsWaitTheirTurn)
{
    ask(SimplePopupSquareManager::Instance().Ask({"First"}));
    ask(SimplePopupSquareManager::Instance().Ask({.title = "Second", .noLabel = "Never"}));
    tapText("OK");
    // Long enough for the first popup to hide and the second to appear, without a call from the
    // test.
    advance(0.6);
    EXPECT_TRUE(isOnScreen("Second"));
    tapText("Never");
    finishAnimation();
    EXPECT_EQ(answers, (QList{true, false}));
}

TEST_F(Popups, ASceneThatGoesTakesItsPopupTheWaitAndTheBackEntryAlong)
{
    ask(SimplePopupSquareManager::Instance().Ask({"Really?"}));
    // A second show is under way when the scene goes, so the back key is off at that moment and
    // has to come on again.
    SimplePopupSquareManager::Instance().Show();
    Util::Utility::GoToScene(1026);
    step(3);
    // Nobody has answered, and a question that loses its popup ends as No.
    EXPECT_EQ(answers, QList{false});
    EXPECT_EQ(BackKeyManager::ids(), QList{1026});
    EXPECT_TRUE(BackKeyManager::GetEnable());

    // The manager outlives the scene and makes a new popup in the next one.
    ask(SimplePopupSquareManager::Instance().AskDiscardChange());
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_GUD_USER_CONF_DISCARD_CHANGE)));
}

TEST_F(Popups, AnOldHideMarksAPopupShownAgainAsClosed)
{
    auto &popup = SimplePopupSquareManager::Instance();
    // The callback replaces the very callbacks it was called from, then shows the popup while the
    // first one's hide is in progress. When that hide's time is up, the popup is marked closed
    // though "Second" is on the screen.
    popup.SetupOKOnly("First", "", [&] {
        popup.SetupOKOnly("Second", "");
        popup.Show();
    });
    popup.Show();
    finishAnimation();
    tapText("OK");
    finishAnimation();
    EXPECT_TRUE(isOnScreen("Second"));
    EXPECT_FALSE(popup.IsOpen());
}

TEST_F(Popups, AScreensOwnPopupCanBeAskedAndNeverFlashes)
{
    loadScreen(ownPopup);
    auto &popup = component<SimplePopup_Manager>("Own");
    popup.Hide();
    step();
    // Hiding a popup that was never shown still takes the clip's time, so it isn't complete after
    // one step, but nothing may become visible.
    EXPECT_FALSE(isOnScreen("Mine") || popup.IsHideComplete());
    finishAnimation();

    ask(popup.Ask());
    tapText("OK");
    finishAnimation();
    ask(popup.Ask());
    // Closes the question without a button, so its answer keeps the initial false.
    popup.HideImmediately();
    step();
    EXPECT_FALSE(isOnScreen("Mine"));
    EXPECT_EQ(answers, (QList{true, false}));
}

TEST_F(Popups, ATimedPopupKeepsTheBackKeyOffThroughout)
{
    loadScreen(ownPopup);
    tasks().run(Util::Utility::ShowMessagePopupCoroutine(&component<SimplePopup_Manager>("Own")));
    const double shown = clock.now();
    // Stops at the first moment the key is on. Had it come on between the show and the wait, the
    // time would be far below three seconds.
    EXPECT_TRUE(runUntil(BackKeyManager::GetEnable));
    // About 0.25 s of show, 3 s of waiting and 0.2 s of hide.
    EXPECT_NEAR(clock.now() - shown, 3.45, 0.05);
    EXPECT_FALSE(isOnScreen("Mine"));
}

TEST_F(Popups, ANoticeLeavesTheScreenInUseAndGoesByItself)
{
    auto &notice = MessagePopupManager::Instance();
    notice.Setup("Saved", true);
    notice.ShowHide(3);
    advance(2.5);
    tap("Below");
    EXPECT_EQ(tapsBelow(), 1);
    EXPECT_TRUE(isOnScreen("Saved"));
    // Now 3.3 s have passed: the hide began at 3 s and has had 0.3 s to finish.
    advance(0.8);
    EXPECT_FALSE(isOnScreen("Saved") || notice.IsOpen());
}

TEST_F(Popups, ASlidePanelCoversItsScreenUntilItHasSlidOut)
{
    loadScreenWithButton("SlidePopup { objectName: 'Panel'; SafePanel { ScreenHeader { title: 'Details' } } }");
    auto &panel = component<SlidePopup_Manager>("Panel");
    panel.Show();
    EXPECT_TRUE(panel.isAnimation() && UIDisabledManager::Enable());
    finishAnimation();
    tap("Below");
    EXPECT_EQ(tapsBelow(), 0);
    panel.Hide();
    // The slide out is still running at 0.15 s and over by 0.25 s, when the panel and the block
    // must both be gone.
    advance(0.15);
    shot("slide_panel");
    EXPECT_TRUE(isOnScreen("Details"));
    advance(0.1);
    EXPECT_FALSE(isOnScreen("Details") || UIDisabledManager::Enable());

    panel.Show();
    panel.HideImmediately();
    // The panel is inactive now, so this call starts nothing and returns an empty handle.
    panel.Show();
    EXPECT_FALSE(isOnScreen("Details") || UIDisabledManager::Enable() || panel.isAnimation());
}

TEST_F(Popups, PlayingAClipTakesItsLengthAndRewindsTheScrollView)
{
    loadScreen("PopupFrame { objectName: 'Own'; Flickable { objectName: 'List'; contentHeight: 900; contentY: 300 } }");
    Animator *animator = &component<Animator>("Own");
    await(Util::Utility::PlayAnimation(animator, "Missing"));
    await(Util::Utility::PlayPopupAnimation(true, animator, item("List")));
    // The missing clip adds no time of its own and the show clip takes 0.25 s. The frame before
    // the rewind falls within that, so it isn't added on top.
    EXPECT_NEAR(clock.now(), 4 * frameTime + 0.25, 0.02);
    EXPECT_EQ(item("List")->property("contentY"), 0);
}

TEST_F(Popups, LongTextsScrollAndLeaveTheButtonsInReach)
{
    // The sentence has 22 characters, so 120 of them make 2640, more than the card can show at
    // once. OK must be in reach without scrolling.
    ask(SimplePopupNormalManager::Instance().Ask({"Terms", QString("A long line of words. ").repeated(120)}));
    shot("popup_long");
    tapText("OK");
    finishAnimation();
    EXPECT_EQ(answers, QList{true});
}

TEST_F(Popups, LookRightInBothLanguages)
{
    inBothLanguages([this] {
        // Looked up inside the lambda, so that each pass gets the texts of its own language.
        const Dialog dialog{textOf(QUOR_STR_ERR_SECURITY_CONF_NOTICE_CONF_PATROL_PP),
                            textOf(QUOR_STR_GUD_CONFIG_NOTICE_CONF_PATROL_PP)};
        ask(SimplePopupNormalManager::Instance().Ask(dialog));
        shotAfresh("popup_normal");
        ask(SimplePopupSquareManager::Instance().AskDiscardChange());
        shotAfresh("popup_square");
        ask(SimplePopupSquareFitManager::Instance().Tell(dialog));
        shotAfresh("popup_square_fit");
        MessagePopupManager::Instance().Setup(textOf(QUOR_STR_GUD_NOTICE_FINISH_ALL_READ), false);
        // Shown without a timed hide, so it stays for the picture. False above makes it the red
        // one.
        MessagePopupManager::Instance().Show();
        shotAfresh("popup_notice");
    });
}

} // namespace
