#pragma once

#include "ui/controls/input_field.h"
#include "ui/popups/simple_popup.h"

// A robot's name, and how it is pronounced in its language.
struct SpokenName {
    QString language, name, pronunciation;

    // What a robot is called until its owner has named it.
    static SpokenName byDefault(const QString &language);
    bool isJapanese() const;
    bool operator==(const SpokenName &) const = default;
};

// The two fields for a SpokenName, under the rules of its language. See NameFormPopup.qml.
class NameForm : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, popup)
    SCENE_REF(InputField, nameField)
    SCENE_REF(InputField, pronunciationField)
    VIEW_STATE(bool, isJapanese, false)
    // Otherwise only for the pronunciation.
    VIEW_STATE(bool, asksForName, true)
    VIEW_STATE(bool, isComplete, false)
    VIEW_STATE(bool, isTooShort, false) // The pronunciation.

public:
    void fill(const SpokenName &entry);
    SpokenName entered() const { return {m_language, nameField->text(), pronunciationField->text()}; }
    SimplePopup_Manager *GetSimplePopup_Manager() const { return popup; }

    Q_INVOKABLE void Name_InputField_onValueChanged();
    Q_INVOKABLE void Name_InputField_onEndEdit();
    Q_INVOKABLE void NamePronunciation_InputField_onEndEdit();
    Q_INVOKABLE void CheckName_Validate();
    Q_INVOKABLE void ApplyChangeNamePopup();

private:
    QString m_language;
};
