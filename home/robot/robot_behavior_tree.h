#pragma once

#include <QHash>
#include <QStringList>

// A kind of thing that the real robot may be busy with, and how its copy then answers a tap.
struct BehaviorTreeType {
    QString name;
    QStringList idleAnimationTriggers;
    bool canTappedAction = false;

    QString GetRandomAnimationTrigger() const;
};

struct RobotBehaviorTree {
    QString behaviorId;
    QString typeName;
    BehaviorTreeType type = {};
};

namespace RobotBehaviorTreeBuilder {

QHash<QString, RobotBehaviorTree> BuildBehaviorTreeMap();

// That map, built once.
const QHash<QString, RobotBehaviorTree> &robotBtMap();
// The tree of "default" for an id that isn't known.
const RobotBehaviorTree &treeOf(const QString &behaviorId);

} // namespace RobotBehaviorTreeBuilder
