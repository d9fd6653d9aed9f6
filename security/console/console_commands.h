#pragma once

#include "engine/scene/component.h"

// The orders with which the owner drives the current robot. Nobody waits for their answers.
class ConsoleCommands : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    enum Command {
        GoFront,
        GoBack,
        GoLeft,
        GoRight,
        TurnLeft,
        TurnRight,
        LookUp,
        LookLeft,
        LookRight,
        BehaviourBark,
        BehaviourHowling,
        BehaviourSaluteSit,
        BehaviourWhistle,
    };
    Q_ENUM(Command)

    Q_INVOKABLE void HontaiRequest(ConsoleCommands::Command command);
    // Has the robot run an installed behaviour. Until that is answered, orders are dropped.
    Task<> HontaiBehaviour(QString appId, QString behaviourId);
    bool IsHontaiBehaviouring() const { return m_isHontaiBehaviouring; }

signals:
    void sent(ConsoleCommands::Command command);

private:
    bool m_isHontaiBehaviouring = false;
};
