/*
 * Maps each number of `eRESTAPI_Method` to what is needed to run it: a function that builds the
 * request from the call's arguments, the flag to raise, a function that stores the answer, and the
 * failures that count as expected. `operation` looks the row up; its request function serves the
 * sending and its keep function the answer. The keep functions write to the shared fields of
 * `LegacyOperations`, so a later answer replaces an earlier one, and a few also pass a name or a
 * user id on to the application's shared state. The rows must stand in the order of the enum.
 */
#include "server/legacy/legacy_operations.h"

#include "core/state/global_params.h"
#include "server/rest/content_requests.h"
#include "server/rest/robot_requests.h"
#include "server/rest/user_requests.h"

using namespace quorAPIConst;

namespace {

using Self = LegacyOperations;

// Parses the answer into the type of the member that `field` points to, so one template serves
// records and lists alike. The member is replaced only when parsing succeeds. After an unreadable
// answer it still holds the previous one, and only the false result tells the two cases apart.
template <auto field> bool keepRecord(Self &self, const QByteArray &answer)
{
    // `self.*field` is an lvalue, so `decltype` gives a reference type; the reference has to go
    // before the type can be parsed into and held in an optional.
    auto record = readAnswer<std::remove_reference_t<decltype(self.*field)>>(answer);
    if (record)
        self.*field = std::move(*record);
    return record.has_value();
}

// A write has happened whether or not its answer can be read.
template <auto field> bool keepEcho(Self &self, const QByteArray &answer)
{
    // `keepRecord` leaves the old value in place when it fails. Here that value would pass for the
    // echo of this write, since the result is true either way, so the field is emptied instead.
    if (!keepRecord<field>(self, answer))
        self.*field = {};
    return true;
}

// The picture arrives as Base64 text and is stored as raw bytes. Unlike `keepRecord`, this
// overwrites the field before judging the answer, so one that decodes to nothing leaves no older
// picture behind.
template <auto field> bool keepPicture(Self &self, const QByteArray &answer)
{
    self.*field = QByteArray::fromBase64(answer);
    // Only emptiness is tested here. Whether the bytes form an image shows when they are decoded
    // as one.
    return !(self.*field).isEmpty();
}

// The search answers with a list although it names a single `cmid`. The first element is kept and
// the others are dropped; an empty list counts as unreadable and leaves the field as it was.
bool keepFirstContent(Self &self, const QByteArray &answer)
{
    const auto contents = Json::read<QList<get_contents_Data_response>>(answer);
    if (!contents || contents->isEmpty())
        return false;
    self.get_contents_Data_response_raw = contents->first();
    return true;
}

// Stores the status and then hands the robot's name to the application under the `cdid` from the
// answer, not the one that was asked for. An unreadable answer returns early, so an old record's
// name is never handed on again.
bool keepStatus(Self &self, const QByteArray &answer)
{
    if (!keepRecord<&Self::get_robots_systemStatus_Data_response_raw>(self, answer))
        return false;
    const auto &status = self.get_robots_systemStatus_Data_response_raw;
    app().SetRobotInfoNameTmp(status.cdid, status.systemStatus.name);
    return true;
}

// Works like `keepStatus`, but the name sits in a part of the setting that may be absent.
bool keepSetting(Self &self, const QByteArray &answer)
{
    if (!keepRecord<&Self::get_robots_systemSetting_Data_response_raw>(self, answer))
        return false;
    // Without `general` there is no name to pass on. The answer has still been read, so the result
    // stays true.
    if (const auto &setting = self.get_robots_systemSetting_Data_response_raw; setting.systemSetting.general)
        app().SetRobotInfoNameTmp(setting.cdid, setting.systemSetting.general->name);
    return true;
}

// A record without an `id_token` is no sign-in, so it counts as unreadable even though it parsed.
bool keepCredentials(Self &self, const QByteArray &answer)
{
    return keepRecord<&Self::post_federated_token_Data_response_raw>(self, answer)
           && !self.post_federated_token_Data_response_raw.id_token.isEmpty();
}

// An activation answers with a user id and the same kind of credentials as a sign-in. They go into
// the record of `post_federated_token`, and the activation's row raises that operation's flag too,
// so a caller waiting for a sign-in needs no second case.
bool keepActivation(Self &self, const QByteArray &answer)
{
    const auto activation = Json::read<post_activation_Data_response>(answer);
    // Both tests come before the first store, so a refused answer changes neither the credentials
    // nor the user id.
    if (!activation || activation->credentials.id_token.isEmpty())
        return false;
    self.post_federated_token_Data_response_raw = activation->credentials;
    shared<quorAPIParam>().cuid = activation->userId;
    return true;
}

// The record written here is also the body of the next `post_applications`, so an answer changes
// what a repeated call would send.
bool keepApplication(Self &self, const QByteArray &answer)
{
    if (!keepRecord<&Self::post_applications_Data_response_raw>(self, answer))
        return false;
    // The id gets a field of its own, which a later unreadable answer leaves untouched.
    self.caid = self.post_applications_Data_response_raw.applicationId;
    return true;
}

// The two overloads let `SENDS` take either a ready request class or a bare form. A request class
// arrives here by conversion to `AnyRequest`.
AnyRequest requestOf(AnyRequest request)
{
    return request;
}

// A form matches this overload exactly, so it is preferred, and the form is wrapped in a
// `DeclaredRequest` first.
AnyRequest requestOf(const RequestForm &form)
{
    return DeclaredRequest(form);
}

// Decides for both paging parameters together. With limit 20 and offset 0 the address carries
// `limit=20` and `offset=0`; with both at 0 it carries neither, and the plain list is asked for.
bool isPaged(const LegacyArguments &arguments)
{
    return arguments.limit > 0 || arguments.offset > 0;
}

} // namespace

// A request class or a bare form, made from the arguments `a`.
#define SENDS(...)                                                                                                     \
    []([[maybe_unused]] const LegacyArguments &a, [[maybe_unused]] Self &self) -> AnyRequest {                         \
        return requestOf(__VA_ARGS__);                                                                                 \
    }

// Uses `method` directly as an index: `get_robots_brain` has the value 22 and so finds the row
// after the first 22. The reference points to static storage and stays valid after the call.
auto LegacyOperations::operation(eRESTAPI_Method method) -> const Operation &
{
    // The table is built on the first call and shared from then on. Rows are positional, so `{}`
    // stands for "no expected failures" where a not-found flag follows. Each `SENDS` lambda
    // captures nothing, which is what lets it convert to a plain function pointer; all it needs
    // comes in through `a` and `self`. For example, `cmid` "high-five" and `cdid` "mivo-1" without
    // the owner's extension end in `idValue=high-five&extensionTargetCdid=mivo-1`. The activation
    // request takes its code out of `m_activationCode` with `std::exchange`, so building it a
    // second time finds the code gone.
    static const Operation inOrder[] = {
        {"get_contents",
         SENDS(RequestForm(GET, QUOR_SERVER, "/contents/search?version=latest&idType=cmid")
                   .query("idValue", a.cmid)
                   .queryIf(a.applyOwnersExtension, "applyOwnersExtension", true)
                   .queryIf(!a.applyOwnersExtension, "extensionTargetCdid", a.cdid)),
         &Self::get_contents_Data_response_pass_Flag, keepFirstContent},
        {"get_robots_contentList", SENDS(quorAPIRequest_GetRobotsContentList(a.cdid, a.filterHidden)),
         &Self::get_robots_contentList_Data_response_pass_Flag,
         keepRecord<&Self::get_robots_contentList_Data_response_raw>},
        {"get_robots_presintalledContents",
         SENDS(RequestForm(GET, QUOR_SERVER, "/{cdid}/preinstallContents", {a.cdid}))},
        {"post_users",
         SENDS(RequestForm(POST, QUOR_SERVER, "/users").body(a.body_json.toUtf8())),
         &Self::post_users_Data_response_pass_Flag,
         nullptr,
         {400, 401, 404, 409}},
        {"get_users_contents",
         SENDS(RequestForm(GET, QUOR_SERVER, "/users/{cuid}/contents", {a.cuid})
                   .query("forceUpdate", a.forceUpdate)
                   .queryIf(!a.cdid.isEmpty(), "targetCdid", a.targetCdid)),
         &Self::get_users_contents_Data_response_pass_Flag, keepRecord<&Self::get_users_contents_Data_response_raw>},
        {"put_users_contents",
         SENDS(RequestForm(PUT, QUOR_SERVER, "/users/{cuid}/contents/{cmid}", {a.cuid, a.cmid})
                   .body(a.body_json.toUtf8())),
         &Self::put_users_contents_Data_response_pass_Flag, keepEcho<&Self::put_users_contents_Data_response_raw>},
        {"get_users_settings",
         SENDS(quorAPIRequest_GetUsersSettings(a.cuid)),
         &Self::get_users_settings_Data_response_pass_Flag,
         keepRecord<&Self::get_users_settings_Data_response_raw>,
         {404}},
        {"put_users_settings",
         SENDS(RequestForm(PUT, QUOR_SERVER, "/users/{cuid}/settings", {a.cuid}).body(a.body_json.toUtf8())),
         &Self::put_users_settings_Data_response_pass_Flag, keepEcho<&Self::put_users_settings_Data_response_raw>},
        {"get_users_robots", SENDS(RequestForm(GET, QUOR_SERVER, "/users/{cuid}/robots", {a.cuid})),
         &Self::get_users_robots_Data_response_pass_Flag, keepRecord<&Self::get_users_robots_Data_response_raw>},
        {"post_users_robots",
         SENDS(RequestForm(POST, QUOR_SERVER, "/users/{cuid}/robots", {a.cuid}).body(a.body_json.toUtf8())),
         &Self::post_users_robots_Data_response_pass_Flag,
         keepEcho<&Self::post_users_robots_Data_response_raw>,
         {400, 403, 409}},
        {"get_users_robots_associationToken",
         SENDS(RequestForm(GET, QUOR_SERVER, "/users/{cuid}/robots/{cdid}/associationToken", {a.cuid, a.cdid})
                   .headers(HeaderKind::JsonOnly))},
        {"post_users_robots_desired_contents",
         SENDS(RequestForm(POST, QUOR_SERVER, "/users/{cuid}/robots/{cdid}/desiredContents", {a.cuid, a.cdid})
                   .body(a.body_json.toUtf8())),
         &Self::post_users_robots_desired_contents_Data_response_pass_Flag,
         keepEcho<&Self::post_users_robots_desired_contents_Data_response_raw>},
        {"delete_users_robots_desired_contents",
         SENDS(RequestForm(DELETE, QUOR_SERVER, "/users/{cuid}/robots/{cdid}/desiredContents", {a.cuid, a.cdid})
                   .body(a.body_json.toUtf8())),
         &Self::delete_users_robots_desired_contents_Data_response_pass_Flag},
        {"get_robots_systemStatus",
         SENDS(quorAPIRequest_GetRobotsSystemStatus(a.cdid)),
         &Self::get_robots_systemStatus_Data_response_pass_Flag,
         keepStatus,
         {},
         &Self::get_robots_systemStatus_404error_Flag,
         &Self::get_robots_systemStatus_404error_ignore_Flag},
        {"get_robots_systemSetting",
         SENDS(quorAPIRequest_GetRobotsSystemSetting(a.cdid)),
         &Self::get_robots_systemSetting_Data_response_pass_Flag,
         keepSetting,
         {},
         &Self::get_robots_systemSetting_404error_Flag,
         &Self::get_robots_systemSetting_404error_ignore_Flag},
        {"get_robots_systemSetting_ssidScanResult",
         SENDS(RequestForm(GET, QUOR_SERVER, "/robots/{cdid}/systemSetting/ssidScanResult", {a.cdid})),
         &Self::get_robots_systemSetting_ssidScanResult_Data_response_pass_Flag,
         keepRecord<&Self::get_robots_systemSetting_ssidScanResult_Data_raw>,
         {404},
         &Self::get_robots_systemSetting_ssidScanResult_404error_Flag},
        {"put_systemSetting_desired",
         SENDS(RequestForm(PUT, QUOR_SERVER, "/robots/{cdid}/systemSetting/desired", {a.cdid})
                   .body(a.body_json.toUtf8())),
         &Self::put_robots_systemSetting_desired_Data_response_pass_Flag},
        {"get_robots_messages",
         SENDS(RequestForm(GET, QUOR_SERVER, "/robots/{cdid}/messages", {a.cdid}).query("cuid", a.cuid)),
         &Self::get_robots_messages_Data_response_pass_Flag, keepRecord<&Self::get_robots_messages_Data_response_raw>},
        {"get_robots_id_fotaAgreements_version"},
        {"post_user_id_eulaAgreement",
         SENDS(RequestForm(POST, QUOR_SERVER, "/users/{cuid}/eulaAgreement", {a.cuid}).body(a.body_json.toUtf8())),
         &Self::post_user_id_eulaAgreement_Data_response_pass_Flag,
         keepEcho<&Self::post_user_id_eulaAgreement_Data_response_raw>},
        {"get_user_id_eulaArgeement",
         SENDS(QuorAPIRequest_GetUsersEulaAgreement(a.cuid)),
         &Self::get_user_id_eulaArgeement_Data_response_pass_Flag,
         keepRecord<&Self::get_user_id_eulaArgeement_Data_response_raw>,
         {404}},
        {"delete_robots_id_fotaAgreements_version"},
        {"get_robots_brain",
         SENDS(quorAPIRequest_GetRobotsBrain(a.cdid)),
         &Self::get_robots_brain_Data_response_pass_Flag,
         keepRecord<&Self::get_robots_brain_Data_response_raw>,
         {404}},
        {"get_robots_installableContents",
         SENDS(quorAPIRequest_GetRobotsInstallableContents(a.cdid, a.filter, a.filterHidden)),
         &Self::get_robots_installableContents_Data_response_pass_Flag,
         keepRecord<&Self::get_robots_installableContents_Data_response_raw>},
        {"get_contents_id_extentions_id_desired",
         SENDS(RequestForm(GET, QUOR_SERVER, "/contents/{cmid}/extensions/{cdid}/desired", {a.cmid, a.cdid})),
         &Self::get_contents_id_extentions_id_desired_Data_response_pass_Flag,
         keepRecord<&Self::get_contents_id_extentions_id_desired_Data_response_raw>},
        {"put_contents_id_extentions_id_desired",
         SENDS(RequestForm(PUT, QUOR_SERVER, "/contents/{cmid}/extensions/{cdid}/desired", {a.cmid, a.cdid})
                   .body(a.body_json.toUtf8())),
         &Self::put_contents_id_extentions_id_desired_Data_response_pass_Flag,
         keepEcho<&Self::put_contents_id_extentions_id_desired_Data_response_raw>},
        {"get_contents_id_extentions_id",
         SENDS(RequestForm(GET, QUOR_SERVER, "/contents/{cmid}/extensions/{cdid}", {a.cmid, a.cdid})),
         &Self::get_contents_id_extentions_id_Data_response_pass_Flag,
         keepRecord<&Self::get_contents_id_extentions_id_Data_response_raw>},
        {"get_eula_latest",
         SENDS(RequestForm(GET, QUOR_SERVER, "/eula/latest")),
         &Self::get_eula_latest_Data_response_pass_Flag,
         keepRecord<&Self::get_eula_latest_Data_response_raw>,
         {everyFailure}},
        {"get_photos",
         SENDS(RequestForm(GET, QUOR_PHOTO_SERVER, "/robots/{cdid}/photos", {a.cdid})
                   .queryIf(isPaged(a), "limit", a.limit)
                   .queryIf(isPaged(a), "offset", a.offset)),
         &Self::get_photos_Data_response_pass_Flag, keepRecord<&Self::get_photos_Data_response_raw>},
        {"delete_photos",
         SENDS(RequestForm(DELETE, QUOR_PHOTO_SERVER, "/robots/{cdid}/photos", {a.cdid})
                   .query("deleteAll", a.deleteAll)
                   .body(a.item.toUtf8())),
         &Self::delete_photos_response_pass_Flag},
        {"get_photos_original",
         SENDS(RequestForm(GET, QUOR_PHOTO_SERVER, "/robots/{cdid}/photos/{cpid}/original", {a.cdid, a.cpid})
                   .query("projectionType", GetPhotosOriginalProjectionTypeStr(a.photoOriginalProjectionType))),
         &Self::get_photos_original_response_pass_Flag,
         keepPicture<&Self::photo_original>,
         {404, 504}},
        {"get_photos_thumbnail", SENDS(quorAPIRequest_GetPhotosThumbnail(a.cdid, a.cpid, a.format, a.size)),
         &Self::get_photos_thumbnail_Data_response_pass_Flag, keepPicture<&Self::photo_thumbnail>},
        {"post_devices_message",
         SENDS(QuorAPIRequest_PostDeviceMessage(a.cdid, a.devices_message_attr, a.devices_message_msg)),
         &Self::post_devices_message_Data_response_pass_Flag, keepEcho<&Self::post_devices_message_Data_response_raw>},
        {"post_federated_token", SENDS(quorAPIRequest_PostFederatedToken(a.federated_token)),
         &Self::post_federated_token_Data_response_pass_Flag, keepCredentials},
        {"delete_federated_token"}, // It would put a refresh token into an address.
        {"post_activation", SENDS(quorAPIRequest_PostActivation(std::exchange(self.m_activationCode, {}))),
         &Self::post_federated_token_Data_response_pass_Flag, keepActivation},
        {"post_applications",
         SENDS(RequestForm(POST, QUOR_AUTH_SERVER, "/applications")
                   .withApiKey()
                   .body(Json::write(self.post_applications_Data_response_raw))),
         &Self::post_applications_Data_response_pass_Flag, keepApplication},
        {"put_init_robot",
         SENDS(RequestForm(PUT, QUOR_INITIALIZATION_SERVER, "/robots/{cdid}/initialize", {a.cdid})
                   .json(put_init_robot_Data_response{a.mode})),
         &Self::put_init_robot_Data_response_pass_Flag},
        {"get_init_robots_status",
         SENDS(quorAPIRequest_GetRobotsInitializeStatus(a.cdid)),
         &Self::get_init_robots_status_Data_response_pass_Flag,
         keepRecord<&Self::get_init_robots_status_Data_response_raw>,
         {404}},
        {"get_app_version", SENDS(QuorAPIRequest_GetApplicationVersion()),
         &Self::get_app_version_Data_response_pass_Flag, keepRecord<&Self::get_app_version_Data_response_raw>},
    };
    // Catches a row or an enumerator added on one side only. It can't catch two rows that have
    // changed places: these would compile and send each other's requests.
    static_assert(std::size(inOrder) == NUM);
    // Has a name but no request, just like the rows of operations that are only numbered, so both
    // can be treated alike.
    static const Operation unknown{"unknown"};
    // `NUM` itself and anything above it gets the `unknown` row instead of a read past the end of
    // the table.
    return method < NUM ? inOrder[method] : unknown;
}

// Gives the spelling that the photo address uses in `projectionType`. Every value other than
// `FishEye` becomes "equirectangular".
QString LegacyOperations::GetPhotosOriginalProjectionTypeStr(ePhotoOriginalProjectionType type)
{
    return type == ePhotoOriginalProjectionType::FishEye ? "fish-eye" : "equirectangular";
}
