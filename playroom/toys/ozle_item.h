#pragma once

#include "playroom/behaviour/ozle_state.h"
#include "playroom/toys/item_manager.h"

namespace quor_06_play {

// Which toys the robot knows of, which one it is after, and how much it cares.
class OZLEItem : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_06_play::ItemManager, itemManager)

public:
    using Toy = Item::PlayableItem;

    void OnSetItem(const ItemManager::Toys &items);
    // Toys were thrown, and the hub hasn't looked yet.
    bool IsCachedItemSet() const { return m_isCachedItemSet; }
    void ClearItemSetCache() { m_isCachedItemSet = false; }
    void ClearTargetItemAllInfo();

    // The chance that it goes back to them, from 0 to 1.
    double TargetItemInterest() const { return m_targetInterest; }
    void setTargetItemInterest(double interest) { m_targetInterest = std::clamp(interest, 0.0, 1.0); }

    bool IsTargetItemCandidateListExist() const { return !m_candidates.isEmpty(); }
    int GetTargetItemCandidateListNum() const { return int(m_candidates.size()); }
    bool CanPlayItem() const;
    bool JudgePlayItem() const;
    static OZLEStateName GetOzleStateForItem(Item::ItemType itemType);

    Toy *TargetItemNow() const { return m_targetItemNow; }
    Toy *TargetItem(Toy *item) { return m_targetItemNow = item; }
    Toy *GetOtherNearestItem(const QList<Toy *> &exceptItem) const;
    Toy *TargetAndGetOtherNearestItem(const QList<Toy *> &except) { return TargetItem(GetOtherNearestItem(except)); }
    Toy *TargetAndGetNearestItem() { return TargetAndGetOtherNearestItem({}); }

protected:
    void switched(bool on) override;
    void update() override;

private:
    ItemManager::Toys m_candidates;
    QPointer<Toy> m_targetItemNow;
    double m_targetInterest = 0;
    bool m_isCachedItemSet = false;
};

} // namespace quor_06_play
