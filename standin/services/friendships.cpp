/*
 * Turns meals with neighbours into friendships, and friendships into regional dances, all kept in
 * the cloud's data tree. shareMeal drives it: it begins the friendship, counts the meal and calls
 * learnDanceStep, which raises one dance's count and then has putDancesAmongTricks install what is
 * new. refusalOfInvitation depends on the newFriendAt time that shareMeal leaves behind. The
 * profile and progress readers work from the same step records by way of stepsOf. friendCodeOf
 * stands apart from this and encrypts a neighbour's key data for a QR code.
 */
#include "standin/services/friendships.h"

#include "engine/support/config.h"
#include "standin/cloud.h"

#include <openssl/evp.h>

namespace standin {
namespace {

constexpr double secondsPerDay = 24 * 60 * 60;

// Japan's regions come first, and the dance lists built from this keep that order.
QList<Data> regions(Cloud &cloud)
{
    return cloud.data("countries/JP/regions").children() + cloud.data("countries/US/regions").children();
}

// Every region has the same two, under its own name.
QList<Object> dancesOf(Cloud &cloud, const Data &region)
{
    QList<Object> dances;
    for (const Data &kind : cloud.data("regionalDances").children()) {
        List names;
        // The order of the languages matters, because putDancesAmongTricks takes name 0 as the
        // English title and name 1 as the Japanese one.
        for (const QString language : {"en-US", "ja-JP"}) {
            const QString title = inLanguage(kind["title"].value(), language).toString();
            names.append(Object{{"language", language},
                                {"title", title.arg(inLanguage(region["regionName"].value(), language).toString())}});
        }
        // The id joins region and kind, so region r1 and kind step give dance-r1-step. Steps,
        // catalogue entry and installed content are all filed under it.
        dances.append({{"kind", kind.key()},
                       {"cmid", QString("dance-%1-%2").arg(region["id"].text(), kind.key())},
                       {"contentNames", names},
                       {"max", kind["max"].value()}});
    }
    return dances;
}

// A neighbour has always known the first dance of its own region.
Object stepsOf(Cloud &cloud, const Data &robot, const Object &dance)
{
    const QString cmid = dance["cmid"].toString();
    // The home dance is worked out here at its full count, dated from birth, and needs no stored
    // steps.
    if (cmid == QString("dance-%1-step").arg(regionOf(cloud, robot["homeArea"].text())))
        return {{"count", dance["max"]}, {"at", fromIsoTime(robot["birthOfDate"].text())}};
    return robot["danceSteps"][cmid].object();
}

QList<Object> allDances(Cloud &cloud)
{
    QList<Object> dances;
    for (const Data &region : regions(cloud))
        dances += dancesOf(cloud, region);
    return dances;
}

// Regions without a learnt step are listed too, with count 0 and the time 0, which danceProgress
// then filters out for a caller who asks from 0 on.
List learnedDances(Cloud &cloud, const Data &robot)
{
    List events;
    for (const Data &region : regions(cloud)) {
        List progress;
        for (const Object &dance : dancesOf(cloud, region)) {
            const Object steps = stepsOf(cloud, robot, dance);
            progress.append(
                merged(dance, {{"count", steps["count"].toInt()}, {"updatedAt", isoTime(steps["at"].toDouble())}}));
        }
        events.append(Object{{"eventName", region["regionName"].value()}, {"progress", progress}});
    }
    return events;
}

} // namespace

QString regionOf(Cloud &cloud, const QString &homeArea)
{
    // The first two characters of the area's id name its country, so JP-13 is sought only among
    // the areas of JP.
    const auto area = cloud.data("countries")[homeArea.left(2)]["areas"].find("id", homeArea);
    return area ? (*area)["regionId"].text() : QString();
}

void beginFriendship(Cloud &cloud, const Data &robot, const QString &neighbour)
{
    // An existing friendship is left as it is, so its counts and its first date survive further
    // meetings.
    if (const Data friendship = robot["friends"][neighbour]; !friendship.exists())
        friendship.set(Object{{"createdAt", cloud.clock().now()}, {"isNew", true}, {"meetCount", 0}, {"eatCount", 0}});
}

void shareMeal(Cloud &cloud, const Data &robot, const QString &guest)
{
    // This has to come before beginFriendship. Afterwards the guest would already be a friend, and
    // the day's new friend would go unrecorded.
    if (!robot["friends"][guest].exists())
        robot["newFriendAt"].set(cloud.clock().now());
    beginFriendship(cloud, robot, guest);
    robot["friends"][guest]["eatCount"].add(1);
    learnDanceStep(cloud, robot, cloud.data("neighbours")[guest]["homeArea"].text());
}

QString refusalOfInvitation(Cloud &cloud, const Data &robot, const QString &guest)
{
    if (cloud.data("neighbours")[guest]["isEating"].flag())
        return "ZRCRG-E0409003";
    // Calendar days are compared, not spans of 24 hours: 86399 lies in day 0 and 86400 in day 1,
    // so one second can be enough for the next new friend.
    const bool hasTodaysFriend =
        int(robot["newFriendAt"].number() / secondsPerDay) == int(cloud.clock().now() / secondsPerDay);
    // Only a stranger is held back by the daily limit. Known friends and an empty guest pass.
    return !guest.isEmpty() && !robot["friends"][guest].exists() && hasTodaysFriend ? "ZRC-E042900" : "";
}

// Teaches at most one step per call, in the region's first dance that is not yet full. With maxima
// of 3 and 5, the fourth call starts the second dance; once both are full, nothing changes.
void learnDanceStep(Cloud &cloud, const Data &robot, const QString &homeArea)
{
    for (const Data &region : regions(cloud)) {
        if (region["id"].text() != regionOf(cloud, homeArea))
            continue;
        for (const Object &dance : dancesOf(cloud, region)) {
            const Data steps = robot["danceSteps"][dance["cmid"].toString()];
            const int count = steps["count"].integer() + 1;
            if (count > dance["max"].toInt())
                continue;
            // Merging keeps wasInstalled, without which the dance would be installed again. The
            // time is rounded up, 100.3 to 101, so it is not earlier than the moment of learning.
            steps.merge({{"count", count}, {"at", std::ceil(cloud.clock().now())}});
            return putDancesAmongTricks(cloud, robot);
        }
    }
}

void putDancesAmongTricks(Cloud &cloud, const Data &robot)
{
    for (const Object &dance : allDances(cloud)) {
        const QString cmid = dance["cmid"].toString();
        const Data steps = robot["danceSteps"][cmid], kind = cloud.data("regionalDances")[dance["kind"].toString()];
        // The flag makes the installation happen once, so a dance that the owner has removed does
        // not return with its next step. Steps are read directly, not through stepsOf, so knowing
        // the home dance from birth does not install it.
        if (!steps.exists() || steps["wasInstalled"].flag())
            continue;
        const Object title{{"en", dance["contentNames"][0]["title"]}, {"ja", dance["contentNames"][1]["title"]}};
        cloud.data("contents")[cmid].set(Object{{"kind", "friend"},
                                                {"type", "behavior"},
                                                {"title", title},
                                                {"description", kind["description"].value()},
                                                {"icon", kind["icon"].value()}});
        robot["contents"][cmid].set(Object{{"status", "INSTALLED"}, {"updatedAt", steps["at"].value()}});
        steps["wasInstalled"].set(true);
    }
}

QJsonValue latestDance(Cloud &cloud, const Data &robot)
{
    QJsonValue latest;
    double latestAt = 0;
    for (const Object &dance : allDances(cloud)) {
        // On equal times the earlier dance in the list wins, since only a later time replaces it.
        if (const double at = stepsOf(cloud, robot, dance)["at"].toDouble(); at > latestAt) {
            latest = Object{{"contentNames", dance["contentNames"]}};
            latestAt = at;
        }
    }
    return latest;
}

List danceProgress(Cloud &cloud, const Data &robot, double afterUpdatedAt)
{
    const List all = robot["danceProgress"].exists() ? robot["danceProgress"].list() : learnedDances(cloud, robot);
    List events;
    for (const QJsonValue event : all) {
        List grown;
        for (const QJsonValue dance : event["progress"].toArray()) {
            // The comparison is strict, so a caller who passes the last time it saw does not get
            // that dance again.
            if (fromIsoTime(dance["updatedAt"].toString()) > afterUpdatedAt)
                grown.append(dance);
        }
        if (!grown.isEmpty())
            events.append(merged(event.toObject(), {{"progress", grown}}));
    }
    return events;
}

QString friendCodeOf(const Data &neighbour)
{
    const QByteArray plain = toText(Object{{"cdid", neighbour.key()}, {"key", neighbour["qrKey"].value()}}).toUtf8();
    // AES-128 reads exactly 16 bytes of key and of vector, whatever the length of the text.
    // Shorter text is filled up with zero bytes and longer text is cut.
    const QByteArray key = Config::text("friendCode.AES_Key").toUtf8().leftJustified(16, 0, true);
    const QByteArray vector = Config::text("friendCode.AES_IV").toUtf8().leftJustified(16, 0, true);
    const auto bytes = [](const QByteArray &array) { return reinterpret_cast<const uchar *>(array.constData()); };

    // Padding adds 1 to 16 bytes. For 40 bytes of text, the update writes 32 and the final call
    // 16, so 48 of these 56 bytes are kept.
    QByteArray cipher(plain.size() + 16, 0);
    auto *out = reinterpret_cast<uchar *>(cipher.data());
    int length = 0, padding = 0;
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX *)> aes(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    EVP_EncryptInit(aes.get(), EVP_aes_128_cbc(), bytes(key), bytes(vector));
    EVP_EncryptUpdate(aes.get(), out, &length, bytes(plain), int(plain.size()));
    EVP_EncryptFinal(aes.get(), out + length, &padding);
    return cipher.first(length + padding).toBase64();
}

} // namespace standin
