#pragma once

#include "ui/popups/message_popup.h"

// What the album and the detail view say for three seconds.
class PhotoMessage : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, popup)
    VIEW_STATE(QString, text, {})

public:
    Task<> ShowMessagePopupCoroutine(QString message)
    {
        text = message;
        co_await Util::Utility::ShowMessagePopupCoroutine(popup);
    }
};
