/*
 * Creates the popup when it is first needed, sets it up and, for flows that await an answer, turns
 * its callbacks into a bool.
 */
#include "ui/popups/dialog_managers.h"

#include "core/texts/text_manager.h"

namespace {

Dialog discardChange()
{
    return {textOf(eStringID::QUOR_STR_GUD_USER_CONF_DISCARD_CHANGE)};
}

} // namespace

bool DialogManager::setUpQuestion(const Dialog &dialog, Callback onYes, Callback onNo)
{
    // Without a popup the callbacks are dropped and neither will run.
    if (!InitController())
        return false;
    m_controller->Setup(dialog, std::move(onYes), std::move(onNo));
    return true;
}

bool DialogManager::setUpNotice(const Dialog &dialog, Callback onYes)
{
    if (!InitController())
        return false;
    m_controller->SetupYesOnly(dialog, std::move(onYes));
    return true;
}

Task<bool> DialogManager::present(Dialog dialog, bool isQuestion)
{
    // No popup yet counts as free, so the first question does not wait for one to close.
    co_await until([this] { return !m_controller || IsHideComplete(); });
    // Shared with the callback, which the popup may hold for longer than this task runs. It stays
    // false for No and for a popup that goes away unanswered.
    const auto saidYes = std::make_shared<bool>(false);
    const Callback onYes = [saidYes] { *saidYes = true; };
    isQuestion ? setUpQuestion(dialog, onYes, {}) : setUpNotice(dialog, onYes);
    Show();
    co_await WaitUntilClosed();
    co_return *saidYes;
}

bool SimplePopupNormalManager::HideImmediately()
{
    // Goes through the popup manager because the controller is held as a DialogController, which
    // has no such method itself.
    return m_controller.call([](DialogController *popup) { popup->m_PopupManager->HideImmediately(); });
}

bool SquareDialogManager::SetupAndShowDiscardChange(Callback onYes, Callback onNo)
{
    setUpQuestion(discardChange(), std::move(onYes), std::move(onNo));
    return Show();
}

Task<bool> SquareDialogManager::AskDiscardChange()
{
    return Ask(discardChange());
}
