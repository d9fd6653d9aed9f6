#pragma once

#include "owner/robots/robot_firmware_version.h"
#include "ui/popups/simple_popup.h"
#include "ui/widgets/popup_check.h"

// What comes before a screen with live video: phone and robot must be able to stream, and on mobile data the owner
// must agree. See StreamCaution.qml.
class StreamCheck : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, cautionPopup)
    SCENE_REF(CheckPopupBoolToggle, dontAskAgain)

public:
    // False when the owner has said no, or is being told why not.
    Task<bool> passes(RobotFirmwareVersion::FeatureCheck isAvailableRobot, int backKeyId);

private:
    Task<bool> acceptsMobileData(int backKeyId);
};
