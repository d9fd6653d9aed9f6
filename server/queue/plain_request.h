#pragma once

#include "engine/tasks/task.h"

#include <QByteArray>
#include <QString>

struct PlainAnswer {
    qint64 status = 0;
    QByteArray body;
    QString error;
    bool timedOut = false;

    bool failed() const { return status != 200 || !error.isEmpty(); }
};

// One exchange past the queue, without the app's headers and without a body. A time-out of 0 is none.
Task<PlainAnswer> plainRequest(QString method, QString url, double timeoutSeconds);
