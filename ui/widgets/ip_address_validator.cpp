/*
 * Both patterns repeat one octet pattern, and OnValidateInput() tests the text as it would be with
 * the new character in it.
 */
#include "ui/widgets/ip_address_validator.h"

#include <QRegularExpression>

namespace IPAddressValidator {
namespace {

const QString octet = "([1-9]?[0-9]|1[0-9]{2}|2[0-4][0-9]|25[0-5])";
const QRegularExpression IPv4AddressRegex(QString(R"(\A(%1\.){3}%1\z)").arg(octet));
// The last number may be missing, so "192.168." passes, while "256" and "1..2" fail.
const QRegularExpression PartialIPv4AddressRegex(QString(R"(\A(%1\.){0,3}%1?\z)").arg(octet));

} // namespace

bool IsValidIPv4Address(const QString &input)
{
    return IPv4AddressRegex.match(input).hasMatch();
}

bool IsValidPartialIPv4Adderss(const QString &input)
{
    return PartialIPv4AddressRegex.match(input).hasMatch();
}

QChar OnValidateInput(const QString &text, int charIndex, QChar addedChar)
{
    // A 6 typed after "25" would make "256", so it gives a null QChar.
    return IsValidPartialIPv4Adderss(QString(text).insert(charIndex, addedChar)) ? addedChar : QChar();
}

} // namespace IPAddressValidator
