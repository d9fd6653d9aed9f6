#pragma once

#include "security/console/console_commands.h"

#include <QPointF>

// Other ways than buttons to drive the robot, for a layout that wants them. Places are counted from the pad's centre,
// with y up; angles are degrees clockwise from straight up.

// A crossroads: the robot's icon is slid along a road, or an arm of the cross is tapped.
class quor_1065_hontai_emergency_console_road : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(ConsoleRoadPad)
    SCENE_REF(ConsoleCommands, commands)
    VIEW_STATE(QPointF, roadPlace, {})
    VIEW_STATE(double, roadAngle, 0)
    VIEW_STATE(QPointF, iconPlace, {})
    VIEW_STATE(bool, isUpdateRotTrans, false)

public:
    static ConsoleCommands::Command Angle2TransDircType(double angle);

    Q_INVOKABLE void press(QPointF place);
    Q_INVOKABLE void move(QPointF place);
    Q_INVOKABLE void release();
    // Ignored while the road moves.
    Q_INVOKABLE void order(ConsoleCommands::Command command);

private:
    Task<> UpdateTrans(ConsoleCommands::Command direction);
    Task<> UpdateRot(ConsoleCommands::Command turn);

    std::optional<QPointF> posTouch;
    std::optional<double> slideAngle;
    double slideScale = 0;
};

// An arrow drawn from the centre picks the order by its direction.
class quor_1065_hontai_emergency_console_swipe : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(ConsoleSwipePad)
    SCENE_REF(ConsoleCommands, commands)
    VIEW_STATE(double, touchScale, 0)
    VIEW_STATE(double, touchAngle, 0)
    // The arrow stays for as long as the robot is busy with something else.
    VIEW_STATE(bool, isOrderPending, false)

public:
    static constexpr double PATROL_REQUEST_TIMEOUT = 5;

    static ConsoleCommands::Command commandOf(double angle);

    Q_INVOKABLE void move(QPointF place);
    // False when the arrow was too short to mean anything.
    Q_INVOKABLE bool release();

private:
    Task<> go(ConsoleCommands::Command command);
};
