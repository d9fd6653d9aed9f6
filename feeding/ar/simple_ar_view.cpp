/*
 * Shows the camera's picture with food that the owner places by tapping, then turns and sizes by
 * gestures. open() stores the food's recipe and starts the camera; the first tap builds the node
 * from that recipe, and later taps move the same node. close() undoes all of this, and the running
 * tasks are held in handles so that it can stop the ones that would still write a hint. Gestures
 * stay connected throughout, so each handler copes with there being no food.
 */
#include "feeding/ar/simple_ar_view.h"

#include "core/camera/album_shot.h"
#include "core/permissions/permission_utility.h"
#include "core/texts/text_manager.h"
#include "core/util/camera_utility.h"
#include "engine3d/space/transform_3d.h"
#include "ui/popups/dialog_managers.h"

namespace {

// The owner looks down on it.
constexpr float tilt = -45;

Task<bool> tell(eStringID message)
{
    return SimplePopupSquareManager::Instance().Tell({.desc = textOf(message)});
}

} // namespace

void SimpleArViewController::start()
{
    using Gestures = quor_06_play::BackgroundGestureHandler;
    backgroundGesture->Init();
    connect(backgroundGesture, &Gestures::OnTapped, this, &SimpleArViewController::OnTappedSimpleAR);
    connect(backgroundGesture, &Gestures::OnTranslate, this, &SimpleArViewController::onTransformGestureSimpleAR);
    connect(backgroundGesture, &Gestures::OnScale, this, &SimpleArViewController::onScaleGestureSimpleAR);
}

void SimpleArViewController::removed()
{
    // A scene that goes away with the view still open would otherwise leave the camera in the
    // resolution mode set by open().
    if (isOpen)
        Util::CameraUtility::RestoreCameraInitResolutionMode();
}

Task<bool> SimpleArViewController::askForCamera()
{
    if (co_await Util::PermissionUtility::CheckCameraPermission())
        co_return true;
    co_await tell(eStringID::QUOR_STR_ERR_FOOD_TOP_AND_PERMISSION_CAMERA);
    co_return false;
}

void SimpleArViewController::open(Food food)
{
    // Reopening goes through close() first, so the earlier resolution mode is restored before it
    // is backed up again, and the food of the last session doesn't linger.
    close();
    m_food = std::move(food);
    isOpen = true;
    maySavePhotos = RiRode::MediaPermission::IsAuthorized();
    Util::CameraUtility::BackupAndSetupCameraInitResolutionMode(Util::CameraUtility::ResolutionMode::FullHD);
    m_cameraWait = run(showCameraPicture());
    run(tell(eStringID::QUOR_STR_GUD_FOOD_TOP_ARMODE));
}

void SimpleArViewController::close()
{
    if (!isOpen)
        return;
    isOpen = false;
    // Stopped before the hint is emptied: a camera that opens late would otherwise put a hint on a
    // closed view.
    m_cameraWait.stop();
    m_hint.stop();
    hint = {};
    cameraPicture->close();
    Util::CameraUtility::RestoreCameraInitResolutionMode();
    if (m_placed)
        world().destroy(std::exchange(m_placed, nullptr));
}

// Without a camera the food stands before the plain backdrop, which then needs the hint all the more.
Task<> SimpleArViewController::showCameraPicture()
{
    const bool hasPicture = co_await cameraPicture->open();
    // The owner may have tapped while the camera was opening, and then the hint on placing is out
    // of date. A food without `make` can't be placed by a tap, so it gets none either.
    if (!m_placed && m_food.make)
        hint = textOf(m_food.hintToPlace);
    if (!hasPicture)
        co_await tell(eStringID::QUOR_STR_ERR_GENERAL_CAMERA);
}

Task<> SimpleArViewController::explainHandling()
{
    hint = textOf(m_food.hintToHandle);
    co_await realSeconds(hintSeconds);
    hint = {};
}

void SimpleArViewController::OnTappedSimpleAR(float screenX, float screenY)
{
    if (!isOpen || !m_food.make)
        return;
    if (!m_placed) {
        Transform3D *food = Transform3D::of(simpleARFeedRoot)->addChild("PlacedFood");
        // The right-hand factor acts first: the food turns about its own up axis, and the result
        // is then tilted as a whole.
        food->setLocalRotation(Space::angleAxis(tilt, Space::right) * Space::angleAxis(m_food.turn, Space::up));
        m_placed = food->object();
        m_food.make(m_placed);
    }
    Transform3D::of(m_placed)->setPosition(simpleARModeCamera->screenToWorldPoint({screenX, screenY, m_food.distance}));
    // Each tap starts the ten seconds afresh. Without the stop, the earlier task would clear the
    // new hint too soon.
    m_hint.stop();
    m_hint = run(explainHandling());
    emit placed();
}

void SimpleArViewController::onTransformGestureSimpleAR(float horizontal, float vertical)
{
    turnByFinger(m_placed, QPointF(horizontal, vertical) * simpleARFeedRotateCoe);
}

void SimpleArViewController::turnByFinger(QObject *node, QPointF degrees)
{
    if (Transform3D *turned = Transform3D::of(node)) {
        // The vertical part multiplies from the left and so tips about the fixed right axis, while
        // the horizontal part multiplies from the right and spins the food about its own up axis.
        // With the factor of 0.2, a swipe of 100 to the right spins it by -20 degrees.
        turned->setRotation(Space::angleAxis(float(degrees.y()), Space::right) * turned->rotation()
                            * Space::angleAxis(float(-degrees.x()), Space::up));
    }
}

void SimpleArViewController::onScaleGestureSimpleAR(float deltaScale)
{
    // The x scale stands for all three axes, as the food is scaled evenly. From 1.5, a pinch of
    // 1.5 asks for 2.25 and gets 2.
    if (Transform3D *food = Transform3D::of(m_placed))
        food->setLocalScale(
            Space::one * std::clamp(food->localScale().x() * deltaScale, simpleARFeedScaleMin, simpleARFeedScaleMax));
}

bool SimpleArViewController::TakeScreenshot()
{
    if (m_shot.isRunning())
        return false;
    m_shot = run(savePhoto());
    return true;
}

Task<> SimpleArViewController::savePhoto()
{
    const auto flash = [this] { emit flashed(); };
    if (co_await AlbumShot::take({photoLayers.begin(), photoLayers.end()}, flash) != AlbumShot::Outcome::Saved)
        co_await tell(eStringID::QUOR_STR_ERR_PHOTO_SAVE_LOW_FREESPACE);
}

#include "moc_simple_ar_view.cpp"
