/*
 * Assembles the robot and starts its state machine. Setup stores the start mode and activates the
 * object; awake then finds the components beside it, and start finds the scene's objects, builds
 * the states and enters the hub. From then on each update steps the current state, and the
 * animator's report that the robot stands leads back to the hub.
 */
#include "playroom/behaviour/ozle_controller.h"

#include "engine/scene/world.h"
#include "playroom/behaviour/called_states.h"
#include "playroom/behaviour/idle_states.h"
#include "playroom/behaviour/match_target_to_item.h"
#include "playroom/behaviour/touch_states.h"
#include "playroom/behaviour/toy_states.h"

namespace quor_06_play {
namespace {

// One object per state serves the whole visit, so members keep their values between entries: the
// hub's first-action flags rely on it, and the other states must reset theirs in OnEnter.
OZLEStateMachine::States makeStates()
{
    using enum OZLEStateName;
    OZLEStateMachine::States states;
    states[Idle_Standing] = std::make_unique<OZLEState_Idle_Standing>();
    states[Idle_Animation] = std::make_unique<OZLEState_Idle_Animation>();
    states[Idle_Walk] = std::make_unique<OZLEState_Idle_Walk>();
    states[Stroking] = std::make_unique<OZLEState_Stroking>();
    states[Tapped] = std::make_unique<OZLEState_Tapped>();
    states[Attract] = std::make_unique<OZLEState_Attract>();
    states[TargetMove] = std::make_unique<OZLEState_TargetMove>();
    states[Item_Ball] = std::make_unique<OZLEState_Item_Ball>();
    states[Item_Bone] = std::make_unique<OZLEState_Item_Bone>();
    states[Item_Dice] = std::make_unique<OZLEState_Item_Dice>();
    states[SpecialAnimation] = std::make_unique<OZLEState_SpecialAnimation>();
    states[Digdig] = std::make_unique<OZLEState_Digdig>();
    return states;
}

} // namespace

void OZLEController::Setup(OZLEStartMode startMode)
{
    m_startMode = startMode;
    // The mode and the flag must be set before the activation below, as start and the hub read
    // them. The |= keeps a skip that was asked for earlier.
    ShouldSkipFirstAction |= startMode == OZLEStartMode::PhotoStand;
    SceneObject::setActive(this, true);
}

void OZLEController::OnAnimationEnterTransitionCompleted(Animator &, const AnimatorStateInfo &stateInfo, int)
{
    // This is how a state that merely triggers the standing clip ends. The name is the animator's,
    // without the underscore of the state's.
    if (stateInfo.name == "IdleStanding")
        m_stateMachine->Transit(OZLEStateName::Idle_Standing);
}

void OZLEController::awake()
{
    // The type of each pointer decides which component is looked up, so a new part needs its
    // member and its name in the list below.
    const auto findBeside = [this]<class... T>(T *&...parts) { ((parts = SceneTree::get<T>(object())), ...); };
    findBeside(Movement, Gesture, Animation, Attachment, Item, Effect, Reward, Eye, FootStep, Debug, Digdig);
    auto *animator = SceneTree::get<Animator>(object());
    animator->addBehaviour<MatchTargetToItem>("MatchTargetToItem", this);
    animator->addBehaviour<MatchTargetToDigSpot>("MatchTargetToDigSpot", this);
}

void OZLEController::start()
{
    MainCamera = world().find<Camera3D>(CameraManager::targetCamera_Name);
    CameraManager = world().findByType<quor_06_play::CameraManager>();
    TargetMoveManager = world().findByType<quor_06_play::TargetMoveManager>();
    EventBroker = EventBroker::Find();
    m_stateMachine.emplace(makeStates(), this);

    const auto *room = world().findByType<BackgroundGestureHandler>();
    // Keeping the world pose means that the robot does not jump when it becomes a child of the
    // room.
    if (room && SceneTree::parent(object()) != room->object())
        SceneTree::reparent(object(), room->object(), SceneTree::Keep::WorldPose);
    Movement->SetStartPositionAndRotation(m_startMode);

    connect(EventBroker, &EventBroker::OnOzleFirstActionFinished, this, &OZLEController::SetGesturesReady);
    // Must stay last: the hub uses the parts and the broker found above, and when the greeting is
    // skipped it sends OnOzleFirstActionFinished on its first entry, which the connection has to
    // catch.
    m_stateMachine->Transit(OZLEStateName::Idle_Standing);
}

} // namespace quor_06_play

#include "moc_ozle_controller.cpp"
