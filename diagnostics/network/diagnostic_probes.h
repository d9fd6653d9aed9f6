#pragma once

#include "core/texts/string_id.h"
#include "engine/tasks/task.h"

#include <span>

// One row of the diagnosis.
struct NetworkDiagnosticData {
    enum DispType { Title, Space, Content, ContentSub };
    // Whether the service answered. It shows nothing, and tries only once.
    using Probe = Task<bool> (*)();

    static std::span<const NetworkDiagnosticData> all();

    DispType dispType;
    eStringID TitleTextKey;
    Probe DiagnosticProc = nullptr; // Headings and spacers have none.
    bool showOnlyWhenSigningIn = false;
};

// Two probes that no row uses at present.
Task<bool> ChargeDiagnosticProc();
Task<bool> DomainDiagnosticProc(QString address);

// Whether a status means that the service didn't answer. Most refusals are answers.
constexpr bool IsErrorCode(qint64 code)
{
    return code == 0 || code == 404 || code == 408 || (code >= 500 && code <= 599);
}
