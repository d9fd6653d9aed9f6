/*
 * A controller holds the state of one popup, and a service gives access to it from outside the
 * scene's components. Setup() on the service has to come first, since it makes the controller.
 * While there is none, the service's queries answer false or 0.
 */
#pragma once

#include "engine/animation/animator.h"
#include "ui/popups/scene_popup.h"

// A wait that is explained and can be cancelled. It blocks no input.
class quorLoadingPopupController : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(QuorLoadingPopupController)
    SCENE_REF(Animator, m_PopupAnimController)
    VIEW_STATE(bool, hasBackground, false)
    VIEW_STATE(bool, hasPanel, false)
    VIEW_STATE(QString, explanation, {})
    VIEW_STATE(bool, usesProgress, false)
    VIEW_STATE(bool, showsIndicator, false)
    VIEW_STATE(qreal, progress, 0)

public:
    enum class eType { Loading, Progress };

    // Without a text it says that the app is talking to the robot.
    void Setup(eType type, bool enable_bg, bool enable_popup, std::optional<QString> text = {},
               std::function<void()> cb_no_func = {});
    // Clears IsCanceled(), so the popup can be shown again without a new Setup(). The handle
    // stands for the show animation.
    TaskHandle Show();
    TaskHandle Hide();
    void HideImmediately();
    bool IsOpen() const { return m_isOpen; }
    // Stays true after the popup has closed, until the next Setup() or Show().
    bool IsCanceled() const { return m_isCanceled; }
    // From 0 to 1.
    void SetProgressValue(qreal rate) { progress = std::clamp(rate, 0.0, 1.0); }
    qreal GetProgressValue() const { return progress; }

    Q_INVOKABLE void OnClickNoButton();

private:
    std::function<void()> m_NoCallback;
    // Runs as long as the hide animation. Meanwhile a press of the button is ignored, and Show()
    // stops it.
    TaskHandle m_hiding;
    bool m_isOpen = false;
    bool m_isCanceled = false;
};

class LoadingPopupManager : public Service<LoadingPopupManager> {
public:
    using eType = quorLoadingPopupController::eType;

    // Returns false, and sets nothing, when the controller can't be made.
    bool Setup(eType type, bool enable_bg, bool enable_popup, std::optional<QString> text = {},
               std::function<void()> cb_no_func = {});
    bool Show() { return m_controller.call(&quorLoadingPopupController::Show); }
    bool Hide() { return m_controller.call(&quorLoadingPopupController::Hide); }
    bool IsOpen() const { return m_controller && m_controller->IsOpen(); }
    bool IsCanceled() const { return m_controller && m_controller->IsCanceled(); }
    // Does nothing while there is no controller.
    void SetProgressValue(qreal rate);
    qreal GetProgressValue() const { return m_controller ? m_controller->GetProgressValue() : 0; }

private:
    ScenePopup<quorLoadingPopupController> m_controller{"prefab/00_common/ui/quorLoadingPopup_Canvas",
                                                        "QuorLoadingPopup"};
};
