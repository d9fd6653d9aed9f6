#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/simple_popup.h"

// At home the back key asks whether to end the app, and takes that question back.
class QuitQuestion : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, m_AppQuitCheckPopup)

public:
    static constexpr int SCENEID_APP_QUIT_POPUP = 1004001;

    void AppliQuitCheckSet();
    Q_INVOKABLE void OnClick_CancelAppQuitCheckPopup();
    Q_INVOKABLE void OnClick_AppQuit();

private:
    void Open_AppQuitCheckPopup();
    void Close_AppQuitCheckPopup();

    std::optional<BackEntry> m_asks, m_takesBack;
};
