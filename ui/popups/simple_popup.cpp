/*
 * Runs a popup's show and hide as coroutines around two flags, open and animating, which together
 * tell when it has closed. Ask() builds a question on top: it sets its own callbacks, shows the
 * popup and waits for both flags to clear.
 */
#include "ui/popups/simple_popup.h"

#include "core/analytics/action_log_controller.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/popup_animation.h"
#include "ui/popups/scene_popup.h"
#include "ui/screen/focus_group.h"
#include "ui/screen/input_block.h"
#include "ui/sound/sound_manager.h"

#include <QQmlProperty>
#include <QScopeGuard>

void SimplePopup_Manager::Setup(Callback onYesCallback, Callback onNoCallback)
{
    m_YesCallback = std::move(onYesCallback);
    m_NoCallback = std::move(onNoCallback);
}

Task<> SimplePopup_Manager::open()
{
    Util::Utility::SetAccessibleUIGroupRoot(object(), true);
    m_isOpen = true;
    co_await AnimationPlay(PopupClip::show);
}

TaskHandle SimplePopup_Manager::Hide()
{
    // An inactive page can't play the clip, so the popup closes at once and the handle is empty.
    if (isActive())
        return run(close());
    HideImmediately();
    return {};
}

Task<> SimplePopup_Manager::close()
{
    // Runs even if the coroutine is ended early. Without it a page switched off during the hide
    // would leave the popup marked open, and Ask() waiting.
    const auto finishWithPage = qScopeGuard([this] {
        if (!isActive())
            HideImmediately();
    });
    co_await AnimationPlay(PopupClip::hide);
    m_isOpen = false;
    Util::Utility::SetAccessibleUIGroupRoot(object(), false);
}

Task<> SimplePopup_Manager::AnimationPlay(QString clip)
{
    m_isAnimating = true;
    const auto finish = qScopeGuard([this] { m_isAnimating = false; });
    std::optional<PopupMotion> motion;
    // A popup without this property counts as having a backdrop.
    if (QQmlProperty::read(object(), "hasBackdrop") != false) // Below a passing notice the screen stays in use.
        motion.emplace();
    co_await PopupClip::play(m_PopupAnimController, clip);
}

void SimplePopup_Manager::HideImmediately()
{
    Util::Utility::PlayHideImmediatelyPopupAnimation(m_PopupAnimController);
    m_isOpen = false;
    Util::Utility::SetAccessibleUIGroupRoot(object(), false);
}

Task<bool> SimplePopup_Manager::Ask()
{
    // Shared, because the manager keeps the callbacks after this coroutine has ended. It stays
    // false if the popup closes without a button.
    const auto saidYes = std::make_shared<bool>(false);
    const auto closeWith = [=, this](bool yes) {
        *saidYes = yes;
        Util::Utility::Play_SE(yes ? SE::Yes : SE::No);
        Hide();
    };
    Setup(std::bind(closeWith, true), std::bind(closeWith, false));
    Show();
    co_await untilClosed(this);
    co_return *saidYes;
}

Task<bool> SimplePopup_Manager::Ask(int backKeyId)
{
    // Lives until the question ends, then takes its entry away.
    const BackEntry back(backKeyId, [this] { OnClickNoButton(); });
    co_return co_await Ask();
}

// By value: the callback may set the popup up anew.
void SimplePopup_Manager::answer(Callback callback)
{
    if (callback)
        callback();
}

void SimplePopup_Manager::removed()
{
    if (IsUIDisableOnDestroy)
        BackKeyManager::CheckAndSetEnable(true);
}

SimplePopup_Manager &SimplePopup_KPI::reported(const QString &event)
{
    ActionLogController::Instance().LogScreenView(screenName + event);
    return *popupManager;
}

#include "moc_simple_popup.cpp"
