#pragma once

#include <QObject>
#include <QUrl>
#include <QtQml/qqmlregistration.h>

#include <functional>
#include <memory>

// Plays one file or live stream, which a VideoSurface shows. No command waits: its effect is reported later.
// Deleting the player closes the media.
class VideoPlayer : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Players come from VideoPlayers")
    Q_PROPERTY(bool hasPicture READ hasPicture NOTIFY pictureCame)

public:
    // A stall is part of Playing.
    enum class State { Opening, Paused, Playing, Finished, Failed };

    virtual void play() = 0;
    virtual void pause() = 0;
    // A finished video rests paused at the new place.
    virtual void seek(qint64 milliseconds) = 0;
    virtual void setVolume(float volume) = 0;
    // Where the pictures go: a QVideoSink.
    Q_INVOKABLE virtual void showOn(QObject *) {}

    State state() const { return m_state; }
    // That of a live stream moves in every frame for as long as pictures come, and jumps at once with a seek.
    virtual qint64 position() const { return m_position; }
    qint64 duration() const { return m_duration; } // 0 for a live stream.
    float frameRate() const { return m_frameRate; }
    bool hasSound() const { return m_hasSound; } // Known once it is ready.
    virtual bool hasPicture() const { return false; }

signals:
    void readyToPlay();
    void failed(int code); // Once, and the player is of no more use.
    void stalled();
    void unstalled();
    void finishedSeeking();
    void pictureCame();

protected:
    State m_state = State::Opening;
    qint64 m_position = 0;
    qint64 m_duration = 0;
    float m_frameRate = 0;
    bool m_hasSound = false;
};

// Where every player of the run comes from: shared<VideoPlayers>().
class VideoPlayers {
public:
    using Maker = std::function<std::unique_ptr<VideoPlayer>(const QUrl &)>;

    std::unique_ptr<VideoPlayer> open(const QUrl &address);
    // Oldest first.
    QList<VideoPlayer *> openPlayers() const { return m_open; }
    // Puts doubles in the place of real players; an empty maker brings those back.
    void setMaker(Maker maker) { m_maker = std::move(maker); }

private:
    Maker m_maker;
    QList<VideoPlayer *> m_open;
    QObject m_threads; // Owns the threads of players that are still closing.
};
