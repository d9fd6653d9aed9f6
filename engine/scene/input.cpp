/*
 * Turns the window's events into touches, wheel steps and back presses that hold for a whole
 * frame. eventFilter() gathers them as they arrive: track() updates m_contacts, while the wheel
 * and the back key collect in m_coming. beginFrame() then publishes them as m_touches and m_frame,
 * so it has to run once a frame, before the logic reads them. The filters answer false, which lets
 * the events go on to the controls.
 */
#include "engine/scene/input.h"

#include "engine/scene/stage.h"

#include <QGuiApplication>
#include <QKeyEvent>
#include <QWindow>

namespace {

// The source of the mouse's contact, where a finger's is the id of its touch point.
constexpr int mouse = -1;

// The cast is unchecked: pass key events only.
bool isBackKey(const QEvent *event)
{
    const auto *key = static_cast<const QKeyEvent *>(event);
    return (key->key() == Qt::Key_Escape || key->key() == Qt::Key_Back) && !key->isAutoRepeat();
}

// The open list of a web page is a window of its own, whose keys come by the app's.
bool hasOpenList()
{
    return std::ranges::any_of(QGuiApplication::allWindows(), [](const QWindow *window) {
        return window->flags().testFlag(Qt::WindowDoesNotAcceptFocus) && window->isVisible();
    });
}

} // namespace

Input::Input(QWindow &window, const Stage &stage) : m_stage(stage)
{
    window.installEventFilter(this);
}

bool Input::BackKeyRepeats::eventFilter(QObject *, QEvent *event)
{
    if ((event->type() != QEvent::KeyPress && event->type() != QEvent::KeyRelease) || !isBackKey(event))
        return false;
    const quint64 time = static_cast<const QKeyEvent *>(event)->timestamp();
    // A release at 5000 and a press at 5000 are a repeat; a press at 5040 is a new one. An event
    // without a time leaves the last verdict standing.
    if (time != 0 && event->type() == QEvent::KeyPress)
        m_isRepeat = time == m_released;
    else if (time != 0)
        m_released = time;
    return false;
}

void Input::beginFrame()
{
    qApp->installEventFilter(&m_backKeyRepeats); // Each time, as the last to come is the first to see an event.
    m_frame = std::exchange(m_coming, {});
    // These were published as over in the last frame, so each ending shows for one frame.
    m_contacts.removeIf([](const Contact &contact) { return contact.touch.isOver(); });
    m_touches.clear();
    for (Contact &contact : m_contacts) {
        Touch &touch = contact.touch;
        // A new contact stays Began at the place of its press, whatever came since. If a finger
        // goes down at (10, 10), moves to (14, 10) and lifts before this call, this frame shows
        // Began at (10, 10) and the next one Ended with a delta of (4, 0).
        if (std::exchange(contact.seen, true)) {
            touch.delta = contact.latest - std::exchange(touch.position, contact.latest);
            touch.phase = contact.end.value_or(touch.delta.isNull() ? Touch::Phase::Stationary : Touch::Phase::Moved);
        }
        m_touches.append(touch);
    }
    if (!m_touches.isEmpty())
        m_pointerPosition = m_touches.first().position;
}

void Input::track(int source, const QEventPoint &point)
{
    if (point.state() == QEventPoint::Stationary && source != mouse) // It comes without a position.
        return;
    const QPointF position = m_stage.flipped(point.scenePosition());
    // A contact that has ended is passed over, so a quick second press from the same source makes
    // a new touch instead of reviving the old one.
    const auto contact = std::find_if(m_contacts.begin(), m_contacts.end(),
                                      [&](const Contact &other) { return other.source == source && !other.end; });
    if (contact != m_contacts.end()) {
        contact->latest = position;
        if (point.state() == QEventPoint::Released)
            contact->end = Touch::Phase::Ended;
    } else if (point.state() == QEventPoint::Pressed) {
        m_contacts.append({{.id = m_nextId++, .position = position, .isMouse = source == mouse}, source, position});
    } else if (m_contacts.isEmpty()) {
        // A hovering mouse moves the pointer at once, without waiting for beginFrame().
        m_pointerPosition = position;
    }
}

bool Input::eventFilter(QObject *, QEvent *event)
{
    if (event->isInputEvent())
        m_modifiers = static_cast<QInputEvent *>(event)->modifiers();

    switch (event->type()) {
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonRelease:
    case QEvent::MouseMove: {
        const auto *click = static_cast<QMouseEvent *>(event);
        const bool madeFromTouch = click->deviceType() == QInputDevice::DeviceType::TouchScreen;
        // A move reports NoButton. Mouse events made from a touch are dropped, since that finger
        // is already tracked by its touch events.
        if (!madeFromTouch && (click->button() == Qt::LeftButton || click->button() == Qt::NoButton))
            track(mouse, click->points().first());
        break;
    }
    case QEvent::TouchBegin:
    case QEvent::TouchUpdate:
    case QEvent::TouchEnd:
        for (const QEventPoint &point : static_cast<QTouchEvent *>(event)->points())
            track(point.id(), point);
        break;
    case QEvent::TouchCancel:
    // A hidden window may not hear of the release, so open contacts end here. One that has already
    // ended keeps its Ended.
    case QEvent::Hide:
        for (Contact &contact : m_contacts)
            contact.end = contact.end.value_or(Touch::Phase::Cancelled);
        break;
    case QEvent::Wheel:
        // Summed until the next frame: two events of half a notch make 1.
        m_coming.wheel +=
            static_cast<QWheelEvent *>(event)->angleDelta().y() / qreal(QWheelEvent::DefaultDeltasPerStep);
        break;
    // A release alone belongs to an input method or another window, which had the press.
    case QEvent::KeyPress:
        if (isBackKey(event) && !m_backKeyRepeats.isRepeat() && !hasOpenList())
            m_isBackDown = true;
        break;
    case QEvent::KeyRelease:
        if (isBackKey(event))
            m_coming.backUp |= std::exchange(m_isBackDown, false);
        break;
    // The release may now go to another window, so the press is forgotten.
    case QEvent::FocusOut: m_isBackDown = false; break;
    default: break;
    }
    return false;
}
