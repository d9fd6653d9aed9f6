/*
 * Looks after the owner's account: creation and removal, settings, robots, agreement, messages and
 * small stored slots. Handlers read and write the owner's record through the call and mostly
 * answer a write by running the matching read, so both replies have one form. Writing settings
 * reaches further, as a new name is carried over to robots and contents, and the first settings
 * may switch the household to Japanese. Removing the user also releases his robots. userRoutes and
 * appVersionRoutes list the paths with the access each one needs.
 */
#include "standin/cloud.h"
#include "standin/services/cloud_services.h"
#include "standin/services/owner_robots.h"

namespace standin {
namespace {

Response createUser(const Call &call)
{
    if (call.owner().exists())
        return Response::failure(409, "CONFLICT", "The user exists.");
    // Even an empty object makes the record exist, which is what the check above looks for next
    // time.
    call.owner().set(Object());
    // The reply gives the cloud's fixed owner id, whatever cuid the body asked for.
    return Object{{"cuid", Cloud::ownerId}};
}

Response issueAssociationToken(const Call &call)
{
    return Object{
        {"cuid", call.id("cuid")}, {"cdid", call.id("cdid")}, {"associationToken", call.cloud.newId("association")}};
}

Response deleteUser(const Call &call)
{
    // A robot stands in the way only once its setup is complete; one that is owned but not yet set
    // up is simply released.
    const auto isSetUp = [](const Data &robot) {
        return robot["owned"].flag() && robot.at("status/userSetupCompleted").flag();
    };
    const QList<Data> robots = call.data("robots").children();
    List holders;
    if (std::ranges::any_of(robots, isSetUp))
        holders.append("mivo");
    if (call.owner()["hasOvtr"].flag())
        holders.append("ovtr");
    // All holders are gathered before refusing, so the owner learns of them at once. The failure's
    // message is itself JSON text that lists them.
    if (!holders.isEmpty())
        return Response::failure(409, "CONFLICT", toText(Object{{"message", "Still in use."}, {"category", holders}}));

    // The robots' records stay and only lose their owner, so they are not deleted along with him.
    for (const Data &robot : robots)
        robot["owned"].set(false);
    call.owner().remove();
    return Object();
}

Response readSettings(const Call &call)
{
    const Data settings = call.owner()["settings"];
    return settings.exists() ? Object{{"cuid", Cloud::ownerId}, {"setting", settings.object()}}
                             : Response::failure(404);
}

// On his robots' friend cards, on his tricks and on patrol, the owner goes by the name that he gives here.
void signAnew(const Call &call, const QString &name)
{
    const Data knownAs = call.owner()["knownAs"];
    // The stored name is itself the first signature, so it is renewed in the same loop as the
    // others.
    QList<Data> signatures{knownAs};
    for (const Data &robot : call.data("robots").children()) {
        signatures.append(robot["profile"]["ownerNickname"]);
        for (const Data &person : robot.at("patrol/people").children())
            signatures.append(person["name"]);
    }
    for (const Data &content : call.data("contents").children())
        signatures.append(content["author"]);
    // The old name is copied before the loop, because the first turn may overwrite knownAs.
    // Signatures that differ from it belong to someone else and are kept.
    for (const QString before = knownAs.text(); const Data &signature : signatures) {
        if (signature.text() == before)
            signature.set(name);
    }
}

// The owner's profile tells no language, but his phone has joined the news in one.
bool isJapanese(const Call &call)
{
    constexpr auto tag = "ja-JP";
    // Either sign is enough: the locale in this request, or a phone with a topic whose name
    // contains the tag.
    return call["locale"] == tag || std::ranges::any_of(call.data("sinks/phones").children(), [](const Data &phone) {
               return !phone["topics"].object().keys().filter(tag).isEmpty();
           });
}

Response writeSettings(const Call &call)
{
    const Data settings = call.owner()["settings"];
    // This must precede the merge, which brings the settings into being. Later changes of the
    // settings leave the language at home alone.
    if (!settings.exists() && isJapanese(call))
        speakJapaneseAtHome(call.cloud);
    // Fields that the body doesn't mention keep their values.
    settings.merge(call.json.toObject());
    // A missing or empty name changes no signature.
    if (const QString name = call["name"].toString(); !name.isEmpty())
        signAnew(call, name);
    return readSettings(call);
}

Response readPatrolSettings(const Call &call)
{
    // The list of intervals is there even before the owner has set one, so the reply has the same
    // form from the start.
    const Object setting =
        merged({{"unseenPersonNotificationIntervals", List()}}, call.owner()["patrolSetting"].object());
    return Object{{"cuid", Cloud::ownerId}, {"patrolSetting", setting}};
}

Response writePatrolSettings(const Call &call)
{
    // Unlike the general settings, these are replaced as a whole.
    call.owner()["patrolSetting"].set(call.json);
    return readPatrolSettings(call);
}

Response listRobots(const Call &call)
{
    // Any other category, or none, means the owner's robots in the cloud.
    if (call.parameter("deviceCategory") != "ovtr")
        return ownedRobots(call.cloud);
    const Object other{{"cdid", "ovtr-1"}, {"cuid", Cloud::ownerId}, {"role", "owner"}};
    return call.owner()["hasOvtr"].flag() ? List{other} : List();
}

Response addRobot(const Call &call)
{
    const Registration registration = registerRobot(call.cloud, call["productKey"].toString());
    // The status of a failed registration is passed on as it is, and only a successful one has a
    // robot to show.
    if (registration.status != 200)
        return Response::failure(registration.status, "WRONG_PRODUCT_KEY", "The key is unknown or has been used.");
    return ownedRobot(call.cloud, registration.cdid);
}

Response listHospitalized(const Call &call)
{
    List robots;
    for (const Data &robot : call.data("robots").children()) {
        if (robot["owned"].flag()) {
            robots.append(Object{{"cdid", robot.key()},
                                 {"hospitalized", robot["hospitalized"].flag()},
                                 {"updatedAt", robot.at("updatedAt/status").value()}});
        }
    }
    return robots;
}

Response readLatestEula(const Call &call)
{
    return recordOr404(call.data("eula"));
}

Response readAgreement(const Call &call)
{
    return recordOr404(call.owner()["eulaAgreement"], {{"cuid", Cloud::ownerId}});
}

Response agree(const Call &call)
{
    // The route asks for a version but lets an empty one through, and that would be stored as an
    // agreement to nothing in particular.
    if (call["version"].toString().isEmpty())
        return Response::refusal("the version is empty");
    call.owner()["eulaAgreement"].set(Object{{"version", call["version"]}, {"updatedAt", call.stamp()}});
    return readAgreement(call);
}

Response listMessages(const Call &call)
{
    // One handler serves two paths, and a cuid in the path is what marks a signed-in owner. Guests
    // don't get the personal messages.
    const bool isSignedIn = call.ids.contains("cuid");
    const QString locale = call.parameter("locale");
    List messages;
    for (const Data &message : call.data("news").children()) {
        if (isSignedIn || !message["isPersonal"].flag()) {
            const Object body = merged(inLanguage(message["body"].value(), locale).toObject(), {{"locale", locale}});
            messages.append(Object{{"createdAt", message["createdAt"].value()}, {"body", body}});
        }
    }
    // The form differs as well: the owner gets an object with his id, a guest the bare list.
    return isSignedIn ? Object{{"cuid", Cloud::ownerId}, {"messages", messages}} : Response(messages);
}

// A slot of the owner or of a robot, whichever the path names.
Data slotOf(const Call &call)
{
    // Reading, writing and deleting all find their slot here, so the same key names separate slots
    // for the owner and for each robot.
    return (call.ids.contains("cdid") ? call.robot() : call.owner())["mobileData"][call.id("key")];
}

Response readSlot(const Call &call)
{
    // The reply carries the same kind of id as the path, to match the choice in slotOf.
    const QString owner = call.ids.contains("cdid") ? "cdid" : "cuid";
    return recordOr404(slotOf(call), {{owner, call.id(owner)}});
}

Response writeSlot(const Call &call)
{
    slotOf(call).set(Object{{"mobileData", call["mobileData"]}, {"updatedAt", call.stamp()}});
    return readSlot(call);
}

Response deleteSlot(const Call &call)
{
    // The answer is the same whether or not the slot was filled.
    slotOf(call).remove();
    return Object();
}

Response readAppVersion(const Call &call)
{
    // Both platforms are given the one stored version.
    return Object{{"android", call.data("appVersion").value()}, {"iOS", call.data("appVersion").value()}};
}

} // namespace

Routes userRoutes()
{
    // Both message routes share these query fields, so that guests and owners are asked for the
    // same.
    const QString audience = "locale:ja-JP|en-US region:J1|U8";
    return {
        {"POST /users", createUser, "", "cuid"},
        {"DELETE /users/{cuid}/relation", deleteUser},
        {"GET /users/{cuid}/settings", readSettings},
        {"PUT /users/{cuid}/settings", writeSettings, "",
         "name? dateOfBirth? imageDataUri? notificationEnable?:bool locale?"},
        {"GET /users/{cuid}/settings/patrol", readPatrolSettings},
        {"PUT /users/{cuid}/settings/patrol", writePatrolSettings, "", "unseenPersonNotificationIntervals:list"},
        {"GET /users/{cuid}/robots", listRobots, "status?:True|False deviceCategory?:mivo|ovtr"},
        {"POST /users/{cuid}/robots", addRobot, "", "productKey region?"},
        {"GET /users/{cuid}/robots/hospitalizedStatus", listHospitalized},
        {"GET /users/{cuid}/robots/{cdid}/associationToken", issueAssociationToken, "", "", Access::Public},
        {"GET /eula/latest", readLatestEula, "", "", Access::Guest},
        {"GET /users/{cuid}/eulaAgreement", readAgreement},
        {"POST /users/{cuid}/eulaAgreement", agree, "", "version"},
        {"GET /users/{cuid}/messages", listMessages, audience},
        {"GET /users/messages", listMessages, audience, "", Access::Guest},
        {"GET /users/{cuid}/mobileData/{key}", readSlot},
        {"PUT /users/{cuid}/mobileData/{key}", writeSlot, "", "mobileData"},
        {"DELETE /users/{cuid}/mobileData/{key}", deleteSlot},
        {"GET /robots/{cdid}/mobileData/{key}", readSlot},
        {"PUT /robots/{cdid}/mobileData/{key}", writeSlot, "", "mobileData"},
        {"DELETE /robots/{cdid}/mobileData/{key}", deleteSlot},
    };
}

Routes appVersionRoutes()
{
    return {{"GET /applications/version", readAppVersion, "", "", Access::Public}};
}

} // namespace standin
