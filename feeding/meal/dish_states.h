#pragma once

#include "feeding/scene/feed_part.h"
#include "feeding/scene/feed_state.h"

// Turns the dish record into what the screen shows, watches over a robot that doesn't come, and takes food back.
class DishStates : public FeedPart {
    Q_OBJECT
    QML_ELEMENT

public:
    enum class ErrorType {
        OCCUPIED_TO_TARGETED,
        LICKED_NOT_FINISH_APP_TIMEOUT,
        LICKED_NOT_FINISH_DISHDATA_TIMEOUT,
        MSG_SELECT_NO_FOOD,
    };

    // A record of the state that the dish is in already changes nothing.
    void ApplyNowDishData();
    // Also waits for the meal, or the after-meal steps, that the record began.
    Task<> ApplyNowDishDataCoroutine();
    // For a meal whose end was missed: nothing of it is left, and the next record finds the dish unknown.
    void forgetMeal();
    void SetReturnToOccupiedFutureAt(const FeedState::DishRecord &record);
    Task<> ShowErrorPopupCoroutine(ErrorType type);

    Q_INVOKABLE void CancelFeed();

protected:
    void update() override;

private:
    void OnVacant();
    void OnOccupied();
    void OnTargeted();
    void OnLicked();
    void enter(FeedState::DishState state);
    void awaitRobot();
    bool IsReturnToOccupied(const FeedState::DishRecord &record) const;
    Task<> CancelFeedCoreCoroutine();
    Task<bool> askToCancel();
    Task<> CancelFeedCoroutine(bool tellsFailure);

    std::optional<double> m_returnToOccupiedFutureAt;
    std::optional<double> m_patience; // The seconds that the robot still has to find the food.
    bool m_isCancelling = false;
    TaskHandle m_stateTask, m_cancel;
};
