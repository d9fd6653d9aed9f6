/*
 * Remembers which causes of failure a flow has told the owner, so that each brings one popup. A
 * Cover puts the flow's list into the shared instance, covering() hands out a copy of that
 * instance, and claim() on the copy looks up the cause and notes it.
 */
#include "server/queue/errors_told_once.h"

#include "engine/scene/world.h"

namespace {

using ErrorState = ErrorPopup_Manager::ErrorState;

// One outage meets some requests as a refusal, others as a time-out or a lost connection.
ErrorState causeOf(ErrorState state)
{
    using enum ErrorPopup_Manager::ErrorState;
    return state == eTimeoutServer || state == eResponseZero ? eRetry : state;
}

} // namespace

ErrorsToldOnce::Cover::Cover(const ErrorsToldOnce &errors)
    : m_before(std::exchange(shared<ErrorsToldOnce>().m_told, errors.m_told))
{}

ErrorsToldOnce::Cover::~Cover()
{
    // With no list in place, putting back m_before could revive that of a flow already over.
    if (auto &told = shared<ErrorsToldOnce>().m_told) // Or a flow that began earlier has ended meanwhile.
        told = m_before;
}

ErrorsToldOnce ErrorsToldOnce::begin()
{
    ErrorsToldOnce errors;
    errors.m_told = std::make_shared<QList<ErrorPopup_Manager::ErrorState>>();
    return errors;
}

ErrorsToldOnce ErrorsToldOnce::covering()
{
    return shared<ErrorsToldOnce>();
}

TaskHandle ErrorsToldOnce::run(TaskOwner &owner, Task<> task) const
{
    const Cover cover(*this);
    return owner.run(std::move(task));
}

// Without a list nothing is noted, and each claim succeeds.
bool ErrorsToldOnce::claim(ErrorPopup_Manager::ErrorState state) const
{
    if (haveToldOf(state))
        return false;
    if (m_told)
        m_told->append(causeOf(state));
    return true;
}

bool ErrorsToldOnce::haveToldOf(ErrorState state) const
{
    return m_told && m_told->contains(causeOf(state));
}

void ErrorsToldOnce::forget() const
{
    if (m_told)
        m_told->clear();
}
