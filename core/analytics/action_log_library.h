#pragma once

#include <QFile>
#include <QJsonArray>

// The maker's action-log library, reached by method name as on the phone. The desktop has no service to upload to,
// so it writes this run's calls to a file, one JSON array a line.
class ActionLogLibrary {
public:
    static QString journalPath();

    void call(const QString &method, QJsonArray arguments = {});

    // Set by the library when its service has refused the token.
    bool wantsNewToken = false;

private:
    QFile m_journal;
};
