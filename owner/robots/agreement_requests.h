#pragma once

#include "engine/tasks/task.h"

// The versions of the user agreement. None of these shows a popup: the caller decides.
namespace Util::Utility {

struct EulaVersion {
    qint64 statusCode = 0;
    std::optional<QString> version; // None after any failure, and for an owner who has never agreed.
    bool timedOut = false;
};

Task<EulaVersion> RequestGetLatestEulaVersion();
// The one that the signed-in owner has accepted.
Task<EulaVersion> RequestGetEulaAgreement();
// Gives the status code.
Task<qint64> RequestPostEulaAgreement(QString agreeEulaVersion);

} // namespace Util::Utility
