#pragma once

#include <QStringList>

#include <optional>

// The phone's store, through which packs of coins are bought for money. All its products are consumable.
// It answers on the main thread, and never from inside the call that asked.
class PlatformStore {
public:
    enum class Failure { Unavailable, UnknownProduct, Declined, Cancelled };
    // A pending purchase is delivered again at each start of the store, until it has been confirmed.
    enum class Processing { Complete, Pending };

    struct Product {
        QString id;
        QString priceText;    // As the store writes it, with the currency.
        QString currencyCode; // ISO 4217
        QString receipt = {}; // Of a purchase: JSON with "Store", "TransactionID" and "Payload".
        QString account = {}; // Of a purchase: whose it is, if the store knows.
    };

    class Listener {
    public:
        virtual void OnInitialized() = 0;
        virtual void OnInitializeFailed(Failure reason, const QString &message) = 0;
        virtual Processing ProcessPurchase(const Product &product) = 0;
        virtual void OnPurchaseFailed(const Product &product, Failure reason) = 0;
        // Ordered, and to be paid later.
        virtual void OnPurchaseDeferred(const Product &product) = 0;

    protected:
        ~Listener() = default;
    };

    virtual void initialize(Listener &listener, const QStringList &productIds) = 0;
    // None unless it was asked for and the store sells it.
    virtual std::optional<Product> product(const QString &id) const = 0;
    virtual void purchase(const QString &productId, const QString &account) = 0;
    virtual void confirm(const Product &purchase) = 0;

protected:
    ~PlatformStore() = default;
};
