/*
 * Declares a notice that leads to a settings screen, in three kinds that differ in their target
 * screen and in what they do with the return scene. The base class keeps the callbacks and the
 * back key entry, and asks two virtual methods whether a scene id counts and where to put it. A
 * service wraps the system-update kind, making the popup from its prefab when it is shown.
 */
#pragma once

#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/screens.h"
#include "ui/popups/scene_popup.h"
#include "ui/popups/simple_popup.h"

// Says that something must be set first, and offers the way to that screen, or to leave it for later.
class GuidancePopup : public Component {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Use one of the three kinds")
    SCENE_REF(SimplePopup_Manager, m_PopupManager)

public:
    using Callback = SimplePopup_Manager::Callback;

    static constexpr int CONST_NOT_SELECT_BACK_SCENE_ID = -1;
    static constexpr int CONST_BACK_KEY_SCENE_ID = 999901;

    // `backSceneId` is where the settings screen will return to.
    void Show(int backSceneId = CONST_NOT_SELECT_BACK_SCENE_ID, Callback onHide = {}, Callback onGoTo = {});
    // Returns a handle while the hiding still runs; onHide is called when it is done.
    TaskHandle Hide() { return run(HideCoroutine()); }
    bool IsOpen() const { return m_PopupManager->IsOpen(); }
    bool IsHideComplete() const { return m_PopupManager->IsHideComplete(); }

    Q_INVOKABLE void OnClickGoToButton();
    Q_INVOKABLE void OnClickLaterButton();

protected:
    explicit GuidancePopup(int targetScreen) : m_targetScreen(targetScreen) {}

    // An id of 0 or less leaves an earlier one in place: Show(1063) and then Show(0) still returns
    // to 1063.
    virtual bool replacesBackScene(int backSceneId) const { return backSceneId > 0; }
    // Does nothing for a kind whose target screen is given no return scene.
    virtual void handOverBackScene(int) const {}

private:
    Task<> HideCoroutine();

    int m_targetScreen;
    int m_backSceneId = CONST_NOT_SELECT_BACK_SCENE_ID;
    Callback m_OnHide, m_OnGoTo;
    // Held while the back key closes the notice. Resetting it gives the key back to the screen
    // below.
    std::optional<BackEntry> m_backEntry;
};

class GuidanceSysemUpdatePopup : public GuidancePopup {
    Q_OBJECT
    QML_ELEMENT

public:
    GuidanceSysemUpdatePopup() : GuidancePopup(Screens::SystemUpdate) {}

protected:
    // Even -1 replaces the stored id, so Show(1076) and then Show(-1) hands nothing over.
    bool replacesBackScene(int) const override { return true; }
    void handOverBackScene(int backSceneId) const override;
};

class GuidancePhotoEnablePopup : public GuidancePopup {
    Q_OBJECT
    QML_ELEMENT

public:
    GuidancePhotoEnablePopup() : GuidancePopup(Screens::PhotoSetting) {}

protected:
    void handOverBackScene(int backSceneId) const override;
};

class GuidancePushEnablePopup : public GuidancePopup {
    Q_OBJECT
    QML_ELEMENT

public:
    GuidancePushEnablePopup() : GuidancePopup(Screens::AppSettings) {}
};

// The system-update guidance for code that has none in its scene.
class GuidanceSystemUpdateManager : public Service<GuidanceSystemUpdateManager> {
public:
    bool Show(int backSceneId = GuidancePopup::CONST_NOT_SELECT_BACK_SCENE_ID, GuidancePopup::Callback onHide = {},
              GuidancePopup::Callback onGoToUpdate = {});
    bool Hide() { return m_popup.call(&GuidancePopup::Hide); }
    bool IsOpen() const { return m_popup && m_popup->IsOpen(); }
    // Also false when there is no popup, so this isn't simply the opposite of IsOpen.
    bool IsHideComplete() const { return m_popup && m_popup->IsHideComplete(); }
    Task<> WaitUntilClosed() const { return untilClosed(m_popup.data()); }

private:
    ScenePopup<GuidanceSysemUpdatePopup> m_popup{"prefab/00_common/ui/GuidanceSysemUpdatePopup_Canvas",
                                                 "SimplePopupNormal"};
};
