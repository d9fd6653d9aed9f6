/*
 * Keeps the enabled popups in one shared list, in the order they opened, so that the topmost is
 * the last one that nothing covers.
 */
#include "ui/screen/open_popup.h"

#include "ui/screen/focus_group.h"
#include "ui/screen/input_block.h"

namespace {

struct OpenPopups {
    QList<const OpenPopup *> inOrder;
};

} // namespace

const QList<const OpenPopup *> &OpenPopup::all()
{
    return shared<OpenPopups>().inOrder;
}

const OpenPopup *OpenPopup::topmost()
{
    // Searching from the end meets the popup that opened last first.
    const auto isUncovered = [](const OpenPopup *popup) { return !AccessibleUIGroupRoot::covers(popup->item()); };
    const auto found = std::find_if(all().rbegin(), all().rend(), isUncovered);
    return found == all().rend() ? nullptr : *found;
}

void OpenPopup::setAtRest(bool atRest)
{
    const bool wasAtRest = std::exchange(m_isAtRest, atRest);
    // Only a change to rest while listed takes a new turn; repeating the same value keeps the old
    // one.
    if (atRest && !wasAtRest && all().contains(this))
        m_turn = UIDisabledManager::Instance().nextTurn();
}

void OpenPopup::switched(bool on)
{
    // Removing first keeps one entry per popup and moves one that is switched on again to the end.
    shared<OpenPopups>().inOrder.removeAll(this);
    if (!on)
        return;
    shared<OpenPopups>().inOrder.append(this);
    m_openedInFrame = world().clock().frame();
    m_turn = UIDisabledManager::Instance().nextTurn();
}

#include "moc_open_popup.cpp"
