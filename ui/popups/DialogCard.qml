import QtQuick
import Mivo.Ui

// What a DialogController has been set up with.
PopupCard {
    id: card

    required property DialogController controller
    property bool centresDescription: true

    buttons: PopupButtons {
        yesText: card.controller.yesLabel
        noText: card.controller.noLabel
        hasNo: card.controller.hasNo
        onYes: card.controller.OnYes()
        onNo: card.controller.OnNo()
    }

    PopupTitle { text: card.controller.title; markup: card.controller.markup }
    PopupText {
        text: card.controller.desc
        markup: card.controller.markup
        horizontalAlignment: card.centresDescription ? Text.AlignHCenter : Text.AlignLeft
    }
    PopupText { text: card.controller.descCenter; markup: card.controller.markup }
}
