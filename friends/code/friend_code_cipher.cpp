/*
 * Turns text into AES-128-CBC as Base64 and back, using OpenSSL. Both directions go through aes(),
 * which returns none on any failure; Encrypt turns that into an empty text, while Decrypt passes
 * it on. The short overloads fetch key and vector from the configuration and call the long ones.
 */
#include "friends/code/friend_code_cipher.h"

#include "engine/support/config.h"

#include <QRegularExpression>

#include <openssl/evp.h>

namespace Util::Utility {
namespace {

constexpr auto keySetting = "friendCode.AES_Key";
constexpr auto ivSetting = "friendCode.AES_IV";

// The order matters: OpenSSL takes the value as its direction flag, 0 to decrypt and 1 to encrypt.
enum Direction { Decipher, Encipher };

const uchar *bytes(const QByteArray &data)
{
    return reinterpret_cast<const uchar *>(data.constData());
}

std::optional<QByteArray> aes(Direction direction, const QByteArray &input, const QByteArray &iv, const QByteArray &key)
{
    constexpr int blockSize = 16;
    // OpenSSL gets bare pointers and reads 16 bytes from each, so a shorter text would be read
    // past its end.
    if (iv.size() != blockSize || key.size() != blockSize)
        return std::nullopt;

    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX *)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes: 5 bytes become 16, and 16 become 32. One extra block is
    // therefore enough.
    QByteArray output(input.size() + blockSize, Qt::Uninitialized);
    auto *out = reinterpret_cast<uchar *>(output.data());
    int body = 0, tail = 0;
    // The last step writes behind what the update wrote. When decrypting, it fails on bad padding
    // or an incomplete block, which is how most foreign texts are turned down.
    const bool done = EVP_CipherInit_ex(cipher.get(), EVP_aes_128_cbc(), nullptr, bytes(key), bytes(iv), direction)
                      && EVP_CipherUpdate(cipher.get(), out, &body, bytes(input), int(input.size()))
                      && EVP_CipherFinal_ex(cipher.get(), out + body, &tail);
    return done ? std::optional(output.first(body + tail)) : std::nullopt;
}

} // namespace

QString Encrypt(const QString &text)
{
    return Encrypt(text, Config::text(ivSetting), Config::text(keySetting));
}

QString Encrypt(const QString &text, const QString &iv, const QString &key)
{
    return aes(Encipher, text.toUtf8(), iv.toUtf8(), key.toUtf8()).value_or(QByteArray()).toBase64();
}

std::optional<QString> Decrypt(const QString &text)
{
    return Decrypt(text, Config::text(ivSetting), Config::text(keySetting));
}

std::optional<QString> Decrypt(const QString &cipher, const QString &iv, const QString &key)
{
    // White space is dropped first, so a code broken over several lines still decodes. Any other
    // character outside Base64 gives none.
    const auto decoded = QByteArray::fromBase64Encoding(cipher.simplified().remove(' ').toUtf8(),
                                                        QByteArray::AbortOnBase64DecodingErrors);
    const auto plain = decoded ? aes(Decipher, *decoded, iv.toUtf8(), key.toUtf8()) : std::nullopt;
    if (!plain)
        return std::nullopt;
    static const QRegularExpression lineBreak("[\r\n]");
    return QString::fromUtf8(*plain).section(lineBreak, 0, 0);
}

} // namespace Util::Utility
