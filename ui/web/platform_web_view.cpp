/*
 * Drives a web engine object, made in QML, by calling its methods by name, and turns its reports
 * into view state and signals. load() notes the wanted address and marks the load as the app's own
 * until it finishes or fails; mayNavigate() and addressChanged() depend on that mark. Packaged
 * addresses are swapped for built-in ones on the way to the engine and back again on the way out.
 * When the profile is replaced the page is dropped, and the next load() makes a new engine.
 */
#include "ui/web/platform_web_view.h"

#include "engine/scene/world.h"
#include "ui/web/web_profile.h"

namespace {

constexpr auto builtInPages = "qrc:/Mivo/Ui/web/pages/";
// A page that asks without end would keep the owner from the close button.
constexpr int mostDialogsOfAPage = 10;

// A page in the first folder becomes the page of the same name in the second; an address without
// the prefix comes back unchanged.
QString withPrefixSwapped(const QString &address, const QString &from, const QString &to)
{
    return address.startsWith(from) ? to + address.sliced(from.size()) : address;
}

QString addressOf(const QUrl &engineUrl)
{
    return withPrefixSwapped(engineUrl.toString(QUrl::FullyEncoded), builtInPages, PlatformWebView::packagedFiles);
}

} // namespace

PlatformWebView::PlatformWebView(QQuickItem *parent) : QQuickItem(parent)
{
    connect(&shared<WebProfile>(), &WebProfile::replaced, this, &PlatformWebView::dropPage);
}

void PlatformWebView::load(const QString &address)
{
    QObject *profile = shared<WebProfile>().engineProfile();
    // Set before the engine is made, so that its first request already carries it.
    if (profile && !m_userAgent.isEmpty())
        profile->setProperty("httpUserAgent", m_userAgent);
    if (profile && !m_engine) {
        const QVariantMap fields{{"view", QVariant::fromValue(this)}, {"profile", QVariant::fromValue(profile)}};
        m_engine = world().spawn("WebEnginePage", this, fields);
    }
    if (!m_engine)
        return loadFailed(0, "There is no web engine");

    m_wanted = address.isEmpty() ? "about:blank" : address;
    // Set before the call, because the engine may ask mayNavigate() while it is still running.
    m_awaitsStart = m_isOwnLoad = true;
    shownAddress = QString();
    setLoading(true);
    QMetaObject::invokeMethod(m_engine, "load", Q_ARG(QUrl, withPrefixSwapped(m_wanted, packagedFiles, builtInPages)));
}

void PlatformWebView::goBack()
{
    if (canGoBack)
        QMetaObject::invokeMethod(m_engine, "goBack");
}

void PlatformWebView::answerDialog(bool isYes)
{
    QMetaObject::invokeMethod(m_engine, "answerDialog", Q_ARG(bool, isYes));
}

void PlatformWebView::evaluateJavaScript(const QString &script)
{
    QMetaObject::invokeMethod(m_engine, "evaluate", Q_ARG(QString, script));
}

void PlatformWebView::dropPage()
{
    // The pointer is emptied and the signals of the engine's children are blocked first, so that
    // late reports of the old page don't pass for events of the next one.
    if (QObject *engine = std::exchange(m_engine, nullptr)) {
        for (QObject *part : engine->children())
            part->blockSignals(true);
        SceneObject::setActive(engine, false);
        world().destroy(engine);
    }
    m_shown = QUrl("about:blank");
    shownAddress = QString();
    canGoBack = false;
    setLoading(false);
}

void PlatformWebView::giveUp()
{
    // Dropped before the failure is reported, so a handler that loads again gets a fresh engine
    // and isn't undone by the drop.
    dropPage();
    loadFailed(0, "The page doesn't come");
}

bool PlatformWebView::mayNavigate(const QUrl &address, bool isMainFrame)
{
    if (address.scheme() == "qrc" || address.isLocalFile()) { // Only the app and its own pages lead to these.
        // During the app's own load just the wanted address passes; afterwards a packaged page may
        // lead to another, while a page from the web may not.
        const bool isAskedFromWithin =
            m_isOwnLoad ? m_wanted == addressOf(address) : shownAddress->startsWith(packagedFiles);
        return isAskedFromWithin && address.toString().startsWith(builtInPages);
    }
    // Frames within a page aren't put to mayShow, and without a mayShow every other address
    // passes.
    return !isMainFrame || !mayShow || mayShow(addressOf(address));
}

// The engine names a page that the app asked for at once, and one that a page asked for when it has replaced that page.
void PlatformWebView::addressChanged(const QUrl &address)
{
    // The early name is ignored, so shownAddress stays empty until loadFinished() fills it.
    if (m_isOwnLoad)
        return;
    m_shown = address;
    shownAddress = addressOf(address);
}

void PlatformWebView::loadStarted(const QUrl &address)
{
    // Also set for a page reached by a link, so that retry() loads that one and not the page the
    // app first asked for.
    m_wanted = addressOf(address);
    m_awaitsStart = false;
    hasFailed = false;
    progress = 0;
    setLoading(true);
    emit pageStarted(m_wanted);
}

void PlatformWebView::loadProgressed(qreal share)
{
    progress = share;
    emit pageProgressChanged(share);
}

void PlatformWebView::loadFinished(int status, const QUrl &address)
{
    m_shown = address;
    m_isOwnLoad = false;
    m_dialogs = 0;
    shownAddress = addressOf(address);
    setLoading(false);
    emit pageFinished(status, addressOf(address));
}

void PlatformWebView::loadFailed(int code, const QString &message)
{
    hasFailed = true;
    m_isOwnLoad = false;
    setLoading(false);
    emit pageErrorReceived(code, message);
}

void PlatformWebView::loadStopped()
{
    // If load() is called for a second page while the first is loading, the first one's stop
    // arrives before the second has started and is ignored. A stop after the start ends the
    // loading with status 0 and the page shown before.
    if (!m_awaitsStart) // Otherwise it is the page that load() has overtaken.
        loadFinished(0, m_shown);
}

// There is only the one window.
void PlatformWebView::openWindow(const QUrl &address)
{
    if (address.scheme() == "https" || address.scheme() == "http")
        load(addressOf(address));
}

void PlatformWebView::openDialog(const QString &message, bool isQuestion)
{
    // The eleventh dialog since the last finished load is answered with no, unseen. It can't just
    // be ignored, as the page waits for an answer.
    if (++m_dialogs > mostDialogsOfAPage)
        answerDialog(false);
    else
        emit pageAsks(message, isQuestion);
}

void PlatformWebView::setLoading(bool loading)
{
    isLoading = loading;
    // m_work exists just while a page loads. A load that overtakes another keeps the same one
    // instead of ending it and beginning again.
    if (!loading)
        m_work.reset();
    else if (!m_work)
        m_work.emplace();
}

#include "moc_platform_web_view.cpp"
