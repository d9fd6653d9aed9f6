#pragma once

#include "server/queue/declared_request.h"

struct post_federated_token_Data_body {
    Secret token;
    QString issuer;
    QString grant_type;
    Secret ssid;
    JSON_RECORD(token, issuer, grant_type, ssid)
};

struct post_federated_token_Data_response {
    QString token_type;
    Secret id_token;
    int expires_in = 0;
    Secret refresh_token;
    JSON_RECORD(token_type, id_token, expires_in, refresh_token)
};

struct post_activation_Data_body {
    Secret activationCode;
    JSON_RECORD(activationCode)
};

struct post_activation_Data_response {
    QString userId;
    post_federated_token_Data_response credentials;
    JSON_RECORD(userId, credentials)
};

// Exchanges a sign-in token for credentials, or without one the stored refresh token. No `ssid` means the stored one.
class quorAPIRequest_PostFederatedToken : public DeclaredRequest {
public:
    using ResponseBody = post_federated_token_Data_response;

    explicit quorAPIRequest_PostFederatedToken(std::optional<Secret> federatedToken = {},
                                               std::optional<Secret> ssid = {});
    std::optional<QByteArray> Body() const override;

    // What a refusal with "ACCOUNT_NEED_ACTIVATION" brings along; empty when it doesn't.
    static Secret activationCodeIn(const QByteArray &refusal);

private:
    std::optional<Secret> m_federatedToken, m_ssid;
};

API_REQUEST(
    quorAPIRequest_PostActivation, post_activation_Data_response, (Secret activationCode),
    Post(QUOR_ACCOUNTS_YUX_SERVER, "/activation").headers(Accounts).json(post_activation_Data_body{activationCode}));
