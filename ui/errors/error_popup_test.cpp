#include "ui/errors/error_popup.h"

#include "ui/errors/common_error_popup.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"
#include "ui/screen/input_block.h"
#include "ui/testing/empty_screens.h"
#include "ui/testing/ui_fixture.h"
#include "ui/web/web_view_ui_plugin.h"

namespace {

using enum eStringID;
using enum ErrorPopup_Manager::ErrorState;

class ErrorPopup : public UiTest {
public:
    ErrorPopup()
    {
        emptyScreens(*this, {Screens::Home, Screens::BootLogo, Screens::RobotSettings});
        loadScreenWithButton();
    }

    static ErrorPopup_Manager &popup() { return *Util::Utility::GetErrorPopupManager(); }
    void show(ErrorPopup_Manager::ErrorState state, bool autoHide = true)
    {
        popup().SetParam([this] { called += "retry"; });
        popup().SetTimeOutCallback([this] { called += "time-out"; });
        popup().ShowPopup(state, textOf(QUOR_STR_ERR_TITLE_CONNECT_ERR), autoHide);
        finishAnimation();
    }
    void confirm()
    {
        tapText("OK");
        finishAnimation();
    }

    QString called;
};

TEST_F(ErrorPopup, EachStateHasItsTextAndItsFollowUp)
{
    const struct {
        ErrorPopup_Manager::ErrorState state;
        eStringID text;
        QString followUp;
    } cases[] = {
        {eRetry, QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE, "retry"},
        {eMaintenance, QUOR_STR_ERR_GENERAL_503_ERR, "1001_101_boot_logo"},
        {eNotReachable, QUOR_STR_ERR_GENERAL_PHONE_NW_ERR, "retry"},
        {eTimeoutServer, QUOR_STR_ERR_GENERAL_CLOUD_ERR, "time-out"},
        {eReSignin, QUOR_STR_ERR_GENERAL_401_ERR, "1001_101_boot_logo"},
        {eGeneric, QUOR_STR_ERR_TITLE_CONNECT_ERR, "retry"},
        {ePatrolling, QUOR_STR_ERR_SECURITY_CONF_PATROL_ACTION, "1004_home"},
        {eResponseZero, QUOR_STR_ERR_GENERAL_CONNECT_ERR, "retry"},
        {eUnknown, QUOR_STR_ERR_GENERAL_UNKNOWN_ERR, "retry"},
    };
    for (const auto &[state, id, followUp] : cases) {
        SCOPED_TRACE(state);
        loadScreen();
        const QString scene = world().sceneName();
        called.clear();
        show(state);
        EXPECT_TRUE(isOnScreen(textOf(id)));
        EXPECT_EQ(item("CheckPowerOffRoot")->isVisible(), state == eRetry);
        tapText("OK");
        EXPECT_EQ(called, "");
        finishAnimation();
        EXPECT_EQ(world().sceneName() == scene ? called : called + world().sceneName(), followUp);
    }
}

TEST_F(ErrorPopup, TakesOverFromTheLoadingIconAndTheBackKeyClosesItWithoutAFollowUp)
{
    Util::Utility::ShowLoadingIcon(true);
    show(eUnknown);
    EXPECT_FALSE(Util::Utility::IsShowLoadingIcon());
    tapAt({10, 10});
    pressBack();
    EXPECT_FALSE(popup().IsShowPopup() || popup().IsHideCompletePopup());
    finishAnimation();
    EXPECT_TRUE(popup().IsHideCompletePopup());
    EXPECT_EQ(called, "");
    EXPECT_EQ(tapsBelow(), 0);
}

TEST_F(ErrorPopup, WithoutAutoHideTheFollowUpWaitsForTheCaller)
{
    show(eUnknown, false);
    confirm();
    EXPECT_TRUE(isOnScreen("OK") && !popup().IsShowPopup());
    EXPECT_EQ(called, "");
    for (int i = 0; i < 2; ++i) {
        popup().HidePopup();
        finishAnimation();
    }
    EXPECT_EQ(called, "retry");
}

TEST_F(ErrorPopup, ARetryThatFailsAgainShowsTheNextPopup)
{
    popup().SetParam([this] {
        popup().SetParam([this] { called = "second"; });
        popup().ShowPopup(eNotReachable);
    });
    popup().ShowPopup(eUnknown);
    finishAnimation();
    confirm();
    EXPECT_TRUE(popup().IsShowPopup() && UIDisabledManager::Enable());
    finishAnimation();
    confirm();
    EXPECT_EQ(called, "second");
}

TEST_F(ErrorPopup, CanBeAnsweredWhoeverBlocksAfterItHasOpened)
{
    show(eUnknown);
    Util::Utility::ShowLoadingIcon(true);
    confirm();
    EXPECT_EQ(called, "retry");

    show(eUnknown);
    BackKeyManager::SetEnable(false);
    const InputBlock block;
    pressBack();
    EXPECT_TRUE(popup().IsShowPopup()) << "a key that was switched off stays off";
    UIDisabledManager::Enable(false);
    UIDisabledManager::Enable(true);
    BackKeyManager::BackKeySetAction(Screens::Home, [this] { called = "the screen's own"; });
    pressBack();
    EXPECT_FALSE(popup().IsShowPopup());
}

TEST_F(ErrorPopup, AFlowThatLeavesAfterTheErrorDoesNotCancelItsFollowUp)
{
    for (const auto &[state, scene] : {std::pair(eReSignin, "1001_101_boot_logo"), {ePatrolling, "1004_home"}}) {
        loadScreen();
        tasks().run([state = state]() -> Task<> {
            co_await popup().Tell(state);
            Util::Utility::GoToScene(Screens::RobotSettings);
        });
        finishAnimation();
        confirm();
        EXPECT_EQ(world().sceneName(), scene);
    }
}

TEST_F(ErrorPopup, ASecondErrorTakesNeitherARestartNorAConfirmedFollowUpAway)
{
    show(eUnknown);
    tapText("OK");
    show(eTimeoutServer);
    EXPECT_EQ(called, "retry");
    finishAnimation();
    confirm();
    EXPECT_EQ(called, "retrytime-out");

    show(eReSignin);
    show(eTimeoutServer);
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_ERR_GENERAL_401_ERR)));
    confirm();
    EXPECT_EQ(world().sceneName(), "1001_101_boot_logo");
}

TEST_F(ErrorPopup, TwoPopupsShowEqualErrorsOnceAndHaveABackEntryEach)
{
    auto &other = *world().spawn<ErrorPopup_Manager>("Processor_Error_Canvas");
    show(eUnknown);
    other.SetParam([this] { called += " and the other's"; });
    other.ShowPopup(eUnknown);
    EXPECT_FALSE(other.IsShowPopup() || other.IsHideComplete());
    confirm();
    EXPECT_EQ(called, "retry and the other's");

    other.ShowPopup(eNotReachable);
    show(eUnknown);
    for (const ErrorPopup_Manager *top : {&other, &popup()}) {
        pressBack();
        finishAnimation();
        EXPECT_TRUE(top->IsHideComplete());
    }
}

TEST_F(ErrorPopup, AFlowLearnsHowItWasClosed)
{
    const std::pair<std::function<void()>, bool> ways[] = {
        {[this] { tapText("OK"); }, true}, {[this] { pressBack(); }, false}, {[this] { loadScreen(); }, false}};
    for (const auto &[close, expected] : ways) {
        std::optional<bool> confirmed;
        tasks().run([&]() -> Task<> { confirmed = co_await popup().Tell(eUnknown); });
        finishAnimation();
        close();
        finishAnimation();
        EXPECT_EQ(confirmed, expected);
        EXPECT_TRUE(BackKeyManager::ids().isEmpty());
    }
}

TEST_F(ErrorPopup, TakesTheScreenReaderFromAWebPageAndHandsItBack)
{
    WebViewUIPlugin::SetIsWebViewScene(true);
    for (int i = 0; i < 2; ++i) {
        show(eUnknown);
        show(eRetry);
        EXPECT_FALSE(WebViewUIPlugin::IsWebViewScene());
        confirm();
        EXPECT_TRUE(WebViewUIPlugin::IsWebViewScene());
    }
}

TEST_F(ErrorPopup, ACopyDoesNotHideTheScenesOwn)
{
    ErrorPopup_Manager *own = &popup();
    EXPECT_TRUE(
        world().spawn<ErrorPopup_Manager>("prefab/00_common/ui/Processor_Error_Canvas", world().persistentRoot()));
    EXPECT_EQ(&popup(), own);
}

TEST_F(ErrorPopup, AChoiceWithACallbackLeavesTheClosingToIt)
{
    auto *choice = world().spawn<quorAPICommonErrorPopupController>("prefab/00_common/ui/quorAPICommonErrorCanvas");
    choice->Setup("Title", "Words", true, true, "Again", {}, [this] { called = "yes"; });
    choice->Show();
    finishAnimation();
    tapText("Again");
    finishAnimation();
    EXPECT_TRUE(called == "yes" && choice->IsOpen());
    tapText("Cancel");
    finishAnimation();
    EXPECT_TRUE(choice->IsHideComplete());
}

TEST_F(ErrorPopup, LooksRightInBothLanguages)
{
    inBothLanguages([this] {
        for (const auto state : {eRetry, eNotReachable, eMaintenance}) {
            show(state);
            shotAfresh("error_" + QString::number(state));
        }
        auto *choice = world().spawn<quorAPICommonErrorPopupController>("quorAPICommonErrorCanvas");
        choice->Setup({}, textOf(QUOR_STR_ERR_TITLE_CONNECT_ERR), true, true);
        choice->Show();
        shotAfresh("error_choice");
    });
}

} // namespace
