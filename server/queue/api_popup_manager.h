#pragma once

#include "engine/scene/world.h"
#include "ui/errors/common_error_popup.h"
#include "ui/errors/error_popup.h"

// The error popups of failed requests. Unlike a service it ends with its scene, and the next scene gets its own.
class quorAPIPopupManager : public Component {
    Q_OBJECT

public:
    using Action = std::function<void()>;

    static quorAPIPopupManager &Instance();

    // The text is for eGeneric. False when there is no popup to show.
    bool ShowErrorPopup(ErrorPopup_Manager::ErrorState state, Action retry = {}, Action timeOut = {},
                        const QString &generic_text = {}, int sortOrder = 0);
    // Also waits until it has finished hiding, or has gone with its scene.
    Task<ErrorPopup_Manager::Ending> ShowErrorPopupCoroutine(ErrorPopup_Manager::ErrorState state, Action retry = {},
                                                             Action timeOut = {}, QString generic_text = {},
                                                             int sortOrder = 0);
    bool IsShowErrorPopup() const { return m_errorPopup && m_errorPopup->IsShowPopup(); }
    bool IsHideCompleteErrorPopup() const { return m_errorPopup && m_errorPopup->IsHideCompletePopup(); }

    ErrorPopup_Manager *GetErrorPopupManager() const { return m_errorPopup; }
    // For a screen's own error texts.
    quorAPICommonErrorPopupController *GetErrorPopupCtrl() const { return m_commonPopup; }

protected:
    void awake() override;

private:
    QPointer<ErrorPopup_Manager> m_errorPopup;
    QPointer<quorAPICommonErrorPopupController> m_commonPopup;
};
