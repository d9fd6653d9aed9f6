#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "friends/card/friend_profile_popup.h"

// Tells of one friend that came for a meal while the owner was away. Whatever fails, it then says nothing.
class FriendVisit : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_KPI, friendRewardPopupController)
    SCENE_REF(FriendProfilePopupManager, card)

public:
    // Chooses the friend for the selected robot, in place of any earlier choice.
    TaskHandle CheckFriendCoroutineForAPI();
    // Shows that friend, and ends when the popups have closed.
    Task<> CheckFriendCoroutineForProc();

    // The friends tutorial passes through home with a visit of its own.
    bool takePendingTutorial();
    Task<> showTutorial();

private:
    struct Visitor;

    Task<> chooseVisitor(QString cdid);
    Task<> celebrate();

    std::shared_ptr<const Visitor> m_visitor;
    TaskHandle m_choosing;
};
