#pragma once

#include "engine/video/video_player.h"

#include <QElapsedTimer>
#include <QPointer>
#include <QVideoFrame>
#include <QVideoSink>

class VideoDecoder;

// The real player. Qt's own can block for seconds when it opens or closes, so it works in a thread of its own.
class ThreadedVideoPlayer final : public VideoPlayer {
public:
    // The thread outlives the player until the media is closed; `threadOwner` waits for it at the latest.
    ThreadedVideoPlayer(const QUrl &address, QObject &threadOwner);
    ~ThreadedVideoPlayer() override;

    void play() override;
    void pause() override;
    void seek(qint64 milliseconds) override;
    void setVolume(float volume) override;
    void showOn(QObject *sink) override;
    qint64 position() const override;
    bool hasPicture() const override { return m_picture.isValid(); }

private:
    bool isLive() const { return m_duration <= 0 && hasPicture(); }
    double millisecondsSincePicture() const;
    void listen();
    void show(const QVideoFrame &picture);

    VideoDecoder *m_decoder; // Lives in the thread, and goes with it.
    QPointer<QVideoSink> m_sink;
    QVideoFrame m_picture;
    // Qt reports a position only ten times a second, which would look like a stall in most frames.
    double m_livePosition = 0; // At the last picture.
    QElapsedTimer m_sincePicture;
};
