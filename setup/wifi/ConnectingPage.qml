import QtQuick
import Mivo.Setup
import Mivo.Ui

PuppyPage {
    hasBack: false
    vignette: "vignette_wifi"
    heading: Texts.get("QUOR_STR_GUD_WIFI_CONF_CONNECT_OZLE")
    message: Texts.get("QUOR_STR_GUD_WIFI_CONF_CONNECTION")

    LoadingRing { anchors.horizontalCenter: parent.horizontalCenter }
}
