#pragma once

#include "ui/popups/message_popup.h"

// What the album and the detail view say for three seconds.
class PhotoMessage : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, popup)
    VIEW_STATE(QString, text, {})
    VIEW_STATE(bool, isDone, true)

public:
    Task<> ShowMessagePopupCoroutine(QString message, bool hasWorked = true)
    {
        text = message;
        isDone = hasWorked;
        co_await Util::Utility::ShowMessagePopupCoroutine(popup);
    }
};
