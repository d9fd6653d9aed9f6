/*
 * Runs the sign-in screen. It tries the stored refresh token first, and opens a web page only if
 * that yields no ID token. The token from the page is exchanged for an ID token, then the session
 * is loaded, push is registered and the first screen chosen. Giving up and failing both sign out
 * and lead to another screen, but only giving up stops the running tasks and may drop the refresh
 * token.
 */
#include "owner/signin/sign_in_screen.h"

#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "owner/first_run/first_run_screens.h"
#include "owner/push/fcm_controller.h"
#include "owner/session/scene_helpers.h"
#include "owner/session/session_helpers.h"
#include "server/legacy/quor_processor.h"
#include "server/queue/api_controller.h"
#include "server/rest/session_requests.h"
#include "ui/errors/error_popup.h"
#include "ui/errors/tell_error.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"
#include "ui/web/web_view_ui_plugin.h"

using namespace Util::Utility;
using SignInResult = RiRode::SignIn::SignInResult;

namespace {

constexpr auto tokenMarker = "signin_token=";
constexpr auto statusMarker = "status=";

void letPushFollowTheLanguage()
{
    FCMController &push = FCMController::Instance();
    if (!push.IsChangeLanguage())
        return;
    // The cuid comes from the preferences, as the app's own is set only later, when the session is
    // loaded.
    push.SetSignIn(false, PlayerPref_Manager::GetString("FCMcuid"));
    push.ApplySettings(true);
}

// An answer without a page has no popup of its own.
Task<> tellOfFailedRequest(ApiProc proc)
{
    if (proc->IsCancel()) // By the re-sign-in popup, which has said it all.
        co_return;
    co_await quorAPIController::ProcGeneralErrorDialog(quorAPIController::GetErrorState(proc) ? proc : nullptr);
}

// The status is the one written in the page address. Text that is no number arrives as 0 and gets
// the general dialog.
Task<> tellOfUnavailableService(int status)
{
    if (status == 503)
        co_await tellError(eStringID::QUOR_STR_ERR_SIGN_UP_ERR_503);
    else if (status == 500 || status == 502 || status == 504)
        co_await tellError(eStringID::QUOR_STR_ERR_SIGN_UP_ERR_500_502_504);
    else
        co_await quorAPIController::ProcGeneralErrorDialog(nullptr);
}

} // namespace

void SignIn_SM::awake()
{
    isSignUp = PlayerPref_Manager::GetBool("SignUpMode");
}

void SignIn_SM::start()
{
    letPushFollowTheLanguage();
    // Paired with nativeViewClosed() in removed().
    WebViewUIPlugin::nativeViewOpened();
    BackKeyManager::BackKeySetAction(FirstRun::SCENE_ID_SIGNIN, [this] { WebViewBackKeyAction(); });
    phone().setKeepAwake(true);
    run(SignInCoroutine());
}

void SignIn_SM::update()
{
    domainText = webView->GetTargetWebsiteDomain();
    // Judged from the text just read, so the two can't disagree after the page has moved to
    // another site.
    domainSSL = domainText->startsWith("https://");
}

void SignIn_SM::removed()
{
    WebViewUIPlugin::nativeViewClosed();
}

Task<> SignIn_SM::SignInCoroutine()
{
    webView->LoadingOn(true);
    auto [result, tokens] = co_await signIn->CheckRefreshToken();
    Log::debug("CheckRefreshToken: " + enumName(result));
    if (transitionManager::isLeaving()) // A refused token has asked for a restart.
        co_return;

    // No answer and an empty ID token both mean that the silent way has failed. `result` is only
    // logged.
    if (!tokens || tokens->id_token.isEmpty()) {
        const Secret token = co_await GetSigninToken();
        // The reasons for an empty token have been dealt with inside GetSigninToken(), so what
        // remains is to leave as the back key does.
        if (token.isEmpty()) {
            WebViewBackKeyAction();
            co_return;
        }
        webView->LoadingOn(true);
        if ((co_await signIn->RequestFederatedToken(token)).id_token.isEmpty()) {
            if (!transitionManager::isLeaving())
                OnFailedSignIn();
            co_return;
        }
        // From here on, leaving by the back key also forgets the refresh token, which now belongs
        // to a sign-in the owner broke off.
        m_hasNewToken = true;
    }

    BackKeyManager::SetEnable(true);
    if (co_await signIn->SignInCoroutine(OnFailedSignIn) != SignInResult::Ok)
        co_return;
    // Push waits until the session is loaded, as it needs the owner's cuid.
    FCMController::Instance().SetSignIn(true, app().cuid());
    FCMController::Instance().ApplySettings(true);
    GoToNextScene(Screens::Home);
}

Task<Secret> SignIn_SM::GetSigninToken()
{
    const std::optional<QString> page = co_await RequestWebViewUrl();
    if (!page)
        co_return {};
    CallWebView(*page);
    const bool isInTime = co_await waitForTokenPage();
    // Read before the page is destroyed. Everything after the marker is the token:
    // "x?signin_token=abc" gives "abc", and text without the marker gives an empty one.
    const Secret token(webView->tokenPass.reveal().section(tokenMarker, 1));
    webView->DestroyWebView();
    if (!isInTime)
        co_await GetErrorPopupManager()->Tell(ErrorPopup_Manager::eTimeoutServer);
    co_return token;
}

Task<std::optional<QString>> SignIn_SM::RequestWebViewUrl()
{
    const ApiProc proc = co_await send(quorAPIRequest_PostSigninSession(*isSignUp));
    const auto session = proc->read<quorAPIRequest_PostSigninSession::ResponseBody>();
    if (!session || session->uri.isEmpty()) {
        co_await tellOfFailedRequest(proc);
        co_return std::nullopt;
    }
    // The address can carry a status instead of leading to a page: one that ends in "status=503"
    // gives 503. This has to be asked before the address is judged as a page.
    if (session->uri.contains(statusMarker)) {
        co_await tellOfUnavailableService(session->uri.section(statusMarker, 1, 1).toInt());
        co_return std::nullopt;
    }
    if (const QUrl page(session->uri); !page.scheme().startsWith("http") || !isPermittedAddress(page)) {
        co_await quorAPIController::ProcGeneralErrorDialog(nullptr);
        co_return std::nullopt;
    }
    // Kept only once the address has passed the checks above.
    quorProcessor::SetSsid(session->ssid);
    co_return session->uri;
}

void SignIn_SM::CallWebView(const QString &urlToShow)
{
    // A token left from an earlier page would end waitForTokenPage() at once.
    webView->tokenPass = {};
    webView->CreateWebView();
    webView->Open(urlToShow, webViewRange, true);
}

// The limit is for each load of a page: nobody is thrown out while typing.
Task<bool> SignIn_SM::waitForTokenPage()
{
    const Clock &clock = world().clock();
    const auto hasToken = [this] { return !webView->tokenPass.isEmpty(); };
    while (!hasToken()) {
        // Each round sets a new deadline and locks the back key until the page is loaded. The
        // second wait has no limit and ends when the next page begins to load or the token is
        // there.
        const double deadline = clock.real() + pageLoadLimit;
        BackKeyManager::SetEnable(false);
        co_await until([&] { return webView->IsLoaded() || hasToken() || clock.real() > deadline; });
        BackKeyManager::SetEnable(true);
        // Goes by the state and not by the clock, so a page or token that comes just at the
        // deadline still counts.
        if (!webView->IsLoaded() && !hasToken())
            co_return false;
        co_await until([&] { return !webView->IsLoaded() || hasToken(); });
    }
    co_return true;
}

void SignIn_SM::OnClickSkipButton()
{
    Play_SE(SE::Yes);
    GoToNextScene(Screens::Home);
}

// An older refresh token stays: the server is only slow, or the keyring hasn't told it yet.
void SignIn_SM::WebViewBackKeyAction()
{
    SignOut(m_hasNewToken);
    const bool cameFromLoginCheck = PlayerPref_Manager::GetBool("FirstSignInMode");
    if (cameFromLoginCheck)
        PlayerPref_Manager::DeleteKey("DispLoginCheck");
    // Stopped before the move, so that a late answer can't choose another screen afterwards.
    stopTasks();
    signIn->StopCoroutines();
    GoToNextScene(cameFromLoginCheck ? FirstRun::SCENE_ID_LOGIN_CHECK : Screens::Home);
}

void SignIn_SM::OnFailedSignIn()
{
    // Unlike the back key, this keeps even a refresh token that was won a moment ago.
    SignOut(false);
    GoToNextScene(Screens::Home);
}

void SignIn_SM::GoToNextScene(int nextSceneId)
{
    // Home stands for wherever the owner belongs, which may turn out to be a link's screen or a
    // guidance.
    if (nextSceneId == Screens::Home)
        GoToHomeOrGuidanceScene();
    else
        GoToScene(nextSceneId);
    FirstRun::forgetSignInScreen();
}

#include "moc_sign_in_screen.cpp"
