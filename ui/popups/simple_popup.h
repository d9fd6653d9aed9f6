#pragma once

#include "engine/animation/animator.h"

// Opens and closes a popup of the family (SimplePopup.qml), and holds its two answers. Input is blocked while it moves.
// Runs are neither queued nor cancelled: a hide marks the popup closed when its time is up, even if it was shown again.
class SimplePopup_Manager : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isUIDisableOnDestroy MEMBER IsUIDisableOnDestroy)
    SCENE_REF(Animator, m_PopupAnimController)

public:
    using Callback = std::function<void()>;

    void Setup(Callback onYesCallback, Callback onNoCallback);
    // Await the handle to wait for the animation.
    TaskHandle Show() { return run(open()); }
    TaskHandle Hide();
    Task<> ShowCoroutine() { co_await Show(); }
    Task<> HideCoroutine() { co_await Hide(); }
    void HideImmediately();

    // Shows the popup and ends when it has closed: true for Yes. Its buttons then also sound and close it.
    Task<bool> Ask();
    // The same, and the back key answers No.
    Task<bool> Ask(int backKeyId);

    // From the first moment of the show to the last of the hide.
    bool IsOpen() const { return m_isOpen; }
    bool IsAnimation() const { return m_isAnimating; }
    bool IsHideComplete() const { return !m_isOpen && !m_isAnimating; }

    // These only run the callback.
    Q_INVOKABLE void OnClickYesButton() { answer(m_YesCallback); }
    Q_INVOKABLE void OnClickNoButton() { answer(m_NoCallback); }

    // Switches the back key on when the popup goes.
    bool IsUIDisableOnDestroy = false;

protected:
    void removed() override;

private:
    Task<> open();
    Task<> close();
    Task<> AnimationPlay(QString clip);
    static void answer(Callback callback);

    Callback m_YesCallback, m_NoCallback;
    bool m_isOpen = false;
    bool m_isAnimating = false;
};

// A popup whose every show, hide and answer is reported as a screen view.
class SimplePopup_KPI : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, popupManager)
    SCENE_FIELD(QString, screenName, {})

public:
    using Callback = SimplePopup_Manager::Callback;

    void Setup(Callback onYes, Callback onNo) { popupManager->Setup(std::move(onYes), std::move(onNo)); }
    TaskHandle Show() { return reported("Show").Show(); }
    TaskHandle Hide() { return reported("Hide").Hide(); }
    void HideImmediately() { reported("Hide").HideImmediately(); }
    bool IsOpen() const { return popupManager->IsOpen(); }
    bool IsHideComplete() const { return popupManager->IsHideComplete(); }
    Q_INVOKABLE void OnClickYesButton() { reported("Yes").OnClickYesButton(); }
    Q_INVOKABLE void OnClickNoButton() { reported("No").OnClickNoButton(); }

private:
    SimplePopup_Manager &reported(const QString &event);
};

// What fills a SimplePopup and stands beside its manager.
class PopupController : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(SimplePopup_Manager, m_PopupManager)

public:
    using Callback = SimplePopup_Manager::Callback;

    virtual TaskHandle Show() { return m_PopupManager->Show(); }
    virtual TaskHandle Hide() { return m_PopupManager->Hide(); }
    bool IsOpen() const { return m_PopupManager->IsOpen(); }
    bool IsHideComplete() const { return m_PopupManager->IsHideComplete(); }
    SimplePopup_Manager *GetSimplePopup_Manager() const { return m_PopupManager; }
};
