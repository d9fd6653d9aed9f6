#pragma once

#include <QFile>
#include <QLocalServer>

#include <functional>

// One app for each data folder. A later start hands over what it was opened with, and ends.
class SingleInstance {
public:
    // False when another app has the folder, and has the link by now.
    bool begin(const QString &newLink);
    // Whoever starts the app from now on gets a new one, as soon as this one has ended.
    void end() { m_laterStarts.close(); }

    QString link; // What the app was last opened with; may be empty.
    std::function<void()> openedAgain;

private:
    void listen(const QString &address);

    QFile m_lock;
    QLocalServer m_laterStarts;
};
