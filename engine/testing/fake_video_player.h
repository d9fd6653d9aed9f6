/*
 * Imitates playback as a state machine driven by the world's fixed steps. Calls such as play() and
 * seek() mostly leave a request, which pass() carries out in the next step that isn't stalled. A
 * recorded video adds up the time of the steps, while a live one derives its position from the app
 * clock since m_liveSince.
 */
#pragma once

#include "engine/scene/world.h"
#include "engine/video/video_player.h"

#include <QFile>

// The player of every test: a video without pictures that lasts five seconds of the test's clock.
// A file that is missing or begins with "broken" can't be played. A playlist is live, and never ends. "silent.mp4" has
// no sound.
class FakeVideoPlayer final : public VideoPlayer {
public:
    static void install()
    {
        shared<VideoPlayers>().setMaker([](const QUrl &address) { return std::make_unique<FakeVideoPlayer>(address); });
    }
    static FakeVideoPlayer *newest()
    {
        const QList<VideoPlayer *> open = shared<VideoPlayers>().openPlayers();
        // Null when no player is open, or when the last one is of another type.
        return open.isEmpty() ? nullptr : dynamic_cast<FakeVideoPlayer *>(open.last());
    }

    explicit FakeVideoPlayer(QUrl address) : address(std::move(address))
    {
        connect(&world(), &World::fixedStepped, this, &FakeVideoPlayer::pass);
    }

    void play() override { m_wantsToPlay = true; }
    void pause() override
    {
        m_wantsToPlay = false;
        if (m_state == State::Playing)
            m_state = State::Paused;
    }
    void seek(qint64 milliseconds) override
    {
        // Shifts the base so that position() gives the target even while live time runs. With a
        // base of 4000 and 2 s elapsed, seek(5000) makes the base 3000.
        m_position += milliseconds - position();
        m_isSeeking = true;
        if (m_state == State::Finished)
            m_state = State::Paused;
    }
    qint64 position() const override
    {
        return m_position + (m_liveSince ? qRound64((world().clock().now() - *m_liveSince) * 1000) : 0);
    }
    void setVolume(float value) override { volume = value; }

    // While stalled it neither opens, starts nor moves.
    void setStalled(bool isStalled)
    {
        m_isStalled = isStalled;
        if (isLive() && m_state == State::Playing)
            runLive(!isStalled);
        emit isStalled ? stalled() : unstalled();
    }

    const QUrl address;
    float volume = 1;
    float picturesASecond = 30;

private:
    bool isLive() const { return address.path().endsWith(".m3u8"); }
    void runLive(bool runs)
    {
        // Must come before m_liveSince changes: it banks the time elapsed so far, which a stall
        // would otherwise lose.
        m_position = position();
        m_liveSince = runs ? std::optional(world().clock().now()) : std::nullopt;
        m_frameRate = runs ? picturesASecond : 0;
    }

    void pass(double seconds)
    {
        if (m_isStalled || m_state == State::Failed)
            return;
        // Opening uses up a whole step, so a play() called before it takes effect in the step
        // after.
        if (m_state == State::Opening)
            return finishOpening();
        if (std::exchange(m_isSeeking, false))
            emit finishedSeeking();
        if (std::exchange(m_wantsToPlay, false))
            m_state = State::Playing;
        m_frameRate = m_state == State::Playing ? picturesASecond : 0;
        if (isLive() && m_state == State::Playing && !m_liveSince)
            runLive(true);
        if (m_state != State::Playing || isLive())
            return;
        // The clamp lets the equality below hold at the end: a step of a sixtieth adds 17 ms, and
        // 4998 becomes 5000, not 5015.
        m_position = std::min(m_position + qRound64(seconds * 1000), m_duration);
        if (m_position == m_duration)
            m_state = State::Finished;
    }

    void finishOpening()
    {
        QFile file(address.toLocalFile());
        if (address.isLocalFile() && (!file.open(QIODevice::ReadOnly) || file.read(6) == "broken")) {
            m_state = State::Failed;
            emit failed(1);
            return;
        }
        m_state = State::Paused;
        m_duration = isLive() ? 0 : 5000;
        m_hasSound = address.fileName() != "silent.mp4";
        // A recorded video keeps a position that was sought before it opened.
        m_position = isLive() ? 4000 : m_position;
        // Emitted last, so that a slot finds the state, duration and sound already set.
        emit readyToPlay();
    }

    std::optional<double> m_liveSince;
    bool m_wantsToPlay = false, m_isSeeking = false, m_isStalled = false;
};
