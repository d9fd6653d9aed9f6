/*
 * Shows the camera's pictures in a Qt Quick item and reads QR codes from them. open() creates a
 * feed whose signals fill the latest picture; scan() and the painting both work from that picture.
 * The item owns the feed, and the waiting coroutines take its disappearance as the sign that the
 * camera was closed or the item destroyed.
 */
#include "core/camera/camera_picture.h"

#include "core/util/camera_utility.h"
#include "engine/qr/qr_code.h"
#include "engine/scene/image_node.h"
#include "engine/scene/world.h"
#include "engine/tasks/answer.h"

namespace {

int linesOf(Util::CameraUtility::ResolutionMode mode)
{
    using enum Util::CameraUtility::ResolutionMode;
    switch (mode) {
    case Lowest: return 0;
    case HD: return 720;
    case FullHD: return 1080;
    case Highest: return 10'000;
    default: return 480;
    }
}

// Turns the cameras off while the app is in the background.
class CameraRest : public Service<CameraRest> {
    void suspended(bool inBackground) override
    {
        // Inactive cameras are included, or one in a hidden part of the scene would keep running.
        for (const CameraPicture *camera : SceneTree::all<CameraPicture>(world().root(), SceneTree::Inactive::Included))
            camera->pause(inBackground);
    }
};

} // namespace

CameraPicture::CameraPicture(QQuickItem *parent) : QQuickItem(parent)
{
    setFlag(ItemHasContents);
    connect(this, &QQuickItem::widthChanged, this, &QQuickItem::update);
    connect(this, &QQuickItem::heightChanged, this, &QQuickItem::update);
}

Task<bool> CameraPicture::open()
{
    // Drops the old picture as well, which would otherwise end the wait below before the new feed
    // had sent anything.
    close();
    m_hasFailed = false;
    CameraRest::Instance();
    m_feed = shared<Cameras>().open(linesOf(Util::CameraUtility::cameraInitResolutionMode()));
    // Turns null when close(), another open() or the item's destructor deletes the feed. After
    // each wait it must be tested before any member is touched, as the item may be gone too.
    const QPointer feed = m_feed.get();
    connect(feed, &CameraFeed::pictureCame, feed, [this](const QImage &picture) {
        // An equal cache key means the same image data, which needs no repaint.
        if (std::exchange(m_picture, picture).cacheKey() != picture.cacheKey())
            update();
    });
    // Only sets the flag. The waiting coroutine does the closing, so the feed isn't deleted from
    // within its own signal.
    connect(feed, &CameraFeed::failed, this, [this] { m_hasFailed = true; });
    // Running out of time counts as a failure. The feed still exists then, because losing it ends
    // the wait at once.
    if (!co_await until([&] { return !feed || m_hasFailed || !m_picture.isNull(); }, patience))
        m_hasFailed = true;
    if (feed && m_hasFailed)
        close();
    co_return !feed.isNull();
}

void CameraPicture::close()
{
    m_feed.reset();
    m_picture = {};
    update();
}

void CameraPicture::pause(bool isPaused) const
{
    if (m_feed)
        emit m_feed->paused(isPaused);
}

Task<QString> CameraPicture::scan()
{
    const QPointer feed = m_feed.get();
    // A null image has the cache key 0, so the first round waits for a real picture and later
    // rounds for one not yet tried.
    for (qint64 tried = 0;;) {
        co_await until([&] { return !feed || m_hasFailed || m_picture.cacheKey() != tried; });
        if (feed && m_hasFailed)
            close();
        if (!feed)
            co_return {};
        tried = m_picture.cacheKey();
        // The worker gets its own copy, since new pictures may replace the member meanwhile.
        const QString text = co_await onWorker([picture = m_picture] { return QrCode::read(picture); });
        // The camera may have been closed during the reading; its text is then dropped and the
        // next round returns null.
        if (feed && !text.isEmpty())
            co_return text;
    }
}

QSGNode *CameraPicture::updatePaintNode(QSGNode *node, UpdatePaintNodeData *)
{
    // Finds the part of the picture that fills the item without distortion. For an item of 100 x
    // 200 and a picture of 640 x 480 that is 240 x 480, centred, so 200 columns are cut off on
    // either side.
    QRectF part({}, size().scaled(m_picture.size(), Qt::KeepAspectRatio));
    part.moveCenter(QRectF(m_picture.rect()).center());
    return imageNode(node, *this, m_picture, part, QSGTexture::Linear);
}

#include "moc_camera_picture.cpp"
