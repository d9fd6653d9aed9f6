#pragma once

#include "engine/animation/animation_clip.h"
#include "engine/animation/animation_graph.h"

#include <functional>

struct AnimatorStateInfo {
    QString name; // empty while the layer plays nothing
    QStringList tags;
    int layer = 0;
    double length = 0;
    double normalizedTime = 0; // in lengths of the clip; counts on through loops and past the end

    bool hasTag(const QString &tag) const { return tags.contains(tag); }
};

// Walks an AnimationGraph and says which clips to show, where and how strongly. It moves nothing itself.
//
// Triggers wait, oldest first, until a transition uses them up. A running transition is finished before the next
// one begins, and until then the state it leaves counts as the current one.
class AnimationMachine {
public:
    using ClipSource = std::function<AnimationClipPtr(const QString &name)>;

    struct Notice {
        enum Kind { Entered, Updated, EntryCompleted, Exited, Event };
        Kind kind;
        AnimatorStateInfo state;
        AnimationEvent event = {};
    };

    AnimationMachine(AnimationGraph graph, const ClipSource &clips);

    // Returns what happened since the last call, in order; so whoever hears of it may safely call back in.
    std::vector<Notice> advance(double seconds);
    std::vector<ClipSample> samples(int layer) const;

    void setTrigger(const QString &name);
    void resetTrigger(const QString &name) { m_triggers.removeAll(name); }
    void setParameter(const QString &name, double value);
    double parameter(const QString &name) const { return m_graph.parameters.value(name); }

    // At once, in the first layer that has the state. Without a time, a state that already plays goes on.
    void play(const QString &stateName, std::optional<double> normalizedTime = std::nullopt);
    // What plays keeps its place. No clip puts the graph's own back.
    void replaceClip(const QString &slot, AnimationClipPtr clip);

    const AnimationGraph &graph() const { return m_graph; }
    bool hasState(const QString &name) const;
    AnimatorStateInfo state(int layer) const;
    bool isInTransition(int layer) const;
    QString currentClipName(int layer) const;
    QStringList slotNames() const;
    double clipLength(const QString &name) const; // by slot or by the clip's own name; 0 when missing

private:
    struct Playback {
        const AnimationGraph::State *state = nullptr;
        double time = 0; // normalized
        bool hasMoved = false;
        bool isEntryComplete = false;
    };

    struct Fade {
        double elapsed = 0;
        double length = 0;

        bool isOver() const;
        double weight() const;
    };

    struct Layer {
        int index = 0;
        Playback current;
        std::optional<Playback> next;
        Fade transition;
        std::vector<ClipSample> lingering;
        Fade softening;
    };

    const Layer *layerAt(int index) const;
    AnimationClipPtr clipIn(const QString &slot) const;
    std::vector<ClipSample> samplesOf(const Playback &playback) const;
    AnimationClipPtr leadingClip(const Playback &playback) const;
    AnimatorStateInfo infoOf(const Layer &layer, const Playback &playback) const;
    bool isOpen(const AnimationGraph::Transition &transition, const Playback &from) const;
    const AnimationGraph::Transition *choose(const Playback &from);

    void advance(Layer &layer, double seconds);
    void move(const Layer &layer, Playback &playback, double seconds);
    void beginTransition(Layer &layer);
    void finishTransition(Layer &layer);
    void soften(Layer &layer);
    void notify(Notice::Kind kind, const Layer &layer, const Playback &playback);

    Q_DISABLE_COPY(AnimationMachine)

    AnimationGraph m_graph;
    std::vector<Layer> m_layers;
    QHash<QString, AnimationClipPtr> m_clips;
    QHash<QString, AnimationClipPtr> m_replacements;
    QStringList m_triggers;
    std::vector<Notice> m_notices;
};
