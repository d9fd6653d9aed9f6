#include "shop/store/desktop_store.h"

#include "core/files/file_utility.h"
#include "core/region/user_region.h"
#include "core/time/date_utility.h"
#include "engine/support/config.h"
#include "server/shop/shop_requests.h"
#include "ui/popups/scene_popup.h"

#include <QMessageAuthenticationCode>
#include <QUuid>

namespace {

struct Price {
    const char *product, *yen, *dollars;
};

constexpr Price prices[] = {
    {".currency.100", "¥120", "$0.99"},
    {".currency.300", "¥360", "$2.99"},
    {".currency.500", "¥600", "$4.99"},
    {".currency.1000", "¥1,200", "$9.99"},
};

enum PurchaseState { Paid = 0, AwaitingPayment = 4 };

QString ordersPath()
{
    return phone().dataFolder() + "/desktop_store.json";
}

double now()
{
    return Util::DateUtility::ToUnixTime(world().clock().local());
}

std::optional<PlatformStore::Product> onSale(const QString &id)
{
    const bool isJapan = UserRegion::GetCurrRegion() == UserRegion::JP;
    for (const Price &price : prices) {
        if (id == Config::text("web.applicationId") + price.product)
            return {{id, isJapan ? price.yen : price.dollars, isJapan ? "JPY" : "USD"}};
    }
    return std::nullopt;
}

} // namespace

void DesktopStoreSheet::choose(Choice choice)
{
    emit chosen(choice);
    Hide();
}

void DesktopStore::awake()
{
    if (const auto file = Util::Utility::ReadFile(ordersPath()))
        m_orders = Json::read<QList<Order>>(*file).value_or(QList<Order>());
}

void DesktopStore::initialize(Listener &listener, const QStringList &productIds)
{
    m_listener = &listener;
    m_productIds = productIds;
    run(open());
}

Task<> DesktopStore::open()
{
    co_await nextFrame();
    m_listener->OnInitialized();
    for (const Order &order : QList(m_orders)) {
        if (order.isPaid)
            deliver(order);
    }
}

std::optional<PlatformStore::Product> DesktopStore::product(const QString &id) const
{
    return m_productIds.contains(id) ? onSale(id) : std::nullopt;
}

Task<> DesktopStore::sell(QString productId, QString account)
{
    co_await nextFrame();
    const auto offer = product(productId);
    if (!offer)
        co_return m_listener->OnPurchaseFailed({productId, {}, {}}, Failure::UnknownProduct);
    const auto choice = co_await askForPayment(offer->priceText);
    if (choice == DesktopStoreSheet::Cancel)
        co_return m_listener->OnPurchaseFailed(*offer, Failure::Cancelled);

    const Order order{QUuid::createUuid().toString(QUuid::WithoutBraces), productId, now(),
                      choice == DesktopStoreSheet::Pay, account};
    m_orders.append(order);
    save();
    if (order.isPaid)
        deliver(order);
    else
        m_listener->OnPurchaseDeferred(withReceipt(order));
}

Task<DesktopStoreSheet::Choice> DesktopStore::askForPayment(QString priceText)
{
    const QPointer sheet = world().spawn<DesktopStoreSheet>("DesktopStoreSheet");
    auto choice = DesktopStoreSheet::Cancel;
    QObject waiting;
    connect(sheet, &DesktopStoreSheet::chosen, &waiting, [&](auto chosen) { choice = chosen; });
    sheet->priceText = priceText;
    sheet->Show();
    co_await untilClosed(sheet.data());
    if (sheet)
        world().destroy(sheet->object());
    co_return choice;
}

void DesktopStore::update()
{
    const auto isDue = [](const Order &order) { return !order.isPaid && now() >= order.orderedAt + payLaterSeconds; };
    const auto due = std::ranges::find_if(m_orders, isDue);
    if (due == m_orders.end())
        return;
    due->isPaid = true;
    save();
    if (!m_productIds.isEmpty())
        deliver(Order(*due));
}

void DesktopStore::deliver(const Order &order)
{
    const Product purchase = withReceipt(order);
    if (m_listener->ProcessPurchase(purchase) == Processing::Complete)
        confirm(purchase);
}

void DesktopStore::confirm(const Product &purchase)
{
    const QString orderId = Json::read<StoreReceipt>(purchase.receipt).value_or(StoreReceipt()).TransactionID;
    m_orders.removeIf([&](const Order &order) { return order.orderId == orderId; });
    save();
}

PlatformStore::Product DesktopStore::withReceipt(const Order &order) const
{
    const QByteArray data = Json::write(Json::Object{{"orderId", order.orderId},
                                                     {"packageName", Config::text("web.applicationId")},
                                                     {"productId", order.productId},
                                                     {"purchaseTime", qint64(order.orderedAt * 1000)},
                                                     {"purchaseState", int(order.isPaid ? Paid : AwaitingPayment)}});
    const QByteArray signature =
        QMessageAuthenticationCode::hash(data, Config::text("store.signingKey").toUtf8(), QCryptographicHash::Sha256);
    const quorAPIRequest_PurchasePostUsersAndroidReceipt::Payload payload{data, signature.toBase64()};

    Product purchase = onSale(order.productId).value_or(Product{order.productId, {}, {}});
    purchase.receipt = Json::write(StoreReceipt{"Desktop", order.orderId, Json::write(payload)});
    purchase.account = order.account;
    return purchase;
}

void DesktopStore::save() const
{
    if (!Util::Utility::SaveFile(ordersPath(), Json::write(m_orders)))
        Log::error("[DesktopStore] The orders could not be written");
}

#include "moc_desktop_store.cpp"
