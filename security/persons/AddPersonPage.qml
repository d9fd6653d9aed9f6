import QtQuick
import Mivo.Ui
import Mivo.Security

// Introducing somebody: who it is, where to sit, and how the photos are taken.
WizardPage {
    id: page

    required property PatrolPersons logic

    objectName: "AddPersonPage"
    title: Texts.get("QUOR_STR_LBL_USER_ADD_SCRN_NAME_02")
    sound: SE.No
    onBackClicked: logic.goBack()
    stepCount: 3
    step: logic.view === PatrolPersons.AddPhotoShot ? 3 : logic.view === PatrolPersons.AddPhotoHelp ? 2 : 1
    picture: step === 1 ? "mivo_face" : "person_meets_mivo"
    pictureHeight: step === 2 ? 440 : 280
    heading: step === 3 ? Texts.get("QUOR_STR_GUD_USER_ADD_SHOOTING_02") : ""
    message: step === 1 ? Texts.get("QUOR_STR_GUD_USER_ADD_SHOOTING") : ""
    buttons: Button {
        objectName: "GoOn"
        width: parent.width
        enabled: page.logic.canGoOn
        iconName: page.step === 3 ? "camera" : ""
        text: Texts.get(page.step === 3 ? "QUOR_STR_BTN_USER_ADD_REGISTER" : "QUOR_STR_BTN_GENERAL_NEXT")
        sound: SE.Yes
        onClicked: page.step === 1 ? page.logic.OnClick_ToPersonAddPhotoShotHelp()
                 : page.step === 2 ? page.logic.OnClick_ToPersonAddPhotoShot() : page.logic.OnClick_AddPerson()
    }

    PersonForm { visible: page.step === 1; logic: page.logic }
    BodyText {
        visible: page.step === 2
        centred: true
        text: Texts.get("QUOR_STR_GUD_USER_ADD_SHOOTING_NOTE", page.logic.inTexts)
        Accessible.role: Accessible.Heading // A screen reader hears that the step has come.
    }
    HintBubble {
        anchors.horizontalCenter: parent.horizontalCenter
        visible: page.step === 2
        bold: true
        text: page.logic.isRobotJapanese ? "↔ 30–50 cm" : "↔ 12–20 in"
        Accessible.role: Accessible.StaticText // It doesn't pass: it is told with the step.
    }
    Section {
        visible: page.step === 3
        padded: true
        footnote: Texts.get("QUOR_STR_GUD_USER_ADD_REGISTER_NOTE", page.logic.inTexts)

        BodyText { text: Texts.get("QUOR_STR_GUD_USER_ADD_SHOOTING_02_NOTE", page.logic.inTexts) }
    }
}
