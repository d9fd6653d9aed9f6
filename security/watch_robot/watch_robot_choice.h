#pragma once

#include "robot3d/chooser/robot_list.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/simple_popup.h"

// Where the security partner's link lands: the owner picks the robot to drive, unless there is only one.
class quor_1066_select_brovan_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1066SelectBrovanSM)
    SCENE_REF(RobotList, list)
    SCENE_REF(SimplePopup_Manager, confirmPopup)
    VIEW_STATE(QString, chosenName, {})

public:
    static constexpr int MainMenuId = 1066001, ContentConfirmMenuId = 1066003;

    Q_INVOKABLE void OnClick_HontaiListItem(int index) { run(confirm(m_candidates.value(index))); }
    Q_INVOKABLE void GoToHomeScene();

protected:
    void start() override;

private:
    Task<> confirm(RobotInfo robot);
    Task<> checkAndGo(QString cdid);

    QList<RobotInfo> m_candidates;
    std::optional<BackEntry> m_backEntry;
};
