/*
 * Plays the layers of an animation graph: advance() moves time, begins and ends transitions and
 * collects notices, while samples() works out the weighted clips to show from where each layer
 * stands. Time is normalized, so that 1 is one length of what a state plays, whatever clip fills
 * its slot. Two fades can overlap: one from the current state to the next, and one from a frozen
 * copy of an older picture. Playbacks point at states inside m_graph, so its layers must stay as
 * they are after construction; only parameter values change.
 */
#include "engine/animation/animation_machine.h"

#include "engine/support/log.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr double tolerance = 1e-9; // frame times don't add up exactly
// Keeps divisions by a length defined when a clip has none. Such a state races ahead: a frame of
// 0.1 s takes it 100000 lengths on, past an exit time of 1.
constexpr double shortestLength = 1e-6;

void mixIn(std::vector<ClipSample> &mix, std::vector<ClipSample> added, double weight)
{
    for (ClipSample &sample : mix)
        sample.weight *= 1 - weight;
    for (ClipSample &sample : added) {
        sample.weight *= weight;
        mix.push_back(std::move(sample));
    }
}

double lengthOf(const std::vector<ClipSample> &samples)
{
    double length = 0;
    for (const ClipSample &sample : samples)
        length += sample.clip->length * sample.weight;
    return length;
}

} // namespace

bool AnimationMachine::Fade::isOver() const
{
    return elapsed >= length - tolerance;
}

// Eases in and out: a quarter of the way gives 0.15625, half gives 0.5. Asking isOver() first also
// keeps a fade of length 0 from dividing by it.
double AnimationMachine::Fade::weight() const
{
    const double t = isOver() ? 1 : elapsed / length;
    return t * t * (3 - 2 * t);
}

AnimationMachine::AnimationMachine(AnimationGraph graph, const ClipSource &clips) : m_graph(std::move(graph))
{
    for (const AnimationGraph::Layer &described : m_graph.layers) {
        for (const AnimationGraph::State &state : described.states) {
            for (const AnimationGraph::Motion &motion : state.motions) {
                AnimationClipPtr clip = clips(motion.clip);
                // An empty clip takes the place of a missing one, so that the rest of the code can
                // use the clip of any slot in the graph without a check.
                if (!clip) {
                    qWarning("Animation graph: no clip \"%s\"", qPrintable(motion.clip));
                    clip = std::make_shared<AnimationClip>();
                }
                // States that share a slot share its clip, and the last one read decides which.
                m_clips.insert(motion.slot, clip);
            }
        }
        Layer &layer = m_layers.emplace_back();
        layer.index = int(m_layers.size()) - 1;
        if (described.start) {
            layer.current.state = &described.states[*described.start];
            // Must follow the loop above, since the notice carries the state's length and that
            // needs its clips. It waits for the first advance().
            notify(Notice::Entered, layer, layer.current);
        }
    }
}

std::vector<AnimationMachine::Notice> AnimationMachine::advance(double seconds)
{
    for (Layer &layer : m_layers) {
        if (layer.current.state)
            advance(layer, seconds);
    }
    return std::exchange(m_notices, {});
}

// A transition begins before time moves, so the state it enters gets the whole step, and exit
// times are judged by where the last frame ended. With a fade of 0 it begins and ends in the same
// call.
void AnimationMachine::advance(Layer &layer, double seconds)
{
    layer.softening.elapsed += seconds;
    if (layer.softening.isOver())
        layer.lingering.clear();

    if (!layer.next)
        beginTransition(layer);
    move(layer, layer.current, seconds);
    if (layer.next) {
        move(layer, *layer.next, seconds);
        layer.transition.elapsed += seconds;
        if (layer.transition.isOver())
            finishTransition(layer);
    }

    notify(Notice::Updated, layer, layer.current);
    // Comes once for each playback, in the first frame that ends without a transition. A state
    // that finishTransition() has just made current gets it in that same frame.
    if (layer.next)
        notify(Notice::Updated, layer, *layer.next);
    else if (!std::exchange(layer.current.isEntryComplete, true))
        notify(Notice::EntryCompleted, layer, layer.current);
}

// Adds the step in lengths of the blend: 0.1 s at speed 2 in a clip of 1 s is 0.2. Then reports
// the events passed, from the leading clip only, so that two blended clips don't both report their
// steps.
void AnimationMachine::move(const Layer &layer, Playback &playback, double seconds)
{
    const double from = playback.time;
    const bool isFirstMove = !std::exchange(playback.hasMoved, true);
    playback.time += seconds * playback.state->speed / std::max(lengthOf(samplesOf(playback)), shortestLength);

    const AnimationClipPtr clip = leadingClip(playback);
    if (clip->events.empty())
        return;
    const bool repeats = clip->loop && clip->length > 0;
    // A step may cross the end of a loop: from 0.95 to 1.05 it looks at rounds 0 and 1, and finds
    // an event at the clip's start at 1.0.
    const int lastRound = repeats ? int(playback.time + tolerance) : 0;
    for (int round = repeats ? int(from) : 0; round <= lastRound; ++round) {
        for (const AnimationEvent &event : clip->events) {
            const double at = round + event.time / std::max(clip->length, shortestLength);
            // An event exactly at the start counts on the first move only. Later the step before
            // has already reported it, tolerance included, and it would come twice.
            const bool isAhead = isFirstMove ? at >= from : at > from + tolerance;
            if (isAhead && at <= playback.time + tolerance)
                m_notices.push_back({Notice::Event, infoOf(layer, playback), event});
        }
    }
}

bool AnimationMachine::isOpen(const AnimationGraph::Transition &transition, const Playback &from) const
{
    const auto holds = [this](const AnimationGraph::Condition &condition) {
        const double value = parameter(condition.parameter);
        switch (condition.test) {
        case AnimationGraph::Condition::Above: return value > condition.value;
        case AnimationGraph::Condition::Below: return value < condition.value;
        case AnimationGraph::Condition::Equals: break;
        }
        return value == condition.value;
    };
    // Ten steps of 0.1 add up to a hair less than 1, which would put an exit time of 1 off by a
    // frame.
    return from.time >= transition.exitTime - tolerance
           && std::all_of(transition.conditions.begin(), transition.conditions.end(), holds);
}

// Waiting triggers go before transitions without one, so "next" at a clip's end gives way to a
// trigger that is open at the same moment. A trigger that opens nothing here stays in the queue
// and doesn't hold up younger ones.
const AnimationGraph::Transition *AnimationMachine::choose(const Playback &from)
{
    const auto openFor = [&](const QString &trigger) -> const AnimationGraph::Transition * {
        for (const AnimationGraph::Transition &transition : from.state->transitions) {
            if (transition.trigger == trigger && isOpen(transition, from))
                return &transition;
        }
        return nullptr;
    };
    // Goes through a copy, because resetTrigger() changes m_triggers on the way. A trigger without
    // a target is used up and the search goes on: "Stop", then "Go" in a state that ignores "Stop"
    // starts the transition for "Go" in one call.
    for (const QString &trigger : QStringList(m_triggers)) {
        if (const auto *transition = openFor(trigger)) {
            resetTrigger(trigger);
            if (transition->target)
                return transition;
        }
    }
    return openFor({});
}

void AnimationMachine::beginTransition(Layer &layer)
{
    const auto *transition = choose(layer.current);
    if (!transition)
        return;
    layer.next = Playback{&m_graph.layers[layer.index].states[*transition->target]};
    layer.transition = {0, transition->fade};
    notify(Notice::Entered, layer, *layer.next);
}

void AnimationMachine::finishTransition(Layer &layer)
{
    // The notice has to go out before the old playback is overwritten. The new one is taken over
    // with its time, so its clip runs on without a jump.
    notify(Notice::Exited, layer, layer.current);
    layer.current = *layer.next;
    layer.next.reset();
}

// Freezes what the layer shows now, to be faded out over the new picture. It must be called before
// the state or the clip changes, since samples() reads both.
void AnimationMachine::soften(Layer &layer)
{
    const double length = m_graph.layers[layer.index].soften;
    // A layer that has neither moved nor anything lingering has shown nothing worth keeping. A
    // second play() in one frame does find something lingering, and so keeps the old picture.
    if (length <= 0 || (!layer.current.hasMoved && layer.lingering.empty()))
        return;
    layer.lingering = samples(layer.index);
    // Each call takes earlier leftovers along with less weight; without this the list could grow
    // with every change.
    std::erase_if(layer.lingering, [](const ClipSample &sample) { return sample.weight < 1e-4; });
    layer.softening = {0, length};
}

void AnimationMachine::notify(Notice::Kind kind, const Layer &layer, const Playback &playback)
{
    m_notices.push_back({kind, infoOf(layer, playback)});
}

void AnimationMachine::setTrigger(const QString &name)
{
    // A trigger that already waits isn't queued again, so setting it twice before it is used acts
    // once.
    if (!m_graph.triggers.contains(name))
        Log::error("Animator: no trigger \"" + name + '"');
    else if (!m_triggers.contains(name))
        m_triggers.append(name);
}

void AnimationMachine::setParameter(const QString &name, double value)
{
    if (m_graph.parameters.contains(name))
        m_graph.parameters[name] = value;
    else
        Log::error("Animator: no parameter \"" + name + '"');
}

void AnimationMachine::play(const QString &stateName, std::optional<double> normalizedTime)
{
    for (Layer &layer : m_layers) {
        const AnimationGraph::Layer &described = m_graph.layers[layer.index];
        const auto index = described.find(stateName);
        if (!index)
            continue;
        const AnimationGraph::State *state = &described.states[*index];
        // The state already plays and no time is given, so its playback stays untouched; at most a
        // transition away from it is called off.
        const bool goesOn = !normalizedTime && layer.current.state == state;
        if (goesOn && !layer.next)
            return;

        soften(layer);
        // The dropped state was reported as entered, so it must be reported as exited too.
        if (const auto dropped = std::exchange(layer.next, std::nullopt))
            notify(Notice::Exited, layer, *dropped);
        if (goesOn)
            return;
        if (layer.current.state)
            notify(Notice::Exited, layer, layer.current);
        // A fresh playback has not moved yet, so an event exactly at the given time is still
        // reported, and the entry is completed anew.
        layer.current = {state, normalizedTime.value_or(0)};
        notify(Notice::Entered, layer, layer.current);
        return;
    }
    Log::error("Animator: no state \"" + stateName + '"');
}

void AnimationMachine::replaceClip(const QString &slot, AnimationClipPtr clip)
{
    if (!m_clips.contains(slot)) {
        Log::error("Animator: no clip \"" + slot + "\" to replace");
        return;
    }
    const auto plays = [&](const Playback &playback) {
        return playback.state && playback.state->motions.front().slot == slot;
    };
    for (Layer &layer : m_layers) {
        if (plays(layer.current) || (layer.next && plays(*layer.next)))
            soften(layer);
    }
    // Playbacks hold normalized time, so a state halfway through a clip of 1 s goes on at 3 s of
    // one that lasts 6.
    m_replacements.insert(slot, std::move(clip));
}

// Null for an index out of range and for a layer that plays nothing, which lets the public queries
// answer both with empty values.
const AnimationMachine::Layer *AnimationMachine::layerAt(int index) const
{
    const bool plays = index >= 0 && index < int(m_layers.size()) && m_layers[index].current.state;
    return plays ? &m_layers[index] : nullptr;
}

// Null only for a slot the graph doesn't have; clipLength() relies on that to tell slots from clip
// names.
AnimationClipPtr AnimationMachine::clipIn(const QString &slot) const
{
    const AnimationClipPtr replacement = m_replacements.value(slot);
    return replacement ? replacement : m_clips.value(slot);
}

// Blended clips share one normalized time, so that their steps fall together.
std::vector<ClipSample> AnimationMachine::samplesOf(const Playback &playback) const
{
    const auto sampleOf = [&](const AnimationGraph::Motion &motion, double weight) {
        const AnimationClipPtr clip = clipIn(motion.slot);
        // A loop wraps, so 2.3 shows 0.3 of the clip; any other clip holds its end, so 1.7 shows
        // 1.
        const double place = clip->loop ? playback.time - std::floor(playback.time) : std::min(playback.time, 1.0);
        return ClipSample{clip, place * clip->length, weight};
    };
    const auto &motions = playback.state->motions;
    const double value = parameter(playback.state->blendParameter);
    // Finds the two thresholds around the value: 0.65 between 0.2 and 0.8 gives the upper clip
    // 0.45 / 0.6 = 0.75. Below the first or beyond the last threshold, the clip at that end plays
    // alone.
    const auto upper = std::find_if(motions.begin(), motions.end(), [&](const auto &m) { return m.threshold > value; });
    if (upper == motions.begin())
        return {sampleOf(motions.front(), 1)};
    const auto lower = upper - 1;
    // A value right on a threshold yields one sample, not a second one of weight 0. Past this line
    // upper lies above lower, so the division is defined.
    if (upper == motions.end() || value == lower->threshold)
        return {sampleOf(*lower, 1)};
    const double share = (value - lower->threshold) / (upper->threshold - lower->threshold);
    return {sampleOf(*lower, 1 - share), sampleOf(*upper, share)};
}

AnimationClipPtr AnimationMachine::leadingClip(const Playback &playback) const
{
    const auto samples = samplesOf(playback);
    // On a tie the clip with the lower threshold leads.
    return samples.front().weight >= samples.back().weight ? samples.front().clip : samples.back().clip;
}

std::vector<ClipSample> AnimationMachine::samples(int index) const
{
    const Layer *layer = layerAt(index);
    if (!layer)
        return {};
    std::vector<ClipSample> mix = samplesOf(layer->current);
    if (layer->next)
        mixIn(mix, samplesOf(*layer->next), layer->transition.weight());
    // Lingering samples come last and start with the full weight, so the picture doesn't jump when
    // softening begins.
    if (!layer->lingering.empty())
        mixIn(mix, layer->lingering, 1 - layer->softening.weight());
    return mix;
}

AnimatorStateInfo AnimationMachine::infoOf(const Layer &layer, const Playback &playback) const
{
    const AnimationGraph::State &state = *playback.state;
    // Speed shortens the length reported: a clip of 1 s at speed 2 counts as 0.5 s.
    return {state.name, state.tags, layer.index, lengthOf(samplesOf(playback)) / state.speed, playback.time};
}

bool AnimationMachine::hasState(const QString &name) const
{
    return std::any_of(m_graph.layers.begin(), m_graph.layers.end(),
                       [&](const auto &layer) { return layer.find(name).has_value(); });
}

AnimatorStateInfo AnimationMachine::state(int index) const
{
    const Layer *layer = layerAt(index);
    return layer ? infoOf(*layer, layer->current) : AnimatorStateInfo{};
}

bool AnimationMachine::isInTransition(int index) const
{
    const Layer *layer = layerAt(index);
    return layer && layer->next;
}

QString AnimationMachine::currentClipName(int index) const
{
    const Layer *layer = layerAt(index);
    return layer ? leadingClip(layer->current)->name : QString();
}

QStringList AnimationMachine::slotNames() const
{
    QStringList names = m_clips.keys();
    names.sort();
    return names;
}

double AnimationMachine::clipLength(const QString &name) const
{
    // A slot's name wins over a clip's own name. The search below looks at the clips now in the
    // slots, so a replacement is found by its name and the clip it displaced is not.
    if (const AnimationClipPtr clip = clipIn(name))
        return clip->length;
    for (const QString &slot : m_clips.keys()) {
        if (const AnimationClipPtr clip = clipIn(slot); clip->name == name)
            return clip->length;
    }
    return 0;
}
