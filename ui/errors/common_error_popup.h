#pragma once

#include "ui/popups/simple_popup.h"

// An error or a confirmation that offers a choice. A button with a callback leaves the closing to it.
class quorAPICommonErrorPopupController : public PopupController {
    Q_OBJECT
    QML_NAMED_ELEMENT(QuorAPICommonErrorPopupController)
    VIEW_STATE(QString, title, {})
    VIEW_STATE(QString, desc, {})
    VIEW_STATE(QString, yesLabel, {})
    VIEW_STATE(QString, noLabel, {})
    VIEW_STATE(bool, hasYes, true)
    VIEW_STATE(bool, hasNo, true)

public:
    // A button without a label of its own says "OK" or "Cancel".
    void Setup(const QString &titleText, const QString &descText, bool btn_yes, bool btn_no,
               const QString &btn_yes_text = {}, const QString &btn_no_text = {}, Callback onYesCallback = {},
               Callback onNoCallback = {});
    TaskHandle Show() override;
    // The back key says "no", or closes what has only one button.
    Task<> showUntilClosed();
    bool IsAnimation() const { return m_PopupManager->IsAnimation(); }

    Q_INVOKABLE void OnClickYesButton();
    Q_INVOKABLE void OnClickNoButton();
};
