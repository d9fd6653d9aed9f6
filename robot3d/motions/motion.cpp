/*
 * Turns the JSON of a pose file into a Motion and works out the puppy's pose at a given time.
 * Reader flattens named tracks and postures into channels with factors, and stores them as keyed
 * curves, sine waves and parts borrowed from other motions. named() keeps what it has read in a
 * shared library, while fromPackage() checks its input first and keeps nothing. poseAt() has
 * addTo() sum it all up, down into the parts' own motions.
 */
#include "robot3d/motions/motion.h"

#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "engine/support/resources.h"
#include "robot3d/body/smooth_step.h"
#include "robot3d/robot/ozle_animation_event_handler.h"

#include <QDirIterator>
#include <QJsonArray>
#include <QMetaMethod>
#include <QtMath>
#include <algorithm>

namespace {

using P = PuppyPose;

// A track takes `size` numbers, for as many channels in a row from `channel` on. With a twin, each
// number also goes to the matching channel of the other side; -1 means that there is none.
struct TrackName {
    const char *name;
    int size;
    int channel;
    int twin = -1; // the other side's
};

constexpr TrackName trackNames[] = {
    {"travel", 3, P::Travel},
    {"circle", 1, P::Circle},
    {"radius", 1, P::Radius},
    {"body", 3, P::Body},
    {"tilt", 3, P::Tilt},
    {"hips", 3, P::Hips},
    {"neck", 2, P::Neck},
    {"head", 3, P::Head},
    {"mouth", 2, P::Mouth},
    {"tail", 2, P::Tail},
    {"earL", 2, P::ear(Left)},
    {"earR", 2, P::ear(Right)},
    {"ears", 2, P::ear(Left), P::ear(Right)},
    {"frontL", 5, P::paw(FrontLeft)},
    {"frontR", 5, P::paw(FrontRight)},
    {"front", 5, P::paw(FrontLeft), P::paw(FrontRight)},
    {"hindL", 5, P::paw(HindLeft)},
    {"hindR", 5, P::paw(HindRight)},
    {"hind", 5, P::paw(HindLeft), P::paw(HindRight)},
    {"lidL", 1, P::Lids},
    {"lidR", 1, P::Lids + 1},
    {"lids", 1, P::Lids, P::Lids + 1},
    {"smile", 1, P::Smile},
    {"frown", 1, P::Frown},
    {"stare", 1, P::Stare},
    {"look", 2, P::Look},
};

struct Library {
    QJsonObject postures = Resources::readJson("motions/postures");
    QHash<QString, std::shared_ptr<const Motion>> motions;
};

// A value is a list of numbers, of which trailing zeros may be left out, or a single one.
float numberIn(const QJsonValue &value, int index)
{
    // Past the end, at() gives an undefined value that reads as 0: [3] is 3 at index 0 and 0 at
    // index 1.
    return float(value.isArray() ? value.toArray().at(index).toDouble() : index == 0 ? value.toDouble() : 0);
}

// Far beyond what any clip needs.
constexpr double largestNumber = 10'000, shortestClip = 0.05, closestKeys = 1e-4;
constexpr int mostParts = 100;

bool hasSaneNumbers(const QJsonValue &value)
{
    // The conversions give 0 or an empty container for a value of another type, so one test covers
    // numbers, lists and objects. Strings pass, and so do the times of keys, which are names of
    // members.
    const QJsonObject members = value.toObject();
    const QJsonArray items = value.toArray();
    return std::abs(value.toDouble()) <= largestNumber && std::all_of(members.begin(), members.end(), hasSaneNumbers)
           && std::all_of(items.begin(), items.end(), hasSaneNumbers);
}

// An event calls whatever bears its name on the robot.
bool isForEventHandler(const QJsonValue &event)
{
    // Counting from methodOffset() leaves out what is inherited, such as QObject's deleteLater().
    const QMetaObject &handler = quor_06_play::OZLEAnimationEventHandler::staticMetaObject;
    for (int index = handler.methodOffset(); index < handler.methodCount(); ++index) {
        if (event[1].toString() == handler.method(index).name())
            return true;
    }
    return false;
}

} // namespace

class Motion::Reader {
public:
    explicit Reader(Motion &motion) : m_motion(motion) {}

    void read(const QJsonObject &json)
    {
        m_motion.loop = json["loop"].toBool();
        m_motion.length = json["length"].toDouble();
        // Parts come first: one of them may give the motion its length, from which the end keys of
        // tracks and the default end of waves are taken.
        for (const QJsonValue part : json["with"].toArray())
            addPart(part.isString() ? QJsonObject{{"motion", part}} : part.toObject());
        if (m_motion.length <= 0)
            complain("has no length");

        const QJsonObject tracks = json["tracks"].toObject();
        for (const QString &name : tracks.keys())
            addTrack(name, tracks[name]);
        for (const QJsonValue wave : json["waves"].toArray())
            addWave(wave.toObject());
        for (const QJsonValue event : json["events"].toArray())
            m_motion.events.push_back({event[0].toDouble(), event[1].toString(), event[2].toVariant()});
        // Stable, so that events at the same time stay in the order they were added, those of the
        // parts before the file's own.
        std::stable_sort(m_motion.events.begin(), m_motion.events.end(),
                         [](const auto &a, const auto &b) { return a.time < b.time; });
    }

private:
    void complain(const QString &fault) const { Log::error("Motion \"" + m_motion.name + "\" " + fault); }

    // One for each number that the track takes.
    std::vector<Effect> effectsOf(const QString &name) const
    {
        for (const TrackName &track : trackNames) {
            if (name != QLatin1String(track.name))
                continue;
            std::vector<Effect> effects(track.size);
            for (int index = 0; index < track.size; ++index) {
                effects[index].emplace_back(track.channel + index, 1);
                if (track.twin >= 0)
                    effects[index].emplace_back(track.twin + index, 1);
            }
            return effects;
        }
        // A posture acts like a track of one number, its strength. It may name other postures,
        // since effectOf() comes back here.
        const QJsonValue posture = shared<Library>().postures.value(name);
        if (posture.isObject())
            return {effectOf(posture.toObject())};
        complain("has no track \"" + name + '"');
        return {};
    }

    Effect effectOf(const QJsonObject &values) const
    {
        Effect sum;
        for (const QString &name : values.keys()) {
            const std::vector<Effect> effects = effectsOf(name);
            for (int index = 0; index < int(effects.size()); ++index) {
                const float amount = numberIn(values[name], index);
                // Factors multiply: a posture with a tail of 10, taken at 0.5, moves that channel
                // by 5. A channel may appear twice; addTo() adds both up.
                for (const auto &[channel, factor] : amount != 0 ? effects[index] : Effect())
                    sum.emplace_back(channel, factor * amount);
            }
        }
        return sum;
    }

    void addTrack(const QString &name, const QJsonValue &value)
    {
        if (!value.isObject()) {
            // A fixed value goes into the effect itself, under a single key that is worth 1 at any
            // time.
            m_motion.m_curves.push_back({effectOf({{name, value}}), {{0, 1}}});
            return;
        }
        const std::vector<Effect> effects = effectsOf(name);
        for (int index = 0; index < int(effects.size()); ++index) {
            const std::vector<Key> keys = keysOf(value.toObject(), index);
            if (std::any_of(keys.begin(), keys.end(), [](const Key &key) { return key.value != 0; }))
                m_motion.m_curves.push_back({effects[index], keys});
        }
    }

    std::vector<Key> keysOf(const QJsonObject &byTime, int index) const
    {
        // The track is 0 at both ends unless the file gives keys there. In a clip of 2 seconds,
        // {"0.5-1": 3} makes the keys 0:0, 0.5:3, 1:3 and 2:0. The map sorts them and lets no two
        // share a time, which the divisions below rely on.
        QMap<float, float> values{{0, 0}, {float(m_motion.length), 0}};
        for (const QString &times : byTime.keys()) {
            for (const QString &time : times.split('-'))
                values[time.toFloat()] = numberIn(byTime[times], index);
        }
        std::vector<Key> keys;
        for (const auto [time, value] : values.asKeyValueRange())
            keys.push_back({time, value});

        // The curve flows through a key on its way somewhere, and comes to rest where it turns: it never overshoots.
        for (size_t i = 1; i + 1 < keys.size(); ++i) {
            const float before = (keys[i].value - keys[i - 1].value) / (keys[i].time - keys[i - 1].time);
            const float after = (keys[i + 1].value - keys[i].value) / (keys[i + 1].time - keys[i].time);
            // The harmonic mean leans to the flatter side: slopes of 1 and 2 give 4/3. The first
            // and last key keep a slope of 0.
            keys[i].slope = before * after > 0 ? 2 * before * after / (before + after) : 0;
        }
        return keys;
    }

    Span spanOf(const QJsonObject &json) const
    {
        // A loop that plays throughout gets no fade, or it would weaken at the seam in each round.
        const bool isEndless = m_motion.loop && !json.contains("at") && !json.contains("until");
        return {float(json["at"].toDouble()), float(json["until"].toDouble(m_motion.length)),
                float(json["fade"].toDouble(isEndless ? 0 : 0.25))};
    }

    void addWave(const QJsonObject &json)
    {
        QJsonObject moved = json;
        for (const char *setting : {"hz", "phase", "half", "at", "until", "fade"})
            moved.remove(QLatin1String(setting));
        m_motion.m_waves.push_back({effectOf(moved), spanOf(json), float(json["hz"].toDouble(1)),
                                    float(json["phase"].toDouble()), json["half"].toBool()});
    }

    void addPart(const QJsonObject &json)
    {
        const auto motion = named(json["motion"].toString());
        const float speed = json["speed"].toDouble(1);
        if (!motion || motion->length <= 0 || speed < 0.1f || speed > 10)
            return complain("can't play \"" + json["motion"].toString() + '"');

        const float at = json["at"].toDouble();
        const float round = motion->length / speed;
        // Only for a file without a length of its own: a part of 2 seconds at double speed that
        // begins at 1 makes it 2.
        if (m_motion.length <= 0)
            m_motion.length = at + round;
        const Span span = motion->loop ? spanOf(json) : Span{at, at + round, 0};
        m_motion.m_parts.push_back({motion, span, speed, float(json["weight"].toDouble(1)), json["mirror"].toBool()});

        if (json["silent"].toBool())
            return;
        // Limits the copied events when a very short loop fills a long span.
        constexpr int mostRounds = 1000;
        for (int count = 0; count < (motion->loop ? mostRounds : 1) && at + count * round < span.until; ++count) {
            for (AnimationEvent event : motion->events) {
                // From the part's time to ours: beginning at 3, with rounds of 1 second at double
                // speed, an event at 1 falls in the second round at 3 + 1 + 0.5 = 4.5.
                event.time = at + count * round + event.time / speed;
                if (event.time <= span.until)
                    m_motion.events.push_back(event);
            }
        }
    }

    Motion &m_motion;
};

std::shared_ptr<const Motion> Motion::named(const QString &name)
{
    auto &motions = shared<Library>().motions;
    if (!motions.contains(name)) {
        motions.insert(name, nullptr); // a file that names itself finds nothing
        // Without a file the empty entry stays, so the search isn't repeated.
        if (!Resources::find("poses/" + name, {"json"}).isEmpty()) {
            const auto motion = fromJson(name, Resources::readJson("poses/" + name));
            motions.insert(name, motion);
        }
    }
    return motions.value(name);
}

QStringList Motion::allNames()
{
    QStringList paths;
    for (QDirIterator files(":/Mivo", {"*.json"}, QDir::Files, QDirIterator::Subdirectories); files.hasNext();)
        paths.append(files.next());
    paths.sort();

    QStringList names;
    for (const QString &path : paths.filter("/poses/"))
        names.append(QFileInfo(path).completeBaseName());
    return names;
}

std::shared_ptr<const Motion> Motion::fromJson(const QString &name, const QJsonObject &json)
{
    auto motion = std::make_shared<Motion>();
    motion->name = name;
    Reader(*motion).read(json);
    return motion;
}

std::shared_ptr<const Motion> Motion::fromPackage(const QString &name, const QJsonObject &json)
{
    // Times are checked on the finished curves, since hasSaneNumbers() doesn't see them. The
    // negated comparison also turns down a time that is not a number.
    const auto isSmooth = [](const Curve &curve) {
        const auto isJump = [](const Key &a, const Key &b) { return !(b.time - a.time >= closestKeys); };
        return curve.keys.back().time <= largestNumber
               && std::ranges::adjacent_find(curve.keys, isJump) == curve.keys.end();
    };
    const QJsonArray events = json["events"].toArray();
    if (hasSaneNumbers(json) && json["with"].toArray().size() <= mostParts
        && std::all_of(events.begin(), events.end(), isForEventHandler)) {
        const auto motion = fromJson(name, json);
        // The length may have come from a part, so it can be tested only now.
        if (motion->length >= shortestClip && std::ranges::all_of(motion->m_curves, isSmooth))
            return motion;
    }
    Log::error("Motion \"" + name + "\" is damaged");
    return nullptr;
}

float Motion::Span::weightAt(float time) const
{
    // The distance to the nearer end, negative outside. The small tolerance below keeps a rounding
    // error from dropping the last moment of a span without a fade.
    const float inside = std::min(time - from, until - time);
    if (inside < -1e-4f)
        return 0;
    return fade > 0 ? smoothStep(inside, 0, fade) : 1;
}

void Motion::addTo(PuppyPose &pose, float time, float weight) const
{
    const auto apply = [&](const Effect &effect, float amount) {
        for (const auto &[channel, factor] : effect)
            pose[channel] += factor * amount * weight;
    };
    const auto valueOf = [time](const std::vector<Key> &keys) {
        // Before the first key and after the last, that key's value holds, so a single key makes a
        // constant.
        const auto next = std::find_if(keys.begin(), keys.end(), [time](const Key &key) { return key.time > time; });
        if (next == keys.begin() || next == keys.end())
            return next == keys.end() ? keys.back().value : next->value;
        const Key &last = next[-1];
        const float span = next->time - last.time;
        const float t = (time - last.time) / span;
        // A cubic through both keys that keeps their slopes. From 1 to 3 in 1 second, with slopes
        // of 4/3 and 0, it is 2 + 0.25 * 2/3, about 2.17, half way.
        return std::lerp(last.value, next->value, smoothStep(t))
               + span * t * (1 - t) * (last.slope * (1 - t) - next->slope * t);
    };

    for (const Curve &curve : m_curves)
        apply(curve.effect, valueOf(curve.keys));
    for (const Wave &wave : m_waves) {
        // The phase counts in turns from the start of the span: with 0.25 the wave begins at its
        // top.
        const float swing = std::sin(2 * float(M_PI) * (wave.hertz * (time - wave.span.from) + wave.phase));
        apply(wave.effect, wave.span.weightAt(time) * (wave.isUpperHalf ? std::max(swing, 0.f) : swing));
    }
    for (const Part &part : m_parts) {
        const float share = part.span.weightAt(time) * part.weight * weight;
        if (share == 0)
            continue;
        // weightAt() lets in a moment just before the span, hence the floor at 0. addPart() takes
        // no motion without a length, so fmod() has a divisor above 0.
        const float elapsed = std::max(time - part.span.from, 0.f) * part.speed;
        // A pose of its own, so that mirroring and the share touch this part and not what is
        // summed already.
        PuppyPose added;
        part.motion->addTo(added, part.motion->loop ? std::fmod(elapsed, part.motion->length) : elapsed, 1);
        pose.add(part.isMirrored ? added.mirrored() : added, share);
    }
}

PuppyPose Motion::poseAt(double time) const
{
    PuppyPose pose;
    addTo(pose, float(time), 1);

    // As a plain place and a heading within half a turn, so that blending never unwinds a circle.
    const float degrees = std::exchange(pose[P::Circle], 0);
    const float radius = std::exchange(pose[P::Radius], 0);
    // At 90 degrees with a radius of 2, the place moves by 2 on both axes and the heading turns by
    // 90. A heading of 270 ends as -90.
    pose[P::Travel] += radius * (1 - std::cos(qDegreesToRadians(degrees)));
    pose[P::Travel + 1] += radius * std::sin(qDegreesToRadians(degrees));
    pose[P::Travel + 2] = std::remainder(pose[P::Travel + 2] + degrees, 360.f);
    return pose;
}
