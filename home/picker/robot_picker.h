#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "home/news/news_manager.h"
#include "robot3d/chooser/robot_list.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/simple_popup.h"

// The popup with the current robot and, youngest first, the owner's other robots that are set up.
class RobotPicker : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, popup)
    SCENE_REF(quor_1032_hontai_scroll_Item, currentRobot)
    SCENE_REF(RobotList, otherRobots)
    SCENE_REF(quor_1009_news_NewsManager, m_NewsManager)

public:
    Q_INVOKABLE void ShowHontaiChangePopup();
    Q_INVOKABLE void HideHontaiChangePopup() { hide(); }
    TaskHandle hide();
    Q_INVOKABLE void onClick_HontaiChangeItem(int id);

signals:
    // The popup stays until it is hidden.
    void picked(const QString &cdid);

private:
    void HontaiChangePopupSetup();
    Task<> SetupHontaiChangePopup_Personality();

    TaskHandle HontaiChangePopupCoroutine_SetupPersonarty;
    std::optional<BackEntry> m_backEntry;
};
