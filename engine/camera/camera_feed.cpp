/*
 * Delivers pictures from a camera, a still or a looping film through a CameraFeed. Cameras::open()
 * gives the caller a plain feed and pairs it with a Capture in the camera thread: pictures and
 * failures travel from capture to feed, pauses the other way, and the end of the feed ends the
 * capture. Whatever the source, its pictures pass through see(), which lays a held-up QR code over
 * them.
 */
#include "engine/camera/camera_feed.h"

#include "engine/qr/qr_code.h"
#include "engine/support/config.h"
#include "engine/support/resources.h"

#include <QCamera>
#include <QFileInfo>
#include <QMediaCaptureSession>
#include <QMediaDevices>
#include <QMediaPlayer>
#include <QPainter>
#include <QTimer>
#include <QVideoFrame>
#include <QVideoSink>

namespace {

constexpr auto heldUpCode = "camera.heldUpCode";

// Qt 6.4 lists each camera twice, and once still when it is gone. The last of its kind is the one that is there.
QCameraDevice presentCamera()
{
    QCameraDevice camera = QMediaDevices::defaultVideoInput();
    for (const QCameraDevice &other : QMediaDevices::videoInputs()) {
        if (other.description() == camera.description() && other.videoFormats() == camera.videoFormats())
            camera = other;
    }
    return camera;
}

// Lives in the cameras' thread, because the media system blocks while it opens and closes.
class Capture : public CameraFeed {
public:
    // Must run in the camera thread, where the timer, camera and player it makes will live. A file
    // that does not load as a picture is tried as a film.
    void begin(int lines, const QString &source)
    {
        watchForCodes();
        if (!presentCamera().isNull()) {
            // An inactive camera would film on in Qt 6.4, and stay taken in 6.8.
            connect(this, &CameraFeed::paused, this,
                    [=, this](bool isPaused) { isPaused ? m_filming.reset() : film(lines); });
            return film(lines);
        }
        const QString file = QFileInfo::exists(source) ? source : Resources::find(source, Resources::pictureEndings);
        if (const QImage still(file); !still.isNull())
            see(still);
        else if (!file.isEmpty())
            play(file);
        else
            emit failed();
    }

private:
    void see(QImage picture)
    {
        // Kept without the code, so that the picture can be sent again when a code appears or
        // goes. Painting below touches the local copy.
        m_latest = picture;
        if (!m_code.isNull() && !picture.isNull()) {
            picture.convertTo(QImage::Format_RGB32);
            // For 1280 x 720 the side is 720 * 3 / 5 = 432, placed at 424, 144.
            const int side = std::min(picture.width(), picture.height()) * 3 / 5;
            QPainter(&picture).drawImage(QRect((picture.width() - side) / 2, (picture.height() - side) / 2, side, side),
                                         m_code);
        }
        emit pictureCame(picture);
    }

    void watchForCodes()
    {
        using namespace std::chrono_literals;
        auto *watch = new QTimer(this);
        watch->callOnTimeout([this, watch] {
            const QString text = Config::text(heldUpCode);
            if (text.isEmpty() && m_code.isNull())
                return;
            // Emptied on reading, so a text is shown once. The next look comes 3 s later, and if
            // it finds no new text it takes the code away.
            Config::set(heldUpCode, "");
            m_code = text.isEmpty() ? QImage() : QrCode::write(text);
            watch->setInterval(text.isEmpty() ? 500ms : 3s);
            // A still sends no further frames, so the change has to be sent from here.
            see(m_latest);
        });
        watch->start(1s);
    }

    QVideoSink *newSink(QObject *parent)
    {
        auto *sink = new QVideoSink(parent);
        connect(sink, &QVideoSink::videoFrameChanged, this, [this](const QVideoFrame &frame) { see(frame.toImage()); });
        return sink;
    }

    void film(int lines)
    {
        const QCameraDevice device = presentCamera();
        if (device.isNull()) { // Unplugged meanwhile.
            emit failed();
            return;
        }
        // The session owns camera and sink, so resetting it on a pause closes both.
        m_filming = std::make_unique<QMediaCaptureSession>();
        auto *camera = new QCamera(device, m_filming.get());
        const auto distance = [=](const QCameraFormat &format) {
            // The nearest height wins, then the higher frame rate, which is negated because the
            // smallest pair is chosen. For 720 lines, 480 (240 off) beats 1080 (360 off).
            return std::pair(std::abs(format.resolution().height() - lines), -format.maxFrameRate());
        };
        if (const QList<QCameraFormat> formats = device.videoFormats(); !formats.isEmpty())
            camera->setCameraFormat(std::ranges::min(formats, {}, distance));
        m_filming->setVideoSink(newSink(m_filming.get())); // Before the camera, or Qt 6.4 may hang as it closes.
        m_filming->setCamera(camera);
        connect(camera, &QCamera::errorOccurred, this, &CameraFeed::failed);
        camera->start();
    }

    void play(const QString &file)
    {
        auto *player = new QMediaPlayer(this);
        player->setVideoSink(newSink(this));
        player->setLoops(QMediaPlayer::Infinite);
        connect(player, &QMediaPlayer::errorOccurred, this, &CameraFeed::failed);
        player->setSource(QUrl::fromLocalFile(QFileInfo(file).absoluteFilePath()));
        player->play();
        // A film is merely paused and goes on from the same place, whereas a camera is closed and
        // opened anew.
        connect(this, &CameraFeed::paused, player, [=](bool isPaused) { isPaused ? player->pause() : player->play(); });
    }

    QImage m_latest, m_code;
    std::unique_ptr<QMediaCaptureSession> m_filming;
};

} // namespace

Cameras::~Cameras()
{
    // A QThread must not be destroyed while it runs. Both calls return at once if no feed ever
    // started it.
    m_thread.quit();
    m_thread.wait();
}

std::unique_ptr<CameraFeed> Cameras::open(int lines)
{
    if (m_maker)
        return m_maker(lines);

    auto feed = std::make_unique<CameraFeed>();
    // Has no parent, because moveToThread() refuses an object that has one.
    auto *capture = new Capture;
    capture->moveToThread(&m_thread);
    QObject::connect(capture, &CameraFeed::pictureCame, feed.get(), &CameraFeed::pictureCame);
    QObject::connect(capture, &CameraFeed::failed, feed.get(), &CameraFeed::failed);
    QObject::connect(feed.get(), &CameraFeed::paused, capture, &CameraFeed::paused);
    // deleteLater() may be called from another thread: it posts a request, and the capture with
    // its camera is deleted in its own thread.
    QObject::connect(feed.get(), &QObject::destroyed, capture, &QObject::deleteLater, Qt::DirectConnection);
    m_thread.start();
    // Queued to the camera thread, so open() returns without waiting for the camera. The
    // connections are made first, or an early failure would be lost.
    QMetaObject::invokeMethod(capture, [=] { capture->begin(lines, Config::text("camera.source")); });
    return feed;
}

#include "moc_camera_feed.cpp"
