import QtQuick
import Mivo.Robot3d
import Mivo.Ui
import Mivo.Security

AppScene {
    Quor1066SelectBrovanSM { id: manager; list: robots; confirmPopup: question.manager }

    Page {
        title: Texts.get("QUOR_STR_LBL_BROVAN_SCRN_NAME")
        sound: SE.No
        onBackClicked: manager.GoToHomeScene()

        PatrolPortrait { anchors.horizontalCenter: parent.horizontalCenter }
        BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_BROVAN_INTRO_01") }
        Column {
            width: parent.width
            spacing: Theme.gapSmall

            RobotList { id: robots; onPicked: index => manager.OnClick_HontaiListItem(index) }
        }
    }
    Dialog {
        id: question

        emblem: "camera"
        message: Texts.get("QUOR_STR_GUD_BROVAN_PP", { "[MIVO_NAME]": manager.chosenName })
        yesText: Texts.get("QUOR_STR_BTN_BROVAN_OK")
    }
}
