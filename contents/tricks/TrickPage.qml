import QtQuick
import Mivo.Contents
import Mivo.Ui

ContentsPage {
    id: page

    required property TrickInformation information
    required property TrickActions actions
    required property TrickSharing sharing
    readonly property int offer: information.offer
    readonly property bool isNew: offer === TrickInformation.Teach
    readonly property bool isPrivate: information.ownership === TrickInformation.PrivateOwned
    readonly property bool isPublic: information.ownership === TrickInformation.SharedOwned
    readonly property bool isShared: isPublic || information.ownership === TrickInformation.SharedReceived

    signal editClicked

    title: Texts.get("QUOR_STR_LBL_ACT_DETAIL_SCRN_NAME")
    onVisibleChanged: body.contentY = 0
    buttons: Row {
        id: bar

        readonly property real half: (width - spacing) / 2

        width: parent.width
        visible: page.offer !== TrickInformation.Nothing
        spacing: Theme.gapSmall

        Button {
            width: bar.half
            visible: page.offer !== TrickInformation.TryOnly
            primary: page.isNew
            horizontalPadding: Theme.gapSmall
            text: page.isNew ? Texts.get("QUOR_STR_BTN_ACT_DETAIL_LEARN") : Texts.get("QUOR_STR_BTN_ACT_DETAIL_FORGOT")
            sound: SE.Yes
            onClicked: page.isNew ? page.actions.BehaviorDetail_btn_Remember_Start() : page.actions.BehaviorDetail_btn_Forget_Popup()
        }
        Button {
            width: page.offer === TrickInformation.TryOnly ? bar.width : bar.half
            enabled: !page.isNew
            horizontalPadding: Theme.gapSmall
            text: Texts.get("QUOR_STR_BTN_ACT_DETAIL_ACT_PLAY")
            sound: SE.Yes
            onClicked: page.actions.BehaviorDetail_btn_Run_Start()
        }
    }

    ContentPortrait { size: 300; icon: page.information.icon; picture: page.information.picture; name: page.information.name }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        visible: page.isShared
        spacing: Theme.gapSmall

        Button {
            objectName: "LikeButton"
            small: true
            primary: page.information.isLiked
            iconName: "heart"
            text: Texts.get("QUOR_STR_GUD_ACT_DETAIL_NICE") + page.information.likeCount
            sound: SE.Yes
            spokenChecked: primary
            onClicked: page.information.toggleLike()
        }
        ContentTag {
            anchors.verticalCenter: parent.verticalCenter
            text: Texts.get("QUOR_STR_GUD_ACT_DETAIL_SHARE_DL") + page.information.downloadCount
        }
        ContentTag {
            anchors.verticalCenter: parent.verticalCenter
            visible: page.isPublic
            iconName: "globe"
            text: Texts.get("QUOR_STR_STU_ACT_DETAIL_SHARE_OPEN")
        }
    }
    Section {
        padded: true

        BodyText { text: page.information.description }
        NoteText { text: page.information.credits; lineHeight: 0.7 }
    }
    Section {
        visible: page.isPrivate || page.isPublic
        footnote: page.isPublic ? Texts.get("QUOR_STR_GUD_ACT_DETAIL_EDIT") : ""

        ListRow {
            visible: page.offer === TrickInformation.ForgetOrTry
            enabled: page.isPrivate
            iconName: "edit"
            text: Texts.get("QUOR_STR_BTN_ACT_DETAIL_EDIT")
            sound: SE.Yes
            onClicked: page.editClicked()
        }
        ListRow {
            iconName: page.isPublic ? "share" : "globe"
            text: page.isPublic ? Texts.get("QUOR_STR_BTN_ACT_DETAIL_POST_SNS") : Texts.get("QUOR_STR_BTN_ACT_DETAIL_SHARE_START")
            sound: SE.Yes
            onClicked: page.isPublic ? page.sharing.onClick_sharePost() : page.sharing.onClick_shareStart()
        }
        ListRow {
            visible: page.isPublic
            iconName: "lock"
            text: Texts.get("QUOR_STR_BTN_ACT_DETAIL_SHARE_END")
            sound: SE.Yes
            onClicked: page.sharing.onClick_shareStop()
        }
    }
}
