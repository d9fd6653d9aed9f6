/*
 * Keeps the robot's list of thrown toys, its present target and its interest in them. While
 * switched on, OZLEItem listens for ItemSetEvent, which replaces the candidates and sets the
 * interest to 1. As long as there are candidates, update() lets the interest grow, and
 * JudgePlayItem draws a lot against it.
 */
#include "playroom/toys/ozle_item.h"

#include "robot3d/helpers/transform_helper.h"
#include "robot3d/robot/random_lot_box.h"

namespace quor_06_play {

void OZLEItem::OnSetItem(const ItemManager::Toys &items)
{
    m_candidates = items;
    m_targetInterest = 1;
    m_isCachedItemSet = true;
}

// The interest and the cached flag stay as they are.
void OZLEItem::ClearTargetItemAllInfo()
{
    m_candidates.clear();
    m_targetItemNow = nullptr;
}

bool OZLEItem::CanPlayItem() const
{
    // all_of is true for an empty list, so that case is ruled out first. One toy that is gone or
    // not ready is enough for false.
    return IsTargetItemCandidateListExist()
           && std::ranges::all_of(m_candidates, [](const Toy *toy) { return toy && toy->CanPlayItem(); });
}

bool OZLEItem::JudgePlayItem() const
{
    return IsTargetItemCandidateListExist() && RandomUtility::LotProbability(float(m_targetInterest));
}

OZLEStateName OZLEItem::GetOzleStateForItem(Item::ItemType itemType)
{
    switch (itemType) {
    case Toy::Ball: return OZLEStateName::Item_Ball;
    case Toy::Bone: return OZLEStateName::Item_Bone;
    case Toy::Dice: return OZLEStateName::Item_Dice;
    case Toy::Unknown: break;
    }
    Log::error("Invalid itemType: " + QVariant::fromValue(itemType).toString());
    return OZLEStateName::None;
}

OZLEItem::Toy *OZLEItem::GetOtherNearestItem(const QList<Toy *> &exceptItem) const
{
    QList<Toy *> others;
    for (Toy *toy : m_candidates) {
        if (toy && !exceptItem.contains(toy))
            others.append(toy);
    }
    return TransformHelper::nearest(others, transform()->position());
}

void OZLEItem::switched(bool on)
{
    if (on)
        connect(itemManager, &ItemManager::ItemSetEvent, this, &OZLEItem::OnSetItem);
    else if (itemManager)
        itemManager->disconnect(this);
}

void OZLEItem::update()
{
    constexpr double INTEREST_GAIN_FACTOR = 0.002;
    // From 0 to 1 takes 1 / 0.002 = 500 units of clock time.
    if (IsTargetItemCandidateListExist())
        setTargetItemInterest(m_targetInterest + INTEREST_GAIN_FACTOR * world().clock().delta());
}

} // namespace quor_06_play

#include "moc_ozle_item.cpp"
