#include "standin/cloud.h"
#include "standin/services/cloud_services.h"
#include "standin/services/owner_robots.h"

namespace standin {
namespace {

Response openSession(const Call &call)
{
    if (!call.owner()["settings"].exists())
        settleIn(call.cloud, call["idp"] == "pluv" ? "US" : "JP");
    const QString ssid = call.cloud.newId("session");
    const QString page = call.path.endsWith("/signup_session") ? "signup.html" : "signin.html";
    const QString query = call.cloud.switches.signInMaintenance ? "status=503" : "ssid=" + ssid;
    return Object{{"uri", "{cloud}/auth/v1/" + page + '?' + query}, {"ssid", ssid}};
}

// There is one account, and any address and password open it. Signing up reaches it by way of an activation.
Response showForm(const Call &call)
{
    const bool isSignUp = call.path.endsWith("/signup.html");
    const QString token = call.cloud.tokens().signInToken(call.parameter("ssid"), isSignUp);
    return page("sign_in", {{"mode", isSignUp ? "signup" : "signin"}, {"token", token}});
}

} // namespace

Routes signInRoutes()
{
    const QString session = "sp idp:pluv|ravmel redirectUri:about:blank";
    return {
        {"POST /signin_session", openSession, "", session, Access::Key},
        {"POST /signup_session", openSession, "", session, Access::Key},
        {"GET /signin.html", showForm, "*", "", Access::Anyone},
        {"GET /signup.html", showForm, "*", "", Access::Anyone},
    };
}

} // namespace standin
