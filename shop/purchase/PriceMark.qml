import QtQuick
import Mivo.Ui

// Says so where only one kind of coins pays for something.
Label {
    required property int priceType

    visible: text !== ""
    text: priceType === 1 ? Texts.get("QUOR_STR_VAL_WALLET_MONEY_PAID")
        : priceType === 2 ? Texts.get("QUOR_STR_VAL_WALLET_MONEY_FREE") : ""
    size: Theme.textCaption
    color: Theme.calm
    bold: true
}
