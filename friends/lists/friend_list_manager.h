#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "server/graphql/friend_records.h"
#include "ui/lists/row_model.h"

// The rows of a list of robots. It fetches their photos one at a time: first those in view, then outward from there.
// See FriendRows.qml.
class FriendListManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(int, minDisplayIdx, 0)
    SCENE_FIELD(int, maxDisplayIdx, 0)
    VIEW_ROWS(rows)

public:
    using Friend = AppSync::Friend::RobotFriend;

    // A list that only adds to the one that is shown leaves the view where it is.
    void Setup(const QList<Friend> &friendList);
    void Clear();
    void StopLoadingIconCoroutine() { m_loadIconCoroutine.stop(); }
    void startLoadingIcons();
    // Takes the marks for a new friend and a new meal away.
    void ReadNew(const QString &cdid);
    std::optional<Friend> find(const QString &cdid) const;

    Q_INVOKABLE void OnClick(int index);

signals:
    void tapped(const AppSync::Friend::RobotFriend &robot);

private:
    qsizetype indexOf(const QString &cdid) const;
    std::optional<int> nextWithoutIcon() const;
    Task<> loadIcons();

    QList<Friend> m_friends;
    QList<bool> m_isIconRequested;
    TaskHandle m_loadIconCoroutine;
};
