import Mivo.Ui

// A paragraph of a PopupCard.
BodyText {
    centred: true
}
