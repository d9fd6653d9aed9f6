#include "ui/errors/error_popup.h"

#include "core/state/session_hooks.h"
#include "core/texts/text_manager.h"
#include "engine/animation/animator.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/popup_animation.h"
#include "ui/popups/scene_popup.h"
#include "ui/screen/focus_group.h"
#include "ui/screen/input_block.h"
#include "ui/screen/layer.h"
#include "ui/sound/sound_manager.h"
#include "ui/web/web_view_ui_plugin.h"

#include <QMetaEnum>
#include <QScopeGuard>

namespace {

using enum eStringID;
using enum ErrorPopup_Manager::ErrorState;

enum class FollowUp { Retry, RefreshTokenThenRetry, Reboot, TimeOut, GoHome };

struct Treatment {
    ErrorPopup_Manager::ErrorState state;
    eStringID text;
    FollowUp followUp;
};

constexpr Treatment treatments[] = {
    {eRetry, QUOR_STR_ERR_REGST_FAIL_NW_TO_OZLE, FollowUp::Retry},
    {eRefreshToken, ErrorId, FollowUp::RefreshTokenThenRetry}, // Keeps the text of the popup before.
    {eMaintenance, QUOR_STR_ERR_GENERAL_503_ERR, FollowUp::Reboot},
    {eNotReachable, QUOR_STR_ERR_GENERAL_PHONE_NW_ERR, FollowUp::Retry},
    {eTimeoutServer, QUOR_STR_ERR_GENERAL_CLOUD_ERR, FollowUp::TimeOut},
    {eReSignin, QUOR_STR_ERR_GENERAL_401_ERR, FollowUp::Reboot},
    {eGeneric, ErrorId, FollowUp::Retry}, // Shows the caller's text.
    {ePatrolling, QUOR_STR_ERR_SECURITY_CONF_PATROL_ACTION, FollowUp::GoHome},
    {eResponseZero, QUOR_STR_ERR_GENERAL_CONNECT_ERR, FollowUp::Retry},
    {eUnknown, QUOR_STR_ERR_GENERAL_UNKNOWN_ERR, FollowUp::Retry},
};

const Treatment &treatmentOf(ErrorPopup_Manager::ErrorState state)
{
    return *std::find_if(std::begin(treatments), std::end(treatments),
                         [=](const Treatment &row) { return row.state == state; });
}

LoadingIcon_Manager *loadingIcon()
{
    return ErrorPopup_Manager::GetObjectComponent<LoadingIcon_Manager>("loadingIcon_Manager");
}

void hideLoadingIcon()
{
    if (auto *icon = loadingIcon())
        icon->HideLDGRing();
}

void call(const std::function<void()> &callback, const QString &name)
{
    if (callback)
        callback();
    else
        Log::debug("ErrorPopup " + name + ": none");
}

} // namespace

eStringID ErrorPopup_Manager::textOf(ErrorState errorState)
{
    return treatmentOf(errorState).text;
}

void ErrorPopup_Manager::ShowPopup(ErrorState errorState, const QString &genericText, bool autoHidePopup, int sortOrder)
{
    const QString text = errorState == eGeneric        ? genericText
                         : errorState == eRefreshToken ? *message
                                                       : ::textOf(textOf(errorState));
    show({errorState, text, autoHidePopup, sortOrder});
}

void ErrorPopup_Manager::show(const Error &error)
{
    if (staysFor(error.state))
        return;
    if (m_confirmed) {
        m_next = error;
        if (!m_isHiding)
            HidePopup();
        return;
    }
    m_error = error;
    if (ErrorPopup_Manager *other = m_isShown ? nullptr : otherPopupShowing(error))
        return begin(endWith(other));

    Log::debug(QString("show error_popup:") + QMetaEnum::fromType<ErrorState>().valueToKey(error.state));
    SceneObject::setShown(webViewObject, false);
    m_coversWebView |= WebViewUIPlugin::IsWebViewScene();
    WebViewUIPlugin::SetIsWebViewScene(false);
    m_isShown = true;
    message = error.text;
    if (error.state != eRefreshToken)
        asksToCheckPower = error.state == eRetry;

    item()->setZ(Layer::Error + error.sortOrder);
    if (!m_view)
        m_view = world().spawn<QQuickItem>("ErrorPopupView", object(), {{"manager", QVariant::fromValue(this)}});
    UIDisabledManager::exempt(m_view);
    begin(playBlocked(PopupClip::show));
    hideLoadingIcon();
    m_backEntry.emplace(SCREEN_ID, std::bind_front(&ErrorPopup_Manager::HidePopup, this), m_view);
    Util::Utility::SetAccessibleUIGroupRoot(m_view, true);
}

// A lost session is told even then: the owner is about to be signed out.
bool ErrorPopup_Manager::staysFor(ErrorState newcomer) const
{
    const bool restarts = treatmentOf(m_error.state).followUp == FollowUp::Reboot;
    return restarts && (m_confirmed || (m_isShown && (newcomer != eReSignin || m_error.state == eReSignin)));
}

ErrorPopup_Manager *ErrorPopup_Manager::otherPopupShowing(const Error &error) const
{
    for (ErrorPopup_Manager *other : SceneTree::all<ErrorPopup_Manager>(world().root())) {
        if (other->m_isShown && other->m_error.state == error.state && other->m_error.text == error.text)
            return other;
    }
    return nullptr;
}

Task<> ErrorPopup_Manager::endWith(ErrorPopup_Manager *other)
{
    m_isHiding = true;
    if (co_await other->ending() == Ending::Ok)
        confirm();
    m_isHiding = false;
    followUp();
}

void ErrorPopup_Manager::ShowPopup(ErrorState errorState, bool autoHidePopup, int sortOrder)
{
    ShowPopup(errorState, QString(), autoHidePopup, sortOrder);
}

void ErrorPopup_Manager::ShowGenericPopup(const QString &genericText, bool autoHidePopup, int sortOrder)
{
    ShowPopup(eGeneric, genericText, autoHidePopup, sortOrder);
}

Task<bool> ErrorPopup_Manager::Tell(ErrorState errorState, QString genericText)
{
    m_RetryAction = m_TimeOutAction = {};
    ShowPopup(errorState, genericText);
    co_return co_await ending() == Ending::Ok;
}

auto ErrorPopup_Manager::ending() -> Task<Ending>
{
    bool wasConfirmed = false;
    const auto noting = connect(this, &ErrorPopup_Manager::confirmed, [&] { wasConfirmed = true; });
    const auto stopNoting = qScopeGuard([noting] { disconnect(noting); });
    co_await untilClosed(this);
    co_return wasConfirmed ? Ending::Ok : Ending::BackKey;
}

void ErrorPopup_Manager::OnClick_OkButton()
{
    if (!std::exchange(m_isShown, false))
        return;
    Util::Utility::Play_SE(SE::Yes);
    UIDisabledManager::exempt(m_view, false);
    m_backEntry.reset();
    confirm();
    if (m_error.autoHides)
        HidePopup();
}

// The callbacks are taken now, so that the next error can bring its own.
void ErrorPopup_Manager::confirm()
{
    m_confirmed = {m_error.state, std::exchange(m_RetryAction, {}), std::exchange(m_TimeOutAction, {})};
    emit confirmed();
}

void ErrorPopup_Manager::HidePopup()
{
    m_isShown = false;
    m_backEntry.reset();
    UIDisabledManager::exempt(m_view, false);
    webViewObject = nullptr;
    if (std::exchange(m_coversWebView, false))
        WebViewUIPlugin::SetIsWebViewScene(true);
    Util::Utility::SetAccessibleUIGroupRoot(m_view, false);
    begin(hideThenFollowUp());
}

// A show or a hide ends whatever the one before was still doing.
void ErrorPopup_Manager::begin(Task<> process)
{
    m_process.stop();
    if (const TaskHandle started = run(std::move(process)); started.isRunning())
        m_process = started;
}

Task<> ErrorPopup_Manager::playBlocked(QString clip)
{
    m_isHiding = clip == PopupClip::hide;
    const PopupMotion motion;
    co_await PopupClip::play(SceneTree::get<Animator>(m_view), clip);
    m_isHiding = false;
}

Task<> ErrorPopup_Manager::hideThenFollowUp()
{
    co_await playBlocked(PopupClip::hide);
    followUp();
}

void ErrorPopup_Manager::followUp()
{
    const std::optional<Confirmed> due = std::exchange(m_confirmed, {});
    const std::optional<Error> next = std::exchange(m_next, {});
    if (!due)
        return;
    const auto callbacksOfNext = std::pair(m_RetryAction, m_TimeOutAction);
    switch (treatmentOf(due->state).followUp) {
    case FollowUp::Retry: call(due->retry, "RetryAction"); break;
    case FollowUp::TimeOut: call(due->timeOut, "m_TimeOutAction"); break;
    case FollowUp::Reboot: shared<SessionHooks>().restart(); break;
    case FollowUp::RefreshTokenThenRetry: run(refreshTokenThen(due->retry)); break;
    case FollowUp::GoHome:
        shared<SessionHooks>().goToFirstScreen();
        transitionManager::insist();
        break;
    }
    if (next) {
        std::tie(m_RetryAction, m_TimeOutAction) = callbacksOfNext;
        show(*next);
    }
}

// A refresh that fails is reported by the token manager.
Task<> ErrorPopup_Manager::refreshTokenThen(std::function<void()> retry)
{
    {
        const InputBlock block;
        const auto stopWaiting = qScopeGuard(&hideLoadingIcon);
        if (auto *icon = loadingIcon())
            icon->ShowLDGRing();
        if (!co_await shared<SessionHooks>().renewToken())
            co_return;
    }
    call(retry, "RetryAction");
}

ErrorPopup_Manager *Util::Utility::GetErrorPopupManager()
{
    return world().find<ErrorPopup_Manager>("Processor_Error_Canvas");
}

#include "moc_error_popup.cpp"
