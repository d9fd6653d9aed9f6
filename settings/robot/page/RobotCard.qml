import QtQuick
import Mivo.Engine
import Mivo.Friends
import Mivo.Settings
import Mivo.Ui

// Who the robot is, and how it is.
Card {
    id: card

    required property Quor1010HontaiscreenSM manager
    required property RobotVitals vitals
    required property RobotPortrait portrait

    component Fact: Column {
        id: fact

        property alias caption: caption.text
        property string text

        width: parent.width / 3

        NoteText { id: caption; centred: true }
        Label {
            width: parent.width
            text: fact.text || "–"
            size: Theme.textBody - 2
            bold: true
            fontSizeMode: Text.HorizontalFit
            wrapMode: Text.NoWrap
            horizontalAlignment: Text.AlignHCenter
        }
    }

    width: parent.width
    height: lines.y + lines.height + Theme.gap

    Rectangle { x: Theme.gapSmall; y: x; width: card.width - 2 * x; height: 196; radius: Theme.radius - 10; color: Theme.calmSoft }
    VitalSigns {
        x: card.width - width - Theme.gap
        y: Theme.gap
        visible: card.manager.isSetUp && !card.manager.isHospitalized
        vitals: card.vitals
    }
    Rectangle {
        id: frame

        anchors.horizontalCenter: parent.horizontalCenter
        y: 44
        width: 268
        height: width
        radius: width / 2
        color: Theme.surface

        FriendIconContent { anchors { fill: parent; margins: 10 } icon: card.portrait.icon }
        IconButton {
            objectName: "IconEdit"
            x: 196
            y: 176
            visible: card.manager.isSetUp && !card.manager.isHospitalized
            raised: true
            iconName: "camera"
            text: Texts.get("QUOR_STR_GUD_ICON_EDIT_INTRO_01")
            sound: SE.Yes
            onClicked: card.portrait.OnClick_IconEdit()
        }
        Picture { objectName: "StateIcon"; x: -20; y: 180; width: 88; height: 88; name: card.manager.stateIcon }
    }
    Column {
        id: lines

        x: Theme.gapSmall
        y: frame.y + frame.height
        width: card.width - 2 * x
        spacing: Theme.gapSmall

        TitleText { centred: true; text: card.manager.robotName; truncateLineCnt: 1 }
        NoteText { centred: true; text: card.manager.shortNotice; color: Theme.warning; bold: true }
        Row {
            width: parent.width
            visible: card.manager.isSignedIn

            Fact { caption: Texts.get("QUOR_STR_LBL_OZLE_SCRN_SEX"); text: card.manager.genderText }
            Fact { caption: Texts.get("QUOR_STR_LBL_OZLE_SCRN_BIRTHDAY"); text: card.manager.birthDayText }
            Fact { caption: Texts.get("QUOR_STR_LBL_OZLE_SCRN_PERSONALITY"); text: card.manager.personalityText }
        }
    }
}
