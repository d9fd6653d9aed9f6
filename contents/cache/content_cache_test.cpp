/*
 * Checks the content cache against a fake cloud: how contents are sorted, what is asked for again,
 * and what remains after failures. visit() takes the way of a content screen, with the basic data
 * first, then the files, then the refresh, and returns the ids that the refresh reported. Several
 * tests compare two visits; restartApp() between them starts a new run, in which only the files
 * are left from the one before.
 */
#include "contents/cache/desired_contents.h"
#include "contents/testing/contents_fixture.h"

#include <QDir>

namespace {

using enum get_robots_installableContents_Data_response::eFilter;

class ContentCache : public ContentsTest {
public:
    static quor_1022_installable_read &cache() { return contentCache(); }

    // As a screen does it. Gives the contents that the refresh reported.
    QStringList visit()
    {
        QStringList updated;
        // Request counts after a visit are thus about that visit alone.
        cloud.forgetRequests();
        // A null handle means success.
        EXPECT_FALSE(await(cache().requestBasicDataOfCurrentRobot()));
        await(cache().SetupLocalCache());
        await(cache().RequestAllDetailsCoroutine(app().cdid(), [&](const auto &detail) { updated << detail->cmid; }));
        return updated;
    }
};

TEST_F(ContentCache, SortsEachContentIntoOneCategoryAndShowsSomeOnlyWhileInstalled)
{
    // Each row puts the only content, "c", into the given lists. One in two lists must get one
    // category: "learned" with "sharedOwnedLearned" is shared, "public" with "premium" is limited.
    // INSTALLING isn't installed yet, so that row isn't shown. The purchased one is installed but
    // not shown, because its category has no list.
    const struct {
        QString kind;
        QStringList lists;
        QString status;
        ContentCategory category;
        bool isShown;
    } cases[] = {
        {"preinstall", {"preinstall"}, "INSTALLED", Preinstall, true},
        {"preinstall", {"preinstall"}, "INSTALLING", Preinstall, false},
        {"public", {"public"}, "", Public, true},
        {"public", {"public", "premium"}, "", Limited, true},
        {"purchased", {"purchased"}, "INSTALLED", Purchased, false},
        {"learned", {"learned"}, "INSTALLED", PrivateOwnedLearned, true},
        {"learned", {"learned"}, "UNINSTALLED", PrivateOwnedLearned, false},
        {"learned", {"learned", "sharedOwnedLearned"}, "INSTALLED", SharedOwnedLearned, true},
        {"learned", {"sharedReceivedLearned"}, "INSTALLED", SharedReceivedLearned, true},
        {"friend", {"friend"}, "", Friend, true},
        {"recomanded", {}, "", Unknown, false},
    };
    for (const auto &given : cases) {
        // The distance from the first row is the index, which names the row that failed.
        SCOPED_TRACE(&given - cases);
        Object lists;
        for (const QString &list : given.lists)
            lists[list] = standin::List{"c"};
        const Object entry{{"contentInfo", Object{{"cmid", "c"}}}, {"status", given.status}};
        cloud.switches.answer("/installableContents", Object{{"contents", lists}});
        cloud.switches.answer("/contents/premium", lists["premium"].toArray());
        cloud.switches.answer("/contentList", Object{{"contentList", standin::List{entry}}});
        ASSERT_FALSE(await(cache().requestBasicDataOfCurrentRobot()));
        EXPECT_EQ(cache().GetFilter({.kind = given.kind, .cmid = "c"}), given.category);
        // Compares the whole list, so a content that was listed under two categories would fail
        // here as a second "c".
        EXPECT_EQ(cache().displayTargetCmidList, given.isShown ? QStringList{"c"} : QStringList());
    }
}

TEST_F(ContentCache, AsksForNothingTwiceInARunAndReportsOnlyWhatDiffersFromItsFiles)
{
    const qsizetype contents = visit().size();
    EXPECT_EQ(cloud.requests("/contents/search").size(), contents);
    EXPECT_EQ(visit(), QStringList());
    EXPECT_TRUE(cloud.requests("/contents/search").isEmpty());

    restartApp();
    signInOwner();
    await(RiRode::SignIn::SetupRobotInfoCoroutine());
    cloud.data("contents/high-five/title/en").set("Give me five");
    // Cut to 20 bytes, the file is no valid JSON any more and counts as missing. So this content
    // is reported though the server's data is the same, and it is asked for before "high-five",
    // whose file can be read.
    ASSERT_TRUE(QFile::resize(phone().cacheFolder() + "/ContentsDataResponse/snow-waltz", 20));
    EXPECT_EQ(visit(), (QStringList{"snow-waltz", "high-five"})) << "what is missing comes first";
    // After a restart the server is asked for each content again, good file or not; the files only
    // keep unchanged ones from being reported.
    EXPECT_EQ(cloud.requests("/contents/search").size(), contents);
}

TEST_F(ContentCache, KeepsItsBasicDataWhenOneAnswerFailsAndNamesTheFirstFailure)
{
    visit();
    cloud.switches.fail("/contents/premium", 500);
    // The second and the fourth of the four requests fail, while the other two are answered. Not
    // even the good answers may be stored.
    cloud.switches.answer("/installableContents", Response("<html>", "text/html"));
    const ApiProc failed = await(cache().requestBasicDataOfCurrentRobot());
    EXPECT_TRUE(failed && !failed->isAnswered());
    EXPECT_TRUE(cache().displayTargetCmidList.contains("high-five"));
}

TEST_F(ContentCache, ADetailWhoseFileCannotBeWrittenIsHeldAllTheSame)
{
    // Opening it for writing creates a file where the folder should be, so no detail can be saved.
    ASSERT_TRUE(QFile(phone().cacheFolder() + "/ContentsDataResponse").open(QIODevice::WriteOnly));
    EXPECT_TRUE(visit().contains("high-five"));
    EXPECT_TRUE(hasLogged("high-five couldn't be kept"));
}

TEST_F(ContentCache, AnOddIdNamesNoFileAndBreaksOutOfNoBody)
{
    // ".." would lead to the parent folder, and an empty id would name the folder itself. Both are
    // held in memory only.
    for (const QString cmid : {"..", ""}) {
        EXPECT_TRUE(cache().AddContentsDetail(
            std::make_shared<get_contents_Data_response>(get_contents_Data_response{.cmid = cmid})));
        EXPECT_TRUE(cache().IsContainContentsDetail(cmid));
    }
    EXPECT_EQ(QDir(phone().cacheFolder()).entryList({"Contents*"}), QStringList());
    // The quote inside the value must be escaped, or it would end the string and begin another
    // entry. A null string is written as "".
    EXPECT_EQ(DesiredContents::bodyOf({{"a", R"(x","b)"}, {"c", {}}}), R"({"a": "x\",\"b","c": ""})");
}

} // namespace
