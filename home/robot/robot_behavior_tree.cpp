/*
 * Turns the id of what the real robot is doing into a type that says which idle animations its
 * copy may play and whether it answers a tap. Two constant tables feed one hash: a btList row
 * names its type, BuildBehaviorTreeMap finds that name in btTypeList and stores the row with the
 * type filled in. treeOf reads the hash, which is built at the first call and then shared.
 */
#include "home/robot/robot_behavior_tree.h"

#include "engine/support/chance.h"
#include "engine/support/log.h"

namespace {

const BehaviorTreeType btTypeList[] = {
    {"bored", {"Idle_Stretch"}, true},
    {"hungry", {"Idle_Hungry"}, true},
    {"charging", {"Idle_Charge"}, false},
    {"searching", {"Idle_Search"}, true},
    {"default", {"Idle_Stand", "Idle_Walk", "Idle_Sit", "Idle_Lie"}, true},
};

const RobotBehaviorTree btList[] = {
    {"7d3da4ce-9031-590b-bb48-075512bd52c4", "bored"},     {"22bbd677-a1d7-511c-8711-7b2dac4c08bc", "bored"},
    {"0764cef4-e06b-5a73-aee3-f367b48ccbbb", "bored"},     {"1c2f064c-f4e6-404d-8b36-ec4ec788e822", "bored"},
    {"620f0303-7585-4da3-a737-232e79a948fa", "bored"},     {"a5282553-4cc5-4cdf-bda0-0ddd8746f3c0", "bored"},
    {"d4950a24-172d-49c9-8001-7d0558cad1d9", "bored"},     {"f57b2395-c0cd-4436-a4ed-aa70ca6bffb6", "hungry"},
    {"483cddda-5fb1-4ce5-bddf-f2e0acb090f8", "charging"},  {"f496ea3d-6709-45e6-9f7a-207c1a043026", "charging"},
    {"4e10cc79-8982-4957-bfec-195101059d30", "charging"},  {"231995ad-8d87-423a-bdd6-2862af888149", "charging"},
    {"c76b2f77-4e43-43a9-915d-c77d4bf824fd", "charging"},  {"4f8403bb-628e-4983-8fa3-7353281964c7", "charging"},
    {"eae4762e-840b-4374-970d-b12f0e2ea62c", "charging"},  {"48e6772c-7b4a-44aa-bea5-574475f1045f", "charging"},
    {"36d63daf-4e67-4e6a-a264-a04997fc7f03", "charging"},  {"83335136-f2d9-4279-8f0e-9a0c162933af", "searching"},
    {"4a1e6149-14d6-54bd-91fc-09b896462f00", "searching"}, {"default", "default"},
};

} // namespace

QString BehaviorTreeType::GetRandomAnimationTrigger() const
{
    // value() gives an empty string for an index outside the list, where at() would assert.
    return idleAnimationTriggers.value(Chance::range(0, int(idleAnimationTriggers.size())));
}

namespace RobotBehaviorTreeBuilder {

QHash<QString, RobotBehaviorTree> BuildBehaviorTreeMap()
{
    QHash<QString, RobotBehaviorTree> map;
    for (RobotBehaviorTree tree : btList) {
        const auto type = std::ranges::find(btTypeList, tree.typeName, &BehaviorTreeType::name);
        if (type != std::end(btTypeList))
            tree.type = *type;
        else
            Log::error("Invalid BehaviorTree type: " + tree.typeName);
        // A row with an unknown type name goes in too, with an empty type: no triggers, no answer
        // to a tap. For a repeated id the later row wins.
        map.insert(tree.behaviorId, tree);
    }
    return map;
}

const QHash<QString, RobotBehaviorTree> &robotBtMap()
{
    static const auto map = BuildBehaviorTreeMap();
    return map;
}

const RobotBehaviorTree &treeOf(const QString &behaviorId)
{
    // The "default" row has to stay in btList: without it an unknown id would dereference the end
    // iterator.
    return *robotBtMap().constFind(robotBtMap().contains(behaviorId) ? behaviorId : "default");
}

} // namespace RobotBehaviorTreeBuilder
