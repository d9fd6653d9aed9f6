#pragma once

#include "engine/scene/world.h"
#include "server/legacy/legacy_operations.h"
#include "ui/errors/error_popup.h"

// The older way to the REST services: numbered operations that are sent at once, past the queue, and that show their
// own error popups.
//
//     const LegacyResult result = co_await GetQuorProcessor().call(quorProcessor::get_robots_brain, {.cdid = cdid});
//     if (const auto brain = result.read<get_robots_brain_Data_response>()) ...
class quorProcessor : public Component, public LegacyOperations {
    Q_OBJECT

public:
    using Arg_Parameters = LegacyArguments;
    static constexpr double CONST_TIME_OUT = 20;
    static constexpr double CONST_REFRESH_TOKEN_UPDATE_TIME_OUT = 30;

    static quorProcessor &GetInstance() { return world().service<quorProcessor>(); }

    // Ends on every outcome, after its popup has been closed if it showed one, and gives this call's own answer.
    Task<LegacyResult> call(eRESTAPI_Method method, Arg_Parameters arguments);
    // The same without waiting. The last parameter has no effect.
    void RESTAPI_start(eRESTAPI_Method method, Arg_Parameters arguments, bool = false);
    // Stops the call that was sent last, if it is still on the wire.
    void Stop_RESTAPI_process();
    // Stops every call that still waits for an answer and forgets those that came: none is for the next owner.
    void endSession();
    void lowerPassFlag(eRESTAPI_Method method) { setFlag(operation(method).passFlag, false); }

    // Runs the action when a token refresh has ended, however it went.
    void RefreshToken(std::function<void()> retryAction);
    void RefreshTokenRetry();
    // Forgets the actions; calls that waited for the refresh end as stopped.
    void RefreshToken_Reset();

    void ApplyCredentials(const QString &tokenType, const Secret &idToken, int expiresIn, const Secret &refreshToken,
                          bool isSignIn = false);
    static void SetFederatedRefreshToken(const Secret &token);
    static void SetSsid(const Secret &ssid);
    // Nothing when the token can't be decoded.
    static std::optional<QString> GetCuidByIdtoken(const Secret &idToken);

    void ShowErrorPopup(ErrorPopup_Manager::ErrorState state);
    void ErrorPopupSetParam(std::function<void()> retry, std::function<void()> timeOut);
    bool IsShowErrorPopup() const;

    // Of whichever call came last.
    bool bRESTAPI_start = false;
    eRESTAPI_Method activeRESTAPI_apiMethod = NUM;
    qint64 responseCode = 0;
    QString error, errorCode, description;
    int code = 0;

protected:
    void awake() override { object()->setObjectName("QuorProcessor"); }

private:
    struct Call;
    struct Sequel;
    using CallPointer = std::shared_ptr<Call>;

    CallPointer startCall(eRESTAPI_Method method, Arg_Parameters arguments);
    static void stopIfOnWire(const CallPointer &call);
    Task<> perform(CallPointer call);
    Task<> tell(CallPointer call, ErrorPopup_Manager::ErrorState failure);
    Task<Sequel> attempt(CallPointer call);
    Task<> refreshThroughTokenManager(CallPointer call);
    Task<std::optional<HttpAnswer>> exchange(CallPointer call, AnyRequest request);
    bool takeAnswer(Call &call);
    Sequel takeFailure(Call &call);
    bool isExpectedFailure(const Call &call);
    std::optional<Sequel> afterRefusedSignIn(Call &call);
    static bool mayRepeat(Call &call);
    static Sequel afterUnexpectedFailure(Call &call);
    Task<bool> waitForRefresh();
    Task<> refresh();
    void setFlag(Flag flag, bool value);

    QList<CallPointer> m_sent; // Those on the wire are among them; the latest is last.
    TaskHandle m_refresh;
    double m_refreshEndTime = 0;
    int m_refreshResets = 0;
    QList<std::function<void()>> m_RetryActionList;
};

namespace Util::Utility {

quorProcessor &GetQuorProcessor();

} // namespace Util::Utility
