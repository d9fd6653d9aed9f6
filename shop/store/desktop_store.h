#pragma once

#include "core/json/json_record.h"
#include "engine/phone/platform_store.h"
#include "engine/scene/world.h"
#include "ui/popups/simple_popup.h"

// What the desktop's store shows in place of a payment.
class DesktopStoreSheet : public PopupController {
    Q_OBJECT
    QML_NAMED_ELEMENT(DesktopStoreSheetController)
    VIEW_STATE(QString, priceText, {})

public:
    enum Choice { Cancel, Pay, PayLater };
    Q_ENUM(Choice)

    Q_INVOKABLE void choose(Choice choice);

signals:
    void chosen(Choice choice);
};

// A store in which no money moves. It keeps its orders in a file until they are confirmed, and signs their receipts
// with "store.signingKey" of the configuration.
class DesktopStore : public Service<DesktopStore>, public PlatformStore {
public:
    // After this long, an order to be paid later has been paid.
    static constexpr int payLaterSeconds = 30;

    void initialize(Listener &listener, const QStringList &productIds) override;
    std::optional<Product> product(const QString &id) const override;
    void purchase(const QString &productId, const QString &account) override { run(sell(productId, account)); }
    void confirm(const Product &purchase) override;

    int openOrders() const { return int(m_orders.size()); }

protected:
    void awake() override;
    void update() override;

private:
    struct Order {
        QString orderId, productId;
        double orderedAt = 0;
        bool isPaid = false;
        QString account;
        JSON_RECORD(orderId, productId, orderedAt, isPaid, account)
    };

    Task<> open();
    Task<> sell(QString productId, QString account);
    Task<DesktopStoreSheet::Choice> askForPayment(QString priceText);
    Product withReceipt(const Order &order) const;
    void deliver(const Order &order);
    void save() const;

    Listener *m_listener = nullptr;
    QStringList m_productIds;
    QList<Order> m_orders;
};
