/*
 * Spells out the GraphQL operations of the timeline service as compile-time text and gives each
 * one a type or constant. A signature, meaning a root field with its typed arguments and sometimes
 * a selection, goes in as a template argument. Queries and mutations come out as request types
 * tied to the Helmspire server, while subscriptions come out as constant documents with no server
 * attached. Operations that answer with dialogs first pass through withDialog(), which adds the
 * fields to fetch, so the dialog selection is written in one place.
 */
#pragma once

#include "server/graphql/graphql_request.h"
#include "server/graphql/timeline_records.h"

namespace AppSync::Helmspire {

// The signature is a template argument, so each distinct text makes a distinct request type, and
// the same text written twice names the same type. A text may also bring its own nested selection:
// the user query below goes down to eula, which has a licenseID argument of its own. In GraphQL a
// type that ends in "!" must not be null, so "cdid: ID!" needs a value while "cdid: ID" can go
// without one.
template <Signature signature>
using QueryRequest = OperationRequest<quorAPIConst::QUOR_HELMSPIRE_SERVER, Kind::Query, Query, signature>;
// Differs from QueryRequest in the operation kind and payload, not in the server. The kind follows
// the schema's root type and not the verb in the name: getResourceLock is sent as a mutation
// although it reads like a query. Moving a signature from one alias to the other would ask for a
// root field on the wrong type.
template <Signature signature>
using MutationRequest = OperationRequest<quorAPIConst::QUOR_HELMSPIRE_SERVER, Kind::Mutation, Mutation, signature>;
// This is a bare Document and not an OperationRequest, so unlike the two aliases above it names no
// server. Whoever opens the subscription has to supply the connection. Document takes the kind,
// the payload type and the signature, which makes every subscription constant below an object of
// its own type.
template <Signature signature> using SubscriptionText = Document<Kind::Subscription, Subscription, signature>;

// A dialog is one of two kinds, and each kind's fields are asked for by its type.
consteval Signature withDialog(Signature rootField, const char *member)
{
    // With the root field "deleteDialog(cdid: ID!, dialogID: ID!)" and the member "dialog", the
    // text goes on as " { dialog { __typename ... on PhotoDialog { photo { cpid shootAt } } ... on
    // TextDialog { text } } }". The member's selection and the root's selection are both closed by
    // the last two braces. A photo dialog then answers with its __typename and photo, a text
    // dialog with its __typename and text, and any other kind with __typename alone. The reader
    // needs __typename to know which fields to expect.
    return rootField + " { " + member
           + " { __typename ... on PhotoDialog { photo { cpid shootAt } } ... on TextDialog { text } } }";
}

// For mutations whose answer holds a single dialog under "dialog". Pass the signature without a
// selection, since withDialog() adds one and a second would break the syntax. withDialog() is
// consteval, so its result can serve as a template argument here.
template <Signature signature> using DialogMutationRequest = MutationRequest<withDialog(signature, "dialog")>;
// The same selection under the plural member "dialogs", used by the timeline query. GraphQL writes
// a selection the same way for a list as for a single object, so withDialog() needs no special
// case and each dialog in the list answers with the fields of its own kind.
template <Signature signature> using DialogsQueryRequest = QueryRequest<withDialog(signature, "dialogs")>;

namespace SubscriptionQuery {
// Each constant here is named after its root field with a capital S. The text is what reaches the
// service, so the constant can be renamed freely but the string can't. Being inline, a constant is
// one object shared by all sources that include this header.
inline constexpr SubscriptionText<"subscribeToSystemSettings(cdid: ID!)"> SubscribeToSystemSettings;
inline constexpr SubscriptionText<"subscribeToSystemStatus(cdid: ID!)"> SubscribeToSystemStatus;
inline constexpr SubscriptionText<"subscribeToSystemInformation(cdid: ID!)"> SubscribeToSystemInformation;
inline constexpr SubscriptionText<"subscribeToNetworkStatus(cdid: ID!)"> SubscribeToNetworkStatus;
inline constexpr SubscriptionText<"subscribeToRobotProfile(cdid: ID!)"> SubscribeToRobotProfile;
inline constexpr SubscriptionText<"subscribeToFirmwareUpdateStatus(cdid: ID!)"> SubscribeToFirmwareUpdateStatus;
inline constexpr SubscriptionText<"subscribeToUserSetupCompleted(cdid: ID!)"> SubscribeToUserSetupCompleted;
inline constexpr SubscriptionText<"subscribeToHealthAlert(cdid: ID!)"> SubscribeToHealthAlert;
// The verb stands before the subject here and in SubscribeToRequestCharacterChange, while the
// settings and profile pairs put Request at the end or leave it out. The root fields follow the
// same uneven order, so don't derive one name from another.
inline constexpr SubscriptionText<"subscribeToReportCharacterChange(cdid: ID!)"> SubscribeToReportCharacterChange;
inline constexpr SubscriptionText<"subscribeToRobotMessage(cdid: ID!)"> SubscribeToRobotMessage;
// Takes topicID where the other subscriptions here take cdid. Code that fills in the variables for
// the whole group has to treat this one apart, because a required topicID stays unset if only cdid
// is given.
inline constexpr SubscriptionText<"subscribeToAdminMessage(topicID: ID!)"> SubscribeToAdminMessage;
inline constexpr SubscriptionText<"subscribeToInitializationFinished(cdid: ID!)"> SubscribeToInitializationFinished;
// A separate root field from SubscribeToInitializationFinished, so listening to one doesn't bring
// the events of the other. The mutations below are split in the same way, into
// reportInitializationStatus, which carries a START or FINISH status, and
// reportInitializationFinished, which carries only the cdid.
inline constexpr SubscriptionText<"subscribeToInitializationStatus(cdid: ID!)"> SubscribeToInitializationStatus;
inline constexpr SubscriptionText<"subscribeToPersonOperation(cdid: ID!)"> SubscribeToPersonOperation;
// Not the same stream as SubscribeToSystemSettings: the names differ only by the ending, and so do
// the root fields. SubscribeToRobotProfile and SubscribeToRobotProfileRequest form the same kind
// of pair, and mixing up the two halves still compiles wherever any document is accepted.
inline constexpr SubscriptionText<"subscribeToSystemSettingsRequest(cdid: ID!)"> SubscribeToSystemSettingsRequest;
inline constexpr SubscriptionText<"subscribeToRobotProfileRequest(cdid: ID!)"> SubscribeToRobotProfileRequest;
inline constexpr SubscriptionText<"subscribeToRequestCharacterChange(cdid: ID!)"> SubscribeToRequestCharacterChange;
// The one subscription in this list with a selection written out, because its answer holds a
// dialog. It shares withDialog() with the dialog mutations, so a field added there is asked for
// here as well.
inline constexpr SubscriptionText<withDialog("subscribeToRequestRobotDialogOperation(cdid: ID!)", "dialog")>
    SubscribeToRequestRobotDialogOperation;
} // namespace SubscriptionQuery

} // namespace AppSync::Helmspire

// The same documents from before a dialog had kinds.
namespace AppSync::SubscriptionQuery {
using namespace Helmspire::SubscriptionQuery;
// This has the same name as a constant that the using directive above brings in, and it wins: a
// lookup through AppSync::SubscriptionQuery takes the namespace's own declaration before it looks
// at names from a directive. The other constants reached through this namespace are the very
// objects of Helmspire::SubscriptionQuery. Here "dialog" is asked for as a plain value with no
// fields beneath it, so a reader of this document must not expect __typename, photo or text.
inline constexpr Helmspire::SubscriptionText<"subscribeToRequestRobotDialogOperation(cdid: ID!) { dialog }">
    SubscribeToRequestRobotDialogOperation;
} // namespace AppSync::SubscriptionQuery

// No screen sends any of these.
using quorAPIRequest_AppSyncHelmspireMutationAddHealthAlert =
    AppSync::Helmspire::MutationRequest<"addHealthAlert(cdid: ID, alert: HealthAlertInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationAddPerson =
    AppSync::Helmspire::MutationRequest<"addPerson(cdid: ID, person: PersonInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationAddPersonDetection =
    AppSync::Helmspire::MutationRequest<"addPersonDetection(cdid: ID, person: PersonInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationDeleteDialog =
    AppSync::Helmspire::DialogMutationRequest<"deleteDialog(cdid: ID!, dialogID: ID!)">;
using quorAPIRequest_AppSyncHelmspireMutationForgetUserModelItem =
    AppSync::Helmspire::MutationRequest<"forgetUserModelItem(cdid: ID!, personID: ID!, itemID: ID!)">;
using quorAPIRequest_AppSyncHelmspireMutationGetResourceLock =
    AppSync::Helmspire::MutationRequest<"getResourceLock(cdid: ID!)">;
using quorAPIRequest_AppSyncHelmspireMutationInitialize = AppSync::Helmspire::MutationRequest<"initialize(cdid: ID!)">;
using quorAPIRequest_AppSyncHelmspireMutationPostDialogFeedback =
    AppSync::Helmspire::DialogMutationRequest<"postDialogFeedback(dialogID: ID!, feedback: DialogFeedbackInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationPostRobotDialog =
    AppSync::Helmspire::DialogMutationRequest<"postRobotDialog(cdid: ID!, dialog: RobotDialogInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationPostRobotMessage =
    AppSync::Helmspire::MutationRequest<"postRobotMessage(cdid: ID, message: RobotMessageInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationPostUserDialog =
    AppSync::Helmspire::DialogMutationRequest<"postUserDialog(cdid: ID!, dialog: UserDialogInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationRegisterRobot =
    AppSync::Helmspire::MutationRequest<"registerRobot(cuid: ID, productKey: String!)">;
using quorAPIRequest_AppSyncHelmspireMutationReleaseResourceLock =
    AppSync::Helmspire::MutationRequest<"releaseResourceLock(cdid: ID!)">;
using quorAPIRequest_AppSyncHelmspireMutationRememberUserModelItem =
    AppSync::Helmspire::MutationRequest<"rememberUserModelItem(cdid: ID!, personID: ID!, item: UserModelInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationRemoveAllHealthAlerts =
    AppSync::Helmspire::MutationRequest<"removeAllHealthAlerts(cdid: ID)">;
using quorAPIRequest_AppSyncHelmspireMutationRemoveFriend =
    AppSync::Helmspire::MutationRequest<"removeFriend(cdid: ID!, id: ID!)">;
using quorAPIRequest_AppSyncHelmspireMutationRemoveHealthAlert =
    AppSync::Helmspire::MutationRequest<"removeHealthAlert(cdid: ID, code: String!)">;
using quorAPIRequest_AppSyncHelmspireMutationRemoveInitialOwnerInfo =
    AppSync::Helmspire::MutationRequest<"removeInitialOwnerInfo(cdid: ID!)">;
using quorAPIRequest_AppSyncHelmspireMutationRemovePerson =
    AppSync::Helmspire::MutationRequest<"removePerson(cdid: ID, id: ID!)">;
using quorAPIRequest_AppSyncHelmspireMutationRemovePhotoItems =
    AppSync::Helmspire::MutationRequest<"removePhotoItems(cdid: ID!, cpids: [ID!]!)">;
using quorAPIRequest_AppSyncHelmspireMutationReportCharacterChange =
    AppSync::Helmspire::MutationRequest<"reportCharacterChange(cdid: ID, character: CharacterInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationReportFirmwareUpdateStatus =
    AppSync::Helmspire::MutationRequest<"reportFirmwareUpdateStatus(cdid: ID, status: FirmwareUpdateStatusInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationReportInitializationFinished =
    AppSync::Helmspire::MutationRequest<"reportInitializationFinished(cdid: ID!)">;
using quorAPIRequest_AppSyncHelmspireMutationReportInitializationStatus =
    AppSync::Helmspire::MutationRequest<"reportInitializationStatus(cdid: ID!, status: InitializationStatus!)">;
using quorAPIRequest_AppSyncHelmspireMutationReportNetworkStatus =
    AppSync::Helmspire::MutationRequest<"reportNetworkStatus(cdid: ID, status: NetworkStatusInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationReportRobotEncounter =
    AppSync::Helmspire::MutationRequest<"reportRobotEncounter(cdid: ID, encounter: RobotEncounterInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationReportRobotProfile =
    AppSync::Helmspire::MutationRequest<"reportRobotProfile(cdid: ID, profile: ProfileInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationReportSystemInformation =
    AppSync::Helmspire::MutationRequest<"reportSystemInformation(cdid: ID, information: SystemInformationInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationReportSystemSettings =
    AppSync::Helmspire::MutationRequest<"reportSystemSettings(cdid: ID, settings: SystemSettingsInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationReportSystemStatus =
    AppSync::Helmspire::MutationRequest<"reportSystemStatus(cdid: ID, status: SystemStatusInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationReportUserSetupCompleted =
    AppSync::Helmspire::MutationRequest<"reportUserSetupCompleted(cdid: ID, completed: Boolean!)">;
using quorAPIRequest_AppSyncHelmspireMutationRequestApplyRobotProfile =
    AppSync::Helmspire::MutationRequest<"requestApplyRobotProfile(cdid: ID!, profile: ProfileInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationRequestApplySystemSettings =
    AppSync::Helmspire::MutationRequest<"requestApplySystemSettings(cdid: ID!, settings: SystemSettingsInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationRequestCharacterChange =
    AppSync::Helmspire::MutationRequest<"requestCharacterChange(cdid: ID!, character: CharacterInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationRequestUtterance =
    AppSync::Helmspire::MutationRequest<"requestUtterance(cdid: ID!, utterance: UtteranceInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationSetInitialOwnerInfo =
    AppSync::Helmspire::MutationRequest<"setInitialOwnerInfo(cdid: ID!, ownerInfo: InitialOwnerInfoInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationUpdateDialog =
    AppSync::Helmspire::DialogMutationRequest<"updateDialog(cdid: ID!, dialogID: ID!, dialog: DialogInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationUpdateEulaAgreement =
    AppSync::Helmspire::MutationRequest<"updateEulaAgreement(cuid: ID, licenseID: String!, agreedVersion: String!)">;
using quorAPIRequest_AppSyncHelmspireMutationUpdateFriendProfile =
    AppSync::Helmspire::MutationRequest<"updateFriendProfile(cdid: ID!, id: ID!, profile: ProfileInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationUpdateHospitalized =
    AppSync::Helmspire::MutationRequest<"updateHospitalized(cdid: ID!, hospitalized: Boolean!)">;
using quorAPIRequest_AppSyncHelmspireMutationUpdatePerson =
    AppSync::Helmspire::MutationRequest<"updatePerson(cdid: ID, id: ID!, person: PersonInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationUpdatePersonDetection =
    AppSync::Helmspire::MutationRequest<"updatePersonDetection(cdid: ID, id: ID!, person: PersonInput!)">;
using quorAPIRequest_AppSyncHelmspireMutationUpdateUserSettings =
    AppSync::Helmspire::MutationRequest<"updateUserSettings(cuid: ID, settings: UserSettingsInput!)">;
using quorAPIRequest_AppSyncHelmspireQueryCharacterChangeReported =
    AppSync::Helmspire::QueryRequest<"characterChangeReported(cdid: ID)">;
using quorAPIRequest_AppSyncHelmspireQueryCharacterChangeRequested =
    AppSync::Helmspire::QueryRequest<"characterChangeRequested(cdid: ID)">;
using quorAPIRequest_AppSyncHelmspireQueryFirmwareUpdateAgreement =
    AppSync::Helmspire::QueryRequest<"firmwareUpdateAgreement(cdid: ID, version: String!)">;
using quorAPIRequest_AppSyncHelmspireQueryInitialOwnerInfo =
    AppSync::Helmspire::QueryRequest<"initialOwnerInfo(cdid: ID!)">;
using quorAPIRequest_AppSyncHelmspireQueryMessages =
    AppSync::Helmspire::QueryRequest<"messages(from: Sender!, locale: String!, cuid: ID, cdid: ID)">;
using quorAPIRequest_AppSyncHelmspireQueryMiscellaneousCharacterConstraints =
    AppSync::Helmspire::QueryRequest<"miscellaneousCharacterConstraints(cdid: ID!)">;
using quorAPIRequest_AppSyncHelmspireQueryPeople =
    AppSync::Helmspire::QueryRequest<"people(cdid: ID, registrationType: PersonRegistrationType)">;
using quorAPIRequest_AppSyncHelmspireQueryPhoto =
    AppSync::Helmspire::QueryRequest<"photo(cdid: ID!) { list(limit: Int, offset: Int) { __typename } }">;
using quorAPIRequest_AppSyncHelmspireQueryRobot = AppSync::Helmspire::QueryRequest<"robot(cdid: ID)">;
using quorAPIRequest_AppSyncHelmspireQueryRobotEncounterSummary =
    AppSync::Helmspire::QueryRequest<"robotEncounterSummary(cdid: ID)">;
using quorAPIRequest_AppSyncHelmspireQueryRobotProfileRequested =
    AppSync::Helmspire::QueryRequest<"robotProfileRequested(cdid: ID)">;
using quorAPIRequest_AppSyncHelmspireQuerySystemSettingsRequested =
    AppSync::Helmspire::QueryRequest<"systemSettingsRequested(cdid: ID)">;
using quorAPIRequest_AppSyncHelmspireQueryTimeline = AppSync::Helmspire::DialogsQueryRequest<
    "timeline(cdid: ID!, last: Int, first: Int, after: AWSDateTime, before: AWSDateTime)">;
using quorAPIRequest_AppSyncHelmspireQueryUser =
    AppSync::Helmspire::QueryRequest<"user(cuid: ID) { eula(licenseID: String!) { __typename } }">;
using quorAPIRequest_AppSyncHelmspireQueryUserModel =
    AppSync::Helmspire::QueryRequest<"userModel(cdid: ID!, personID: ID)">;
