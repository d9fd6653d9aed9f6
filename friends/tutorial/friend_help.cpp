/*
 * Opens the help's list and topics, reports what was chosen, and can start the tutorial again. A
 * restart goes through the global params to the friends screen, where FriendTutorial::resume()
 * takes it up.
 */
#include "friends/tutorial/friend_help.h"

#include "friends/panels/open_question.h"
#include "friends/service/friend_calls.h"
#include "friends/service/tutorial_state.h"
#include "ui/navigation/screens.h"
#include "ui/navigation/transition_manager.h"

using namespace quor_1072_friend_SM;

void FriendHelp::OnClick_SettingTutorial()
{
    reportView("FriendSceneSettingSelectHelp");
    ShowHelpList();
}

void FriendHelp::ShowHelp(const QString &topic)
{
    if (!topic.isEmpty())
        reportView("FriendSceneSettingHelpSelect" + topic);
    run([this]() -> Task<> {
        OpenQuestion page(m_helpPopup, BackKeyId_Popup2);
        co_await page.answer();
        page.close();
    });
}

void FriendHelp::OnClick_HelpListTutorial()
{
    reportView("FriendSceneSettingHelpSelectTutorial");
    // Later steps of a repeated tutorial then skip registering the friends, and end by way of the
    // help.
    TutorialProgress::get().m_isFirstTutorial = false;
    SetTutorialPhaseToGlobalParams(TutorialPhase::Zero);
    Util::Utility::GoToScene(Screens::Friends);
}

#include "moc_friend_help.cpp"
