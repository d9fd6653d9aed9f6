#pragma once

#include "engine/scene/fields.h"
#include "engine/tasks/outside_work.h"

#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

// What the app needs of an embedded browser. WebPage.qml is its look, with progress and error; the engine behind it
// is made when the first page is loaded. Addresses are in their encoded form.
class PlatformWebView : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(bool, isLoading, false)
    VIEW_STATE(qreal, progress, 0)
    VIEW_STATE(bool, hasFailed, false)
    VIEW_STATE(bool, canGoBack, false)
    // Whose page is in the view, finished or not. Empty while that isn't certain.
    VIEW_STATE(QString, shownAddress, {})

public:
    static constexpr auto packagedFiles = "file:///android_asset/";

    explicit PlatformWebView(QQuickItem *parent = nullptr);

    void setUserAgent(const QString &userAgent) { m_userAgent = userAgent; }
    void load(const QString &address);
    Q_INVOKABLE void retry() { load(m_wanted); }
    void goBack();
    void evaluateJavaScript(const QString &script);
    void answerDialog(bool isYes);
    // Ends the page at once, without any further event.
    void dropPage();
    // The same for a page that doesn't come, which then counts as failed.
    void giveUp();

    // Asked before every page. A refused one has started all the same, and then the one that stays finishes again.
    std::function<bool(const QString &address)> mayShow;

    // For the engine.
    Q_INVOKABLE bool mayNavigate(const QUrl &address, bool isMainFrame);
    Q_INVOKABLE void addressChanged(const QUrl &address);
    Q_INVOKABLE void loadStarted(const QUrl &address);
    Q_INVOKABLE void loadProgressed(qreal share);
    Q_INVOKABLE void loadFinished(int status, const QUrl &address);
    Q_INVOKABLE void loadFailed(int code, const QString &message);
    Q_INVOKABLE void loadStopped();
    Q_INVOKABLE void historyChanged(bool hasEarlierPage) { canGoBack = hasEarlierPage; }
    Q_INVOKABLE void openWindow(const QUrl &address);
    Q_INVOKABLE void openDialog(const QString &message, bool isQuestion);

signals:
    void pageStarted(const QString &address);
    void pageProgressChanged(qreal progress);
    // Whatever the server's status.
    void pageFinished(int status, const QString &address);
    // No answer came.
    void pageErrorReceived(int code, const QString &message);
    // The page waits for answerDialog().
    void pageAsks(const QString &message, bool isQuestion);

private:
    void setLoading(bool loading);

    QPointer<QObject> m_engine;
    QString m_userAgent;
    QString m_wanted;
    QUrl m_shown{"about:blank"};
    bool m_awaitsStart = false;
    bool m_isOwnLoad = false;
    int m_dialogs = 0;
    std::optional<OutsideWork> m_work;
};
