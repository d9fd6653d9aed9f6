#pragma once

#include "shop/store/iap_store_listener.h"

// A store that sells everything and does only what the test says, for what the desktop's store never does.
class ScriptedStore final : public PlatformStore {
public:
    ScriptedStore() { IAPStoreListener::Instance().useStore(*this); }

    void initialize(Listener &newListener, const QStringList &productIds) override
    {
        listener = &newListener;
        starts.append(productIds);
        IAPStoreListener::Instance().run([this]() -> Task<> {
            co_await nextFrame();
            if (startFailure)
                listener->OnInitializeFailed(*startFailure, "scripted");
            else
                listener->OnInitialized();
        });
    }
    std::optional<Product> product(const QString &id) const override { return {{id, "$1.00", "USD"}}; }
    void purchase(const QString &productId, const QString &) override { purchases.append(productId); }
    void confirm(const Product &purchase) override { confirmed.append(purchase.id); }

    std::optional<Failure> startFailure;
    Listener *listener = nullptr;
    QList<QStringList> starts;
    QStringList purchases, confirmed;
};
