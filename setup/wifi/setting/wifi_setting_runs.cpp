/*
 * Carries each attempt to join a network from the first request to the scene it ends in. The
 * connect coroutines send the request through m_robot and hand the returned state to a result
 * method, which keeps waiting while the robot is still at work. Outcomes then meet in
 * finishConnected, ConectedErrorPopupOpen or WpsCancel. Without the cloud, the choice is kept as
 * m_connectCode and shown as a QR code, and waitForQrConnection takes up the wait from there.
 */
#include "core/util/os_info_function.h"
#include "server/queue/api_controller.h"
#include "setup/common/setup_steps.h"
#include "setup/wifi/setting/wifi_setting_screen.h"
#include "ui/loading/loading_icon.h"

using namespace Setup;
using namespace WifiUtil;
using enum E_WIFINETWORK_STATUS;
using Screen = quor_18_hontai_wifi_setting_SM;
using Util::Utility::GoToScene;

namespace {

constexpr int ConnectErrorPopUpId = 1018102;

bool isUnderWay(E_WIFINETWORK_STATUS state)
{
    return state == startWPS || state == startLNsetup || state == Other;
}

// The owner gets two minutes to reach the router.
double patienceAfter(E_WIFINETWORK_STATUS state)
{
    return state == startWPS ? WpsConnectWait_timeout : Connect_timeout;
}

} // namespace

// The cloud is tried first whatever an earlier scan found; ConnectWps_result takes
// isConnectedCloud back if the robot stays silent. The code is made beforehand so that this way
// out has something to show.
Task<> Screen::connectByPushButton()
{
    m_eEntryType = E_CONNECT_TYPE::Easy;
    m_ConnectionMethod = Method::WPS;
    m_connectCode = wpsCode(pushButtonPin);
    isConnectedCloud = true;
    // No guard: the page with the gauge lifts it, so that the owner can cancel.
    Util::Utility::ShowLoadingIcon(true);
    isWaitingForRobot = true;
    const State state = co_await m_robot.ConnectApiWps();
    isWaitingForRobot = false;
    co_await ConnectWps_result(state);
}

Task<> Screen::connectByPin()
{
    m_ConnectionMethod = Method::PIN;
    // Made before the branch, so that the QR page carries the same PIN that LoadScreen drew for
    // the PIN page.
    m_connectCode = wpsCode(pin);
    if (!isConnectedCloud)
        co_return co_await takeQrRoute();
    LoadScreen(Screens::WifiConnecting);
    co_await WifiConnect_result(co_await m_robot.ConnectApiPincode(pin));
}

Task<> Screen::SsidConnect(Ssid_Item network, QString password)
{
    NetworkRecord record;
    record.Set(network.ssid, password, network.getEncryption(), network.known, form->addresses());
    // Holds the wanted name only until finishConnected compares it with the network really joined.
    app().Connected_Wifi_SSID = network.ssid;
    m_ConnectionMethod = Method::SSID;
    m_connectCode = networkCode(record);
    if (!isConnectedCloud)
        co_return co_await takeQrRoute();
    LoadScreen(Screens::WifiConnecting);
    co_await WifiConnect_result(co_await m_robot.ConncectApiSsid(record));
}

Task<> Screen::ConnectWps_result(State state)
{
    // Other leaves the page as it is. For example, startWPS shows the page with the gauge, and a
    // following startLNsetup switches to the plain connecting page, each with its own patience.
    while (isUnderWay(state)) {
        if (state != Other)
            LoadScreen(state == startWPS ? Screens::WifiConnectingWps : Screens::WifiConnecting);
        state = co_await m_robot.ConnectWifi_Wait(patienceAfter(state));
    }
    if (state == Connected)
        co_return co_await finishConnected();
    if (state == Cancel)
        co_return co_await WpsCancel();
    // Still being on the menu means that neither startWPS nor startLNsetup ever came, so the QR
    // route remains; after either of them, or from the hand-over, the attempt ends as an error
    // instead.
    if (state == Failed || m_iScreen != Screens::WifiMenu)
        co_return co_await ConectedErrorPopupOpen(state == Failed);
    // The robot never stirred.
    isConnectedCloud = false;
    co_await takeQrRoute();
}

Task<> Screen::WifiConnect_result(State state)
{
    while (isUnderWay(state))
        state = co_await m_robot.ConnectWifi_Wait(patienceAfter(state));
    co_await (state == Connected ? finishConnected() : ConectedErrorPopupOpen(state == Failed));
}

Task<> Screen::waitForQrConnection()
{
    LoadScreen(m_eEntryType == E_CONNECT_TYPE::Manual ? Screens::WifiConnecting : Screens::WifiConnectingWps);
    const E_QRCONNECT_STATE state = co_await m_robot.ConnectQr_Proc(m_eEntryType);
    if (state == E_QRCONNECT_STATE::Cancel)
        co_return co_await WpsCancel();
    warnsOf5GHz =
        state == E_QRCONNECT_STATE::TimeOut && m_eEntryType == E_CONNECT_TYPE::Manual && Util::OSInfoFunction::isIos();
    co_await (state == E_QRCONNECT_STATE::Succes ? finishConnected() : ConectedErrorPopupOpen());
}

// However it ends, the list then shows what is left.
Task<> Screen::waitForRemoval()
{
    std::optional<LoadingGuard> loading(std::in_place);
    isWaitingForRobot = true;
    const E_SCAN_STATE ending = co_await m_robot.WaitAllSsidDeleting();
    isWaitingForRobot = false;
    loading.reset();
    if (ending == E_SCAN_STATE::Silent)
        co_await tell({.desc = textOf(eStringID::QUOR_STR_ERR_GENERAL_SYSTEM_ERR)});
    // While this is on, the QR page would show the removal code instead of m_connectCode.
    IsDeleteSsidMode = false;
    if (isFirstSetup)
        co_await StartManualSetting();
    else
        GoToScene(Screens::WifiStatus);
}

// Only notes the reason and cancels the wait; the running operation then sees Cancel and goes
// through WpsCancel, which picks the scene. Once a result popup is up, there is nothing left to
// cancel.
void Screen::ConnectingWpsCancel(E_WPS_CANCEL reason)
{
    if (!m_operation.isRunning() || !successPopup->IsHideComplete() || !errorPopup->IsHideComplete())
        return;
    Util::Utility::ShowLoadingIcon(true);
    m_eWpsCancel = reason;
    m_robot.cancel();
}

Task<> Screen::WpsCancel()
{
    const LoadingGuard loading;
    if (isConnectedCloud)
        co_await m_robot.ConnectCancelApiWps();
    // Taken and cleared in one step, so that the reason can't leak into the next cancel. Back and
    // None share the last three branches.
    const E_WPS_CANCEL reason = std::exchange(m_eWpsCancel, E_WPS_CANCEL::None);
    if (reason == E_WPS_CANCEL::Home)
        GoToScene(Screens::Home);
    else if (reason == E_WPS_CANCEL::Cancel)
        GoToScene(m_iSceneId_ConnectFaile);
    else if (!isConnectedCloud)
        LoadScreen(Screens::WifiQrCode);
    else if (isFirstSetup || m_mode == Mode::SystemUpdate)
        LoadScreen(Screens::WifiMenu);
    else
        GoToScene(Screens::WifiStatus);
}

Task<> Screen::finishConnected()
{
    const QString joined = m_robot.status().wifiNetwork.ssid;
    // Asked for Home but joined to Office, say, the robot is online yet the owner's choice failed:
    // the real name is stored and the error popup follows.
    const bool hasFallenBack = m_ConnectionMethod == Method::SSID && joined != app().Connected_Wifi_SSID;
    // After the push button alone, the status screen's list can be put right without a scan.
    const bool needsScan = m_ConnectionMethod != Method::WPS || !isConnectedCloud;
    app().Connected_Wifi_SSID = joined;
    app().IsWifiConnect_Completed = true;
    if (hasFallenBack)
        co_return co_await ConectedErrorPopupOpen();

    // Must come before the gauge is set: update() would otherwise overwrite the 1 with the elapsed
    // fraction.
    m_ConnectionMethod = Method::NONE;
    gauge = 1;
    Util::Utility::HideLoadingIcon(true);
    co_await successPopup->Ask();
    if (isFirstSetup)
        co_return startUserSetup();
    if (m_mode == Mode::FromStatus)
        app().HashAdd("ConnectSuccess", true);
    if (needsScan)
        app().HashAdd("QRCodeConnectSuccess", true);
    GoToScene(m_iSceneId_ConnectSucces);
}

// In the first set-up, Yes goes on without Wi-Fi.
Task<> Screen::ConectedErrorPopupOpen(bool isTold)
{
    m_ConnectionMethod = Method::NONE;
    Util::Utility::HideLoadingIcon(true);
    if (const ApiProc failed = m_robot.failedPoll(); failed && !isTold) { // Nobody knows how it went for the robot.
        co_await quorAPIController::ProcGeneralErrorDialog(failed);
        isTold = true;
    }
    if (!isTold && co_await errorPopup->Ask(ConnectErrorPopUpId) && isFirstSetup)
        startUserSetup();
    else
        GoToScene(m_iSceneId_ConnectFaile);
}

void Screen::startUserSetup()
{
    SendStartSetUpNoWait(m_robot.cdid());
    GoToScene(m_iSceneId_ConnectSucces);
}
