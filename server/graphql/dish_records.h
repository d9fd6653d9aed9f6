/*
 * Defines the records that answers of the dish service are read into. A query, a mutation and a
 * subscription each have a root record, wrapped in an Envelope, whose members lead to the same few
 * payload records. A dish or stomach payload carries its own OperationResponse beside its data, so
 * the outcome of an operation is read from the payload and not from the root. JSON_RECORD names
 * the members that take part in the JSON, so a new member has to be added to that list as well.
 */
#pragma once

#include "server/graphql/graphql_envelope.h"

// The food-dish service: what lies in a robot's dish and whether the robot may eat it.
namespace AppSync::Norvale {

// Records hold these as texts: see enumName() and enumFromName().
enum class OperationResult { SUCCESS, FAILURE, ANOTHER };
// The prefix is part of the enumerator's name, and so of the text that a record holds. Shortening
// it would break the match with those texts.
enum class DishType { DishTypeAny, DishTypeFeed, DishTypeDrink, DishTypeUnknown };
enum class DishSearchRange { RangeNarrow, RangeWide, RangeUnknown };
enum class DishState { VACANT, OCCUPIED, TARGETED, LICKED, UNKNOWN };
enum class EatType { EatTypeAlone, EatTypeCaller, EatTypeCalled, EatTypeUnknown };
enum class PreferLevel { PreferLevelNeutral, PreferLevelLike, PreferLevelLove, PreferLevelUnknown };
// Joins the way of eating with the liking: alone has neutral, like and love, while together has
// these and glee. A pattern can therefore not be worked out from EatType and PreferLevel alone.
enum class PerformPattern {
    PerformPatternAloneNeutral,
    PerformPatternAloneLike,
    PerformPatternAloneLove,
    PerformPatternTogetherNeutral,
    PerformPatternTogetherLike,
    PerformPatternTogetherLove,
    PerformPatternTogetherGlee,
    PerformPatternUnknown,
};
enum class ResourceLockState { LOCKED, UNLOCKED };

// Differs from the record of the same name in AppSync::Friend: this one has a retry flag and a
// time, but no error code or message code. The namespaces keep the two apart.
struct OperationResponse {
    QString result;
    bool retry = false;
    double responsedAt = 0;
    QString apiInfo;
    QString reason;
    JSON_RECORD(result, retry, responsedAt, apiInfo, reason)
};

struct StomachData {
    int numDigestion = 0;
    int numLimit = 0;
    JSON_RECORD(numDigestion, numLimit)
};

// The permissions start as false, so a record that was never filled allows no step of feeding or
// eating. The enum-like members are texts and start empty, which matches no enumerator.
struct DishDataResponse {
    std::optional<OperationResponse> response;
    QString cdid;
    int dishNum = 0;
    QString dishType;
    QString searchRange;
    QString status;
    bool canPutFeed = false;
    bool canCancelFeed = false;
    bool canPrepareEating = false;
    bool canStartEating = false;
    bool canFinishEating = false;
    QString itemTypeId;
    int itemType = 0;
    QString eatType;
    QString preferLevel;
    QString performPattern;
    int secArEating = 0;
    QString purchaseId;
    QString cuid;
    QString appId;
    QString behaviorId;
    QString itemName;
    QString itemOpt;
    QString dishOpt;
    QString feedOpt;
    QString eatOpt;
    double createdAt = 0;
    double updatedAt = 0;
    // Optional, so that a missing time stays distinct from a time of 0. The two times above can't
    // tell these apart.
    std::optional<double> futureAt;
    QString futureStatus;
    std::optional<StomachData> stomachData;
    JSON_RECORD(response, cdid, dishNum, dishType, searchRange, status, canPutFeed, canCancelFeed, canPrepareEating,
                canStartEating, canFinishEating, itemTypeId, itemType, eatType, preferLevel, performPattern,
                secArEating, purchaseId, cuid, appId, behaviorId, itemName, itemOpt, dishOpt, feedOpt, eatOpt,
                createdAt, updatedAt, futureAt, futureStatus, stomachData)
};

struct StomachItem {
    QString itemTypeId;
    QString purchaseId;
    double startedAt = 0;
    double completedAt = 0;
    double expiredAt = 0;
    JSON_RECORD(itemTypeId, purchaseId, startedAt, completedAt, expiredAt)
};

// Has the digestion numbers in the same StomachData as a dish answer, and adds the single items.
// An empty list can also mean that nothing was filled in, so look at the response first.
struct StomachDataResponse {
    std::optional<OperationResponse> response;
    QString cdid;
    std::optional<StomachData> stomach;
    QList<StomachItem> items;
    JSON_RECORD(response, cdid, stomach, items)
};

// One member for each root field; an answer fills only that of its operation. What the app never asks for is left
// as plain JSON.
struct Query {
    QString ApiInfo;
    Json::Value ConsumeStats;
    std::optional<DishDataResponse> DishData;
    Json::Value MasterFeed;
    Json::Value MasterNutrition;
    Json::Value MyPreference;
    // A plain number: 0 stands both for no dishes and for a field that this answer didn't fill.
    int NumDish = 0;
    std::optional<StomachDataResponse> readStomachData;
    JSON_RECORD(ApiInfo, ConsumeStats, DishData, MasterFeed, MasterNutrition, MyPreference, NumDish, readStomachData)
};

// The steps of feeding and eating give back the whole dish record, so the caller has the new state
// and permissions without a second query.
struct Mutation {
    std::optional<DishDataResponse> refreshDishData;
    std::optional<StomachDataResponse> refreshStomachData;
    std::optional<DishDataResponse> putFeed;
    std::optional<DishDataResponse> cancelFeed;
    std::optional<DishDataResponse> updateFeedOpt;
    std::optional<DishDataResponse> prepareEating;
    std::optional<DishDataResponse> startEating;
    std::optional<DishDataResponse> finishEating;
    std::optional<DishDataResponse> updateEatOpt;
    std::optional<DishDataResponse> extendTimeout;
    Json::Value feedCommands;
    Json::Value upsertMasterFeed;
    Json::Value deleteMasterFeed;
    Json::Value upsertMasterNutrition;
    Json::Value initialize;
    Json::Value getResourceLock;
    Json::Value releaseResourceLock;
    std::optional<DishDataResponse> upsertDishData;
    std::optional<DishDataResponse> deleteDishData;
    std::optional<StomachDataResponse> insertStomachItem;
    std::optional<StomachDataResponse> deleteStomachData;
    Json::Value upsertMyPreference;
    Json::Value deleteMyPreference;
    Json::Value refreshMyPreference;
    Json::Value upsertConsumeStats;
    Json::Value deleteConsumeStats;
    Json::Value incrementConsumeStats;
    JSON_RECORD(refreshDishData, refreshStomachData, putFeed, cancelFeed, updateFeedOpt, prepareEating, startEating,
                finishEating, updateEatOpt, extendTimeout, feedCommands, upsertMasterFeed, deleteMasterFeed,
                upsertMasterNutrition, initialize, getResourceLock, releaseResourceLock, upsertDishData, deleteDishData,
                insertStomachItem, deleteStomachData, upsertMyPreference, deleteMyPreference, refreshMyPreference,
                upsertConsumeStats, deleteConsumeStats, incrementConsumeStats)
};

// The payload types are those of the queries and mutations, so code that takes a DishDataResponse
// can handle a pushed update as well as an answer.
struct Subscription {
    std::optional<DishDataResponse> updatedDishData;
    std::optional<StomachDataResponse> updatedStomachData;
    JSON_RECORD(updatedDishData, updatedStomachData)
};

using QueryResponse = Envelope<Query>;
using MutationResponse = Envelope<Mutation>;
using SubscriptionResponse = Envelope<Subscription>;

} // namespace AppSync::Norvale
