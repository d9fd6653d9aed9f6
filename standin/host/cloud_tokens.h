#pragma once

#include "standin/host/cloud_data.h"

namespace standin {

// Every token is a signed JWT that says all there is to know about it, so it outlives the cloud that issued it.
class Tokens {
public:
    enum Kind { SignIn, Activation, Id, Refresh, Server };

    Tokens(QString apiKey, QString clientCredential);

    QString apiKey() const { return m_apiKey; }
    QString clientAuthorization() const { return "Basic " + m_clientCredential.toUtf8().toBase64(); }

    QString issue(Kind kind, Object claims = {});
    // What the sign-in page ends with.
    QString signInToken(const QString &ssid = {}, bool needsActivation = false);
    // {token_type, id_token, expires_in, refresh_token}
    Object credentials(const QString &cuid);
    // The claims of a token that is genuine, of that kind and not expired.
    std::optional<Object> read(Kind kind, const QString &token) const;

    // Ends all tokens of a kind issued so far: `Id` forces a refresh, `Refresh` makes that fail.
    void expire(Kind kind) { m_validFrom[kind] = m_nextSerial; }

private:
    QByteArray signature(const QByteArray &signedPart) const;

    QString m_apiKey;
    QString m_clientCredential;
    int m_nextSerial = 1;
    QMap<Kind, int> m_validFrom;
};

} // namespace standin
