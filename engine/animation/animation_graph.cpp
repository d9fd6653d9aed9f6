/*
 * Turns the JSON description of a state machine into states with plain transitions, so that the
 * machine has one kind of rule to follow whichever short form the JSON used. Parameters are read
 * first, since conditions are checked against them. Then each layer gets its own reader, which
 * reads all states before any transition, because transitions refer to states by index. Trigger
 * names gather in the graph across the layers as the transitions that use them are added.
 */
#include "engine/animation/animation_graph.h"

#include <QJsonArray>
#include <algorithm>

namespace {

using Graph = AnimationGraph;

// A lone string becomes a list of one, so "Stop" reads like ["Stop"]; a missing value gives an
// empty list.
QStringList namesIn(const QJsonValue &oneOrMany)
{
    return oneOrMany.toVariant().toStringList();
}

Graph::State readState(const QString &name, const QJsonObject &json)
{
    Graph::State state;
    state.name = name;
    state.tags = namesIn(json["tags"]);
    state.blendParameter = json["blend"].toString();
    state.speed = json["speed"].toDouble(1);
    state.behaviours = json["behaviours"].toObject();

    const QJsonObject blended = json["clips"].toObject();
    for (const QString &clip : blended.keys())
        state.motions.push_back({clip, clip, blended[clip].toDouble()});
    // The keys come in order of name, so "run" at 0.8 stands before "walk" at 0.2. samplesOf()
    // takes the first threshold above the value and needs them rising.
    std::sort(state.motions.begin(), state.motions.end(),
              [](const auto &a, const auto &b) { return a.threshold < b.threshold; });
    // Leaves no state without a motion, as the machine takes the first one unchecked. An empty
    // description such as "sleep": {} gets "sleep" as both clip and slot.
    if (state.motions.empty()) {
        const QString clip = json["clip"].toString(name);
        state.motions.push_back({json["slot"].toString(clip), clip});
    }
    return state;
}

// Serves for one layer: read() appends to m_layer, so it is to be called once.
class LayerReader {
public:
    LayerReader(Graph &graph, const QJsonObject &json) : m_graph(graph), m_json(json) {}

    Graph::Layer read()
    {
        const QJsonObject states = m_json["states"].toObject();
        for (const QString &name : states.keys())
            m_layer.states.push_back(readState(name, states[name].toObject()));
        if (m_json.contains("start"))
            m_layer.start = stateNamed(m_json["start"].toString());
        m_layer.soften = m_json["soften"].toDouble();

        // choose() takes the first open transition, so this order is a priority: for the same
        // trigger, an entry of "transitions" wins over a short form.
        for (const QJsonValue transition : m_json["transitions"].toArray())
            add(transition.toObject());
        for (const QString &name : states.keys())
            addShortForms(name, states[name].toObject());
        return m_layer;
    }

private:
    // Looks in this layer only, so a transition can't lead into another one.
    std::optional<int> stateNamed(const QString &name) const
    {
        const auto index = m_layer.find(name);
        if (!index)
            qWarning("Animation graph: no state \"%s\"", qPrintable(name));
        return index;
    }

    // Spells the short forms out as full JSON for add(), so that they get the layer's default fade
    // as well. Leaving out "to" is what makes an ignored trigger one without a target.
    void addShortForms(const QString &from, const QJsonObject &state)
    {
        const QJsonObject on = state["on"].toObject();
        for (const QString &trigger : on.keys())
            add({{"from", from}, {"to", on[trigger]}, {"trigger", trigger}});
        for (const QString &trigger : namesIn(state["ignores"]))
            add({{"from", from}, {"trigger", trigger}});
        if (state.contains("next"))
            add({{"from", from}, {"to", state["next"]}, {"exitTime", 1}});
    }

    void add(const QJsonObject &json)
    {
        Graph::Transition transition;
        transition.trigger = json["trigger"].toString();
        // Only a transition with a trigger may do without a target, because beginTransition()
        // dereferences the target of whatever it is given.
        if (json.contains("to") || transition.trigger.isEmpty()) {
            transition.target = stateNamed(json["to"].toString());
            if (!transition.target)
                return;
        }
        transition.exitTime = json["exitTime"].toDouble();
        transition.fade = json["fade"].toDouble(m_json["fade"].toDouble());
        addConditions(transition, json["if"].toObject(), Graph::Condition::Equals);
        addConditions(transition, json["above"].toObject(), Graph::Condition::Above);
        addConditions(transition, json["below"].toObject(), Graph::Condition::Below);
        if (!transition.trigger.isEmpty() && !m_graph.triggers.contains(transition.trigger))
            m_graph.triggers.append(transition.trigger);

        for (const QString &source : namesIn(json["from"]))
            addFrom(source, transition);
    }

    void addConditions(Graph::Transition &transition, const QJsonObject &json, Graph::Condition::Test test) const
    {
        for (const QString &parameter : json.keys()) {
            if (!m_graph.parameters.contains(parameter))
                qWarning("Animation graph: no parameter \"%s\"", qPrintable(parameter));
            transition.conditions.push_back({parameter, test, json[parameter].toVariant().toDouble()});
        }
    }

    void addFrom(const QString &source, const Graph::Transition &transition)
    {
        if (source != "*" && !source.startsWith('#')) {
            if (const auto index = stateNamed(source))
                m_layer.states[*index].transitions.push_back(transition);
            return;
        }
        for (int index = 0; index < int(m_layer.states.size()); ++index) {
            Graph::State &state = m_layer.states[index];
            // "*" skips the target, so that a state doesn't keep entering itself; a tag does not
            // skip it. Without a target "*" reaches every state, as an empty optional differs from
            // any index.
            if (source == "*" ? index != transition.target : state.tags.contains(source.mid(1)))
                state.transitions.push_back(transition);
        }
    }

    Graph &m_graph;
    const QJsonObject m_json;
    Graph::Layer m_layer;
};

} // namespace

std::optional<int> AnimationGraph::Layer::find(const QString &stateName) const
{
    for (int index = 0; index < int(states.size()); ++index) {
        if (states[index].name == stateName)
            return index;
    }
    return std::nullopt;
}

AnimationGraph AnimationGraph::fromJson(const QJsonObject &json)
{
    AnimationGraph graph;
    const QJsonObject parameters = json["parameters"].toObject();
    for (const QString &name : parameters.keys())
        graph.parameters.insert(name, parameters[name].toVariant().toDouble());
    // Without a "layers" array the whole object is read as the only layer.
    for (const QJsonValue layer : json["layers"].toArray(QJsonArray{json}))
        graph.layers.push_back(LayerReader(graph, layer.toObject()).read());
    return graph;
}
