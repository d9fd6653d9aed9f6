pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Owner

AppScene {
    id: scene

    readonly property var pages: [
        { picture: "vignette_home", message: "QUOR_STR_GUD_INTRO_MSG_1" },
        { picture: "vignette_photos", message: "QUOR_STR_GUD_INTRO_MSG_2" },
        { picture: "vignette_play", message: "QUOR_STR_GUD_INTRO_MSG_3" },
        { picture: "vignette_phone", message: "QUOR_STR_GUD_INTRO_MSG_4_V1_7_0" }
    ]
    readonly property bool isFirst: manager.dispPageNo === 0
    readonly property bool isLast: manager.dispPageNo === pages.length - 1

    Quor1001105AppInstrSM { id: manager; objectName: "quor_1001_105_app_instr_SM" }

    WelcomePage {
        picture: scene.pages[manager.dispPageNo].picture
        buttons: [
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                bottomPadding: Theme.gap
                spacing: Theme.gapSmall

                Repeater {
                    model: scene.pages.length

                    Rectangle {
                        required property int index

                        width: index === manager.dispPageNo ? 52 : 18
                        height: 18
                        radius: 9
                        color: index === manager.dispPageNo ? Theme.accent : Theme.track

                        Behavior on width { NumberAnimation { duration: Theme.gentle; easing.type: Easing.OutCubic } }
                    }
                }
            },
            Row {
                width: parent.width
                spacing: Theme.gapSmall

                Button {
                    id: back

                    objectName: "BackButton"
                    visible: !scene.isFirst
                    primary: false
                    text: Texts.get("QUOR_STR_BTN_GENERAL_BACK")
                    onClicked: manager.OnClickBackPage()
                }
                Button {
                    objectName: "NextButton"
                    width: parent.width - (back.visible ? back.width + parent.spacing : 0)
                    text: Texts.get(scene.isLast ? "QUOR_STR_BTN_FRIEND_TUTORIAL_START" : "QUOR_STR_BTN_GENERAL_NEXT")
                    onClicked: scene.isLast ? manager.OnClickNextSceneButton() : manager.OnClickNextPage()
                }
            }
        ]

        // As high as the longest message, so that the picture stays where it is.
        HyphenationTextLite {
            width: parent.width
            height: 240
            text: Texts.get(scene.pages[manager.dispPageNo].message)
            size: 33
            bold: true
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
            Accessible.role: Accessible.Heading
        }
    }
    DragHandler {
        property real distance

        target: null
        yAxis.enabled: false
        onTranslationChanged: if (active) distance = translation.x
        onActiveChanged: {
            if (!active && distance < -Theme.touchTarget && !scene.isLast)
                manager.OnClickNextPage()
            else if (!active && distance > Theme.touchTarget && !scene.isFirst)
                manager.OnClickBackPage()
            distance = 0
        }
    }
}
