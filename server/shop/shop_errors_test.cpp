/*
 * Runs the error handling of the shop and of the friends against a simulated cloud and compares
 * the popups that open. The fixture publishes a small table of messages and loads it, so the codes
 * A and B have texts while X has none. The first four tests walk through cases: each prepares an
 * answer, lets errorPopupsOf run the task that reports it, and compares the texts, joined by " |
 * ", where an empty one means no popup. The last three check plain verdicts.
 */
#include "server/shop/shop_errors.h"

#include "server/graphql/friend_errors.h"
#include "server/queue/api_controller.h"
#include "server/queue/forbidden.h"
#include "server/shop/purchase_messages.h"
#include "server/shop/shop_requests.h"
#include "server/testing/error_popups.h"
#include "server/testing/signed_in_fixture.h"
#include "ui/loading/loading_icon.h"

using namespace Util::APIUtility;
using enum eStringID;

namespace {

class WordedErrors : public SignedInTest {
public:
    WordedErrors()
    {
        // UpdateMessage asks through a cache; with this, a table published later in a test is not
        // simply answered from it.
        cloud.data("cacheControl").set("no-cache");
        publishMessages(R"({"A": {"message": "Too few coins"}, "B": {"message": "Sold out"}})");
    }

    static PurchaseStaticMessageManager &messages() { return PurchaseStaticMessageManager::Instance(); }
    // Waits until the update has ended, so a test can use the new table at once.
    void publishMessages(const QByteArray &text)
    {
        cloud.putStaticFile(quor00_TextManager::GetSystemLanguagePurchaseSystemMessageJsonProxy(), text);
        await(messages().UpdateMessage());
    }
    // Gives a finished request with the wanted status and body. Which request it is doesn't matter
    // to the functions that judge it.
    ApiProc answeredWith(int status, const QByteArray &body)
    {
        cloud.switches.answer("/chargeSettings", Response(body, "application/json", status), 1);
        return await(send(quorAPIRequest_PurchaseGetUsersChargeSettings(Cloud::ownerId)));
    }
};

TEST_F(WordedErrors, AShopAnswerShowsEachPartialErrorOnceOrElseItsStatus)
{
    // In the first case B, A, B gives two popups in the order of first appearance, and the status
    // block is ignored. In the second, one part lacks its code and the other its message code, so
    // neither counts and the status speaks.
    const std::pair<const char *, QString> cases[] = {
        {R"("itemStatus": [{"code": 1, "msg_code": "B"}, {"code": 2, "msg_code": "A"}, {"code": 3, "msg_code": "B"}],
            "statusInfo": {"code": 9, "messageCode": "X"})",
         "Sold out | Too few coins"},
        {R"("itemStatus": [{"msg_code": "B"}, {"code": 2}], "statusInfo": {"code": 9, "messageCode": "A"})",
         "Too few coins"},
        {R"("statusInfo": {"code": 9, "messageCode": "X"})", textOf(QUOR_STR_ERR_FOOD_TOP_UNKNOWN_ERR)},
        {R"("statusInfo": {"code": 9})", textOf(QUOR_STR_ERR_FOOD_TOP_UNKNOWN_ERR)},
        {"", textOf(QUOR_STR_ERR_FOOD_TOP_UNKNOWN_ERR)},
        {R"("statusInfo": {"isSuccess": 1, "code": 0})", ""},
    };
    publishMessages("[broken"); // The earlier table stays.
    for (const auto &[members, popups] : cases) {
        // The cases hold only the members. The empty one becomes {}, an answer without a status
        // block, which counts as a failure.
        const auto answer = Json::read<quorAPIResponse_PurchasePostUsersItemProductId>('{' + QByteArray(members) + '}');
        EXPECT_EQ(errorPopupsOf(*this, [&] { return messages().CheckAndShowErrorPopup(*answer); }), popups) << members;
    }
}

TEST_F(WordedErrors, TheShopOpensOnlyWhenItSaysThatThereIsNoMaintenance)
{
    // Maintenance or not, failed requests before the first proper answer, whether the shop opens,
    // and the popups. Three failures are waited out; 100 outlast the limit and end in the general
    // dialog.
    const std::tuple<bool, int, bool, QString> cases[] = {
        {false, 0, true, ""},
        {false, 3, true, ""},
        {true, 0, false, textOf(QUOR_STR_ERR_GENERAL_503_ERR)},
        {false, 100, false, textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR)},
    };
    for (const auto &[isUnderMaintenance, failures, opens, popups] : cases) {
        cloud.switches.shopMaintenance = isUnderMaintenance;
        // 400 is neither 200 nor 500, so the loop asks again.
        if (failures > 0)
            cloud.switches.fail("maintenanceInfo", 400, failures);
        cloud.forgetRequests();
        // Starts as the opposite of what is expected, so a task that never sets it fails the test.
        bool opened = !opens;
        const auto enter = [&]() -> Task<> { opened = co_await CheckNoMaintenanceWithErrorPopup(); };
        EXPECT_EQ(errorPopupsOf(*this, enter), popups);
        EXPECT_EQ(opened, opens);
        // 0, 3 and 100 failures should give 1, 4 and 20 requests. One more or less is allowed,
        // since the last request depends on how the clock's steps meet the limit.
        EXPECT_NEAR(cloud.requests("maintenanceInfo").size(), std::min(failures + 1, 20), 1);
        step(5);
        EXPECT_FALSE(Util::Utility::IsShowLoadingIcon());
    }
}

TEST_F(WordedErrors, AFailedItemUseNamesTheFoodThatRanOut)
{
    const QByteArray shortage = R"({"errorCode": "ZRCRG-E0404002"})";
    // The shortage is named only for a 404 with this code and a food's name. With status 500 the
    // same body is not looked into.
    const std::tuple<int, QByteArray, const char *, QString> cases[] = {
        {200, R"({"user": {}})", "Milk", ""},
        {404, shortage, "Milk", textOf(QUOR_STR_ERR_FOOD_FUN_CONF_FEED_SHORTAGE).replace("[FEED_NAME]", "Milk")},
        {404, shortage, "", textOf(QUOR_STR_ERR_GENERAL_UNKNOWN_ERR)},
        {404, "", "Milk", textOf(QUOR_STR_ERR_GENERAL_UNKNOWN_ERR)},
        {500, shortage, "Milk", textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR)},
    };
    for (const auto &[status, body, food, popups] : cases) {
        const ApiProc proc = answeredWith(status, body);
        EXPECT_EQ(errorPopupsOf(*this, [&, food = food] { return ShowPurchaseOperationError(proc, food); }), popups);
    }
}

TEST_F(WordedErrors, AFriendFailureIsWordedByTheOperatorsOrByItsCode)
{
    // The second and third case share an error code: A is in the table and goes before the text
    // for that code, while X is not and leaves it in force. With neither known, the general text
    // remains.
    const std::tuple<const char *, const char *, QString> cases[] = {
        {"ZRCRG-E0409003", "", textOf(QUOR_STR_ERR_FRIEND_FEED_EAT).replace("[MIVO_NAME]", "Hana")},
        {"ZRCF-E40000", "X", textOf(QUOR_STR_ERR_FRIEND_LIMIT)},
        {"ZRCF-E40000", "A", "Too few coins"},
        {"ZRC-E999999", "X", textOf(QUOR_STR_ERR_FOOD_TOP_UNKNOWN_ERR)},
    };
    AppSync::Friend::MutationResponse answer;
    const auto show = [&] { return ShowFriendOperationError(answer, "Hana"); };
    // An answer without any data has no code to go by.
    EXPECT_EQ(errorPopupsOf(*this, show), textOf(QUOR_STR_ERR_GENERAL_UNKNOWN_ERR));
    for (const auto &[errorCode, messageCode, popups] : cases) {
        // Each emplace builds the data anew, so nothing is left from the case before.
        answer.data.emplace().useUserItem.emplace().response = {"FAILURE", errorCode, messageCode};
        EXPECT_FALSE(IsFriendOperationSuccess(answer));
        EXPECT_EQ(errorPopupsOf(*this, show), popups);
    }
}

// With the flag, both spellings of the code for something not found are excused, but 500 is not.
// Without it, the first of them is a failure as well.
TEST_F(WordedErrors, AFriendQueryMayExcuseOnlyWhatWasNotFound)
{
    const auto query = [](const QString &field, const QString &code) {
        const QString text = R"({"data": {"%1": {"response": {"result": "FAILURE", "errorCode": "%2"}}}})";
        return Json::read<AppSync::Friend::QueryResponse>(text.arg(field, code)).value();
    };
    EXPECT_TRUE(IsFriendOperationSuccess(query("robotFriends", "ZRC-E040400"), true));
    EXPECT_TRUE(IsFriendOperationSuccess(query("userItems", "404"), true));
    EXPECT_FALSE(IsFriendOperationSuccess(query("robotFriends", "ZRC-E040400"), false));
    EXPECT_FALSE(IsFriendOperationSuccess(query("homeArea", "500"), true));
}

// Only a 403 can be a refusal, and the error code `patrolling` takes it out. An empty body leaves
// it one.
TEST_F(WordedErrors, APatrolIsNoRefusal)
{
    EXPECT_FALSE(IsForbiddenWithoutPatrolling(answeredWith(403, R"({"errorCode": "patrolling"})")));
    EXPECT_TRUE(IsForbiddenWithoutPatrolling(answeredWith(403, "")));
    EXPECT_FALSE(IsForbiddenWithoutPatrolling(answeredWith(404, "")));
}

// A status block with a code but no isSuccess counts as a failure, so nothing is read. A missing
// block and one that tells of success both let the settings through.
TEST_F(WordedErrors, ChargeSettingsAreUnreadOnlyWhenAStatusBlockSaysSo)
{
    EXPECT_TRUE(answeredWith(200, R"({"user": {}})")->read<ChargeSettings::UserBody>());
    EXPECT_TRUE(answeredWith(200, R"({"statusInfo": {"isSuccess": 1}})")->read<ChargeSettings::UserBody>());
    EXPECT_FALSE(answeredWith(200, R"({"statusInfo": {"code": 9001}})")->read<ChargeSettings::UserBody>());
}

} // namespace
