#include "diagnostics/network/diagnostic_probes.h"

#include "core/region/web_pages.h"
#include "core/state/global_params.h"
#include "diagnostics/network/dns_client.h"
#include "diagnostics/network/dns_message.h"
#include "engine/support/config.h"
#include "server/device/device_messages.h"
#include "server/device/device_requests.h"
#include "server/graphql/dish_requests.h"
#include "server/graphql/friend_requests.h"
#include "server/graphql/patrol_requests.h"
#include "server/queue/api_controller.h"
#include "server/rest/file_requests.h"
#include "server/rest/photo_requests.h"
#include "server/rest/robot_requests.h"
#include "server/rest/session_requests.h"
#include "server/rest/stream_requests.h"
#include "server/shop/shop_requests.h"
#include "server/tokens/token_requests.h"

namespace {

// No retry and no refresh: if the accounts service is the one that is down, a refresh would sign the owner out.
Task<qint64> statusOf(AnyRequest request)
{
    const ApiProc proc = quorAPIController::Instance().Request(std::move(request));
    proc->DisableRetryAndUpdateToken = true;
    co_await proc->WaitUntilDone();
    co_return proc->status();
}

Task<bool> answers(AnyRequest request)
{
    co_return !IsErrorCode(co_await statusOf(std::move(request)));
}

AnyRequest page(const QString &address)
{
    return quorAPIRequest_Common(quorAPIConst::GET, address);
}

Task<bool> GoogleDiagnosticProc()
{
    co_return co_await statusOf(page(Config::text("web.sites.search") + "/?hl=ja")) == 200;
}

Task<bool> resolverAnswers(const char *resolver)
{
    const auto records = co_await Dns::LookupDns(Config::text("diagnosis.host"), Dns::Address,
                                                 Config::text(QString("diagnosis.") + resolver),
                                                 quint16(Config::value("diagnosis.port").toInt()));
    co_return records.has_value();
}

using enum eStringID;
using enum NetworkDiagnosticData::DispType;

// Several ask with an empty id, so as to change nothing: being refused is proof enough.
// clang-format off
Task<bool> PluvLoginJPDiagnosticProc() { return answers(page(URL::SIGNIN_URL_JP())); }
Task<bool> PluvLoginUSDiagnosticProc() { return answers(page(URL::SIGNIN_URL_US())); }
Task<bool> DefaultDNSDiagnosticProc() { return Dns::isKnownToSystem(Config::text("diagnosis.host")); }
Task<bool> GoogleDNSDiagnosticProc() { return resolverAnswers("primaryResolver"); }
Task<bool> GoogleSubDNSDiagnosticProc() { return resolverAnswers("secondaryResolver"); }
Task<bool> AuthDiagnosticProc() { return answers(quorAPIRequest_DevicesMessageBrainMemoryStart("")); }
Task<bool> AuthYUXDiagnosticProc() { return answers(quorAPIRequest_PostSigninSession(false)); }
// Without a token it would spend the owner's own.
Task<bool> AccountsYUXDiagnosticProc() { return answers(quorAPIRequest_PostFederatedToken(Secret(""), Secret(""))); }
Task<bool> AWSIoTYUXDiagnosticProc() { return answers(quorAPIRequest_DeviceShadowState("")); }
Task<bool> ServiceLinkYUXDiagnosticProc() { return AWSIoTYUXDiagnosticProc(); }
Task<bool> CoreDiagnosticProc() { return AuthDiagnosticProc(); }
Task<bool> PhotoDiagnosticProc() { return answers(quorAPIRequest_GetPhotos(app().cdid(), 0, 1)); }
Task<bool> VideoDiagnosticProc() { return answers(quorAPIRequest_GetRobotsStream(app().cdid())); }
Task<bool> ContactDiagnosticProc() { return answers(quorAPIRequest_GetRobotSubscriptions("")); }
Task<bool> StaticDiagnosticProc() { return answers(quorAPIRequest_GetStatic("")); }
Task<bool> VorlithDiagnosticProc() { return answers(quorAPIRequest_AppSyncVorlithQueryGetCurrentMap(app().cdid())); }
Task<bool> NorvaleDiagnosticProc() { return answers(quorAPIRequest_AppSyncNorvaleMutationRefreshDishData(app().cdid(), 0)); }
Task<bool> FriendDiagnosticProc() { return answers(quorAPIRequest_AppSyncFriendQueryRobot("")); }
Task<bool> PurchaseDiagnosticProc() { return answers(quorAPIRequest_PurchaseGetUsersCurrency("")); }

constexpr NetworkDiagnosticData rows[] = {
    {Content, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_1, GoogleDiagnosticProc},
    {Content, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_2, PluvLoginJPDiagnosticProc},
    {Content, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_7, PluvLoginUSDiagnosticProc},

    {Space, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_MICROSERVICES},
    {Title, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DNS},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_4, DefaultDNSDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_5, GoogleDNSDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_6, GoogleSubDNSDiagnosticProc},

    {Space, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_MICROSERVICES},
    {Title, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_MICROSERVICES},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_8, AuthDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_9, AuthYUXDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_10, AccountsYUXDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_11, AWSIoTYUXDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_12, ServiceLinkYUXDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_13, CoreDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_14, PhotoDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_15, VideoDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_16, ContactDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_18, StaticDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_19, VorlithDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_20, NorvaleDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_22, FriendDiagnosticProc},
    {ContentSub, QUOR_STR_LBL_NETWORK_DIAGNOSTIC_DATA_TITLE_23, PurchaseDiagnosticProc},
};
// clang-format on

} // namespace

std::span<const NetworkDiagnosticData> NetworkDiagnosticData::all()
{
    return rows;
}

Task<bool> ChargeDiagnosticProc()
{
    return answers(quorAPIRequest_PurchaseGetUsersCurrency(app().cuid()));
}

Task<bool> DomainDiagnosticProc(QString address)
{
    return answers(quorAPIRequest_CheckDomain(address));
}
