/*
 * Answers the GraphQL operations on the owner's robots, their friends, items and meals. Each
 * answer goes through success or failure, so a refusal is a normal answer with an error code in
 * it. The robot that asks has a "friends" record with one friendship for each friend's cdid, while
 * "neighbours" holds what is known of the other robots themselves. Reads join the two, and changes
 * to a friendship touch only the asking robot's side here.
 */
#include "standin/cloud.h"
#include "standin/host/graphql_service.h"
#include "standin/services/cloud_pictures.h"
#include "standin/services/cloud_services.h"
#include "standin/services/friendships.h"
#include "standin/services/meal_diary.h"
#include "standin/services/owner_items.h"
#include "standin/services/owner_robots.h"

namespace standin {
namespace {

// Also stands for registration statuses without a code of their own and for refused uses of an
// item.
constexpr auto badRequest = "ZRC-E040000";
constexpr auto invalidZipCode = "ZRC-E040007";
constexpr auto notSoldThere = "ZRC-E040008";
constexpr auto barredKey = "ZRC-E040300";
constexpr auto expiredKey = "ZRC-E040100";
constexpr auto notFound = "ZRC-E040400";
constexpr auto alreadyFriends = "ZRCRG-E0409001";
constexpr auto conflict = "ZRC-E040900";

// Without an argument the body is a JSON null, so the member is still there.
QJsonValue success(const QJsonValue &body = {})
{
    return Object{{"response", Object{{"result", "SUCCESS"}}}, {"body", body}};
}

QJsonValue failure(const QString &errorCode, const QString &messageCode = {})
{
    return Object{{"response", Object{{"result", "FAILURE"}, {"errorCode", errorCode}, {"messageCode", messageCode}}}};
}

// The record need not exist, so callers that depend on it test exists() first. The same goes for
// friendshipOf.
Data targetOf(const Call &call)
{
    return call.data("neighbours")[call["targetCdid"].toString()];
}

// The asking robot's own view of the target, such as whether it is hidden or new. What the target
// is like comes from targetOf.
Data friendshipOf(const Call &call)
{
    return call.robot()["friends"][call["targetCdid"].toString()];
}

Object neighbourProfile(const Data &neighbour)
{
    // The neighbour's own data is merged last, so it replaces the defaults made here, such as the
    // empty list of accessories. A photo id is given only with a motif, from which readPhoto can
    // draw.
    return merged({{"cdid", neighbour.key()},
                   {"profilePhotoId", neighbour["motif"].exists() ? neighbour.key() + "-photo" : ""},
                   {"profilePhotoUpdateAt", fromIsoTime(neighbour["birthOfDate"].text())},
                   {"accessories", List()}},
                  neighbour.object());
}

// Lists do without the dance, which takes a while to find.
Object wholeProfile(const Call &call, const Data &neighbour)
{
    return merged(neighbourProfile(neighbour), {{"abilityContent", latestDance(call.cloud, neighbour)}});
}

// The friendship is laid over the profile, so its members win where both have one.
Object friendProfile(const Call &call, const Data &friendship)
{
    return merged(neighbourProfile(call.data("neighbours")[friendship.key()]), friendship.object());
}

// The owner's robots

Object withFriendServiceStatus(const Call &call, const Object &robot)
{
    // Looked up by the robot's own cdid and not through call.robot(), because listRobots is asked
    // without a cdid.
    Object status{{"hospitalized", call.data("robots")[robot["cdid"].toString()]["hospitalized"].flag()}};
    // Sizes don't fit GraphQL's integers.
    for (const char *size : {"storageCapacityBytes", "storageAvailableBytes"})
        status.insert(size, QString::number(robot["systemStatus"][size].toInteger()));
    return merged(robot, {{"systemStatus", status}});
}

QJsonValue readRobot(const Call &call)
{
    return success(withFriendServiceStatus(call, ownedRobot(call.cloud, call.id("cdid"))));
}

QJsonValue listRobots(const Call &call)
{
    List robots;
    for (const QJsonValue robot : ownedRobots(call.cloud))
        robots.append(withFriendServiceStatus(call, robot.toObject()));
    return success(robots);
}

QJsonValue addRobot(const Call &call)
{
    // toUInt gives 0 for a missing code, for text that isn't a number and for all zeros, so one
    // test covers the three. Both zip code tests come before registerRobot, so a refused code
    // registers nothing.
    if (call["region"] == "U8" && call["zipCode"].toString().toUInt() == 0)
        return failure(invalidZipCode);
    if (call["region"] == "U8" && call["zipCode"] == "99999")
        return failure(notSoldThere);
    const Registration registration = registerRobot(call.cloud, call["productKey"].toString());
    if (registration.status == 403)
        return failure(barredKey);
    // 403 has been dealt with above. 409 becomes a conflict, and any other status but 200 a bad
    // request.
    if (registration.status != 200)
        return failure(registration.status == 409 ? conflict : badRequest);
    return success(ownedRobot(call.cloud, registration.cdid));
}

QJsonValue readProfile(const Call &call)
{
    const Object status = call.cloud.robot(call.id("cdid")).systemStatus();
    // Collects what this robot has on: the uses under its cdid that aren't food.
    List worn;
    for (const Data &use : call.owner()["uses"].children()) {
        if (use["cdid"].text() == call.id("cdid") && use["itemKind"].integer() != foodKind)
            worn.append(use.value());
    }
    // The robot's status is laid over the stored profile, so a name or birthday that writeProfile
    // put there doesn't hide the real one.
    return success(
        merged(call.robot()["profile"].object(), {{"cdid", call.id("cdid")},
                                                  {"name", status["name"]},
                                                  {"gender", status["gender"].toString().toUpper()},
                                                  {"birthOfDate", status["dateOfBirth"]},
                                                  {"modelNumber", status["modelNumber"]},
                                                  {"bodyColor", call.robot()["bodyColor"].value()},
                                                  {"eyeSkinId", call.robot().at("setting/eyes/skinId").value()},
                                                  {"abilityContent", latestDance(call.cloud, call.robot())},
                                                  {"accessories", worn}}));
}

QJsonValue writeProfile(const Call &call)
{
    const QString homeArea = call["profile"]["homeArea"].toString();
    // Has to come before the merge below, which overwrites the old home area; afterwards both
    // sides would be equal and no step would be learnt. A move within one region teaches nothing.
    if (regionOf(call.cloud, homeArea) != regionOf(call.cloud, call.robot().at("profile/homeArea").text()))
        learnDanceStep(call.cloud, call.robot(), homeArea);
    call.robot()["profile"].merge(call["profile"].toObject());
    return success();
}

// Serves the query and the mutation. The query has no "enable", so it skips the change and just
// reports the setting.
QJsonValue linkage(const Call &call)
{
    const Data isEnabled = call.robot()["isLinkageEnabled"];
    if (call["enable"].isBool())
        isEnabled.set(call["enable"]);
    return success(Object{{"isEnabled", isEnabled.flag()}});
}

QJsonValue readQrKey(const Call &call)
{
    return call.robot()["qrKey"].exists() ? success(call.robot()["qrKey"].value()) : failure(notFound);
}

QJsonValue renewQrKey(const Call &call)
{
    // Sets a new key with its time, after which readQrKey finds one and its answer serves for
    // both.
    call.robot()["qrKey"].set(Object{{"key", call.cloud.newId("qr-key")}, {"updatedAt", isoTime(call.now())}});
    return readQrKey(call);
}

QJsonValue readAreas(const Call &call)
{
    Object areas, regions;
    // Each name gives both a language and a country: "ja_US" takes the areas of "US", its last two
    // letters, and puts them in the language that inLanguage reads from the whole name.
    for (const char *list : {"ja_JP", "en_JP", "ja_US", "en_US"}) {
        const Data country = call.data("countries")[QString(list).right(2)];
        List inCountry;
        for (const Data &area : country["areas"].children()) {
            // An area whose region isn't found stays in the list with an empty region name.
            const auto region = country["regions"].find("id", area["regionId"].value());
            inCountry.append(merged(area.object(), {{"regionName", region ? (*region)["regionName"].value() : ""}}));
        }
        areas.insert(list, inLanguage(inCountry, list));
        regions.insert(list, inLanguage(country["regions"].list(), list));
    }
    return success(Object{{"homeArea", areas}, {"region", regions}});
}

// Friends

bool livesIn(const Call &call, const Data &neighbour, const QString &region)
{
    // No region and "NEAR" let everybody through. Other values are compared with the region in
    // which the neighbour's home area lies.
    return region.isEmpty() || region == "NEAR" || regionOf(call.cloud, neighbour["homeArea"].text()) == region;
}

// Filters, sorts and then cuts out one page. The count in the answer is that of all friends who
// passed the filter, not of the page.
QJsonValue listFriends(const Call &call)
{
    const QString filter = call["filterType"].toString();
    QList<Object> friends;
    for (const Data &friendship : call.robot()["friends"].children()) {
        // Can only be true for "NEAR_ONLY", so the other filters don't look at the distance.
        const bool isFar = filter == "NEAR_ONLY" && !call.robot()["nearby"].list().contains(friendship.key());
        if (!livesIn(call, call.data("neighbours")[friendship.key()], call["region"].toString()))
            continue;
        // Without a filter hidden friends are listed too. "HIDDEN_ONLY" wants the hidden ones, and
        // any other filter wants those that aren't hidden, for "NEAR_ONLY" also nearby.
        if (filter.isEmpty() || (friendship["isHidden"].flag() == (filter == "HIDDEN_ONLY") && !isFar))
            friends.append(friendProfile(call, friendship));
    }
    const QString order = call["order"].toString("CREATED_AT_DESC");
    // For the English orders a friend without an official English name is sorted by the plain
    // name.
    const auto nameOf = [&](const Object &one) {
        const QString name = one["name"].toString();
        return order.startsWith("NAME_EN") ? one["officialEnglishName"]["name"].toString(name) : name;
    };
    // Both branches sort upwards, and the reversal below makes the DESC orders of it. The default
    // order thus begins with the newest friend.
    if (order.startsWith("NAME"))
        std::ranges::sort(friends, {}, nameOf);
    else
        std::ranges::sort(friends, {}, [](const Object &one) { return one["createdAt"].toDouble(); });
    if (order.endsWith("DESC"))
        std::ranges::reverse(friends);

    // A missing offset or token counts as 0. The token is a position in the sorted list written as
    // text: with 25 friends and a count of 10, the pages bring "10", "20" and then null.
    const int first = call["offset"].toInt() + call["nextToken"].toString().toInt();
    List page;
    // Without a count, mid gets -1 and takes everything from the first one on.
    for (const Object &one : friends.mid(first, call["count"].toInt(-1)))
        page.append(one);
    const qsizetype next = first + page.size();
    const QJsonValue nextToken = next < friends.size() ? QString::number(next) : QJsonValue();
    return success(Object{{"friends", page}, {"count", friends.size()}, {"nextToken", nextToken}});
}

QJsonValue listFriendIds(const Call &call)
{
    return success(Object{{"cdids", List::fromStringList(call.robot()["friends"].object().keys())}});
}

QJsonValue listUnread(const Call &call)
{
    List unread;
    for (const Data &friendship : call.robot()["friends"].children()) {
        // The later of the two times, so a visit brings an old friendship back among the news.
        const double newsAt = std::max(friendship["createdAt"].number(), friendship["visitedAt"].number());
        const bool isUnread = friendship["isNew"].flag() || friendship["isNewFeeding"].flag();
        if (isUnread && newsAt >= fromIsoTime(call["fromTimestamp"].toString()))
            unread.append(merged(friendship.object(), {{"cdid", friendship.key()}, {"timestamp", isoTime(newsAt)}}));
    }
    return success(unread);
}

QJsonValue readFriend(const Call &call)
{
    return friendshipOf(call).exists()
               ? success(merged(wholeProfile(call, targetOf(call)), friendshipOf(call).object()))
               : failure(notFound);
}

QJsonValue markFriendSeen(const Call &call)
{
    for (const Data &friendship : call.robot()["friends"].children()) {
        // Without a target the default is the key of the friendship at hand, which equals itself,
        // so all friends are marked as seen.
        if (call["targetCdid"].toString(friendship.key()) == friendship.key())
            friendship.merge({{"isNew", false}, {"isNewFeeding", false}});
    }
    return success();
}

QJsonValue hideFriend(const Call &call)
{
    if (!friendshipOf(call).exists())
        return failure(notFound);
    // The request says whether to show the friend and the data whether it is hidden, hence the
    // negation. A missing value counts as false and hides.
    friendshipOf(call)["isHidden"].set(!call["value"].toBool());
    return success();
}

QJsonValue readPhoto(const Call &call)
{
    // Looked for among the owner's robots, as the target may be one of them. An uploaded photo is
    // preferred to the drawing and is sent as it is, whatever size was asked for.
    const Data uploaded = call.data("robots")[call["targetCdid"].toString()].at("profile/photo");
    // Keeps the drawing within bounds: 0 becomes 16 and 5000 becomes 1024.
    const int size = std::clamp(call["size"].toInt(), 16, 1024);
    const QImage drawn = drawPicture(targetOf(call)["motif"].text(), {size, size});
    if (uploaded.exists())
        return success(uploaded.value());
    return drawn.isNull() ? failure(notFound) : success(QString(encoded(drawn, "jpeg").toBase64()));
}

QJsonValue listCandidates(const Call &call)
{
    const QJsonValue criteria = call["criteria"];
    List candidates;
    for (const Data &neighbour : call.data("neighbours").children()) {
        // The month of a date like "2020-04-01" is the two characters from index 5, here "04",
        // which gives 4.
        const int birthMonth = neighbour["birthOfDate"].text().mid(5, 2).toInt();
        // Criteria that are missing exclude nobody: the month falls back on the neighbour's own,
        // each gender starts with an empty text, and livesIn accepts an empty region. A name has
        // to equal the plain or the official English one in full.
        if (!call.robot()["friends"][neighbour.key()].exists() && criteria["birthMonth"].toInt(birthMonth) == birthMonth
            && neighbour["gender"].text().startsWith(criteria["gender"].toString())
            && livesIn(call, neighbour, criteria["region"].toString())
            && (!criteria["name"].isString() || criteria["name"] == neighbour["name"].value()
                || criteria["name"] == neighbour.at("officialEnglishName/name").value()))
            candidates.append(wholeProfile(call, neighbour));
    }
    // Finding nobody is answered as a failure, not as an empty list.
    return candidates.isEmpty() ? failure(notFound) : success(Object{{"criteria", criteria}, {"friends", candidates}});
}

QJsonValue readProfileByQrCode(const Call &call)
{
    const Data neighbour = call.data("neighbours")[call.id("cdid")];
    if (!neighbour.exists())
        return failure(notFound);
    // A key other than the neighbour's present one counts as expired, whether or not it was ever
    // valid.
    return call["key"] == neighbour["qrKey"].value() ? success(wholeProfile(call, neighbour)) : failure(expiredKey);
}

// Serves three mutations, told apart by their arguments: only the one by QR code requires "key",
// and only the tutorial's has "isCaller".
QJsonValue befriend(const Call &call)
{
    if (!targetOf(call).exists())
        return failure(notFound);
    if (call["key"].isString() && call["key"] != targetOf(call)["qrKey"].value())
        return failure(expiredKey);
    // Has to come before the present, or scanning the code of a friend again would bring another
    // one.
    if (friendshipOf(call).exists())
        return failure(alreadyFriends);
    if (call["key"].isString())
        sendPresent(call, call.data("friendshipPresent").object());
    beginFriendship(call.cloud, call.robot(), targetOf(call).key());
    // In the tutorial the calling side has finished the first step, while the other side is done
    // with all of it.
    if (call["isCaller"].isBool())
        call.robot()["tutorialStatus"].set(call["isCaller"].toBool() ? "STEP1_FINISHED" : "ALL_FINISHED");
    return success();
}

QJsonValue listTutorialFriends(const Call &call)
{
    List robots;
    for (const Data &neighbour : call.data("neighbours").children()) {
        const bool isFriend = call.robot()["friends"][neighbour.key()].exists();
        // The tutorial offers official robots only, and those who are friends already just on
        // request.
        if (neighbour["isOfficial"].flag() && (!isFriend || call["includeFriends"].toBool()))
            robots.append(wholeProfile(call, neighbour));
    }
    return success(robots);
}

QJsonValue readTutorialStatus(const Call &call)
{
    return success(Object{{"tutorialStatus", call.robot()["tutorialStatus"].value().toString("NONE")}});
}

QJsonValue listEncounters(const Call &call)
{
    List encounters;
    // Each encounter is stored as a bare time under the cdid of the robot that was met.
    for (const Data &met : call.robot()["encounters"].children())
        encounters.append(Object{{"cdid", met.key()}, {"timestamp", isoTime(met.number())}});
    const QString updatedAt = isoTime(call.robot().at("updatedAt/encounters").number());
    return success(Object{{"updatedAt", updatedAt}, {"encounters", encounters}});
}

QJsonValue readDanceProgress(const Call &call)
{
    // Serves both progress queries: with a target the dancer is that neighbour, otherwise the
    // asking robot.
    const Data dancer = call["targetCdid"].isString() ? targetOf(call) : call.robot();
    // The default lies in the year 1, before any real update, so leaving the time out sets no
    // limit.
    return success(
        danceProgress(call.cloud, dancer, fromIsoTime(call["afterUpdatedAt"].toString("0001-01-01T00:00:00Z"))));
}

QJsonValue updateDances(const Call &call)
{
    putDancesAmongTricks(call.cloud, call.robot());
    return success();
}

// Items and meals

QJsonValue listItems(const Call &call)
{
    // The whole request goes along as the filter, so the arguments of the query and what
    // ownedItems looks at have to keep the same names.
    return success(ownedItems(call.cloud, call.json.toObject(), call["language"].toString()));
}

QJsonValue useOwnedItem(const Call &call)
{
    // Only the first guest is looked at. Without an invitation this is an empty text.
    const QString guest = call["param"]["together"]["cdids"][0].toString();
    const Data host = call.data("robots")[call["param"]["cdid"].toString()];
    // Comes before useItem, so a refused invitation doesn't use up the food.
    if (const QString refusal = refusalOfInvitation(call.cloud, host, guest); !refusal.isEmpty())
        return failure(refusal);
    // Code 0 means that the item was used. Other codes go out as a message code next to the
    // general error.
    const ItemUse use = useItem(call.cloud, call["itemId"].toString(), call["param"].toObject());
    if (use.code == 0)
        return success(use.record);
    // A refusal for an old transaction id brings the new one.
    return merged(failure(badRequest, messageCode(use.code)).toObject(),
                  use.record.isEmpty() ? Object() : Object{{"body", use.record}});
}

QJsonValue listMeals(const Call &call)
{
    // Both ends belong to the span, so a meal exactly at either timestamp is listed.
    const auto isAskedFor = [&](double time) {
        return time >= call["fromTimestamp"].toDouble() && time <= call["toTimestamp"].toDouble();
    };
    // One unreadable moment within the span fails the whole query, while a span that leaves it out
    // is answered as usual.
    if (const Data broken = call.robot().at("diary/unreadableAt"); broken.exists() && isAskedFor(broken.number()))
        return failure("ZRC-E050000");
    List entries;
    for (const Object &meal : mealsOf(call)) {
        // Prepending turns the order of mealsOf around, so its last meal comes first.
        if (isAskedFor(meal["eatenAt"].toDouble()))
            entries.prepend(diaryEntry(call, meal));
    }
    return success(entries);
}

} // namespace

Routes friendRoutes()
{
    // This and the next text end in a comma, so that further arguments can be put right behind
    // them.
    const QString robot = "cdid: ID!, ";
    const QString pair = robot + "targetCdid: ID!, ";
    // Some handlers stand behind several operations and go by the arguments that arrive, so
    // changing a signature here can change which branch they take. The subscription has no
    // handler, as it isn't answered with a value of its own.
    return graphQl({
        {"query robot", robot, readRobot},
        {"query userRobots", "cuid: ID!", listRobots},
        {"mutation registerUserRobot", "cuid: ID, productKey: String!, region: String!, zipCode: String", addRobot},
        {"query robotProfile", robot, readProfile},
        {"mutation updateRobotProfile", robot + "profile: ProfileInput!", writeProfile},
        {"query robotLinkageSetting", robot, linkage},
        {"mutation updateRobotLinkageSetting", robot + "enable: Boolean", linkage},
        {"query robotQRCodeKey", robot, readQrKey},
        {"mutation updateRobotQRCodeKey", robot, renewQrKey},
        {"query homeAreaAndRegion", "isGetPrivate: Boolean", readAreas},

        {"query robotFriends",
         robot
             + "order: RobotFriendsOrder, filterType: RobotFriendsFilterType, count: Int, nextToken: String, "
               "offset: Int, region: String",
         listFriends},
        {"query robotFriendIds", robot, listFriendIds},
        {"query robotFrinedUnreadIds", robot + "fromTimestamp: AWSDateTime", listUnread},
        {"query robotFriendProfile", pair, readFriend},
        {"query robotFriendProfilePhoto", pair + "targetPpid: ID!, size: Int!", readPhoto},
        {"mutation readRobotFriendProfile", robot + "targetCdid: ID", markFriendSeen},
        {"mutation hideOrShowRobotFriend", pair + "value: Boolean", hideFriend},
        {"query candidateRobotFriends", robot + "criteria: CandidateRobotFriendsCriteriaInput!", listCandidates},
        {"query robotProfileByQRCode", robot + "key: ID!", readProfileByQrCode, true},
        {"mutation registRobotFriend", "cuid: ID!, " + pair, befriend},
        {"mutation registRobotFriendByQRCode", "cuid: ID!, " + pair + "key: ID!", befriend},
        {"mutation registRobotFriendByTutorial", "cuid: ID!, " + pair + "isCaller: Boolean!", befriend},
        {"query tutorialRobotFriends", robot + "includeFriends: Boolean", listTutorialFriends},
        {"query tutorialStatus", robot, readTutorialStatus},
        {"query robotEncounterLatest", "cdid: ID", listEncounters},
        {"subscription subscribeToRefreshRobotEncounter", robot},
        {"query robotAbilityContentProgress", robot + "afterUpdatedAt: AWSDateTime, isGetPrivate: Boolean",
         readDanceProgress},
        {"query robotFriendAbilityContentProgress", pair + "isGetPrivate: Boolean", readDanceProgress},
        {"mutation checkAbilityContentUpdate", robot, updateDances},

        {"query userItems",
         "cuid: ID!, itemId: ID, itemType: Int, itemKind: Int, isGetAll: Int, language: Language, cdid: ID, "
         "together: UserItemsTogetherInput",
         listItems},
        {"mutation useUserItem", "cuid: ID!, itemId: ID!, param: UseUserItemParam!", useOwnedItem},
        {"query robotLifelog",
         robot
             + "fromTimestamp: AWSTimestamp!, toTimestamp: AWSTimestamp!, category: [LifelogCategory!], "
               "language: Language",
         listMeals},
    });
}

} // namespace standin
