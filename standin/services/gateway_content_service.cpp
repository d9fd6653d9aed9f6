/*
 * Answers requests about contents: the catalogue, what a robot has or may install, purchases,
 * extensions, sharing and feedback. contentRoutes ties each method and path to a handler, which
 * takes its ids from the path, works on the stored data through the call and returns JSON or a
 * failure. Sharing runs through several handlers: share records the public_share permit,
 * writePermission demands it before a robot may be allowed to install the trick, and listsOf sorts
 * the trick by both permits. Wishes to install or extend go to the robot object instead of being
 * stored here.
 */
#include "standin/cloud.h"
#include "standin/host/request_shape.h"
#include "standin/services/cloud_services.h"
#include "standin/services/content_detail.h"

namespace standin {
namespace {

Data contentOf(const Call &call, const QString &cmid)
{
    return call.data("contents")[cmid];
}

// Also of a robot that belongs to another owner.
Data permissionsOf(const Call &call, const QString &cdid, const QString &cmid)
{
    // The owned flag decides which tree is searched, so a robot that is known but not owned is
    // sought among those of other owners.
    const bool isOwn = call.data("robots")[cdid]["owned"].flag();
    return call.data(isOwn ? "robots" : "otherOwnersRobots")[cdid]["permissions"][cmid];
}

bool isPublic(const Call &call, const Data &content)
{
    // What counts is the permit of the robot that learnt the trick, which the content names in its
    // cdid, not that of the robot in the request.
    return permissionsOf(call, content["cdid"].text(), content.key()).at("public_share/permit").flag();
}

// A learned trick is listed for the robot that learnt it, and for those that have been permitted to install it.
QStringList listsOf(const Call &call, const Data &content)
{
    if (content["kind"].text() != "learned")
        return {content["kind"].text()};
    // The robot's own trick stays in "learned" when it is shared and appears in the second list as
    // well.
    if (content["cdid"].text() == call.id("cdid"))
        return isPublic(call, content) ? QStringList{"learned", "sharedOwnedLearned"} : QStringList{"learned"};
    const bool isPermitted = call.robot()["permissions"][content.key()].at("install_shared_learned/permit").flag();
    // Without a permit the trick of another robot belongs to no list, so listInstallable leaves it
    // out.
    return isPermitted ? QStringList{"sharedReceivedLearned"} : QStringList();
}

bool isFilteredOut(const Call &call, const Data &content)
{
    // Both must hold: the content is hidden and the caller asked for the filter. Otherwise hidden
    // contents are listed like the rest.
    return content["hidden"].flag() && call.parameter("filterHidden") == "true";
}

Response readContent(const Call &call)
{
    const Data content = contentOf(call, call.id("cmid"));
    return content.exists() ? Response(contentDetail(content)) : Response::failure(404);
}

// Finds at most one content, since the search is by id. An unknown id gives an empty list here,
// where readContent answers 404.
Response search(const Call &call)
{
    const Data content = contentOf(call, call.parameter("idValue"));
    if (!content.exists())
        return List();
    // The mere presence of applyOwnersExtension selects the extension made on the robot that the
    // content belongs to. Otherwise the caller names the robot whose extension is applied.
    const QString cdid = call.query.hasQueryItem("applyOwnersExtension") ? content["cdid"].text()
                                                                         : call.parameter("extensionTargetCdid");
    return List{contentDetail(content, call.data("robots")[cdid]["extensions"][content.key()]["extension"].object())};
}

Response listPremium(const Call &call)
{
    return call.data("premiumContents").list();
}

Response listOnRobot(const Call &call)
{
    // What a robot comes with from the factory.
    for (const Data &content : call.data("contents").children()) {
        // This read also writes: a missing state is filled in before the listing below, so the
        // first request already shows the factory contents. An existing state keeps its status and
        // time.
        if (const Data state = call.robot()["contents"][content.key()];
            content["kind"].text() == "preinstall" && !state.exists())
            state.set(Object{{"status", "INSTALLED"}, {"updatedAt", call.stamp()}});
    }
    List contents;
    // Walks the robot's states, not the catalogue, so only contents with a state on this robot are
    // listed.
    for (const Data &state : call.robot()["contents"].children()) {
        const Data content = contentOf(call, state.key());
        const Object info{{"cmid", state.key()}, {"version", contentVersion}};
        if (!isFilteredOut(call, content))
            contents.append(merged(state.object(), {{"contentInfo", info}}));
    }
    return Object{{"cdid", call.id("cdid")}, {"contentList", contents}};
}

Response listInstallable(const Call &call)
{
    // Each list is created empty first, so the reply names all eight even when nothing falls into
    // them.
    const Data byKind;
    for (const char *kind : {"preinstall", "purchased", "public", "learned", "sharedOwnedLearned",
                             "sharedReceivedLearned", "limited", "friend"})
        byKind[kind].set(List());
    for (const Data &content : call.data("contents").children()) {
        const QString kind = content["kind"].text();
        // The filter is compared with the content's own kind, not with the list it ends up in.
        // Asking for "learned" therefore also fills the two lists of shared tricks.
        if (isFilteredOut(call, content) || (!call.parameter("filter").isEmpty() && call.parameter("filter") != kind))
            continue;
        for (const QString &list : listsOf(call, content))
            byKind[list].append(content.key());
    }
    return Object{{"cdid", call.id("cdid")}, {"contents", byKind.value()}};
}

// Lists ids straight from the catalogue, without regard to what the robot has now.
Response listPreinstalled(const Call &call)
{
    List contents;
    for (const Data &content : call.data("contents").children()) {
        if (content["kind"].text() == "preinstall")
            contents.append(content.key());
    }
    return Object{{"contents", contents}, {"model", call.robot().at("status/modelNumber").value()}};
}

Response desire(const Call &call)
{
    const Data content = contentOf(call, call["cmid"].toString());
    if (!content.exists())
        return Response::failure(404);
    // One handler serves both routes: POST passes true to the robot and DELETE false.
    call.cloud.robot(call.id("cdid")).desireContent(content.key(), call.method == "POST");
    return Object{{"cmid", content.key()}, {"version", contentVersion}};
}

Response listPurchased(const Call &call)
{
    List contents;
    // Purchases are filed by content id, so the key is put back into each entry as its cmid.
    for (const Data &purchase : call.owner()["contents"].children())
        contents.append(merged(purchase.object(), {{"cmid", purchase.key()}}));
    return contents;
}

Response assignPurchased(const Call &call)
{
    const Data purchase = call.owner()["contents"][call.id("cmid")];
    // Without this check, the assignment would create a purchase that the owner never made, and
    // the answer would be that record instead of 404.
    if (purchase.exists())
        purchase["cdid"].set(call["cdid"]);
    return recordOr404(purchase, {{"cmid", call.id("cmid")}});
}

Response readExtension(const Call &call)
{
    return recordOr404(call.robot()["extensions"][call.id("cmid")]);
}

Response desireExtension(const Call &call)
{
    // The route only requires an object, so its members are checked here before anything reaches
    // the robot.
    if (const auto wrong = difference(call["extension"], "content_names?:list behaviors?:list"))
        return Response::refusal("\"extension\" " + *wrong);
    call.cloud.robot(call.id("cdid")).desireExtension(call.id("cmid"), call["extension"].toObject());
    return Object();
}

// The older form of an extension, which the gateway only keeps.
Response readDescription(const Call &call)
{
    return recordOr404(call.robot()["descriptions"][call.id("cmid")],
                       {{"cdid", call.id("cdid")}, {"cmid", call.id("cmid")}});
}

Response writeDescription(const Call &call)
{
    // The body may wrap the description or be the description itself, so {"contentExtension":
    // {"a": 1}} and {"a": 1} are stored alike.
    const QJsonValue description = call["contentExtension"].isObject() ? call["contentExtension"] : call.json;
    call.robot()["descriptions"][call.id("cmid")].set(
        Object{{"contentExtension", description}, {"updatedAt", call.stamp()}});
    return readDescription(call);
}

Response readPermission(const Call &call)
{
    // A permission that was never set reads as refused since time 0, not as 404. Stored fields
    // replace these defaults.
    const Object untouched{{"action", call.id("action")}, {"permit", false}, {"updatedAt", 0}};
    return merged(untouched, permissionsOf(call, call.id("sharer"), call.id("cmid"))[call.id("action")].object());
}

Response writePermission(const Call &call)
{
    // Only installing depends on the sharer's consent; other actions are stored without this
    // check.
    if (call["action"] == "install_shared_learned" && !isPublic(call, contentOf(call, call.id("cmid"))))
        return Response::failure(403, "FORBIDDEN", "The trick is not public.");
    // Filed with the robot in the path, under the action's name, which is where listsOf looks for
    // install_shared_learned.
    const Data permission = call.robot()["permissions"][call.id("cmid")][call["action"].toString()];
    permission.set(Object{{"permit", call["permit"]}, {"updatedAt", call.stamp()}});
    return call.json.toObject();
}

Response share(const Call &call)
{
    // DELETE keeps the record and sets its permit to false with a new time, so the withdrawal is
    // dated too.
    const bool isShared = call.method == "POST";
    call.robot()["permissions"][call.id("cmid")]["public_share"].set(
        Object{{"permit", isShared}, {"updatedAt", call.stamp()}});
    // Only %1 and %2 are filled in here; the {cloud} part stays in the text as it is.
    const QString link = QString("{cloud}/site/#/tricks/%1/?cdid=%2").arg(call.id("cmid"), call.id("cdid"));
    return isShared ? Object{{"sharedLink", link}} : Object();
}

Response readFeedback(const Call &call)
{
    const Data counts = call.data("feedback")[call.id("cmid")];
    // The owner's like is kept apart from the stored count and added on reading: 7 stored likes
    // and his own give 8. The like handler therefore leaves the counts alone.
    const int ownLike = call.owner()["likes"][call.id("cmid")].flag();
    return Object{{"likes", counts["likes"].integer() + ownLike}, {"downloads", counts["downloads"].integer()}};
}

Response countDownload(const Call &call)
{
    call.data("feedback")[call.id("cmid")]["downloads"].add(1);
    return Object();
}

Response like(const Call &call)
{
    const Data liked = call.owner()["likes"][call.id("cmid")];
    // Taking back a like that was not given is an error, while giving it twice just leaves it set.
    // GET passes both conditions and only reads.
    if (call.method == "DELETE" && !liked.flag())
        return Response::failure(404);
    if (call.method != "GET")
        liked.set(call.method == "POST");
    return Object{{"type", "like"}, {"result", liked.flag()}};
}

} // namespace

Routes contentRoutes()
{
    // After the handler come the fields of the query and then those of the body. desire, share and
    // like stand in several rows and tell them apart by the method.
    return {
        {"GET /contents/search", search, "version idType:cmid idValue applyOwnersExtension?:true extensionTargetCdid?"},
        {"GET /contents/premium", listPremium, "cdid modelNumber"},
        {"GET /contents/{cmid}", readContent, "version"},
        {"GET /contents/{cmid}/feedback", readFeedback},
        {"POST /contents/{cmid}/downloadCount", countDownload, "", "cdid"},
        {"GET /contents/{cmid}/extensions/{cdid}", readDescription},
        {"GET /contents/{cmid}/extensions/{cdid}/desired", readDescription},
        {"PUT /contents/{cmid}/extensions/{cdid}/desired", writeDescription, "", "*"},
        {"GET /{cdid}/preinstallContents", listPreinstalled},
        {"GET /robots/{cdid}/contentList", listOnRobot, "filterHidden:true|false"},
        {"GET /robots/{cdid}/installableContents", listInstallable, "filter filterHidden:true|false"},
        {"GET /robots/{cdid}/contents/{cmid}/extension", readExtension, "", "", Access::OwnerAndKey},
        {"PUT /robots/{cdid}/contents/{cmid}/extension/desired", desireExtension, "", "extension:object",
         Access::OwnerAndKey},
        {"GET /robots/{sharer}/contents/{cmid}/permission/{action}", readPermission},
        {"PUT /robots/{cdid}/contents/{cmid}/permission", writePermission, "", "action permit:bool"},
        {"POST /robots/{cdid}/contents/{cmid}/publicShare", share, "", "region:J1|U8"},
        {"DELETE /robots/{cdid}/contents/{cmid}/publicShare", share},
        {"POST /users/{cuid}/robots/{cdid}/desiredContents", desire, "", "cmid version?"},
        {"DELETE /users/{cuid}/robots/{cdid}/desiredContents", desire, "", "cmid version?"},
        {"GET /users/{cuid}/contents", listPurchased, "forceUpdate:true|false targetCdid?"},
        {"PUT /users/{cuid}/contents/{cmid}", assignPurchased, "", "cdid cmid?"},
        {"GET /users/{cuid}/feedback/contents/{cmid}", like, "type:like"},
        {"POST /users/{cuid}/feedback/contents/{cmid}", like, "type:like"},
        {"DELETE /users/{cuid}/feedback/contents/{cmid}", like, "type:like"},
    };
}

} // namespace standin
