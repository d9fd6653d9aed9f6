#pragma once

#include "engine/animation/animator.h"
#include "ui/controls/input_field.h"

// The page on which the owner edits a name, over the screen that holds it. See TextEditPage.qml.
// It has no back-key entry: the screen calls Hide() from its own.
class quor_edit_page : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(QuorEditPage)
    SCENE_REF(InputField, inputField)
    SCENE_REF(Animator, animator)
    // Empty while the scene's own words stand.
    VIEW_STATE(QString, title, {})
    VIEW_STATE(QString, explanation, {})
    VIEW_STATE(bool, canComplete, false)

public:
    using OnFinish = std::function<void(const QString &text)>;

    // An empty title or explanation leaves the one that is there. Without a validator, that of owners' names holds.
    void Setup(const QString &default_text, OnFinish onFinishEdit, const QString &title = {},
               const QString &explanation_text = {}, bool enable_empty = false,
               CharFilter::Rule onValidInputCustom = {});
    TaskHandle Show() { return replaceRun(ShowCoroutine()); }
    TaskHandle Hide() { return replaceRun(HideCoroutine()); }

    bool CheckActiveCompleteButton() const;
    void SetActiveCompleteButton(bool enable) { canComplete = enable; }
    void SetupCompleteButton() { SetActiveCompleteButton(CheckActiveCompleteButton()); }
    double getFinishAnimationTime(const QString &name) const { return animator->clipLength(name); }

    Q_INVOKABLE void OnChangeName() { SetupCompleteButton(); }
    Q_INVOKABLE void OnClickOK();
    Q_INVOKABLE void OnEndEdit();
    Q_INVOKABLE void OnClickCloseButton();

protected:
    void awake() override;

private:
    TaskHandle replaceRun(Task<> task);
    Task<> ShowCoroutine();
    Task<> HideCoroutine();
    Task<> play(QString clip);
    void finish();

    OnFinish OnFinishEdit;
    TaskHandle m_run;
    bool m_enableEmpty = false;
};
