#pragma once

#include "engine3d/templates/prefab.h"
#include "robot3d/robot/playable_item.h"

namespace quor_06_play {

// The toys that lie in the room.
class ItemManager : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    using Toys = QList<QPointer<Item::PlayableItem>>;

    // Copies of `prefab` fly from where `itemSrc`, which was made from it, is held. That one is destroyed.
    void Shoot(const Prefab &prefab, Item::PlayableItem *itemSrc, float forwardVelocity, float rightVelocity);
    void ClearAllItem();

signals:
    // With all that are there now, the oldest first.
    void ItemSetEvent(const quor_06_play::ItemManager::Toys &items);

private:
    Toys ClearAndCreateItem(const Prefab &prefab, Item::PlayableItem *itemSrc);
    static Toys CreateAndGetItems(const Prefab &prefab, Item::PlayableItem *itemSrc);

    Toys m_items;
};

} // namespace quor_06_play
