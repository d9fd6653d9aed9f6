pragma ComponentBehavior: Bound
import QtQuick
import Mivo.Ui
import Mivo.Security

Page {
    id: page

    required property PatrolPersons logic

    objectName: "PersonListPage"
    title: Texts.get("QUOR_STR_LBL_USER_ADD_SCRN_NAME")
    sound: SE.No
    onBackClicked: logic.goBack()
    fill: [
        EmptyState { visible: page.logic.isListEmpty; iconName: "person"; text: Texts.get("QUOR_STR_GUD_USER_ADD_NO_DATA") },
        FailedState { visible: page.logic.hasFailed; onRetry: page.logic.retry() }
    ]
    buttons: Button {
        objectName: "AddPerson"
        width: parent.width
        iconName: "add"
        text: Texts.get("QUOR_STR_BTN_USER_ADD_ADD_PERSON")
        sound: SE.Yes
        onClicked: page.logic.OnClick_ToPersonAddName()
    }

    Section {
        visible: page.logic.people.count > 0

        Repeater {
            model: page.logic.people

            ListRow {
                id: row

                required property int index
                required property var entry

                leftPadding: avatar.x + avatar.width + Theme.gapSmall + Theme.gapTiny
                minimumHeight: avatar.height + Theme.gap
                text: entry.name
                bold: true
                detail: `${Texts.get("QUOR_STR_LBL_USER_DETAIL_BIRTHDAY")}  ${entry.birthday}`
                sound: SE.Yes
                onClicked: page.logic.OnClick_ToPersonInfo(index)

                FaceAvatar {
                    id: avatar

                    x: Theme.gap
                    anchors.verticalCenter: parent.verticalCenter
                    image: row.entry.face
                    isLoading: row.entry.isLoading
                }
            }
        }
    }
}
