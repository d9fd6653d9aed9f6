import QtQuick
import Mivo.Engine
import Mivo.Ui
import Mivo.Server
import Mivo.Robot3d
import Mivo.Shop
import Mivo.Friends
import Mivo.Feeding

AppScene {
    id: scene

    Item {
        objectName: "FeedModeManager"

        FeedModeManager {
            id: manager

            startUp: startUp
            controls: controls
            watch: watch
            states: dishStates
            food: food
            meal: meal
            afterMeal: afterMeal.controller
            actions: actions
            guests: guests
            friendMenu: friendMenu.controller
            friendTutorial: tutorialPopups.tutorial
            arMode: cameraView.mode
            feedMenuController: menu.controller
            userItemListShortcutController: quickList.controller
            userPresentListController: presents.controller
            stamps: stamps.controller
            autoChargeFeedController: topUp.controller
            history: history
            feedSettingMenu: settings.controller
            feedFurufuruPopupController: shakeBox.controller
            belongings: belongings
            shop: shop.manager
            balance: shop.balance
            catalogue: catalogue
            m_messageCardDataManager: cards
            m_loadMessageCardAssetBundle: cardDownload
            m_messageCardSelectPopupController: cardPopup.controller
            m_fashionDataManager: fashions
            ozleController: room.robotController
            dogBowlController: room.dish
        }
        FeedStart {
            id: startUp

            screen: manager
            cameraManager: room.rig.manager
            backgroundGesture: room.background.handler
            ozleAppearance: room.robot.appearance
            m_loadFashionAssetBundle: fashionDownload
            helpPopupManager: help.controller
            m_help_once_Popup: collectionNotice.manager
        }
        FeedControls { id: controls; screen: manager }
        DishWatch { id: watch; screen: manager }
        DishStates { id: dishStates; screen: manager }
        DishFood {
            id: food

            screen: manager
            default3DCamera: room.rig.camera.logic
            messageCamera: overlay.camera
            flatRoot: overlay.flatRoot
            overlayRoot: overlay.viewRoot
            effectRoot: room.table
        }
        FeedHistory { id: history; screen: manager; popup: diary.controller }
        FeedMeal { id: meal; screen: manager }
        ItemActions {
            id: actions

            screen: manager
            itemUseConfirmPopupController: usePopup.controller
            purchaseItemPopupController: buyPopup.controller
        }

        FeedGuests {
            id: guests

            screen: manager
            friendTargetPoint: room.friendPlace
            default3DCamera: room.rig.camera.logic
            feedModeCameraGesture: room.rig.feedMode
            lookout: room.lookout
            sharedLookout: room.sharedLookout
        }
        Belongings { id: belongings }
        FeedSelfAccessoryManager { id: accessories }
        FeedCatalogue { id: catalogue; m_downloadConfirmProgress: downloads.manager; m_feedDataManager: foodNames }
        OZLEFeedDataManager { id: foodNames; objectName: "FeedDataManager" }
        FashionDataManager { id: fashions; objectName: "FashionDataManager" }
        LoadFashionAssetBundle { id: fashionDownload; m_downloadConfirmProgress: downloads.manager }
        MessageCardDataManager { id: cards }
        LoadMessageCardAssetBundle { id: cardDownload; m_downloadConfirmProgress: downloads.manager }
    }

    FeedRoom {
        id: room
        anchors.fill: parent
        z: Layer.BehindMenus
        SceneObject.shown: !cameraView.controller.isOpen
        accessories: accessories
        presents: presents.controller
        showsPresentBox: controls.isEmptyDishUIShown
    }
    Connections {
        target: room.dish
        function onTapped() { quickList.controller.OpenUsetItemListShortcut() }
    }
    FeedOverlay {
        id: overlay
        parent: cameraView.controller.isOpen ? cameraView.overlay : scene
        anchors.fill: parent
        z: Layer.BehindMenus + 1
        isViewInUse: food.hasOverlay
    }
    FeedArView { id: cameraView; screen: manager; feedControls: controls }
    Item { anchors.fill: parent; visible: tutorialPopups.tutorial.isRunning; TouchShield {} }
    FeedButtons {
        screen: manager
        controls: controls
        balance: shop.balance
        presents: presents.controller
        help: help.controller
        history: history
        friendMenu: friendMenu.controller
        arMode: cameraView.mode
        visible: controls.isNormalUIShown && !arMode.isInUse && !tutorialPopups.tutorial.isRunning
    }

    FeedMenuPage { id: menu; screen: manager; balance: shop.balance }
    PresentPage { id: presents; screen: manager }
    FeedSettingPages { id: settings; screen: manager; help: help.controller }
    ShakeBox { id: shakeBox; screen: manager }
    QuickList { id: quickList; screen: manager }
    ItemUsePopup { id: usePopup }
    MessageCardSelectPopup { id: cardPopup }
    PurchaseItemPopup { id: buyPopup }
    ShopPopups { id: shop; downloads: downloads.manager }
    AutoChargePopups { id: topUp; screen: manager }
    HistoryPopup_Canvas { id: diary }
    StampPopups { id: stamps; screen: manager }
    FeedFriendMenu { id: friendMenu; screen: manager; fashionDownload: fashionDownload }
    FeedTutorialPopups { id: tutorialPopups; screen: manager; usePopup: usePopup.controller }
    FeedHelp { id: help }
    AfterMealPopups { id: afterMeal; screen: manager; camera: room.rig.camera.logic }
    Dialog {
        id: collectionNotice
        objectName: "CollectionNotice"
        emblem: "book"
        title: Texts.get("QUOR_STR_GUD_FOOD_TOP_ANNOUNCE_01")
        message: Texts.get("QUOR_STR_GUD_FOOD_TOP_ANNOUNCE_01_NOTE")
        hasNo: false
    }
    BackKeyListener { entryId: 1071015; enabled: collectionNotice.visible; onPressed: collectionNotice.manager.OnClickNoButton() }
    DownloadProgress_Canvas { id: downloads }
}
