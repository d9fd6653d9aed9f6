/*
 * Turns the robot's distance into a sparkle that can be tapped. The hit sphere reports the robot's
 * colliders coming and going, their count switches the sparkle, and a tap on a sparkling spot
 * hands its position and rarity to the controller's dig. While it sparkles, each late update works
 * out where on the stage the spot appears. Setup has to run first, as the other methods use the
 * controller it stores.
 */
#include "playroom/treasurehunt/treasure_hunt_target.h"

#include "core/state/global_params.h"
#include "engine/scene/stage.h"
#include "engine/support/build.h"
#include "playroom/treasurehunt/treasure_hunt_controller.h"

void GameTreasureHuntTarget::Setup(GameTreasureHuntController *controller, QObject *target, int id, int rarity)
{
    constexpr float radii[] = {2, 1.5f, 1, 0.5f};
    m_controller = controller;
    m_targetObject = target;
    m_locationId = id;
    m_locationRarity = rarity;
    // Rarities 0 to 2 are kept and any other value becomes 3, so the index into radii stays in
    // range: rarity 7 gets grade 3 and a radius of 0.5.
    grade = rarity >= 0 && rarity < 3 ? rarity : 3;

    hitSphereCollider->radius = radii[*grade];
    // Scaled by the diameter: grade 0 with radius 2 gets a scale of 4.
    Transform3D::of(debugVisibilityRange)->setLocalScale(Space::one * 2 * radii[*grade]);
    SceneObject::setShown(debugVisibilityRange, isDeveloperBuild && app().DebugShowVisibilityRangeOfDigPoint);
    connect(hitSphereCollider, &Collider::triggerEntered, this, [this](Collider *other) { onVisitor(other, 1); });
    connect(hitSphereCollider, &Collider::triggerLeft, this, [this](Collider *other) { onVisitor(other, -1); });
    // Brings effect, tap collider and view state into step from the start.
    setSparkling(false);
}

void GameTreasureHuntTarget::StopEffect()
{
    setSparkling(false);
    // No more visits are reported, so nothing switches the sparkle on again.
    hitSphereCollider->setEnabled(false);
}

void GameTreasureHuntTarget::OnTapped()
{
    Log::debug(QString("GameTreasureHuntTarget:TAPPED id:%1").arg(m_locationId));
    if (m_controller->CanDigdig && effect->isPlaying())
        m_controller->run(m_controller->dig(transform()->position(), m_locationRarity));
}

void GameTreasureHuntTarget::lateUpdate()
{
    if (!*isSparkling)
        return;
    constexpr double margin = 80;
    const QQuickItem *stage = world().root();
    const QVector3D onScreen = m_controller->camera().worldToScreenPoint(transform()->position());
    const QPointF point = world().stage().fromScreen(stage, onScreen.toPointF());
    // Keeps the place 80 from each edge. std::clamp needs a stage at least 160 wide and high for
    // that.
    place = {std::clamp(point.x(), margin, stage->width() - margin),
             std::clamp(point.y(), margin, stage->height() - margin)};
}

void GameTreasureHuntTarget::onVisitor(Collider *visitor, int change)
{
    if (!visitor || visitor->object() != m_targetObject || !m_controller->CanDigdig)
        return;
    // Counts colliders, not visits: when one of the robot's two leaves, the count drops from 2 to
    // 1 and the spot goes on sparkling.
    m_collidersInside += change;
    setSparkling(m_collidersInside > 0);
}

void GameTreasureHuntTarget::setSparkling(bool on)
{
    // Called at each change of the count, so an effect that already plays is not started over.
    if (on != effect->isPlaying())
        on ? effect->play() : effect->stop();
    tapCollider->setEnabled(on);
    isSparkling = on;
}

#include "moc_treasure_hunt_target.cpp"
