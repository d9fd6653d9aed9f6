#pragma once

#include "engine/animation/state_behaviour.h"
#include "robot3d/robot/playable_item.h"

// What the home robot's graph may place on its states.

// Carries the robot by "delta" in the course of the state.
class HomeOZLEDeltaMove : public StateBehaviour {
public:
    explicit HomeOZLEDeltaMove(const QJsonObject &fields) : delta(Space::fromJson(fields["delta"])) {}

    void OnStateEnter(Animator &animator, const AnimatorStateInfo &) override;
    void OnStateUpdate(Animator &animator, const AnimatorStateInfo &state) override;
    void OnStateExit(Animator &animator, const AnimatorStateInfo &) override;

private:
    QVector3D delta;
    QVector3D start;
};

// Lays a toy, made from the template "item", at "positionOffset" before the robot, and names it "instanceName".
class HomeItemSpawn : public StateBehaviour {
public:
    explicit HomeItemSpawn(const QJsonObject &fields);

    void OnStateEnter(Animator &animator, const AnimatorStateInfo &) override;

private:
    QString item;
    QString instanceName;
    QVector3D positionOffset;
};

// Takes the toy named "instanceName" away when the state is left.
class HomeItemDespawn : public StateBehaviour {
public:
    explicit HomeItemDespawn(const QJsonObject &fields) : instanceName(fields["instanceName"].toString()) {}

    void OnStateExit(Animator &, const AnimatorStateInfo &) override;

private:
    QString instanceName;
};

// A toy for one trick, which grows out of nothing and shrinks away.
class HomeItem : public quor_06_play::Item::PlayableItem {
    Q_OBJECT
    QML_ELEMENT

public:
    void OnUpdate() override;
    // It lies just as the jaws will take it, so it isn't turned when they do.
    void CorrectItemTransformOnAttach(QObject *, QObject *) override { transform()->setLocalPosition({}); }

private:
    float m_size = 0;
};
