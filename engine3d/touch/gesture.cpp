/*
 * Follows the fingers on an object and settles which of several gestures they make. Presses, moves
 * and releases update m_fingers and m_position, then call the hooks fingerCame, fingersMoved and
 * lastFingerLifted, in which a gesture may give up or claim the fingers. One that has given up
 * still tracks its fingers but gets none of these three calls. cancel clears the fingers, returns
 * to Watching and calls ended, so a decision holds until the last finger is gone.
 */
#include "engine3d/touch/gesture.h"

#include "engine/scene/stage.h"
#include "engine/scene/world.h"

#include <QLineF>

namespace {
// The wheel counts as two fingers, which stay down this long after its last notch.
constexpr int wheelFinger = -2;
constexpr double wheelRest = 0.25;
} // namespace

QList<QPointF> Gesture::touches() const
{
    QList<QPointF> positions;
    for (const Finger &finger : m_fingers)
        positions.append(finger.position);
    return positions;
}

// At a stage scale of 2 this is 36 pixels.
double Gesture::slop()
{
    constexpr double slopInUnits = 18;
    return slopInUnits * world().stage().scale();
}

void Gesture::switched(bool on)
{
    m_isOn = on;
    cancel();
}

// Looks for rivals among the watchers of its fingers. If one has claimed already, this gesture
// gives up; otherwise all of them must. With two taps on one finger, the first to hear of the
// release claims it, and the second, having given up, never reaches lastFingerLifted.
bool Gesture::claim()
{
    QList<Gesture *> rivals;
    for (const Finger &finger : std::as_const(m_fingers)) {
        for (Gesture *watcher : finger.watchers) {
            if (isRival(watcher))
                rivals.append(watcher);
        }
    }
    m_state = std::ranges::any_of(rivals, &Gesture::hasClaimed) ? GivenUp : Claimed;
    if (hasClaimed())
        std::ranges::for_each(rivals, &Gesture::giveUp);
    return hasClaimed();
}

bool Gesture::hasWandered() const
{
    return std::ranges::any_of(
        m_fingers, [](const Finger &finger) { return QLineF(finger.start, finger.position).length() > slop(); });
}

void Gesture::cancel()
{
    // Without this, a PressGesture that is switched on or off with no finger down would emit
    // released.
    if (m_fingers.isEmpty())
        return;
    m_fingers.clear();
    m_state = Watching;
    ended();
}

QQmlListProperty<Gesture> Gesture::friendList()
{
    const auto append = [](QQmlListProperty<Gesture> *list, Gesture *other) {
        static_cast<Gesture *>(list->object)->addFriend(other);
    };
    const auto clear = [](QQmlListProperty<Gesture> *list) { static_cast<Gesture *>(list->object)->m_friends.clear(); };
    return {this, nullptr, append, nullptr, nullptr, clear};
}

bool Gesture::isRival(const Gesture *other) const
{
    // A friendship named on either side is enough. A gesture without fingers must not be made to
    // give up, because cancel would return early and leave it so.
    return other && other != this && other->touchCount() > 0 && other->competes() && !m_friends.contains(other)
           && !other->m_friends.contains(this);
}

void Gesture::press(const Finger &finger, const RaycastHit &hit)
{
    // Qt tells the item that holds the first finger of the second one twice.
    const auto isKnown = [&finger](const Finger &other) { return other.id == finger.id; };
    if (!m_isOn || std::ranges::any_of(m_fingers, isKnown))
        return;
    if (m_fingers.isEmpty())
        m_hit = hit;
    m_fingers.append(finger);
    updatePosition();
    if (m_state != GivenUp)
        fingerCame();
}

void Gesture::move(const QHash<int, QPointF> &positions)
{
    bool moved = false;
    for (Finger &finger : m_fingers) {
        // A finger that isn't in positions stays put, and its previous catches up with its
        // position, so that its last step isn't counted again.
        finger.previous = std::exchange(finger.position, positions.value(finger.id, finger.position));
        moved |= finger.previous != finger.position;
    }
    updatePosition();
    if (moved && m_state != GivenUp)
        fingersMoved();
}

void Gesture::release(int id)
{
    const auto isLifted = [id](const Finger &finger) { return finger.id == id; };
    // The last finger stays in m_fingers during lastFingerLifted, since claim finds the rivals
    // through its watchers. m_position is left where that finger was.
    if (m_fingers.size() == 1 && isLifted(m_fingers.first())) {
        if (m_state != GivenUp)
            lastFingerLifted();
        cancel();
    } else {
        m_fingers.removeIf(isLifted);
        updatePosition();
    }
}

void Gesture::updatePosition()
{
    const QList<QPointF> positions = touches();
    if (!positions.isEmpty())
        m_position = std::accumulate(positions.begin(), positions.end(), QPointF()) / double(positions.size());
}

void TapGesture::fingerCame()
{
    if (touchCount() > 1)
        giveUp();
}

void TapGesture::fingersMoved()
{
    if (hasWandered())
        giveUp();
}

void TapGesture::lastFingerLifted()
{
    if (claim())
        emit tapped();
}

void PressGesture::fingerCame()
{
    if (touchCount() == 1)
        emit pressed();
}

void FlickGesture::fingerCame()
{
    if (touchCount() > 1)
        giveUp();
}

void FlickGesture::fingersMoved()
{
    forgetOldMoves();
    m_moves.append({world().clock().now(), m_fingers.first().position - m_fingers.first().previous});
}

void FlickGesture::lastFingerLifted()
{
    // A finger at rest adds no moves, so the old ones must go here too. With a flickTime of 0.1, a
    // finger held still for 0.2 seconds before it lifts has none left, and the sum is zero.
    forgetOldMoves();
    QPointF vector;
    for (const Move &move : std::as_const(m_moves))
        vector += move.delta;
    if (QLineF({}, vector).length() >= 2 * slop() && claim())
        emit flicked(vector);
}

void FlickGesture::forgetOldMoves()
{
    const double oldest = world().clock().now() - m_flickTime;
    m_moves.removeIf([oldest](const Move &move) { return move.time < oldest; });
}

void ScreenTransformGesture::update()
{
    if (m_wheelRestsAt && world().clock().now() > *m_wheelRestsAt)
        cancel();
}

void ScreenTransformGesture::fingerCame()
{
    if (!m_wheelRestsAt)
        return;
    // A real finger ends the wheel's gesture. It is set aside while cancel drops the two wheel
    // fingers and emits completed, then it starts afresh as the only finger.
    const Finger finger = m_fingers.takeLast();
    cancel();
    m_fingers = {finger};
    m_position = finger.position;
}

void ScreenTransformGesture::fingersMoved()
{
    if (!m_hasStarted && !(hasWandered() && claim()))
        return;

    // The first report makes up for the slop, so that what is dragged stays under the finger.
    const auto before = m_hasStarted ? &Finger::previous : &Finger::start;
    const Finger &first = m_fingers.first();
    const Finger &second = m_fingers.at(touchCount() > 1 ? 1 : 0);
    // Pairing each finger with its own earlier point keeps a drag from jumping when a second
    // finger lands, as that one's previous is where it came down. With y up, a line that turns
    // from right to up gives is.angleTo(was) as 90, which is counter-clockwise.
    const QLineF was(first.*before, second.*before);
    const QLineF is(first.position, second.position);
    // With one finger both ends are the same point and the length is 0, which would divide by zero
    // below. Two fingers closer than the slop also only drag. Otherwise, going from 100 to 150
    // pixels apart gives a scale of 1.5.
    if (was.length() < slop() || is.length() < slop())
        return report(is.center() - was.center(), 1, 0);
    // QLineF measures its angles with y down.
    report(is.center() - was.center(), float(is.length() / was.length()), Space::wrap180(float(is.angleTo(was))));
}

void ScreenTransformGesture::ended()
{
    m_wheelRestsAt.reset();
    if (std::exchange(m_hasStarted, false))
        emit completed();
}

void ScreenTransformGesture::turnWheel(QPointF at, float scale, float rotation)
{
    // The wheel is ignored while real fingers are down.
    if (!m_fingers.isEmpty() && !m_wheelRestsAt)
        return;
    m_fingers.fill({wheelFinger, at, at, at, {}}, 2);
    m_position = at;
    m_wheelRestsAt = world().clock().now() + wheelRest;
    report({}, scale, rotation);
}

void ScreenTransformGesture::report(QPointF position, float scale, float rotation)
{
    m_deltaPosition = position;
    m_deltaScale = scale;
    m_deltaRotation = rotation;
    // The deltas are stored first because the signals carry no values. A handler of started may
    // cancel the gesture, which resets m_hasStarted, and then transformed must not follow
    // completed.
    if (!std::exchange(m_hasStarted, true))
        emit started();
    if (m_hasStarted)
        emit transformed();
}

#include "moc_gesture.cpp"
