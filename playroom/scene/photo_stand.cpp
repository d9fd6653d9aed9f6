/*
 * Shows the first photo in the current robot's list on the stand, and opens the viewer when
 * tapped. start hides the content and runs load, whose status decides what follows: LoadCompleted
 * means the shared cache holds a picture, which showCached then crops and displays. With any other
 * status the content stays hidden and taps do nothing.
 */
#include "playroom/scene/photo_stand.h"

#include "core/files/image_utility.h"
#include "core/prefs/flash_manager.h"
#include "core/state/global_params.h"
#include "server/queue/api_controller.h"
#include "server/rest/photo_requests.h"
#include "server/rest/robot_requests.h"
#include "ui/navigation/screens.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"

namespace quor_06_play {
namespace {

// Outlives the scene.
struct CachedPhoto {
    QString cpid;
    QImage picture;
};

} // namespace

void PhotoStand::start()
{
    SceneObject::setActive(contentRoot, false);
    m_status = LoadingStatus::Loading;
    run([this]() -> Task<> {
        m_status = co_await load();
        if (m_status == LoadingStatus::LoadCompleted)
            showCached();
    });
}

Task<PhotoStand::LoadingStatus> PhotoStand::load()
{
    using enum LoadingStatus;
    const RobotInfo robot = app().GetCurrentRobotInfo();
    if (!GlobalParams::IsSignIn() || !robot.userSetupCompleted)
        co_return NotDisplay;
    CachedPhoto &cache = shared<CachedPhoto>();
    // Taken as it is, with no request at all, not even for the settings.
    if (m_useCache && !cache.picture.isNull())
        co_return LoadCompleted;

    const auto settings = (co_await send(quorAPIRequest_GetRobotsSystemSetting(robot.cdid)))
                              ->read<get_robots_systemSetting_Data_response>();
    if (!settings)
        co_return LoadFailed;
    // A missing camera or a shootEnabled other than true hides the stand.
    if (const auto &camera = settings->systemSetting.camera; !camera || camera->shootEnabled != true)
        co_return NotDisplay;

    const auto photos = (co_await send(quorAPIRequest_GetPhotos(robot.cdid, 0, 1)))->read<get_photos_Data_response>();
    if (!photos)
        co_return LoadFailed;
    if (photos->items.isEmpty())
        co_return NoPhotos;
    const QString cpid = photos->items.first().cpid;
    // Still the same photo, so the thumbnail needn't be fetched again.
    if (cpid == cache.cpid && !cache.picture.isNull())
        co_return LoadCompleted;

    const ApiProc thumbnail = co_await send(quorAPIRequest_GetPhotosThumbnail(robot.cdid, cpid, "png", 256));
    const QImage picture = Util::Utility::MakeTexture(QByteArray::fromBase64(thumbnail->IAPI().GetResponseBytes()));
    // The cache is replaced only past this check, so a failed download leaves the earlier picture
    // in it.
    if (!thumbnail->IsSuccess() || picture.isNull())
        co_return LoadFailed;
    if (!cache.picture.isNull())
        Log::debug("[PhotoStand] Destroy cache : " + cache.cpid);
    cache = {cpid, picture};
    co_return LoadCompleted;
}

void PhotoStand::showCached()
{
    const QImage &picture = shared<CachedPhoto>().picture;
    // The robot's lens makes a round picture: the stand's corners lie just inside it.
    const double diameter = 0.97 * std::min(picture.width(), picture.height());
    // The diagonal equals the diameter. With a 256 by 256 picture and an aspect of 1.5, the
    // diameter is 248.32 and the cut is 207 by 138.
    QRect middle({}, (QSizeF(aspect, 1) * diameter / std::hypot(aspect, 1)).toSize());
    middle.moveCenter(picture.rect().center());
    SceneObject::setActive(contentRoot, true);
    Renderer::of(photoRenderer)->material().setTexture(Material3D::mainTexture, picture.copy(middle));
}

void PhotoStand::OnTapped()
{
    if (m_status != LoadingStatus::LoadCompleted)
        return;
    Util::Utility::Play_SE(SE::Yes);
    // The photo is handed over before the scene changes.
    FlashManager::Instance().Set(FlashManager::Key::PhotoListCpid, shared<CachedPhoto>().cpid);
    Util::Utility::GoToScene(Screens::PhotoViewer);
}

} // namespace quor_06_play

#include "moc_photo_stand.cpp"
