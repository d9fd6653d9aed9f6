#pragma once

#include "feeding/ar/marker_tracker.h"
#include "feeding/ar/simple_ar_view.h"
#include "feeding/guests/friend_mivo.h"
#include "feeding/scene/feed_part.h"
#include "shop/catalogue/feed_model.h"

// The meal in the owner's own room: on a printed marker where the phone can track one, and otherwise where the owner
// taps. See FeedArView.qml.
class FeedArMode : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimpleArViewController, view)
    // From the tap until the view has closed again.
    VIEW_STATE(bool, isInUse, false)

public:
    Q_INVOKABLE void OpenARMode();
    Q_INVOKABLE void CloseARMode();
    Q_INVOKABLE void TakeScreenshot();
    // Also ends a view that is still opening.
    void CloseARModeCore();

    // None while it isn't in sight, and once it is eaten up.
    QObject *foodInSight() const;

protected:
    void start() override;
    void update() override;

private:
    Task<> OpenARModeCoroutine();
    Task<bool> canTrack();
    SimpleArViewController::Food foodToPlace();
    void restoreScreen();
    void clearTrimmings();
    void makeFood(QObject *node, float friendTurn);
    void bringFriend();
    FeedModel *stagesOfFood() const;
    void ChangeARFeed(int modelIndex);
    void OnImageChanged(const MarkerTracker::Changes &changes);
    void UpdateForAR();
    float cardTurn() const;

    TaskHandle m_opening;
    QPointer<QObject> m_food, m_markerNode;
    QPointer<FeedFriendMivo> m_friend;
    std::optional<Marker> arTrackedImage;
    MarkerFollower m_follower;
};
