#pragma once

#include "server/download/download_confirm_progress.h"
#include "shop/catalogue/feed_data_manager.h"
#include "shop/catalogue/feed_icons.h"

// A screen's own copy of the food catalogue, with the packages that it names. They stay until its scene ends.
class FeedCatalogue : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(DownloadConfirmProgress, m_downloadConfirmProgress)
    SCENE_OPTIONAL_REF(OZLEFeedDataManager, m_feedDataManager)

public:
    // What LoadAssetBundle() will load.
    Task<QStringList> listPackages();
    // Asks before a download. False when the owner should hear that something is missing: what was declined isn't.
    Task<bool> LoadAssetBundle();
    void release();

    FeedUtility::FeedList FeedDataList;
    FeedUtility::ProductList PurchaseDataList;
    FeedUtility::CurrencyList PurchaseCurrencyDataList;
    // The owner refused the last download, or stopped it.
    bool isDeclined = false;
    // The lists have come, and name nothing that a loaded package lacks.
    bool isSound = false;
    bool hasAllItems = false;

private:
    Task<bool> loadLists();

    quorAssetBundles::ReleaseScopeList m_scopes;
};
