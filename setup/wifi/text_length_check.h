#pragma once

#include "engine/scene/component.h"

// Tells whether a button may be pressed yet: when each of some texts is long enough.
//     Quor1018ToggleButtonCheckText { id: check; m_Texts: [name.text, reading.text]; m_MinLength: 2 }
//     Button { enabled: check.isOn }
class quor_1018_Toggle_Button_Check_Text : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1018ToggleButtonCheckText)
    Q_PROPERTY(QStringList m_Texts MEMBER m_Texts NOTIFY changed)
    Q_PROPERTY(int m_MinLength MEMBER m_MinLength NOTIFY changed)
    Q_PROPERTY(bool isOn READ IsOn NOTIFY changed)

public:
    bool IsOn() const;
    void SetMinLength(int length) { setProperty("m_MinLength", length); }

signals:
    void changed();

private:
    QStringList m_Texts;
    int m_MinLength = 1;
};
