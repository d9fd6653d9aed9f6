#pragma once

#include "engine/scene/component.h"

// Stands in an entry of a menu, and says whether the robot's state, as it is when the entry starts, allows it.
class quor_26_hontai_setting_list_item : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor26HontaiSettingListItem)
    SCENE_FIELD(bool, m_EnableWhenHospitalized, false)
    SCENE_FIELD(bool, m_EnableWhenPatrolling, false)
    SCENE_FIELD(bool, m_EnableWhenBrovan, false)
    SCENE_FIELD(bool, m_EnableWhenDevelopment, false)
    SCENE_FIELD(bool, m_EnableWhenPrim, false)
    VIEW_STATE(bool, isAvailable, true)

protected:
    void start() override;
};
