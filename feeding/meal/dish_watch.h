#pragma once

#include "feeding/scene/feed_part.h"
#include "feeding/scene/feed_state.h"

// Keeps the screen's dish record current: live where it can, by asking where it can't. Only a newer record counts.
class DishWatch : public FeedPart {
    Q_OBJECT
    QML_ELEMENT

public:
    // Both try for 20 seconds. A record from either of them ends the first.
    Task<bool> InitRefreshDishdataCoroutine();
    Task<bool> SubscribeUpdatedDishData();
    void Unsubscribe();
    void ChangeNetworkHandler(bool isConnected);

    // True when it brought a newer record, which has then been applied.
    Task<bool> RefreshDishdataCoroutine(bool isShowLoadingIcon);
    void refresh(bool isShowLoadingIcon) { m_refresh = run(RefreshDishdataCoroutine(isShowLoadingIcon)); }
    bool isRefreshing() const { return m_refresh.isRunning(); }
    // What a live message and the answer to a refresh both go through.
    bool accept(const std::optional<FeedState::DishRecord> &record);
    double latestUpdatedAt() const { return m_latestUpdatedAt; }

    // Each asks the shop only when the screen doesn't know.
    Task<> UpdatePutItemInfo(bool isShowLoadingIcon);
    Task<> UpdateTogetherInfo(bool isShowLoadingIcon);

    bool isIgnoreRefreshAndUpdateDishData = false;

protected:
    void update() override;
    void suspended(bool inBackground) override;

private:
    static constexpr double POLLING_REFRESH_DISH_INTERVAL_SEC = 30;
    static constexpr double SUBSCRIPTION_FAILED_POLLING_REFRESH_DISH_INTERVAL_SEC = 5;

    void SubscribeResultHandler(const QString &message);
    void catchUp();
    bool isLive() const;
    bool IsNeedPollingRefreshDishData() const;
    double pollingInterval() const;
    Task<> poll();
    Task<> fetchPutItem(bool isShowLoadingIcon, bool explainsFailure);
    Task<> askAgainForPutItem();

    double m_latestUpdatedAt = 0;
    QString m_lastPurchaseId;
    bool m_isSubscriptionConnectSuccess = false;
    bool m_hasGap = false;       // Messages may have been missed, and no refresh has been answered since.
    bool m_isPutItemDue = false; // The shop couldn't say how the food was given.
    double m_pollingTimer = POLLING_REFRESH_DISH_INTERVAL_SEC;
    TaskHandle m_poll, m_refresh, m_putItemFetch;
};
