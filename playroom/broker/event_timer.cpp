/*
 * Holds registered local times and announces them through the broker, waiting for one at a time.
 * Registering and firing both choose anew, and update() compares only the chosen time with the
 * clock.
 */
#include "playroom/broker/event_timer.h"

#include "core/time/limited_time_event_utility.h"
#include "engine/scene/world.h"
#include "playroom/broker/event_broker.h"

namespace quor_06_play {

using LimitedTimeEvent::LimitedTimeEventUtility::GetLocalDateTime;

EventTimer *EventTimer::Find()
{
    auto *timer = world().findByType<EventTimer>();
    return timer ? timer : world().add<EventTimer>(world().newObject("EventTimer"));
}

void EventTimer::RegisterOnTime(const QDateTime &time)
{
    m_onTimeConfigs.append(time);
    chooseNext();
}

void EventTimer::ClearAllConfig()
{
    m_onTimeConfigs.clear();
    m_onTimeNext.reset();
}

void EventTimer::update()
{
    if (!m_onTimeNext || *m_onTimeNext >= GetLocalDateTime())
        return;
    // m_onTimeNext is emptied before the signal goes out, so a slot may register or clear times
    // without the old one firing again.
    emit EventBroker::Find()->OnTimerOnTime(*std::exchange(m_onTimeNext, std::nullopt));
    chooseNext();
}

void EventTimer::chooseNext()
{
    const QDateTime now = GetLocalDateTime();
    // Past times stay in the list and are skipped here, so one registered too late is not chosen.
    const auto next = std::ranges::find_if(m_onTimeConfigs, [&now](const QDateTime &time) { return time > now; });
    m_onTimeNext = next == m_onTimeConfigs.end() ? std::nullopt : std::optional(*next);
}

} // namespace quor_06_play

#include "moc_event_timer.cpp"
