#pragma once

#include "engine/animation/animator.h"
#include "ui/controls/input_field.h"

// A page with one line to type in, over the screen that holds it. See EditPageView.qml.
// It has no back-key entry: the screen calls Hide() from its own.
class EditPageBase : public Component {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Choose a page")
    SCENE_REF(InputField, inputField)
    SCENE_REF(Animator, animator)
    // Empty while the scene's own words stand.
    VIEW_STATE(QString, title, {})
    VIEW_STATE(QString, explanation, {})
    VIEW_STATE(bool, canComplete, false)

public:
    virtual TaskHandle Show() { return replaceRun(ShowCoroutine()); }
    virtual TaskHandle Hide() { return replaceRun(HideCoroutine()); }

    virtual bool CheckActiveCompleteButton() const = 0;
    void SetActiveCompleteButton(bool enable) { canComplete = enable; }
    void SetupCompleteButton() { SetActiveCompleteButton(CheckActiveCompleteButton()); }
    double getFinishAnimationTime(const QString &name) const { return animator->clipLength(name); }
    Q_INVOKABLE void OnChangeName() { SetupCompleteButton(); }

private:
    TaskHandle replaceRun(Task<> task);
    Task<> ShowCoroutine();
    Task<> HideCoroutine();
    Task<> play(QString clip);

    TaskHandle m_run;
};

// The one on which the owner edits a name. See TextEditPage.qml.
class quor_edit_page : public EditPageBase {
    Q_OBJECT
    QML_NAMED_ELEMENT(QuorEditPage)

public:
    using OnFinish = std::function<void(const QString &text)>;

    // An empty title or explanation leaves the one that is there. Without a validator, that of owners' names holds.
    void Setup(const QString &default_text, OnFinish onFinishEdit, const QString &title = {},
               const QString &explanation_text = {}, bool enable_empty = false,
               CharFilter::Rule onValidInputCustom = {});
    // After Setup(), in place of its callback and of Show(). Ends when the page has left; the back key gives nothing.
    Task<std::optional<QString>> Ask(int backKeyId);
    bool CheckActiveCompleteButton() const override;

    Q_INVOKABLE void OnClickOK();
    Q_INVOKABLE void OnEndEdit();
    Q_INVOKABLE void OnClickCloseButton();

protected:
    void awake() override;

private:
    void finish();

    OnFinish OnFinishEdit;
    bool m_enableEmpty = false;
};
