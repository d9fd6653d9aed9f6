/*
 * Holds which tab of the friends screen is current and reports each selection.
 */
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "friends/service/friend_calls.h"

class FriendTabs : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(int, current, Friend)

public:
    /* The values index the names in select(), so both must keep the same order. */
    enum Tab { Friend, Profile, Setting };
    Q_ENUM(Tab)

    void select(int tab)
    {
        constexpr const char *names[] = {"FriendSceneTabFriend", "FriendSceneTabProfile", "FriendSceneTabSetting"};
        quor_1072_friend_SM::reportView(names[tab]);
        current = tab;
    }
};
