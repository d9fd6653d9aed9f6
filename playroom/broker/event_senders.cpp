/*
 * Turns taps and collider contacts into the broker's signals, and has a fan that answers one of
 * them. All toggles share one signal, so the fan compares the sender's object with its own. The
 * trigger sender passes on entries and exits, and in between keeps a short history of positions to
 * tell when the visitor has come to rest.
 */
#include "playroom/broker/event_senders.h"

#include "engine3d/templates/template_component.h"
#include "engine3d/touch/gesture.h"
#include "playroom/broker/event_broker.h"

namespace quor_06_play {
namespace {

const TemplateComponent<TappedToggleEventSender> toggle("TappedToggleEventSender", {"initValue"});
const TemplateComponent<TriggerEventSender> trigger("TriggerEventSender", {"filterObjNames", "stopJudgeTransform"});

} // namespace

void TappedToggleEventSender::start()
{
    // The initial value is taken without a signal, so listeners first hear the opposite value, at
    // the first tap.
    m_value = initValue;
    if (const auto *taps = SceneTree::get<TapGesture>(object())) {
        connect(taps, &TapGesture::tapped, this,
                [this] { emit EventBroker::Find()->OnTappedToggle(this, m_value = !m_value); });
    }
}

void TriggerEventSender::start()
{
    m_trigger = SceneTree::get<Collider>(object());
    if (!m_trigger)
        return;
    connect(m_trigger, &Collider::triggerEntered, this, &TriggerEventSender::onEntered);
    connect(m_trigger, &Collider::triggerStayed, this, &TriggerEventSender::onStayed);
    connect(m_trigger, &Collider::triggerLeft, this, &TriggerEventSender::onLeft);
}

// Not the shape that the robot has for fingers, or it would come and go twice.
bool TriggerEventSender::counts(const Collider *other) const
{
    return other && !other->isTrigger && filterObjNames.contains(other->object()->objectName());
}

void TriggerEventSender::onEntered(Collider *other)
{
    if (!counts(other))
        return;
    emit EventBroker::Find()->OnTriggerEntered(m_trigger, other);
    // Positions of an earlier visit must not count as rest. Starting as moving lets a visitor that
    // stands still from the beginning be reported too, once the history is full.
    m_posHistory.Clear();
    m_isMoving = true;
    m_stayCount = 0;
}

void TriggerEventSender::onStayed(Collider *other)
{
    if (!counts(other))
        return;
    // The new position is added after this test, so the first verdict comes on the sixth call.
    // Rest means that the oldest and newest of five positions are less than 0.01 apart: 0.005
    // gives 0.000025 and counts, 0.02 gives 0.0004 and doesn't. Only the change from moving to
    // resting is sent, so stayCount grows when the visitor moves on and stops again.
    if (m_posHistory.Count() == StopJudgeHistoryNum) {
        const QVector3D way = m_posHistory.GetNthLatest(0) - m_posHistory.GetNthLatest(StopJudgeHistoryNum - 1);
        const bool wasMoving = std::exchange(m_isMoving, way.lengthSquared() >= StopSqrThreshold);
        if (wasMoving && !m_isMoving)
            emit EventBroker::Find()->OnTriggerStayAndStopped(m_trigger, other, ++m_stayCount);
    }
    m_posHistory.Add(Transform3D::of(stopJudgeTransform ? stopJudgeTransform.data() : other->object())->position());
}

void TriggerEventSender::onLeft(Collider *other)
{
    if (counts(other))
        emit EventBroker::Find()->OnTriggerExited(m_trigger, other);
}

void Fan::start()
{
    connect(EventBroker::Find(), &EventBroker::OnTappedToggle, this, [this](const Component *sender, bool isOn) {
        if (sender->object() == object())
            animator->setTrigger(isOn ? "Play" : "Stop");
    });
}

} // namespace quor_06_play

#include "moc_event_senders.cpp"
