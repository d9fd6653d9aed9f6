import QtQuick
import Mivo.Friends
import Mivo.Ui

// The search for a new friend. Logic makes it by FriendMatchingPopupManager::in().
Item {
    id: root

    readonly property var labels: manager.criteriaLabels

    objectName: "FriendMatchingPopup"
    anchors.fill: parent

    FriendMatchingPopupManager {
        id: manager
        panel: results.panel
        criteriaPage: criteria.panel
        m_friendListManager: rows.manager
        chooser: choices.sheet
        m_nameEditPage: nameEditor.page
        m_profilePopup: profile.card
        secondRow: secondRow
    }

    FriendPage {
        id: results
        screenName: "FriendMatchingPopup"
        title: manager.m_labelText
        pinned: [
            BodyText { centred: true; text: Texts.get("QUOR_STR_GUD_FOOD_W_NEW_FRIEND_INTRO_02") },
            NoteText { centred: true; text: manager.m_criteriaText }
        ]
        fill: [
            FriendRows { id: rows },
            Item { id: secondRow; x: Theme.gap; y: rows.rowHeight + Theme.gapTiny; width: rows.width - 2 * x; height: rows.rowHeight - 2 * Theme.gapTiny },
            EmptyState { visible: text !== ""; iconName: "search"; text: manager.m_notFoundText }
        ]
        buttons: Button {
            objectName: "CriteriaButton"
            width: parent.width
            primary: false
            iconName: "search"
            text: Texts.get("QUOR_STR_BTN_FOOD_W_NEW_FRIEND_SEARCH")
            sound: SE.Yes
            onClicked: manager.OnClick_Search()
        }
    }
    FriendPage {
        id: criteria
        depth: 1
        screenName: "FriendMatchingPopupSearch"
        title: Texts.get("QUOR_STR_LBL_FOOD_W_NEW_FRIEND_SEARCH")
        buttons: Button {
            objectName: "SearchButton"
            width: parent.width
            text: Texts.get("QUOR_STR_BTN_FOOD_W_NEW_FRIEND_SEARCH_ST")
            sound: SE.Yes
            onClicked: manager.OnClick_SearchOk()
        }

        Section {
            ListRow {
                text: Texts.get("QUOR_STR_LBL_OZLE_SCRN_SEX")
                value: root.labels.gender ?? ""
                sound: SE.Yes
                onClicked: manager.OnClick_Gender()
            }
            ListRow {
                text: Texts.get("QUOR_STR_LBL_FOOD_W_NEW_FRIEND_BIRTHDAY")
                value: root.labels.birthMonth ?? ""
                sound: SE.Yes
                onClicked: manager.OnClick_Birthmonth()
            }
            ListRow {
                text: Texts.get("QUOR_STR_LBL_W_NEW_FRIEND_NAME")
                value: root.labels.name ?? ""
                sound: SE.Yes
                onClicked: manager.OnClick_Name()
            }
            ListRow {
                text: Texts.get("QUOR_STR_LBL_W_NEW_FRIEND_REGION")
                value: root.labels.region ?? ""
                sound: SE.Yes
                onClicked: manager.OnClick_Region()
            }
        }
    }
    TextEditPage {
        id: nameEditor
        objectName: "NameEditor"
        title: Texts.get("QUOR_STR_LBL_W_NEW_FRIEND_NAME")
        explanation: Texts.get("QUOR_STR_GUD_W_NEW_FRIEND_NAME")
    }
    FriendChoiceSheet { id: choices }
    FriendProfilePopup { id: profile }
}
