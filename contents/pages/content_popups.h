#pragma once

#include "core/texts/text_manager.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/simple_popup.h"

// A screen's own popup that its logic opens and closes by hand, and that the back key closes.
class BackClosedPopup : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, popup)
    SCENE_FIELD(int, backKeyId, 0)

public:
    void ShowPopup();
    // Does nothing to one that is closed.
    Q_INVOKABLE void hidePopup(bool immediately = false);

private:
    std::optional<BackEntry> m_entry;
};
