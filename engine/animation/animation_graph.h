#pragma once

#include <QHash>
#include <QJsonObject>
#include <QStringList>
#include <optional>
#include <vector>

// The states and transitions of an animation state machine, as its JSON describes them:
//
//   { "parameters": { "Speed": 0, "Show": false },     bools and floats; triggers are known by their use
//     "layers": [ {                                    a single layer may stand at the top level instead
//       "start": "Idle",
//       "fade": 0.25,                                  length of a transition that names none; default 0
//       "soften": 0.2,                                 how long the old picture lingers after play(); default 0
//       "states": {
//         "Idle": { "on": { "Go": "Walk" }, "ignores": ["Stop"] },
//         "Walk": { "blend": "Speed", "clips": { "stand": 0, "trot": 0.5 }, "tags": ["Busy"] },
//         "Wave": { "clip": "hello", "speed": 1.5, "next": "Idle", "behaviours": { "AutoTrigger": { ... } } },
//         "Free": { "clip": "stand", "slot": "Placeholder1" } },
//       "transitions": [
//         { "from": ["Wave", "#Busy"], "to": "Idle", "trigger": "Stop", "exitTime": 1, "fade": 0.4 },
//         { "from": "*", "to": "Wave", "if": { "Show": true }, "above": { "Speed": 1 }, "below": { "Speed": 2 } } ] } ]
//         }
//
// A state plays the clip of its own name unless it names one, and "slot" is the name under which that clip is
// replaced. "on" is short for transitions by a trigger, "next" for one at the clip's end; "ignores" uses triggers up
// to no effect. "from" takes names, "#tag", and "*" for every state but the target.
struct AnimationGraph {
    struct Motion {
        QString slot;
        QString clip;
        double threshold = 0;
    };

    struct Condition {
        enum Test { Equals, Above, Below };
        QString parameter;
        Test test = Equals;
        double value = 0;
    };

    struct Transition {
        std::optional<int> target; // none: the trigger is only used up
        QString trigger;
        std::vector<Condition> conditions;
        double exitTime = 0; // in lengths of the clip
        double fade = 0;
    };

    struct State {
        QString name;
        QStringList tags;
        std::vector<Motion> motions; // by rising threshold
        QString blendParameter;
        double speed = 1;
        QJsonObject behaviours;
        std::vector<Transition> transitions;
    };

    struct Layer {
        std::vector<State> states;
        std::optional<int> start;
        double soften = 0;

        std::optional<int> find(const QString &stateName) const;
    };

    // Faults in the data are warned of, and the rest of it is used.
    static AnimationGraph fromJson(const QJsonObject &json);

    std::vector<Layer> layers;
    QHash<QString, double> parameters;
    QStringList triggers;
};
