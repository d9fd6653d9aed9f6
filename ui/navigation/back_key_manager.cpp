/*
 * Keeps the stack of things the back key can do, and runs one of them for a press. update() notes
 * a press in one frame and has servePress() handle it in the next; entryForPress() chooses the
 * entry with regard to open popups, and m_action keeps further presses out while the chosen action
 * runs. An entry's life decides whether it goes with its press, and whether it is spared when
 * others are cleared.
 */
#include "ui/navigation/back_key_manager.h"

#include "engine/scene/input.h"
#include "ui/navigation/transition_manager.h"
#include "ui/screen/input_block.h"
#include "ui/screen/open_popup.h"
#include "ui/sound/sound_manager.h"

namespace {

// Gives a plain action a task as well, so that m_action counts as running until the next frame.
Task<> restForAFrame()
{
    co_await nextFrame();
}

} // namespace

void BackKeyManager::BackKeySet(int iScreenId, int iBackscreen)
{
    const Action goBack = [=] { Util::Utility::GoToScene(iBackscreen); };
    Entry entry = entryFor(iScreenId, goBack, Life::OnePress);
    // The scene's root would be gone after a change of scene, and the entry with it. Owned by the
    // manager, it can be pushed for a scene that is only being loaded.
    entry.owner = &Instance();
    Instance().push(std::move(entry));
}

void BackKeyManager::BackKeySetAction(int iScreenId, Action action)
{
    Instance().push(entryFor(iScreenId, std::move(action), Life::OnePress));
}

void BackKeyManager::BackKeySetActionAutoRepush(int iScreenId, Action action)
{
    Instance().push(entryFor(iScreenId, std::move(action), Life::EveryPress));
}

void BackKeyManager::BackKeySet(int iScreenId, Component *owner, std::function<Task<>()> task)
{
    // The owner still exists when this runs, because servePress() first drops entries whose owner
    // is gone. If it is inactive, no task is started.
    Instance().push({iScreenId, owner, [=] { return owner->isActive() ? owner->run(task) : TaskHandle(); }});
}

auto BackKeyManager::entryFor(int id, Action action, Life life) -> Entry
{
    const auto begin = [action = std::move(action)] {
        action();
        return Instance().run(restForAFrame());
    };
    return {id, world().sceneRoot() ? world().sceneRoot() : &Instance(), begin, life};
}

void BackKeyManager::push(Entry entry)
{
    if (entry.life != Life::Guarded)
        PopSceneNumber(entry.id);
    entry.serial = ++m_pushes;
    entry.pushedInFrame = world().clock().frame();
    m_stack.append(std::move(entry));
}

// Takes out the entry and those above it, except guarded ones with another id. From 1, 2, 3,
// popping 2 leaves 1, or 1 and 3 if 3 is guarded. An id that isn't there changes nothing.
void BackKeyManager::PopSceneNumber(int iScreenId)
{
    QList<Entry> &stack = Instance().m_stack;
    const auto first = std::ranges::find(stack, iScreenId, &Entry::id);
    const auto goes = [=](const Entry &entry) { return entry.id == iScreenId || entry.life != Life::Guarded; };
    stack.erase(std::remove_if(first, stack.end(), goes), stack.end());
}

void BackKeyManager::RemoveAllSceneData()
{
    Instance().m_stack.removeIf([](const Entry &entry) { return entry.life != Life::Guarded; });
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

void BackKeyManager::followInputBlock(bool isBlocked)
{
    Switch &state = Instance().m_switch;
    // The end of a block switches the key on, even if it had been off explicitly. Its start leaves
    // an explicit Off as it is.
    if (!isBlocked)
        state = Switch::On;
    else if (state == Switch::On)
        state = Switch::OffWithInputBlock;
}

bool BackKeyManager::GetEnable()
{
    const BackKeyManager &key = Instance();
    return key.m_bEnableForTutorial && key.m_switch != Switch::Off
           && !UIDisabledManager::Instance().holds(key.m_switch == Switch::OffWithInputBlock);
}

void BackKeyManager::sceneEnded()
{
    m_switch = Switch::On;
    m_bEnableForTutorial = true;
}

void BackKeyManager::update()
{
    // Serves the press of the frame before, ahead of looking for a new one. A press that fails the
    // conditions below is dropped, not kept for later.
    if (std::exchange(m_isPressPending, false))
        servePress();
    // While the screen changes, the entry below would lead somewhere else instead.
    m_isPressPending = world().input().backWentUp() && GetEnable() && !m_action.isRunning() && !m_stack.isEmpty()
                       && !transitionManager::isLeaving();
}

// Negative when there is none, or a popup swallows the press.
qsizetype BackKeyManager::entryForPress() const
{
    const OpenPopup *popup = OpenPopup::topmost();
    qsizetype top = -1;
    for (qsizetype index = 0; index < m_stack.size(); ++index) {
        // An entry tied to a popup counts only while that popup is the topmost, and then comes
        // before the others. Otherwise the last entry without a popup is the candidate.
        if (!m_stack[index].popup)
            top = index;
        else if (popup && m_stack[index].popup == popup->item())
            return index;
    }
    // An entry pushed in frame 10 is covered by a popup opened in frame 12, but one pushed in
    // frame 12 or later belongs on top of it and is served.
    const bool isCovered =
        top >= 0 && popup && !popup->passesBackKey && m_stack[top].pushedInFrame < popup->openedInFrame();
    return isCovered ? -1 : top;
}

void BackKeyManager::servePress()
{
    m_stack.removeIf([](const Entry &entry) { return !entry.owner; });
    const qsizetype index = entryForPress();
    if (index < 0)
        return;
    Util::Utility::Play_SE(SE::Yes);
    // Taken or copied before it begins, since its action may push or remove entries and so change
    // m_stack.
    const Entry entry = m_stack[index].life == Life::OnePress ? m_stack.takeAt(index) : m_stack[index];
    m_action = entry.begin();
}

BackEntry::BackEntry(int id, BackKeyManager::Action action, QQuickItem *popup)
{
    BackKeyManager::Entry entry = BackKeyManager::entryFor(id, std::move(action), BackKeyManager::Life::Guarded);
    entry.popup = popup;
    BackKeyManager::Instance().push(std::move(entry));
    // push() has just given this number to the entry. The destructor goes by it and not by the id,
    // which other entries may share.
    m_serial = BackKeyManager::Instance().m_pushes;
}

BackEntry::~BackEntry()
{
    if (BackKeyManager *manager = BackKeyManager::existing())
        manager->m_stack.removeIf([this](const auto &entry) { return entry.serial == m_serial; });
}
