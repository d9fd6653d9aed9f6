#include "devtools/panels/server_trial.h"

#include "engine/support/config.h"
#include "engine/support/log.h"
#include "server/queue/plain_request.h"

void TEST_ServerAccess::getInitParams()
{
    if (!isConnecting)
        run(ApiGetInitParams());
}

Task<> TEST_ServerAccess::ApiGetInitParams()
{
    isConnecting = true;
    const QString address = Config::text("web.sites.developer") + "/core_qas_20170608_e08795782a/";
    const PlainAnswer answer = co_await plainRequest("GET", address, 20);
    Log::debug("Done");
    Log::debug(answer.failed() ? answer.error : QString(answer.bytes()));
    Log::debug(address + "users");
    isConnecting = false;
}

#include "moc_server_trial.cpp"
