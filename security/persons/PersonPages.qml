pragma ComponentBehavior: Bound

import QtQuick
import Mivo.Ui
import Mivo.Setup
import Mivo.Security

// The pages of the patrol screen that are about people, with their popups.
Item {
    id: root

    required property Quor1063HontaiSecuritySM service
    required property Quor1056EditPage namePage
    readonly property alias logic: persons

    anchors.fill: parent

    PatrolPersons {
        id: persons

        service: root.service
        m_personNameEdit: root.namePage
        m_birthdayEditPopup: birthdayPicker.manager
        photoEnablePopup: cameraOff.guidance
        deletePopup: deletion.manager
        m_personAddPhotoShotPopup: shooting.manager
        m_personAddErrorPopup_Canvas: notLearnt.manager
    }
    Lazy {
        place: root
        wanted: persons.isShown && persons.view === PatrolPersons.List

        PersonListPage { visible: persons.isShown && persons.view === PatrolPersons.List; logic: persons }
    }
    Lazy {
        place: root
        wanted: persons.isShown && persons.view >= PatrolPersons.AddName

        AddPersonPage { visible: persons.isShown && persons.view >= PatrolPersons.AddName; logic: persons }
    }
    Lazy {
        place: root
        wanted: persons.isShown && persons.view === PatrolPersons.Details

        Page {
            objectName: "PersonPage"
            visible: persons.isShown && persons.view === PatrolPersons.Details
            title: Texts.get("QUOR_STR_LBL_USER_DETAIL_SCRN_NAME")
            sound: SE.No
            onBackClicked: persons.goBack()
            buttons: [
                Button {
                    objectName: "SavePerson"
                    width: parent.width
                    enabled: persons.canGoOn
                    text: Texts.get("QUOR_STR_BTN_USER_DETAIL_SETUP")
                    sound: SE.Yes
                    onClicked: persons.OnClick_UpdatePerson()
                },
                Button {
                    objectName: "DeletePerson"
                    width: parent.width
                    primary: false
                    destructive: true
                    text: Texts.get("QUOR_STR_BTN_USER_DETAIL_DELETE")
                    sound: SE.Yes
                    onClicked: persons.OnClick_DeletePerson()
                }
            ]

            FaceAvatar { anchors.horizontalCenter: parent.horizontalCenter; size: 360; image: persons.face; isLoading: persons.isFaceLoading }
            PersonForm { logic: persons }
        }
    }

    BirthdayEditPopup { id: birthdayPicker; title: Texts.get("QUOR_STR_LBL_USER_DETAIL_BIRTHDAY") }
    GuidancePhotoEnablePopup_Canvas { id: cameraOff }
    Dialog {
        id: deletion

        emblem: "delete"
        destructive: true
        message: Texts.get("QUOR_STR_GUD_USER_DETAIL_CONFIRM_DEL", persons.inTexts)
        yesText: Texts.get("QUOR_STR_BTN_USER_DETAIL_DELETE_ST")
    }
    WaitDialog {
        id: shooting

        picture: "person_meets_mivo"
        title: Texts.get("QUOR_STR_GUD_USER_ADD_REG_PROCESS")
        centred: false
        message: Texts.get("QUOR_STR_GUD_USER_ADD_SHOOTING_02_NOTE", persons.inTexts)
    }
    Dialog {
        id: notLearnt

        emblem: "camera"
        hasNo: false
        title: Texts.get("QUOR_STR_ERR_USER_ADD_REGISTER")
        message: Texts.get(persons.isRobotJapanese ? "QUOR_STR_ERR_USER_ADD_REGISTER_NOTE" : "QUOR_STR_ERR_USER_ADD_REGISTER_NOTE_US")
    }
}
