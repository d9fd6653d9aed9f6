#pragma once

#include <QString>

// Four numbers from 0 to 255, without leading zeros.
namespace IPAddressValidator {

bool IsValidIPv4Address(const QString &input);
// What may stand in the field on the way to one.
bool IsValidPartialIPv4Adderss(const QString &input);
// For InputField::onValidateInput.
QChar OnValidateInput(const QString &text, int charIndex, QChar addedChar);

} // namespace IPAddressValidator
