import Mivo.Ui

// Words beside the loading icon, for a robot that is offline keeps the owner waiting a whole minute.
Toast {
    property bool isWaiting

    y: parent.height / 2 + 2 * Theme.gapLarge + Theme.gap
    z: Layer.LoadingIcon
    text: isWaiting ? Texts.get("QUOR_STR_GUD_WIFI_CONF_CONNECTION") : ""
}
