/*
 * Fills a popup with the words and callbacks of a dialog and turns a button or the back key into
 * an answer. Setup comes before Show, since the square popup decides then what the back key will
 * mean. The popup manager holds the callbacks and runs the one that was chosen.
 */
#include "ui/popups/dialog_controllers.h"

#include "core/texts/text_manager.h"
#include "ui/screen/input_block.h"
#include "ui/sound/sound_manager.h"

void DialogController::awake()
{
    UIDisabledManager::exempt(item());
}

void DialogController::Setup(const Dialog &dialog, Callback onYesCallback, Callback onNoCallback)
{
    markup = dialog.markup;
    isDone = dialog.isDone;
    title = dialog.title;
    desc = dialog.desc;
    descCenter = dialog.descCenter;
    yesLabel = dialog.yesLabel.value_or(textOf(eStringID::QUOR_STR_BTN_GENERAL_OK));
    noLabel = dialog.noLabel.value_or(textOf(eStringID::QUOR_STR_BTN_GENERAL_CANSEL));
    // Set each time, as a notice shown earlier by the same controller has left it false.
    hasNo = true;
    m_PopupManager->Setup(std::move(onYesCallback), std::move(onNoCallback));
}

void DialogController::SetupYesOnly(const Dialog &dialog, Callback onYesCallback)
{
    Setup(dialog, std::move(onYesCallback), {});
    // Must follow Setup(), which turns the No button on.
    hasNo = false;
}

void DialogController::OnYes()
{
    Hide();
    Util::Utility::Play_SE(SE::Yes);
    m_PopupManager->OnClickYesButton();
}

void DialogController::OnNo()
{
    Hide();
    Util::Utility::Play_SE(SE::No);
    m_PopupManager->OnClickNoButton();
}

TaskHandle SimplePopupSquareController::Show()
{
    // Whether there is a No button is read once, at Show. This path plays no sound, unlike OnYes()
    // and OnNo().
    const auto answer = [this, meansNo = *hasNo] {
        Hide();
        meansNo ? m_PopupManager->OnClickNoButton() : m_PopupManager->OnClickYesButton();
    };
    m_backEntry.emplace(BackKeyId, answer, item());
    return DialogController::Show();
}

TaskHandle SimplePopupSquareController::Hide()
{
    m_backEntry.reset();
    return DialogController::Hide();
}

#include "moc_dialog_controllers.cpp"
