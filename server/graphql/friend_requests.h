#pragma once

#include "server/graphql/friend_records.h"
#include "server/graphql/graphql_request.h"

namespace AppSync::Friend {

template <Signature signature>
using QueryRequest = OperationRequest<quorAPIConst::QUOR_FRIEND_SERVER, Kind::Query, Query, signature>;
template <Signature signature>
using MutationRequest = OperationRequest<quorAPIConst::QUOR_FRIEND_SERVER, Kind::Mutation, Mutation, signature>;
template <Signature signature> using SubscriptionText = Document<Kind::Subscription, Subscription, signature>;

// For the lists of areas, which don't change while the app runs.
template <Signature signature> struct CachedQueryRequest : QueryRequest<signature> {
    using QueryRequest<signature>::QueryRequest;
    bool IsUseCacheIfPossible() const override { return true; }
};

namespace SubscriptionQuery {
inline constexpr SubscriptionText<"subscribeToRefreshRobotEncounter(cdid: ID!)"> SubscribeToRefreshRobotEncounter;
} // namespace SubscriptionQuery

} // namespace AppSync::Friend

using quorAPIRequest_AppSyncFriendMutationCheckAbilityContentUpdate =
    AppSync::Friend::MutationRequest<"checkAbilityContentUpdate(cdid: ID!)">;
using quorAPIRequest_AppSyncFriendMutationHideOrShowRobotFriend =
    AppSync::Friend::MutationRequest<"hideOrShowRobotFriend(cdid: ID!, targetCdid: ID!, value: Boolean)">;
using quorAPIRequest_AppSyncFriendMutationReadRobotFriendProfile =
    AppSync::Friend::MutationRequest<"readRobotFriendProfile(cdid: ID!, targetCdid: ID)">;
using quorAPIRequest_AppSyncFriendMutationRegisterUserRobot = AppSync::Friend::MutationRequest<
    "registerUserRobot(cuid: ID, productKey: String!, region: String!, zipCode: String)">;
using quorAPIRequest_AppSyncFriendMutationRegistRobotFriendByQRCode =
    AppSync::Friend::MutationRequest<"registRobotFriendByQRCode(cuid: ID!, cdid: ID!, targetCdid: ID!, key: ID!)">;
using quorAPIRequest_AppSyncFriendMutationRegistRobotFriendByTutorial = AppSync::Friend::MutationRequest<
    "registRobotFriendByTutorial(cuid: ID!, cdid: ID!, targetCdid: ID!, isCaller: Boolean!)">;
using quorAPIRequest_AppSyncFriendMutationUpdateRobotLinkageSetting =
    AppSync::Friend::MutationRequest<"updateRobotLinkageSetting(cdid: ID!, enable: Boolean)">;
using quorAPIRequest_AppSyncFriendMutationUpdateRobotProfile =
    AppSync::Friend::MutationRequest<"updateRobotProfile(cdid: ID!, profile: ProfileInput!)">;
using quorAPIRequest_AppSyncFriendMutationUpdateRobotQRCodeKey =
    AppSync::Friend::MutationRequest<"updateRobotQRCodeKey(cdid: ID!)">;
using quorAPIRequest_AppSyncFriendMutationUseUserItem =
    AppSync::Friend::MutationRequest<"useUserItem(cuid: ID!, itemId: ID!, param: UseUserItemParam!)">;
using quorAPIRequest_AppSyncFriendQueryCandidateRobotFriends =
    AppSync::Friend::QueryRequest<"candidateRobotFriends(cdid: ID!, criteria: CandidateRobotFriendsCriteriaInput!)">;
using quorAPIRequest_AppSyncFriendQueryHomeAreaAndRegion =
    AppSync::Friend::CachedQueryRequest<"homeAreaAndRegion(isGetPrivate: Boolean)">;
using quorAPIRequest_AppSyncFriendQueryRobot = AppSync::Friend::QueryRequest<"robot(cdid: ID!)">;
using quorAPIRequest_AppSyncFriendQueryRobotAbilityContentProgress = AppSync::Friend::QueryRequest<
    "robotAbilityContentProgress(cdid: ID!, afterUpdatedAt: AWSDateTime, isGetPrivate: Boolean)">;
using quorAPIRequest_AppSyncFriendQueryRobotEncounterLatest =
    AppSync::Friend::QueryRequest<"robotEncounterLatest(cdid: ID)">;
using quorAPIRequest_AppSyncFriendQueryRobotFriendAbilityContentProgress = AppSync::Friend::QueryRequest<
    "robotFriendAbilityContentProgress(cdid: ID!, targetCdid: ID!, isGetPrivate: Boolean)">;
using quorAPIRequest_AppSyncFriendQueryRobotFriendIds = AppSync::Friend::QueryRequest<"robotFriendIds(cdid: ID!)">;
using quorAPIRequest_AppSyncFriendQueryRobotFriendProfile =
    AppSync::Friend::QueryRequest<"robotFriendProfile(cdid: ID!, targetCdid: ID!)">;
using quorAPIRequest_AppSyncFriendQueryRobotFriendProfilePhoto =
    AppSync::Friend::QueryRequest<"robotFriendProfilePhoto(cdid: ID!, targetCdid: ID!, targetPpid: ID!, size: Int!)">;
using quorAPIRequest_AppSyncFriendQueryRobotFriends = AppSync::Friend::QueryRequest<
    "robotFriends(cdid: ID!, order: RobotFriendsOrder, filterType: RobotFriendsFilterType, count: Int, "
    "nextToken: String, offset: Int, region: String)">;
using quorAPIRequest_AppSyncFriendQueryRobotFrinedUnreadIds =
    AppSync::Friend::QueryRequest<"robotFrinedUnreadIds(cdid: ID!, fromTimestamp: AWSDateTime)">;
using quorAPIRequest_AppSyncFriendQueryRobotLifelog = AppSync::Friend::QueryRequest<
    "robotLifelog(cdid: ID!, fromTimestamp: AWSTimestamp!, toTimestamp: AWSTimestamp!, category: [LifelogCategory!], "
    "language: Language)">;
using quorAPIRequest_AppSyncFriendQueryRobotLinkageSetting =
    AppSync::Friend::QueryRequest<"robotLinkageSetting(cdid: ID!)">;
using quorAPIRequest_AppSyncFriendQueryRobotProfile = AppSync::Friend::QueryRequest<"robotProfile(cdid: ID!)">;
using quorAPIRequest_AppSyncFriendQueryRobotProfileByQRCode =
    AppSync::Friend::QueryRequest<"robotProfileByQRCode(cdid: ID!, key: ID!)">;
using quorAPIRequest_AppSyncFriendQueryRobotQRCodeKey = AppSync::Friend::QueryRequest<"robotQRCodeKey(cdid: ID!)">;
using quorAPIRequest_AppSyncFriendQueryTutorialRobotFriends =
    AppSync::Friend::QueryRequest<"tutorialRobotFriends(cdid: ID!, includeFriends: Boolean)">;
using quorAPIRequest_AppSyncFriendQueryTutorialStatus = AppSync::Friend::QueryRequest<"tutorialStatus(cdid: ID!)">;
using quorAPIRequest_AppSyncFriendQueryUserItems = AppSync::Friend::QueryRequest<
    "userItems(cuid: ID!, itemId: ID, itemType: Int, itemKind: Int, isGetAll: Int, language: Language, cdid: ID, "
    "together: UserItemsTogetherInput)">;
using quorAPIRequest_AppSyncFriendQueryUserRobots = AppSync::Friend::QueryRequest<"userRobots(cuid: ID!)">;

// The service offers these too; no screen sends them.
using quorAPIRequest_AppSyncFriendMutationGetResourceLock =
    AppSync::Friend::MutationRequest<"getResourceLock(cdid: ID!)">;
using quorAPIRequest_AppSyncFriendMutationInitialize = AppSync::Friend::MutationRequest<"initialize(cdid: ID!)">;
using quorAPIRequest_AppSyncFriendMutationRefreshRobotEncounter =
    AppSync::Friend::MutationRequest<"refreshRobotEncounter(cdid: ID, encounter: RobotEncounterInput!)">;
using quorAPIRequest_AppSyncFriendMutationRegistRobotFriend =
    AppSync::Friend::MutationRequest<"registRobotFriend(cuid: ID!, cdid: ID!, targetCdid: ID!)">;
using quorAPIRequest_AppSyncFriendMutationReleaseResourceLock =
    AppSync::Friend::MutationRequest<"releaseResourceLock(cdid: ID!)">;
using quorAPIRequest_AppSyncFriendMutationReportRobotEncounter =
    AppSync::Friend::MutationRequest<"reportRobotEncounter(cdid: ID, encounter: RobotEncounterInput!)">;
using quorAPIRequest_AppSyncFriendMutationReportRobotLifelog =
    AppSync::Friend::MutationRequest<"reportRobotLifelog(cdid: ID!, input: RobotLifelogInput!)">;
using quorAPIRequest_AppSyncFriendMutationReportStateToCollaborationTask = AppSync::Friend::MutationRequest<
    "reportStateToCollaborationTask(cdid: ID!, requestedTimestamp: String!, state: RobotStateInput!, "
    "runningBehavior: RobotRunningBehaviorInput!)">;
using quorAPIRequest_AppSyncFriendMutationRequestCollaborationTask = AppSync::Friend::MutationRequest<
    "requestCollaborationTask(cdid: ID!, requestedTimestamp: String!, detectedRobots: [RobotDetectedRobotInput!], "
    "requestedTask: RobotRequestedTaskInput)">;
using quorAPIRequest_AppSyncFriendQueryHomeArea = AppSync::Friend::CachedQueryRequest<"homeArea">;
using quorAPIRequest_AppSyncFriendQueryRobotEncounterSummary =
    AppSync::Friend::QueryRequest<"robotEncounterSummary(cdid: ID)">;
