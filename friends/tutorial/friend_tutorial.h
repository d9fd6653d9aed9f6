#pragma once

#include "core/texts/text_manager.h"
#include "friends/lists/friend_lists.h"
#include "friends/lists/friend_tabs.h"
#include "friends/tutorial/friend_help.h"

#include <QQuickItem>

// The tutorial's steps on the friends screen. See FriendTutorialPopups.qml.
class FriendTutorial : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendLists, lists)
    SCENE_REF(FriendTabs, tabs)
    SCENE_REF(FriendHelp, help)
    SCENE_REF(FriendPanel, addFriendPage)
    SCENE_REF(SimplePopup_Manager, m_tutorialStartPopup)
    SCENE_REF(SimplePopup_Manager, m_tutorialSimplePopup)
    // What the cursor points at.
    SCENE_REF(QQuickItem, addFriendButton)
    SCENE_REF(QQuickItem, searchButton)
    SCENE_REF(QQuickItem, settingsTab)
    SCENE_REF(QQuickItem, robotLinkButton)
    VIEW_STATE(int, startPage, 1)
    VIEW_STATE(QString, m_tutorialSimpleText, {})
    VIEW_STATE(QString, m_tutorialSimpleYesText, {})
    VIEW_STATE(bool, offersLater, false)

public:
    // Takes the phase that another screen has handed on. True when a tutorial goes on, and the caches can carry it.
    static bool resume();
    // Begins it for a robot that hasn't finished it. False when the robot can't take part now, and the owner was told.
    static Task<bool> startIfDue();
    // Gets the robots, and puts the canned friends into the list. False once the owner has been told of a failure.
    Task<bool> prepare();
    // The popups and pointers of the present phase.
    Task<> lead();

private:
    Task<> leadToFirstFriend();
    Task<> leadHome();
    Task<> leadToRobotLink();
    Task<bool> readStartPages();
    Task<> tell(QString text, eStringID yesLabel = eStringID::QUOR_STR_BTN_GENERAL_OK);
    Task<> showHelp();
    void FinishTutorial();
};
