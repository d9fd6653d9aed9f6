/*
 * Moves the scene's tap effect to the pointer and plays it when a press lands where
 * answersTouchAt() agrees, by default on a control found by walking down the scene's tree. On
 * request it also plays a spawned copy that removes itself.
 */
#include "ui/tap_effect/input_effect_manager.h"

#include "engine/animation/animator.h"
#include "engine/scene/input.h"
#include "engine/scene/stage.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"

namespace {

constexpr auto tapEffect_name = "CMN_TAP_vfx";
constexpr double tapEffect_Duration = 1;

void ShowTapEffect(QQuickItem *effect)
{
    effect->setPosition(world().stage().fromScreen(effect->parentItem(), world().input().pointerPosition()));
    if (auto *animator = SceneTree::get<Animator>(effect))
        animator->play("TAP", 0);
}

bool hasControlAt(const QQuickItem *item, QPointF position)
{
    // This rules out the item's children as well.
    if (!item->isVisible() || !item->isEnabled())
        return false;
    const bool isControl = item->inherits("QQuickControl") || item->inherits("QQuickTextInput");
    // A plain item that does not clip is not asked whether it holds the point, since its children
    // may lie outside it.
    if ((isControl || item->clip()) && !item->contains(world().stage().fromScreen(item, position)))
        return false;
    const QList<QQuickItem *> children = item->childItems();
    return isControl
           || std::any_of(children.begin(), children.end(), [&](auto *child) { return hasControlAt(child, position); });
}

} // namespace

void inputEffectManager::CreateEffectInstanceAtTapLocation()
{
    auto *copy = qobject_cast<QQuickItem *>(world().spawn(tapEffect_name, world().persistentRoot()));
    // Without the name, a search like that in start() cannot take the copy for the scene's own
    // effect.
    copy->setObjectName({});
    ShowTapEffect(copy);
    // The wait hangs on the copy's Animator, so the spawned effect must have one.
    SceneTree::get<Animator>(copy)->run([copy]() -> Task<> {
        co_await seconds(tapEffect_Duration);
        world().destroy(copy);
    });
}

void inputEffectManager::start()
{
    tapEffect = world().find<QQuickItem>(tapEffect_name);
    if (!tapEffect)
        Log::error("'CMN_TAP_vfx' object not found. Add 'CMN_TAP_vfx' prefab to the scene under the 'effect' node.");
}

void inputEffectManager::update()
{
    // The walk through the tree comes last, so it is made only on a press.
    if (tapEffect && world().input().pointerWentDown() && answersTouchAt(world().input().pointerPosition()))
        ShowTapEffect(tapEffect);
}

bool inputEffectManager::answersTouchAt(QPointF position) const
{
    return hasControlAt(world().root(), position);
}

#include "moc_input_effect_manager.cpp"
