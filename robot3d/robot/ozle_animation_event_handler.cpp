/*
 * Carries out the events of the robot's clips on its toy, eyes, sounds and effects, looking up the
 * component for each one when the event comes. The toy is the one that the attachment component
 * holds: grab_item fixes it to a node of the robot, and release_item or add_force_to_item gives it
 * back to physics, the latter with a push.
 */
#include "robot3d/robot/ozle_animation_event_handler.h"

#include "core/util/enum_name.h"
#include "engine/scene/scene_tree.h"
#include "engine/support/log.h"
#include "robot3d/robot/ozle_attachment.h"
#include "robot3d/robot/ozle_audio.h"
#include "robot3d/robot/ozle_effect.h"
#include "robot3d/robot/ozle_eye.h"
#include "robot3d/robot/playable_item.h"

namespace quor_06_play {

ForceToItemConfig ForceToItemConfig::fromEvent(const QVariant &argument)
{
    const QJsonValue json = QJsonValue::fromVariant(argument);
    // An unknown or missing name counts as SetVelocity.
    return {enumFromName<AddForceType>(json["addForceType"].toString()).value_or(AddForceType::SetVelocity),
            Space::fromJson(json["forceVector"]), Space::fromJson(json["torqueVector"])};
}

void OZLEAnimationEventHandler::grab_item(const QString &attachNodeName)
{
    Item::PlayableItem *toy = toyOrWarn("No item to attach");
    if (!toy)
        return;
    // The attachment can't be null here, since toyOrWarn has just found the toy on it. An unknown
    // node leaves the toy as it is.
    if (QObject *node = SceneTree::get<OZLEAttachment>(object())->GetItemAttachNode(attachNodeName)) {
        toy->SetAnimationType_Attached(node, object());
        toy->ExProcAfterMivoAttach(node, object());
    }
}

void OZLEAnimationEventHandler::release_item()
{
    Item::PlayableItem *toy = toyOrWarn("No item to release");
    if (!toy)
        return;
    toy->SetAnimationType_Physics();
    if (isItemKinematicDefault)
        toy->PhysicsBody()->setKinematic(true);
    // Despite its name, this runs when the toy has already been given back to physics.
    toy->ExProcBeforeMivoRelease();
}

void OZLEAnimationEventHandler::add_force_to_item(const QVariant &config)
{
    Item::PlayableItem *toy = toyOrWarn("No item to set velocity");
    if (!toy)
        return;
    // The toy is given back to physics before the push, so a clip can throw it without a
    // release_item first.
    toy->SetAnimationType_Physics();

    const auto push = ForceToItemConfig::fromEvent(config);
    // This is the part of the old motion that stays. For a toy moving at 2 and a push of 1 the
    // same way, ChangeVelocity gives 3 and SetVelocity gives 1.
    const float kept = push.addForceType == ForceToItemConfig::AddForceType::ChangeVelocity ? 1 : 0;
    RigidBody *body = toy->PhysicsBody();
    body->setVelocity(kept * body->velocity() + transform()->transformDirection(push.forceVector));
    body->setAngularVelocity(kept * body->angularVelocity() + transform()->transformDirection(push.torqueVector));
}

void OZLEAnimationEventHandler::play_eye(const QString &name)
{
    if (auto *eye = SceneTree::get<OZLEEye>(object()))
        eye->PlayEye(name);
}

void OZLEAnimationEventHandler::play_se(const QString &name)
{
    // The skip flag silences sounds only; eyes and effects still follow their events.
    if (auto *audio = SceneTree::get<OZLEAudio>(object()); audio && !m_isPlaySEEventSkip)
        audio->PlaySE(name);
}

void OZLEAnimationEventHandler::play_effect(const QString &name)
{
    if (auto *effect = SceneTree::get<OZLEEffect>(object()))
        effect->PlayEffect(name, true);
}

Item::PlayableItem *OZLEAnimationEventHandler::toyOrWarn(const QString &warning) const
{
    const auto *attachment = SceneTree::get<OZLEAttachment>(object());
    // Only a robot that has an attachment but no toy on it gets the warning. One without the
    // component gives null in silence.
    if (attachment && !attachment->Item)
        Log::warning(warning);
    return attachment ? attachment->Item.data() : nullptr;
}

} // namespace quor_06_play

#include "moc_ozle_animation_event_handler.cpp"
