/*
 * Fills in the request for a web session and the one for the server-to-server token. The first is
 * settled in its constructor; the second also depends on its URL(), which looks at the credentials
 * on each call.
 */
#include "server/rest/session_requests.h"

#include "core/region/user_region.h"
#include "core/region/web_pages.h"

// The region is read while the request is built, so one built earlier keeps the identity provider
// of the former region.
quorAPIRequest_PostSigninSession::quorAPIRequest_PostSigninSession(bool isSignUpMode)
    : DeclaredRequest(Post(QUOR_AUTH_YUX_SERVER, isSignUpMode ? "/signup_session" : "/signin_session")
                          .headers(ApiKeyOnly)
                          .json({{"sp", URL::serviceProvider()},
                                 {"idp", URL::identityProvider(UserRegion::GetCurrRegion())},
                                 {"redirectUri", URL::SIGNIN_REDIRECT_URL}}))
{}

quorAPIRequest_PostS2SToken::quorAPIRequest_PostS2SToken()
    : DeclaredRequest(Post(S2S_TOKEN_URL, "").headers(ServerToServer).body("grant_type=client_credentials"))
{}

QString quorAPIRequest_PostS2SToken::URL() const
{
    const bool hasCredentials = !quorAPIConst::S2SCredential().isEmpty() && !quorAPIConst::S2SApiKey().isEmpty();
    return hasCredentials ? DeclaredRequest::URL() : QString();
}
