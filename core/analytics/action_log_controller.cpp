/*
 * Passes calls by name to the analytics library once Init() has run. Values given earlier, such as
 * the owner or the token, are not queued, so their setters have to come after it. Screen views
 * also leave their name in preScreenName, the default origin of the next view.
 */
#include "core/analytics/action_log_controller.h"

#include "core/region/user_region.h"
#include "core/state/global_params.h"
#include "engine/support/config.h"
#include "engine/support/log.h"

void ActionLogController::call(const QString &method, const QJsonArray &arguments)
{
    if (m_isInit)
        library.call(method, arguments);
}

void ActionLogController::Init()
{
    // Set before the calls below, since call() would drop them while m_isInit is still false.
    if (std::exchange(m_isInit, true))
        return Log::debug("ActionLogController is initialised already");
    call("init");
    call("setAppId", {Config::text("analytics.QUOR_ACTION_CONFIG_APP_ID")});
    call("setAppVersion", {QString::number(phone().appVersionCode())});
    call("setConfigBaseUrl", {Config::text("analytics.QUOR_ACTION_CONFIG_BASE_URL")});
    call("setConfigCertificateUrl", {Config::text("analytics.QUOR_ACTION_CONFIG_CERTIFICATE_URL")});
    if (UserRegion::GetCurrRegion() == UserRegion::US)
        call("setConfigResourceId", {"02"});
    call("setVersionOfService", {"1.0"});
    call("setOptOut", {false});
    call("setIsIncludeClientId", {true});
    call("newActionLoggerAndSetting");
}

void ActionLogController::LogEnableCrashReport(bool enable)
{
    call("setIsReportUncaughtExceptions", {enable});
}

void ActionLogController::LogOS(const QString &name, const QString &version)
{
    call("setOS", {name, version});
}

void ActionLogController::LogHardModel(const QString &model)
{
    call("setHardModel", {model});
}

void ActionLogController::LogCUID(const QString &cuid)
{
    call("setUid", {cuid});
}

void ActionLogController::LogNetworkType(const QString &type)
{
    call("setNetworkType", {type});
}

void ActionLogController::LogNetworkType()
{
    switch (phone().network()) {
    case Phone::Network::Wifi: return LogNetworkType("Wi-Fi");
    case Phone::Network::Cellular: return LogNetworkType("LTE");
    case Phone::Network::None: return LogNetworkType("DISCONNECT");
    }
}

void ActionLogController::LogLaunch()
{
    // The exchange stands last so that a launch before Init() or sign-in doesn't use up the one
    // report; a later call can still send it.
    if (m_isInit && GlobalParams::IsSignIn() && !std::exchange(m_isLaunched, true))
        call("Launch");
}

void ActionLogController::LogScreenView(const QString &name, const QString &pre_name)
{
    if (name.isEmpty())
        return;
    // After "Home", a view of "Book" without pre_name goes out as "Book", "Home".
    if (GlobalParams::IsSignIn())
        call("ScreenView", {name, pre_name.isEmpty() ? preScreenName : pre_name});
    // Kept even when signed out, so the first view after sign-in still names the screen before it.
    preScreenName = name;
}

void ActionLogController::SetAuthorization(const Secret &token)
{
    // An empty token goes out as an empty string, not as a bare "Bearer ".
    call("SetAuthorization", {token.isEmpty() ? QString() : "Bearer " + token.reveal()});
}

void ActionLogController::ClearRequestUpdateAuth()
{
    call("ClearRequestUpdateAuth");
}
