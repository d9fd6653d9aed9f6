#include "shop/store/iap_store_listener.h"

#include "core/state/global_params.h"
#include "core/util/enum_name.h"
#include "engine/support/log.h"
#include "shop/store/desktop_store.h"

std::optional<IAPStoreListener::Receipt::Android> IAPStoreListener::AnalyzeReceipt_Android(const Product &purchase)
{
    const StoreReceipt receipt = Json::read<StoreReceipt>(purchase.receipt).value_or(StoreReceipt());
    if (const auto payload = Json::read<Receipt::Android::Data>(receipt.Payload))
        return {{receipt.Store, receipt.TransactionID, *payload}};
    return std::nullopt;
}

std::optional<IAPStoreListener::Receipt::iOS> IAPStoreListener::AnalyzeReceipt_iOS(const Product &purchase)
{
    return Json::read<Receipt::iOS>(purchase.receipt);
}

void IAPStoreListener::Initialize(const QStringList &productIds, std::function<void()> onSuccess,
                                  std::function<void(Failure, const QString &)> onFailed)
{
    if (IsInitializing())
        return;
    if (InitializedError)
        return OnInitializeFailed(*InitializedError, InitializedErrorMessage);

    m_state = State::Initializing;
    m_evInitSuccess = std::move(onSuccess);
    m_evInitFailed = std::move(onFailed);
    if (!m_store)
        m_store = &DesktopStore::Instance();
    m_store->initialize(*this, productIds);
}

QString IAPStoreListener::GetPriceString(const QString &productId) const
{
    if (const auto product = Controller ? Controller->product(productId) : std::nullopt)
        return product->priceText;
    Log::debug("[IAPStoreListener] No price for " + productId);
    return {};
}

void IAPStoreListener::Purchase(const QString &productId)
{
    if (Controller)
        Controller->purchase(productId, app().cuid());
    else
        OnPurchaseFailed({productId, {}, {}}, Failure::Unavailable);
}

void IAPStoreListener::ConfirmPendingPurchase(const Product &product)
{
    if (Controller)
        Controller->confirm(product);
}

void IAPStoreListener::SetOnPurchaseSuccess(QObject *owner, std::function<Processing(const Product &)> handler)
{
    m_evPurchaseSuccess = {owner, std::move(handler)};
}

void IAPStoreListener::SetOnPurchaseFailed(QObject *owner, std::function<void(const Product &, Failure)> handler)
{
    m_evPurchaseFailed = {owner, std::move(handler)};
}

void IAPStoreListener::SetOnPurchaseDeffered(QObject *owner, std::function<void(const Product &)> handler)
{
    m_evPurchaseDeffered = {owner, std::move(handler)};
}

void IAPStoreListener::OnInitialized()
{
    m_state = State::Ready;
    Controller = m_store;
    if (m_evInitSuccess)
        m_evInitSuccess();
}

void IAPStoreListener::OnInitializeFailed(Failure reason, const QString &message)
{
    Log::warning(QString("[IAPStoreListener] The store didn't start: %1 %2").arg(enumName(reason), message));
    m_state = State::Failed;
    Controller = nullptr;
    InitializedError = reason;
    InitializedErrorMessage = message;
    if (m_evInitFailed)
        m_evInitFailed(reason, message);
}

IAPStoreListener::Processing IAPStoreListener::ProcessPurchase(const Product &product)
{
    // Whoever paid for it on this phone gets it at the next sign-in.
    if (!product.account.isEmpty() && product.account != app().cuid())
        return Processing::Pending;
    return m_evPurchaseSuccess.owner ? m_evPurchaseSuccess.call(product) : Processing::Pending;
}

void IAPStoreListener::OnPurchaseFailed(const Product &product, Failure reason)
{
    Log::debug(QString("[IAPStoreListener] Purchase of %1 failed: %2").arg(product.id, enumName(reason)));
    if (m_evPurchaseFailed.owner)
        m_evPurchaseFailed.call(product, reason);
}

void IAPStoreListener::OnPurchaseDeferred(const Product &product)
{
    if (m_evPurchaseDeffered.owner)
        m_evPurchaseDeffered.call(product);
}
