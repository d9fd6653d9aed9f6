import QtQuick
import Mivo.Contents
import Mivo.Friends
import Mivo.Ui

AppScene {
    TricksScreen {
        id: screen

        m_contentInfomation: information
        slide: pages.slide
        m_TwiceBehaviourErrPopup: twice.manager
        danceNews: dances
    }
    FriendDanceNews {
        id: dances

        m_friendDanceTutorialPopupController: danceTutorial.controller
        m_friendDanceLearnPopupController: danceLearnt.controller
    }
    TrickInformation { id: information }

    SlidingPages {
        id: pages

        listPage: TrickList { screen: screen }
        detailPage: TrickPage {
            information: information
            actions: questions.actions
            sharing: sharingPopups.sharing
            onEditClicked: editPanel.editing.onClick_OpenInputLearnMenu()
            onBackClicked: screen.onClick_InfomationReturn()
        }
    }
    Rectangle { anchors.fill: parent; visible: screen.isCovered; color: Theme.background }

    TrickEditPanel { id: editPanel; screen: screen; information: information }
    TrickQuestions { id: questions; screen: screen }
    TrickSharingPopups { id: sharingPopups; screen: screen }
    FriendDanceTutorialPopup { id: danceTutorial }
    FriendDanceLearnPopup { id: danceLearnt }
    Dialog { id: twice; message: Texts.get("QUOR_STR_ERR_ACTION_TWICE"); hasNo: false }
}
