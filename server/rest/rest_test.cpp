/*
 * Sends the app's requests to the fixture's cloud and compares what arrives there as one string:
 * method, path with query, the marks [token] and [key] where they apply, then the body. Long runs
 * of such checks go through expectExchange(), while exchange() hands back the answer for a closer
 * look or for reading into a record. Steps within a test build on each other: a stream is started
 * before it is read, photos are used before they are deleted, and the region changes only after
 * the checks for Japan. Other tests work on records or web addresses and hardly need the cloud.
 */
#include "core/prefs/player_pref_manager.h"
#include "core/region/web_pages.h"
#include "engine/support/config.h"
#include "server/rest/banner_requests.h"
#include "server/rest/brain_memory.h"
#include "server/rest/content_requests.h"
#include "server/rest/encyclopedia_requests.h"
#include "server/rest/file_requests.h"
#include "server/rest/photo_requests.h"
#include "server/rest/robot_requests.h"
#include "server/rest/session_requests.h"
#include "server/rest/stream_requests.h"
#include "server/rest/treasure_hunt_requests.h"
#include "server/rest/user_requests.h"
#include "server/testing/request_fixture.h"

namespace {

using Content = get_contents_Data_response;

// GoogleTest builds a new Rest for each test, so the data sets named in the constructor are loaded
// before each one. `cuid` and `cdid` come with the fixture and show up in the expected strings as
// owner-1 and mivo-1.
class Rest : public RequestTest {
public:
    Rest() { cloud.load({"contents", "news", "patrol", "photos", "shop"}); }
    // Requests built after this call follow the new region: the query for messages goes from
    // region=J1 to region=U8. Tests that don't call it expect J1, so the setting must not outlive
    // the test that made it.
    static void moveToTheUS() { PlayerPref_Manager::SetEnum("UserRegion", UserRegion::US); }
};

TEST_F(Rest, Users)
{
    expectExchange(quorAPIRequest_GetUsersRobots(cuid),
                   "GET /gateway/v2/users/owner-1/robots?status=True&deviceCategory=mivo [token] [key]", "bodyColor");
    expectExchange(quorAPIRequest_GetUsersSettings(cuid), "GET /gateway/v2/users/owner-1/settings [token]");
    // Empty strings are left out of the body, but false is sent, because a flag that isn't set is
    // {} and not false. So only notificationEnable remains.
    expectExchange(quorAPIRequest_PutUsersSettings(cuid, "", "", "", false, ""),
                   R"(PUT /gateway/v2/users/owner-1/settings [token] {"notificationEnable":false})");
    // The counterpart: the texts are set and the flag is {}, so the flag is missing from the body.
    // The arguments run name, image, date of birth, while the body puts dateOfBirth before
    // imageDataUri; a different letter for each would show a swap.
    expectExchange(
        quorAPIRequest_PutUsersSettings(cuid, "n", "i", "d", {}, "l"),
        R"(PUT /gateway/v2/users/owner-1/settings [token] {"name":"n","dateOfBirth":"d","imageDataUri":"i","locale":"l"})");
    // {"b"} gives no number of days, so its entry has no intervalDays at all, rather than 0.
    expectExchange(
        quorAPIRequest_PutUsersSettingsPatrol(cuid, {{"a", 3}, {"b"}}),
        R"(PUT /gateway/v2/users/owner-1/settings/patrol [token] {"unseenPersonNotificationIntervals":[{"cdid":"a","intervalDays":3},{"cdid":"b"}]})");
    expectExchange(quorAPIRequest_GetUsersSettingsPatrol(cuid),
                   "GET /gateway/v2/users/owner-1/settings/patrol [token]");
    // Asked without a user and without [token]; the agreement to it, below, belongs to a user and
    // carries the token.
    expectExchange(QuorAPIRequest_GetEulaLatest(), "GET /gateway/v2/eula/latest");
    expectExchange(QuorAPIRequest_PostUsersEulaAgreement(cuid, "2"),
                   R"(POST /gateway/v2/users/owner-1/eulaAgreement [token] {"version":"2"})");
    expectExchange(QuorAPIRequest_GetUsersEulaAgreement(cuid), "GET /gateway/v2/users/owner-1/eulaAgreement [token]");
    expectExchange(QuorAPIRequest_GetApplicationVersion(), "GET /app/v1/applications/version");
    // The caller passes only the locale. The region code is added from the player's setting, here
    // still Japan's J1.
    expectExchange(quorAPIRequest_GetUsersMessages(cuid, "ja-JP"),
                   "GET /gateway/v2/users/owner-1/messages?locale=ja-JP&region=J1 [token]");
    expectExchange(
        quorAPIRequest_PostSigninSession(false),
        R"(POST /auth/v1/signin_session [key] {"sp":"mivo-app","idp":"ravmel","redirectUri":"about:blank"})");
    moveToTheUS();
    // Two things differ from the call above: the flag is now true and the region is the US.
    // Together they turn signin_session into signup_session and the idp from ravmel into pluv.
    expectExchange(quorAPIRequest_PostSigninSession(true),
                   R"(POST /auth/v1/signup_session [key] {"sp":"mivo-app","idp":"pluv","redirectUri":"about:blank"})");
    // An empty cuid drops the user's part of the path, leaving /users/messages instead of
    // /users/owner-1/messages. The region is now U8.
    expectExchange(quorAPIRequest_GetUsersMessages("", "en-US"),
                   "GET /gateway/v2/users/messages?locale=en-US&region=U8 [token]", "body createdAt");
}

TEST_F(Rest, Robots)
{
    // Only the volume is set. The other groups, and the empty texts beside the volume in
    // `general`, must not appear in the body, since whatever is sent is a change to the robot.
    put_robots_systemSetting_desired_Data quieter;
    quieter.general = {.volume = SystemSettingGroups::Volume{20}};
    expectExchange(
        quorAPIRequest_PutRobotsSystemSettingDesired(cdid, quieter),
        R"(PUT /gateway/v2/robots/mivo-1/systemSetting/desired [token] {"general":{"volume":{"percent":20}}})");
    expectExchange(quorAPIRequest_GetRobotsSystemSetting(cdid), "GET /gateway/v2/robots/mivo-1/systemSetting [token]");
    expectExchange(quorAPIRequest_GetRobotsSystemStatus(cdid), "GET /gateway/v2/robots/mivo-1/systemStatus [token]");
    expectExchange(quorAPIRequest_GetRobotsBrain(cdid), "GET /gateway/v2/robots/mivo-1/brain [token]");
    // get_robots_id_trophies_Data_response has no cdid, the name given here as the third argument.
    expectExchange(quorAPIRequest_GetRobotsTrophies(cdid), "GET /gateway/v2/robots/mivo-1/trophies [token]", "cdid");
    expectExchange(quorAPIRequest_GetRobotsMessages(cdid), "GET /gateway/v2/robots/mivo-1/messages [token]");
    // The cuid is optional: given, it becomes a query; left out, as above, no `?cuid=` is written.
    expectExchange(quorAPIRequest_GetRobotsMessages(cdid, cuid),
                   "GET /gateway/v2/robots/mivo-1/messages?cuid=owner-1 [token]");
    // Takes the owner rather than a robot, so the path starts at the user and names no single
    // robot.
    expectExchange(quorAPIRequest_GetRobotsHospitalizedStatus(cuid),
                   "GET /gateway/v2/users/owner-1/robots/hospitalizedStatus [token]");
    expectExchange(quorAPIRequest_GetHealthAlerts(cdid), "GET /gateway/v2/robots/mivo-1/healthAlerts [token] [key]");
    expectExchange(quorAPIRequest_PutRobotsBackupBioInfo(cdid, true),
                   R"(PUT /gateway/v2/robots/mivo-1/backupBioInfo [token] {"enableBackupBioInfo":true})");
    expectExchange(quorAPIRequest_GetRobotsBackupBioInfo(cdid), "GET /gateway/v2/robots/mivo-1/backupBioInfo [token]");
    expectExchange(quorAPIRequest_PostRobotsPopupHistories(cdid, "p"),
                   R"(POST /gateway/v2/robots/mivo-1/popupHistories [token] {"popupInfo":"p"})");
    expectExchange(quorAPIRequest_GetRobotsPopupHistories(cdid),
                   "GET /gateway/v2/robots/mivo-1/popupHistories [token]");
    expectExchange(quorAPIRequest_GetRobotSubscriptions(cdid), "GET /contract/v1/robots/mivo-1/subscriptions [token]");
    // The initialization is started and time moved on before its status is asked for. It stands
    // last, so the checks above see the robot as it was loaded.
    cloud.robot().initialize();
    advance(1);
    expectExchange(quorAPIRequest_GetRobotsInitializeStatus(cdid),
                   "GET /initialization/v1/robots/mivo-1/initialize/status [token]");
}

TEST_F(Rest, Contents)
{
    const QString cmid = "high-five";
    expectExchange(quorAPIRequest_GetContent(cmid, "latest"),
                   "GET /gateway/v2/contents/high-five?version=latest [token]");
    // With true the owner's extension is asked for and the cdid isn't sent, although it was
    // passed.
    expectExchange(
        quorAPIRequest_GetContentsSearch(cmid, cdid, true),
        "GET /gateway/v2/contents/search?version=latest&idType=cmid&idValue=high-five&applyOwnersExtension=true "
        "[token]");
    // With false the cdid decides: it is sent as extensionTargetCdid, and when it is empty, as in
    // the next check, neither of the two queries is written.
    expectExchange(
        quorAPIRequest_GetContentsSearch(cmid, cdid, false),
        "GET /gateway/v2/contents/search?version=latest&idType=cmid&idValue=high-five&extensionTargetCdid=mivo-1 "
        "[token]");
    expectExchange(quorAPIRequest_GetContentsSearch(cmid, "", false),
                   "GET /gateway/v2/contents/search?version=latest&idType=cmid&idValue=high-five [token]");
    // The space and the slash test the escaping: "MV 1/W" has to arrive as MV%201%2FW.
    expectExchange(quorAPIRequest_GetContentsPremium(cdid, "MV 1/W"),
                   "GET /gateway/v2/contents/premium?cdid=mivo-1&modelNumber=MV%201%2FW [token]");
    expectExchange(quorAPIRequest_GetRobotsContentList(cdid, false),
                   "GET /gateway/v2/robots/mivo-1/contentList?filterHidden=false [token]");
    // eFilter::Non is written as an empty `filter=`, not left out like other empty values.
    expectExchange(quorAPIRequest_GetRobotsInstallableContents(cdid, Content::eFilter::Non, true),
                   "GET /gateway/v2/robots/mivo-1/installableContents?filter=&filterHidden=true [token]");
    // An empty list of behaviors is still sent as [], while the texts not given for the language
    // are left out.
    expectExchange(
        quorAPIRequest_PutContentExtension(cdid, cmid, {{{"en-US", "Hi"}}}),
        R"(PUT /gateway/v2/robots/mivo-1/contents/high-five/extension/desired [token] [key] {"extension":{"content_names":[{"language":"en-US","title":"Hi"}],"behaviors":[]}})");
    // The PUT wrote to `extension/desired`, the GET reads `extension`. Time moves on between the
    // two.
    advance(2);
    expectExchange(quorAPIRequest_GetContentExtension(cdid, cmid),
                   "GET /gateway/v2/robots/mivo-1/contents/high-five/extension [token] [key]");
    expectExchange(quorAPIRequest_GetContentFeedback(cmid), "GET /gateway/v2/contents/high-five/feedback [token]");
    expectExchange(quorAPIRequest_PostUserContentFeedback(cuid, cmid, "like"),
                   "POST /gateway/v2/users/owner-1/feedback/contents/high-five?type=like [token]");
    expectExchange(quorAPIRequest_GetUserContentFeedback(cuid, cmid, "like"),
                   "GET /gateway/v2/users/owner-1/feedback/contents/high-five?type=like [token]");
    // The kind of feedback is in the query for all three calls, and none of them has a body.
    expectExchange(quorAPIRequest_DeleteUserContentFeedback(cuid, cmid, "like"),
                   "DELETE /gateway/v2/users/owner-1/feedback/contents/high-five?type=like [token]");
    expectExchange(
        quorAPIRequest_PutContentPermission(cdid, cmid, "a", true),
        R"(PUT /gateway/v2/robots/mivo-1/contents/high-five/permission [token] {"action":"a","permit":true})");
    // The action is part of the path when reading a permission, but part of the body when writing
    // one.
    expectExchange(quorAPIRequest_GetContentPermission(cdid, cmid, "a"),
                   "GET /gateway/v2/robots/mivo-1/contents/high-five/permission/a [token]");
    expectExchange(quorAPIRequest_PostContentPublicShare(cdid, cmid),
                   R"(POST /gateway/v2/robots/mivo-1/contents/high-five/publicShare [token] {"region":"J1"})");
    expectExchange(quorAPIRequest_DeleteContentPublicShare(cdid, cmid),
                   "DELETE /gateway/v2/robots/mivo-1/contents/high-five/publicShare [token]");
    expectExchange(quorAPIRequest_PostDesiredContent(cuid, cdid, cmid),
                   R"(POST /gateway/v2/users/owner-1/robots/mivo-1/desiredContents [token] {"cmid":"high-five"})");
    // A DELETE with a body: the content is named there, not in the path.
    expectExchange(quorAPIRequest_DeleteDesiredContent(cuid, cdid, cmid),
                   R"(DELETE /gateway/v2/users/owner-1/robots/mivo-1/desiredContents [token] {"cmid":"high-five"})");
    // The path counts by content alone; the robot that downloaded it is named in the body.
    expectExchange(quorAPIRequest_PostContentDownloadCount(cdid, cmid),
                   R"(POST /gateway/v2/contents/high-five/downloadCount [token] {"cdid":"mivo-1"})");
}

// The steps share one set of photos and one stream. Photo-1 is fetched and tagged before the
// deletion that names it, and the stream is started before it is read, renewed with PUT and
// deleted.
TEST_F(Rest, PhotosAndVideo)
{
    expectExchange(quorAPIRequest_GetPhotos(cdid, 2, 10),
                   "GET /photo/user-v2/robots/mivo-1/photos?limit=10&offset=2 [token]");
    expectExchange(quorAPIRequest_GetPhotosThumbnail(cdid, "photo-1", "png", 32),
                   "GET /photo/user-v2/robots/mivo-1/photos/photo-1/thumbnail?format=png&size=32 [token]");
    expectExchange(quorAPIRequest_GetFacePhotosThumbnail(cdid, "face-1", "jpeg", 32),
                   "GET /photo/user-v2/robots/mivo-1/face_photos/face-1/thumbnail?format=jpeg&size=32 [token]");
    expectExchange(quorAPIRequest_PatchPhotosCpid(cdid, "photo-1", {"t"}),
                   R"(PATCH /photo/user-v2/robots/mivo-1/photos/photo-1 [token] {"tags":["t"]})");
    expectExchange(quorAPIRequest_DeleteRobotsPhotos(cdid, {"photo-1", "photo-2"}),
                   R"(DELETE /photo/user-v2/robots/mivo-1/photos [token] ["photo-1","photo-2"])");
    // The two bytes FF D8, with which a JPEG starts, must arrive unchanged. Read as Latin-1 they
    // are ÿ and Ø, so the expected text would differ if the picture were sent as Base64 or as
    // JSON. Neither byte is zero, so the literal isn't cut short on its way into a QByteArray.
    expectExchange(quorAPIRequest_PostRobotProfilePhotos(cdid, "\xff\xd8"),
                   "POST /photo/user-v2/robots/mivo-1/profile_photos [token] ÿØ");
    expectExchange(quorAPIRequest_PutRobotProfilePhotos(cdid, "p", "\xff\xd8"),
                   "PUT /photo/user-v2/robots/mivo-1/profile_photos/p [token] ÿØ");
    expectExchange(quorAPIRequest_GetRobotProfilePhotos(cdid, 64, "p"),
                   "GET /photo/user-v2/robots/mivo-1/profile_photos/p?size=64 [token]");
    expectExchange(quorAPIRequest_DeleteRobotProfilePhotos(cdid),
                   "DELETE /photo/user-v2/robots/mivo-1/profile_photos [token]");
    // Only the region is passed, and it goes into the query. The whole body consists of the
    // request's defaults.
    expectExchange(
        quorAPIRequest_PostRobotsStream(cdid, "J1"),
        R"(POST /video/v1/robots/mivo-1/stream?region=J1 [token] {"duration":30,"quality":"middle","media":"video","brain":true,"lte":false})");
    advance(cloud.switches.robotDelay + 1); // Only a stream that plays has an address.
    expectExchange(quorAPIRequest_GetRobotsStream(cdid), "GET /video/v1/robots/mivo-1/stream [token]");
    expectExchange(quorAPIRequest_GetRobotsStreamHls(cdid), "GET /video/v1/robots/mivo-1/stream/hls [token]",
                   "brain lte media quality");
    expectExchange(quorAPIRequest_PutRobotsStream(cdid), "PUT /video/v1/robots/mivo-1/stream [token]");
    expectExchange(quorAPIRequest_DeleteRobotsStream(cdid), "DELETE /video/v1/robots/mivo-1/stream [token]");
}

TEST_F(Rest, FilesAndProbes)
{
    // These files take the region as an argument, so both variants can be checked without changing
    // the player's setting.
    expectExchange(quorAPIRequest_GetRirodeShopBanner(UserRegion::JP),
                   "GET /files/v1/public/mobileapp/shop/banner/shop_banner_jp.json");
    expectExchange(quorAPIRequest_GetRirodeShopBanner(UserRegion::US),
                   "GET /files/v1/public/mobileapp/shop/banner/shop_banner_us.json");
    // With false the Japanese file has no suffix, mymivotv.json, and only the American one has
    // _us. With true both have one, and the file lies on another path.
    expectExchange(quorAPIRequest_GetRirodeTv(UserRegion::JP, false), "GET /community/mymivotv/mymivotv.json");
    expectExchange(quorAPIRequest_GetRirodeTv(UserRegion::US, false), "GET /community/mymivotv/mymivotv_us.json");
    expectExchange(quorAPIRequest_GetRirodeTv(UserRegion::JP, true),
                   "GET /files/v1/public/mobileapp/movie_info/mymivotv_movie_jp.json");
    expectExchange(quorAPIRequest_GetRirodeTv(UserRegion::US, true),
                   "GET /files/v1/public/mobileapp/movie_info/mymivotv_movie_us.json");
    // The requests below take a full address instead of a path, so it has to begin with the
    // cloud's own origin to be received here.
    const QString page = cloud.origin() + "/site/page";
    expectExchange(quorAPIRequest_CheckDomain(page), "GET /site/page");
    expectExchange(quorAPIRequest_Common(quorAPIConst::GET, page), "GET /site/page");
    // The same call as before with its last two flags set, which adds [token] and [key]; left at
    // their defaults, neither is sent.
    expectExchange(quorAPIRequest_Common(quorAPIConst::GET, page, {}, true, true), "GET /site/page [token] [key]");
    expectExchange(quorAPIRequest_GetDebugStaticServerData(page), "GET /site/page");
    // The file is put in place first, because its modifiedAt is needed below.
    cloud.putStaticFile("static/a.json", "{}");
    expectExchange(quorAPIRequest_GetStatic("static/a.json"), "GET /files/v1/static/a.json [token] [key]");
    // Without a date the header must be missing altogether. last() is the request just checked, so
    // nothing may be sent between the two lines.
    EXPECT_FALSE(cloud.requests().last().headers.contains("if-modified-since"));
    const QString modified = standin::httpDate(cloud.staticFile("static/a.json")->modifiedAt);
    // The date sent equals the file's own, so it hasn't changed since then and HTTP answers 304
    // without the content.
    EXPECT_EQ(exchange(quorAPIRequest_GetStatic("static/a.json", modified))->status(), 304);
}

TEST_F(Rest, FoodsAndTreasureHunt)
{
    expectExchange(quorAPIRequest_GetEncyclopediaFoodsList(cuid, cdid),
                   "GET /shop/v1/users/owner-1/robots/mivo-1/encyclopediaFoods?region=J1 [token]");
    // No language is passed; the request adds `language=ja` itself, as it adds the region above.
    expectExchange(
        quorAPIRequest_GetEncyclopediaFoodsDetail(cuid, cdid, "ITEM_010010000000001"),
        "GET /shop/v1/users/owner-1/robots/mivo-1/encyclopediaFoods/ITEM_010010000000001?language=ja [token]");
    expectExchange(quorAPIRequest_GetUsersTreasureHunt(cuid, 3),
                   "GET /shop/v1/users/owner-1/digdig?locationNumber=3 [token] [key]");
    expectExchange(quorAPIRequest_PostUsersTreasureHunt(cuid, 1),
                   R"(POST /shop/v1/users/owner-1/digdig [token] {"digdigRarity":1})");

    // Emptied so that received() counts only what follows. Without credentials the token request
    // must fail on its own: 0 means that nothing was sent.
    cloud.forgetRequests();
    EXPECT_FALSE(exchange(quorAPIRequest_PostS2SToken())->IsSuccess());
    EXPECT_EQ(received(), 0);
    // With both credentials set, the same request now goes out and brings a token.
    Config::set("credentials.s2sClient", "client");
    Config::set("credentials.s2sApiKey", "key");
    const auto token = exchange(quorAPIRequest_PostS2SToken())->read<quorAPIRequest_PostS2SToken::ResponseBody>();
    ASSERT_TRUE(token);
    // This request is handed its access token as an argument, which is why the token had to be
    // fetched first.
    expectExchange(quorAPIRequest_PutUsersTreasureHunt(cuid, true, token->access_token),
                   R"(PUT /shop/v1/users/owner-1/digdig [token] {"canDigdig":true})");
}

TEST_F(Rest, ARefusedDeletionNamesTheDevicesThatHoldTheAccount)
{
    using Deletion = quorAPIRequest_DeleteUsersRelation;
    // The refusal's description is itself structured text, which ParseDescription() turns into the
    // request's own ErrorSummery. `category` then lists what stands in the way, here one entry,
    // mivo.
    const auto summary = exchange(Deletion(cuid))->GetErrorResponse().ParseDescription<Deletion::ErrorSummery>();
    EXPECT_EQ(lastReceived(), "DELETE /gateway/v2/users/owner-1/relation [token]");
    ASSERT_TRUE(summary);
    EXPECT_EQ(summary->category, QStringList{"mivo"});
}

TEST_F(Rest, MessagesForEverybodyMayComeAsABareList)
{
    // Overrides the answer for this path with a JSON array that has no object around it.
    // UserMessages must take the array as its `messages`.
    cloud.switches.answer("/users/messages", Response(R"([{"body": {"messageId": "m"}}])", "application/json"));
    const auto answer = exchange(quorAPIRequest_GetUsersMessages("", "en-US"))->read<UserMessages>();
    ASSERT_TRUE(answer);
    // value(0) gives an empty message when the list is empty, so the check fails instead of
    // reading past the end.
    EXPECT_EQ(answer->messages.value(0).body.messageId, "m");
}

TEST_F(Rest, ReadsTheBrainMemoryAndTheStaticFiles)
{
    exchange(quorAPIRequest_PostRobotsStream(cdid)); // While it films, the robot tells what it sees.
    const auto brain = exchange(quorAPIRequest_GetRobotsBrain(cdid))->read<get_robots_brain_Data_response>();
    // `memory` is JSON text inside the JSON answer, so it is parsed a second time. value() throws
    // if the brain couldn't be read, which ends the test there.
    const auto memory = Json::read<blain_memory>(brain.value().brain.memory);
    ASSERT_TRUE(memory);
    // Compares the raw text with the record written back. A member that blain_memory doesn't know
    // would be named in the joined list, so "" means that nothing got lost.
    EXPECT_EQ(droppedMembers(Json::read(brain->brain.memory.toUtf8()).value(), Json::Value(*memory)).join(' '), "");
    // 0 would also be the result of a member that was never filled.
    EXPECT_NE(memory->characteristics.extroversion, 0);

    const auto file = [&](const QString &path) { return exchange(quorAPIRequest_GetStatic("static/texts/" + path)); };
    // The second pair of parentheses is needed: the comma in QMap<QString, …> would otherwise
    // split the macro's argument in two.
    EXPECT_TRUE((file("healthAlert/json/items/v1/en-US.json")->read<QMap<QString, static_health_alert_Data>>()));
    EXPECT_TRUE((file("newsfeed/json/items/v1/ja-JP.json")->read<QMap<QString, static_newsfeed_Data>>()));
    auto zones = file("availableTimezone/json/items/v2/timezones.json")->read<static_timezone_Data>();
    ASSERT_TRUE(zones);
    // The key has spaces around it and is looked up without them. X-1 must still lead to JP, and
    // JP to the mapping whose default is Asia/Tokyo.
    zones->modelNumbers[" X-1 "] = "JP";
    EXPECT_EQ(zones->timezoneMappings[zones->mappingKeyOf("X-1")].default_, "Asia/Tokyo");
}

TEST_F(Rest, ASettingIsWrittenBackWithOnlyWhatItHad)
{
    // The answer gives one camera flag and a sound, and nothing about the firmware. Three rules
    // meet in the result: ReportedCamera supplies shootEnabled true, AdjustNullWithDefault()
    // supplies autoUpdateEnabled false, and groups that stay unset, such as `general`, aren't
    // written.
    auto answer = Json::read<get_robots_systemSetting_Data_response>(
        R"({"systemSetting": {"camera": {"autoShootEnabled": false}, "sound": {"skinId": "s"}}})");
    ASSERT_TRUE(answer);
    answer->AdjustNullWithDefault();
    EXPECT_EQ(Util::ShrinkJson::ToJson(put_robots_systemSetting_desired_Data::FromGetData(answer->systemSetting)),
              R"({"firmware":{"autoUpdateEnabled":false},"camera":{"shootEnabled":true,"autoShootEnabled":false},)"
              R"("sound":{"skinId":"s"}})");
}

TEST_F(Rest, RenamesAContentInOneLanguage)
{
    // Each entry holds the language, the title, a third text and the description. The content and
    // its behavior share the list, so one expected list serves for both later.
    const QList<ContentNames> names{{"en-US", "Wave", "wave", "Waves."}, {"ja-JP", "おて", "おて", "おてをします。"}};
    const Content content{.contentNames = names,
                          .behaviors = {{.id = "b",
                                         .monitorInfo = "m",
                                         .additionalCommand = {{"en-US", "hello"}, {"ja-JP", "やあ"}},
                                         .timeOut = 3,
                                         .behaviorNames = names}}};
    auto body = quorAPIRequest_PutContentExtension::DataBody::FromContentDataResponse(content);
    // A behavior converted for the request and back must equal the one it came from, or saving a
    // new title would also change other things.
    EXPECT_TRUE(body.behaviors[0].ToNormalData() == content.behaviors[0]);

    // A new title replaces both the second and the third text, "Wave" and "wave", in the content
    // and in the behavior. The Japanese entry stays as it is.
    body.SetTitle("en-US", "Hi");
    body.SetDescription("en-US", "Greets.");
    const QList<ContentNames> renamed{{"en-US", "Hi", "Hi", "Greets."}, names[1]};
    EXPECT_TRUE(body.content_names == renamed && body.behaviors[0].behavior_names == renamed);
    // The command in the renamed language follows the title, so "hello" becomes "Hi", not the
    // description; the Japanese one is kept.
    EXPECT_TRUE(body.behaviors[0].additional_command == (QList<AdditionalCommand>{{"en-US", "Hi"}, {"ja-JP", "やあ"}}));

    EXPECT_EQ(Content::GetBehaviorNameByLangage(content, "b", "ja-JP").value().title, "おて");
    // An unknown behavior id gives an empty optional, not an entry with empty texts.
    EXPECT_FALSE(Content::GetBehaviorNameByLangage(content, "other", "ja-JP"));
    // The text must be spelled exactly like this to be recognized. "Public" leads to Non, the
    // value that is sent as an empty filter.
    EXPECT_EQ(Content::GetKind("recomanded"), Content::eFilter::Recomanded);
    EXPECT_EQ(Content::GetKind("Public"), Content::eFilter::Non);
}

TEST_F(Rest, WebPagesFollowTheRegion)
{
    const QString site = cloud.origin() + "/site/";
    // Only the Japanese support page gets ?from=app; after the move the address has neither that
    // query nor productJP.
    EXPECT_EQ(URL::URL_SUPPORT_PAGE(), site + "productJP/support/?from=app");
    moveToTheUS();
    EXPECT_EQ(URL::URL_SUPPORT_PAGE(), site + "productUS/support/");
    EXPECT_EQ(URL::URL_CONTACT_PAGE(), site + "productJP/support/contact.html");
    EXPECT_EQ(URL::GetStoreURL(), site + "appStore?id=example.mivo.app");
    // Goes through a real exchange, so the sign-in address must also lead to a page that the cloud
    // serves.
    EXPECT_TRUE(exchange(quorAPIRequest_CheckDomain(URL::SIGNIN_URL_US()))->IsSuccess());

    // An entry has no scheme: it is compared with the host and the start of the path, so
    // id.example/terms also covers /terms/ja.
    Config::set("web.blockList", QJsonArray{"id.example/terms"});
    EXPECT_TRUE(URL::IsBlackList("https://id.example/terms/ja"));
    // Three near misses: the host without the path, the entry's text inside another site's query,
    // and the right host and path under a scheme other than https. The address is printed on
    // failure, since the check's line is the same for all three.
    for (const char *other :
         {"https://id.example/", "https://a.example/?to=id.example/terms", "app://id.example/terms"})
        EXPECT_FALSE(URL::IsBlackList(other)) << other;
}

} // namespace
