#pragma once

#include "ui/controls/input_field.h"
#include "ui/editors/editor_popup.h"

// One line of text, such as a network's name or its password. OK needs a text that passes the check.
class quor_name_edit_popup : public EditorPopup {
    Q_OBJECT
    QML_NAMED_ELEMENT(QuorNameEditPopup)
    SCENE_REF(InputField, m_NameEditField)
    VIEW_STATE(QString, title, {})
    VIEW_STATE(bool, isHidden, false)

public:
    // Is given a table whose only key is "text".
    using OnFinish = std::function<void(const QVariantMap &)>;

    // An empty title and a negative limit keep the ones before.
    void Setup(const QString &defaulttName, OnFinish onFinish, const QString &titleText = {}, bool isHiddenMode = false,
               std::function<bool(const QString &)> onCheckInput = {}, CharFilter::Rule onValidateInput = {},
               int characterLimit = -1);
    // After Setup(), in place of its callback. Ends when the popup has closed: with nothing, unless a text was entered.
    Task<std::optional<QString>> Ask();

    Q_INVOKABLE void SetupOkButton();
    // The enter key.
    Q_INVOKABLE void OnEndEditName(bool shouldCheck);
    // The switch that shows the password.
    Q_INVOKABLE void OnValueChanged(bool value) { isHidden = !value; }

protected:
    void prepare() override;
    void report() override;

private:
    OnFinish m_OnFinish;
    std::function<bool(const QString &)> m_OnCheckInput;
};
