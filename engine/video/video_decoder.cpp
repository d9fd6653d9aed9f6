#include "engine/video/video_decoder.h"

#include <QAudioDevice>
#include <QAudioOutput>
#include <QLibrary>
#include <QMediaDevices>
#include <QTimer>
#include <QVideoSink>

namespace {

// In milliseconds.
constexpr int watchInterval = 50;
constexpr int longestPictureGap = 250;
constexpr int graceAfterStart = 2000;
constexpr int refillTime = 1000;

constexpr int errorsOnly = 16; // ffmpeg's AV_LOG_ERROR.

} // namespace

VideoDecoder::~VideoDecoder()
{
    if (!m_media)
        return;
    // Before its outputs, which it still feeds.
    m_media->disconnect(this);
    m_media->pause();
    delete m_media;
}

void VideoDecoder::open(const QUrl &address)
{
    m_media = new QMediaPlayer;
    // GStreamer takes the libsoup that is loaded. Version 3.2 crashes when a film ends just as an answer comes in.
    QLibrary("soup-2.4", 1).load();
    // ffmpeg would tell the terminal of each segment that it opens.
    if (const auto setLogLevel = QLibrary::resolve("avutil", 59, "av_log_set_level"))
        reinterpret_cast<void (*)(int)>(setLogLevel)(errorsOnly);
    m_media->setVideoSink(new QVideoSink(this));
    if (!QMediaDevices::defaultAudioOutput().isNull())
        m_media->setAudioOutput(new QAudioOutput(this));
    connect(m_media->videoSink(), &QVideoSink::videoFrameChanged, this, &VideoDecoder::take);
    connect(m_media, &QMediaPlayer::mediaStatusChanged, this, &VideoDecoder::follow, Qt::QueuedConnection);
    connect(m_media, &QMediaPlayer::errorOccurred, this, &VideoDecoder::fail);
    connect(m_media, &QMediaPlayer::hasAudioChanged, this, &VideoDecoder::soundChanged);
    connect(m_media, &QMediaPlayer::positionChanged, this, &VideoDecoder::positionChanged);
    connect(m_media, &QMediaPlayer::durationChanged, this,
            [this](qint64 duration) { emit durationChanged(std::max<qint64>(duration, 0)); });

    auto *watchdog = new QTimer(this);
    watchdog->callOnTimeout(this, &VideoDecoder::watchForStalls);
    watchdog->start(watchInterval);
    auto *second = new QTimer(this);
    second->callOnTimeout(this, [this] { emit frameRateChanged(float(std::exchange(m_picturesThisSecond, 0))); });
    second->start(1000);

    m_sincePicture.start();
    if (address.isValid())
        m_media->setSource(address);
    else
        fail(QMediaPlayer::ResourceError);
}

void VideoDecoder::play()
{
    if (!isReady())
        return;
    setStalled(false);
    m_sinceStart.start();
    m_media->play();
    setState(State::Playing);
}

void VideoDecoder::pause()
{
    if (m_state != State::Playing)
        return;
    setStalled(false);
    m_media->pause();
    setState(State::Paused);
}

void VideoDecoder::seek(qint64 milliseconds)
{
    if (!isReady())
        return;
    if (m_state == State::Finished) {
        m_media->pause();
        setState(State::Paused);
    }
    m_sinceStart.start();
    m_media->setPosition(milliseconds);
    emit finishedSeeking();
}

void VideoDecoder::setVolume(float volume)
{
    if (m_media->audioOutput())
        m_media->audioOutput()->setVolume(volume);
}

void VideoDecoder::setState(State state)
{
    m_state = state;
    emit stateChanged(state);
}

void VideoDecoder::setStalled(bool isStalled)
{
    if (std::exchange(m_isStalled, isStalled) == isStalled)
        return;
    m_sinceRecovery.invalidate();
    emit isStalled ? stalled() : unstalled();
}

void VideoDecoder::follow(QMediaPlayer::MediaStatus status)
{
    if (status == QMediaPlayer::LoadedMedia && m_state == State::Opening) {
        m_media->pause(); // Brings the first picture.
        setState(State::Paused);
        emit readyToPlay();
    } else if (status == QMediaPlayer::EndOfMedia && m_media->duration() <= 0) {
        fail(QMediaPlayer::NetworkError); // A live stream ends for ffmpeg when the line is cut.
    } else if (status == QMediaPlayer::EndOfMedia && isReady()) {
        setStalled(false);
        setState(State::Finished);
    }
}

void VideoDecoder::fail(QMediaPlayer::Error error)
{
    // One fault is reported several times.
    if (m_state == State::Failed)
        return;
    setState(State::Failed);
    emit failed(error);
}

void VideoDecoder::take(const QVideoFrame &picture)
{
    if (!picture.isValid())
        return;
    ++m_picturesThisSecond;
    m_sincePicture.start();
    if (m_isStalled && !m_sinceRecovery.isValid())
        m_sinceRecovery.start();
    emit pictureDecoded(picture);
}

// After a late segment GStreamer would drop every picture for ever. So it is held until one has come, and then for
// long enough to fill its buffer. A held ffmpeg would bring none.
void VideoDecoder::watchForStalls()
{
    if (m_state != State::Playing || !m_media->hasVideo())
        return;
    if (!m_isStalled && m_sincePicture.hasExpired(longestPictureGap) && m_sinceStart.hasExpired(graceAfterStart)
        && !m_media->source().isLocalFile()) {
        setStalled(true);
        if (qgetenv("QT_MEDIA_BACKEND") == "gstreamer")
            m_media->pause();
    } else if (m_isStalled && m_sinceRecovery.isValid() && m_sinceRecovery.hasExpired(refillTime)) {
        play();
    }
}

#include "moc_video_decoder.cpp"
