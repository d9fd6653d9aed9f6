import QtQuick
import Mivo.Ui
import Mivo.Owner
import Mivo.Settings

AppScene {
    id: scene

    readonly property string region: manager.isJapan ? "JP" : "US"

    Quor1054UserprofileSM {
        id: manager
        objectName: "quor_1054_userprofile_SM"
        m_NameEditPopup: nameEditor.page
        m_BirthdayEditPopup: datePicker.manager
    }
    AccountDeletion {
        id: deletion
        priorConfirmPopup: firstQuestion.manager
        confirmAccountDeletionPopup: lastQuestion.manager
        finishedPopup: farewell.manager
    }

    Page {
        title: Texts.get("QUOR_STR_LBL_USER_CONF_USER_PROF")
        hasBack: manager.isLoaded && !manager.is_new_user
        sound: SE.Yes
        body.visible: manager.isLoaded
        onBackClicked: manager.OnClickCloseButton()
        buttons: Button {
            objectName: "OkButton"
            width: parent.width
            visible: manager.isLoaded
            dimmed: !manager.isOkEnabled
            text: Texts.get("QUOR_STR_BTN_GENERAL_OK")
            sound: SE.Yes
            onClicked: manager.OnClickOk()
        }

        Vignette { width: parent.width; height: 400; name: "vignette_cake" }
        BodyText { visible: manager.is_new_user; centred: true; text: Texts.get("QUOR_STR_GUD_USER_CONF_INTRO_01_NOTE") }
        OwnerForm {
            name: manager.userName
            birthday: manager.birthDayText
            isBirthdayPutOff: manager.birthday_later_set_flag
            sound: SE.Yes
            onNameClicked: manager.OnClickUserNameEdit()
            onBirthdayClicked: manager.OnClickBirthDayEdit()
            onLaterClicked: manager.OnClickLaterSetting()
        }
        Section {
            visible: manager.canDeleteAccount
            footnote: Texts.get(`QUOR_STR_GUD_USER_CONF_ACCOUNT_DEL_${scene.region}_V4_6_0`)

            ListRow {
                objectName: "DeleteAccountButton"
                iconName: "delete"
                text: Texts.get("QUOR_STR_BTN_USER_CONF_DELETE")
                sound: SE.Yes
                onClicked: deletion.OnDeleteAccountButton()
            }
        }
    }

    TextEditPage { id: nameEditor }
    BirthdayEditPopup { id: datePicker }
    Dialog {
        id: firstQuestion

        emblem: "info"
        title: Texts.get(`QUOR_STR_GUD_ACCOUNT_DEL_PREPARE_DEL_${scene.region}_V4_6_0`)
        message: Texts.get("QUOR_STR_GUD_ACCOUNT_DEL_PREPARE_DEL_NOTE_" + scene.region + (deletion.linkedPelk ? "_PELK" : ""))
        yesText: Texts.get("QUOR_STR_BTN_ACCOUNT_DEL_DELETE_READY")
    }
    Dialog {
        id: lastQuestion

        emblem: "delete"
        title: Texts.get("QUOR_STR_GUD_ACCOUNT_DEL_CONFIRM_DEL_V4_6_0")
        message: Texts.get(`QUOR_STR_GUD_ACCOUNT_DEL_CONFIRM_DEL_NOTE_${scene.region}_V4_6_0`)
        yesText: Texts.get("QUOR_STR_BTN_ACCOUNT_DEL_DELETE_V4_6_0")
        destructive: true
    }
    PassingNotice { id: farewell; message: Texts.get("QUOR_STR_GUD_ACCOUNT_DEL_FINISH_DEL") }
}
