/*
 * Moves the owner through the pages and fills what they show. start() learns from values left in
 * the app who opened the scene, then LoadScreen prepares and shows each page, and goBack knows the
 * way back from it. Longer work runs through begin, one operation at a time. A scan by the robot,
 * or else by the phone, fills ssid_list, and the row chosen there leads to the password page,
 * straight to SsidConnect or, if already joined, onward.
 */
#include "setup/wifi/setting/wifi_setting_screen.h"

#include "core/permissions/permission_utility.h"
#include "core/region/user_region.h"
#include "engine/support/log.h"
#include "owner/robots/robot_firmware_version.h"
#include "server/polling/robot_reads.h"
#include "setup/common/setup_steps.h"
#include "ui/loading/loading_icon.h"
#include "ui/screen/input_block.h"

using enum eStringID;
using namespace Setup;
using namespace WifiUtil;
using Screen = quor_18_hontai_wifi_setting_SM;
using Util::Utility::GoToScene;

void Screen::start()
{
    // Comes first, since the header below needs m_robot and isFirstSetup.
    takeOver();
    usesInches = UserRegion::GetCurrRegion() == UserRegion::US;
    bindHeader(
        *header, [this] { goHome(); }, [this] { goBack(); });
    using Header = Hontai_setting_menu_header_Canvas;
    header->setCloseButton(Header::E_RIGHT_BUTTON_KIND::Back, [this] { goBack(); });
    header->textMivoName = app().FindRobotInfo(m_robot.cdid()).value_or(RobotInfo()).name;
    if (isFirstSetup) {
        header->textMivoName = QString(); // It has none yet.
        header->setHomeButton(Header::E_LEFT_BUTTON_KIND::Back, [this] { goBack(); });
        header->DisableRightButton();
    }
    BackKeyManager::BackKeySetActionAutoRepush(Screens::WifiSetting, [this] { goBack(); });
    const int firstPage = shared<ScreenRequests>().wifiSettingPage;
    LoadScreen(firstPage == Screens::WifiSetting ? Screens::WifiMenu : firstPage);
}

// Who has sent the owner here decides which robot it is about, and where each end leads.
void Screen::takeOver()
{
    const int before = app().HashGetAndRemove("BeforeSceneId", 0);
    isConnectedCloud = app().HashGetAndRemove("BeforeWifiStatus", false);
    m_chosen = app().HashGetAndRemove("ssid_item", Ssid_Item());
    QString cdid = app().cdid();
    if (app().IsAddHontai_Setting) {
        m_mode = Mode::FirstSetup;
        cdid = app().initial_state_cdid;
        m_iSceneId_ConnectSucces = Screens::FirstSetupLanguage;
        m_iSceneId_ConnectFaile = m_sceneIdBack = Screens::FirstSetupWifi;
    } else if (before == Screens::SystemUpdateStart) {
        m_mode = Mode::SystemUpdate;
        cdid = app().HashGetAndRemove("WifiTargetCdid_SystemUpdate", cdid);
        m_iSceneId_ConnectSucces = app().HashGetAndRemove("WifiSuccessSceneId_SystemUpdate", before);
        m_iSceneId_ConnectFaile = m_sceneIdBack = app().HashGetAndRemove("WifiBackSceneId_SystemUpdate", before);
    } else if (before == Screens::WifiStatus) {
        m_mode = Mode::FromStatus;
        m_sceneIdBack = Screens::WifiStatus;
    }
    isFirstSetup = m_mode == Mode::FirstSetup;
    m_robot = RobotWifi(cdid);
}

void Screen::update()
{
    // Half of WpsConnectWait_timeout gives 0.5, and the value stays at 1 once the time is up.
    // finishConnected and the error popup set Method::NONE to stop this.
    if (page == Screens::WifiConnectingWps && m_ConnectionMethod != Method::NONE)
        gauge = std::min(1.0, (world().clock().now() - m_gaugeStart) / WpsConnectWait_timeout);
}

void Screen::LoadScreen(int id)
{
    // Read before m_iScreen changes below; goBack uses it to tell a visit from the list from one
    // that came straight from the status scene.
    const bool cameFromList = m_iScreen == Screens::WifiNetworkList;
    switch (id) {
    case Screens::WifiMenu:
    case Screens::WifiQrPhrase:
    case Screens::WifiQrAnnouncement:
    case Screens::WifiQrHelp:
    case Screens::WifiNetworkList: break;
    case Screens::WifiConnectingWps:
        m_gaugeStart = world().clock().now();
        gauge = 0;
        Util::Utility::HideLoadingIcon(true);
        break;
    case Screens::WifiConnecting:
        // The page has a sign of waiting of its own.
        Util::Utility::HideLoadingIcon(true);
        UIDisabledManager::Enable(true);
        break;
    case Screens::WifiQrCode:
        qrText = IsDeleteSsidMode ? removeAllCode(m_robot.status().serialNumber) : m_connectCode;
        break;
    case Screens::WifiPassword:
    case Screens::WifiNameAndPassword:
        m_cameFromList = cameFromList;
        // The password page takes its name from Connected_Wifi_SSID, which must therefore be set
        // before loading it.
        form->reset(id == Screens::WifiPassword ? app().Connected_Wifi_SSID : QString());
        break;
    case Screens::WifiPin:
        m_cameFromList = cameFromList;
        pin = drawWpsPin();
        break;
    case Screens::WifiDeleteAll:
        // Entering the mode reads the serial number, and so does coming back without one. It uses
        // run, not begin: chooseOtherWay is itself the running operation when it loads this page,
        // and begin would drop the task.
        if (!std::exchange(IsDeleteSsidMode, true) || !hasSerialNumber)
            run(readSerialNumber());
        break;
    case Screens::WifiWpsHandOver:
        if (!app().HashContainsKey("status"))
            return LoadScreen(Screens::WifiMenu);
        m_ConnectionMethod = Method::WPS;
        begin(ConnectWps_result(app().HashGetAndRemove("status", State::Other)));
        // Set after begin, because the operation may already have loaded a page and put its id
        // here.
        m_iScreen = id;
        return;
    default: return Log::error("遷移先のないID id:" + QString::number(id));
    }
    page = m_iScreen = id;
}

// A task that arrives while another runs is dropped, not queued. Operations therefore co_await one
// another instead of calling begin.
void Screen::begin(Task<> operation)
{
    if (!m_operation.isRunning())
        m_operation = run(std::move(operation));
}

void Screen::goBack()
{
    // Checked before the running test, as this page is shown during an operation and leaving it
    // means cancelling that.
    if (page == Screens::WifiConnectingWps)
        return ConnectingWpsCancel(E_WPS_CANCEL::Back);
    if (m_operation.isRunning())
        return;

    switch (page) {
    case Screens::WifiMenu: return GoToScene(m_sceneIdBack);
    case Screens::WifiNetworkList: return LoadScreen(Screens::WifiMenu);
    case Screens::WifiQrAnnouncement: return begin(takeQrRoute());
    case Screens::WifiQrCode: return LoadScreen(Screens::WifiQrAnnouncement);
    case Screens::WifiQrHelp: return LoadScreen(Screens::WifiQrCode);
    case Screens::WifiQrPhrase:
        if (IsDeleteSsidMode)
            return LoadScreen(Screens::WifiDeleteAll);
        return m_eEntryType == E_CONNECT_TYPE::Manual ? begin(StartManualSetting()) : LoadScreen(Screens::WifiMenu);
    case Screens::WifiDeleteAll:
        IsDeleteSsidMode = false;
        return IsStartedDeleteSsidModeOnThisScene ? LoadScreen(Screens::WifiNetworkList)
                                                  : GoToScene(Screens::WifiStatus);
    default: return m_cameFromList ? begin(StartManualSetting()) : GoToScene(Screens::WifiStatus);
    }
}

void Screen::goHome()
{
    if (m_iScreen == Screens::WifiConnectingWps)
        ConnectingWpsCancel(E_WPS_CANCEL::Home);
    else
        GoToScene(Screens::Home);
}

void Screen::onClick_QRCodeCancele()
{
    GoToScene(m_iSceneId_ConnectFaile);
}

Task<> Screen::StartManualSetting()
{
    m_eEntryType = E_CONNECT_TYPE::Manual;
    {
        const LoadingGuard loading;
        isWaitingForRobot = true;
        // Only a finished scan counts as proof that the cloud reaches the robot; the flag then
        // decides between sending a choice and showing it as a code.
        isConnectedCloud = co_await m_robot.SsidScan() == E_SCAN_STATE::Scanned;
        isWaitingForRobot = false;
    }
    ssid_list = isConnectedCloud ? m_robot.CreateSsidList() : co_await scanWithPhone();
    // For a robot that can delete, this is on in the first set-up and whenever the robot's scan
    // failed, but not during a system update.
    canRemoveAll = RobotFirmwareVersion::IsSsidDeletableRobot(m_robot.cdid()) && m_mode != Mode::SystemUpdate
                   && (!isConnectedCloud || isFirstSetup);
    networks.reset(rowsOf(ssid_list));
    LoadScreen(Screens::WifiNetworkList);
}

Task<SsidList> Screen::scanWithPhone()
{
    std::optional<LoadingGuard> loading(std::in_place);
    const bool isAllowed =
        co_await Util::PermissionUtility::RuntimePermitAndroid(AndroidPermission::ACCESS_FINE_LOCATION);
    SsidList list;
    if (isAllowed)
        list = co_await SSIDManager::GetSSIDList();
    // Lifted before the message. An empty list is still returned, so the list page opens without
    // rows.
    loading.reset();
    if (list.isEmpty()) {
        co_await tell({.desc = textOf(isAllowed ? QUOR_STR_ERR_WIFI_SSID_2_PHONE_PERMISSION
                                                : QUOR_STR_ERR_WIFI_SSID_2_AND_PERMISSION_LOCATION)});
    }
    co_return list;
}

Task<> Screen::chooseNetwork(int row)
{
    m_chosen = ssid_list.value(row);
    if (!m_chosen.isEncrypt() && !co_await warnOfOpenNetwork(isConnectedCloud))
        co_return;
    // The robot is on this network already, so nothing is sent; outside the first set-up and the
    // system update the list just stays.
    if (m_chosen.connecting) {
        if (m_mode == Mode::SystemUpdate)
            GoToScene(m_iSceneId_ConnectSucces);
        else if (isFirstSetup)
            startUserSetup();
        co_return;
    }
    app().Connected_Wifi_SSID = m_chosen.ssid;
    if (m_chosen.isEncrypt() && !m_chosen.known)
        LoadScreen(Screens::WifiPassword);
    else
        co_await SsidConnect(m_chosen, "");
}

Task<> Screen::chooseOtherWay(int id)
{
    co_await otherNetworksSheet->hide();
    IsStartedDeleteSsidModeOnThisScene = id == Screens::WifiDeleteAll;
    LoadScreen(id);
}

void Screen::onClick_WirelessConnect()
{
    // The password page keeps the scanned item with its encryption and known flag; the other page
    // knows just what was typed.
    const Ssid_Item typed{.ssid = form->ssid, .encryption = {form->encryption()}};
    begin(SsidConnect(page == Screens::WifiPassword ? m_chosen : typed, form->password()));
}

Task<> Screen::readSerialNumber()
{
    const LoadingGuard loading;
    hasSerialNumber = false;
    co_await m_robot.GetRobotsSystemStatus();
    hasSerialNumber = !m_robot.status().serialNumber.isEmpty();
}

// Leaves m_connectCode alone, so a retry shows the same code again. The phrase follows the robot's
// language, English only for en-US, and is set before its page loads.
Task<> Screen::takeQrRoute()
{
    const LoadingGuard loading;
    const bool speaksEnglish = co_await Util::APIUtility::StartCheckingRobotLanguage(m_robot.cdid()) == "en-US";
    phrase = textOf(speaksEnglish ? QUOR_STR_GUD_WIFI_SSID_2_INTRO_01_ENGLISH : QUOR_STR_GUD_WIFI_SSID_2_INTRO_01);
    LoadScreen(Screens::WifiQrPhrase);
}

#include "moc_wifi_setting_screen.cpp"
