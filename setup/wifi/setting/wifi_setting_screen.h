#pragma once

#include "setup/wifi/robot_wifi.h"
#include "setup/wifi/setting/network_form.h"
#include "ui/lists/row_model.h"
#include "ui/navigation/screen_requests.h"
#include "ui/widgets/robot_setting_header.h"

// Puts one robot on a network: by the router's button, by PIN or by password. What the cloud can't bring to the robot,
// it reads as a QR code. The pages and the ways between them are in wifi_setting_screen.cpp, the connections in
// wifi_setting_runs.cpp.
class quor_18_hontai_wifi_setting_SM : public Component, public PagedScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor18HontaiWifiSettingSM)
    SCENE_REF(Hontai_setting_menu_header_Canvas, header)
    SCENE_REF(NetworkForm, form)
    SCENE_REF(SetupSheetController, otherNetworksSheet)
    SCENE_REF(SimplePopup_Manager, successPopup)
    SCENE_REF(SimplePopup_Manager, errorPopup)
    VIEW_STATE(int, page, Screens::WifiMenu)
    VIEW_STATE(bool, isFirstSetup, false)
    // The robot answers through the cloud; otherwise every choice ends in a QR code.
    VIEW_STATE(bool, isConnectedCloud, false)
    VIEW_STATE(bool, isWaitingForRobot, false)
    VIEW_STATE(bool, canRemoveAll, false)
    VIEW_STATE(bool, hasSerialNumber, false)
    VIEW_STATE(bool, usesInches, false)
    // The phone can't tell on which band the chosen network is, and the robot has only 2.4 GHz.
    VIEW_STATE(bool, warnsOf5GHz, false)
    VIEW_STATE(qreal, gauge, 0)
    VIEW_STATE(QString, pin, {})
    VIEW_STATE(QString, phrase, {})
    VIEW_STATE(QString, qrText, {})
    VIEW_ROWS(networks)

public:
    Q_INVOKABLE void LoadScreen(int id) override;

    Q_INVOKABLE void onClick_StartEasySetting() { begin(connectByPushButton()); }
    Q_INVOKABLE void onClick_StartManualSetting() { begin(StartManualSetting()); }
    Q_INVOKABLE void onClick_Ssid(int row) { begin(chooseNetwork(row)); }
    // A page that the sheet of other networks offers.
    Q_INVOKABLE void onClick_OtherNetwork(int id) { begin(chooseOtherWay(id)); }
    Q_INVOKABLE void onClick_WirelessConnect();
    Q_INVOKABLE void onClick_PinCode() { begin(connectByPin()); }
    Q_INVOKABLE void onClick_QrcodeNext() { begin(IsDeleteSsidMode ? waitForRemoval() : waitForQrConnection()); }
    Q_INVOKABLE void onClick_QRCodeRetry() { begin(takeQrRoute()); }
    Q_INVOKABLE void onClick_QRCodeCancele();
    Q_INVOKABLE void onClick_DeleteSsidCheck_next() { begin(takeQrRoute()); }
    Q_INVOKABLE void onClick_WpsCancel() { ConnectingWpsCancel(E_WPS_CANCEL::Cancel); }

protected:
    void start() override;
    void update() override;

private:
    using State = RobotWifi::State;
    enum class Mode { FirstSetup, FromStatus, SystemUpdate, Plain };
    enum class Method { NONE, WPS, SSID, PIN };
    enum class E_WPS_CANCEL { Cancel, Back, Home, None };

    void takeOver();
    void begin(Task<> operation);
    void goBack();
    void goHome();
    Task<> StartManualSetting();
    Task<WifiUtil::SsidList> scanWithPhone();
    Task<> chooseNetwork(int row);
    Task<> chooseOtherWay(int id);
    Task<> readSerialNumber();
    Task<> takeQrRoute();

    Task<> connectByPushButton();
    Task<> connectByPin();
    Task<> SsidConnect(WifiUtil::Ssid_Item network, QString password);
    Task<> ConnectWps_result(State state);
    Task<> WifiConnect_result(State state);
    Task<> waitForQrConnection();
    Task<> waitForRemoval();
    void ConnectingWpsCancel(E_WPS_CANCEL reason);
    Task<> WpsCancel();
    Task<> finishConnected();
    Task<> ConectedErrorPopupOpen(bool isTold = false);
    void startUserSetup();

    RobotWifi m_robot;
    Mode m_mode = Mode::Plain;
    int m_iSceneId_ConnectSucces = Screens::WifiStatus;
    int m_iSceneId_ConnectFaile = Screens::RobotSettings;
    int m_sceneIdBack = Screens::RobotSettings;
    // Unlike `page`, it stays at the hand-over while that shows its first page.
    int m_iScreen = 0;
    bool m_cameFromList = false;
    double m_gaugeStart = 0;
    TaskHandle m_operation;

    WifiUtil::E_CONNECT_TYPE m_eEntryType = WifiUtil::E_CONNECT_TYPE::Easy;
    Method m_ConnectionMethod = Method::NONE;
    E_WPS_CANCEL m_eWpsCancel = E_WPS_CANCEL::None;
    WifiUtil::SsidList ssid_list;
    WifiUtil::Ssid_Item m_chosen;
    // The code that would bring the owner's latest choice to the robot.
    QString m_connectCode;
    bool IsDeleteSsidMode = false;
    bool IsStartedDeleteSsidModeOnThisScene = false;
};
