import Mivo.Ui

// What a DialogController has been set up with.
MessageCard {
    id: card

    required property DialogController controller

    emblem: controller.isDone ? "check" : ""
    title: controller.title
    message: controller.desc
    markup: controller.markup
    yesText: controller.yesLabel
    noText: controller.noLabel
    hasNo: controller.hasNo
    onYes: controller.OnYes()
    onNo: controller.OnNo()

    PopupText { text: card.controller.descCenter; markup: card.markup }
}
