/*
 * Shows the help and lets the back key close it. Every change of page goes through openPage, which
 * reads the state of the treasure hunt anew, so the text is as fresh as the last opening or turn
 * of a page.
 */
#include "playroom/scene/play_help_popup.h"

#include "core/analytics/action_log_controller.h"
#include "core/texts/text_manager.h"
#include "ui/navigation/back_key_manager.h"

namespace quor_06_play {

void HelpPopup::Show()
{
    BackKeyManager::BackKeySetAction(ScreenId_HelpPopup, [this] { Hide(); });
    popupManager->Show();
}

void HelpPopup::Hide()
{
    BackKeyManager::PopSceneNumber(ScreenId_HelpPopup);
    popupManager->Hide();
}

void PlayHelpPopup::Show()
{
    ActionLogController::Instance().SendAction_GeneralSingleAction("PressHelpButton");
    hasPages = gameTreasureHuntController->DigEnabled;
    // Without the hunt there is just page 0; with it, the help opens on the page that was last
    // looked at.
    openPage(*hasPages ? *currentPageIndex : 0);
    HelpPopup::Show();
}

void PlayHelpPopup::OnClickNext()
{
    ActionLogController::Instance().SendAction_GeneralSingleAction("PressHelpNextButton");
    openPage(1);
}

void PlayHelpPopup::openPage(int index)
{
    // The state is the index, so these must stand in the order of DigState.
    constexpr eStringID byDigState[] = {eStringID::QUOR_STR_VAL_OZLEPLAY_DIGDIG_GUIDE_NOTYET,
                                        eStringID::QUOR_STR_VAL_OZLEPLAY_DIGDIG_GUIDE_FIN,
                                        eStringID::QUOR_STR_VAL_OZLEPLAY_DIGDIG_GUIDE_ERR};
    const auto state = gameTreasureHuntController->digState;
    currentPageIndex = index;
    todaysStatusText = textOf(byDigState[int(state)]);
    hasHuntFailed = state == GameTreasureHuntController::DigState::Error;
}

} // namespace quor_06_play

#include "moc_play_help_popup.cpp"
