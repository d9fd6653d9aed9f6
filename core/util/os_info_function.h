#pragma once

#include <QString>

#include <optional>

// The phone's operating system, read from its own description: "Android OS 13 / API-33 (...)".
namespace Util::OSInfoFunction {

struct OSInfo {
    QString os_name;    // "Android OS"
    QString os_version; // "13", "7.1.2"
};

// Nothing when the description names no version.
std::optional<OSInfo> getOSInfo();
bool isIos();
std::optional<int> getOSMajorVersion();
std::optional<int> getOSMinorVersion();

// Whether the current version is the target or later; a missing part counts as 0. False when either is no version.
bool isNewerOS(const QString &currentOSVersion, const QString &targetOSVersion);

} // namespace Util::OSInfoFunction
