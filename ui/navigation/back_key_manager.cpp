#include "ui/navigation/back_key_manager.h"

#include "engine/scene/input.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"

namespace {

Task<> restForAFrame()
{
    co_await nextFrame();
}

} // namespace

void BackKeyManager::BackKeySet(int iScreenId, int iBackscreen)
{
    pushAction(iScreenId, &Instance(), [=] { Util::Utility::GoToScene(iBackscreen); });
}

void BackKeyManager::BackKeySetAction(int iScreenId, Action action)
{
    pushAction(iScreenId, world().sceneRoot() ? world().sceneRoot() : &Instance(), std::move(action));
}

void BackKeyManager::BackKeySetActionAutoRepush(int iScreenId, Action action)
{
    BackKeySetAction(iScreenId, [=] {
        BackKeySetActionAutoRepush(iScreenId, action);
        action();
    });
}

void BackKeyManager::BackKeySet(int iScreenId, Component *owner, std::function<Task<>()> task)
{
    Instance().push({iScreenId, owner, [=] { return owner->isActive() ? owner->run(task) : TaskHandle(); }});
}

void BackKeyManager::pushAction(int id, QObject *owner, Action action)
{
    const auto begin = [action = std::move(action)] {
        action();
        return Instance().run(restForAFrame());
    };
    Instance().push({id, owner, begin});
}

void BackKeyManager::push(Entry entry)
{
    PopSceneNumber(entry.id);
    entry.serial = ++m_pushes;
    m_stack.append(std::move(entry));
}

void BackKeyManager::PopSceneNumber(int iScreenId)
{
    if (const qsizetype index = ids().indexOf(iScreenId); index >= 0)
        Instance().m_stack.resize(index);
}

void BackKeyManager::PopBackMethod()
{
    if (!Instance().m_stack.isEmpty())
        Instance().m_stack.removeLast();
}

QList<int> BackKeyManager::ids()
{
    QList<int> ids;
    for (const Entry &entry : std::as_const(Instance().m_stack))
        ids.append(entry.id);
    return ids;
}

void BackKeyManager::CheckAndSetEnable(bool enable)
{
    if (existing())
        SetEnable(enable);
}

void BackKeyManager::update()
{
    if (std::exchange(m_isPressPending, false))
        runTopEntry();
    m_isPressPending = world().input().backWentUp() && GetEnable() && !m_action.isRunning() && !m_stack.isEmpty();
}

void BackKeyManager::runTopEntry()
{
    while (!m_stack.isEmpty() && !m_stack.last().owner)
        m_stack.removeLast();
    if (m_stack.isEmpty())
        return;
    Util::Utility::Play_SE(SE::Yes);
    m_action = m_stack.takeLast().begin();
}

BackEntry::BackEntry(int id, BackKeyManager::Action action)
{
    BackKeyManager::BackKeySetAction(id, std::move(action));
    m_serial = BackKeyManager::Instance().m_pushes;
}

BackEntry::~BackEntry()
{
    if (BackKeyManager *manager = BackKeyManager::existing())
        manager->m_stack.removeIf([this](const auto &entry) { return entry.serial == m_serial; });
}
