#pragma once

#include "engine/scene/component.h"

// Once enabled, asks the real robot every minute how it feels, and keeps the answer in its record.
class EmotionSyncManager : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    static constexpr double SyncEmotionInterval = 60;
    static constexpr double GetRobotsBrainPollingTimeout = 30;

    EmotionSyncManager() { setEnabled(false); }

protected:
    void update() override;

private:
    Task<> SyncEmotion();

    bool m_isSyncingEmotion = false;
    double m_timer = 0;
};
