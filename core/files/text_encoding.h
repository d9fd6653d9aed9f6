#pragma once

#include <QString>

namespace Util::Utility {

QString GetSHA256TextString(const QString &text);
// "0.5KB", "1.0MB", in the phone's number format.
QString GetByteString(qint64 num);
// Scheme and host, "https://example.com", without user and password. Empty for a text without "://".
QString GetDomainFromUrl(const QString &url);

void CopyToClipboard(const QString &text);

} // namespace Util::Utility
