#pragma once

#include "engine/scene/component.h"
#include "engine/support/secret.h"

class PlatformWebView;

// Shows web pages inside a screen, and keeps the state of the page for the screen to poll. It is named
// "webView_Manager", by which the next change of screen finds and ends it.
class quor_WebView : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(QuorWebView)

public:
    static constexpr auto URL_LICENSE_INFO = "lInfo/LicenseInfo.html";

    // Before every Open().
    void CreateWebView() { Init("My mivo/Android"); }
    void Init(const QString &ua);
    // An address of another scheme than http and https names a page that comes with the app, in the phone's language.
    // The view fills `rectTrans`, and shows once the page has finished or failed, or after a minute.
    void Open(const QString &url, QQuickItem *rectTrans, bool cleanCookie = false);
    void Close();
    void DestroyWebView();

    void SetVisible(bool flag);
    // The full loading icon, with input blocked, until the page is there. Without it Open() shows only the ring.
    void LoadingOn(bool onoff);
    // Clears all cookies. The open page ends with them.
    void Clean();
    void EvaluateJavaScript(const QString &js);
    void SetBlankPage(const QString &path) { blankPage = path; }
    bool CanGoBack() const;
    void GoBack();
    // The page is shown, finished or not, and is no error.
    bool IsReadable() const { return isReadable; }

    bool IsOpen() const { return isOpen; }
    bool IsStarted() const { return isStarted; }
    bool IsLoaded() const { return isLoaded; }
    // Of the page in the view, finished or not: its scheme and host.
    QString GetTargetWebsiteDomain() const;
    PlatformWebView *webViewObject() const;

    QString UserAgent;
    QString currentUrl;
    // The encoded address at which the web sign-in ended. The sign-in screen clears it before it opens a page.
    Secret tokenPass;

    static void SetWebViewSize(PlatformWebView *view, QQuickItem *rectTrans);
    // In window pixels from the top left.
    static QRectF GetWebViewRect(const QQuickItem *rectTrans);
    static QString streamingAssetURLForPath(const QString &path);

signals:
    void pageStarted(const QString &address);
    void pageProgressChanged(qreal progress);
    void pageFinished(int status, const QString &address);
    void pageErrorReceived(int code, const QString &message);

private:
    PlatformWebView &CheckObject();
    void onPageStarted(const QString &address);
    void onPageFinished(int status, const QString &address);
    void onPageErrorReceived(int code, const QString &message);
    Task<> answerPage(QString message, bool isQuestion);
    Task<> endWait();
    void showOutcome(bool readable);
    void hideOwnLoadingIcon();

    QPointer<PlatformWebView> m_view;
    TaskHandle m_wait;
    QString blankPage = "about:blank";
    bool isOpen = false;
    bool isStarted = false;
    bool isLoaded = false;
    bool isReadable = false;
    bool isExtLoadingOn = false;
    bool m_showsLoadingIcon = false;
};
