#include "server/graphql/dish_requests.h"
#include "server/graphql/friend_requests.h"
#include "server/graphql/patrol_requests.h"
#include "server/queue/api_controller.h"
#include "server/testing/signed_in_fixture.h"

using namespace AppSync;

namespace {

// The stand-in has its own copy of the schema, and complains of every document or variable that differs from it.
class GraphQlServices : public SignedInTest {
protected:
    // GoogleTest constructs the fixture anew for each TEST_F, so these sets are loaded before each
    // test body runs.
    GraphQlServices() { cloud.load({"friends", "shop", "patrol", "spare_robot"}); }

    // The operation must also have done its work.
    template <class Request> auto dataOf(const Request &request)
    {
        // The body opens with the query key, then the kind and name of the operation, so sixty
        // characters tell which request failed when a whole batch is sent from one statement.
        SCOPED_TRACE(qPrintable(request.BodyString().left(60)));
        const ApiProc proc = await(send(request));
        const auto answer = proc->read<typename Request::ResponseBody>();
        // EXPECT rather than ASSERT, because ASSERT macros return without a value and this
        // function has to return one.
        EXPECT_TRUE(answer && answer->isAccepted());
        const Json::Value plain = proc->read<Json::Value>().value_or(Json::Value());
        // A null root field fails even if the answer as a whole was accepted. A record that
        // carries no response.result, such as those of the patrol service, falls back to SUCCESS
        // and passes; any other result text fails.
        for (const auto &[rootField, record] : plain["data"].toObject())
            EXPECT_TRUE(!record.isNull() && record["response"]["result"].toString("SUCCESS") == "SUCCESS");
        // An unreadable answer yields the data of a default answer, which is why callers test the
        // optionals before they dereference them.
        return answer.value_or(typename Request::ResponseBody()).data;
    }

    // The comma fold runs from left to right and dataOf() waits each time, so a request is sent
    // only after the one before it was answered.
    template <class... Requests> void expectAccepted(const Requests &...requests) { (dataOf(requests), ...); }

    const QString cuid = Cloud::ownerId;
    const QString cdid = Cloud::robotId;
    // Whole seconds held in a double, the type in which the records carry timestamps. The tests
    // use it as the end of ranges that start at 0.
    const double now = double(clock.utc().toSecsSinceEpoch());
};

// Follows one meal through its chain: the dish is vacant, the items are listed, one is used, and
// that use is cancelled. Each of the last two steps needs a value from the answer before it.
TEST_F(GraphQlServices, Dish)
{
    const auto data = dataOf(quorAPIRequest_AppSyncNorvaleMutationRefreshDishData(cdid, 0));
    ASSERT_TRUE(data && data->refreshDishData);
    EXPECT_EQ(enumFromName<Norvale::DishState>(data->refreshDishData->status), Norvale::DishState::VACANT);

    // The empty arguments are variables left out. The last one goes out as together and names the
    // friend whose tastes are read below.
    const auto owned = dataOf(quorAPIRequest_AppSyncFriendQueryUserItems(cuid, {}, {}, {}, {}, "EN", cdid,
                                                                         Friend::RobotFriendIds{{"friend-1"}}));
    ASSERT_TRUE(owned && owned->userItems && owned->userItems->body && owned->userItems->body->itemList);
    // value(0) gives a default element for an empty list, so a missing item or taste ends in a
    // failed comparison below, not in a read out of range.
    const auto tastes = owned->userItems->body->itemList->value(0).together;
    EXPECT_EQ(tastes ? tastes->targets.value(0).preferLevel : "", "PreferLevelLove");
    // The transaction id comes from the list just read, so the items have to be asked for before
    // one can be used.
    const Friend::UseUserItemParam meal{
        .cdid = cdid, .transactionId = owned->userItems->body->itemsTransactionId, .timestamp = now};
    const auto used = dataOf(quorAPIRequest_AppSyncFriendMutationUseUserItem(cuid, "ITEM_010010000000001", meal));
    ASSERT_TRUE(used && used->useUserItem && used->useUserItem->body);
    // Cancelling names the purchase that useUserItem returned, not the item.
    expectAccepted(quorAPIRequest_AppSyncNorvaleMutationCancelFeed(cdid, 0, used->useUserItem->body->purchaseId, cuid));
}

TEST_F(GraphQlServices, Friends)
{
    const QString other = "friend-1";
    const auto data = dataOf(quorAPIRequest_AppSyncFriendQueryRobotFriendProfile(cdid, other));
    ASSERT_TRUE(data && data->robotFriendProfile && data->robotFriendProfile->body);
    EXPECT_EQ(data->robotFriendProfile->body->name, "Biscuit");

    // All these requests are built before the first is sent, so none of them can take a value from
    // another's answer.
    expectAccepted(
        quorAPIRequest_AppSyncFriendMutationCheckAbilityContentUpdate(cdid),
        quorAPIRequest_AppSyncFriendMutationHideOrShowRobotFriend(cdid, other, false),
        quorAPIRequest_AppSyncFriendMutationReadRobotFriendProfile(cdid, other),
        quorAPIRequest_AppSyncFriendMutationRegisterUserRobot(cuid, "MIVO-0000-0003", "U8", "94103"),
        quorAPIRequest_AppSyncFriendMutationRegistRobotFriendByQRCode(cuid, cdid, "friend-4", "key-kinako"),
        quorAPIRequest_AppSyncFriendMutationRegistRobotFriendByTutorial(cuid, cdid, "friend-5", true),
        quorAPIRequest_AppSyncFriendMutationUpdateRobotLinkageSetting(cdid, true),
        quorAPIRequest_AppSyncFriendMutationUpdateRobotProfile(cdid, Friend::ProfileInput{.ownerNickname = "あおい"}),
        quorAPIRequest_AppSyncFriendMutationUpdateRobotQRCodeKey(cdid),
        quorAPIRequest_AppSyncFriendQueryCandidateRobotFriends(
            cdid, Friend::CandidateRobotFriendsCriteriaInput{.language = "EN"}),
        quorAPIRequest_AppSyncFriendQueryRobot(cdid),
        quorAPIRequest_AppSyncFriendQueryRobotAbilityContentProgress(cdid, {}, false),
        quorAPIRequest_AppSyncFriendQueryRobotEncounterLatest(cdid),
        quorAPIRequest_AppSyncFriendQueryRobotFriendAbilityContentProgress(cdid, other, false),
        quorAPIRequest_AppSyncFriendQueryRobotFriendIds(cdid),
        quorAPIRequest_AppSyncFriendQueryRobotFriendProfilePhoto(cdid, other, "photo", 128),
        quorAPIRequest_AppSyncFriendQueryRobotFriends(cdid, "NAME_ASC", "DISPLAY_ONLY", 20, {}, {}, {}),
        quorAPIRequest_AppSyncFriendQueryRobotFrinedUnreadIds(cdid, "2024-03-05T14:05:09Z"),
        quorAPIRequest_AppSyncFriendQueryRobotLifelog(cdid, 0, now, QStringList{"FEEDING"}, "EN"),
        quorAPIRequest_AppSyncFriendQueryRobotLinkageSetting(cdid), quorAPIRequest_AppSyncFriendQueryRobotProfile(cdid),
        quorAPIRequest_AppSyncFriendQueryRobotProfileByQRCode(other, "key-biscuit"),
        quorAPIRequest_AppSyncFriendQueryRobotQRCodeKey(cdid),
        quorAPIRequest_AppSyncFriendQueryTutorialRobotFriends(cdid, true),
        quorAPIRequest_AppSyncFriendQueryTutorialStatus(cdid),
        quorAPIRequest_AppSyncFriendQueryUserItems(cuid, {}, {}, 1, 1, "EN", cdid, Friend::RobotFriendIds{{other}}),
        quorAPIRequest_AppSyncFriendQueryUserRobots(cuid));
}

TEST_F(GraphQlServices, TheListOfAreasIsAskedForOnce)
{
    // The second request starts after the first was answered, and must be accepted although the
    // cloud counts a single one: it is met from the earlier answer, not by joining two that run at
    // once.
    expectAccepted(quorAPIRequest_AppSyncFriendQueryHomeAreaAndRegion(false),
                   quorAPIRequest_AppSyncFriendQueryHomeAreaAndRegion(false));
    EXPECT_EQ(cloud.requests("homeAreaAndRegion").size(), 1);
}

TEST_F(GraphQlServices, Patrol)
{
    // The three braces around the task are, from outside in, the optional, the list and the one
    // TaskInput. In cron notation the occurrence means 09:00 each day.
    const Vorlith::MissionInput mission{.type = "PATROL",
                                        .schemaVersion = "1",
                                        .occurrenceUTC = "0 9 * * *",
                                        .durationMinutes = 10,
                                        .tasks = {{{.goalType = "PERSON", .objectiveID = "person-1"}}}};
    const auto added = dataOf(quorAPIRequest_AppSyncVorlithMutationAddNewMission(cdid, mission));
    ASSERT_TRUE(added && added->addNewMission && added->addNewMission->mission);
    // The service chooses the id, so the mission has to be added before it can be updated,
    // switched off or removed.
    const QString missionId = added->addNewMission->mission->id;
    const Vorlith::SemanticRequest marker{.mapID = "map-1", .x = 1, .y = 0.5, .type = "PLACE", .category = "USER"};

    // Order counts: the mission is updated and listed before it is removed, and marker-kitchen is
    // updated before it is removed. Missions are ranged by seconds, reports by dates written as
    // text.
    expectAccepted(
        quorAPIRequest_AppSyncVorlithMutationUpdateMission(cdid, missionId, mission),
        quorAPIRequest_AppSyncVorlithMutationUpdateMissionActivity(cdid, missionId, false),
        quorAPIRequest_AppSyncVorlithQueryListCurrentMissions(cdid),
        quorAPIRequest_AppSyncVorlithQueryListMissions(cdid, 0, now),
        quorAPIRequest_AppSyncVorlithQueryListUnfinishedMissions(cdid, 0, now),
        quorAPIRequest_AppSyncVorlithQueryListFinishedMissions(cdid, 0, now),
        quorAPIRequest_AppSyncVorlithMutationRemoveMission(cdid, missionId),
        quorAPIRequest_AppSyncVorlithQueryListPatrolReports(cdid, "2000-01-01", "2100-01-01"),
        quorAPIRequest_AppSyncVorlithQueryListPeople(cdid, {}),
        quorAPIRequest_AppSyncVorlithQueryGetPerson(cdid, "person-1"),
        quorAPIRequest_AppSyncVorlithQueryGetLastUpdatedPerson(cdid, "MANUAL"),
        quorAPIRequest_AppSyncVorlithMutationUpdatePerson(cdid, "person-1", Vorlith::PersonInput{.name = "Sam"}),
        quorAPIRequest_AppSyncVorlithMutationRemovePerson(cdid, "person-2"),
        quorAPIRequest_AppSyncVorlithQueryGetCurrentMap(cdid),
        quorAPIRequest_AppSyncVorlithMutationAddSemanticRequest(cdid, marker),
        quorAPIRequest_AppSyncVorlithMutationUpdateSemanticRequest(cdid, "marker-kitchen", marker),
        quorAPIRequest_AppSyncVorlithMutationRemoveSemanticRequest(cdid, "marker-kitchen"),
        quorAPIRequest_AppSyncVorlithMutationEditMyMap(cdid, Vorlith::MapEdit{"map-1", "ROTATE", "90"}));
}

} // namespace
