/*
 * Dresses the robot's likeness: Setup strips it and gives it the robot's colours, and tryOn swaps
 * what it wears of one type, with m_nodesInUse recording which nodes each type occupies.
 */
#include "friends/fashion/friend_robot_model.h"

#include "core/state/global_params.h"

using Group = quor_06_play::OZLEAttachment::AccGroup;

void ozleController_friend::Setup()
{
    const RobotInfo robot = app().GetCurrentRobotInfo();
    appearance->InitModelMaterial(robot.bodyColor);
    appearance->SetEyeColor(robot.eyeSkinId);
    attachment->RemoveAccessoryByGroup(Group::Fashion);
    attachment->DispAccessoryByGroup(Group::Fashion);
    m_nodesInUse.clear();
}

void ozleController_friend::tryOn(const FashionDataManager &fashions, int itemType, const QString &itemId)
{
    // take() also forgets the entry, so an item of two models frees both nodes, and a type with
    // nothing on has nothing to remove.
    for (const QString &node : m_nodesInUse.take(itemType))
        attachment->RemoveAccessory(node);
    if (!fashions.IsLoadedItemAsset(itemId))
        return;
    for (const auto &model : fashions.InstItemModels(itemId)) {
        // A model that names no node goes to the usual one for its type.
        const QString node = model.attachNodeName.isEmpty() ? FashionDataManager::GetFashionAttachNodeName(itemType)
                                                            : model.attachNodeName;
        attachment->AttachAccessory(node, model.inst, Group::Fashion);
        m_nodesInUse[itemType].append(node);
    }
    attachment->DispAccessoryByGroup(Group::Fashion);
}

#include "moc_friend_robot_model.cpp"
