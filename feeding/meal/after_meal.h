#pragma once

#include "engine3d/space/camera_3d.h"
#include "feeding/scene/feed_part.h"
#include "feeding/scene/feed_state.h"
#include "friends/card/friend_profile_popup.h"
#include "friends/dance/dance_gauge.h"
#include "friends/dance/dance_popups.h"

// What follows when the dish has become empty, in a fixed order: stamps, a dance, new friends, a top-up, presents.
// The next meal may begin meanwhile. The steps then go on, and leave the dish alone. Each waits for an owner who is at
// another page.
class AfterMeal : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Camera3D, default3DCamera)
    SCENE_REF(FriendDanceDemoUIController, friendDanceDemoUIController)
    SCENE_REF(FriendDanceLearnPopupController, friendDanceLearnPopupController)
    SCENE_REF(SimplePopup_Manager, friendRewardPopupController)
    SCENE_REF(FriendProfilePopupManager, friendProfilePopupManager)
    VIEW_STATE(bool, isGaugeShown, false)

public:
    // Food that was taken back only empties the dish.
    TaskHandle AfterVacant(bool isFinishEating, bool isTakenBack);
    bool isRunning() const { return m_steps.isRunning(); }

private:
    using Profile = AppSync::Friend::RobotFriendProfile;

    Task<> AfterVacantCoroutine(bool isFinishEating, std::optional<FeedState::Together> together, TaskHandle earlier);
    Task<> danceStep();
    Task<> danceTogether();
    Task<> showGauge(AppSync::Friend::AbilityContentProgress progress, std::optional<int> countBefore);
    Task<> SetDefault3DCameraFovCoroutine(float targetFov, double second);
    Task<bool> friendsStep(FeedState::Together together);
    Task<std::optional<Profile>> fetchProfile(QString cdid, bool isNear);
    Task<> welcomeNewFriend(Profile profile);
    Task<> tellOfOutage(eStringID text);
    void showEmptyDish(bool isFinishEating);

    TaskHandle m_steps, m_zoom;
};
