#pragma once

#include "server/download/download_confirm_progress.h"
#include "server/packages/release_scope.h"
#include "shop/cards/message_card_list.h"

// Downloads the parts of all message cards, once the owner has agreed. It shows no error of its own.
class LoadMessageCardAssetBundle : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(DownloadConfirmProgress, m_downloadConfirmProgress)

public:
    enum class LoadStatus { nothing, Loading, LoadError, Canceled, Successed };

    // What LoadAssetBundle() will load.
    Task<QStringList> listPackages();
    // When all is on the phone already, it succeeds without loading any of it.
    Task<LoadStatus> LoadAssetBundle();
    bool IsAssetBundleLoading() const { return m_loadStatus == LoadStatus::Loading; }
    LoadStatus GetStatus() const { return m_loadStatus; }

    std::optional<MessageCardList> messageCardList;
    std::optional<MessageCardPartList> messageCardDataList;

private:
    Task<bool> loadLists();
    Task<LoadStatus> load();

    quorAssetBundles::ReleaseScopeList m_scopes;
    LoadStatus m_loadStatus = LoadStatus::nothing;
};
