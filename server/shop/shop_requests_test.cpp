/*
 * Runs the shop requests against a test cloud and checks their addresses, bodies and answers.
 * ask() is the common path: it sends a request, waits, reads the answer into its record and fails
 * when the record loses a member that the answer had. The tests for buying and for presents are
 * chains, in which ids, balances and timestamps from one answer feed the next request. Others send
 * nothing themselves and look at the text of a request or at a record read from a literal.
 */
#include "server/shop/shop_requests.h"

#include "engine/support/config.h"
#include "server/queue/api_controller.h"
#include "server/testing/dropped_members.h"
#include "server/testing/signed_in_fixture.h"
#include "ui/testing/language.h"

#include <QMessageAuthenticationCode>

using namespace PurchaseFeedDefine;
using Products = quorAPIRequest_PurchaseGetItemProducts;

namespace {

class Shop : public SignedInTest {
public:
    Shop()
    {
        cloud.load({"shop"});
        // The expected addresses contain language=en.
        speakEnglish();
    }

    // The record keeps every member of the answer but the `unread` ones.
    template <class Request> typename Request::ResponseBody ask(const Request &request, const QString &unread = {})
    {
        const ApiProc proc = await(send(request));
        // value() throws when the answer can't be read, which ends the test at once.
        const auto record = proc->template read<typename Request::ResponseBody>().value();
        // The raw bytes are parsed again, apart from the record. Comparing them with the record
        // written back shows the members that the record doesn't know.
        const auto sent = Json::read(proc->IAPI().GetResponseBytes());
        // The names must match exactly, so a member given as unread that is in fact read fails
        // here too.
        EXPECT_EQ(droppedMembers(sent.value_or(Json::Value()), Json::Value(record)).join(' '), unread) << request.URL();
        return record;
    }

    const QString cuid = Cloud::ownerId, cdid = Cloud::robotId, food = "ITEM_010010000000001";
    const QString ofCatalogue = "price productId";
};

TEST_F(Shop, AddressesHoldOnlyTheOptionsThatAreGiven)
{
    using Items = quorAPIRequest_PurchaseGetUsersItems;
    using Uses = quorAPIRequest_PurchaseGetUsersUserItemListPurchase;
    using enum Products::SORT;
    using enum Products::ORDER;
    using enum Products::FILTER_TYPE;
    // The numbers come from the enums: {Food, Accessory} gives type=1001,2001. Options left at
    // Unknown or empty must vanish from the address, while type=0 and isGetAll=0 stay.
    const std::pair<AnyRequest, const char *> cases[] = {
        {Products("u", {}, priority, asc, all),
         "itemProducts?type=0&language=en&sort=priority&order=asc&filterType=all"},
        {Products("u", {ItemProductType::Food, ItemProductType::Accessory}, daily_rank, desc, within_possession_limit),
         "itemProducts?type=1001,2001&language=en&sort=daily_rank&order=desc&filterType=within_possession_limit"},
        {Items("u", "", 1, ItemType::Unknown, ItemKind::Accessory), "items?language=en&isGetAll=1&itemKind=2"},
        {Items("u", "r", 0, ItemType::Drink, ItemKind::Food),
         "items?language=en&isGetAll=0&itemType=1003&itemKind=1&cdid=r"},
        {Uses("u", ItemKind::Unknown), "userItemList/purchase"},
        {Uses("u", ItemKind::Food, ItemType::Snack, "p", "t"),
         "userItemList/purchase?itemType=1002&itemKind=1&purchaseId=p&togetherCdid=t"},
    };
    for (const auto &[request, address] : cases)
        EXPECT_EQ(request->URL(), cloud.origin() + "/shop/v1/users/u/" + address);
}

// Each step needs answers from earlier ones, so the order matters: balance, product list,
// purchase, owned items, use, cancel.
TEST_F(Shop, AnItemIsBoughtUsedAndTakenBack)
{
    const auto coins = *ask(quorAPIRequest_PurchaseGetUsersCurrency(cuid)).currency;
    const auto list = ask(Products(cuid, {ItemProductType::Food}, {}, {}, {}));
    const auto buy = [&](int currency) {
        return ask(quorAPIRequest_PurchasePostUsersItemProductId(
            cuid, list.products[0].id, 2, currency, *coins.freeCurrency, 0, list.transactionId, *list.timestamp));
    };
    const auto bought = buy(*coins.currency);
    EXPECT_TRUE(bought.IsSuccess());
    EXPECT_LT(bought.user->freeCurrency, coins.freeCurrency);
    // After the first purchase a claim of 1 coin must be refused. The refusal comes inside an
    // answer that can be read, so ask() still works.
    EXPECT_FALSE(buy(1).IsSuccess());

    const auto owned =
        ask(quorAPIRequest_PurchaseGetUsersItems(cuid, cdid, 1, ItemType::Unknown, ItemKind::Food), ofCatalogue);
    const auto used =
        ask(quorAPIRequest_PurchasePutUsersItemId(cuid, food, cdid, owned.itemsTransactionId, owned.timestamp),
            "cdid itemId itemNum timestamp transactionId");
    const auto uses = ask(quorAPIRequest_PurchaseGetUsersUserItemListPurchase(cuid, ItemKind::Food));
    // The optional and last() are used below, so an empty list has to stop the test here.
    ASSERT_TRUE(used.itemInfo && !uses.itemList.isEmpty());
    EXPECT_EQ(used.FromPurchase(uses.itemList.last()).purchaseId, used.itemInfo->purchaseId);
    EXPECT_TRUE(ask(quorAPIRequest_PurchasePutUsersUserItemsCancel(cuid, used.itemInfo->purchaseId)).IsSuccess());
}

TEST_F(Shop, TheOtherRequestsAreUnderstoodAndTheirAnswersRead)
{
    const QString pack = ask(quorAPIRequest_PurchaseGetCurrencyProducts()).products->value(0).productId;
    EXPECT_EQ(ask(quorAPIRequest_PurchaseGetUsersChargeAvailabled(cuid, pack)).canCharge, 1);
    // The raw string ends inside the value of productId, and the last piece adds the closing quote
    // and brace.
    const QByteArray order = R"({"orderId": "1", "purchaseState": 0, "productId": ")" + pack.toUtf8() + "\"}";
    // The signature is an HMAC over the order's own bytes, before Base64. Signing the encoded text
    // would give another result.
    const QByteArray signature =
        QMessageAuthenticationCode::hash(order, Config::text("store.signingKey").toUtf8(), QCryptographicHash::Sha256);
    const quorAPIRequest_PurchasePostUsersAndroidReceipt receipt(cuid, pack, order.toBase64(), signature.toBase64(),
                                                                 "JPY");
    EXPECT_TRUE(ask(receipt, "product_id transaction_id").IsSuccess());
    // "e30=" is Base64 for {}, which describes no purchase, so only a status block is expected and
    // not success.
    EXPECT_TRUE(ask(quorAPIRequest_PurchasePostUsersIOSReceipt(cuid, pack, "e30=", "JPY")).statusInfo);
    EXPECT_TRUE(ask(quorAPIRequest_PurchasePostUsersDistributions(cuid)).IsSuccess());
    EXPECT_TRUE(ask(quorAPIRequest_PurchasePostUsersLoginBonuses(cuid, true)).loginBonuses);
    EXPECT_TRUE(ask(quorAPIRequest_PurchaseGetUsersStampCards(cuid), "completeRewards").IsSuccess());
    EXPECT_EQ(ask(quorAPIRequest_PurchaseGetUsersItems(cuid, cdid, food), ofCatalogue).itemList.size(), 1);
    // This request has no answer record, so it can't go through ask().
    EXPECT_TRUE(await(send(quorAPIRequest_PurchasePutUsersItemRead(cuid, food)))->IsSuccess());
    ask(quorAPIRequest_PurchaseGetRobotsFeedHistories(cuid, cdid, "2"));

    const auto presents = ask(quorAPIRequest_PurchaseGetUsersPresents(cuid));
    // presents[0] is read below, so an empty list must stop the test.
    ASSERT_TRUE(presents.IsPresentExist());
    const QString ofList = "createDate expireDate isNew itemName message";
    auto coins = *ask(quorAPIRequest_PurchaseGetUsersCurrency(cuid)).currency;
    // The balance in this answer replaces the old one, because the next request has to send the
    // latest.
    coins = ask(quorAPIRequest_PurchasePutUsersPresentId(cuid, presents.presents[0].presentId, *coins.currency,
                                                         *coins.freeCurrency),
                ofList)
                .currency.value();
    ask(quorAPIRequest_PurchasePutUsersPresent(cuid, *coins.currency, *coins.freeCurrency), ofList);
    EXPECT_FALSE(ask(quorAPIRequest_PurchaseGetUsersPresents(cuid)).IsNewDisp());
}

TEST_F(Shop, TheTimeStampGoesBackToTheSecond)
{
    const auto owned = Json::read<quorAPIResponse_PurchaseGetUsersItems>(R"({"timestamp": 1779246037.9})");
    // The fraction .9 is cut off, not rounded up to 1779246038.
    EXPECT_EQ(quorAPIRequest_PurchasePutUsersItemId("u", "i", "r", "t", owned->timestamp).BodyString(),
              R"({"cdid":"r","transactionId":"t","timestamp":1779246037,"dishNum":0,"itemOpt":{}})");
}

TEST_F(Shop, AStoreReceiptIsTakenApart)
{
    using Request = quorAPIRequest_PurchasePostUsersAndroidReceipt;
    // Payload is a string that holds JSON, and its `json` is again a string, here "{}", which is
    // sent as "e30=".
    const auto request =
        Request::fromStoreReceipt("u", "p", R"({"Payload": "{\"json\":\"{}\",\"signature\":\"s\"}"})", "JPY");
    EXPECT_EQ(request->BodyString(), R"({"productId":"p","receipts":"e30=","signature":"s"})");
    // This is valid JSON but has no Payload, so there is nothing to send.
    EXPECT_FALSE(Request::fromStoreReceipt("u", "p", "{}", "JPY"));
}

TEST_F(Shop, ChargeSettingsAreCompletedEditedAndWrittenBack)
{
    ChargeSettings::RobotBody saved;
    saved.Init(ask(quorAPIRequest_PurchaseGetRobotsChargeSettings(cuid, cdid)), true);
    EXPECT_EQ(Json::write(saved.robot->settings->stamp), R"({"name":"","inkColor":0,"frameType":0})");
    EXPECT_EQ(saved.robot->settings->feedCommand->feedCountLimitOfDay, 3);

    // The copy must be independent: if the edit below reached `saved` as well, the second
    // comparison would find no difference.
    ChargeSettings::RobotBody edited = saved;
    // Init() on settings that are already complete must change nothing.
    edited.Init(std::nullopt, false);
    EXPECT_TRUE(edited.Equals(saved));
    edited.robot->settings->autoFeeding->lunchItemId = food;
    EXPECT_FALSE(edited.Equals(saved));
    await(send(quorAPIRequest_PurchasePutRobotsChargeSettings(cuid, cdid, edited)));
    EXPECT_TRUE(ask(quorAPIRequest_PurchaseGetRobotsChargeSettings(cuid, cdid)).Equals(edited));

    const auto user = ask(quorAPIRequest_PurchaseGetUsersChargeSettings(cuid));
    EXPECT_TRUE(await(send(quorAPIRequest_PurchasePutUsersChargeSettings(cuid, user)))->IsSuccess());
    // Settings without a value are to be left out of the body, not written as null.
    EXPECT_FALSE(cloud.requests().last().body.contains("null"));
}

TEST_F(Shop, TheStatusBlockDecidesSuccessAndPopup)
{
    // Each row holds the text, the expected success and the expected popup. The first succeeds
    // since a missing code counts as 0, the second fails since isSuccess is missing, and the last
    // shows no popup since its messageCode is empty.
    const std::tuple<const char *, bool, bool> cases[] = {
        {R"({"isSuccess": 1})", true, false},
        {R"({"code": 0})", false, false},
        {R"({"isSuccess": 1, "code": 0, "messageCode": "M"})", true, false},
        {R"({"isSuccess": 1, "code": 9001, "messageCode": "M"})", false, true},
        {R"({"isSuccess": 0, "code": 9999, "messageCode": ""})", false, false},
    };
    for (const auto &[text, isSuccess, needsPopup] : cases) {
        const auto status = Json::read<quorAPIResponse_PurchaseBase::StatusInfo>(text);
        EXPECT_EQ(status->IsSuccess(), isSuccess) << text;
        EXPECT_EQ(status->IsNeedErrorPopup(), needsPopup) << text;
    }
    // Without a status block not even the code Success matches, although a missing code inside a
    // block counts as 0.
    const quorAPIResponse_PurchaseBase silent;
    EXPECT_FALSE(silent.IsSuccess() || silent.IsMatchStatusCode(silent.Success));
}

} // namespace
