#pragma once

#include "engine/scene/component.h"
#include "server/slots/play_slots.h"

namespace quor_06_play {

// Keeps the counts of taps, strokes and plays in the robot's slot on the server, or in the owner's while no robot is
// set up. They are sent once a minute. What an older app left in the slot before this one is moved over, once.
class PlayLearnDataSyncManager : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    using Pointer = MobileDataPointer<PlayLearnData>;
    static constexpr double syncInterval = 60;

    Pointer PlayLearnDataPointer;
    // From when the slot has been read.
    bool IsAutoSyncEnabled = false;

    Task<> SetupPlayLearnData_Process();
    // Lost until the slot has been read.
    void count(ContactType type);

    bool HasDirtyData() const;
    void ReservePut() { m_shouldPut = true; }
    bool IsPutting() const { return m_put.isRunning(); }
    bool IsProcessing() const { return IsPutting() || m_shouldPut; }

protected:
    void update() override;

private:
    Task<bool> readOrMoveOver();
    Task<> ProcessPut();
    Task<> DeleteOldPlayLearnDataOnce_Process();

    Pointer m_oldPlayLearnDataPointer;
    TaskHandle m_put;
    double m_elapsedTimeFromLastSync = 0;
    bool m_isRobotsSlot = false;
    bool m_shouldPut = false;
};

} // namespace quor_06_play
