#pragma once

#include "robot3d/fashion/fashion_data_manager.h"
#include "server/shop/shop_answers.h"

// Asks the shop what the owner has put on the robots.
class FeedSelfAccessoryManager : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    using Item = quorAPIResponse_PurchaseGetUsersUserItemListPurchase::Item;

    // Starts the fetch unless one runs. Either way it can be awaited; it ends once its error popups are closed.
    TaskHandle GetSelfAccessory();
    bool IsEnd() const { return !m_getSelfAccessory.isRunning(); }
    // From the last fetch that succeeded; none before the first.
    const std::optional<QList<Item>> &SelfAccessories() const { return m_items; }
    // Those of them that the current robot wears, as FashionDataManager::PutOn takes them.
    QList<FashionDataManager::WornItem> wornItems() const;

private:
    Task<> fetch();

    TaskHandle m_getSelfAccessory;
    std::optional<QList<Item>> m_items;
};
