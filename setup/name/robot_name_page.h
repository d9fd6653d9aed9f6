#pragma once

#include "ui/edit_page/edit_page.h"

// The page on which the owner types a robot's name, or how something is pronounced. See RobotNamePage.qml.
// Each end of editing gives exactly one result. Hide() ends the editing without one.
class quor_1056_edit_page : public EditPageBase {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1056EditPage)
    VIEW_STATE(QString, guide, {})
    VIEW_STATE(QString, lengthRule, {}) // In place of the guide while the text is too short.

public:
    using OnEdit = std::function<void(const QString &text)>;

    // `appJapanese` is about the robot's language. Without `hideWhenFinish` the caller hides the page.
    void Setup(const QString &default_text, OnEdit onFinishEdit, OnEdit onCancelEdit, const QString &title,
               const QString &explanation_text, const QString &guide_text, bool appJapanese, bool isname,
               bool hideWhenFinish);
    TaskHandle Show() override;
    TaskHandle Hide() override;
    // Begins the editing anew on a page that has stayed.
    void SelectInputField();
    // After Setup(), in place of its callbacks and of Show(). The back key cancels. Nothing unless the text is
    // complete.
    Task<std::optional<QString>> Ask(int backKeyId);

    bool CheckActiveCompleteButton() const override;
    Q_INVOKABLE void OnEndEdit() { endEditing(false); }
    Q_INVOKABLE void cancel() { endEditing(true); }

private:
    void endEditing(bool wasCancelled);

    OnEdit OnFinishEdit, OnCancelEdit;
    bool m_appJapanese = false;
    bool m_isName = true;
    bool m_hideWhenFinish = true;
    bool m_isOpen = false;
    bool m_isEditing = false;
};
