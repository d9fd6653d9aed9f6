/*
 * Works out what QML tracks say at a given time and writes the result to their properties.
 * Clip::build() copies a clip's name, length and events but refers to the live tracks;
 * Clip::show() later takes weighted samples of such clips, asks the tracks for values, blends
 * those that meet on one property and writes them. A track must be bound before valueAt(), because
 * the type of the bound property decides how values blend.
 */
#include "engine/animation/property_clip.h"

#include <QColor>
#include <QPointF>
#include <QQmlContext>
#include <QQmlEngine>
#include <QVector3D>
#include <algorithm>

namespace {

struct PropertyClip : AnimationClip {
    // Guarded pointers, as a built clip can outlast the tracks it was made from; show() skips
    // those that are gone.
    QList<QPointer<Track>> tracks;
};

template <class T> T mix(T a, T b, double share)
{
    return a + (b - a) * share;
}

QColor mixColours(const QColor &a, const QColor &b, double share)
{
    // An easing that overshoots gives a share above 1, so each channel is held within 0 to 1.
    const auto part = [share](float x, float y) { return std::clamp(mix(x, y, share), 0.f, 1.f); };
    return QColor::fromRgbF(part(a.redF(), b.redF()), part(a.greenF(), b.greenF()), part(a.blueF(), b.blueF()),
                            part(a.alphaF(), b.alphaF()));
}

// None for a type that has nothing between two values.
std::optional<QVariant> blend(const QQmlProperty &property, const QVariant &a, const QVariant &b, double share)
{
    switch (property.propertyType()) {
    case QMetaType::Double:
    case QMetaType::Float: return mix(a.toDouble(), b.toDouble(), share);
    case QMetaType::Int: return qRound(mix(a.toDouble(), b.toDouble(), share));
    case QMetaType::QColor: return mixColours(a.value<QColor>(), b.value<QColor>(), share);
    case QMetaType::QPointF: return mix(a.toPointF(), b.toPointF(), share);
    case QMetaType::QVector3D: return mix(a.value<QVector3D>(), b.value<QVector3D>(), share);
    default: return std::nullopt;
    }
}

} // namespace

const QQmlProperty &Track::bind(QObject *defaultTarget)
{
    QObject *target = m_target ? m_target.data() : defaultTarget;
    if (m_property.object() && m_boundTo == target)
        return m_property;
    // The context of the track lets attached names such as "SceneObject.shown" be resolved as its
    // QML document would.
    m_property = QQmlProperty(target, m_propertyName, qmlContext(this));
    // The warning depends on a change of target, so trying the same target again in later frames
    // does not repeat it.
    if (std::exchange(m_boundTo, target) != target && !m_property.isWritable())
        qWarning("Track: no property \"%s\" to move", qPrintable(m_propertyName));
    return m_property;
}

QVariant Track::between(const QVariant &from, const QVariant &to, double progress, int easing) const
{
    // The tolerance catches sums of frame times that fall just short: ten times 0.1 adds up to
    // slightly less than 1. Types that cannot blend switch to the end value here.
    if (progress >= 1 - 1e-9)
        return to;
    const double share = QEasingCurve(QEasingCurve::Type(easing)).valueForProgress(progress);
    return blend(m_property, from, to, share).value_or(from);
}

QVariant Track::valueAt(double time, double clipLength) const
{
    // Without a start value both ends are the same, so the property jumps at the first moment. A
    // clip of length 0 counts as finished.
    if (m_keys.isEmpty())
        return between(m_from.isValid() ? m_from : m_to, m_to, clipLength > 0 ? time / clipLength : 1, m_easing);

    // Expects keys in order of time. With [0.1, 10] and [0.2, 30], time 0.05 stops at the first
    // key and gives 10, 0.15 gives 20, and 0.3 runs through and gives 30.
    QVariantList before = m_keys.first().toList();
    for (const QVariant &entry : m_keys) {
        const QVariantList key = entry.toList();
        const double start = before.value(0).toDouble();
        const double end = key.value(0).toDouble();
        if (time < end && end == start)
            break;
        if (time < end) {
            const int easing = key.value(2, m_easing).toInt();
            return between(before.value(1), key.value(1), (time - start) / (end - start), easing);
        }
        before = key;
    }
    return before.value(1);
}

double Track::lastKeyTime() const
{
    return m_keys.isEmpty() ? 0 : m_keys.last().toList().value(0).toDouble();
}

AnimationClipPtr Clip::build() const
{
    auto clip = std::make_shared<PropertyClip>();
    clip->name = m_name;
    clip->loop = m_loop;
    clip->length = m_length;
    for (Track *track : m_tracks) {
        clip->tracks.append(track);
        // Without a length the clip lasts as long as its latest track; tracks without keys add 0.
        if (m_length <= 0)
            clip->length = std::max(clip->length, track->lastKeyTime());
    }
    for (const QVariant &entry : m_events) {
        const QVariantList event = entry.toList();
        clip->events.push_back({event.value(0).toDouble(), event.value(1).toString(), event.value(2)});
    }
    return clip;
}

void Clip::show(const std::vector<ClipSample> &layer, QObject *defaultTarget)
{
    struct Value {
        QQmlProperty property;
        QVariant value;
        double weight;
    };
    std::vector<Value> values;
    for (const ClipSample &sample : layer) {
        const auto *clip = dynamic_cast<const PropertyClip *>(sample.clip.get());
        if (!clip || sample.weight <= 0)
            continue;
        for (Track *track : clip->tracks) {
            if (!track)
                continue;
            const QQmlProperty &property = track->bind(defaultTarget);
            const QVariant value = track->valueAt(sample.time, clip->length);
            const auto known = std::find_if(values.begin(), values.end(),
                                            [&](const Value &other) { return other.property == property; });
            if (known == values.end()) {
                values.push_back({property, value, sample.weight});
                continue;
            }
            // Keeps a running weighted mean. Values 10, 20 and 30 with weights 0.2, 0.3 and 0.5 go
            // from 10 to 16 (share 0.6) and then to 23 (share 0.5). Types that cannot blend take
            // the newcomer from a share of 0.5 on.
            known->weight += sample.weight;
            const double share = sample.weight / known->weight;
            known->value = blend(property, known->value, value, share).value_or(share < 0.5 ? known->value : value);
        }
    }
    // Written after all samples are merged, so a handler on a property does not see a half-made
    // blend.
    for (const Value &value : values)
        value.property.write(value.value);
}

#include "moc_property_clip.cpp"
