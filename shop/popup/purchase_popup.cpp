/*
 * Runs the shop popup, which lists goods, coin packs or both, and buys what the owner picks. An
 * Opening says what to show and whom to call back, and every opening, change of sorting or turn to
 * the coin shop goes through Setup, which reads the balance, the packs and the goods in that
 * order. The answers are kept, and CreatePurchaseContentList makes the rows from them, so a filter
 * needs no new request. Only one setup runs at a time: m_setup is stopped before the next one
 * starts. The floor left for the coin shop is remembered, so that the return button can lead back
 * to it.
 */
#include "shop/popup/purchase_popup.h"

#include "core/analytics/action_log_controller.h"
#include "core/region/web_pages.h"
#include "core/texts/text_manager.h"
#include "server/packages/asset_bundle_loader.h"
#include "ui/guidance/confirm_open_url.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/transition_manager.h"

using namespace ShopList;
using PurchaseFeedDefine::ItemProductType;

namespace {

QStringList captionsOf(const auto &table)
{
    QStringList captions;
    for (const auto &row : table)
        captions.append(textOf(row.stringID));
    return captions;
}

} // namespace

void PurchasePopupController::Open(Opening opening)
{
    m_opening = std::move(opening);
    m_isAskedForAll = false;
    // A fresh opening has no floor to go back to, so the return button closes it.
    m_floorBefore.reset();
    isShown = true;
    hasDepartButton = m_opening.enableDepartButton;
    // The reset must come before the setup, which may replace the filter with the one the opening
    // asks for.
    sortType = SORT_TYPE_DEFAULT;
    filterType = FILTER_ALL;
    reportTransition("PurchasePopupOpen/");
    restartSetup();
}

void PurchasePopupController::turnToCoinShop()
{
    emit leavesFloor();
    // A copy, because the coin shop goes on with the same callbacks and changes only the title and
    // what is listed.
    m_floorBefore = m_opening;
    m_opening.title = textOf(eStringID::QUOR_STR_LBL_SHOP_COIN_SCRN_NAME);
    m_opening.dispTypes = {DispType::Currency};
    m_opening.itemProdTypes.clear();
    m_opening.itemProdIds.clear();
    restartSetup();
}

bool PurchasePopupController::goBackToFloor()
{
    if (!m_floorBefore)
        return false;
    // Taking the floor out leaves none behind, so the next return closes the popup.
    m_opening = *std::exchange(m_floorBefore, std::nullopt);
    hasDepartButton = m_opening.enableDepartButton;
    m_receiptOfNow.clear();
    m_setup.stop();
    m_setup = run([this]() -> Task<> {
        co_await Setup();
        // Sent only when the floor has been read again. If the setup is stopped earlier, the
        // signal never comes.
        emit isBackOnFloor();
    });
    return true;
}

void PurchasePopupController::Close()
{
    m_setup.stop();
    endPaymentWait();
    m_receiptOfNow.clear();
    // The work above is ended even for a popup that isn't shown, but the callback runs once per
    // opening. isShown is cleared before the callback, so a Close from inside it returns here.
    if (!isShown)
        return;
    isShown = false;
    for (SimplePopup_Manager *inner :
         {purchaseItemPopupController->GetSimplePopup_Manager(), purchaseCationPopupManager.data()})
        inner->HideImmediately();
    // The copy keeps the callback alive if it opens the popup again and thereby replaces
    // m_opening.
    if (const auto closed = m_opening.closeCallback)
        closed();
}

void PurchasePopupController::OnClickReturn()
{
    if (goBackToFloor())
        return;
    reportTransition("PurchasePopupClosed/");
    Close();
}

void PurchasePopupController::OnClickDepart()
{
    if (const auto closed = m_opening.closeCallback)
        closed();
    Util::Utility::GoToScene(Screens::Shop);
}

void PurchasePopupController::OnClickCautionLeft()
{
    openWebPage(URL::URL_SPECIFIED_COMMERCIAL_TRANSACTION_LAW());
}

void PurchasePopupController::OnClickCautionRight()
{
    openWebPage(URL::URL_FUND_SETTLEMENT_METHOD());
}

void PurchasePopupController::reportTransition(const QString &event) const
{
    QStringList names;
    // Food and wearables together are reported as "Food+Accessory". A pure coin shop has no types
    // and reports nothing.
    for (const ItemProductType type : ItemProdTypes())
        names.append(type == ItemProductType::Food        ? "Food"
                     : type == ItemProductType::Accessory ? "Accessory"
                                                          : enumName(type));
    if (!names.isEmpty())
        ActionLogController::Instance().SendAction_PurchasePopupTransition({event, names.join('+')});
}

// An older one would list its rows under the new one's caption.
void PurchasePopupController::restartSetup()
{
    m_setup.stop();
    m_setup = run(Setup());
}

Task<> PurchasePopupController::Setup()
{
    const bool showsCoins = DispTypes().contains(DispType::Currency);
    title = m_opening.title;
    hasLegalNotices = showsCoins && UserRegion::GetCurrRegion() == UserRegion::JP;
    // The handlers must be in place before the store starts, since it may deliver pending
    // purchases right away.
    installStoreHandlers();
    UpdatePulldownList();
    m_resCurrencyProduct.reset();
    m_resItemProduct.reset();
    m_purchaseItemEmpty = false;
    hasFailed = false;
    // With both answers dropped this clears the old rows and shows no message while the new ones
    // are read.
    CreatePurchaseContentList(false);

    const LoadingGuard loading;
    const ErrorsToldOnce::Cover cover(ErrorsToldOnce::begin());
    co_await UpdateCurrencyCoroutine();
    if (showsCoins) {
        // The pictures load beside the setup, so the packs don't wait for them. A load that failed
        // is tried again by a later setup.
        if (!hasPackIcons && !m_packIcons.isRunning())
            m_packIcons = run(LoadPurchaseCurrencyAssets());
        m_resCurrencyProduct = co_await PurchaseCurrencyCoroutine();
        // The rows of the packs take their prices from the store, so it has to be ready before
        // they are made.
        co_await InitializeIAPStoreListener(m_resCurrencyProduct, true);
        CreatePurchaseContentList(false);
    }
    if (DispTypes().contains(DispType::Item))
        co_await readItemProducts(filterType != FILTER_ALL);
    else
        hasFailed = !m_resCurrencyProduct;
}

void PurchasePopupController::UpdatePulldownList()
{
    // The filter of the opening is used up here, so a later setup, such as after a change of
    // sorting, keeps the owner's own choice.
    const int asked = std::exchange(m_opening.filterType, FILTER_NONE);
    // Sorting and filtering are offered only for a single type of goods without a fixed choice of
    // ids.
    if (ItemProdTypes().size() != 1 || !m_opening.itemProdIds.isEmpty())
        return EnablePulldownButtons(false);
    EnablePulldownButtons(ItemProdTypes().first());
    // The options have just been filled for the type, so an index that doesn't fit them is
    // ignored.
    if (asked >= 0 && asked < filterOptions->size())
        filterType = asked;
}

void PurchasePopupController::EnablePulldownButtons(ItemProductType type)
{
    const bool isFashion = type == ItemProductType::Accessory;
    m_filters = isFashion ? &FilterFashionRec : &FilterRec;
    sortOptions = captionsOf(SortListRec);
    filterOptions = isFashion || type == ItemProductType::Food ? captionsOf(*m_filters) : QStringList();
    hasPulldowns = true;
}

void PurchasePopupController::ReloadItemList(int index)
{
    if (index == sortType)
        return;
    const sortItemRec &chosen = SortListRec.at(index);
    ActionLogController::Instance().SendAction_ShopSortMethod({enumName(chosen.sort), "/", enumName(chosen.order)});
    sortType = index;
    // The server does the sorting, so the goods must be read again, unlike after a change of
    // filter.
    restartSetup();
}

void PurchasePopupController::ChangeItemFilter(int index)
{
    constexpr std::pair<ItemType, const char *> names[] = {
        {ItemType::Unknown, "All"},    {ItemType::Feed, "Feed"},     {ItemType::Snack, "Snack"},
        {ItemType::Drink, "Drink"},    {ItemType::Collar, "Collar"}, {ItemType::Headgear, "Headgear"},
        {ItemType::Clothes, "Clothes"}};
    const auto name = std::ranges::find(names, m_filters->at(index).type, [](const auto &row) { return row.first; });
    ActionLogController::Instance().SendAction_ShopFilterType(
        {m_filters == &FilterRec ? "FoodFilter/" : "FashionFilter/", name->second});
    filterType = index;
    rows.reset();
    // An empty list under a filter doesn't mean that there was nothing for sale, so
    // m_purchaseItemEmpty must stay as it is.
    CreatePurchaseContentList(true);
}

Task<bool> PurchasePopupController::UpdateCurrencyCoroutine()
{
    const auto balance = co_await Shop::ask(quorAPIRequest_PurchaseGetUsersCurrency(Shop::ownerId()));
    takeBalance(balance);
    co_return balance.has_value();
}

void PurchasePopupController::takeBalance(const std::optional<Shop::Balance> &balance)
{
    // An answer without counts still sets a balance, while no answer makes it unknown. The
    // callback is called in both cases.
    showCoins(balance ? std::optional(balance->currency.value_or(ShopBalance())) : std::nullopt);
    if (m_opening.updateCurrencyResultCallback)
        m_opening.updateCurrencyResultCallback(balance);
}

void PurchasePopupController::showCoins(const std::optional<ShopBalance> &coins)
{
    const auto [paid, free] = Shop::Coins::of(coins);
    coins ? SetCurrency(paid, free) : SetCurrencyEmpty();
}

void PurchasePopupController::SetCurrency(int currency, int currencyFree)
{
    m_coins = {currency, currencyFree};
    currencyText = QString::number(m_coins->total());
}

void PurchasePopupController::SetCurrencyEmpty()
{
    // An unknown balance makes the next purchase read it again before it asks the owner.
    m_coins.reset();
    currencyText = {};
}

Task<> PurchasePopupController::LoadPurchaseCurrencyAssets()
{
    using namespace quorAssetBundles;
    constexpr auto directory = ServerDirectory::currency;
    constexpr int limitSeconds = 60;

    AssetBundleLoader &loader = AssetBundleLoader::Instance();
    const double deadline = world().clock().now() + limitSeconds;
    // A failed try is followed by a second's wait, and the deadline is checked only after that.
    // Once the minute is over the packs stay without pictures.
    while (!loader.IsLoadedAssetBundleMaster(directory) && !co_await loader.UpdateAssetBundleMaster(directory)) {
        co_await seconds(1);
        if (world().clock().now() >= deadline)
            co_return Log::debug("[PurchasePopupController] The coin packs' master could not be loaded");
    }

    const Package data = co_await loader.ShareOrLoadAsset(directory, "currency/data", m_scopes, limitSeconds);
    if (!data)
        co_return;
    m_currencyDataList = data->LoadAsset<OZLEPurchaseCurrencyDataList>("PurchaseCurrencyDataList");
    if (!m_currencyDataList)
        co_return;
    QList<Operation> icons;
    // The loads are all requested before the first is awaited, so none has to wait for another to
    // end. hasPackIcons follows the last of them.
    for (const QString &name : iconPackagesOf(*m_currencyDataList))
        icons.append(loader.LoadAssetBundle(directory, name, AssetBundleLoader::defaultTimeout, false, &m_scopes));
    for (const Operation &icon : std::as_const(icons))
        co_await icon;
    hasPackIcons = true;
}

Request PurchasePopupController::itemProductsRequest() const
{
    const sortItemRec &sorting = SortListRec.at(sortType);
    // The type filter isn't part of the request. CreatePurchaseContentList applies it to the goods
    // that were read.
    return {Shop::ownerId(), ItemProdTypes(), sorting.sort, sorting.order,
            Request::FILTER_TYPE::within_possession_limit};
}

Task<> PurchasePopupController::readItemProducts(bool isFiltered)
{
    takeItemProducts(co_await Shop::ask(itemProductsRequest()), isFiltered);
    // The popup has failed only if there is nothing at all to list. Packs alone are enough.
    hasFailed = !m_resItemProduct && !m_resCurrencyProduct;
}

// Goods that can't be read again stay as they were.
Task<> PurchasePopupController::rereadItemProducts()
{
    // Passing true keeps m_purchaseItemEmpty from the setup. If the only wearable was just bought,
    // the list is empty but the flag is still false, so the message says that everything is owned.
    if (const auto products = co_await Shop::lookAt(itemProductsRequest()))
        takeItemProducts(products, true);
}

void PurchasePopupController::takeItemProducts(const std::optional<Request::ResponseBody> &products, bool isFiltered)
{
    m_resItemProduct = products;
    // A failed read drops the goods but leaves the former transaction in place.
    if (products)
        m_transaction = {products->transactionId, products->timestamp.value_or(0)};
    CreatePurchaseContentList(isFiltered);
}

void PurchasePopupController::CreatePurchaseContentList(bool isFiltered)
{
    m_rows.clear();
    if (m_resItemProduct) {
        const ItemType filter = hasPulldowns ? m_filters->at(filterType).type : ItemType::Unknown;
        m_rows = itemRows(m_resItemProduct->products, m_opening.itemProdIds, sortType, filter);
        // Only an unfiltered list can tell whether there was anything for sale in the first place.
        if (!isFiltered)
            m_purchaseItemEmpty = m_rows.isEmpty();
    }
    if (m_resCurrencyProduct)
        m_rows += packRows(m_resCurrencyProduct->products.value_or(QList<Shop::CoinPack>()), m_opening.itemProdIds);

    // Wearables leave the list when they are bought, so a filter finds none of what the owner has already.
    const bool ownsThemAll = !m_purchaseItemEmpty && ItemProdTypes().contains(ItemProductType::Accessory);
    // While neither answer is there, an empty list means only that nothing has been read, so there
    // is no message.
    emptyMessage = !m_rows.isEmpty() || (!m_resItemProduct && !m_resCurrencyProduct) ? QString()
                   : ownsThemAll ? textOf(eStringID::QUOR_STR_GUD_SHOP_NO_DATA_PURCHASED)
                                 : textOf(eStringID::QUOR_STR_GUD_SHOP_NO_DATA);

    QList<RowModel::Row> views;
    // The views follow the order of m_rows, because clicks and pictures come back with nothing but
    // the row's index.
    for (const Row &row : std::as_const(m_rows))
        views.append(viewOf(row));
    rows.update(views);
}

QVariantMap PurchasePopupController::viewOf(const Row &row) const
{
    if (const auto *item = std::get_if<Shop::ItemProduct>(&row)) {
        return {{"kind", "item"},
                {"name", item->name},
                {"detail", item->detail},
                {"price", QString::number(item->price)},
                {"priceType", item->priceType}};
    }
    if (const auto *pack = std::get_if<Shop::CoinPack>(&row)) {
        // The price of a pack is the store's own text, while goods carry their price in coins.
        return {{"kind", "pack"},
                {"name", pack->name},
                {"detail", pack->detail},
                {"price", IAPStoreListener::Instance().GetPriceString(pack->productId)}};
    }
    // What remains is a caption, kept as a string id. A click on it does nothing.
    return {{"kind", "label"}, {"name", textOf(std::get<eStringID>(row))}};
}

QImage PurchasePopupController::iconOf(int row) const
{
    const Row shown = m_rows.value(row);
    if (const auto *item = std::get_if<Shop::ItemProduct>(&shown))
        return PurchaseItemPopupController::iconOf(dataListOf(*item), *item);
    const auto *pack = std::get_if<Shop::CoinPack>(&shown);
    return pack ? FeedUtility::GetCurrencyProductIcon(m_currencyDataList, pack->productId) : QImage();
}

FeedUtility::ProductList PurchasePopupController::dataListOf(const Shop::ItemProduct &product) const
{
    const ItemProductType type = PurchaseFeedDefine::GetItemProductType(ItemType(product.category));
    return m_opening.dataListDict.contains(type) ? std::optional(m_opening.dataListDict[type]) : std::nullopt;
}

void PurchasePopupController::OnClickPurchase(int row)
{
    // A copy, since the list may be rebuilt while the purchase is under way.
    const Row chosen = m_rows.value(row);
    if (const auto *item = std::get_if<Shop::ItemProduct>(&chosen)) {
        ActionLogController::Instance().LogScreenView("1004/905/301/" + item->id);
        run(ProcPurchaseItemPurchaseCheck(*item));
    } else if (const auto *pack = std::get_if<Shop::CoinPack>(&chosen)) {
        ActionLogController::Instance().LogScreenView("1004/905/305/" + pack->productId);
        run(ProcPurchaseCurrencyContent(pack->productId));
    }
}

Task<> PurchasePopupController::ProcPurchaseItemPurchaseCheck(Shop::ItemProduct product)
{
    using enum PurchaseItemPopupController::Answer;
    // A successful read sets m_coins, so it can be used below without another check.
    if (!m_coins && !co_await UpdateCurrencyCoroutine())
        co_return;
    const Shop::Coins coins = *m_coins;
    const auto answer =
        co_await purchaseItemPopupController->Ask(dataListOf(product), product, 1, coins.paid, coins.free);
    // After the turn to the coin shop the purchase ends here, as the answer wasn't a yes. The
    // owner picks the goods again after coming back.
    if (answer == NotEnoughCoins && co_await Shop::offerCoinShop())
        turnToCoinShop();
    if (answer != Yes)
        co_return;

    // The balance may have changed while the question was open, so the current one is quoted. The
    // one shown in the question serves only if the balance has become unknown since.
    const auto bought = co_await Shop::buyItem(product, 1, m_coins.value_or(coins), &m_transaction);
    if (bought) {
        showCoins(bought->user);
        co_await Shop::tellTraded();
    } else if (phone().network() != Phone::Network::None) {
        // Coins may have come or gone elsewhere, or with an answer that was lost. Every further try would quote the
        // old balance again.
        takeBalance(co_await Shop::lookAtBalance());
    }
    // The callback hears of failures too, with an empty result.
    if (m_opening.purchaseItemResultCallback)
        m_opening.purchaseItemResultCallback(bought);
    const auto type = ItemProductType(product.type);
    // Kept in m_setup, so that closing the popup or starting a new setup also stops this read.
    if (bought && (type == ItemProductType::Food || type == ItemProductType::Accessory))
        m_setup = run(rereadItemProducts());
}

#include "moc_purchase_popup.cpp"
