#include "owner/robots/agreement_requests.h"

#include "core/state/global_params.h"
#include "server/queue/api_controller.h"
#include "server/rest/user_requests.h"

namespace Util::Utility {
namespace {

Task<EulaVersion> readVersion(AnyRequest request)
{
    const ApiProc proc = co_await send(request);
    EulaVersion result{.statusCode = proc->status(), .timedOut = !proc->IsSuccess() && proc->IsTimeout()};
    if (const auto answer = proc->read<get_eula_latest_Data_response>(); answer && !answer->version.isNull())
        result.version = answer->version;
    co_return result;
}

} // namespace

Task<EulaVersion> RequestGetLatestEulaVersion()
{
    return readVersion(QuorAPIRequest_GetEulaLatest());
}

Task<EulaVersion> RequestGetEulaAgreement()
{
    return readVersion(QuorAPIRequest_GetUsersEulaAgreement(GlobalParams::GetInstance().cuid()));
}

Task<qint64> RequestPostEulaAgreement(QString agreeEulaVersion)
{
    const QString cuid = GlobalParams::GetInstance().cuid();
    co_return (co_await send(QuorAPIRequest_PostUsersEulaAgreement(cuid, agreeEulaVersion)))->status();
}

} // namespace Util::Utility
