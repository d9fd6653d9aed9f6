#pragma once

#include "feeding/scene/feed_part.h"

// While the dish is being licked: the robot eats, the food shrinks, and the screen waits for the real robot to finish.
class FeedMeal : public FeedPart {
    Q_OBJECT
    QML_ELEMENT

public:
    // Ends when the robot on the screen has eaten.
    TaskHandle begin();
    // Finds out who eats along.
    Task<> gatherFriends();
    // A friend beside the robot must have finished too. This starts the wait, at whose end the record is applied again.
    bool waitsForNearFriend();
    void ProcFinishEating();
    // Stops all of the meal, and takes its popups away.
    void ClearLickedCoroutine();
    bool isEating() const { return m_stages.isRunning(); }

    // When the food goes from each of its stages to the next.
    static QList<double> GetFeedARModelStepTimeListByTime(double timeMax, double startOfs, double endOfs, int stages);

    bool isEatFinish = false;   // The robot on the screen has eaten.
    bool isEatFinishAR = false; // The last stage has gone.
    int feedModelNowIndex = 0;
    double feedARModelStepTimer = 0;

signals:
    void stageChanged(int modelIndex);

protected:
    void update() override;

private:
    Task<> LickedCoroutine();
    Task<> FeedAnimationCoroutine();
    Task<> FeedARModelEatingCoroutine();
    Task<> ShowLickedNotFinishErrorCoroutine();
    Task<> IsEatFinishTimeoutCoroutine();
    Task<> OnVacantForEatEndWithNearFriend();
    Task<> askUntilFriendHasEaten();

    QString m_lickedItemId;
    double m_eatFinishTime = 0;
    double m_updatedAtForEatFinish = 0;
    bool m_isShowLickedNotFinishError = false;
    bool m_hasWaitedForNearFriend = false;
    TaskHandle m_licked, m_stages, m_notFinishWatch, m_eatFinishTimeout, m_nearFriendWait, m_nearFriendQuestions;
};
