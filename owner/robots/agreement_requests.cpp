#include "owner/robots/agreement_requests.h"

#include "core/state/global_params.h"
#include "server/queue/patient_request.h"
#include "server/rest/user_requests.h"

namespace Util::Utility {
namespace {

EulaVersion versionIn(const ApiProc &proc)
{
    EulaVersion result{.statusCode = proc->status(), .timedOut = !proc->IsSuccess() && proc->IsTimeout()};
    if (const auto answer = proc->read<get_eula_latest_Data_response>(); answer && !answer->version.isNull())
        result.version = answer->version;
    return result;
}

} // namespace

Task<EulaVersion> RequestGetLatestEulaVersion()
{
    const auto isWhole = [](const auto &answer) { return !answer.version.isEmpty(); };
    co_return versionIn(co_await sendPatiently(QuorAPIRequest_GetEulaLatest(), isWhole));
}

Task<EulaVersion> RequestGetEulaAgreement()
{
    co_return versionIn(co_await send(QuorAPIRequest_GetUsersEulaAgreement(app().cuid())));
}

Task<qint64> RequestPostEulaAgreement(QString agreeEulaVersion)
{
    const QString cuid = app().cuid();
    co_return (co_await send(QuorAPIRequest_PostUsersEulaAgreement(cuid, agreeEulaVersion)))->status();
}

} // namespace Util::Utility
