#pragma once

#include "core/json/json.h"
#include "friends/code/friend_code_cipher.h"

// What a robot's QR code says.
struct QRCodeBody {
    QString cdid, key;
    JSON_RECORD(cdid, key)

    QString toCode() const { return Util::Utility::Encrypt(Util::ShrinkJson::ToJson(*this)); }

    // Nothing for any text that is no such code.
    static std::optional<QRCodeBody> fromCode(const QString &text)
    {
        const auto body = Util::ShrinkJson::ToObject<QRCodeBody>(Util::Utility::Decrypt(text).value_or(""));
        return body && !body->cdid.isNull() && !body->key.isNull() ? body : std::nullopt;
    }
};
