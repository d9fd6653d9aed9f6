import Mivo.Ui

HeadingText {
    centred: true
}
