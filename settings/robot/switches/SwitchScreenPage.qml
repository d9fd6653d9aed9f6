import QtQuick
import Mivo.Settings
import Mivo.Ui

// The page of a SwitchScreen: a picture of what the switch means, the switch, and Apply.
RobotScreenPage {
    id: page

    required property SwitchScreen manager
    property alias picture: picture.name
    property alias wears: picture.wears
    property alias intro: intro.text
    property alias caption: row.text
    property alias footnote: section.footnote
    readonly property alias switchRow: row
    readonly property alias applyButton: apply

    screen: manager
    body.visible: !manager.hasFailed
    fill: FailedState { visible: page.manager.hasFailed; onRetry: page.manager.retry() }
    buttons: ApplyButton { id: apply; enabled: page.manager.canApply; onClicked: page.manager.OnApply() }

    PuppyPicture { id: picture }
    BodyText { id: intro; centred: true }
    Section {
        id: section

        visible: page.manager.isRead

        SwitchRow {
            id: row

            objectName: "Switch"
            checked: page.manager.isOn
            sound: SE.Yes
            onToggled: page.manager.choose(checked)
        }
    }
}
