#pragma once

#include "engine/scene/component.h"
#include "engine/video/video_player.h"

namespace quor_06_play {

// A film on the room's TV. See TVMovie.qml.
class TVMovie : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(TVMoviePlayer)
    SCENE_FIELD(QString, videoClipUs, {})
    SCENE_FIELD(QString, videoClipJp, {})
    SCENE_FIELD(float, volumeUs, 1)
    SCENE_FIELD(float, volumeJp, 1)
    SCENE_REF(QObject, frameObject)
    VIEW_STATE(VideoPlayer *, player, nullptr)

public:
    enum class State { Init, Playing, Pause };

    State state = State::Init;

    Task<> PlayStart();
    void Pause();
    void Resume();

private:
    std::unique_ptr<VideoPlayer> m_player;
};

// On something that an event shows on the TV, for good or while its animation calls these.
class TVDisplayCommon : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Type type MEMBER type)

public:
    enum Type : int { PermanentDisp, TemporaryDisp };
    Q_ENUM(Type)

    Type type = PermanentDisp;

    Q_INVOKABLE void TVMoviePause();
    Q_INVOKABLE void TVMovieResume();

protected:
    void start() override;
};

} // namespace quor_06_play
