/*
 * Loads pages into one platform web view and turns that view's signals into flags that a screen
 * can poll. Init() finds or spawns the view and wires its signals, so it has to come before
 * Open(), which resets the flags and starts the load. A finish or error signal ends in
 * showOutcome(), which makes the view visible and takes the loading icon away. A timed wait,
 * restarted with each page start, steps in for a page that does not finish. Close() keeps the view
 * for another Open(), while DestroyWebView() gives it up.
 */
#include "ui/web/web_view.h"

#include "core/files/text_encoding.h"
#include "core/region/web_pages.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "ui/guidance/confirm_open_url.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/dialog_managers.h"
#include "ui/web/platform_web_view.h"
#include "ui/web/web_profile.h"

namespace {

constexpr auto viewName = "quor_webViewObject";

// What follows may be a token.
QString forLog(const QString &address)
{
    return QUrl(address).toString(QUrl::RemoveUserInfo | QUrl::RemoveQuery | QUrl::RemoveFragment);
}

// Serves as the view's mayShow hook. It is no mere query: a blocked address is handed to
// openWebPage() before the answer false.
bool staysInView(const QString &address)
{
    const bool isBlocked = URL::IsBlackList(address);
    if (isBlocked)
        openWebPage(address);
    return !isBlocked;
}

QString packagedPage(const QString &path)
{
    // Languages other than Japanese share one folder, so a French phone gets
    // "en/lInfo/LicenseInfo.html" for "lInfo/LicenseInfo.html".
    const QString folder = phone().locale().language() == QLocale::Japanese ? "jp" : "en";
    const QString address = quor_WebView::streamingAssetURLForPath(folder + '/' + path);
    Log::info("ShowWebView lang=" + folder);
    Log::info("ShowWebView url=" + forLog(address));
    return address;
}

} // namespace

void quor_WebView::Init(const QString &ua)
{
    PlatformWebView &view = CheckObject();
    UserAgent = ua;
    view.setUserAgent(ua);
    view.mayShow = staysInView;
    // The view may still be wired from an earlier Init(), and without this each signal would then
    // arrive twice.
    view.disconnect(this);
    connect(&view, &PlatformWebView::pageStarted, this, &quor_WebView::onPageStarted);
    connect(&view, &PlatformWebView::pageProgressChanged, this, &quor_WebView::pageProgressChanged);
    connect(&view, &PlatformWebView::pageFinished, this, &quor_WebView::onPageFinished);
    connect(&view, &PlatformWebView::pageErrorReceived, this, &quor_WebView::onPageErrorReceived);
    connect(&view, &PlatformWebView::pageAsks, this,
            [this](const QString &message, bool isQuestion) { run(answerPage(message, isQuestion)); });
    shared<WebProfile>().clearCookiesIfNoted();
}

void quor_WebView::Open(const QString &url, QQuickItem *rectTrans, bool cleanCookie)
{
    isOpen = true;
    isLoaded = isReadable = false; // Or a screen that polls would take the last page for this one.
    // Marks the icon as this view's to hide, even if LoadingOn() has put up the full one and the
    // ring is left out.
    m_showsLoadingIcon = true;
    if (!isExtLoadingOn)
        Util::Utility::ShowLoadingIconRingOnly(false);
    PlatformWebView &view = CheckObject();
    // Before the load, so that its first request already goes out without the old cookies.
    if (cleanCookie)
        Clean();
    if (rectTrans)
        SetWebViewSize(&view, rectTrans);
    const QString scheme = QUrl(url).scheme();
    view.load(scheme == "https" || scheme == "http" ? url : packagedPage(url));
}

// A page that lacks only some picture is shown as it is.
Task<> quor_WebView::endWait()
{
    constexpr double patience = 60;
    co_await seconds(patience);
    // During the wait the view may have been destroyed, closed or filled, and then there is
    // nothing left to end.
    if (!m_view || !isOpen || !m_view->isLoading)
        co_return;
    // With some progress the page is shown as readable although isLoaded stays false. At zero the
    // view gives up instead.
    if (m_view->progress > 0)
        showOutcome(true);
    else
        m_view->giveUp();
}

void quor_WebView::Close()
{
    // isOpen falls before the blank page loads, so that page's signals neither show the view nor
    // set a token. A second Close() loads nothing.
    const bool hasPage = std::exchange(isOpen, false) && m_view;
    SetVisible(false);
    hideOwnLoadingIcon();
    if (hasPage)
        m_view->load(blankPage);
}

void quor_WebView::DestroyWebView()
{
    m_wait.stop();
    hideOwnLoadingIcon();
    // The member is emptied first, so webViewObject() is null at once and nothing called during
    // the teardown reaches the old view.
    if (PlatformWebView *view = std::exchange(m_view, nullptr)) {
        view->dropPage();
        SceneObject::setActive(view, false);
        world().destroy(view);
    }
}

void quor_WebView::SetVisible(bool flag)
{
    SceneObject::setShown(m_view, flag);
}

void quor_WebView::LoadingOn(bool onoff)
{
    // One flag tells Open() to leave out the ring, the other tells hideOwnLoadingIcon() that there
    // is something to hide.
    isExtLoadingOn = m_showsLoadingIcon = onoff;
    if (onoff)
        Util::Utility::ShowLoadingIcon(true);
    else
        Util::Utility::HideLoadingIcon(false);
}

// Hiding it lifts the input block too, which is somebody else's unless the page is what is waited for.
void quor_WebView::hideOwnLoadingIcon()
{
    if (m_showsLoadingIcon)
        LoadingOn(false);
}

void quor_WebView::Clean()
{
    shared<WebProfile>().clearCookies();
}

void quor_WebView::EvaluateJavaScript(const QString &js)
{
    if (m_view)
        m_view->evaluateJavaScript(js);
}

bool quor_WebView::CanGoBack() const
{
    return m_view && m_view->canGoBack;
}

void quor_WebView::GoBack()
{
    if (m_view)
        m_view->goBack();
}

QString quor_WebView::GetTargetWebsiteDomain() const
{
    // Goes by shownAddress because currentUrl changes only when a page finishes, and would name
    // the previous page until then.
    return m_view ? Util::Utility::GetDomainFromUrl(*m_view->shownAddress) : QString();
}

PlatformWebView *quor_WebView::webViewObject() const
{
    return m_view;
}

void quor_WebView::SetWebViewSize(PlatformWebView *view, QQuickItem *rectTrans)
{
    SceneTree::reparent(view, rectTrans);
}

QRectF quor_WebView::GetWebViewRect(const QQuickItem *rectTrans)
{
    return rectTrans->mapRectToScene(rectTrans->boundingRect());
}

QString quor_WebView::streamingAssetURLForPath(const QString &path)
{
    return PlatformWebView::packagedFiles + path;
}

PlatformWebView &quor_WebView::CheckObject()
{
    // A view that already exists under this name is taken over. The QPointer empties itself when
    // the view is deleted, and the search then runs again.
    if (!m_view)
        m_view = world().find<PlatformWebView>(viewName);
    if (!m_view)
        m_view = world().spawn<PlatformWebView>("WebPage");
    return *m_view;
}

void quor_WebView::onPageStarted(const QString &address)
{
    Log::debug("WebView: started " + forLog(address));
    isStarted = true;
    isLoaded = isReadable = false;
    // A redirect or a followed link gets a full minute of its own, and the wait for the page
    // before can't cut it short.
    m_wait.stop();
    m_wait = run(endWait());
    emit pageStarted(address);
}

void quor_WebView::onPageFinished(int status, const QString &address)
{
    Log::debug(QString("WebView: finished %1 with status %2").arg(forLog(address), QString::number(status)));
    isStarted = false;
    isLoaded = true;
    currentUrl = address;
    // Keeps the whole address, still encoded, and not just the token. A page that finishes after
    // Close() is ignored.
    if (isOpen && address.startsWith(URL::SIGNIN_REDIRECT_URL) && address.contains("signin_token="))
        tokenPass = Secret(address);
    // A 404 counts as loaded and is shown, but is not readable; 399 still is. The fields are set
    // before the signal, so listeners see the new state.
    showOutcome(status < 400);
    emit pageFinished(status, address);
}

void quor_WebView::onPageErrorReceived(int code, const QString &message)
{
    Log::debug(QString("WebView: error %1 %2").arg(code).arg(message));
    showOutcome(false);
    emit pageErrorReceived(code, message);
}

// Under the page's domain, so that its words can't pass for the app's.
Task<> quor_WebView::answerPage(QString message, bool isQuestion)
{
    constexpr int longestMessage = 400;
    // The view can go away while the dialog is up, so the answer goes to the one that asked or to
    // none.
    const QPointer asker = m_view;
    const Dialog dialog{.title = GetTargetWebsiteDomain(), .desc = message.left(longestMessage)};
    SimplePopupSquareManager &popup = SimplePopupSquareManager::Instance();
    const bool isYes = co_await (isQuestion ? popup.Ask(dialog) : popup.Tell(dialog));
    if (asker)
        asker->answerDialog(isYes);
}

void quor_WebView::showOutcome(bool readable)
{
    isReadable = readable;
    if (!isOpen) // The blank page of a closed view.
        return;
    SetVisible(true);
    hideOwnLoadingIcon();
}

#include "moc_web_view.cpp"
