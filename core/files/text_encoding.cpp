/*
 * Turns texts, sizes and addresses into the forms that the app stores, shows or compares, and
 * hands text to the phone's clipboard.
 */
#include "core/files/text_encoding.h"

#include "engine/scene/world.h"

#include <QCryptographicHash>
#include <QRegularExpression>

namespace Util::Utility {

// Hashes the UTF-8 bytes and gives 64 lower-case hex digits.
QString GetSHA256TextString(const QString &text)
{
    return QCryptographicHash::hash(text.toUtf8(), QCryptographicHash::Sha256).toHex();
}

QString GetByteString(qint64 num)
{
    constexpr qint64 KB = 1 << 10, MB = 1 << 20, GB = 1 << 30;
    if (num < 0)
        return "0";
    // The unit is chosen before rounding: 1048575 is still below 1 << 20 and so reads "1024.0KB",
    // not "1.0MB". Sizes under 1 KB are shown as a fraction, 512 as "0.5KB".
    const auto [unit, name] = num < MB ? std::pair{KB, "KB"} : num < GB ? std::pair{MB, "MB"} : std::pair{GB, "GB"};
    QLocale locale = phone().locale();
    // Otherwise that could read "1,024.0KB"; the decimal mark still follows the phone's locale.
    locale.setNumberOptions(QLocale::OmitGroupSeparator);
    return locale.toString(double(num) / double(unit), 'f', 1) + name;
}

QString GetDomainFromUrl(const QString &url)
{
    // A browser ends the host at any of these, so "https://evil?@good" must not read as the good one.
    static const QRegularExpression origin(R"(\A([^/?#]*?://)(?:[^/\\?#]*@)?([^/\\?#]*))");
    const QRegularExpressionMatch parts = origin.match(url);
    // Without a match both parts are empty, so an address with no "://" gives an empty text.
    return parts.captured(1) + parts.captured(2);
}

void CopyToClipboard(const QString &text)
{
    phone().setClipboardText(text);
}

} // namespace Util::Utility
