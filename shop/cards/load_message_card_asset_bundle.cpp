/*
 * Fetches the lists of message cards, gathers the packages that their parts name, and downloads
 * these after asking the owner. LoadAssetBundle() wraps load() and records the status before and
 * after it, so that IsAssetBundleLoading() holds during every wait. The lists stay in public
 * members for others to read.
 */
#include "shop/cards/load_message_card_asset_bundle.h"

#include "server/download/package_download.h"

using namespace quorAssetBundles;

namespace {

constexpr auto directory = ServerDirectory::messagecards;

} // namespace

Task<LoadMessageCardAssetBundle::LoadStatus> LoadMessageCardAssetBundle::LoadAssetBundle()
{
    m_loadStatus = LoadStatus::Loading;
    m_loadStatus = co_await load();
    co_return m_loadStatus;
}

Task<bool> LoadMessageCardAssetBundle::loadLists()
{
    const Package data =
        co_await AssetBundleLoader::Instance().LoadDataPackage(directory, MessageCardPackage::name, m_scopes, 60);
    if (!data)
        co_return false;
    messageCardList = data->LoadAsset<MessageCardList>(MessageCardPackage::cardList);
    messageCardDataList = data->LoadAsset<MessageCardPartList>(MessageCardPackage::partList);
    co_return true;
}

Task<QStringList> LoadMessageCardAssetBundle::listPackages()
{
    co_await loadLists();
    QStringList parts;
    for (const auto &part : messageCardDataList.value_or(MessageCardPartList()).datas) {
        // A part without a package name has nothing to download.
        if (!part.assetBundleName.isEmpty())
            parts.append(part.assetBundleName);
    }
    co_return parts;
}

Task<LoadMessageCardAssetBundle::LoadStatus> LoadMessageCardAssetBundle::load()
{
    const QStringList parts = co_await listPackages();
    // listPackages() gives an empty list both when there are no parts and when the lists failed to
    // load; only this member tells the two apart.
    if (!messageCardDataList)
        co_return LoadStatus::LoadError;
    PackageDownload download(m_downloadConfirmProgress, directory, m_scopes);
    // Stays empty when no download was needed, which then counts as success.
    QStringList missing;
    if (co_await download.ask(parts) == PackageDownload::ConfirmStatus::ConfirmDownload)
        missing = co_await download.load(parts);
    if (download.isDeclined())
        co_return LoadStatus::Canceled;
    co_return missing.isEmpty() ? LoadStatus::Successed : LoadStatus::LoadError;
}

#include "moc_load_message_card_asset_bundle.cpp"
