/*
 * Makes one request type out of each GraphQL signature of this service. The signature is itself
 * the template argument: from it come the name of the operation, the arguments a caller passes and
 * the variables that are sent, while the fields to ask for come from the record that Query or
 * Mutation holds under the same root field. The three templates fix the server, the kind and the
 * record, and the aliases below give the results the names by which callers construct them. A new
 * operation therefore needs a signature here and a member of the same name in the records.
 */
#pragma once

#include "server/graphql/graphql_request.h"
#include "server/graphql/patrol_records.h"

namespace AppSync::Vorlith {

// As an example, getPerson(cdid: ID!, id: ID!) becomes an operation GetPerson with the variables
// $cdid and $id, which passes both on to getPerson and selects the members of Person. The
// arguments of the constructor follow the order of the signature. Where two neighbours are both of
// type ID, swapping them in the signature still compiles at the callers, who would then send each
// value under the other's name. A type without an exclamation mark is optional, and an empty
// argument leaves its variable out.
template <Signature signature>
using QueryRequest = OperationRequest<quorAPIConst::QUOR_VORLITH_SERVER, Kind::Query, Query, signature>;
// Differs from QueryRequest only in the kind and in the record that receives the answer. A
// signature such as updateMissionActivity(cdid: ID!, missionID: ID!, active: Boolean!) called with
// r, m and false sends the variables {"cdid":"r","missionID":"m","active":false}: the false is a
// given value and isn't dropped.
template <Signature signature>
using MutationRequest = OperationRequest<quorAPIConst::QUOR_VORLITH_SERVER, Kind::Mutation, Mutation, signature>;
// A document alone, with no server and no values, and so not something to send like the two
// requests above. Subscription is a plain JSON object in this namespace, so these root fields have
// no typed members of the kind Query and Mutation offer.
template <Signature signature> using SubscriptionText = Document<Kind::Subscription, Subscription, signature>;

namespace SubscriptionQuery {
// Being inline constexpr, each constant is built at compile time and is one and the same object in
// all sources that include this header. By the common rule its text begins with subscription
// SubscribeToMapOperation($cdid: ID!), so whoever uses it has to supply the cdid along with it.
inline constexpr SubscriptionText<"subscribeToMapOperation(cdid: ID!)"> SubscribeToMapOperation;
inline constexpr SubscriptionText<"subscribeToSemanticRequestOperation(cdid: ID!)"> SubscribeToSemanticRequestOperation;
inline constexpr SubscriptionText<"subscribeToPersonOperation(cdid: ID!)"> SubscribeToPersonOperation;
inline constexpr SubscriptionText<"subscribeToMissionOperation(cdid: ID!)"> SubscribeToMissionOperation;
inline constexpr SubscriptionText<"subscribeToTaskOperation(cdid: ID!)"> SubscribeToTaskOperation;
inline constexpr SubscriptionText<"subscribeToAbilityOperation(cdid: ID!)"> SubscribeToAbilityOperation;
// As with the others, the constant bears the name of the operation, which is the root field with
// its first letter made a capital. Renaming the constant alone changes nothing in the document,
// since that is made from the signature.
inline constexpr SubscriptionText<"subscribeToMapEditOperation(cdid: ID!)"> SubscribeToMapEditOperation;
} // namespace SubscriptionQuery

} // namespace AppSync::Vorlith

using quorAPIRequest_AppSyncVorlithMutationAddNewMission =
    AppSync::Vorlith::MutationRequest<"addNewMission(cdid: ID!, mission: MissionInput!)">;
using quorAPIRequest_AppSyncVorlithMutationUpdateMission =
    AppSync::Vorlith::MutationRequest<"updateMission(cdid: ID!, missionID: ID!, mission: MissionInput!)">;
using quorAPIRequest_AppSyncVorlithMutationUpdateMissionActivity =
    AppSync::Vorlith::MutationRequest<"updateMissionActivity(cdid: ID!, missionID: ID!, active: Boolean!)">;
using quorAPIRequest_AppSyncVorlithMutationUpdatePerson =
    AppSync::Vorlith::MutationRequest<"updatePerson(cdid: ID!, id: ID!, person: PersonInput!)">;
using quorAPIRequest_AppSyncVorlithMutationRemovePerson =
    AppSync::Vorlith::MutationRequest<"removePerson(cdid: ID!, id: ID!)">;
using quorAPIRequest_AppSyncVorlithMutationAddSemanticRequest =
    AppSync::Vorlith::MutationRequest<"addSemanticRequest(cdid: ID!, semantic: SemanticRequestInput!)">;
using quorAPIRequest_AppSyncVorlithMutationUpdateSemanticRequest =
    AppSync::Vorlith::MutationRequest<"updateSemanticRequest(cdid: ID!, id: ID!, semantic: SemanticRequestInput!)">;
using quorAPIRequest_AppSyncVorlithMutationRemoveSemanticRequest =
    AppSync::Vorlith::MutationRequest<"removeSemanticRequest(cdid: ID!, id: ID!)">;
using quorAPIRequest_AppSyncVorlithMutationEditMyMap =
    AppSync::Vorlith::MutationRequest<"editMyMap(cdid: ID!, input: MapEditInput!)">;
using quorAPIRequest_AppSyncVorlithMutationRemoveMission =
    AppSync::Vorlith::MutationRequest<"removeMission(cdid: ID!, missionID: ID!)">;
using quorAPIRequest_AppSyncVorlithQueryGetCurrentMap = AppSync::Vorlith::QueryRequest<"getCurrentMap(cdid: ID!)">;
using quorAPIRequest_AppSyncVorlithQueryGetPerson = AppSync::Vorlith::QueryRequest<"getPerson(cdid: ID!, id: ID!)">;
using quorAPIRequest_AppSyncVorlithQueryGetLastUpdatedPerson =
    AppSync::Vorlith::QueryRequest<"getLastUpdatedPerson(cdid: ID!, registrationType: PersonRegistrationType)">;
using quorAPIRequest_AppSyncVorlithQueryListPeople =
    AppSync::Vorlith::QueryRequest<"listPeople(cdid: ID!, registrationType: PersonRegistrationType)">;
using quorAPIRequest_AppSyncVorlithQueryListCurrentMissions =
    AppSync::Vorlith::QueryRequest<"listCurrentMissions(cdid: ID!)">;
using quorAPIRequest_AppSyncVorlithQueryListUnfinishedMissions =
    AppSync::Vorlith::QueryRequest<"listUnfinishedMissions(cdid: ID!, from: AWSTimestamp!, to: AWSTimestamp!)">;
using quorAPIRequest_AppSyncVorlithQueryListPatrolReports =
    AppSync::Vorlith::QueryRequest<"listPatrolReports(cdid: ID!, from: AWSDate!, to: AWSDate!)">;
using quorAPIRequest_AppSyncVorlithQueryListMissions =
    AppSync::Vorlith::QueryRequest<"listMissions(cdid: ID!, from: AWSTimestamp!, to: AWSTimestamp!)">;
using quorAPIRequest_AppSyncVorlithQueryListFinishedMissions =
    AppSync::Vorlith::QueryRequest<"listFinishedMissions(cdid: ID!, from: AWSTimestamp!, to: AWSTimestamp!)">;

// The service offers these too; no screen sends them.
using quorAPIRequest_AppSyncVorlithMutationAddMyMap = AppSync::Vorlith::MutationRequest<"addMyMap(map: MapInput!)">;
using quorAPIRequest_AppSyncVorlithMutationUpdateMyMap =
    AppSync::Vorlith::MutationRequest<"updateMyMap(id: ID!, map: MapInput!)">;
using quorAPIRequest_AppSyncVorlithMutationAddMyPerson =
    AppSync::Vorlith::MutationRequest<"addMyPerson(person: MyPersonInput!)">;
using quorAPIRequest_AppSyncVorlithMutationUpdateMyPerson =
    AppSync::Vorlith::MutationRequest<"updateMyPerson(id: ID!, person: MyPersonInput!)">;
using quorAPIRequest_AppSyncVorlithMutationAddPersonDetection =
    AppSync::Vorlith::MutationRequest<"addPersonDetection(cdid: ID!, person: MyPersonInput!)">;
using quorAPIRequest_AppSyncVorlithMutationUpdatePersonDetection =
    AppSync::Vorlith::MutationRequest<"updatePersonDetection(cdid: ID!, id: ID!, person: MyPersonInput!)">;
using quorAPIRequest_AppSyncVorlithMutationStartMission =
    AppSync::Vorlith::MutationRequest<"startMission(cdid: ID!, missionID: ID!)">;
using quorAPIRequest_AppSyncVorlithMutationOngoingMission =
    AppSync::Vorlith::MutationRequest<"ongoingMission(cdid: ID!, missionID: ID!)">;
using quorAPIRequest_AppSyncVorlithMutationDoneMission =
    AppSync::Vorlith::MutationRequest<"doneMission(cdid: ID!, missionID: ID!)">;
using quorAPIRequest_AppSyncVorlithMutationStopMission =
    AppSync::Vorlith::MutationRequest<"stopMission(cdid: ID!, missionID: ID!)">;
using quorAPIRequest_AppSyncVorlithMutationFinishMission =
    AppSync::Vorlith::MutationRequest<"finishMission(cdid: ID!, missionID: ID!)">;
using quorAPIRequest_AppSyncVorlithMutationCompletedTask =
    AppSync::Vorlith::MutationRequest<"completedTask(cdid: ID!, taskID: ID!)">;
using quorAPIRequest_AppSyncVorlithMutationUpdateAbilityCounts =
    AppSync::Vorlith::MutationRequest<"updateAbilityCounts(cdid: ID!, ability: AbilityInput!)">;
using quorAPIRequest_AppSyncVorlithMutationInitialize = AppSync::Vorlith::MutationRequest<"initialize(cdid: ID!)">;
using quorAPIRequest_AppSyncVorlithMutationGetResourceLock =
    AppSync::Vorlith::MutationRequest<"getResourceLock(cdid: ID!)">;
using quorAPIRequest_AppSyncVorlithMutationReleaseResourceLock =
    AppSync::Vorlith::MutationRequest<"releaseResourceLock(cdid: ID!)">;
using quorAPIRequest_AppSyncVorlithQueryGetMap = AppSync::Vorlith::QueryRequest<"getMap(cdid: ID!, id: ID!)">;
using quorAPIRequest_AppSyncVorlithQueryListMaps = AppSync::Vorlith::QueryRequest<"listMaps(cdid: ID!)">;
using quorAPIRequest_AppSyncVorlithQueryListUserDefinedSemantics =
    AppSync::Vorlith::QueryRequest<"listUserDefinedSemantics(cdid: ID!, mapID: ID!)">;
using quorAPIRequest_AppSyncVorlithQueryListAbilityLevels =
    AppSync::Vorlith::QueryRequest<"listAbilityLevels(cdid: ID!)">;
using quorAPIRequest_AppSyncVorlithQueryListAbilityCounts =
    AppSync::Vorlith::QueryRequest<"listAbilityCounts(cdid: ID!)">;
using quorAPIRequest_AppSyncVorlithQueryDeviceConfig =
    AppSync::Vorlith::QueryRequest<"deviceConfig(modelName: String!)">;
using quorAPIRequest_AppSyncVorlithQueryDeviceShadow = AppSync::Vorlith::QueryRequest<"deviceShadow(cdid: ID!)">;
