#pragma once

#include "core/camera/camera_picture.h"
#include "ui/editors/name_edit_popup.h"
#include "ui/popups/simple_popup.h"

// Adds a robot to the owner's account by its product key, typed or scanned. In the US a ZIP code goes with it.
class quor_1033_hontai_add_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1033HontaiAddSM)
    SCENE_REF(quor_name_edit_popup, codePopup)
    SCENE_REF(SimplePopup_Manager, scanPopup)
    SCENE_REF(CameraPicture, camera)
    SCENE_REF(SimplePopup_Manager, completedPopup)
    VIEW_STATE(QString, explanation, {})
    VIEW_STATE(QString, authCode, {})
    VIEW_STATE(QString, zipCode, {})
    // The product key's panel is shown, not the ZIP code's.
    VIEW_STATE(bool, isAuthCodeInput, true)
    VIEW_STATE(bool, isRegionUs, false)
    VIEW_STATE(bool, canSubmit, false)

public:
    Q_INVOKABLE void ShowAuthCodePopup() { begin(askAuthCode()); }
    Q_INVOKABLE void ShowZipCodePopup() { begin(askZipCode()); }
    Q_INVOKABLE void ShowScanQRCodePopup() { begin(scan()); }
    Q_INVOKABLE void ReturnToTop() { camera->close(); }
    Q_INVOKABLE void OnClickSubmitAuthCode();
    Q_INVOKABLE void OnClickSubmitZipCode() { begin(RegistarAuthCode_Process()); }
    Q_INVOKABLE void OnClickGoBackToProductCodeInput();
    Q_INVOKABLE void OnClickGoBackToStart() { begin(changeRegion()); }
    Q_INVOKABLE void goBack();

protected:
    void start() override;
    void update() override;
    void suspended(bool inBackground) override { m_isInBackground = inBackground; }

private:
    void begin(Task<> step);
    void report(const QString &view) const;
    Task<> askAuthCode();
    Task<> askZipCode();
    Task<> scan();
    Task<> changeRegion();
    Task<> RegistarAuthCode_Process();
    Task<bool> explainRefusal(QString errorCode);

    TaskHandle m_step;
    QString m_unansweredKey; // The server may have taken it.
    bool m_isInBackground = false;
};
