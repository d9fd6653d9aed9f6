/*
 * Builds the body of the token exchange and digs the activation code out of its refusal. Whether a
 * token was given to the constructor decides the grant type, and what wasn't given is taken from
 * the shared session when Body() runs, not when the request is made.
 */
#include "server/tokens/token_requests.h"

#include "engine/scene/world.h"

quorAPIRequest_PostFederatedToken::quorAPIRequest_PostFederatedToken(std::optional<Secret> federatedToken,
                                                                     std::optional<Secret> ssid)
    : DeclaredRequest(Post(QUOR_ACCOUNTS_YUX_SERVER, "/federated_token").headers(Accounts)),
      m_federatedToken(std::move(federatedToken)),
      m_ssid(std::move(ssid))
{}

std::optional<QByteArray> quorAPIRequest_PostFederatedToken::Body() const
{
    using namespace quorAPIConst;
    const auto &session = shared<quorAPIParam>();
    const auto orEmpty = [](const Secret &secret) { return secret.isEmpty() ? Secret("") : secret; }; // Never null.
    return Json::write(post_federated_token_Data_body{
        .token = orEmpty(m_federatedToken.value_or(session.refreshToken)),
        .issuer = FEDERATED_ISSURE,
        .grant_type = m_federatedToken ? FEDERATED_GRANT_TYPE_SIGNIN : FEDERATED_GRANT_TYPE_REFRESH,
        .ssid = orEmpty(m_ssid.value_or(session.ssid)),
    });
}

Secret quorAPIRequest_PostFederatedToken::activationCodeIn(const QByteArray &refusal)
{
    // A refusal that isn't JSON gives an empty code, which the token manager takes as a final
    // refusal.
    return Secret(Json::read(refusal).value_or(Json::Value())["errorData"]["activationCode"].toString());
}
