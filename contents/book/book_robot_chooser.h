#pragma once

#include "robot3d/chooser/robot_list.h"

// Finds the robot that will read, and makes it the current one. With only one there is nothing to choose.
class quor_1076_robot_select_popup_controller : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1076RobotSelectPopupController)
    SCENE_REF(RobotList, list)
    VIEW_STATE(bool, isShown, false)

public:
    static constexpr int MainMenuId = 1076001;

    // False when the screen is being left instead.
    Task<bool> chooseReader();

    Q_INVOKABLE void OnClick_HontaiListItem(int id) { m_selectedIdx = id; }
    // Gives the book up.
    Q_INVOKABLE void GoToHomeScene();

protected:
    void start() override;

private:
    enum class Fitness { Available, Unavailable, GoesToUpdate };

    static Task<Fitness> CheckRobotAvailable(QString cdid);

    int m_selectedIdx = -1;
};
