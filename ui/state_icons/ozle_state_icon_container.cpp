/*
 * Picks one of a robot's states by rank and turns it into the names of its pictures, or into none.
 * The order of EState ties the steps together: the facts in GetEState() and the pictures in
 * GetStateIcon() are both placed by it.
 */
#include "ui/state_icons/ozle_state_icon_container.h"

#include "core/state/robot_info.h"
#include "engine/scene/picture.h"
#include "engine/scene/scene_object.h"

using Icons = OzleStateIconContainer;

Icons::EState Icons::GetEState(bool hospitalized, bool patrolling, bool brovanMode, bool developmentMode, bool primMode)
{
    // Patrolling and development together give index 1, so state 2, Patrolling. With none true, -1
    // + 1 is 0, Normal.
    const QList<bool> holds{hospitalized, patrolling, brovanMode, developmentMode, primMode};
    return EState(holds.indexOf(true) + 1);
}

Icons::EState Icons::GetEState(const RobotInfo &robot)
{
    return GetEState(robot.hospitalized, robot.patrolling, robot.brovanMode(), robot.developmentMode(),
                     robot.primMode());
}

std::optional<Icons::StateIcon> Icons::GetStateIcon(EState state)
{
    static const QList<std::pair<QString, QString>> pictures{
        {},
        {"state_hospitalized", "cross"},
        {"state_patrolling", "shield"},
        {"state_watching", "eye"},
        {"state_development", "code"},
        {"state_quiet", "moon"},
    };
    // A state outside the list also yields an empty pair, and so no icon.
    const auto &[name, emblem] = pictures.value(int(state));
    return name.isEmpty() ? std::nullopt : std::optional(StateIcon{name, name + "_shadow", emblem});
}

void Icons::SetIcon(Picture *image, bool isShadow, const std::optional<StateIcon> &icon)
{
    const QString name = !icon ? QString() : isShadow ? icon->m_shadowIcon : icon->m_normalIcon;
    SceneObject::setActive(image, !name.isEmpty());
    image->setProperty("name", name);
}
