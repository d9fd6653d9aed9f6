#pragma once

#include "engine/scene/world.h"
#include "server/queue/api_proc.h"
#include "server/tokens/token_requests.h"

// Keeps the session alive: the only one that spends a sign-in or refresh token.
class quorAPITokenManager : public Service<quorAPITokenManager> {
public:
    enum QUOR_TOKEN_STATE { STABLE, UPDATING, ERROR };
    static constexpr double UPDATE_CHECK_TIMER = 1;
    // How long a token that is called invalid, or the server that is silent, gets another chance.
    static constexpr double TIMEOUT = 30;
    static constexpr double UNNOTICED_WAIT = 3;

    // Signs in with the token, or without one refreshes. Dropped while another update runs.
    // When the session can't be kept, the owner is told so and signed out. Only a refused refresh token is forgotten.
    void RequestUpdateToken(std::optional<Secret> signinToken = {}, std::optional<Secret> ssid = {});
    void RequestUpdateTokenFromPlugin() { RequestUpdateToken(); }
    // The same, and waits. True when that update, or the one that was running, brought new credentials.
    Task<bool> updateToken(std::optional<Secret> signinToken = {}, std::optional<Secret> ssid = {});

    QUOR_TOKEN_STATE tokenState() const { return m_state; }
    bool isTokenUpdating() const { return m_state == UPDATING; }
    // Real time of the last successful update; 0 before the first.
    double GetTokenUpdateTime() const { return m_updateTime; }
    bool IsEnableFederatedToken() const;
    bool IsEnableRefreshToken() const;
    post_federated_token_Data_response GetPostFederatedTokenResponse() const;

    // Makes these the session's credentials, also for the next start. A sign-in also says who the user is.
    void takeCredentials(const post_federated_token_Data_response &credentials, bool isSignIn);

    // The claims of a JWT; nothing for what isn't one.
    static std::optional<Json::Object> GetTokenPayload(const Secret &idToken);
    static QString AlignLength(const QString &base64);

    QString sub, iss, sub_type;

protected:
    void update() override;

private:
    enum class Outcome { Updated, Cancelled, Refused, Unreachable };

    Task<> UpdateTokenCore(std::optional<Secret> signinToken, std::optional<Secret> ssid);
    Task<> showLongWait();
    Task<Outcome> exchangeToken(quorAPIRequest_PostFederatedToken request, bool isSignIn);
    Task<Outcome> activate(Secret code, bool isSignIn);
    template <class Request> Task<ApiProc> sendAhead(Request request);
    bool isCancelled() const;

    QUOR_TOKEN_STATE m_state = STABLE;
    double m_updateTime = 0;
    double m_lastCheck = 0;
    int m_expiresIn = 0;
    int m_updates = 0;
    int m_timesCancelledBefore = 0;
};
