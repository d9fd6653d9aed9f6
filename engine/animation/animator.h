#pragma once

#include "engine/animation/property_clip.h"
#include "engine/animation/state_behaviour.h"
#include "engine/scene/component.h"

// Plays clips on the app's clock; `enabled: false` holds it where it is.
//
//   Animator {
//       Clip {
//           name: "ShowPopupAnim"; length: 0.25
//           Track { property: "SceneObject.shown"; to: true }
//           Track { target: panel; property: "scale"; from: 0.9; to: 1; easing: Easing.OutBack }
//       }
//   }
//
// Without a `graph` every clip is a state of its own name. A graph (see animation_graph.h) is the name of a JSON
// resource or is written in place; one of its layers may in turn be the name of a resource.
// A clip's event calls the invokable of its name on the components beside the animator.
class Animator : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("DefaultProperty", "clips")
    Q_PROPERTY(QQmlListProperty<Clip> clips READ clips CONSTANT)
    Q_PROPERTY(QVariant graph MEMBER m_graph)
    Q_PROPERTY(QString startState MEMBER m_startState) // plays from the outset

public:
    using Component::Component;

    QQmlListProperty<Clip> clips() { return {this, &m_clips}; }

    Q_INVOKABLE void play(const QString &state); // goes on if it already plays
    Q_INVOKABLE void play(const QString &state, double normalizedTime);
    Task<> playAndWait(QString state); // from its start, for its length
    Q_INVOKABLE void setTrigger(const QString &name) { machine().setTrigger(name); }
    Q_INVOKABLE void resetTrigger(const QString &name) { machine().resetTrigger(name); }
    Q_INVOKABLE void setBool(const QString &name, bool value) { machine().setParameter(name, value); }
    Q_INVOKABLE void setFloat(const QString &name, double value) { machine().setParameter(name, value); }
    void replaceClip(const QString &slot, AnimationClipPtr clip) { machine().replaceClip(slot, std::move(clip)); }

    double getFloat(const QString &name) const { return machine().parameter(name); }
    AnimatorStateInfo state(int layer = 0) const { return machine().state(layer); }
    bool isInTransition(int layer = 0) const { return machine().isInTransition(layer); }
    bool hasState(const QString &name) const { return machine().hasState(name); }
    QString currentClipName(int layer = 0) const { return machine().currentClipName(layer); }
    QStringList clipNames() const { return machine().slotNames(); }
    Q_INVOKABLE double clipLength(const QString &name) const { return machine().clipLength(name); } // 0: no such clip

    // Gives every state that lists `name` under "behaviours" a Behaviour(its fields, extra...).
    template <class Behaviour, class... Extra> void addBehaviour(const QString &name, Extra... extra)
    {
        addBehaviours(name, [=](const QJsonObject &fields) { return std::make_shared<Behaviour>(fields, extra...); });
    }

    QList<QPointer<QObject>> neighbours() const;

signals:
    void stateEntered(const QString &state);
    void clipEvent(const QString &name, const QVariant &argument);

protected:
    void awake() override;
    void animate() override;

    // An animator for another kind of clip says where those come from and how they are shown.
    virtual AnimationClipPtr findClip(const QString &name) const;
    virtual void show();

    AnimationMachine &machine() const;

private:
    using BehaviourMaker = std::function<std::shared_ptr<StateBehaviour>(const QJsonObject &)>;

    QJsonObject graphJson() const;
    void addBehaviours(const QString &name, const BehaviourMaker &make);
    void showAtOnce();
    void announce(const AnimationMachine::Notice &notice);
    void callNeighbours(const AnimationEvent &event) const;

    QList<Clip *> m_clips;
    QVariant m_graph;
    QString m_startState;
    mutable std::unique_ptr<AnimationMachine> m_machine; // made on first use: others may ask before awake()
    QHash<std::pair<int, QString>, QList<std::shared_ptr<StateBehaviour>>> m_behaviours; // by layer and state
    std::vector<std::vector<ClipSample>> m_shown;
};
