/*
 * Runs the states in which the robot is sent somewhere: to a tapped spot, through an event's
 * animation, or to a place to dig. The tapped walk is stepped frame by frame and follows new
 * destinations through broker signals. The other two are tasks that walk, turn and then trigger
 * clips in sequence. They report their progress through the event broker, and mostly end by
 * letting the robot stand, which brings the hub back.
 */
#include "playroom/behaviour/called_states.h"

#include "engine/scene/world.h"
#include "playroom/behaviour/ozle_controller.h"

namespace quor_06_play {

void OZLEState_TargetMove::OnEnter()
{
    // The connections below hang on this object, so resetting it in OnExit cuts them and a later
    // tap cannot reach a state that has been left.
    const QObject *listener = &m_listener.emplace();
    const EventBroker *broker = Controller().EventBroker;
    QObject::connect(broker, &EventBroker::OnTargetMoveSetDestination, listener,
                     [this](QVector3D point) { OnTargetMoveDestinationSet(point); });
    QObject::connect(broker, &EventBroker::OnTargetMoveHurryUp, listener, [this] { movement().SetMoveMode_Run(); });

    movement().SetMoveMode_Skip();
    setOff();
    // The point was chosen before this state began to listen, so it is fetched once by hand.
    // setOff has made the state MOVE by now, so the walk is not triggered twice.
    OnTargetMoveDestinationSet(Controller().TargetMoveManager->destination());
}

void OZLEState_TargetMove::OnUpdate()
{
    constexpr double sitHold = 2.5;
    if (m_state == SIT && world().clock().now() - m_timeSit >= sitHold) {
        trigger(Mode::Idle_Standing);
        // END keeps the trigger from firing again in the next frames, while the robot gets up.
        m_state = END;
    }
    if (m_state != MOVE)
        return;
    // A robot that is stuck for Way::patience seconds also sits down, right where it is, and
    // reports its arrival.
    if (m_way.isOver(movement(), OZLEMovement::SQR_DESTINATION_DISTANCE_THRESHOLD))
        sitDown();
    else if (SceneTree::get<Animator>(Controller().object())->state().name == "Moving") // Or it would slide.
        movement().DeltaMoveToDestination();
}

void OZLEState_TargetMove::OnTargetMoveDestinationSet(QVector3D point)
{
    // A new point during the walk only changes the direction; a sitting robot has to get up and
    // start anew.
    if (m_state == SIT)
        setOff();
    movement().SetDestination(point);
    // The patience starts afresh for the new destination.
    m_way = {};
}

void OZLEState_TargetMove::setOff()
{
    m_state = MOVE;
    trigger(Mode::TargetMove_Walk);
    movement().ResetSpeed();
}

void OZLEState_TargetMove::sitDown()
{
    m_state = SIT;
    m_timeSit = world().clock().now();
    movement().SetMoveMode_Skip();
    trigger(Mode::TargetMove_Sit);
    // Comes last, so that a listener which answers at once with a new point finds the state in SIT
    // and sets the robot off again.
    emit Controller().EventBroker->OnOzleTargetMoveArrivedDestination();
}

Task<> OZLEState_SpecialAnimation::Coroutine()
{
    const auto *given = Controller().GetParams<SpecialAnimationParams>();
    if (!given)
        co_return StateMachine->Transit(OZLEStateName::Idle_Standing);
    // A copy, since the pointer leads into the controller's parameters, which SetParams may
    // replace while this task waits.
    const SpecialAnimationParams params = *given;

    movement().SetMoveMode_Skip();
    trigger(Mode::Special_Move);
    if (params.DestinationTarget) {
        movement().SetDestination(Transform3D::of(params.DestinationTarget)->position());
        co_await walkToDestination(OZLEMovement::GetFixSqrDestinationDistanceThreshold(params.Distance));
    }
    // The target is looked up again each frame: the robot follows one that moves, and the loop
    // ends if it is destroyed, as the QPointer is null then.
    while (params.LookAtTarget && !turnToFace(Transform3D::of(params.LookAtTarget)->position()))
        co_await nextFrame();

    if (params.ClipOverrides.isEmpty()) {
        trigger(Mode::Idle_Standing);
    } else {
        Controller().Animation->ApplySpecialAnimationOverrides(params.ClipOverrides);
        Controller().Animation->SetTrigger_SpecialAnimations();
    }
    emit Controller().EventBroker->OnOzleSpecialAnimationStart(params.TagForStart);
}

// Runs also when the dig is cut off midway, so the cleaning up is here and not at the end of the
// task.
void OZLEState_Digdig::OnExit()
{
    Controller().Digdig->EndDigging();
    Controller().Digdig->SetSearching(false); // A dig asked for during this one's last clip would wait for ever.
    emit Controller().EventBroker->OnOzleItemAnimationFinished();
    OZLECoroutineState::OnExit();
}

Task<> OZLEState_Digdig::Coroutine()
{
    OZLEDigdig &dig = *Controller().Digdig;
    OZLEAnimation &animation = *Controller().Animation;
    if (dig.ApproachDiggingPoint) {
        trigger(Mode::Digdig_Approach);
        co_await ApproachDiggingPoint();
    }
    trigger(Mode::Digdig_Search);
    // The result is held back until the searching clip plays on layer 0.
    co_await until([&] { return animation.GetCurrentAnimationName(0) == "Converted_bark_spaceup_non_non_usual-loop"; });
    animation.SetTrigger_DigdigResult(dig.TreasureDiggingStatus == OZLEDigdig::Success);
    dig.SetSearching(false);
}

Task<> OZLEState_Digdig::ApproachDiggingPoint()
{
    constexpr double MoveTimeout = 10;
    // This is 0.35 squared, a little less than the 0.4 from which MatchTargetToDigSpot eases the
    // robot to the spot.
    constexpr float SqrAnimationStartRange = 0.1225f;
    const QVector3D spot = Controller().Digdig->TargetPoint;
    movement().SetDestination(spot);
    movement().SetMoveMode_Skip();

    for (double timeLeft = MoveTimeout;; co_await nextFrame()) {
        if (Controller().Cancel.ShouldCancelAll())
            co_return trigger(Mode::Idle_Standing);
        if (movement().GetSqrDistance(spot) > SqrAnimationStartRange)
            movement().DeltaMoveToDestination();
        else if (turnToFace(spot))
            co_return;
        // The ten seconds cover walking and turning together. When they run out the task returns
        // normally, and the robot digs where it stands.
        if (timeLeft -= frameTime(); timeLeft < 0)
            co_return Log::warning("Timeout for reaching to digdig move");
    }
}

} // namespace quor_06_play
