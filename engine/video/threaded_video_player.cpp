/*
 * Forwards each command to a VideoDecoder in a thread of its own and keeps copies of what it
 * reports, so getters answer at once and need no lock. Commands travel as queued calls and reports
 * as queued signals, so the state follows a command only after both event loops have run. Without
 * a known duration, the position is counted here from the arrival of pictures.
 */
#include "engine/video/threaded_video_player.h"

#include "engine/video/video_decoder.h"

#include <QThread>

namespace {

// Whoever deletes it, the thread has ended before its QThread goes, as Qt demands.
class DecoderThread final : public QThread {
public:
    using QThread::QThread;
    ~DecoderThread() override
    {
        quit();
        wait();
    }
};

} // namespace

ThreadedVideoPlayer::ThreadedVideoPlayer(const QUrl &address, QObject &threadOwner) : m_decoder(new VideoDecoder)
{
    // The decoder has no parent, since Qt refuses to move a child to another thread. It is deleted
    // in its thread as that finishes, the thread object later by the event loop of its creator.
    auto *thread = new DecoderThread(&threadOwner);
    m_decoder->moveToThread(thread);
    connect(thread, &QThread::finished, m_decoder, &QObject::deleteLater);
    connect(thread, &QThread::finished, thread, &QObject::deleteLater);
    // Connected before the thread starts, so that no report is missed.
    listen();
    thread->start();
    QMetaObject::invokeMethod(m_decoder, std::bind(&VideoDecoder::open, m_decoder, address));
}

ThreadedVideoPlayer::~ThreadedVideoPlayer()
{
    // Asks the thread to end without waiting for it, so closing slow media doesn't block the
    // caller.
    m_decoder->thread()->quit();
}

void ThreadedVideoPlayer::listen()
{
    connect(m_decoder, &VideoDecoder::stateChanged, this, [this](State state) { m_state = state; });
    connect(m_decoder, &VideoDecoder::positionChanged, this, [this](qint64 position) { m_position = position; });
    connect(m_decoder, &VideoDecoder::durationChanged, this, [this](qint64 duration) { m_duration = duration; });
    connect(m_decoder, &VideoDecoder::frameRateChanged, this, [this](float rate) { m_frameRate = rate; });
    connect(m_decoder, &VideoDecoder::soundChanged, this, [this](bool hasSound) { m_hasSound = hasSound; });
    connect(m_decoder, &VideoDecoder::pictureDecoded, this, &ThreadedVideoPlayer::show);
    // Queued reports keep their order: the state is already Paused when readyToPlay goes out, and
    // Failed when failed does.
    connect(m_decoder, &VideoDecoder::readyToPlay, this, &VideoPlayer::readyToPlay);
    connect(m_decoder, &VideoDecoder::failed, this, &VideoPlayer::failed);
    connect(m_decoder, &VideoDecoder::stalled, this, &VideoPlayer::stalled);
    connect(m_decoder, &VideoDecoder::unstalled, this, &VideoPlayer::unstalled);
    connect(m_decoder, &VideoDecoder::finishedSeeking, this, &VideoPlayer::finishedSeeking);
}

void ThreadedVideoPlayer::play()
{
    QMetaObject::invokeMethod(m_decoder, &VideoDecoder::play);
}

void ThreadedVideoPlayer::pause()
{
    QMetaObject::invokeMethod(m_decoder, &VideoDecoder::pause);
}

double ThreadedVideoPlayer::millisecondsSincePicture() const
{
    // Caps the count where pictures stop: 40 ms after one this gives 40, after 900 ms still 200.
    constexpr double longestGap = 200;
    return m_sincePicture.isValid() ? std::min(double(m_sincePicture.nsecsElapsed()) / 1e6, longestGap) : 0;
}

qint64 ThreadedVideoPlayer::position() const
{
    return isLive() ? qint64(m_livePosition + millisecondsSincePicture()) : m_position;
}

void ThreadedVideoPlayer::seek(qint64 milliseconds)
{
    if (isLive()) {
        // The decoder counts from another origin, so only the distance carries over. With
        // position() at 5000 and m_position at 4900, a seek to 8000 sends the decoder to 7900.
        const qint64 jump = milliseconds - position();
        m_livePosition += double(jump);
        milliseconds = m_position + jump;
    }
    // Set ahead of the decoder's report, so that position() gives the new place at once.
    m_position = milliseconds;
    if (m_state == State::Finished)
        m_state = State::Paused;
    QMetaObject::invokeMethod(m_decoder, std::bind(&VideoDecoder::seek, m_decoder, milliseconds));
}

void ThreadedVideoPlayer::setVolume(float volume)
{
    QMetaObject::invokeMethod(m_decoder, std::bind(&VideoDecoder::setVolume, m_decoder, volume));
}

void ThreadedVideoPlayer::showOn(QObject *sink)
{
    m_sink = qobject_cast<QVideoSink *>(sink);
    // Hands over the last picture, as a paused video brings no new one.
    if (m_sink)
        m_sink->setVideoFrame(m_picture);
}

void ThreadedVideoPlayer::show(const QVideoFrame &picture)
{
    const bool isFirst = !hasPicture();
    // Worked out before the timer restarts and m_picture changes, since it reads both. From 1000,
    // a picture 40 ms later gives 1040, one 500 ms later 1200.
    m_livePosition = isFirst ? double(m_position) : m_livePosition + millisecondsSincePicture();
    m_sincePicture.start();
    m_picture = picture;
    if (m_sink)
        m_sink->setVideoFrame(picture);
    if (isFirst)
        emit pictureCame();
}
