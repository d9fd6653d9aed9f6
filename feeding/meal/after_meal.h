#pragma once

#include "feeding/scene/feed_part.h"
#include "feeding/scene/feed_state.h"

// What follows when the dish has become empty, in a fixed order: stamps, a dance, new friends, a top-up, presents.
// The next meal may begin meanwhile. The steps then go on, and leave the dish alone.
class AfterMeal : public FeedPart {
    Q_OBJECT
    QML_ELEMENT

public:
    // Food that was taken back only empties the dish.
    TaskHandle AfterVacant(bool isFinishEating, bool isTakenBack);

private:
    Task<> AfterVacantCoroutine(bool isFinishEating, std::optional<FeedState::Together> together, TaskHandle earlier);
    void showEmptyDish();

    TaskHandle m_steps;
};
