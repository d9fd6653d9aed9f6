#pragma once

#include "core/analytics/action_log_controller.h"
#include "friends/dance/dance_popups.h"

// Tells the owner what the current robot has learned.
class FriendDanceNews : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendDanceLearnPopupController, m_friendDanceLearnPopupController)
    SCENE_REF(FriendDanceTutorialPopupController, m_friendDanceTutorialPopupController)

public:
    using From = ActionLogController::FRIEND_DANCE_FROM;

    // At each visit to the friends or the tricks. False when the introduction has failed.
    Task<bool> check(std::optional<bool> hasHomeArea, From from);
    // Once for each robot. It reads the profile unless it is told. False once the owner has heard of a failure.
    Task<bool> introduceDances(std::optional<bool> hasHomeArea, From from);
    // After a change of the home area. False, with no word to the owner, when the service couldn't be asked.
    Task<bool> announceLocalDance();
    static Task<> tellOfFailure();

private:
    // False once the owner has heard of a failure.
    Task<bool> announceNewStep(From from);
};
