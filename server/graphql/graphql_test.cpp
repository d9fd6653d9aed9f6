/*
 * Checks the text that requests produce and the rule by which answers are accepted, without
 * sending anything. Two helpers split a request body into its document and its variables. The
 * documents are compared once with their exact layout and then, for the special cases, with white
 * space evened out; the variables are compared as raw text so that their order counts. The last
 * test reads ready-made answers and asks each whether it is accepted.
 */
#include "engine/testing/scene_fixture.h"
#include "server/graphql/dish_requests.h"
#include "server/graphql/friend_requests.h"
#include "server/graphql/patrol_requests.h"
#include "server/graphql/timeline_requests.h"

using namespace AppSync;

namespace {

// Parsing the body undoes the JSON escapes, so the document comes back with its real line breaks.
// The result of the parse is dereferenced unchecked: the body has to be valid JSON.
QString documentOf(const IquorAPIRequest &request)
{
    return (*Json::read(request.BodyString()))["query"].toString();
}

// Cuts the raw text instead of parsing it, since a parsed object need not keep the order of its
// keys. From {"query":"...","variables":{"cdid":"r"}} it takes what follows the separator and
// drops the last brace, leaving {"cdid":"r"}. This holds only while variables is the last key of
// the body.
QString variablesOf(const IquorAPIRequest &request)
{
    return request.BodyString().section(R"(,"variables":)", 1).chopped(1);
}

// The selection follows the member order of JSON_RECORD in SemanticRequestOperation and goes down
// into nested records, optional ones too. Reordering a record changes the document. The empty
// arguments don't matter, because the document declares its variables whether or not they have
// values.
TEST(GraphQlDocuments, SelectEveryFieldOfTheAnswerInOrder)
{
    EXPECT_EQ(documentOf(quorAPIRequest_AppSyncVorlithMutationAddSemanticRequest({}, {})),
              R"(mutation AddSemanticRequest($cdid: ID!, $semantic: SemanticRequestInput!) {
  addSemanticRequest(cdid: $cdid, semantic: $semantic) {
    cdid
    operation
    id
    semantic {
      mapID
      x
      y
      type
      category
      userDefined {
        name
        data
      }
    }
  }
})");
}

TEST(GraphQlDocuments, FollowOneRuleWithItsFewExceptions)
{
    // Beyond the plain rule, the cases show a root field that starts with a capital and selects
    // nothing (NumDish), records of which only __typename is asked, arguments that belong to an
    // inner list instead of the root field (Photo), and a choice between types (DeleteDialog).
    const std::pair<QString, const char *> cases[] = {
        {Friend::SubscriptionQuery::SubscribeToRefreshRobotEncounter,
         "subscription SubscribeToRefreshRobotEncounter($cdid: ID!) { subscribeToRefreshRobotEncounter(cdid: $cdid) "
         "{ cdid operation encounter { robots } } }"},
        {documentOf(quorAPIRequest_AppSyncFriendQueryRobotFrinedUnreadIds({}, {})),
         "query RobotFrinedUnreadIds($cdid: ID!, $fromTimestamp: AWSDateTime) { robotFrinedUnreadIds(cdid: $cdid, "
         "fromTimestamp: $fromTimestamp) { response { result errorCode messageCode reason } "
         "body { cdid isNew isNewFeeding timestamp } } }"},
        {documentOf(quorAPIRequest_AppSyncNorvaleQueryNumDish("")),
         "query NumDish($cdid: ID) { NumDish(cdid: $cdid) }"},
        {documentOf(quorAPIRequest_AppSyncNorvaleMutationUpsertMasterNutrition({}, {})),
         "mutation UpsertMasterNutrition($itemId: ID!, $nutritions: [NutritionDataInput!]!) "
         "{ upsertMasterNutrition(itemId: $itemId, nutritions: $nutritions) { __typename } }"},
        {documentOf(quorAPIRequest_AppSyncFriendQueryHomeArea()), "query HomeArea { homeArea { __typename } }"},
        {documentOf(quorAPIRequest_AppSyncHelmspireQueryPhoto({}, {}, {})),
         "query Photo($cdid: ID!, $limit: Int, $offset: Int) "
         "{ photo(cdid: $cdid) { list(limit: $limit, offset: $offset) { __typename } } }"},
        {documentOf(quorAPIRequest_AppSyncHelmspireMutationDeleteDialog({}, {})),
         "mutation DeleteDialog($cdid: ID!, $dialogID: ID!) { deleteDialog(cdid: $cdid, dialogID: $dialogID) "
         "{ dialog { __typename ... on PhotoDialog { photo { cpid shootAt } } ... on TextDialog { text } } } }"},
    };
    // simplified() turns each run of white space into one space, so the expected texts can be
    // written on one line. The exact layout is left to the test above.
    for (const auto &[document, expected] : cases)
        EXPECT_EQ(document.simplified(), expected);
}

TEST(GraphQlDocuments, VariablesKeepTheirOrderAndLeaveOutWhatWasNotGiven)
{
    // AnyRequest lets requests of different types share one array. An empty argument drops its
    // variable, even from the middle, as purchaseId does in CancelFeed, while 0 and false are
    // values and stay. Within a record, plain numbers are written even when unset:
    // UseUserItemParam with only a cdid still sends dishNum 0 and timestamp 0. A whole double
    // loses its fraction, so 42.0 becomes 42.
    const std::pair<AnyRequest, const char *> cases[] = {
        {quorAPIRequest_AppSyncFriendQueryHomeArea(), "{}"},
        {quorAPIRequest_AppSyncNorvaleMutationCancelFeed("r", 0, {}, "u"), R"({"cdid":"r","dishNum":0,"cuid":"u"})"},
        {quorAPIRequest_AppSyncFriendMutationHideOrShowRobotFriend("r", "t", {}), R"({"cdid":"r","targetCdid":"t"})"},
        {quorAPIRequest_AppSyncVorlithMutationUpdateMissionActivity("r", "m", false),
         R"({"cdid":"r","missionID":"m","active":false})"},
        {quorAPIRequest_AppSyncFriendQueryRobotLifelog("r", 42.0, 0.5, QStringList{"FEEDING"}, "JA"),
         R"({"cdid":"r","fromTimestamp":42,"toTimestamp":0.5,"category":["FEEDING"],"language":"JA"})"},
        {quorAPIRequest_AppSyncFriendMutationUseUserItem("u", "i", Friend::UseUserItemParam{.cdid = "r"}),
         R"({"cuid":"u","itemId":"i","param":{"cdid":"r","dishNum":0,"timestamp":0}})"},
        {quorAPIRequest_AppSyncFriendQueryUserItems("u", {}, {}, 1, {}, {}, {}, Friend::RobotFriendIds{{"f"}}),
         R"({"cuid":"u","itemKind":1,"together":{"cdids":["f"]}})"},
        {quorAPIRequest_AppSyncSubscription({}, {}, "subscription", {{"cdid", 7}}), "{}"},
    };
    for (const auto &[request, expected] : cases)
        EXPECT_EQ(variablesOf(*request), expected);

    // Cdid() and Cuid() must give back the first and the fourth argument, here r and u.
    const quorAPIRequest_AppSyncNorvaleMutationCancelFeed request("r", 0, "p", "u");
    EXPECT_EQ(request.Cdid() + request.Cuid(), "ru");
    EXPECT_TRUE(request.BodyString().startsWith(R"({"query":"mutation CancelFeed()"));
}

TEST(GraphQlAnswers, AnEmptyListOfErrorsIsAFailure)
{
    // Errors that are null count as none, but a list of errors refuses the answer even when it is
    // empty, and so does an answer without data. The 7 stands among the errors to show that an
    // entry which isn't an object must not make the answer unreadable: the result of the read is
    // dereferenced at once.
    const std::pair<const char *, bool> cases[] = {
        {R"({"data":{}})", true},
        {R"({"data":{},"errors":null})", true},
        {R"({"data":{},"errors":[]})", false},
        {R"({"data":null,"errors":[{"message":"no"},7]})", false},
        {"{}", false},
    };
    for (const auto &[text, accepted] : cases)
        EXPECT_EQ(Json::read<Norvale::MutationResponse>(text)->isAccepted(), accepted) << text;
}

} // namespace
