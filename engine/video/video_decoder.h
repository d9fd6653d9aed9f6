/*
 * Wraps a QMediaPlayer and turns its signals into the states and reports of a player. Everything
 * but the construction runs in the decoder's thread, reached by queued calls.
 */
#pragma once

#include "engine/video/video_player.h"

#include <QElapsedTimer>
#include <QMediaPlayer>
#include <QVideoFrame>

// The half of a ThreadedVideoPlayer that lives in its thread. It goes by real time, as the pictures do.
class VideoDecoder : public QObject {
    Q_OBJECT

public:
    using State = VideoPlayer::State;

    ~VideoDecoder() override;

    // Must come before any other command: it makes m_media, which setVolume() uses unchecked.
    void open(const QUrl &address);
    void play();
    void pause();
    void seek(qint64 milliseconds);
    void setVolume(float volume);

signals:
    void stateChanged(VideoPlayer::State state);
    void positionChanged(qint64 milliseconds);
    void durationChanged(qint64 milliseconds);
    void frameRateChanged(float picturesPerSecond);
    void soundChanged(bool hasSound);
    void pictureDecoded(const QVideoFrame &picture);
    void readyToPlay();
    // The code is a QMediaPlayer::Error. The state turns Failed first, and play() and seek() then
    // do nothing.
    void failed(int code);
    void stalled();
    void unstalled();
    void finishedSeeking();

private:
    bool isReady() const { return m_state != State::Opening && m_state != State::Failed; }
    void setState(State state);
    void setStalled(bool isStalled);
    void follow(QMediaPlayer::MediaStatus status);
    void fail(QMediaPlayer::Error error);
    void take(const QVideoFrame &picture);
    void watchForStalls();

    QMediaPlayer *m_media = nullptr;
    State m_state = State::Opening;
    bool m_isStalled = false;
    int m_picturesThisSecond = 0;
    // m_sinceRecovery is valid only from the first picture that comes during a stall until the
    // stall ends.
    QElapsedTimer m_sincePicture, m_sinceStart, m_sinceRecovery;
};
