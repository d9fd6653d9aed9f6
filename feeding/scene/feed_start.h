#pragma once

#include "feeding/help/feed_help.h"
#include "feeding/scene/feed_part.h"
#include "robot3d/camera/background_gesture_handler.h"
#include "robot3d/camera/camera_manager.h"
#include "robot3d/fashion/load_fashion_asset_bundle.h"
#include "robot3d/robot/ozle_appearance.h"
#include "ui/popups/simple_popup.h"

// From the first frame until the screen can be used, or the owner has been told why not and is taken home.
class FeedStart : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_06_play::CameraManager, cameraManager)
    SCENE_REF(quor_06_play::BackgroundGestureHandler, backgroundGesture)
    SCENE_REF(quor_06_play::OZLEAppearance, ozleAppearance)
    SCENE_REF(LoadFashionAssetBundle, m_loadFashionAssetBundle)
    SCENE_REF(FeedExplainPopupController, helpPopupManager)
    SCENE_REF(SimplePopup_Manager, m_help_once_Popup)

public:
    void Show();
    // They may come after the screen has opened.
    Task<> untilCardsHaveCome();

private:
    struct Loads;

    Task<> ShowCoroutine();
    Task<bool> prepare();
    Loads beginLoads();
    Task<bool> loadFood();
    Task<bool> awaitServices(Loads loads);
    Task<> awaitPackages(Loads loads);
    Task<> loadCards(Loads loads);
    Task<> loadClothes(Loads loads);
    Task<> tellInTheRoom(eStringID message);
    Task<> untilItMayAsk();
    Task<> welcome();

    TaskHandle m_cards;
    bool m_isOwnerWaiting = false;
};
