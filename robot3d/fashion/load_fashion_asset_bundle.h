#pragma once

#include "robot3d/fashion/fashion_data_list.h"
#include "server/download/download_confirm_progress.h"
#include "server/packages/release_scope.h"

// Downloads every wearable ahead of time, once the owner has agreed. It shows no error of its own.
class LoadFashionAssetBundle : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(DownloadConfirmProgress, m_downloadConfirmProgress)

public:
    enum class LoadStatus { nothing, Loading, LoadError, Canceled, Successed };
    static constexpr int ASSETBUNDLE_DOWNLOAD_TIMEOUT_SEC = 60;

    std::optional<::FashionDataList> FashionDataList;
    std::optional<OZLEPurchaseItemDataList> PurchaseDataList;

    // What LoadAssetBundle() will load.
    Task<QStringList> listPackages();
    // When all is on the phone already, it succeeds without loading any of it. A second call awaits the first.
    Task<LoadStatus> LoadAssetBundle();
    bool IsAssetBundleLoading() const { return m_isAssetBundleLoading; }
    LoadStatus GetStatus() const { return m_loadStatus; }

private:
    Task<bool> loadMaster();
    Task<LoadStatus> download();
    QStringList modelPackages() const;
    QStringList iconPackages() const;
    void checkModels(const QStringList &packages) const;

    quorAssetBundles::ReleaseScopeList m_scopes;
    bool m_isAssetBundleLoading = false;
    int m_finishedRuns = 0;
    LoadStatus m_loadStatus = LoadStatus::nothing;
};
