#pragma once

#include "friends/icons/friend_icon_edit_popup.h"
#include "friends/icons/friend_icon_manager.h"

// The current robot's picture, as its friends see it too, and the way to change it.
class RobotPortrait : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendIconEditPopup, m_friendIconEditPopup)
    // That of its body colour, until its own is known.
    VIEW_STATE(QVariantMap, icon, {})

public:
    Q_INVOKABLE void OnClick_IconEdit();

protected:
    void start() override;

private:
    Task<> LoadIconCoroutine(bool isFront);
    Task<> edit();
    void show(const FriendIcon &known);

    FriendIcon m_known;
    // Of the last upload from this screen.
    QString m_IconPpid;
    TaskHandle m_requestIconCoroutine, m_editing;
};
