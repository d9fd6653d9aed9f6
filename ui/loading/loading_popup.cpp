/*
 * Runs a popup for a wait, with its texts, progress and cancel button. Setup() fills the state,
 * Show() and Hide() play the animations as tasks, and LoadingPopupManager passes calls on to the
 * controller. The popup counts as open from the start of Show() until the hide animation has
 * ended.
 */
#include "ui/loading/loading_popup.h"

#include "core/texts/text_manager.h"
#include "ui/popups/popup_animation.h"
#include "ui/sound/sound_manager.h"

void quorLoadingPopupController::Setup(eType type, bool enable_bg, bool enable_popup, std::optional<QString> text,
                                       std::function<void()> cb_no_func)
{
    usesProgress = type == eType::Progress;
    hasBackground = enable_bg;
    hasPanel = enable_popup;
    explanation = text.value_or(textOf(eStringID::QUOR_STR_GUD_WIFI_CONF_CONNECTION));
    m_NoCallback = std::move(cb_no_func);
    showsIndicator = false;
    progress = 0;
    m_isCanceled = false;
}

TaskHandle quorLoadingPopupController::Show()
{
    // A hide that is still running would set m_isOpen to false at its end, although the popup is
    // showing again.
    m_hiding.stop();
    showsIndicator = true;
    m_isCanceled = false;
    m_isOpen = true;
    return run(PopupClip::play(m_PopupAnimController, PopupClip::show));
}

TaskHandle quorLoadingPopupController::Hide()
{
    showsIndicator = false;
    return m_hiding = run([this]() -> Task<> {
               co_await PopupClip::play(m_PopupAnimController, PopupClip::hide);
               m_isOpen = false;
           });
}

void quorLoadingPopupController::HideImmediately()
{
    Util::Utility::PlayHideImmediatelyPopupAnimation(m_PopupAnimController);
    m_isOpen = false;
}

void quorLoadingPopupController::OnClickNoButton()
{
    if (m_hiding.isRunning()) // No input block keeps a second tap away.
        return;
    Util::Utility::Play_SE(SE::No);
    m_isCanceled = true;
    // Calls a copy, because the callback may itself call Setup(), which replaces m_NoCallback
    // while the function is still running.
    if (const auto callback = m_NoCallback)
        callback();
    Hide();
}

bool LoadingPopupManager::Setup(eType type, bool enable_bg, bool enable_popup, std::optional<QString> text,
                                std::function<void()> cb_no_func)
{
    if (!m_controller.make())
        return false;
    m_controller->Setup(type, enable_bg, enable_popup, std::move(text), std::move(cb_no_func));
    return true;
}

void LoadingPopupManager::SetProgressValue(qreal rate)
{
    if (m_controller)
        m_controller->SetProgressValue(rate);
}

#include "moc_loading_popup.cpp"
