/*
 * Spawns registered particle effects at the robot's head and clears them away. On awake each
 * component adds its templates to one shared registry, and PlayEffect looks names up there, so a
 * robot can play what another registered.
 */
#include "robot3d/robot/ozle_effect.h"

#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "robot3d/helpers/transform_helper.h"

namespace quor_06_play {
namespace {

constexpr double lifetimeBuffer = 2;

struct EffectRegistry {
    QHash<QString, QString> nameToEffect;
};

} // namespace

QVector3D OZLEEffect::EffectPosition()
{
    // Looked up on first use and again if the bone has gone; without one, effects appear at the
    // origin.
    if (!m_head)
        m_head = TransformHelper::FindRecursive(object(), "Bone_head");
    return m_head ? Transform3D::of(m_head)->position() : QVector3D();
}

ParticleEffect *OZLEEffect::PlayEffect(const QString &name, bool autoDestroy)
{
    const QString source = shared<EffectRegistry>().nameToEffect.value(name);
    QObject *instance =
        source.isEmpty() ? nullptr : world().spawn(source, OZLEEffectRoot ? OZLEEffectRoot.data() : object());
    auto *effect = SceneTree::get<ParticleEffect>(instance);
    if (!effect) {
        Log::error("Effect not found: " + name);
        return nullptr;
    }
    instance->setObjectName(name);
    effect->transform()->setPose({EffectPosition(), {}});
    // An effect of duration 1.5 is destroyed after 3.5, which leaves its last particles time to
    // fade.
    if (autoDestroy)
        effect->destroyAfter(effect->duration() + lifetimeBuffer);
    return effect;
}

void OZLEEffect::awake()
{
    // A template "a/b/ef_x" is known as "ef_x"; if two share that last part, the later one
    // replaces the earlier.
    for (const QString &source : std::as_const(effects))
        shared<EffectRegistry>().nameToEffect.insert(source.section('/', -1), source);
}

void ParticleSystemHelper::StopAndDestroyDelayed(ParticleEffect *effect)
{
    if (!effect)
        return;
    effect->stop();
    effect->destroyAfter(lifetimeBuffer);
}

} // namespace quor_06_play

#include "moc_ozle_effect.cpp"
