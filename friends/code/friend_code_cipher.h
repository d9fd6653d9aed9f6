#pragma once

#include <QString>

#include <optional>

// The text of a friend code: AES-128-CBC, as Base64. One phone reads what another shows, so key and vector are the
// same everywhere: "friendCode" in the configuration. Each is a text of 16 bytes.
namespace Util::Utility {

// Empty with a key or vector of another length.
QString Encrypt(const QString &text);
QString Encrypt(const QString &text, const QString &iv, const QString &key);

// The first line of the plain text.
std::optional<QString> Decrypt(const QString &text);
std::optional<QString> Decrypt(const QString &cipher, const QString &iv, const QString &key);

} // namespace Util::Utility
