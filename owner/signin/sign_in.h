#pragma once

#include "engine/scene/component.h"
#include "server/rest/user_records.h"
#include "server/tokens/token_requests.h"

namespace AppSync::Friend {
struct UserRobot;
}

namespace RiRode {

// Turns a token into a session, and sets the session up: who the owner is, the robots and the owner's settings.
// What it starts ends with its screen.
class SignIn : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(SignIn)

public:
    enum class SignInResult { Ok, NetworkError, AuthenticationFailed };
    Q_ENUM(SignInResult)

    struct Refreshed {
        SignInResult result;
        std::optional<post_federated_token_Data_response> tokens;
    };
    struct UserSettingsAnswer {
        bool isSuccessOr404 = false;
        std::optional<get_users_settings_Data_response> answer;
    };

    // Before any request, so that a 401 can set off a refresh.
    static void recallStoredToken();
    // `AuthenticationFailed` also when no refresh token is stored.
    static Task<Refreshed> CheckRefreshToken();
    static Task<Refreshed> RequestRefreshToken(Secret token, Secret ssid);
    static Task<post_federated_token_Data_response> RequestFederatedToken(Secret oidcSigninToken);

    // Needs an ID token. After `AuthenticationFailed` the caller has nothing left to do: either its `retryAction` has
    // run, or the app is restarting.
    Task<SignInResult> SignInCoroutine(std::function<void()> retryAction);
    // Fills the registry anew, and waits for the first polls. False when the list of robots couldn't be read.
    static Task<bool> SetupRobotInfoCoroutine();
    // To the registry as it is. False when the session has ended meanwhile.
    static Task<bool> addRobots(QList<AppSync::Friend::UserRobot> robots);
    static Task<UserSettingsAnswer> RequestGetUserSettings(QString cuid);
    static Task<> SendBrainMemoryStartEvent();

    void StopCoroutines() { stopTasks(); }

private:
    UserSettingsAnswer m_userSettings;
};

} // namespace RiRode
