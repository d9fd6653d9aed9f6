/*
 * Grows a gauge from an earlier count to the present one: SetData fixes both ends, and
 * SetProcProgress starts or stops the frame-by-frame growth.
 */
#include "friends/dance/dance_gauge.h"

#include "engine/scene/world.h"
#include "friends/service/friend_names.h"

void FriendDanceDemoUIController::SetData(const AppSync::Friend::AbilityContentProgress &ability,
                                          std::optional<int> beforeCount)
{
    m_growing.stop();
    title = quor_1072_friend_SM::titleOf(ability.contentNames);
    share = shareOf(beforeCount.value_or(0), ability.max);
    m_targetProgress = shareOf(ability.count, ability.max);
    m_targetSub = m_targetProgress - share;
}

void FriendDanceDemoUIController::SetProcProgress(bool isOn)
{
    if (!isOn)
        m_growing.stop();
    else if (!m_growing.isRunning())
        m_growing = run(grow());
}

Task<> FriendDanceDemoUIController::grow()
{
    co_await until(
        [this] {
            // With counts 1 and 3 of 4, share starts at 0.25 and m_targetSub is 0.5, so a frame of
            // 0.1 s adds 0.1 and the end comes after about 0.5 s.
            share = std::min(m_targetProgress, share + m_targetSub * world().clock().delta() / PROGRESS_GAUGE_SEC);
            return share >= m_targetProgress;
        },
        PROGRESS_SEC);
}

#include "moc_dance_gauge.cpp"
