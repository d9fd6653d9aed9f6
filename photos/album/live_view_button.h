#pragma once

#include "ui/popups/simple_popup.h"
#include "ui/widgets/popup_check.h"

// The album's way to the live view: it makes sure that phone and robot can stream, and starts the stream.
class LiveViewButton : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, m_VideoStreamCautionPopup)
    SCENE_REF(CheckPopupBoolToggle, m_dontAskAgain)
    VIEW_STATE(bool, isAvailable, true)

public:
    Q_INVOKABLE void OnClick_VideoStream();

protected:
    void start() override;

private:
    Task<> GoToVideoStreamCoroutine();
    Task<bool> acceptsMobileData();

    TaskHandle m_going;
};
