#pragma once

#include <QList>

#include <functional>

namespace LimitedTimeEvent {

// What the season has changed in the room and on the robot, and how each change is taken back.
class RoomChanges {
public:
    // It must cope with things that have gone meanwhile.
    void add(std::function<void()> takeBack) { m_changes.append(std::move(takeBack)); }

    void takeBack()
    {
        while (!m_changes.isEmpty())
            m_changes.takeLast()();
    }

private:
    QList<std::function<void()>> m_changes;
};

} // namespace LimitedTimeEvent
