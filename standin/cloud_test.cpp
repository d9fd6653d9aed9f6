#include "engine/qr/qr_code.h"
#include "engine/support/config.h"
#include "standin/cloud_thread.h"
#include "standin/testing/cloud_client.h"

#include <QNetworkDatagram>
#include <QtEndian>

using namespace standin;

namespace {

class StandIn : public CloudClientTest {
public:
    Reply exchange(const QString &grant, const QJsonValue &token, const QJsonValue &ssid = "")
    {
        // Replaces the owner's token and stays in place, so a test must set its "Bearer" header
        // again before it asks for the owner's data.
        headers["Authorization"] = "Basic " + Config::text("credentials.accountsClient").toUtf8().toBase64();
        return send("POST QUOR_ACCOUNTS_YUX_SERVER/federated_token",
                    Object{{"token", token}, {"issuer", "yux-auth"}, {"grant_type", grant}, {"ssid", ssid}});
    }

    const QString settings = "GET QUOR_SERVER/users/owner-1/settings";
};

TEST_F(StandIn, SignsUpThroughItsPageAndAnActivation)
{
    headers.remove("Authorization");
    const Reply session = send("POST QUOR_AUTH_YUX_SERVER/signup_session",
                               Object{{"sp", "app"}, {"idp", "pluv"}, {"redirectUri", "about:blank"}});
    // The session gives a full address, but send() adds the origin itself, so that part is cut
    // off.
    const QString page = send("GET " + session["uri"].toString().remove(cloud.origin())).body;
    // The page holds the token in its way back, as in about:blank?signin_token=TOKEN". The first
    // cut takes what follows the equals sign, the second stops at the quote.
    const QString token = page.section("about:blank?signin_token=", 1).section('"', 0, 0);

    // This refusal must not use the token up, since the next line offers the same one with the
    // right session.
    EXPECT_EQ(exchange("signin_token", token, "another session")["error"], "AUTH_INVALID_TOKEN");
    const Reply inactive = exchange("signin_token", token, session["ssid"]);
    EXPECT_EQ(inactive["error"], "ACCOUNT_NEED_ACTIVATION");
    // The refusal's errorData is already the body that the activation expects.
    const Reply account = send("POST QUOR_ACCOUNTS_YUX_SERVER/activation", inactive["errorData"].toObject());

    headers["Authorization"] = "Bearer " + account["credentials/id_token"].toString();
    EXPECT_EQ(send(settings)["setting/name"], "Hana");
    // Only the id tokens run out here. The refresh token must outlive them, or the owner would
    // have to sign in again.
    cloud.tokens().expire(Tokens::Id);
    EXPECT_EQ(send(settings).status, 401);
    const Reply renewed = exchange("refresh_token", account["credentials/refresh_token"]);
    headers["Authorization"] = "Bearer " + renewed["id_token"].toString();
    EXPECT_EQ(send(settings).status, 200);
}

TEST_F(StandIn, InTheAppKeepsItsTokensAndWhatItLearntFromRunToRun)
{
    const QTemporaryDir folder;
    Config::set("standIn.port", 0);
    {
        // Its own Cloud takes over the configured addresses, so send() no longer reaches the
        // fixture's. The block ends this run: the destructor waits for the thread, which saves
        // before it finishes, and only then may the second run read the file.
        const CloudThread firstRun(folder.filePath("cloud.json"));
        EXPECT_EQ(send(settings).status, 404);
        EXPECT_EQ(send("PUT QUOR_SERVER/users/owner-1/settings", Object{{"name", "Ren"}}).status, 200);
    }
    const CloudThread secondRun(folder.filePath("cloud.json"));
    EXPECT_EQ(send(settings)["setting/name"], "Ren");
}

TEST_F(StandIn, NamesWhatIsWrongWithARequest)
{
    // An empty complaint means that the cloud must refuse without complaining: the settings of
    // "stranger" give 403 and nothing more. The other cases must name the mistake, so that a
    // developer finds it.
    const struct {
        QString call;
        QByteArray body;
        int status;
        QString complaint;
    } cases[] = {
        {"POST QUOR_SERVER/robots/mivo-1/brain", "", 405, "the method is not GET"},
        {"GET QUOR_SERVER/v2/robots/mivo-1/brain", "", 404, "no such path"},
        {"GET QUOR_SERVER/users/owner-1/robots?status=true", "", 400, "\"status\" that is not True|False"},
        {"PUT QUOR_SERVER/users/owner-1/settings", R"({"Name":"x"})", 400, "\"Name\", which is unknown"},
        {"GET QUOR_APP_VERSION_SERVER/applications/version", "", 400, "\"Authorization\" must not be sent"},
        {"POST QUOR_AUTH_SERVER/devices/mivo-1/message", R"({"attr":"{}","msg":"/zr/brain/map/start"})", 400,
         "lacks \"timeout\""},
        {"POST QUOR_FRIEND_SERVER",
         R"j({"query":"query Robot($cdid: ID) { robot(cdid: $cdid) { body } }","variables":{}})j", 400,
         "does not declare ($cdid:ID!)"},
        {"POST QUOR_FRIEND_SERVER",
         R"j({"query":"mutation UpdateRobotProfile($cdid: ID!, $profile: ProfileInput!) )j"
         R"j({ updateRobotProfile(cdid: $cdid, profile: $profile) { response { code } } }",)j"
         R"j("variables":{"cdid":"mivo-1","profile":{"nickname":"Sam"}}})j",
         400, "\"profile\" "},
        {"GET QUOR_AWSIOT_YUX_SERVER/devices//shadow/state", "", 400, ""},
        {"GET QUOR_PURCHASE_SERVER/users//currency", "", 400, ""},
        {"GET QUOR_STATIC_SERVER", "", 403, ""},
        {"GET QUOR_SERVER/users/stranger/settings", "", 403, ""},
        {"GET QUOR_SERVER/robots/mivo-3/brain", "", 404, ""},
    };
    for (const auto &[call, body, status, complaint] : cases) {
        EXPECT_EQ(send(call, body).status, status) << call;
        // Taking the complaints also empties the list, so each case sees its own and none of the
        // case before.
        const QString said = cloud.takeComplaints().join('\n');
        EXPECT_TRUE(complaint.isEmpty() ? said.isEmpty() : said.contains(complaint)) << call << ": " << said;
    }
    headers.remove("x-api-key");
    EXPECT_EQ(send("GET QUOR_SERVER/robots/mivo-1/healthAlerts").status, 403);
    EXPECT_EQ(cloud.takeComplaints().size(), 1);
}

TEST_F(StandIn, SwitchesHoldForTheirRequestsAndTheirTimes)
{
    // Both switches match a GET of the settings, and the one set last acts first: 500, then 502,
    // then 200, as each holds for one request. The "$" keeps /settings/patrol out, so that call
    // uses up neither.
    cloud.switches.fail("GET /settings$", 502, 1);
    cloud.switches.fail("/settings$", 500, 1);
    EXPECT_EQ(send(settings + "/patrol").status, 200);
    EXPECT_EQ(send(settings).status, 500);
    EXPECT_EQ(send(settings).status, 502);
    EXPECT_EQ(send(settings).status, 200);
    // Failed requests are logged too: the 500, the 502 and the 200 make three.
    EXPECT_EQ(cloud.requests("/settings$").size(), 3);

    // An empty pattern matches any request. The 5 seconds pass on the test's clock, not in real
    // time.
    cloud.switches.delay("", 5, 1);
    const double sentAt = clock.now();
    EXPECT_EQ(send(settings).status, 200);
    EXPECT_NEAR(clock.now() - sentAt, 5, 0.1);

    cloud.switches.hold("");
    const auto held = begin(settings);
    // A held request has no time limit: 30 seconds change nothing, and only release() lets the
    // answer go.
    advance(30, 0.5);
    EXPECT_FALSE(held->isDone);
    cloud.switches.release();
    step();
    EXPECT_EQ(held->status, 200);
}

TEST_F(StandIn, TellsAReaderOfItsFailuresInWords)
{
    cloud.switches.fail("GET /site/help", 500);
    // By this header the cloud can tell a browser, which gets a page to read, from the app.
    headers["accept"] = "text/html";
    const Reply reply = send("GET /site/help");
    EXPECT_EQ(reply.status, 500);
    EXPECT_TRUE(reply.body.contains("Please try again later."));
}

TEST_F(StandIn, ItsControlPageIsClosedToOtherSites)
{
    for (const auto &[name, value] : {std::pair{"Origin", "https://evil.example"}, {"Host", "evil.example"}}) {
        // Replaces the whole map, so each round has just one foreign header and shows that this
        // one is enough for a refusal.
        headers = {{name, value}};
        EXPECT_EQ(send("GET /control/switches").status, 403) << name;
    }
    headers = {{"Origin", cloud.origin()}};
    EXPECT_EQ(send("GET /control/switches").status, 200);
}

TEST_F(StandIn, TakesEveryFailureThatItsControlPageOffers)
{
    const QString page = send("GET /control").body;
    const QString form = page.section(R"(<form id="failure">)", 1).section("</form>", 0, 0);
    int offers = 0;
    // The offers come from the page itself, so a new one is tested without a change here. The dot
    // stops at the end of a line, so each option needs a line of its own.
    for (const auto &offer : QRegularExpression("<option value='(.*)'>").globalMatch(form)) {
        const Object change = standin::fromText(offer.captured(1).toUtf8()).toObject();
        EXPECT_EQ(send("PATCH /control/switches", change).status, 200) << offer.captured(1);
        // Clears the switches, so that one offer does not work on into the next.
        send("DELETE /control/switches");
        ++offers;
    }
    // If the page's markup changed, the pattern might find nothing and the loop would pass without
    // a single check.
    EXPECT_GT(offers, 10);
}

TEST_F(StandIn, IsSteeredAndWatchedThroughItsControlPage)
{
    EXPECT_TRUE(send("GET /control").body.contains("/control/"));
    send("PATCH /control/switches", Object{{"match", "/settings$"}, {"status", 503}, {"robotTemper", "silent"}});
    EXPECT_EQ(send(settings).status, 503);
    EXPECT_EQ(send("GET /control/switches")["robotTemper"], "silent");
    EXPECT_EQ(send("DELETE /control/switches")["robotTemper"], "obedient");

    send("PATCH /control/data/owner/settings", Object{{"name", "Ren"}});
    EXPECT_EQ(send(settings)["setting/name"], "Ren");
    // Oldest first, with the status in front. The control calls in between are missing, because
    // they are answered before the log.
    EXPECT_EQ(send("GET /control/requests").body,
              R"(["503 GET /gateway/v2/users/owner-1/settings","200 GET /gateway/v2/users/owner-1/settings"])");

    const Object push{{"data", Object{{"messageId", "news-picnic"}}}};
    send("PUT PUSH_SERVER/tokens/phone/topics/news");
    // Counts the phones that got the message: one while the token is registered, none after it is
    // deleted.
    EXPECT_EQ(send("PUT /control/push", push)["reached"], 1);
    EXPECT_EQ(send("GET PUSH_SERVER/tokens/phone/messages")["messages/0/data/messageId"], "news-picnic");
    send("DELETE PUSH_SERVER/tokens/phone");
    EXPECT_EQ(send("PUT /control/push", push)["reached"], 0);

    send("PATCH /control/switches", Object{{"expire", "token"}});
    EXPECT_EQ(send(settings).status, 401);
}

TEST_F(StandIn, PlaysAnotherOwnerWhoShowsOrScansACode)
{
    send("PUT /control/phoneCamera", Object{{"strangerTo", "mivo-1"}});
    // The picture of friend-218's code and the text held before the phone's camera must be the
    // same code, as this friend is the stranger whom mivo-1 gets.
    EXPECT_EQ(QrCode::read(QImage::fromData(send("GET /control/friendCode/friend-218").body)),
              Config::text("camera.heldUpCode"));

    EXPECT_EQ(send("PUT /control/codeScan/mivo-1", Object()).status, 409) << "the robot has no code yet";
    // Writes the key straight into the cloud's data, in place of a robot that shows its code.
    cloud.robot().data("qrKey/key").set("key");
    EXPECT_EQ(send("PUT /control/codeScan/mivo-1", Object())["scannedBy"], "friend-218");
    EXPECT_TRUE(cloud.robot().data("friends/friend-218/isNew").flag());
}

TEST_F(StandIn, LetsAnOwnerWithoutRobotsLeaveAndComeBack)
{
    const Object owner{{"cuid", Cloud::ownerId}};
    EXPECT_EQ(send("POST QUOR_SERVER/users", owner).status, 409);
    cloud.data("robots").remove();
    EXPECT_EQ(send("DELETE QUOR_SERVER/users/owner-1/relation").status, 200);
    // The settings went with the owner, so the same POST that met a 409 above can now create him
    // again.
    EXPECT_EQ(send(settings).status, 404);
    EXPECT_EQ(send("POST QUOR_SERVER/users", owner).status, 200);
}

TEST_F(StandIn, GivesANewOwnerARobotThatSpeaksHisLanguage)
{
    cloud.load({"patrol", "first_start"});
    const auto place = [&] { return cloud.robot().map()["semantics"][1]["userDefined"]["name"]; };
    EXPECT_EQ(place(), "Kitchen");
    // A handle on the tree and not a copy: text() sees what the request changed, and set() writes
    // back into the cloud.
    const Data language = cloud.robot().data("setting/general/cognitiveLanguage");
    // The language comes from the settings' locale in the first round, and from the phone's news
    // topic in the second. The topic comes last because the subscription stays.
    for (const bool isToldByTheNews : {false, true}) {
        SCOPED_TRACE(isToldByTheNews);
        Object settings{{"name", "えま"}};
        if (isToldByTheNews)
            EXPECT_EQ(send("PUT PUSH_SERVER/tokens/phone/topics/all_ja-JP").status, 200);
        else
            settings["locale"] = "ja-JP";
        EXPECT_EQ(send("PUT QUOR_SERVER/users/owner-1/settings", settings).status, 200);
        EXPECT_EQ(language.text(), "ja-JP");
        EXPECT_EQ(place(), "だいどころ");
        // Without this reset, the second round would find the language already Japanese and prove
        // nothing about the topic.
        language.set("en-US");
        cloud.data("owner/settings").remove();
    }
}

TEST_F(StandIn, AnswersAnUnchangedStaticFileWith304)
{
    const QString path = "static/texts/newsfeed/json/items/v1/ja-JP.json";
    const Reply first = send("GET QUOR_STATIC_SERVER" + path);
    EXPECT_EQ(first["FOTA-003/title"], "アップデートが完了しました");
    // This is the test's clock, not the machine's.
    EXPECT_EQ(first.headers["date"], "Wed, 20 May 2026 03:00:00 GMT");
    EXPECT_EQ(send("GET " + first["FOTA-003/image"].toString().remove(cloud.origin())).status, 200);

    headers["If-Modified-Since"] = first.headers["last-modified"];
    EXPECT_EQ(send("GET QUOR_STATIC_SERVER" + path).status, 304);
    // The new file is dated later than the built-in one, so the date still in the headers no
    // longer earns a 304.
    cloud.putStaticFile(path, "{}");
    EXPECT_EQ(send("GET QUOR_STATIC_SERVER" + path).body, "{}");
}

TEST_F(StandIn, AFileThatNamesTheCloudIsAnotherOneOnAnotherPort)
{
    const QString call = "GET QUOR_STATIC_SERVERstatic/texts/newsfeed/json/items/v1/en-US.json";
    const Reply before = send(call);
    EXPECT_FALSE(before.headers["cache-control"].contains("600"));
    headers["If-Modified-Since"] = before.headers["last-modified"];
    EXPECT_EQ(send(call).status, 304);
    // Takes over the configured addresses, so the same call now reaches another port. The old date
    // is still sent, yet the whole file must come, because the addresses in it have changed.
    const Cloud moved;
    EXPECT_TRUE(send(call)["FOTA-003/image"].toString().startsWith(moved.origin()));
}

TEST_F(StandIn, ANewOwnersRobotsLiveInHisCountry)
{
    const auto comeFrom = [&](const QString &identityProvider) {
        headers.remove("Authorization");
        const Object session{{"sp", "app"}, {"idp", identityProvider}, {"redirectUri", "about:blank"}};
        EXPECT_EQ(send("POST QUOR_AUTH_YUX_SERVER/signin_session", session).status, 200);
    };
    // Gives the home area of mivo-1 and then the cities of four robots; "Asia/Tokyo" is cut to
    // "Tokyo".
    const auto homes = [&] {
        QStringList zones{cloud.robot().data("profile/homeArea").text()};
        for (const char *cdid : {Cloud::robotId, Cloud::newRobotId, "mivo-3", "mivo-5"})
            zones.append(cloud.robot(cdid).data("setting/regionalSetting/timezone").text().section('/', 1));
        return zones.join(' ');
    };
    comeFrom("pluv");
    EXPECT_EQ(homes(), "JP-13 Tokyo Tokyo Tokyo Los_Angeles") << "an owner who has been here for long";
    // Makes the owner a new one. From here on the identity provider decides where his robots live,
    // and a second choice replaces the first; mivo-5 stays where it is.
    cloud.load({"first_start"});
    comeFrom("pluv");
    EXPECT_EQ(homes(), "US-CA Los_Angeles Los_Angeles Los_Angeles Los_Angeles");
    EXPECT_EQ(cloud.robot().data("status/modelNumber").text(), "MV-1000U");
    comeFrom("ravmel");
    EXPECT_EQ(homes(), "JP-13 Tokyo Tokyo Tokyo Los_Angeles") << "he had chosen the wrong country first";
}

TEST_F(StandIn, GivesOneLoginStampADayWhichBeginsAtMidnightUtc)
{
    const auto setZone = [](const QByteArray &zone) {
        qputenv("TZ", zone);
        // The C library takes up a changed TZ only through this call.
        tzset();
    };
    // Reads the old zone now, before it is changed, and puts it back however the test ends.
    const auto restore = qScopeGuard([=, before = qgetenv("TZ")] { setZone(before); });
    // In this notation the sign is reversed: the zone is nine hours ahead of UTC. So 23:59 UTC on
    // the 20th is already 08:59 on the 21st here, and a cloud that counted local days would give
    // its stamp too early.
    setZone("JST-9");
    const auto stampAt = [&](int day, QTime time) {
        clock.setUtc({{2026, 5, day}, time, Qt::UTC});
        advance(0.1);
        const Reply reply = send("POST QUOR_PURCHASE_SERVER/users/owner-1/loginBonuses",
                                 Object{{"language", "en"}, {"runDistributions", true}});
        return std::pair(reply["statusInfo/code"].toInt(), reply["loginBonuses/0/userLoginBonusCount"].toInt());
    };
    EXPECT_EQ(stampAt(20, {3, 0}), std::pair(0, 3));
    // A second try on the same day gets a code other than 0 and leaves the count at 3.
    EXPECT_EQ(stampAt(20, {23, 59}), std::pair(21001, 3));
    EXPECT_EQ(stampAt(21, {0, 0}), std::pair(0, 4));
}

TEST_F(StandIn, TheLiveFilmsClockRunsOnFromRoundToRound)
{
    // It stands in the first packet with pictures, at 45,000 ticks a second.
    const auto clockOf = [&](int segment) {
        const QByteArray film = send(QString("GET /video/v1/live/mivo-1/segments/%1.ts").arg(segment)).body;
        // Skips three packets of 188 bytes, then 6 bytes: the packet's header of 4, and the length
        // and flags of its adaptation field. The next 32 bits are the clock without its lowest
        // bit, hence 45,000 ticks and not 90,000.
        return qFromBigEndian<quint32>(film.mid(3 * 188 + 6).constData());
    };
    EXPECT_EQ(clockOf(5) - clockOf(4), 2 * 45'000);
    // Segments last 2 seconds, so 4,995 of them make 449,550,000 ticks. A clock that began anew
    // with each round of the film would fall short.
    EXPECT_EQ(clockOf(5'000) - clockOf(5), 4'995 * 2 * 45'000);
}

TEST_F(StandIn, TellsTheTimeOverNtp)
{
    QUdpSocket socket;
    const int port = Config::texts("servers.NTPHosts").value(0).section(':', 1).toInt();
    // An NTP request has 48 bytes; the first, 0x0b, says version 1 and client, and the rest may be
    // zero.
    socket.writeDatagram(QByteArray(47, 0).prepend(0x0b), QHostAddress::LocalHost, port);
    ASSERT_TRUE(runUntil([&] { return socket.hasPendingDatagrams(); }));
    // Byte 40 begins the time at which the answer was sent, in seconds since 1900. From there to
    // 1970, where Unix time begins, it is 2,208,988,800 seconds.
    const qint64 since1900 = qFromBigEndian<quint32>(socket.receiveDatagram().data().constData() + 40);
    EXPECT_NEAR(double(since1900 - 2'208'988'800), double(clock.utc().toSecsSinceEpoch()), 1);
}

} // namespace
