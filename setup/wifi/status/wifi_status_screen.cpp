/*
 * Lists the networks of the current robot and starts what can be done with one of them. start()
 * either reuses the list kept in the app or scans again, and show() is the one place that puts a
 * list on screen. Joining, removing and the push button run through begin, so a second tap during
 * one of them is dropped. Entering a password and following the push button to its end are handed
 * to the setting scene by GotoWiFiSetteiSecene.
 */
#include "setup/wifi/status/wifi_status_screen.h"

#include "owner/robots/robot_firmware_version.h"
#include "server/queue/api_controller.h"
#include "setup/common/setup_steps.h"
#include "ui/loading/loading_icon.h"
#include "ui/screen/input_block.h"

using namespace Setup;
using namespace WifiUtil;
using enum E_WIFINETWORK_STATUS;
using Screen = quor_17_hontai_wifi_status_SM;
using Util::Utility::GoToScene;

namespace {

constexpr int deleteCheckId = 101704;

} // namespace

void Screen::start()
{
    m_robot = RobotWifi(app().cdid());
    bindHeader(
        *header, [] { GoToScene(Screens::Home); }, [] { GoToScene(Screens::RobotSettings); });
    BackKeyManager::BackKeySetActionAutoRepush(SCENE_TOP, [this] {
        if (!m_operation.isRunning())
            GoToScene(Screens::RobotSettings);
    });
    begin(CreateSSIDList());
}

void Screen::OnClick_ssidList(int id)
{
    selected_ssid = ssid_list.value(id);
    selected = rowOf(selected_ssid);
    if (selected_ssid.connecting || selected_ssid.known)
        return informationSheet->open();
    if (!selected_ssid.isEncrypt())
        return begin(connectToSelected());
    app().Connected_Wifi_SSID = selected_ssid.ssid;
    // The setting scene reads both: the name fills its password page, and the item becomes the
    // network that it connects to.
    app().HashAdd("ssid_item", selected_ssid);
    GotoWiFiSetteiSecene(Screens::WifiPassword);
}

void Screen::GotoWiFiSetteiSecene(int id)
{
    // Makes the setting scene start out with the cloud; the scene id below makes it lead back here
    // on success.
    app().HashAdd("BeforeWifiStatus", true);
    app().HashAdd("BeforeSceneId", int(Screens::WifiStatus));
    GoToScene(id);
}

void Screen::begin(Task<> operation)
{
    if (!m_operation.isRunning())
        m_operation = run(std::move(operation));
}

// Back from a connection whose network is known, the list of before will do.
Task<> Screen::CreateSSIDList()
{
    // Both flags are taken out at once, so they count for this visit only. ConnectSuccess alone
    // reuses the old list; with QRCodeConnectSuccess, or without a kept list, the robot scans.
    const bool hasJoined = app().HashGetAndRemove("ConnectSuccess", false);
    const bool needsScan = app().HashGetAndRemove("QRCodeConnectSuccess", false);
    const auto before = app().HashGet<SsidList>("SsidList");
    // Dropped until show() stores a list again, so a failed scan on entry leaves no outdated one
    // behind.
    app().HashRemove("SsidList");
    if (hasJoined && !needsScan && before)
        show(afterJoining(*before, app().Connected_Wifi_SSID));
    else
        co_await scanAgain();
}

Task<> Screen::scanAgain()
{
    const LoadingGuard loading;
    hasFailed = false;
    isScanning = true;
    const E_SCAN_STATE ending = co_await m_robot.SsidScan();
    isScanning = false;
    // Silent switches the whole scene, while Failed stays on SCENE_TOP and raises hasFailed;
    // neither touches the rows.
    scene = ending == E_SCAN_STATE::Silent ? SCENE_NOT_CONNECT : SCENE_TOP;
    hasFailed = ending == E_SCAN_STATE::Failed;
    if (ending == E_SCAN_STATE::Scanned)
        show(m_robot.CreateSsidList());
}

Task<> Screen::tryAgainOrSetUp()
{
    co_await scanAgain();
    if (hasFailed || scene == SCENE_NOT_CONNECT)
        GotoWiFiSetteiSecene(Screens::WifiMenu);
}

void Screen::show(const SsidList &list)
{
    // Taps come back as an index into ssid_list, so it must change together with the rows.
    ssid_list = list;
    app().HashAdd("SsidList", list);
    networks.reset(rowsOf(list));
    canRemove = RobotFirmwareVersion::IsSsidDeletableRobot(m_robot.cdid());
    scene = SCENE_TOP;
}

Task<> Screen::connectToSelected()
{
    if (!selected_ssid.isEncrypt() && !co_await warnOfOpenNetwork(true))
        co_return;
    co_await informationSheet->hide();
    NetworkRecord network;
    network.Set(selected_ssid.ssid, "", selected_ssid.getEncryption(), selected_ssid.known);

    E_WIFINETWORK_STATUS state;
    {
        // The block has to end before the popups below ask for an answer.
        const InputBlock connecting;
        scene = SCENE_CONNECTING;
        state = co_await m_robot.ConncectApiSsid(network);
        while (state != Connected && state != TimeOut && state != Failed)
            state = co_await m_robot.ConnectWifi_Wait(Connect_timeout);
    }
    // On another network, the robot has fallen back to one that it knows.
    if (state != Connected || m_robot.status().wifiNetwork.ssid != network.ssid)
        co_return co_await leaveAfterFailure(state);

    app().Connected_Wifi_SSID = network.ssid;
    show(afterJoining(ssid_list, network.ssid));
    co_await successPopup->Ask();
}

Task<> Screen::pushButton()
{
    co_await otherNetworksSheet->hide();
    E_WIFINETWORK_STATUS state;
    {
        const LoadingGuard loading;
        state = co_await m_robot.ConnectApiWps();
        // Only Other is waited out here. startWPS and startLNsetup go on in the setting scene,
        // which takes the state from the app and continues the wait.
        while (state == Other)
            state = co_await m_robot.ConnectWifi_Wait(Connect_timeout);
    }
    if (state == TimeOut || state == Failed)
        co_return co_await leaveAfterFailure(state);
    app().Connected_Wifi_SSID = m_robot.status().wifiNetwork.ssid;
    app().HashAdd("status", state);
    GotoWiFiSetteiSecene(Screens::WifiWpsHandOver);
}

Task<> Screen::leaveAfterFailure(E_WIFINETWORK_STATUS state)
{
    scene = SCENE_TOP;
    // Failed itself gets no message here. A failed poll shows its error, and anything else, such
    // as a timeout or a fallback to another network, the general connection text.
    if (const ApiProc failed = m_robot.failedPoll(); failed && state != Failed) // Nobody knows how it went.
        co_await quorAPIController::ProcGeneralErrorDialog(failed);
    else if (state != Failed)
        co_await tell({.desc = textOf(eStringID::QUOR_STR_ERR_WIFI_CONF_CONNECT_FAIL)});
    GoToScene(Screens::RobotSettings);
}

Task<> Screen::removeSelected()
{
    if (!co_await deleteCheckPopup->Ask(deleteCheckId))
        co_return;
    co_await informationSheet->hide();
    std::optional<LoadingGuard> loading(std::in_place);
    const auto outcome = co_await m_robot.remove(selected_ssid.ssid);
    loading.reset();
    if (!outcome.ok()) {
        co_await quorAPIController::ProcGeneralErrorDialogForPolling(outcome.error);
        co_return GoToScene(Screens::RobotSettings);
    }
    show(m_robot.CreateSsidList());
    // The network may well still be in range; only one that is still known was not removed.
    const auto isKept = [&](const Ssid_Item &item) { return item.known && item.ssid == selected_ssid.ssid; };
    if (std::ranges::any_of(ssid_list, isKept))
        co_await tell({.desc = textOf(eStringID::QUOR_STR_ERR_GENERAL_SYSTEM_ERR)});
}

#include "moc_wifi_status_screen.cpp"
