/*
 * Moves a strip of three items by finger, by call and by clock. A drag shifts frameRoot directly;
 * release or step then sets m_target, and update glides towards it until arrive reorders the
 * items, calls rest and emits OnSnapCompleted. isAtRest is false in between, and step refuses to
 * start then, while a new drag can catch a gliding strip.
 */
#include "photos/detail/slide_view.h"

#include "engine/scene/stage.h"
#include "engine/scene/world.h"

using Slider = PhotoDetailSlideGestureController;

void Slider::awake()
{
    connect(transformGesture, &ScreenTransformGesture::started, this, &Slider::startDrag);
    connect(transformGesture, &ScreenTransformGesture::transformed, this, &Slider::drag);
    connect(transformGesture, &ScreenTransformGesture::completed, this, &Slider::release);
    connect(frameRoot, &QQuickItem::widthChanged, this, &Slider::rest);
    rest();
}

void Slider::startDrag()
{
    if (!isEnabled())
        return;
    isAtRest = false;
    m_target.reset();
    deltaSequence.clear();
}

void Slider::drag()
{
    if (isAtRest)
        return;
    constexpr qreal giveAtAnEnd = 0.1;
    const qreal wished = frameRoot->x() + transformGesture->deltaPosition().x() / world().stage().scale();
    // With a pitch of 1000 and no next photo, x stays between -100 and 1000.
    const qreal x =
        std::clamp(wished, -pitch() * (isRightEnd ? giveAtAnEnd : 1), pitch() * (isLeftEnd ? giveAtAnEnd : 1));
    deltaSequence.append({world().clock().now(), x - frameRoot->x(), world().clock().delta()});
    frameRoot->setX(x);
}

void Slider::release()
{
    if (isAtRest)
        return;
    deltaSequence.removeIf([](const DeltaMove &move) { return move.time <= world().clock().now() - flickTime; });
    qreal flick = 0;
    for (const DeltaMove &move : std::as_const(deltaSequence))
        flick += move.dx;

    const qreal x = frameRoot->x();
    const Slot nearest = x >= pitch() / 2 ? Left : x < -pitch() / 2 ? Right : Center;
    // A flick beats the position: 90 to the right in the last 0.1 seconds picks Left, though half
    // of a pitch of 1000 is far off.
    const Slot wished = std::abs(flick) > flickMinDistanceX ? (flick > 0 ? Left : Right) : nearest;
    m_target = (wished == Left && isLeftEnd) || (wished == Right && isRightEnd) ? Center : wished;

    // After a pause of 0.1 seconds the list is empty; value(-1) then yields zeros and the glide
    // starts from speed 0.
    const DeltaMove last = deltaSequence.value(deltaSequence.size() - 1);
    snappingVelocity = std::clamp(last.dt > 0 ? last.dx / last.dt : 0, isRightEnd ? 0 : -targetSnappingVelocity,
                                  isLeftEnd ? 0 : targetSnappingVelocity);
}

void Slider::step(int step)
{
    if (!isEnabled() || !isAtRest || (step < 0 ? isLeftEnd : isRightEnd))
        return;
    isAtRest = false;
    snappingVelocity = 0;
    m_target = step < 0 ? Left : Right;
}

void Slider::update()
{
    if (!m_target)
        return;
    const qreal goal = (Center - *m_target) * pitch(), seconds = world().clock().delta();
    const bool goesRight = frameRoot->x() < goal;
    const qreal wished = goesRight ? targetSnappingVelocity : -targetSnappingVelocity,
                most = snapAcceleration * seconds;
    // At 0.02 seconds a tick the speed changes by at most 600, so it takes five ticks from 0 to
    // 3000.
    snappingVelocity += std::clamp(wished - snappingVelocity, -most, most);
    const qreal x = frameRoot->x() + snappingVelocity * seconds;
    frameRoot->setX(goesRight ? std::min(x, goal) : std::max(x, goal));
    if (std::abs(goal - frameRoot->x()) < 0.1)
        arrive(*m_target);
}

void Slider::arrive(Slot slot)
{
    // Items a, b, c become b, c, a, which makes c the centre.
    if (slot == Right)
        frameItems.move(Left, Right);
    else if (slot == Left)
        frameItems.move(Right, Left);
    // Before the signal, so its receivers find the strip centred and free to move again.
    rest();
    emit OnSnapCompleted(slot - Center);
}

void Slider::rest()
{
    for (int slot = Left; slot <= Right; ++slot)
        frameItems[slot]->item()->setX((slot - Center) * pitch());
    frameRoot->setX(0);
    m_target.reset();
    isAtRest = true;
}

#include "moc_slide_view.cpp"
