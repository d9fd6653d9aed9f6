/*
 * Loads the list of variant names once and looks up the name that goes with a meal. LoadMaster()
 * has to have succeeded before GetVariableFoodName() finds anything; until then it gives a null
 * text, as it does for a model that the list lacks.
 */
#include "shop/catalogue/feed_data_manager.h"

#include "core/texts/text_manager.h"
#include "server/packages/asset_bundle_loader.h"
#include "shop/catalogue/feed_options.h"

#include <QScopedValueRollback>

using namespace quorAssetBundles;

Task<bool> OZLEFeedDataManager::LoadMaster()
{
    if (m_isLoadingMaster)
        co_return false;
    if (IsLoadedMaster())
        co_return true;
    // Resets the flag on every way out, even if the coroutine is destroyed while it waits, so a
    // load that failed can be tried again.
    const QScopedValueRollback loading(m_isLoadingMaster, true);
    if (const Package data = co_await AssetBundleLoader::Instance().LoadDataPackage(
            ServerDirectory::purchase_divided, FEED_DATA_ASSET_BUNDLE_NAME, m_scopes, 30))
        m_foodDataList = data->LoadAsset<OZLEFeedModelNameList>("OZLEFeedModelNameList");
    co_return IsLoadedMaster();
}

QString OZLEFeedDataManager::GetVariableFoodModelName(const QString &feedOpt)
{
    const auto options = FeedUtility::DishDataResponseFeedOpt::read(feedOpt);
    const bool isRemembered =
        options && options->eatRandom && options->eatRandom->limitedDataType == OZLELimitedDataType::HistoryRandom;
    return isRemembered ? options->eatRandom->model : QString();
}

QString OZLEFeedDataManager::GetVariableFoodName(const QString &feedOpt) const
{
    const QString model = GetVariableFoodModelName(feedOpt);
    if (model.isEmpty() || !m_foodDataList)
        return {};
    for (const OZLEFeedModelName &name : m_foodDataList->data) {
        if (name.modelName == model)
            return quor00_TextManager::IsSystemLaungageToJp() ? name.japanese : name.english;
    }
    return {};
}

#include "moc_feed_data_manager.cpp"
