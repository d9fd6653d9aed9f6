/*
 * Turns taps on the floor into broker signals. A tap near walkable floor moves the one marker and
 * announces its point, while a tap on the marker itself sets IsTargetMoving and asks for hurry.
 * The arrival signal clears the flag and hides the marker.
 */
#include "playroom/behaviour/target_move_manager.h"

#include "engine/scene/world.h"
#include "engine3d/ways/nav_surface.h"
#include "playroom/broker/event_broker.h"

namespace quor_06_play {

void TargetMoveDestinationPoint::Show(bool is_render)
{
    // The trigger is enabled whatever is_render says, so the marker can be tapped without being
    // drawn; OnTapped relies on this when it passes false.
    touchTrigger->setEnabled(true);
    SceneObject::setShown(renderer, is_render);
}

void TargetMoveDestinationPoint::Hide()
{
    touchTrigger->setEnabled(false);
    SceneObject::setShown(renderer, false);
}

void TargetMoveManager::Init(TapGesture *floorTaps)
{
    connect(EventBroker::Find(), &EventBroker::OnOzleTargetMoveArrivedDestination, this,
            &TargetMoveManager::OnOzleTargetMoveArrivedDestination);
    connect(floorTaps, &TapGesture::tapped, this, [=, this] { OnTapped(floorTaps->hit()); });
    m_marker = world().spawn<TargetMoveDestinationPoint>(targetMoveDestinationPointPrefab, floorTaps->object());
    IsTargetMoving = false;
}

std::optional<QVector3D> TargetMoveManager::FindNearestMovablePoint(QVector3D point)
{
    NavSurface *floor = NavSurface::find();
    return floor ? floor->mesh().nearestPoint(point, 1) : std::nullopt;
}

void TargetMoveManager::OnTapped(const RaycastHit &hit)
{
    // A tap that hit nothing, a scene without a nav surface and a point with no floor within 1 all
    // give nullopt and are ignored.
    const auto point = hit.object() ? FindNearestMovablePoint(hit.point) : std::nullopt;
    if (!point)
        return;
    if (SceneTree::get<TargetMoveDestinationPoint>(hit.object())) {
        IsTargetMoving = true;
        emit EventBroker::Find()->OnTargetMoveHurryUp();
    } else {
        // Directly connected slots run before the marker moves, so they must use the signal's
        // point: destination() still gives the former one.
        emit EventBroker::Find()->OnTargetMoveSetDestination(*point);
        m_marker->transform()->setPosition(*point);
        m_marker->Show(false);
    }
}

void TargetMoveManager::OnOzleTargetMoveArrivedDestination()
{
    IsTargetMoving = false;
    m_marker->Hide();
}

} // namespace quor_06_play

#include "moc_target_move_manager.cpp"
