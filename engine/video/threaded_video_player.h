#pragma once

#include "engine/video/video_player.h"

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
    bool hasPicture() const override { return m_picture.isValid(); }

private:
    void listen();
    void show(const QVideoFrame &picture);

    VideoDecoder *m_decoder; // Lives in the thread, and goes with it.
    QPointer<QVideoSink> m_sink;
    QVideoFrame m_picture;
};
