#pragma once

#include "friends/panels/friend_panel.h"
#include "ui/popups/simple_popup.h"

// The help's list of topics, from which the tutorial can be started again. See FriendHelpPages.qml.
class FriendHelp : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendPanel, m_helpListCanvas)
    SCENE_REF(SimplePopup_Manager, m_helpPopup)

public:
    TaskHandle ShowHelpList() { return m_helpListCanvas->Show(); }

    Q_INVOKABLE void OnClick_SettingTutorial();
    // The scene has put the topic's words into the popup. An empty `topic` isn't reported.
    Q_INVOKABLE void ShowHelp(const QString &topic);
    Q_INVOKABLE void OnClick_HelpListTutorial();
};
