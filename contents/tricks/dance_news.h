#pragma once

#include "friends/dance/dance_popups.h"

// Tells the owner, once, what the robot has picked up of its friends' dances.
class DanceNews : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendDanceTutorialPopupController, tutorialPopup)
    SCENE_REF(FriendDanceLearnPopupController, learnPopup)

public:
    // False when the catalogue isn't to be built: after some failures, and when a popup has led elsewhere.
    Task<bool> tell();

private:
    Task<bool> introduceDances(QString cdid);
    Task<> announceProgress(QString cdid);
};
