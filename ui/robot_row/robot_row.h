#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"

// One robot in a list to choose from. It stands in RobotRow.qml.
class quor_1032_hontai_scroll_Item : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1032HontaiScrollItem)
    VIEW_STATE(QString, m_Name_Text, {})
    VIEW_STATE(QString, m_Gender_Text, {})
    VIEW_STATE(QString, m_Birthday_Text, {})
    VIEW_STATE(QString, m_Personality_Text, {})
    VIEW_STATE(bool, m_Selected, false)
    // Names of pictures, each empty for none.
    VIEW_STATE(QString, stateIcon, {})
    VIEW_STATE(QString, portrait, {})

public:
    // `id` is the row's place in the caller's list.
    void Setup(const QString &cdid, int id, const QString &name, const QString &gender, const QString &birthday,
               const QString &personality, bool selected, bool hospitalized, bool patrolling, bool brovanMode,
               bool developmentMode, bool primMode);
    void SetPersonality(const QString &text) { m_Personality_Text = text; }
    Q_INVOKABLE void OnClick() { emit m_OnClick(m_Id); }

    QString targetCdid;
    int m_Id = 0;

signals:
    void m_OnClick(int id);
};
