/*
 * Declares the scene behind the robot's list of networks. Most tap handlers hand a coroutine to
 * begin, and the coroutines report back through the view states. start() has to set m_robot before
 * a handler can reach the right robot.
 */
#pragma once

#include "setup/common/setup_sheet.h"
#include "setup/wifi/robot_wifi.h"
#include "ui/lists/row_model.h"
#include "ui/widgets/robot_setting_header.h"

// The networks that the current robot sees. It joins the stored and the open ones from here; for the others the owner
// goes on to the Wi-Fi setting.
class quor_17_hontai_wifi_status_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor17HontaiWifiStatusSM)

public:
    enum E_SCENE_ID {
        SCENE_TOP = 101701,
        SCENE_NOT_CONNECT = 101706,
        SCENE_CONNECTING = 101707,
    };
    Q_ENUM(E_SCENE_ID)

    SCENE_REF(Hontai_setting_menu_header_Canvas, header)
    SCENE_REF(SetupSheetController, informationSheet)
    SCENE_REF(SetupSheetController, otherNetworksSheet)
    SCENE_REF(SimplePopup_Manager, deleteCheckPopup)
    SCENE_REF(SimplePopup_Manager, successPopup)
    VIEW_STATE(int, scene, SCENE_TOP)
    VIEW_STATE(bool, isScanning, false)
    VIEW_STATE(bool, hasFailed, false)
    VIEW_STATE(bool, canRemove, false)
    VIEW_STATE(QVariantMap, selected, WifiUtil::rowOf({}))
    VIEW_ROWS(networks)

public:
    // The id is the row's index in ssid_list.
    Q_INVOKABLE void OnClick_ssidList(int id);
    Q_INVOKABLE void OnClick_Connect() { begin(connectToSelected()); }
    Q_INVOKABLE void OnClick_WiFiDelete() { begin(removeSelected()); }
    Q_INVOKABLE void OnClick_EasyConnecting() { begin(pushButton()); }
    // Also open to QML, which can go straight to one of the setting pages with the same hand-over
    // values.
    Q_INVOKABLE void GotoWiFiSetteiSecene(int id);
    Q_INVOKABLE void OnClick_Next() { begin(tryAgainOrSetUp()); }
    Q_INVOKABLE void OnClick_OK() { begin(scanAgain()); }

protected:
    void start() override;

private:
    void begin(Task<> operation);
    Task<> CreateSSIDList();
    Task<> scanAgain();
    Task<> tryAgainOrSetUp();
    void show(const WifiUtil::SsidList &list);
    Task<> connectToSelected();
    Task<> pushButton();
    Task<> leaveAfterFailure(WifiUtil::E_WIFINETWORK_STATUS state);
    Task<> removeSelected();

    RobotWifi m_robot;
    WifiUtil::SsidList ssid_list;
    // A copy taken at the tap, so joining and removing still know their network after a new list
    // is shown.
    WifiUtil::Ssid_Item selected_ssid;
    // While this runs, begin drops further operations and the back key does nothing.
    TaskHandle m_operation;
};
