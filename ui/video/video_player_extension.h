#pragma once

#include "engine/scene/component.h"
#include "engine/video/video_player.h"

// A video as screens drive it: the TV's banners, and the live views of the robot's camera.
class IVideoPlayerExtension {
public:
    // A file's path or a stream's address. With `switch_bgm` the video's sound takes the place of the music.
    virtual void SetVideo(const QString &file_path, bool switch_bgm, bool auto_play) = 0;
    virtual QString Path() const = 0;
    virtual void EnableVolume(bool enable) = 0;
    virtual void Play() = 0;
    virtual void Pause() = 0;
    virtual void Stop() = 0;
    virtual void CloseMedia() = 0;

    virtual bool IsEnd() const = 0;
    virtual bool IsPrepared() const = 0;
    virtual bool IsPlayingWithRequest() const = 0;
    virtual bool IsPlaying() const = 0;
    virtual bool IsPausedWithRequest() const = 0;
    virtual bool IsPaused() const = 0;
    virtual qint64 GetTotalTimeMs() const = 0;
    virtual qint64 GetCurrentTimeMs() const = 0;
    virtual void SetCurrentTimeMs(qint64 ms) = 0;
    virtual float GetCurrentFrameRate() const = 0;

    virtual void SetOnEventRetry(std::function<void()> callback) = 0;
    // Is told whether the media will be opened again should the stall last.
    virtual void SetOnEventStalled(std::function<void(bool)> callback) = 0;
    virtual void SetOnEventError(std::function<void(int)> callback) = 0;

protected:
    ~IVideoPlayerExtension() = default;
};

// Turns commands into requests that are carried out as soon as the player can.
//
//     VideoPlayerExtensionStream { id: video }
//     VideoSurface { player: video.player }
class VideoPlayerExtensionStream : public Component, public IVideoPlayerExtension {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(VideoPlayer *, player, nullptr)

public:
    static constexpr float BGM_RATE = 0.6f;
    static constexpr double RETRY_DURATION_DEFAULT = 0.5;
    static constexpr double REWIND_SEC_MIN = 0.1;
    static constexpr qint64 REWIND_MS_MAX = 100;

    void SetVideo(const QString &file_path, bool switch_bgm, bool auto_play) override;
    QString Path() const override { return m_path; }
    void EnableVolume(bool enable) override;
    // From the start, when it is playing already or has ended.
    void Play() override;
    void Pause() override;
    // Rests on the first picture.
    void Rewind();
    void Stop() override;
    void CloseMedia() override;
    void Retry(bool auto_play) { SetVideo(Path(), m_switchBGM, auto_play); }

    bool IsEnd() const override { return !isStarting() && is(State::Finished); }
    bool IsPrepared() const override { return m_isPrepared; }
    bool IsPlayingWithRequest() const override { return isStarting() || (!m_reqStop && IsPlaying()); }
    bool IsPlaying() const override { return is(State::Playing); }
    bool IsPausedWithRequest() const override { return !isStarting() && IsPaused(); }
    bool IsPaused() const override { return is(State::Paused); }
    qint64 GetTotalTimeMs() const override { return m_player ? m_player->duration() : 0; }
    qint64 GetCurrentTimeMs() const override { return m_player ? m_player->position() : 0; }
    void SetCurrentTimeMs(qint64 ms) override;
    float GetCurrentFrameRate() const override { return m_player ? m_player->frameRate() : 0; }

    void SetOnEventRetry(std::function<void()> callback) override { m_OnEventRetry = std::move(callback); }
    void SetOnEventStalled(std::function<void(bool)> callback) override { m_OnEventStalled = std::move(callback); }
    void SetOnEventError(std::function<void(int)> callback) override { m_OnEventError = std::move(callback); }

protected:
    void update() override;
    void removed() override { CloseMedia(); }

private:
    using State = VideoPlayer::State;

    bool is(State state) const { return m_player && m_player->state() == state; }
    bool isStarting() const { return m_reqPlay || m_toPlay; }
    bool hasRewindSettled() const;
    void dropPlayer();
    void listen();
    void seekToStart();
    void forgetRewind();
    void giveMusicBack();
    void reportEvents();
    void watchStall();
    void carryOutStop();
    void carryOutPlay();
    void log(const QString &what) const;

    std::unique_ptr<VideoPlayer> m_player;
    QString m_path;
    std::function<void()> m_OnEventRetry;
    std::function<void(bool)> m_OnEventStalled;
    std::function<void(int)> m_OnEventError;
    std::optional<bool> m_unreportedStall;
    std::optional<int> m_unreportedError;
    std::optional<double> m_StalledTime, m_isRewindedTime;
    bool m_switchBGM = false, m_silencesMusic = false;
    bool m_reqPlay = false, m_toPlay = false, m_reqStop = false;
    bool m_isPrepared = false, m_isRewinding = false;
};

// A smaller face of the same player, for a video that loops.
class VideoPlayerExtensionTmp : public VideoPlayerExtensionStream {
    Q_OBJECT
    QML_ELEMENT

public:
    enum class PLAYER_TYPE { NONE, DEFAULT };

    using VideoPlayerExtensionStream::SetVideo;
    void SetVideo(const QString &file_path, bool auto_play, bool retry, PLAYER_TYPE type);
    void PlayVideo();
    void PauseVideo() { Pause(); }
    void StopVideo() { Rewind(); }
    static void SetBGM(bool on);

protected:
    void update() override;
};
