/*
 * Checks when a cached static file is reused, confirmed or fetched anew, with a simulated cloud
 * and a clock that the tests move. The fixture puts one JSON file on the cloud and fetches it by
 * the same path. A result without a proc came from the cache; otherwise the status tells a
 * confirmed copy (304) from a full answer (200). Further tests cover the expiry calculation,
 * content directories and the replacement texts that rely on this cache.
 */
#include "server/static/static_files.h"

#include "core/files/file_utility.h"
#include "core/texts/replace_string_manager.h"
#include "server/static/replace_string_update.h"
#include "server/testing/signed_in_fixture.h"
#include "ui/testing/language.h"

using namespace Util::APIUtility;

namespace {

class StaticFiles : public SignedInTest {
public:
    StaticFiles() { cloud.putStaticFile(path, R"({"word":"おて"})"); }

    StaticFile fetch() { return await(RequestStaticServerWithCache(path)); }

    const QString path = "static/texts/words.json";
};

TEST_F(StaticFiles, AskAgainOnlyWhenTheCopyIsStale)
{
    EXPECT_EQ(fetch().text, R"({"word":"おて"})");

    // 590 seconds fall short of the copy's ten minutes; the next 20 make 610 and pass them.
    advance(590, 10);
    EXPECT_FALSE(fetch().proc);

    advance(20, 10);
    const StaticFile confirmed = fetch();
    EXPECT_EQ(confirmed.proc->status(), 304);
    EXPECT_EQ(confirmed.text, R"({"word":"おて"})");

    // The file changes while the copy is fresh, so the old text is still served until the lifetime
    // counted from the 304 has run out.
    cloud.putStaticFile(path, "{}");
    advance(590, 10);
    EXPECT_FALSE(fetch().proc) << "the 304 starts a new ten minutes";
    advance(20, 10);
    EXPECT_EQ(fetch().text, "{}");
}

TEST_F(StaticFiles, OfferNoStaleCopyAfterAFailureButKeepIt)
{
    // Without a max-age the copy is stale at once, so each fetch here makes a request.
    cloud.data("cacheControl").set("public");
    fetch();

    cloud.switches.fail("words", 500, 1);
    const StaticFile failed = fetch();
    EXPECT_FALSE(failed.text);
    EXPECT_EQ(failed.proc->status(), 500);
    // The 304 proves that the copy outlived the failure, as its Last-Modified was still there to
    // be confirmed.
    EXPECT_EQ(fetch().proc->status(), 304);
}

TEST_F(StaticFiles, AskAgainOnAPhoneWhoseClockWasSetBack)
{
    cloud.data("cacheControl").set("max-age=600");
    fetch();
    // The copy's Date now lies a day ahead of the phone's clock. Date plus max-age alone would
    // keep it fresh for a day and ten minutes.
    clock.setUtc(clock.utc().addDays(-1));
    EXPECT_TRUE(fetch().proc);
}

TEST_F(StaticFiles, FetchInFullOverAnUnreadableCopy)
{
    // The first text is JSON cut short; the second parses but has no body. A 200 shows that
    // neither was offered for confirmation.
    for (const char *damage : {"{\"body\": \"x", R"({"date":"Wed, 20 May 2099 03:00:00 GMT"})"}) {
        Util::Utility::SaveFile(GetStaticServerCachePath(path), damage);
        EXPECT_EQ(fetch().proc->status(), 200) << damage;
    }
}

TEST_F(StaticFiles, KeepNoPageThatIsNotTheFile)
{
    // The page arrives as a success, with headers that would keep it for ten minutes. The caller
    // still gets it, but the next fetch has to bring the real file.
    Response page("<html>Back soon</html>", "text/html");
    page.headers = {{"Last-Modified", "Wed, 20 May 2099 03:00:00 GMT"}, {"Cache-Control", "max-age=600"}};
    cloud.switches.answer("words", page, 1);
    EXPECT_EQ(fetch().text, "<html>Back soon</html>");
    EXPECT_EQ(fetch().text, R"({"word":"おて"})");
}

TEST_F(StaticFiles, KeepNoTextThatItsReaderCannotUse)
{
    using Words = QMap<QString, QString>;
    // This is valid JSON, but its value is an object where Words needs a string. Unless read()
    // dropped the copy, the next fetch would serve it again.
    cloud.putStaticFile(path, R"({"word":{}})");
    EXPECT_FALSE(fetch().read<Words>());
    cloud.putStaticFile(path, R"({"word":"おて"})");
    EXPECT_EQ(fetch().read<Words>(), (Words{{"word", "おて"}}));
    // A text that could be read stays cached, so no request is made.
    EXPECT_FALSE(fetch().proc);
}

TEST_F(StaticFiles, ExpireByDateAndMaxAge)
{
    const QDateTime noon({2026, 1, 2}, {12, 0}, Qt::UTC);
    // Zero seconds means that the copy expires at its own Date. Spaces around the equals sign and
    // fractions count, so 1.5 gives 1500 ms. Capitals, a missing or infinite number, and a longer
    // name ending in max-age don't.
    const std::pair<const char *, double> cases[] = {
        {"public, max-age = 600", 600},
        {"max-age=1.5", 1.5},
        {"no-cache", 0},
        {"max-age", 0},
        {"max-age=soon", 0},
        {"MAX-AGE=600", 0},
        {"max-age=inf", 0},
        {"s-max-age=9", 0},
    };
    for (const auto &[header, seconds] : cases) {
        const StaticServerCache record{.date = "Fri, 02 Jan 2026 12:00:00 GMT", .cacheControl = header};
        EXPECT_EQ(noon.msecsTo(record.GetExpiredDate()), seconds * 1000) << header;
    }
    // With an unreadable Date the expiry is the present moment, which already counts as stale.
    EXPECT_EQ((StaticServerCache{.date = "today", .cacheControl = "max-age=600"}.GetExpiredDate()), clock.utc());
}

TEST_F(StaticFiles, FindAContentDirectorysFiles)
{
    using namespace ServerDataUtility;
    cloud.putStaticFile("public/mobileapp/baseline_assetbundle/seasonality_v2022/raw/play/a.json", "[1]");
    // Gives "/seasonality_v2022/raw/play/a.json", to which the request adds the common folder in
    // front.
    const QString inDirectory = GetFixPathByServerDirectory(ServerDirectory::seasonality, "/raw/play/a.json");
    EXPECT_EQ(await(RequestStaticPublicServerWithCache(inDirectory)).text, "[1]");
}

TEST_F(StaticFiles, BringReplacementTextsThatOutlastARestart)
{
    const auto ok = [] { return textOf(eStringID::QUOR_STR_BTN_GENERAL_OK); };
    cloud.putStaticFile(quor00_TextManager::GetSystemLanguageReplaceableStringJsonProxy(),
                        R"({"QUOR_STR_BTN_GENERAL_OK": {"string": "Woof"}})");
    ReplaceStringUpdate::Instance().UpdateString();
    await(ReplaceStringUpdate::Instance().WaitWhileUpdating());
    EXPECT_EQ(ok(), "Woof");

    restartApp();
    // No update is started after the restart, so the text can only come from what was saved
    // before.
    ReplaceStringManager::Instance();
    EXPECT_EQ(ok(), "Woof");
}

} // namespace
