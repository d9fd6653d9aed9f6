#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "server/graphql/friend_records.h"

// One robot's card: its words at once, and the best photo there is so far.
class FriendProfileContent : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QVariantMap, words, {})
    VIEW_STATE(QVariantMap, icon, {})

public:
    void Setup(const AppSync::Friend::RobotFriendProfile &profile);

signals:
    // The scene scrolls back to the top.
    void filled();

protected:
    void awake() override;

private:
    QString m_cdid;
    bool m_hasFullSize = false;
    TaskHandle m_fullSizeLoad;
};
