import QtQuick
import Mivo.Ui
import Mivo.Server
import Mivo.Robot3d
import Mivo.Shop
import Mivo.Friends

AppScene {
    FriendsScreen {
        id: screen
        objectName: "quor_1072_friend_SM"
        tabs: tabs
        lists: lists
        friendPage: friendProfile.page
        ownProfile: ownProfile
        tutorial: tutorial
        danceNews: danceNews
        m_AddFriendCanvas: addFriend.panel
        m_settingHiddenFriendListCanvas: hiddenPage.panel
        searchPlace: searchPlace
        m_friendDanceParamPopupController: dances.list
        wardrobe: wardrobe
        m_loadFashionAssetBundle: fashionDownload
    }
    FriendTabs { id: tabs }
    FriendLists { id: lists; normal: normalList; hidden: hiddenList }
    FriendListBrowser { id: normalList; list: friendRows.manager; chooser: choices.sheet }
    FriendListBrowser { id: hiddenList; list: hiddenRows.manager; chooser: choices.sheet }
    OwnProfile {
        id: ownProfile
        editPage: editor.panel
        m_ownerNicknameEditPage: nicknameEditor.page
        m_friendIconEditPopup: photoEditor.editor
        chooser: choices.sheet
        danceNews: danceNews
    }
    FriendDanceNews {
        id: danceNews
        m_friendDanceLearnPopupController: learned.controller
        m_friendDanceTutorialPopupController: danceTutorial.controller
    }
    FriendTutorial {
        id: tutorial
        lists: lists
        tabs: tabs
        help: helpPages.help
        addFriendPage: addFriend.panel
        m_tutorialStartPopup: tutorialPopups.start
        m_tutorialSimplePopup: tutorialPopups.simple
        addFriendButton: addButton
        searchButton: addFriend.searchButton
        settingsTab: lastTab
        robotLinkButton: settings.robotLinkButton
    }
    FriendHistory {
        id: history
        friendPage: friendProfile.page
        popup: historyPopup.controller
        m_messageCardDataManager: cards
        m_loadMessageCardAssetBundle: cardDownload
        m_feedDataManager: foods
    }
    MessageCardDataManager { id: cards }
    LoadMessageCardAssetBundle { id: cardDownload; m_downloadConfirmProgress: downloads.manager }
    OZLEFeedDataManager { id: foods; objectName: "FeedDataManager" }
    Fashion_Canvas {
        id: wardrobe
        chooserTemplate: "FashionChooserPage"
        m_downloadConfirmProgress: downloads.manager
        m_headerCanvas: page
        m_furumai_contents: page
    }
    LoadFashionAssetBundle { id: fashionDownload; m_downloadConfirmProgress: downloads.manager }

    Page {
        id: page

        readonly property int tab: screen.isReady ? tabs.current : -1

        objectName: "FriendsPage"
        title: Texts.get("QUOR_STR_LBL_FRIEND_SCRN_NAME")
        sound: SE.No
        onBackClicked: Screens.go(Screens.RobotPage)
        action: HomeButton { onClicked: Screens.go(Screens.Home) }
        pinned: [
            Tabs {
                id: tabBar
                options: [Texts.get("QUOR_STR_BTN_FRIEND_FRIEND"), Texts.get("QUOR_STR_BTN_FRIEND_PROFILE"),
                          Texts.get("QUOR_STR_BTN_FRIEND_SETUP")]
                currentIndex: tabs.current
                sound: SE.Yes
                onPicked: index => screen.OnClick_Tab(index)

                Item { id: lastTab; x: 2 * width; width: tabBar.width / 3; height: tabBar.height }
            },
            FriendListControls { browser: normalList; visible: page.tab === FriendTabs.Friend }
        ]
        fill: Item {
            anchors.fill: parent
            visible: page.tab === FriendTabs.Friend

            FriendRows { id: friendRows; onWantsMore: normalList.OnScrollEnd() }
            NoFriends { browser: normalList }
        }
        buttons: Button {
            id: addButton
            objectName: "AddFriendButton"
            width: parent.width
            height: visible ? implicitHeight : 0
            visible: page.tab === FriendTabs.Friend
            iconName: "add"
            text: Texts.get("QUOR_STR_BTN_FRIEND_ADD_FRIEND")
            sound: SE.Yes
            onClicked: screen.OnClick_AddFriend()
        }

        OwnProfileTab { visible: page.tab === FriendTabs.Profile; screen: screen; profile: ownProfile; history: history }
        FriendSettingsTab { id: settings; visible: page.tab === FriendTabs.Setting; screen: screen; help: helpPages.help }
    }

    FriendPage {
        id: hiddenPage
        objectName: "HiddenFriends"
        title: Texts.get("QUOR_STR_LBL_FRIEND_CONF_SCRN_NAME_02")
        pinned: NoteText { centred: true; text: Texts.get("QUOR_STR_GUD_FRIEND_CONF_INTRO_01") }
        fill: [
            FriendRows { id: hiddenRows; onWantsMore: hiddenList.OnScrollEnd() },
            NoFriends { browser: hiddenList; text: Texts.get("QUOR_STR_GUD_FRIEND_CONF_FRIEND_NONE") }
        ]
    }
    OwnProfileEditor { id: editor; profile: ownProfile }
    FriendHelpPages { id: helpPages; mayStartTutorial: screen.isInNormalMode }
    AddFriend { id: addFriend; lists: lists; maySearch: screen.mayFeedWithFriend; onSearchClicked: screen.OnClick_ShowMatching() }
    FriendProfile { id: friendProfile; screen: screen; lists: lists; history: history }
    FriendDanceList { id: dances }
    HistoryPopup_Canvas { id: historyPopup }

    Item { id: searchPlace; anchors.fill: parent; z: Layer.Popup }
    FriendChoiceSheet { id: choices }
    TextEditPage { id: nicknameEditor; objectName: "NicknameEditor"; title: Texts.get("QUOR_STR_LBL_PROFILE_NICKNAME_PUBLIC") }
    FriendIconEditor { id: photoEditor }
    FriendDanceLearnPopup { id: learned }
    FriendDanceTutorialPopup { id: danceTutorial }
    FriendTutorialPopups { id: tutorialPopups; tutorial: tutorial }
    DownloadProgress_Canvas { id: downloads }
}
