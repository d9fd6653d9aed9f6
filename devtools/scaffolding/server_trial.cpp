#include "devtools/scaffolding/server_trial.h"

#include "engine/scene/world.h"
#include "engine/support/config.h"
#include "engine/support/log.h"
#include "server/queue/plain_request.h"

namespace {

// Every environment has the same one.
QString apiBaseURL()
{
    return Config::text("web.sites.developer") + '/';
}

} // namespace

qint64 TEST_ServerAccess::GetUtcEpochTime()
{
    return world().clock().local().toMSecsSinceEpoch();
}

void TEST_ServerAccess::start()
{
    svr = std::min<int>(svr, SERVICE_GAME);
    if (svr < 0) {
        Log::error(QString("### ERROR : Invalid server [%1]. Connecting to DEV_1 server.").arg(svr));
        svr = DEV_1;
    }
    serverAddress = apiBaseURL() + "core_qas_20170608_e08795782a/";
    phase = SessionPhase::error_check;
}

void TEST_ServerAccess::update()
{
    if (phase == SessionPhase::get_init_params && !isConnecting) {
        run(ApiGetInitParams());
        phase = SessionPhase::wait;
    }
}

Task<> TEST_ServerAccess::ApiGetInitParams()
{
    isConnecting = true;
    const PlainAnswer answer = co_await plainRequest("GET", serverAddress, 20);
    Log::debug("Done");
    Log::debug(answer.failed() ? answer.error : QString(answer.bytes()));
    Log::debug(serverAddress + "users");
    isConnecting = false;
}

#include "moc_server_trial.cpp"
