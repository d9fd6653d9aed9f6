#pragma once

#include "feeding/guests/friend_mivo.h"
#include "feeding/scene/feed_part.h"
#include "robot3d/camera/feed_mode_camera.h"

// The friend's robot in the kitchen: one at a time, however many were invited.
class FeedGuests : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QObject, friendTargetPoint)
    SCENE_REF(Camera3D, default3DCamera)
    SCENE_REF(quor_06_play::FeedModeCameraGestureController, feedModeCameraGesture)
    // What the camera goes by, and where that stands when it has two robots to show.
    SCENE_REF(QObject, lookout)
    SCENE_REF(QObject, sharedLookout)

public:
    // Once it is known who eats along. One that is there already sits down again.
    void DispFriend3DMivo();
    // It turns round, walks out and is gone.
    void HideFriend3DMivo();
    // For the robots of the camera view too.
    void StartEat();
    void endEating();
    void SetCameraWithFriend();

    // None when the friend is near, and so in the camera's picture itself.
    bool IsFriendMivoARDisp() const;
    FeedFriendMivo::Visit visitFrom(QVector3D startOffset) const;

    // None once it is on its way out.
    FeedFriendMivo *guestAtDish() const { return m_leaving.isRunning() ? nullptr : friend3DMivo.data(); }

    QPointer<FeedFriendMivo> friend3DMivo;

protected:
    void update() override;

private:
    struct Viewpoint {
        QVector3D lookout, offset;
    };

    bool IsFriendMivo3DDisp() const;
    Viewpoint viewpoint() const;
    void glideTo(Viewpoint to);
    Task<> glide(Viewpoint from, Viewpoint to);
    Task<> walkOut();
    void remove();

    std::optional<Viewpoint> m_viewpointAlone; // As it was before the first guest came.
    TaskHandle m_leaving, m_glide;
};
