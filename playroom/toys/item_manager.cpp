/*
 * Turns the toy in hand into thrown copies and keeps count of those lying in the room. Shoot first
 * clears old toys to make space, then creates the copies where the held one is, pushes them and
 * destroys the held one. The list outlives a throw, while the pushes go only to the new copies.
 */
#include "playroom/toys/item_manager.h"

#include "engine/support/chance.h"
#include "playroom/broker/event_broker.h"

namespace quor_06_play {
namespace {

QQuaternion anyTurn()
{
    const auto angle = [] { return float(Chance::range(0.0, 360.0)); };
    return QQuaternion::fromEulerAngles({angle(), angle(), angle()});
}

} // namespace

void ItemManager::Shoot(const Prefab &prefab, Item::PlayableItem *itemSrc, float forwardVelocity, float rightVelocity)
{
    constexpr float aboveCentre = 0.05f; // Sets it spinning.
    const Toys created = ClearAndCreateItem(prefab, itemSrc);
    emit ItemSetEvent(m_items);

    const Transform3D *place = itemSrc->transform();
    for (Item::PlayableItem *toy : created) {
        toy->SetAnimationType_Physics();
        RigidBody *body = toy->PhysicsBody();
        // Forward and up in equal parts: a forwardVelocity of 2 gives about 1.41 each way. The
        // sideways part is added in full.
        body->push(Space::normalized(place->forward() + place->up()) * forwardVelocity + place->right() * rightVelocity,
                   body->worldCenterOfMass() + place->up() * aboveCentre);
        emit EventBroker::Find()->OnOzleItemSpawned(toy);
    }
    SceneObject::setActive(itemSrc, false); // Or it would be in the way of its copies for a step.
    world().destroy(itemSrc->object());
}

void ItemManager::ClearAllItem()
{
    // The list is emptied before the first toy goes. Entries may be null, for toys that are
    // already gone.
    for (Item::PlayableItem *toy : std::exchange(m_items, {})) {
        if (toy)
            toy->ReserveDestroy();
    }
}

ItemManager::Toys ItemManager::ClearAndCreateItem(const Prefab &prefab, Item::PlayableItem *itemSrc)
{
    // A single toy of another type, or one that is gone, clears them all. After this no entry is
    // null.
    if (!std::ranges::all_of(m_items, [=](const auto &toy) { return toy && toy->ItemType == itemSrc->ItemType; }))
        ClearAllItem();
    // The oldest go first. With 4 lying, 2 to throw and 5 allowed, one goes, since 3 + 2 fits.
    while (!m_items.isEmpty() && m_items.size() + itemSrc->GetFixShootNum() > itemSrc->existEnableNum())
        m_items.takeFirst()->ReserveDestroy();

    const Toys created = CreateAndGetItems(prefab, itemSrc);
    m_items += created;
    return created;
}

ItemManager::Toys ItemManager::CreateAndGetItems(const Prefab &prefab, Item::PlayableItem *itemSrc)
{
    constexpr float spacing = 0.085f; // Bodies that begin inside each other would stick together.
    const Transform3D *held = itemSrc->transform();
    const int count = itemSrc->GetFixShootNum();
    Toys created;
    for (int i = 0; i < count; ++i) {
        auto *toy = prefab.instantiate<Item::PlayableItem>(itemSrc->ItemRoot());
        toy->object()->setObjectName(QVariant::fromValue(toy->ItemType).toString() + QString::number(i));
        // Spreads them evenly about the hand: two toys lie at -0.0425 and 0.0425, a single one at
        // 0.
        const float aside = (float(i) - float(count - 1) / 2) * spacing;
        const QQuaternion shaken = count > 1 ? anyTurn() : QQuaternion(); // Or the dice would always show a double.
        toy->transform()->setPose({held->position() + held->right() * aside, held->rotation() * shaken});
        world().spawn("ToyShadow", toy->object());
        created.append(toy);
    }
    return created;
}

} // namespace quor_06_play

#include "moc_item_manager.cpp"
