/*
 * Pairs the buttons that ask with those that confirm: the first click leads to a popup, and its
 * Yes click starts the coroutine that does the work. The view states hold the popups' texts and
 * are filled before the popup is shown.
 */
#pragma once

#include "contents/pages/content_popups.h"
#include "contents/tricks/tricks_screen.h"

// Makes the trick whose page is open public or private again, and posts its link.
class TrickSharing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_1044_content_behavior_SceneManager, manage)
    SCENE_REF(BackClosedPopup, m_ShareConfirmPopup)
    SCENE_REF(BackClosedPopup, m_ShareStopConfirmPopup)
    SCENE_REF(BackClosedPopup, m_SharePostPopup)
    SCENE_REF(SimplePopup_Manager, m_MessagePopup)
    VIEW_STATE(QString, statusText, {})
    VIEW_STATE(QString, postText, {})
    VIEW_STATE(QString, messageText, {})

public:
    Q_INVOKABLE void onClick_shareStart() { run(askToShare()); }
    Q_INVOKABLE void onClick_shareConfirmYes() { run(startSharing()); }
    // Needs no firmware check, unlike going public.
    Q_INVOKABLE void onClick_shareStop() { m_ShareStopConfirmPopup->ShowPopup(); }
    Q_INVOKABLE void onClick_shareStopConfirmYes() { run(stopSharing()); }
    // The empty link makes the coroutine ask for the current one.
    Q_INVOKABLE void onClick_sharePost() { run(ShowSharePostCoroutine(false, {})); }
    Q_INVOKABLE void onClick_sharePostYes();
    Q_INVOKABLE void onClick_sharePostCopy();

private:
    Task<> askToShare();
    Task<> startSharing();
    Task<> stopSharing();
    Task<ApiProc> share();
    Task<std::optional<QString>> requestLink();
    Task<> reopenAs(ContentCategory category);
    // Takes the link by value, so that the coroutine has its own copy across its waits.
    Task<> ShowSharePostCoroutine(bool fromStartSharing, QString sharedLink);
    Task<> ShowMessagePopupCoroutine(eStringID message);
};
