import Mivo.Ui

// A tab of a TabScrollView, for logic that holds the tabs one by one.
TabLook {
    readonly property alias content: content

    implicitWidth: 240
    selected: content.isSelected
    onClicked: content.OnClick()

    TabButtonContent { id: content }
}
