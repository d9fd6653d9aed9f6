#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "server/graphql/friend_records.h"

inline qreal shareOf(int count, int max)
{
    return max <= 0 ? 0 : std::clamp(qreal(count) / max, 0.0, 1.0);
}

// The gauge that grows after a meal with a friend. Bind a DanceGauge to its `title` and `share`.
class FriendDanceDemoUIController : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QString, title, {})
    VIEW_STATE(qreal, share, 0)

public:
    static constexpr double PROGRESS_SEC = 3;
    static constexpr double PROGRESS_GAUGE_SEC = 0.5;

    // It stands at `beforeCount` until SetProcProgress(true).
    void SetData(const AppSync::Friend::AbilityContentProgress &ability, std::optional<int> beforeCount);
    void SetProcProgress(bool isOn);
    bool IsProcProgress() const { return m_growing.isRunning(); }

private:
    Task<> grow();

    qreal m_targetProgress = 0, m_targetSub = 0;
    TaskHandle m_growing;
};
