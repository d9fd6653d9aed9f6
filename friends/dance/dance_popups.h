#pragma once

#include "owner/robots/dance_progress.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/simple_popup.h"

// What the two popups about dances share: No and the back key close them, and Yes leads elsewhere.
class DancePopup : public PopupController {
    Q_OBJECT
    QML_ANONYMOUS

public:
    TaskHandle Hide() override;

protected:
    // The handle ends when the popup has closed again.
    TaskHandle open(Callback onYes);

private:
    std::optional<BackEntry> m_backEntry;
};

// Celebrates a step in a dance. See FriendDanceLearnPopup.qml.
class FriendDanceLearnPopupController : public DancePopup {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QString, textTitle, {})
    VIEW_STATE(QString, textDesc, {})
    VIEW_STATE(bool, isWhole, false)
    VIEW_STATE(bool, isCentred, true)

public:
    enum TYPE { TYPE_REGION, TYPE_FIRST, TYPE_MAX };

    // Without `cbYes`, Yes shows the dance among the robot's tricks. Await the handle to wait until it has closed.
    TaskHandle Show(TYPE type, const DanceProgress::Ability &learned, Callback cbYes = {});

private:
    using DancePopup::Show;
};

// Explains once for each robot that a home area brings a dance. See FriendDanceTutorialPopup.qml.
class FriendDanceTutorialPopupController : public DancePopup {
    Q_OBJECT
    QML_ELEMENT

public:
    static void SaveFriendDanceTutorialFlag(const QString &cdid, bool flag);
    static bool LoadFriendDanceTutorialFlag(const QString &cdid);

    // Await the handle to wait until it has closed.
    TaskHandle Show() override;
};
