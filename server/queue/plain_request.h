#pragma once

#include "engine/tasks/task.h"
#include "server/queue/http_client.h"

struct PlainAnswer : HttpAnswer {
    bool timedOut = false;

    QByteArray bytes() const { return body.value_or(QByteArray()); }
    bool failed() const { return status != 200 || !error.isEmpty(); }
};

// One exchange past the queue, without the app's headers and without a body. The time-out is in real time; 0 is none.
Task<PlainAnswer> plainRequest(QString method, QString url, double timeoutSeconds,
                               qint64 mostBytes = HttpExchange::largestAnswer);
