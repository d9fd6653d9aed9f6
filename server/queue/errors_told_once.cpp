#include "server/queue/errors_told_once.h"

ErrorsToldOnce::Cover::Cover(const ErrorsToldOnce &errors)
    : m_before(std::exchange(shared<ErrorsToldOnce>().m_told, errors.m_told))
{}

ErrorsToldOnce::Cover::~Cover()
{
    shared<ErrorsToldOnce>().m_told = m_before;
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

bool ErrorsToldOnce::claim(ErrorPopup_Manager::ErrorState state) const
{
    if (m_told && m_told->contains(state))
        return false;
    if (m_told)
        m_told->append(state);
    return true;
}

void ErrorsToldOnce::forget() const
{
    if (m_told)
        m_told->clear();
}
