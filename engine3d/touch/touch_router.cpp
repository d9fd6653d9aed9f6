/*
 * Holds touch input back until the next update and then tells it to the gestures in order.
 * Presses, releases, wheel turns and cancels become entries in m_queue, while moves gather in
 * m_moves until one of the other finger events or update queues them. m_watchers keeps the
 * gestures that were pressed, and moves, releases and cancels go to all of them; a gesture ignores
 * ids it doesn't hold.
 */
#include "engine3d/touch/touch_router.h"

QList<QPointer<Gesture>> TouchRouter::gesturesOn(const QObjectList &objects)
{
    QList<QPointer<Gesture>> gestures;
    for (const QObject *object : objects) {
        if (!object)
            continue;
        for (Gesture *gesture : object->findChildren<Gesture *>(QString(), Qt::FindDirectChildrenOnly)) {
            if (gesture->m_isOn && !gestures.contains(gesture))
                gestures.append(gesture);
        }
    }
    return gestures;
}

void TouchRouter::press(int id, QPointF at, const QList<QPointer<Gesture>> &watchers, const RaycastHit &hit)
{
    // Earlier moves must be told before this press. Moves of finger 1 to a and then b, followed by
    // a press of finger 2, give two entries: finger 1 at b, then the press.
    queueMoves();
    m_queue.append([=, this] {
        // Cleared when the entry runs, not when it is queued, because earlier entries may still
        // lift fingers.
        m_watchers.removeIf([](const Gesture *gesture) { return !gesture || gesture->touchCount() == 0; });
        for (Gesture *gesture : watchers) {
            if (!gesture)
                continue;
            if (!m_watchers.contains(gesture))
                m_watchers.append(gesture);
            gesture->press({id, at, at, at, watchers}, hit);
        }
    });
}

void TouchRouter::move(int id, QPointF to)
{
    m_moves.insert(id, to);
}

void TouchRouter::release(int id)
{
    queueMoves();
    m_queue.append([id, this] { tellWatchers([id](Gesture *gesture) { gesture->release(id); }); });
}

void TouchRouter::turnWheel(QPointF at, const QList<QPointer<Gesture>> &watchers, float scale, float rotation)
{
    m_queue.append([=] {
        for (Gesture *gesture : watchers) {
            if (auto *transform = qobject_cast<ScreenTransformGesture *>(gesture))
                transform->turnWheel(at, scale, rotation);
        }
    });
}

void TouchRouter::cancel()
{
    queueMoves();
    m_queue.append([this] { tellWatchers(&Gesture::cancel); });
}

void TouchRouter::update()
{
    queueMoves();
    // The queue is emptied before its entries run, so whatever a handler adds waits for the next
    // update.
    for (const auto &tell : std::exchange(m_queue, {}))
        tell();
}

void TouchRouter::switched(bool on)
{
    if (on)
        return;
    // Pending input is dropped and the gestures are cancelled at once, not through the queue.
    m_queue.clear();
    m_moves.clear();
    tellWatchers(&Gesture::cancel);
}

// All moves between two presses, releases or frames count as one.
void TouchRouter::queueMoves()
{
    if (m_moves.isEmpty())
        return;
    // One call carries all the fingers that moved, so a pinch of two reaches a gesture as a single
    // change.
    m_queue.append([this, moves = std::exchange(m_moves, {})] {
        tellWatchers([&moves](Gesture *gesture) { gesture->move(moves); });
    });
}

void TouchRouter::tellWatchers(const std::function<void(Gesture *)> &tell)
{
    // Walks a copy, as a handler may change m_watchers. An entry turns null if its gesture is
    // destroyed on the way.
    for (Gesture *gesture : QList(m_watchers)) {
        if (gesture)
            tell(gesture);
    }
}

#include "moc_touch_router.cpp"
