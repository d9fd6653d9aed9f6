/*
 * Shows particle effects for emotions in two ways. OZLEEmotionEffect holds one effect, which
 * SetEmotion() replaces and Play() starts. OzleEmotionEffectController makes its effects in
 * start() and keeps them inactive, so that Show() has only to switch one on after Hide() has
 * switched off the rest. Before start() has run, Show() finds no effect.
 */
#include "robot3d/moods/emotion_effects.h"

#include "core/util/enum_name.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"

void OZLEEmotionEffect::start()
{
    particleRootConstraint->TargetTransform = SceneTree::find(object(), "headgear_Point001");
}

void OZLEEmotionEffect::SetEmotion(RobotInfo::eEmotion emotion)
{
    // Stored before the checks: with an emotion that has no template, Play() shows the earlier
    // effect.
    m_emotion = emotion;
    if (!emotionEffectConfig.contains(enumName(emotion)))
        return Log::warning("No emotion config for " + enumName(emotion));
    const QString source = emotionEffectConfig.value(enumName(emotion)).toString();
    if (source.isEmpty())
        return;
    if (m_particle)
        world().destroy(m_particle->object());
    // Made under the constraint's node, so that it moves along with it.
    m_particle = world().spawn<ParticleEffect>(source, particleRootConstraint->object());
}

void OZLEEmotionEffect::Play()
{
    if (!IsEnabled || m_emotion == RobotInfo::eEmotion::None || !m_particle)
        return;
    // Stopped first, so that a repeated call begins it again.
    m_particle->stop();
    m_particle->play();
}

void OzleEmotionEffectController::start()
{
    for (const auto &[emotion, source] : std::as_const(emotionEffectList).asKeyValueRange()) {
        if (auto *effect = world().spawn<ParticleEffect>(source.toString(), effectRoot)) {
            // With no end of its own, the effect lasts until Hide().
            effect->setLoop(true);
            SceneObject::setActive(effect, false);
            m_emotionEffectMap.insert(emotion, effect);
        } else {
            Log::warning("OzleEmotionEffectController.Start() : no effect could be made for " + emotion);
        }
    }
}

void OzleEmotionEffectController::Show(RobotInfo::eEmotion emotion)
{
    // Done before the lookup, so an emotion without an effect leaves nothing showing.
    Hide();
    const QString name = enumName(emotion);
    ParticleEffect *effect = m_emotionEffectMap.value(name);
    if (!effect)
        return Log::warning("OzleEmotionEffectController.Show() : 感情に対応したエフェクトが見つかりません。 : "
                            + name);
    SceneObject::setActive(effect, true);
    effect->play();
    Log::debug("OzleEmotionEffectController.Show() : 感情エフェクト再生。 : " + name);
}

void OzleEmotionEffectController::Hide()
{
    Log::debug("OzleEmotionEffectController.Hide() : 感情エフェクト停止。");
    for (ParticleEffect *effect : std::as_const(m_emotionEffectMap)) {
        if (effect && effect->isPlaying())
            effect->stop();
        SceneObject::setActive(effect, false);
    }
}

#include "moc_emotion_effects.cpp"
