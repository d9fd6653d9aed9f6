/*
 * Moves the home scene's camera in three ways. The manager cuts between fixed viewpoints on a
 * timer, but leaves the camera alone while a camera mode is on. The two controllers are such
 * modes: one plays a random clip, the other travels to a reference pose, with the poses noted in
 * switched() and the travel done frame by frame in lateUpdate().
 */
#include "home/camera/home_cameras.h"

#include "engine/scene/world.h"
#include "engine/support/chance.h"
#include "ui/screen/scene_utilities.h"

namespace {

constexpr int spotCount = 5;
// Compared with a squared length, so it stands for a distance of 0.00001.
constexpr float sqrSamePlace = 1e-10f;
const QStringList animationNames{"Rotate1", "Rotate2", "Slide"};

} // namespace

void quor_04_home_cameraManager::start()
{
    m_camera = Transform3D::of(world().find(camera_3D_name));
    for (int number = 0; number < spotCount; ++number)
        m_spots.append(Transform3D::of(world().find(spotName + '0' + QString::number(number))));
    // cut() uses the camera and the viewpoints without a check, so the component turns itself off
    // if one is missing.
    if (!m_camera || m_spots.contains(nullptr)) {
        qWarning("The scene lacks its camera or one of the five viewpoints");
        return setEnabled(false);
    }
    cut();
}

void quor_04_home_cameraManager::update()
{
    if (world().clock().now() > m_nextCutAt)
        cut();
}

// The first viewpoint only opens the round.
void quor_04_home_cameraManager::cut()
{
    // Set before the mode is looked at, so the timer runs on during a mode. After the mode ends,
    // the next cut waits for the rest of the interval.
    m_nextCutAt = world().clock().now() + cameraMove_Timer;
    if (cameraManager && cameraManager->CurrentMode() != quor_06_play::CameraMode::Undefined)
        return;
    const auto here = std::ranges::find_if(m_spots, [this](const Transform3D *spot) {
        return (spot->position() - m_camera->position()).lengthSquared() < sqrSamePlace;
    });
    // From viewpoint 0 it goes to 1, and from 4 to 4 % 4 + 1 = 1, so 0 isn't visited again. A
    // camera that stands at none of them, as a mode may leave it, starts at 0.
    const Transform3D *next = m_spots[here == m_spots.end() ? 0 : (here - m_spots.begin()) % (spotCount - 1) + 1];
    m_camera->setPosition(next->position());
    m_camera->setLocalRotation(next->localRotation());
}

void RandomAnimationCameraController::switched(bool on)
{
    if (!cameraAnimator)
        return;
    cameraAnimator->setEnabled(on);
    if (on)
        cameraAnimator->play(animationNames[Chance::range(0, int(animationNames.size()))]);
}

void MoveToRegularPositionCameraController::switched(bool on)
{
    m_isMoving = on && ReferenceTransform;
    if (!m_isMoving)
        return;
    const Transform3D *reference = Transform3D::of(ReferenceTransform);
    m_timer = 0;
    m_start = CoordinateHelper::ToCylindrical(camera()->position());
    m_regular = CoordinateHelper::ToCylindrical(reference->position() - ozlePosition());
    m_startLookAt = pointLookedAtBy(camera());
    m_targetLookAt = pointLookedAtBy(reference);
}

void MoveToRegularPositionCameraController::lateUpdate()
{
    if (!m_isMoving)
        return;
    m_timer += world().clock().delta();
    // The frame that passes the duration ends the movement but still places the camera below.
    m_isMoving = m_timer <= moveToRegularPositionDuration;
    const auto t = float(m_timer / moveToRegularPositionDuration);
    // Interpolating in cylindrical coordinates swings the camera round the axis instead of taking
    // the straight line between the two positions.
    camera()->setPosition(CoordinateHelper::CylindricalCoordinate::Lerp(m_start, m_regular, t).ToOrthographic());
    camera()->lookAt(Space::lerp(m_startLookAt, m_targetLookAt, t));
}

QVector3D MoveToRegularPositionCameraController::pointLookedAtBy(const Transform3D *viewer) const
{
    return MathUtility::GetNearestPointInLine(viewer->position(), viewer->forward(), ozlePosition());
}

#include "moc_home_cameras.cpp"
