#pragma once

#include "ui/navigation/back_key_manager.h"
#include "ui/popups/simple_popup.h"

// Opens and closes a SetupSheet, which the back key closes too.
class SetupSheetController : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, popup)
    SCENE_FIELD(int, backKeyId, 0)

public:
    Q_INVOKABLE void open();
    Q_INVOKABLE void close() { hide(); }
    // A popup that has closed lifts the input block: await this before a wait begins.
    TaskHandle hide();
    bool isOpen() const { return m_backEntry.has_value(); }

private:
    std::optional<BackEntry> m_backEntry;
};
