import QtQuick
import Mivo.Ui

// Logic holds its `header`, and gives the buttons their actions there. As on every page, the way back stands at the
// left and home at the right, whichever side the logic counts them to.
ScreenHeader {
    readonly property alias header: header

    objectName: "Hontai_setting_menu_header_Canvas"
    title: header.textMivoName
    subtitle: title === header.textMivoName ? "" : header.textMivoName
    hasBack: false

    component SideButton: IconButton {
        property bool atRight: false

        x: atRight ? parent.width - width - Theme.gapSmall : Theme.gapSmall
        anchors.verticalCenter: parent.verticalCenter
        iconName: "back"
        text: Texts.get("QUOR_STR_BTN_HEADER_MENU_BACK")
    }

    HontaiSettingMenuHeaderCanvas { id: header; m_LeftButtons: [home, leftBack]; m_RightButtons: [close, rightBack] }

    SideButton { id: home; objectName: "LeftHome"; atRight: true; iconName: "home"; text: Texts.get("QUOR_STR_BTN_HEADER_HOME") }
    SideButton { id: leftBack; objectName: "LeftBack" }
    SideButton {
        id: close

        objectName: "RightClose"
        atRight: !home.visible
        iconName: atRight ? "close" : "back"
        text: Texts.get("QUOR_STR_BTN_HEADER_MENU_CLOSE")
    }
    SideButton { id: rightBack; objectName: "RightBack"; atRight: leftBack.visible }
}
