/*
 * Copies one robot's data into the fields that its row displays, and picks the icon for its state.
 */
#include "ui/robot_row/robot_row.h"

#include "ui/state_icons/ozle_state_icon_container.h"

void quor_1032_hontai_scroll_Item::Setup(const QString &cdid, int id, const QString &name, const QString &gender,
                                         const QString &birthday, const QString &personality, bool selected,
                                         bool hospitalized, bool patrolling, bool brovanMode, bool developmentMode,
                                         bool primMode)
{
    // Not displayed: it tells the caller which robot the row stands for. OnClick() sends m_Id
    // instead.
    targetCdid = cdid;
    m_Id = id;
    m_Name_Text = name;
    m_Gender_Text = gender;
    m_Birthday_Text = birthday;
    m_Personality_Text = personality;
    m_Selected = selected;
    const auto icon =
        OzleStateIconContainer::GetStateIcon(hospitalized, patrolling, brovanMode, developmentMode, primMode);
    // No icon gives an empty name, which also clears the one from an earlier Setup().
    stateIcon = icon ? icon->m_shadowIcon : QString();
}

#include "moc_robot_row.cpp"
