import Mivo.Ui

// What a whole page is about.
HeadingText {
    size: Theme.textTitle
}
