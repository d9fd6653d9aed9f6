/*
 * Acts out the orders on the small robot. start listens for sent, HontaiMotion waits and then sets
 * a pace and a time left, and update spends that time frame by frame to move place and heading.
 * Switching off drops the motions that still wait and leaves the robot standing.
 */
#include "security/console/console_preview.h"

#include "core/state/global_params.h"

#include <QMetaEnum>
#include <QQuaternion>

using Command = ConsoleCommands::Command;

void ConsolePreview::start()
{
    appearance->InitModelMaterial(app().GetCurrentRobotInfo().bodyColor);
    connect(commands, &ConsoleCommands::sent, this, [this](Command command) {
        if (isEnabled())
            run(HontaiMotion(command));
    });
}

void ConsolePreview::switched(bool on)
{
    if (on || !animator)
        return;
    // Otherwise an order still in its delay would set the robot moving after it was switched off.
    stopTasks();
    m_transTime = 0;
    animator->play("Stand");
}

Task<> ConsolePreview::HontaiMotion(Command command)
{
    constexpr double robotsDelay = 0.5, walk = 12, turn = 15;
    // Indexed by the first six commands, GoFront to TurnRight. In the two seconds allowed, a walk
    // covers 24 cm and a turn 30 degrees.
    constexpr Pace paces[] = {{0, walk}, {0, -walk}, {-walk}, {walk}, {0, 0, turn}, {0, 0, -turn}};
    co_await seconds(robotsDelay);
    co_await until([this] { return !commands->IsHontaiBehaviouring(); });

    // The looks are named as someone in front of the robot sees them.
    const Command shown = command == Command::LookLeft    ? Command::LookRight
                          : command == Command::LookRight ? Command::LookLeft
                                                          : command;
    animator->setTrigger(QMetaEnum::fromType<Command>().valueToKey(shown));
    const bool moves = command <= Command::TurnRight;
    // A look or a behaviour clears the time left, so it also cuts short a walk under way.
    m_pace = moves ? paces[command] : Pace();
    m_transTime = moves ? HONTAI_MOTION_WAIT_SECOND_DEF : 0;
}

void ConsolePreview::update()
{
    const double frame = world().clock().delta();
    // The last step is cut to the time left: with 0.1 s to go, a frame of 0.25 s moves for 0.1 s,
    // so the distance doesn't depend on the frame rate.
    if (const double step = std::min(m_transTime, frame); step > 0) {
        const QVector3D stride(float(m_pace.right * step), 0, float(-m_pace.forward * step));
        place = *place + QQuaternion::fromEulerAngles(0, float(heading), 0) * stride;
        heading = heading + m_pace.turn * step;
        m_transTime -= step;
        if (m_transTime <= 0)
            animator->setTrigger("Stand");
    }
    // Counts unbroken standing; the reset below keeps Idle from being triggered again on the next
    // frame.
    m_standingFor = IsStand() ? m_standingFor + frame : 0;
    if (m_standingFor >= IDLE_TIMING) {
        m_standingFor = 0;
        animator->setTrigger("Idle");
    }
}

#include "moc_console_preview.cpp"
