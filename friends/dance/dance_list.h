#pragma once

#include "friends/panels/friend_panel.h"
#include "owner/robots/dance_progress.h"
#include "ui/lists/row_model.h"

// The practice log of the owner's robot, or the dances that a friend can perform. See FriendDanceList.qml.
class FriendDanceParamPopupController : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendPanel, panel)
    VIEW_ROWS(rows)
    VIEW_STATE(bool, isOwn, true)
    VIEW_STATE(bool, isEmpty, false)

public:
    using Progress = std::optional<DanceProgress::Progress>;

    // Without `progress` they ask for it. The handle ends when the list is filled, or has closed after a failure.
    TaskHandle ShowSelf(const QString &cdid, const Progress &progress = {}, bool forceSetup = true);
    TaskHandle ShowFriend(const QString &cdid, const QString &targetCdid, const Progress &progress = {},
                          bool forceSetup = true);
    void Hide();
    bool IsOpen() const { return panel->IsOpen(); }
    bool IsSetup() const { return m_isSetup; }

    // A dance that isn't begun keeps only the shape of its name.
    static QString masked(const QString &title);

private:
    Task<> show(QString cdid, QString targetCdid, Progress progress, bool forceSetup);
    void fill(const DanceProgress::Progress &events);

    bool m_isSetup = false;
};
