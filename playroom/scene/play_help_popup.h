#pragma once

#include "playroom/treasurehunt/treasure_hunt_controller.h"

namespace quor_06_play {

// A help of one page, which the back key closes.
class HelpPopup : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, popupManager)

public:
    static constexpr int ScreenId_HelpPopup = 1006001;

    Q_INVOKABLE virtual void Show();
    Q_INVOKABLE void Hide();
};

// How to play and, where there is a treasure hunt, a second page on how it stands today.
class PlayHelpPopup : public quor_06_play::HelpPopup {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(GameTreasureHuntController, gameTreasureHuntController)
    VIEW_STATE(bool, hasPages, false)
    VIEW_STATE(int, currentPageIndex, 0)
    VIEW_STATE(QString, todaysStatusText, {})
    VIEW_STATE(bool, hasHuntFailed, false)

public:
    void Show() override;
    Q_INVOKABLE void OnClickBack() { openPage(0); }
    Q_INVOKABLE void OnClickNext();

private:
    void openPage(int index);
};

} // namespace quor_06_play
