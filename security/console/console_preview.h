#pragma once

#include "engine/animation/animator.h"
#include "robot3d/robot/ozle_appearance.h"
#include "security/console/console_commands.h"

#include <QVector3D>

// The small copy of the robot that shows each order. It really walks, so that its paws step; the camera goes with it,
// and so the floor seems to slide.
class quor_1065_hontai_emergency_mivo_controller : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(ConsolePreview)
    SCENE_REF(ConsoleCommands, commands)
    SCENE_REF(Animator, animator)
    SCENE_REF(quor_06_play::OZLEAppearance, appearance)
    // As the scene's nodes count.
    VIEW_STATE(QVector3D, place, {})
    VIEW_STATE(double, heading, 0)

public:
    static constexpr double IDLE_TIMING = 5, HONTAI_MOTION_WAIT_SECOND_DEF = 2;

    bool IsStand() const { return animator->state().name == "Stand"; }

protected:
    void start() override;
    void switched(bool on) override;
    void update() override;

private:
    Task<> HontaiMotion(ConsoleCommands::Command command);

    // For each second of the time that is left: centimetres to the right and forward, degrees to the left.
    struct Pace {
        double right = 0, forward = 0, turn = 0;
    };
    Pace m_pace;
    double m_transTime = 0;
    double m_standingFor = 0;
};

using ConsolePreview = quor_1065_hontai_emergency_mivo_controller;
