#pragma once

#include "home/loginbonus/login_bonus_popup.h"
#include "home/news/news_manager.h"
#include "home/robot/ozle_controller_home.h"
#include "home/scene/header_views.h"
#include "robot3d/camera/camera_manager.h"
#include "robot3d/core/ozle_appearance.h"

// Lets the current robot live in home's room, in its own colours and clothes, for the owner to turn, zoom and tap.
class HomePlaceholder : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_06_play::OZLEAppearance, appearance)
    SCENE_REF(ozleController_home, ozleController)
    SCENE_REF(quor_06_play::CameraManager, cameraManager)
    SCENE_REF(quor_06_play::BackgroundGestureHandler, backgroundGesture)
    SCENE_REF(quor_common_info_controller, info)
    SCENE_REF(quor_1008_common_view_Manager, view)
    SCENE_REF(quor_1009_news_NewsManager, news)
    SCENE_REF(LoginBonusPopupController, stampCard)

protected:
    void start() override;

private:
    Task<> dress();
    Task<> loadDances();
    void takeMood();
};
