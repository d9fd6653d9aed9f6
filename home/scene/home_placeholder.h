#pragma once

#include "home/loginbonus/login_bonus_popup.h"
#include "home/news/news_manager.h"
#include "robot3d/camera/camera_manager.h"
#include "robot3d/core/ozle_appearance.h"
#include "robot3d/core/ozle_attachment.h"
#include "robot3d/core/ozle_eye.h"

// Shows the current robot in home's room, in its own colours and clothes, for the owner to turn and zoom.
class HomePlaceholder : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_06_play::OZLEAppearance, appearance)
    SCENE_REF(quor_06_play::OZLEEye, eye)
    SCENE_REF(quor_06_play::OZLEAttachment, attachment)
    SCENE_REF(quor_06_play::CameraManager, cameraManager)
    SCENE_REF(quor_06_play::BackgroundGestureHandler, backgroundGesture)
    SCENE_REF(quor_1009_news_NewsManager, news)
    SCENE_REF(LoginBonusPopupController, stampCard)

protected:
    void start() override;

private:
    Task<> dress();
};
