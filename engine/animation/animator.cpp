/*
 * Runs a state machine on the world's clock and writes the values of its clips to the animator's
 * object. The machine is made on first use from the graph, or from the bare clip names; play() and
 * animate() then move it on. show() collects its samples layer by layer and writes them when they
 * differ from m_shown, and announce() hands notices on to behaviours, signals and the components
 * alongside. Behaviours hear nothing until awake() has filled m_behaviours.
 */
#include "engine/animation/animator.h"

#include "engine/scene/world.h"
#include "engine/support/resources.h"

#include <QJSValue>
#include <QJsonArray>
#include <QMetaMethod>

namespace {

QJsonObject inPlaceOrByName(const QJsonValue &value)
{
    return value.isString() ? Resources::readJson(value.toString()) : value.toObject();
}

} // namespace

QJsonObject Animator::graphJson() const
{
    if (!m_graph.isValid()) {
        QJsonObject states;
        for (const Clip *clip : m_clips)
            states.insert(clip->name(), QJsonObject());
        return {{"states", states}};
    }
    const bool isScriptObject = m_graph.metaType() == QMetaType::fromType<QJSValue>();
    // A graph written in place can arrive wrapped in a QJSValue, which must become plain maps and
    // lists before it can turn into JSON. A resource name comes through as a string and is read by
    // name below.
    const QVariant described = isScriptObject ? m_graph.value<QJSValue>().toVariant() : m_graph;
    QJsonObject graph = inPlaceOrByName(QJsonValue::fromVariant(described));
    if (graph.contains("layers")) {
        QJsonArray layers;
        for (const QJsonValue layer : graph.value("layers").toArray())
            layers.append(inPlaceOrByName(layer));
        graph["layers"] = layers;
    }
    return graph;
}

AnimationMachine &Animator::machine() const
{
    if (!m_machine) {
        // The graph is read once, here, so a later change to it does not reach a machine that
        // exists.
        m_machine = std::make_unique<AnimationMachine>(AnimationGraph::fromJson(graphJson()),
                                                       [this](const QString &name) { return findClip(name); });
        if (!m_startState.isEmpty())
            m_machine->play(m_startState);
    }
    return *m_machine;
}

AnimationClipPtr Animator::findClip(const QString &name) const
{
    // Searching from the back lets the later of two clips with the same name win.
    for (auto clip = m_clips.rbegin(); clip != m_clips.rend(); ++clip) {
        if ((*clip)->name() == name)
            return (*clip)->build();
    }
    return nullptr;
}

void Animator::addBehaviours(const QString &name, const BehaviourMaker &make)
{
    const auto &layers = machine().graph().layers;
    for (int layer = 0; layer < int(layers.size()); ++layer) {
        for (const AnimationGraph::State &state : layers[layer].states) {
            if (state.behaviours.contains(name))
                m_behaviours[{layer, state.name}].append(make(state.behaviours[name].toObject()));
        }
    }
}

void Animator::awake()
{
    addBehaviour<AutoTrigger>("AutoTrigger");
    addBehaviour<EnterTransitionCompletedEvent>("EnterTransitionCompletedEvent");
    showAtOnce();
}

void Animator::play(const QString &state)
{
    machine().play(state);
    showAtOnce();
}

void Animator::play(const QString &state, double normalizedTime)
{
    machine().play(state, normalizedTime);
    showAtOnce();
}

// Takes the name by value, because the coroutine outlives the caller's argument. A name that no
// layer is playing after play() returns without a wait, as does a state of length 0.
Task<> Animator::playAndWait(QString state)
{
    play(state, 0);
    for (int layer = 0; layer < int(machine().graph().layers.size()); ++layer) {
        if (const AnimatorStateInfo playing = machine().state(layer); playing.name == state) {
            if (playing.length > 0)
                co_await seconds(playing.length);
            co_return;
        }
    }
}

void Animator::animate()
{
    // Values are written before the notices go out, so behaviours and listeners find the object as
    // it looks in the new state.
    const auto notices = machine().advance(world().clock().delta());
    show();
    for (const AnimationMachine::Notice &notice : notices)
        announce(notice);
}

void Animator::showAtOnce()
{
    // Forgetting the last samples forces a write even if the new ones are equal, since other code
    // may have moved the object meanwhile.
    m_shown.clear();
    if (isEnabled())
        show();
}

// A clip that has come to its end writes no more, so that code may move the same things afterwards.
void Animator::show()
{
    std::vector<std::vector<ClipSample>> layers;
    for (int layer = 0; layer < int(machine().graph().layers.size()); ++layer)
        layers.push_back(machine().samples(layer));
    if (layers == m_shown)
        return;
    // Stored before writing, and the loop runs over the local copy, so a property handler that
    // calls play() cannot change the list under it. A later layer overwrites an earlier one on the
    // same property.
    m_shown = layers;
    for (const auto &layer : layers)
        Clip::show(layer, object());
}

void Animator::announce(const AnimationMachine::Notice &notice)
{
    const AnimatorStateInfo &state = notice.state;
    const auto tellBehaviours = [&](auto hook) {
        for (const auto &behaviour : m_behaviours.value({state.layer, state.name}))
            std::invoke(hook, *behaviour, *this, state);
    };
    switch (notice.kind) {
    case AnimationMachine::Notice::Entered:
        tellBehaviours(&StateBehaviour::OnStateEnter);
        emit stateEntered(state.name);
        break;
    case AnimationMachine::Notice::Updated: tellBehaviours(&StateBehaviour::OnStateUpdate); break;
    case AnimationMachine::Notice::EntryCompleted: tellBehaviours(&StateBehaviour::OnEntryCompleted); break;
    case AnimationMachine::Notice::Exited: tellBehaviours(&StateBehaviour::OnStateExit); break;
    case AnimationMachine::Notice::Event:
        callNeighbours(notice.event);
        emit clipEvent(notice.event.name, notice.event.argument);
        break;
    }
}

QList<QPointer<QObject>> Animator::neighbours() const
{
    const auto components = object()->findChildren<Component *>(Qt::FindDirectChildrenOnly);
    return {components.begin(), components.end()};
}

void Animator::callNeighbours(const AnimationEvent &event) const
{
    const QByteArray name = event.name.toUtf8();
    // The list holds QPointers, so a neighbour deleted by an earlier call reads as null here.
    for (QObject *neighbour : neighbours()) {
        if (!neighbour)
            continue;
        const QMetaObject *type = neighbour->metaObject();
        // Starts behind the methods of Component and QObject, so an event named "deleteLater"
        // finds nothing.
        for (int index = Component::staticMetaObject.methodCount(); index < type->methodCount(); ++index) {
            const QMetaMethod method = type->method(index);
            if (method.name() != name)
                continue;
            // A fresh copy for this method, because convert() changes the variant in place. If the
            // argument does not convert, the method is not called, and the search in this
            // neighbour ends all the same.
            QVariant argument = event.argument;
            if (method.parameterCount() == 0)
                method.invoke(neighbour);
            else if (method.parameterType(0) == QMetaType::QVariant)
                method.invoke(neighbour, Q_ARG(QVariant, argument));
            else if (argument.convert(method.parameterMetaType(0)))
                method.invoke(neighbour, QGenericArgument(argument.typeName(), argument.constData()));
            break;
        }
    }
}

#include "moc_animator.cpp"
