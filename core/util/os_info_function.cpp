/*
 * Cuts a name and a dotted version out of the phone's description with a single pattern, on which
 * the iOS check and the version numbers build. Version texts pass through one strict parser, which
 * the comparison shares.
 */
#include "core/util/os_info_function.h"

#include "engine/scene/world.h"

#include <QRegularExpression>
#include <QVersionNumber>

namespace Util::OSInfoFunction {

namespace {

std::optional<QVersionNumber> versionIn(const QString &text)
{
    qsizetype end = 0;
    const QVersionNumber version = QVersionNumber::fromString(text, &end);
    // Text left over after the digits makes it no version: "13.x" stops at 2 of 4 characters.
    return version.isNull() || end < text.size() ? std::nullopt : std::optional(version);
}

std::optional<int> versionPart(int index)
{
    const auto version = versionIn(getOSInfo().value_or(OSInfo()).os_version);
    return version ? std::optional(version->segmentAt(index)) : std::nullopt;
}

} // namespace

std::optional<OSInfo> getOSInfo()
{
    // The name may hold neither a slash nor a digit, so "Android OS / API-33" doesn't match
    // instead of giving version 33.
    static const QRegularExpression nameAndVersion(R"(^([^/\d]*?)\s*(\d+(\.\d+)*))");
    const QRegularExpressionMatch match = nameAndVersion.match(phone().operatingSystem());
    if (!match.hasMatch())
        return std::nullopt;
    return OSInfo{match.captured(1), match.captured(2)};
}

bool isIos()
{
    return getOSInfo().value_or(OSInfo()).os_name.contains(QRegularExpression("iOS|iPhone OS|OS X iPhone"));
}

std::optional<int> getOSMajorVersion()
{
    return versionPart(0);
}

std::optional<int> getOSMinorVersion()
{
    return versionPart(1);
}

bool isNewerOS(const QString &currentOSVersion, const QString &targetOSVersion)
{
    const auto current = versionIn(currentOSVersion);
    const auto target = versionIn(targetOSVersion);
    // Normalizing drops trailing zeros; without it 13 would count as older than 13.0.
    return current && target && current->normalized() >= target->normalized();
}

} // namespace Util::OSInfoFunction
