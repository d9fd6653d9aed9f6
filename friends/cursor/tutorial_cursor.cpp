/*
 * Shows a message and a highlighted hole over a control or a place on the screen. Show starts
 * appear(), which hides the old cursor, swaps the contents and brings in the new one; lateUpdate
 * keeps recomputing the hole from m_shown, so it follows a target that moves.
 */
#include "friends/cursor/tutorial_cursor.h"

#include "engine/scene/world.h"
#include "ui/popups/popup_animation.h"
#include "ui/screen/input_block.h"

namespace {

constexpr auto showClip = "ShowTutorialCursorPopup";
constexpr auto hideClip = "HideTutorialCursorPopup";

// A target may be no more than the place of a control that a list makes.
QQuickItem *controlAt(QQuickItem *target)
{
    // Looks among everything under the target's parent for a visible button that covers the
    // target's centre, and falls back to the target itself.
    const QPointF centre = target->mapToScene(target->boundingRect().center());
    for (QObject *object : SceneTree::subtree(target->parentItem())) {
        auto *item = qobject_cast<QQuickItem *>(object);
        if (item && item->inherits("QQuickAbstractButton") && item->isVisible()
            && item->contains(item->mapFromScene(centre)))
            return item;
    }
    return target;
}

} // namespace

quor_1072_tutorial_cursor &quor_1072_tutorial_cursor::Instance()
{
    auto *cursor = world().findByType<quor_1072_tutorial_cursor>();
    return cursor ? *cursor : *world().spawn<quor_1072_tutorial_cursor>("prefab/1072_friend/TutorialCursor_Canvas");
}

TaskHandle quor_1072_tutorial_cursor::Show(const Cursor &cursor)
{
    // Two appearances at once would overwrite each other's message and target.
    m_appearing.stop();
    return m_appearing = run(appear(cursor));
}

Task<> quor_1072_tutorial_cursor::appear(Cursor cursor)
{
    const InputBlock block;
    m_keys->pointAt(nullptr);
    co_await Util::Utility::PlayAnimation(m_animator, hideClip);
    co_await seconds(0.5);
    message = cursor.text;
    arrowOffsetX = cursor.arrowOffset.x();
    // Set only after the hide clip, because lateUpdate moves the hole to the new place from here
    // on.
    m_shown = cursor;
    co_await Util::Utility::PlayAnimation(m_animator, showClip);
    m_keys->pointAt(cursor.target ? controlAt(cursor.target) : nullptr);
}

void quor_1072_tutorial_cursor::Hide()
{
    // m_shown is kept, so the hole holds its place while the hide clip plays.
    m_appearing.stop();
    m_keys->pointAt(nullptr);
    m_animator->play(hideClip);
}

void quor_1072_tutorial_cursor::lateUpdate()
{
    if (!m_shown)
        return;
    const QSizeF screen = item()->size();
    QRectF place({}, m_shown->size);
    if (const QQuickItem *target = m_shown->target) {
        constexpr qreal air = 12;
        place = target->mapRectToItem(item(), target->boundingRect()).adjusted(-air, -air, air, air);
    } else {
        // The anchor and the position count upwards from the bottom, but the scene counts
        // downwards. On a height of 1000, anchor 0.25 and position 50 give 750 - 50 = 700.
        place.moveCenter({screen.width() * m_shown->anchor.x() + m_shown->position.x(),
                          screen.height() * (1 - m_shown->anchor.y()) - m_shown->position.y()});
    }
    hole = place;
    // An offset of 0 leaves the choice to the place: a hole in the lower half gets its message
    // above. Otherwise the sign decides, and a positive offset means above.
    isMessageAbove =
        m_shown->messageOffsetY == 0 ? place.center().y() > screen.height() / 2 : m_shown->messageOffsetY > 0;
}

#include "moc_tutorial_cursor.cpp"
