#pragma once

#include <QRegularExpression>
#include <QVersionNumber>

#include <optional>

// The two to four numbers of a version, which compare as a list: 1.9 < 1.10 < 1.10.0. Nothing for any other text.
inline std::optional<QList<int>> dottedVersion(const QString &text)
{
    static const QRegularExpression form(R"(\A\d{1,9}(\.\d{1,9}){1,3}\z)");
    return text.contains(form) ? std::optional(QVersionNumber::fromString(text).segments()) : std::nullopt;
}
