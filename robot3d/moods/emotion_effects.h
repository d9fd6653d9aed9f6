#pragma once

#include "core/state/robot_info.h"
#include "engine3d/effects/particle_effect.h"
#include "robot3d/helpers/position_constraint.h"

// Both are given their effect templates by the names of the emotions: { "Joy": "ef_mood_joy" }.

// Keeps the robot's emotion, and shows it over its head when asked.
class OZLEEmotionEffect : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(QVariantMap, emotionEffectConfig, {})
    SCENE_REF(PositionConstraint, particleRootConstraint)

public:
    bool IsEnabled = false;

    RobotInfo::eEmotion Emotion() const { return m_emotion; }
    // One without a template keeps the effect of the one before.
    void SetEmotion(RobotInfo::eEmotion emotion);
    void Play();

protected:
    void start() override;

private:
    RobotInfo::eEmotion m_emotion = RobotInfo::eEmotion::None;
    QPointer<ParticleEffect> m_particle;
};

// The effect that goes with a mood's clip, for as long as that plays.
class OzleEmotionEffectController : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(QVariantMap, emotionEffectList, {})
    // A node that follows the head. On the attach point itself the effects would be taken off with a hat.
    SCENE_REF(QObject, effectRoot)

public:
    void Show(RobotInfo::eEmotion emotion);
    void Hide();

protected:
    void start() override;

private:
    QHash<QString, QPointer<ParticleEffect>> m_emotionEffectMap;
};
