#pragma once

#include "feeding/guests/friend_mivo.h"
#include "feeding/scene/feed_part.h"
#include "robot3d/camera/feed_mode_camera.h"

// The friend's robot in the kitchen: one at a time, however many were invited.
class FeedGuests : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QObject, friendTargetPoint)
    SCENE_REF(quor_06_play::FeedModeCameraGestureController, feedModeCameraGesture)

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

    QPointer<FeedFriendMivo> friend3DMivo;

protected:
    void update() override;

private:
    bool IsFriendMivo3DDisp() const;
    Task<> walkOut();
    void remove();

    TaskHandle m_leaving;
};
