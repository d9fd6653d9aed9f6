import Mivo.Ui

// A robot that is offline keeps the owner waiting a whole minute.
WaitingCard {
    property bool isWaiting

    message: isWaiting ? Texts.get("QUOR_STR_GUD_WIFI_CONF_CONNECTION") : ""
}
