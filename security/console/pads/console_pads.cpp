/*
 * Turns strokes on two drawn pads into commands. The road pad takes a slide from the crossing or a
 * tap on an arm, sends the order and animates the road, ignoring presses and orders until
 * isUpdateRotTrans falls. The swipe pad keeps the arrow's latest length and angle and picks a
 * command on release. Both send through ConsoleCommands and then wait while a behaviour runs.
 */
#include "security/console/pads/console_pads.h"

#include "engine/scene/world.h"

#include <QtMath>

using RoadPad = quor_1065_hontai_emergency_console_road;
using SwipePad = quor_1065_hontai_emergency_console_swipe;
using Command = ConsoleCommands::Command;

namespace {

constexpr double shortestSlide = 32, restingSlide = 10, halfRoad = 80, roadEnd = 600;
constexpr double TransSpd = 25 * 60, RotSpd = 4 * 60; // a second

double angleOf(QPointF way)
{
    // With x first, 0 is straight up and angles grow clockwise: (-1, 0) gives -90, which is left.
    return qRadiansToDegrees(std::atan2(way.x(), way.y()));
}

double lengthOf(QPointF way)
{
    return std::hypot(way.x(), way.y());
}

QPointF axisOf(Command direction)
{
    // Has entries for the four Go commands alone, so a turn must not be passed in.
    constexpr QPointF axes[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
    return axes[direction];
}

} // namespace

Command RoadPad::Angle2TransDircType(double angle)
{
    if (std::abs(angle) <= 45)
        return Command::GoFront;
    return std::abs(angle) > 135 ? Command::GoBack : angle < 0 ? Command::GoLeft : Command::GoRight;
}

void RoadPad::press(QPointF place)
{
    if (isUpdateRotTrans)
        return;
    // The crossing starts a slide, an arm gives its order at once, and a corner outside both roads
    // does nothing.
    const bool isOnUprightRoad = std::abs(place.x()) <= halfRoad, isOnCrossRoad = std::abs(place.y()) <= halfRoad;
    if (isOnUprightRoad && isOnCrossRoad)
        posTouch = place;
    else if (isOnUprightRoad || isOnCrossRoad)
        run(UpdateTrans(Angle2TransDircType(angleOf(place))));
}

void RoadPad::move(QPointF place)
{
    if (!posTouch)
        return;
    const QPointF way = place - *posTouch;
    slideScale = lengthOf(way);
    if (slideScale <= restingSlide)
        return slideAngle.reset();
    // The first angle beyond the resting distance fixes the road until the slide comes back within
    // it. After a start straight up, a slide to (5, 40) puts the icon at (0, 40).
    slideAngle = slideAngle.value_or(angleOf(way));
    const QPointF axis = axisOf(Angle2TransDircType(*slideAngle));
    iconPlace = axis * QPointF::dotProduct(way, axis);
}

void RoadPad::release()
{
    if (!std::exchange(posTouch, {}))
        return;
    // shortestSlide is above restingSlide, so a slide this long has set slideAngle.
    if (std::exchange(slideScale, 0) >= shortestSlide)
        run(UpdateTrans(Angle2TransDircType(*slideAngle)));
    else
        iconPlace = QPointF();
    slideAngle.reset();
}

void RoadPad::order(Command command)
{
    if (isUpdateRotTrans)
        return;
    if (command == Command::TurnLeft || command == Command::TurnRight)
        run(UpdateRot(command));
    else
        commands->HontaiRequest(command);
}

// The road runs out at one end and comes back in at the other, bringing the icon home with it.
Task<> RoadPad::UpdateTrans(Command direction)
{
    isUpdateRotTrans = true;
    commands->HontaiRequest(direction);
    co_await until([this] { return !commands->IsHontaiBehaviouring(); });
    for (double left = 2 * roadEnd; left > 0;) {
        co_await nextFrame();
        left = std::max(0.0, left - TransSpd * world().clock().delta());
        // For GoFront the road runs from 0 to -600, jumps to 600 and runs back to 0: 1200 at 1500
        // a second takes 0.8 s.
        roadPlace = axisOf(direction) * (left > roadEnd ? left - 2 * roadEnd : left);
        // The icon rests until the road is nearer home than it is, then comes in at the same
        // distance.
        if (const double away = lengthOf(iconPlace); away > left)
            iconPlace = *iconPlace * (left / away);
    }
    isUpdateRotTrans = false;
}

Task<> RoadPad::UpdateRot(Command turn)
{
    isUpdateRotTrans = true;
    commands->HontaiRequest(turn);
    co_await until([this] { return !commands->IsHontaiBehaviouring(); });
    for (double turned = 0; turned < 90; turned += RotSpd * world().clock().delta()) {
        roadAngle = turn == Command::TurnLeft ? turned : -turned;
        co_await nextFrame();
    }
    // After a quarter turn the arms lie on the same lines again, so the step back to 0 doesn't
    // show.
    roadAngle = 0;
    isUpdateRotTrans = false;
}

// Left mirrors right: up to 30 degrees is ahead, up to 90 a turn, up to 150 sideways, and beyond
// that back. So -53 turns left and 120 goes right.
Command SwipePad::commandOf(double angle)
{
    const double offAhead = std::abs(angle);
    if (offAhead <= 30)
        return Command::GoFront;
    if (offAhead <= 90)
        return angle < 0 ? Command::TurnLeft : Command::TurnRight;
    return offAhead > 150 ? Command::GoBack : angle < 0 ? Command::GoLeft : Command::GoRight;
}

void SwipePad::move(QPointF place)
{
    touchScale = lengthOf(place);
    touchAngle = angleOf(place);
}

bool SwipePad::release()
{
    const bool isMeant = touchScale >= shortestSlide;
    if (isMeant)
        run(go(commandOf(touchAngle)));
    return isMeant;
}

Task<> SwipePad::go(Command command)
{
    commands->HontaiRequest(command);
    isOrderPending = true;
    // The time limit takes the arrow away after 5 seconds even if the behaviour still runs.
    co_await until([this] { return !commands->IsHontaiBehaviouring(); }, PATROL_REQUEST_TIMEOUT);
    isOrderPending = false;
}

#include "moc_console_pads.cpp"
