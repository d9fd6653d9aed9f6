#pragma once

#include "core/permissions/runtime_permission.h"
#include "ui/navigation/screens.h"
#include "ui/popups/simple_popup.h"

// The first screen of a run: makes sure of what the app needs from the phone, then hands over to the boot logo.
class quor_1000_bootup_SceneManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1000BootupSceneManager)
    SCENE_FIELD(int, nextSceneIndex, Screens::BootLogo)

public:
    static constexpr qint64 dispStorageAlertSize = 524'288'000;

    void OnClick_TalkBackPopup() { m_TalkBackPopup->Hide(); }

protected:
    void start() override;
    void suspended(bool inBackground) override;
    void removed() override;

private:
    Task<> SetupCoroutine();
    // False when the app can't go on.
    Task<bool> RuntimePermit();
    Task<bool> RuntimePermitAndroid(AndroidPermission permission);
    Task<> showScreenReaderNote();

    QPointer<SimplePopup_Manager> m_TalkBackPopup;
    bool screenTransition = false;
};
