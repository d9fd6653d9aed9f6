#pragma once

#include "contents/pages/content_popups.h"
#include "contents/tricks/tricks_screen.h"

// Has the robot learn, forget or perform the trick whose page is open.
class TrickActions : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_1044_content_behavior_SceneManager, manage)
    // The questions before learning and before forgetting.
    SCENE_REF(BackClosedPopup, popup)
    SCENE_REF(BackClosedPopup, forget_popup)
    // What the robot has learnt at home can't be had again.
    VIEW_STATE(bool, forgetsForGood, false)

public:
    static constexpr double CONST_INSTALL_TIME_OUT = 60;

    Q_INVOKABLE void BehaviorDetail_btn_Remember_Start()
    {
        run(BehaviorDetail_btn_Remember(manage->m_SelectedBehavior));
    }
    Q_INVOKABLE void BehaviorDetail_btn_Forget_Popup();
    Q_INVOKABLE void BehaviorDetail_btn_Forget_Start()
    {
        run(BehaviorDetail_btn_Forget(manage->m_SelectedBehavior->cmid));
    }
    Q_INVOKABLE void BehaviorDetail_btn_Run_Start() { run(BehaviorDetail_btn_Run(manage->m_SelectedBehavior)); }

    // No button opens this question: teaching starts at once.
    void OpenPopup();
    Q_INVOKABLE void onClick_PopupOk(bool neverAgain);

    // The owner's robots; nothing once the processor has told of a failure.
    static Task<std::optional<QList<get_users_robots_Data_response>>> GetUsersRobots();

private:
    Task<> BehaviorDetail_btn_Remember(Trick trick);
    Task<> BehaviorDetail_btn_Forget(QString cmid);
    static Task<> BehaviorDetail_btn_Run(Trick trick);
    static Task<bool> InstalleWait_Proc(QString cmid);
    static Task<> UnInstalleWait_Proc(QString cmid);
};
