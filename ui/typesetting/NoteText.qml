import Mivo.Ui

// The small print.
BodyText {
    size: Theme.textCaption
    color: Theme.inkSoft
}
