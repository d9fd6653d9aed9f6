#pragma once

#include "feeding/scene/feed_part.h"

// What lies over the room: which buttons are there, and the guide text that says what the owner is waiting for.
class FeedControls : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QString, mivoName, {})
    // All of the controls; the quick list and the camera view put them away.
    VIEW_STATE(bool, isNormalUIShown, true)
    VIEW_STATE(bool, isCommonUIShown, false)
    VIEW_STATE(bool, isEmptyDishUIShown, false)
    VIEW_STATE(bool, isFilledDishUIShown, false)
    VIEW_STATE(bool, isCancelShown, false)
    VIEW_STATE(bool, isDrink, false)
    VIEW_STATE(QString, guideText, {})
    VIEW_STATE(bool, isGuideShown, false)
    VIEW_STATE(bool, isGuideWinking, false)

public:
    // The cancel button and the guide text, by the state of the dish.
    void SetCommonUI();
    void SetActiveGuideText(bool flag, bool isWink = false);
    // "Waiting for ... to finish". It is shown only while the dish is being licked.
    void setWaitingFor(const QString &robotName);
    void SetActiveEatFinishWaitGuideText(bool flag);

    void showFilledDish();
    void OnVacantUIPre();
    void OnVacantUIPost();

    // The hints on the empty dish, until the first meal is over.
    void ShowTutorial();
    void HideTutorial(bool isFinish);

private:
    void hint(eStringID text);
};
