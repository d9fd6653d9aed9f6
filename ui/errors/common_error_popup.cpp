#include "ui/errors/common_error_popup.h"

#include "ui/navigation/back_key_manager.h"
#include "ui/popups/scene_popup.h"
#include "ui/screen/input_block.h"
#include "ui/sound/sound_manager.h"

void quorAPICommonErrorPopupController::Setup(const QString &titleText, const QString &descText, bool btn_yes,
                                              bool btn_no, const QString &btn_yes_text, const QString &btn_no_text,
                                              Callback onYesCallback, Callback onNoCallback)
{
    title = titleText;
    desc = descText;
    hasYes = btn_yes;
    hasNo = btn_no;
    yesLabel = btn_yes_text;
    noLabel = btn_no_text;
    const Callback hide = [this] { Hide(); };
    m_PopupManager->Setup(onYesCallback ? onYesCallback : hide, onNoCallback ? onNoCallback : hide);
}

// Exempt only until it is answered: a callback may leave it open while it works.
TaskHandle quorAPICommonErrorPopupController::Show()
{
    UIDisabledManager::exempt(item());
    return PopupController::Show();
}

Task<> quorAPICommonErrorPopupController::showUntilClosed()
{
    constexpr int backKeyId = 106500;
    const BackEntry back(
        backKeyId, [this] { OnClickNoButton(); }, item());
    Show();
    co_await untilClosed(this);
}

void quorAPICommonErrorPopupController::OnClickYesButton()
{
    UIDisabledManager::exempt(item(), false);
    Util::Utility::Play_SE(SE::Yes);
    m_PopupManager->OnClickYesButton();
}

void quorAPICommonErrorPopupController::OnClickNoButton()
{
    UIDisabledManager::exempt(item(), false);
    Util::Utility::Play_SE(SE::No);
    m_PopupManager->OnClickNoButton();
}

#include "moc_common_error_popup.cpp"
