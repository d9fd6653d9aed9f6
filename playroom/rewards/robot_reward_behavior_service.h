#pragma once

#include "engine/scene/component.h"
#include "playroom/rewards/reward_gauge.h"

namespace quor_06_play {

// Tells the owner of a new trick.
namespace RewardPopup {
constexpr int ScreenId_RewardPopup = 1006002;
Task<> Show();
void Hide();
} // namespace RewardPopup

// Sends the tricks that were earned in the gauges to the real robot, each once. Nothing calls it while they are off.
class RobotRewardBehaviorService : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    static constexpr bool IsRobotBehaviorEnabled = false;

    void CheckToUnlockBehaviors(QList<RewardBehavior> checkRewardBehaviors);
    void UnlockBehaviors(const QList<RewardBehavior> &rewardBehaviors)
    {
        run(UnlockBehaviors_Coroutine(rewardBehaviors));
    }
    void ShowPopupIfNewBehaviors();

private:
    Task<> UnlockBehaviors_Coroutine(QList<RewardBehavior> rewardBehaviors);

    bool m_isProcessingApi = false;
    bool m_isNewBehaviorUnlocked = false;
};

} // namespace quor_06_play
