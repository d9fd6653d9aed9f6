#include "standin/host/cloud_tokens.h"

#include <QMessageAuthenticationCode>

namespace standin {
namespace {

constexpr auto base64Url = QByteArray::Base64UrlEncoding | QByteArray::OmitTrailingEquals;

QByteArray encoded(const Object &part)
{
    return toText(part).toUtf8().toBase64(base64Url);
}

} // namespace

Tokens::Tokens(QString apiKey, QString clientCredential)
    : m_apiKey(std::move(apiKey)), m_clientCredential(std::move(clientCredential))
{}

QString Tokens::issue(Kind kind, Object claims)
{
    claims.insert("kind", kind);
    claims.insert("serial", m_nextSerial++);
    const QByteArray signedPart = encoded({{"alg", "HS256"}, {"typ", "JWT"}}) + '.' + encoded(claims);
    return QString::fromLatin1(signedPart + '.' + signature(signedPart));
}

QString Tokens::signInToken(const QString &ssid, bool needsActivation)
{
    return issue(SignIn, {{"ssid", ssid}, {"needsActivation", needsActivation}});
}

Object Tokens::credentials(const QString &cuid)
{
    return {{"token_type", "Bearer"},
            {"id_token", issue(Id, {{"sub", cuid}, {"iss", "yux-accounts"}, {"sub_type", "user"}})},
            {"expires_in", 3600},
            {"refresh_token", issue(Refresh, {{"sub", cuid}})}};
}

std::optional<Object> Tokens::read(Kind kind, const QString &token) const
{
    const QList<QByteArray> parts = token.toLatin1().split('.');
    if (parts.size() != 3 || parts[2] != signature(parts[0] + '.' + parts[1]))
        return std::nullopt;
    const Object claims = fromText(QByteArray::fromBase64(parts[1], base64Url)).toObject();
    if (claims["kind"].toInt() != kind || claims["serial"].toInt() < m_validFrom[kind])
        return std::nullopt;
    return claims;
}

QByteArray Tokens::signature(const QByteArray &signedPart) const
{
    return QMessageAuthenticationCode::hash(signedPart, m_clientCredential.toUtf8(), QCryptographicHash::Sha256)
        .toBase64(base64Url);
}

} // namespace standin
