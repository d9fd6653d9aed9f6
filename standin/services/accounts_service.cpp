/*
 * Trades one kind of token for the next: a sign-in or refresh token for the owner's credentials,
 * and a client's form for a server token. An account that still needs activation gets an
 * activation code instead, and sending that code back yields the credentials. What a token claims
 * is kept by the cloud's `Tokens`, which both steps share.
 */
#include "standin/cloud.h"
#include "standin/services/cloud_services.h"

namespace standin {
namespace {

// 400, not 401: after a 401 the app would send the very same request again.
Response invalidToken()
{
    return Response::failure(400, "AUTH_INVALID_TOKEN", "The token is not valid.");
}

Response exchangeToken(const Call &call)
{
    Tokens &tokens = call.cloud.tokens();
    const bool isSignIn = call["grant_type"] == "signin_token";
    const auto claims = tokens.read(isSignIn ? Tokens::SignIn : Tokens::Refresh, call["token"].toString());
    // A sign-in token counts only together with the `ssid` it was issued for; a refresh token
    // isn't compared with one.
    if (!claims || (isSignIn && claims->value("ssid") != call["ssid"].toString()))
        return invalidToken();
    // A claim that is missing reads as false, so such a token leads straight to credentials.
    if (!claims->value("needsActivation").toBool())
        return tokens.credentials(Cloud::ownerId);
    const Object errorData{{"activationCode", tokens.issue(Tokens::Activation)}};
    return {Object{{"error", "ACCOUNT_NEED_ACTIVATION"}, {"errorData", errorData}}, 400};
}

Response activate(const Call &call)
{
    if (!call.cloud.tokens().read(Tokens::Activation, call["activationCode"].toString()))
        return invalidToken();
    return Object{{"userId", Cloud::ownerId}, {"credentials", call.cloud.tokens().credentials(Cloud::ownerId)}};
}

Response issueServerToken(const Call &call)
{
    // The body is compared as a whole, so a further field in the form is refused too.
    if (call.body != "grant_type=client_credentials")
        return Response::refusal("the form is not grant_type=client_credentials");
    const QString token = call.cloud.tokens().issue(Tokens::Server);
    return Object{{"access_token", token}, {"expires_in", 3600}, {"token_type", "Bearer"}};
}

} // namespace

Routes accountsRoutes()
{
    return {
        {"POST /federated_token", exchangeToken, "",
         "token issuer:yux-auth grant_type:signin_token|refresh_token ssid?", Access::Client},
        {"POST /activation", activate, "", "activationCode", Access::Client},
    };
}

Routes serverTokenRoutes()
{
    return {{"POST ", issueServerToken, "", "*", Access::Server}};
}

} // namespace standin
