#pragma once

#include <QObject>

#include <memory>
#include <vector>

// The cookies and site data that all web views share, kept across runs: shared<WebProfile>().
class WebProfile : public QObject {
    Q_OBJECT

public:
    // Starts the web engine, which nothing else does.
    QObject *engineProfile();

    // The engine deletes cookies in its own time, and only once it runs. So the profile's folder is given up for a
    // new one, which holds from the next request on and needs no engine.
    void clearCookies();
    // For the sign-out. Up to Android 13 this only leaves a note for the next web view.
    void clearCookiesNowOrLater();
    void clearCookiesIfNoted();

signals:
    void replaced();

private:
    std::unique_ptr<QObject> m_current;
    std::vector<std::unique_ptr<QObject>> m_retired; // A profile must outlive its pages.
};
