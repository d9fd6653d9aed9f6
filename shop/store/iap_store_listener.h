#pragma once

#include "engine/phone/platform_store.h"
#include "engine/scene/world.h"
#include "server/shop/shop_requests.h"

// The app's one door to the phone's store. It knows nothing of coins or receipts.
class IAPStoreListener : public Service<IAPStoreListener>, private PlatformStore::Listener {
public:
    using Product = PlatformStore::Product;
    using Failure = PlatformStore::Failure;
    using Processing = PlatformStore::Processing;

    // What a purchase's `receipt` holds, for each kind of phone.
    struct Receipt {
        struct Android {
            using Data = quorAPIRequest_PurchasePostUsersAndroidReceipt::Payload;

            QString Store, TransactionID;
            Data Payload;
        };
        using iOS = StoreReceipt;
    };
    static std::optional<Receipt::Android> AnalyzeReceipt_Android(const Product &purchase);
    static std::optional<Receipt::iOS> AnalyzeReceipt_iOS(const Product &purchase);

    // Returns at once. A call is dropped while another is under way, and a start that has failed stays failed.
    void Initialize(const QStringList &productIds, std::function<void()> onSuccess = {},
                    std::function<void(Failure, const QString &)> onFailed = {});
    bool IsInitializing() const { return m_state == State::Initializing; }
    bool IsInitialized() const { return m_state == State::Ready || m_state == State::Failed; }
    bool IsInitializedSuccess() const { return Controller; }

    // Empty for a product that can't be bought.
    QString GetPriceString(const QString &productId) const;
    void Purchase(const QString &productId);
    void ConfirmPendingPurchase(const Product &product);

    // The last handler counts, and ends with its owner. Without one a purchase stays pending, and so comes again.
    void SetOnPurchaseSuccess(QObject *owner, std::function<Processing(const Product &)> handler);
    void SetOnPurchaseFailed(QObject *owner, std::function<void(const Product &, Failure)> handler);
    void SetOnPurchaseDeffered(QObject *owner, std::function<void(const Product &)> handler);

    // Before the first start; otherwise it is the desktop's.
    void useStore(PlatformStore &store) { m_store = &store; }

    std::optional<Failure> InitializedError;
    QString InitializedErrorMessage;

private:
    enum class State { New, Initializing, Ready, Failed };
    template <class Signature> struct Handler {
        QPointer<QObject> owner;
        std::function<Signature> call;
    };

    void OnInitialized() override;
    void OnInitializeFailed(Failure reason, const QString &message) override;
    Processing ProcessPurchase(const Product &product) override;
    void OnPurchaseFailed(const Product &product, Failure reason) override;
    void OnPurchaseDeferred(const Product &product) override;

    State m_state = State::New;
    PlatformStore *m_store = nullptr;
    PlatformStore *Controller = nullptr; // The store, once it has started.
    std::function<void()> m_evInitSuccess;
    std::function<void(Failure, const QString &)> m_evInitFailed;
    Handler<Processing(const Product &)> m_evPurchaseSuccess;
    Handler<void(const Product &, Failure)> m_evPurchaseFailed;
    Handler<void(const Product &)> m_evPurchaseDeffered;
};
