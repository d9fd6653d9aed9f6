/*
 * Works out whether input is swallowed at the moment and keeps a shield canvas over the scene in
 * step with that. Each hold registers under a rising turn number, and latestHold() finds the
 * youngest of a kind, so that its turn can be compared with those of the open popups. The canvas
 * stands in the way of touches, while an event filter on the window stops key presses and lets the
 * back key pass. Enable() and every late update end in apply(), which does nothing unless the
 * wanted state differs from the canvas.
 */
#include "ui/screen/input_block.h"

#include "ui/navigation/back_key_manager.h"
#include "ui/screen/open_popup.h"

#include <QQuickWindow>

namespace {

// A finger that is already down goes past the shield, straight to its control.
void cancelHeldPresses()
{
    for (QQuickItem *item : SceneTree::all<QQuickItem>(world().root())) {
        if (item->acceptedMouseButtons() && item->property("pressed").toBool()) {
            item->ungrabTouchPoints();
            item->ungrabMouse();
        }
    }
}

} // namespace

void UIDisabledManager::Enable(bool on)
{
    BackKeyManager::followInputBlock(on);
    Instance().m_isOn = on;
    Instance().apply();
}

void UIDisabledManager::exempt(QQuickItem *popup, bool isExempt)
{
    UIDisabledManager &block = Instance();
    // Drops the popup's old entry along with those of destroyed popups, so calling this twice
    // never lists one twice.
    block.m_exempt.removeIf([popup](const QQuickItem *listed) { return !listed || listed == popup; });
    if (isExempt) {
        block.m_exempt.append(popup);
        connect(popup, &QQuickItem::visibleChanged, &block, &UIDisabledManager::apply, Qt::UniqueConnection);
    }
}

bool UIDisabledManager::holds(bool isSwitchedOn) const
{
    return latestHold(Hold::Motion) || ((isSwitchedOn || isHeldByGuard()) && !showsExemptPopup());
}

auto UIDisabledManager::loadingIcon() const -> Icon
{
    const std::optional<quint64> turn = latestHold(Hold::LoadingIcon);
    if (!turn)
        return Icon::Unclaimed;
    // With a hold of turn 5, an open popup of turn 7 makes the icon give way and one of turn 3
    // doesn't.
    const auto isYounger = [&](const OpenPopup *popup) { return popup->turn() > *turn; };
    return showsExemptPopup() || std::ranges::any_of(OpenPopup::all(), isYounger) ? Icon::MakesWay : Icon::Shown;
}

std::optional<quint64> UIDisabledManager::latestHold(Hold::Kind kind) const
{
    const auto found = std::find_if(m_holds.rbegin(), m_holds.rend(), [=](auto hold) { return hold.second & kind; });
    return found == m_holds.rend() ? std::nullopt : std::optional(found->first);
}

bool UIDisabledManager::isHeldByGuard() const
{
    const std::optional<quint64> turn = latestHold(Hold::Input);
    const auto isAsking = [&](const OpenPopup *popup) { return popup->isAtRest() && popup->turn() > *turn; };
    return turn && std::ranges::none_of(OpenPopup::all(), isAsking);
}

bool UIDisabledManager::showsExemptPopup() const
{
    return std::ranges::any_of(m_exempt, [](const QQuickItem *popup) { return popup && popup->isVisible(); });
}

void UIDisabledManager::awake()
{
    item()->window()->installEventFilter(this);
}

void UIDisabledManager::sceneEnded()
{
    // Goes first, since a hold left in the map would keep apply() blocking. A guard that outlives
    // the scene then erases nothing in release() and leaves the switch alone.
    m_holds.clear();
    Enable(false);
}

bool UIDisabledManager::eventFilter(QObject *, QEvent *event)
{
    return event->type() == QEvent::KeyPress && swallowsInput()
           && !BackKeyManager::isBackKey(static_cast<QKeyEvent *>(event)->key());
}

void UIDisabledManager::apply()
{
    const bool swallows = swallowsInput();
    if (swallows == SceneObject::isShownSelf(m_Canvas))
        return;
    if (!m_Canvas)
        m_Canvas = world().spawn("prefab/00_common/ui/UIDisabled_Canvas", object());
    SceneObject::setShown(m_Canvas, swallows);
    if (swallows)
        cancelHeldPresses();
}

UIDisabledManager::Hold::Hold(int kinds) : m_turn(Instance().nextTurn())
{
    Instance().m_holds[m_turn] = kinds;
}

bool UIDisabledManager::Hold::release()
{
    return existing() && existing()->m_holds.erase(m_turn);
}

InputBlock::~InputBlock()
{
    // Releases before switching off, so that apply() no longer counts this hold. The hold's own
    // destructor releases once more and finds nothing.
    if (m_hold.release())
        UIDisabledManager::Enable(false);
}

void TouchGardManager::awake()
{
    TouchGard_Canvas = world().spawn("TouchShield", object(), {{"objectName", "TouchGard_Canvas"}});
}
