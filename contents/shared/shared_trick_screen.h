/*
 * Declares the screen for a shared trick and the state that its steps pass on. The public methods
 * are its clicks, and the private tasks form two chains: showTrick on opening, and install with
 * its two helpers after a robot is chosen.
 */
#pragma once

#include "contents/cache/content_cache.h"
#include "contents/pages/content_popups.h"
#include "robot3d/chooser/robot_list.h"

// Where another owner's link leads: it shows the trick, and has one of the owner's robots learn it.
class quor_1062_install_shared_behavior_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(SharedTrickScreen)
    SCENE_REF(BackClosedPopup, hontaiListPopup)
    SCENE_REF(RobotList, robotList)
    SCENE_REF(BackClosedPopup, confirmPopup)
    VIEW_STATE(bool, showsInformation, false)
    VIEW_STATE(QString, pronunciation, {})
    VIEW_STATE(QString, description, {})
    VIEW_STATE(QString, icon, {})
    VIEW_STATE(QString, question, {})

public:
    // The id under which start sets the back key's action for this screen.
    static constexpr int MainMenuId = 1062001;

    Q_INVOKABLE void leave();
    Q_INVOKABLE void OnClick_BehaviorInfoOk();
    Q_INVOKABLE void OnClick_HontaiListItem(int index);
    Q_INVOKABLE void OnClick_ConfirmOk();

protected:
    void start() override;

private:
    Task<bool> showTrick(QString sharerCdid, QString cmid);
    void showInformation(int likeCount);
    Task<> install(QString cdid);
    Task<bool> permitAndDesire(QString cdid);
    Task<bool> waitForRobot(QString cdid);
    void GoToBehaviorScene(const QString &cdid);

    // Null until showTrick has loaded the content; the later steps dereference it without a check.
    ContentDetail DetailResponse;
    QList<RobotInfo> m_candidates;
    // A position in m_candidates. The starting 0 also serves an owner with a single robot, who
    // never picks a row.
    int SelectedIdx = 0;
};
