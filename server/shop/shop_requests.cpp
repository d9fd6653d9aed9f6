/*
 * Builds the shop requests that need more than a one-line declaration: the two purchase receipts,
 * the catalogue of products and the two ways to ask for a user's items. Each constructor hands a
 * finished address, with its query and body, to the shared base. The query calls stand in the
 * order that the address has, and the tests compare that address as text. The Android receipt can
 * also be made from the store's own text, which is checked first and then goes through the
 * ordinary constructor.
 */
#include "server/shop/shop_requests.h"

#include "core/util/enum_name.h"

using namespace PurchaseFeedDefine;

namespace {

// An empty list gives "0", so the parameter is never blank; Food and Accessory give "1001,2001".
QString numbersOf(const QList<ItemProductType> &types)
{
    QStringList numbers;
    for (const ItemProductType type : types)
        numbers.append(QString::number(int(type)));
    return numbers.isEmpty() ? "0" : numbers.join(',');
}

} // namespace

// `receipts` goes into the body as it stands, so it has to arrive in Base64. The currency code
// travels in the query.
quorAPIRequest_PurchasePostUsersAndroidReceipt::quorAPIRequest_PurchasePostUsersAndroidReceipt(
    QString cuid, QString productId, QString receipts, QString signature, QString currencyCode)
    : quorAPIRequest_PurchaseBase(Post("/users/{cuid}/androidReceipt", {cuid})
                                      .query("currencyCode", currencyCode)
                                      .body(Json::write(Json::Object{
                                          {"productId", productId}, {"receipts", receipts}, {"signature", signature}})))
{}

std::optional<quorAPIRequest_PurchasePostUsersAndroidReceipt>
quorAPIRequest_PurchasePostUsersAndroidReceipt::fromStoreReceipt(const QString &cuid, const QString &productId,
                                                                 const QString &text, const QString &currencyCode)
{
    // The receipt is JSON whose Payload is a string of JSON again, hence the two reads. Text that
    // can't be read becomes an empty Receipt, so the one check below covers both levels.
    const auto payload = Json::read<Payload>(Json::read<Receipt>(text).value_or(Receipt()).Payload);
    // A payload can be readable and still lack `json`, which leaves that string empty.
    if (!payload || payload->json.isEmpty())
        return std::nullopt;
    // The purchase text is encoded as it came, because the signature belongs to exactly those
    // bytes: "{}" becomes "e30=".
    return {{cuid, productId, payload->json.toUtf8().toBase64(), payload->signature, currencyCode}};
}

quorAPIRequest_PurchasePostUsersIOSReceipt::quorAPIRequest_PurchasePostUsersIOSReceipt(QString cuid, QString productId,
                                                                                       QString receipt,
                                                                                       QString currencyCode)
    : quorAPIRequest_PurchaseBase(Post("/users/{cuid}/iosReceipt", {cuid})
                                      .query("currencyCode", currencyCode)
                                      .body(Json::write(Json::Object{{"productId", productId}, {"receipt", receipt}})))
{}

quorAPIRequest_PurchaseGetItemProducts::quorAPIRequest_PurchaseGetItemProducts(QString cuid,
                                                                               const QList<ItemProductType> &types,
                                                                               SORT sort, ORDER order,
                                                                               FILTER_TYPE filterType)
    : quorAPIRequest_PurchaseBase(Get("/users/{cuid}/itemProducts", {cuid})
                                      .query("type", numbersOf(types))
                                      .query("language", GetLanguageStr())
                                      .query("sort", enumName(sort))
                                      .query("order", enumName(order))
                                      .query("filterType", enumName(filterType)))
{}

// Unknown leaves the type or kind out, and so does an empty cdid for itself, but isGetAll is sent
// even when it is 0.
quorAPIRequest_PurchaseGetUsersItems::quorAPIRequest_PurchaseGetUsersItems(QString cuid, QString cdid, int isGetAll,
                                                                           ItemType itemType, ItemKind itemKind)
    : quorAPIRequest_PurchaseBase(Get("/users/{cuid}/items", {cuid})
                                      .query("language", GetLanguageStr())
                                      .query("isGetAll", isGetAll)
                                      .queryIf(itemType != ItemType::Unknown, "itemType", int(itemType))
                                      .queryIf(itemKind != ItemKind::Unknown, "itemKind", int(itemKind))
                                      .queryIfGiven("cdid", cdid))
{}

// Asks for one item by its id, so isGetAll is fixed at 0 and no type or kind is sent.
quorAPIRequest_PurchaseGetUsersItems::quorAPIRequest_PurchaseGetUsersItems(QString cuid, QString cdid, QString itemId)
    : quorAPIRequest_PurchaseBase(Get("/users/{cuid}/items", {cuid})
                                      .query("language", GetLanguageStr())
                                      .query("isGetAll", 0)
                                      .query("itemId", itemId)
                                      .queryIfGiven("cdid", cdid))
{}
