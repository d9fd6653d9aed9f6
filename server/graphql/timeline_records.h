/*
 * Gives the vocabulary of the timeline service: enums for the values its records and arguments can
 * take, and names for its payloads and answers. Query, Mutation and Subscription are aliases of
 * one Json::Object, so the three response names are one type too, and overloads can't tell them
 * apart.
 */
#pragma once

#include "server/graphql/graphql_envelope.h"

// The timeline service. No screen reads its answers, so they stay plain JSON.
namespace AppSync::Helmspire {

// Records hold these as texts: see enumName() and enumFromName().
enum class NetworkType { WIFI };
enum class FirmwareUpdateProgress {
    NO_UPDATE,
    WAITING_DOWNLOAD_PERMISSION,
    DOWNLOADING,
    DOWNLOAD_COMPLETED,
    WAITING_UPDATE_PERMISSION,
    PREPARING_UPDATE,
    UPDATING,
};
enum class FirmwareUpdateError { ERROR_1 };
enum class CountMax { N1000, N500, INFINITE };
enum class ShotType { SHOT_UNKNOWN, SHOT_AUTO, SHOT_MANUAL };
// The messages query takes one of these as its required "from" argument.
enum class Sender { ADMIN, ROBOT, ALL };
enum class PersonRegistrationType { AUTO, MANUAL };
enum class DialogTalkerType { USER, ROBOT };
// withDialog() has a branch for each of these two kinds, TextDialog and PhotoDialog. A new kind
// needs a branch there before its own fields are asked for.
enum class DialogType { TEXT, PHOTO };
enum class DialogContextType { BECOME_FRIENDS, ACQUIRED_USERMODEL, REFERENCED_USERMODEL, TIPS, NEWS };
enum class DialogEmotionType { HAPPY, ANGRY, SAD, NEUTRAL };
enum class Operation { REQUEST, REPORT, UPDATE, ADD, REMOVE, REMOVE_ALL };
enum class OperationResult { FAILED, SUCCESS };
enum class ResourceLockState { LOCKED, UNLOCKED };
enum class InitializationStatus { START, FINISH };
enum class Gender { MALE, FEMALE, UNDECIDED };

using Query = Json::Object;
using Mutation = Json::Object;
using Subscription = Json::Object;
using QueryResponse = Envelope<Query>;
using MutationResponse = Envelope<Mutation>;
using SubscriptionResponse = Envelope<Subscription>;

} // namespace AppSync::Helmspire
