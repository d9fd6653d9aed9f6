#pragma once

#include "engine3d/space/component_3d.h"

namespace quor_06_play {

namespace Item {
class PlayableItem;
}

// A push that a clip gives the toy, in the robot's own axes. In a clip:
//     { "addForceType": "SetVelocity", "forceVector": [0, 0.3, 1], "torqueVector": [18, 0, 0] }
struct ForceToItemConfig {
    enum class AddForceType { SetVelocity, ChangeVelocity };

    AddForceType addForceType = AddForceType::SetVelocity;
    QVector3D forceVector;
    QVector3D torqueVector;

    static ForceToItemConfig fromEvent(const QVariant &argument);
};

// Takes the events of the robot's clips to the components beside it. One that the robot lacks is passed over.
class OZLEAnimationEventHandler : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    // A released toy stays where it is let go.
    SCENE_FIELD(bool, isItemKinematicDefault, false)

public:
    void SetPlaySESkipFlag(bool flag) { m_isPlaySEEventSkip = flag; }

    Q_INVOKABLE void grab_item(const QString &attachNodeName);
    Q_INVOKABLE void release_item();
    Q_INVOKABLE void add_force_to_item(const QVariant &config);
    Q_INVOKABLE void play_eye(const QString &name);
    Q_INVOKABLE void play_se(const QString &name);
    Q_INVOKABLE void play_effect(const QString &name);
    Q_INVOKABLE void play_eye__a(const QString &name) { play_eye(name); }
    Q_INVOKABLE void play_se__a(const QString &name) { play_se(name); }
    Q_INVOKABLE void play_effect__a(const QString &name) { play_effect(name); }

private:
    Item::PlayableItem *toyOrWarn(const QString &warning) const;

    bool m_isPlaySEEventSkip = false;
};

} // namespace quor_06_play
