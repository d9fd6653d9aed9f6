/*
 * Lets one process run for each data folder, by an exclusive lock on a file there. The process
 * that gets the lock listens on a local socket. Any other sends its link and activation token to
 * that socket and gives up its start once it's answered. Without an answer it tries lock and
 * socket in turn, until the lock is free or the deadline has passed.
 */
#include "app/launcher/single_instance.h"

#include <QDataStream>
#include <QDeadlineTimer>
#include <QDir>
#include <QLocalSocket>
#include <QStandardPaths>
#include <QThread>

#include <sys/file.h>

namespace {

// The first app may be loading, or closing, which takes a busy machine long.
constexpr int patienceMs = 10'000, longestEndMs = 30'000;

// With it Wayland lets a window come to the front. Qt looks for it there.
constexpr auto activationToken = "XDG_ACTIVATION_TOKEN";

// True only after an answer. A link that was merely sent may have reached an app that is closing.
bool handOver(const QString &link, const QString &address)
{
    QLocalSocket firstApp;
    firstApp.connectToServer(address);
    if (!firstApp.waitForConnected(patienceMs))
        return false;
    QDataStream stream(&firstApp);
    stream << link << qgetenv(activationToken);
    return firstApp.waitForReadyRead(patienceMs);
}

} // namespace

bool SingleInstance::begin(const QString &newLink)
{
    link = newLink;
    const QDir folder(QStandardPaths::writableLocation(QStandardPaths::AppDataLocation));
    folder.mkpath(".");
    const QString address = folder.filePath("running_app");
    m_lock.setFileName(folder.filePath("running_app.lock"));
    if (!m_lock.open(QFile::ReadWrite)) {
        qWarning("%s can't be written", qUtf8Printable(folder.path()));
        return true;
    }

    const QDeadlineTimer deadline(longestEndMs);
    // The lock lasts as long as m_lock is open. The kernel drops it when the process dies, so a
    // crash leaves no stale lock behind.
    while (flock(m_lock.handle(), LOCK_EX | LOCK_NB) != 0) {
        if (handOver(link, address))
            return false;
        if (deadline.hasExpired()) {
            qWarning("The app is open already, but doesn't answer");
            return false;
        }
        QThread::msleep(50);
    }
    listen(address);
    return true;
}

void SingleInstance::listen(const QString &address)
{
    QLocalServer::removeServer(address); // Left by an app that was ended.
    m_laterStarts.setSocketOptions(QLocalServer::UserAccessOption);
    QObject::connect(&m_laterStarts, &QLocalServer::newConnection, &m_laterStarts, [this] {
        QLocalSocket *start = m_laterStarts.nextPendingConnection();
        QObject::connect(start, &QLocalSocket::disconnected, start, &QObject::deleteLater);
        const auto receive = [this, start] {
            QDataStream stream(start);
            QString newLink;
            QByteArray token;
            // The message may come in pieces. An incomplete read is rolled back, and the next
            // readyRead starts over with all the bytes.
            stream.startTransaction();
            stream >> newLink >> token;
            if (!stream.commitTransaction())
                return;
            start->write("ok");
            qputenv(activationToken, token);
            link = newLink;
            if (openedAgain)
                openedAgain();
        };
        QObject::connect(start, &QLocalSocket::readyRead, start, receive);
        // What arrived before readyRead was connected isn't announced again, so it's read here.
        receive();
    });
    m_laterStarts.listen(address);
}
