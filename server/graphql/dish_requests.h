/*
 * Turns the operations of the dish service into types, each made from one GraphQL signature given
 * as a template argument. The query and mutation templates fix the server, the kind and the root
 * record, so an alias adds only the signature. The name before the bracket is also the name of a
 * member in Query, Mutation or Subscription, and that member is where the answer is found.
 * Subscriptions are documents instead of requests and exist as constants. In a signature, a type
 * with an exclamation mark must not be null, while one without it may be.
 */
#pragma once

#include "server/graphql/dish_records.h"
#include "server/graphql/graphql_request.h"

namespace AppSync::Norvale {

// The text itself is the template argument, so two different signatures give two unrelated types
// even when their answers look alike. For example, "DishData(cdid: ID, dishNum: Int)" makes a
// query whose payload arrives in Query::DishData, and both of its arguments may be null.
template <Signature signature>
using QueryRequest = OperationRequest<quorAPIConst::QUOR_NORVALE_SERVER, Kind::Query, Query, signature>;
// Like QueryRequest, but with Mutation as the root. "cancelFeed(cdid: ID!, dishNum: Int,
// purchaseId: ID!, cuid: ID!)" needs three ids, may leave dishNum null, and has its result in
// Mutation::cancelFeed. Using the wrong one of the two templates would pair the signature with a
// root record that lacks its member.
template <Signature signature>
using MutationRequest = OperationRequest<quorAPIConst::QUOR_NORVALE_SERVER, Kind::Mutation, Mutation, signature>;
// Takes no server, unlike the two templates above: it describes only the kind, the root record and
// the signature.
template <Signature signature> using SubscriptionText = Document<Kind::Subscription, Subscription, signature>;

namespace SubscriptionQuery {
// The id is required here, whereas the DishData query lets it be null. There is no dish number
// among the arguments, so a listener tells the dishes apart by dishNum in the record it gets.
inline constexpr SubscriptionText<"updatedDishData(cdid: ID!)"> UpdatedDishData;
// Pushes arrive in Subscription::updatedStomachData. Being inline, the constant is one object for
// the whole program, however many sources include this header.
inline constexpr SubscriptionText<"updatedStomachData(cdid: ID!)"> UpdatedStomachData;
} // namespace SubscriptionQuery

} // namespace AppSync::Norvale

using quorAPIRequest_AppSyncNorvaleMutationRefreshDishData =
    AppSync::Norvale::MutationRequest<"refreshDishData(cdid: ID, dishNum: Int)">;
using quorAPIRequest_AppSyncNorvaleMutationCancelFeed =
    AppSync::Norvale::MutationRequest<"cancelFeed(cdid: ID!, dishNum: Int, purchaseId: ID!, cuid: ID!)">;

// The service offers these too; no screen sends them.
using quorAPIRequest_AppSyncNorvaleMutationDeleteConsumeStats =
    AppSync::Norvale::MutationRequest<"deleteConsumeStats(itemId: ID!)">;
using quorAPIRequest_AppSyncNorvaleMutationDeleteDishData =
    AppSync::Norvale::MutationRequest<"deleteDishData(cdid: ID, dishNum: Int)">;
using quorAPIRequest_AppSyncNorvaleMutationDeleteMasterFeed =
    AppSync::Norvale::MutationRequest<"deleteMasterFeed(itemTypeId: ID!)">;
using quorAPIRequest_AppSyncNorvaleMutationDeleteMyPreference =
    AppSync::Norvale::MutationRequest<"deleteMyPreference(cdid: ID, preferId: String!)">;
using quorAPIRequest_AppSyncNorvaleMutationDeleteStomachData =
    AppSync::Norvale::MutationRequest<"deleteStomachData(cdid: ID)">;
using quorAPIRequest_AppSyncNorvaleMutationExtendTimeout =
    AppSync::Norvale::MutationRequest<"extendTimeout(cdid: ID, dishNum: Int)">;
using quorAPIRequest_AppSyncNorvaleMutationFeedCommands =
    AppSync::Norvale::MutationRequest<"feedCommands(cdid: ID, inp: FeedCommandsInput!)">;
using quorAPIRequest_AppSyncNorvaleMutationFinishEating =
    AppSync::Norvale::MutationRequest<"finishEating(cdid: ID, dishNum: Int, purchaseId: ID!)">;
using quorAPIRequest_AppSyncNorvaleMutationGetResourceLock =
    AppSync::Norvale::MutationRequest<"getResourceLock(cdid: ID!)">;
using quorAPIRequest_AppSyncNorvaleMutationIncrementConsumeStats =
    AppSync::Norvale::MutationRequest<"incrementConsumeStats(itemId: ID!)">;
using quorAPIRequest_AppSyncNorvaleMutationInitialize = AppSync::Norvale::MutationRequest<"initialize(cdid: ID!)">;
using quorAPIRequest_AppSyncNorvaleMutationInsertStomachItem =
    AppSync::Norvale::MutationRequest<"insertStomachItem(cdid: ID, itemTypeId: ID!, purchaseId: ID!)">;
using quorAPIRequest_AppSyncNorvaleMutationPrepareEating =
    AppSync::Norvale::MutationRequest<"prepareEating(cdid: ID, dishNum: Int, inp: EatingInput!)">;
using quorAPIRequest_AppSyncNorvaleMutationPutFeed =
    AppSync::Norvale::MutationRequest<"putFeed(cdid: ID!, dishNum: Int, inp: FeedingInput!)">;
using quorAPIRequest_AppSyncNorvaleMutationRefreshMyPreference =
    AppSync::Norvale::MutationRequest<"refreshMyPreference(cdid: ID)">;
using quorAPIRequest_AppSyncNorvaleMutationRefreshStomachData =
    AppSync::Norvale::MutationRequest<"refreshStomachData(cdid: ID)">;
using quorAPIRequest_AppSyncNorvaleMutationReleaseResourceLock =
    AppSync::Norvale::MutationRequest<"releaseResourceLock(cdid: ID!)">;
using quorAPIRequest_AppSyncNorvaleMutationStartEating =
    AppSync::Norvale::MutationRequest<"startEating(cdid: ID, dishNum: Int, inp: EatingInput!)">;
using quorAPIRequest_AppSyncNorvaleMutationUpdateEatOpt =
    AppSync::Norvale::MutationRequest<"updateEatOpt(cdid: ID, dishNum: Int, eatOpt: String!)">;
using quorAPIRequest_AppSyncNorvaleMutationUpdateFeedOpt =
    AppSync::Norvale::MutationRequest<"updateFeedOpt(cdid: ID!, dishNum: Int, feedOpt: String!)">;
using quorAPIRequest_AppSyncNorvaleMutationUpsertConsumeStats =
    AppSync::Norvale::MutationRequest<"upsertConsumeStats(itemId: ID!, count: Int!)">;
using quorAPIRequest_AppSyncNorvaleMutationUpsertDishData =
    AppSync::Norvale::MutationRequest<"upsertDishData(cdid: ID, dishNum: Int, inp: DishDataInput!)">;
using quorAPIRequest_AppSyncNorvaleMutationUpsertMasterFeed =
    AppSync::Norvale::MutationRequest<"upsertMasterFeed(itemTypeId: ID!, inp: MasterFeedInput!)">;
using quorAPIRequest_AppSyncNorvaleMutationUpsertMasterNutrition =
    AppSync::Norvale::MutationRequest<"upsertMasterNutrition(itemId: ID!, nutritions: [NutritionDataInput!]!)">;
using quorAPIRequest_AppSyncNorvaleMutationUpsertMyPreference =
    AppSync::Norvale::MutationRequest<"upsertMyPreference(cdid: ID, preferId: String!, preferLevel: PreferLevel!)">;
using quorAPIRequest_AppSyncNorvaleQueryApiInfo = AppSync::Norvale::QueryRequest<"ApiInfo(cdid: ID)">;
using quorAPIRequest_AppSyncNorvaleQueryConsumeStats = AppSync::Norvale::QueryRequest<"ConsumeStats(itemId: ID)">;
using quorAPIRequest_AppSyncNorvaleQueryDishData = AppSync::Norvale::QueryRequest<"DishData(cdid: ID, dishNum: Int)">;
using quorAPIRequest_AppSyncNorvaleQueryMasterFeed = AppSync::Norvale::QueryRequest<"MasterFeed(itemTypeId: ID!)">;
using quorAPIRequest_AppSyncNorvaleQueryMasterNutrition =
    AppSync::Norvale::QueryRequest<"MasterNutrition(itemId: ID!, tagName: String)">;
using quorAPIRequest_AppSyncNorvaleQueryMyPreference =
    AppSync::Norvale::QueryRequest<"MyPreference(cdid: ID!, preferId: String)">;
using quorAPIRequest_AppSyncNorvaleQueryNumDish = AppSync::Norvale::QueryRequest<"NumDish(cdid: ID)">;
using quorAPIRequest_AppSyncNorvaleQueryReadStomachData = AppSync::Norvale::QueryRequest<"readStomachData(cdid: ID)">;
