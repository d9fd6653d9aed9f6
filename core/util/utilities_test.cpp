/*
 * Tests the small helpers of the core: the version reader, the folder operations, the log, the
 * stopwatch and the enum names. The fixture lends each of its tests a temporary folder, and the
 * phone, the clock and the log lines come from the scene fixture beneath it. The enum test needs
 * none of that and stands alone.
 */
#include "core/util/app_debug.h"
#include "core/util/diagnostic_timers.h"
#include "core/util/enum_name.h"
#include "core/util/file_system_utility.h"
#include "core/util/os_info_function.h"
#include "engine/testing/scene_fixture.h"

namespace {

class Utilities : public SceneTest {
protected:
    QString path(const QString &name) const { return m_folder.filePath(name); }

    // Makes the parent folders first, because opening a file for writing doesn't create them. The
    // temporary QFile closes at once and leaves an empty file.
    void touch(const QString &name)
    {
        QDir().mkpath(QFileInfo(path(name)).path());
        QFile(path(name)).open(QIODevice::WriteOnly);
    }

private:
    QTemporaryDir m_folder;
};

TEST_F(Utilities, ReadsTheSystemsVersion)
{
    using namespace Util::OSInfoFunction;
    const struct {
        const char *text;
        QString name;
        std::optional<int> major, minor;
    } cases[] = {
        {"Android OS 13 / API-33 (TQ3A.230805.001)", "Android OS", 13, 0},
        {"Android OS 7.1.2 / API-25", "Android OS", 7, 1},
        {"Android OS / API-33", {}, {}, {}},
    };
    // A version of one part, such as 13, has the minor number 0, whereas a description without a
    // version has neither number.
    for (const auto &[text, name, major, minor] : cases) {
        fakePhone.state.operatingSystem = text;
        EXPECT_EQ(getOSInfo().value_or(OSInfo()).os_name, name) << text;
        EXPECT_EQ(getOSMajorVersion(), major) << text;
        EXPECT_EQ(getOSMinorVersion(), minor) << text;
    }
}

TEST_F(Utilities, ComparesVersionsWithMissingPartsAsZero)
{
    const std::tuple<const char *, const char *, bool> cases[] = {
        {"13", "13.0", true}, {"13.0", "13", true},  {"13.1", "13", true},
        {"10", "9", true},    {"12.9", "13", false}, {"13", "13.0.1", false},
        {"", "13", false},    {"13", "", false},     {"13.x", "12", false},
    };
    for (const auto &[current, target, isNewer] : cases)
        EXPECT_EQ(Util::OSInfoFunction::isNewerOS(current, target), isNewer) << current << " against " << target;
}

// First the source is missing, then it lies inside the target, where clearing the target first
// would take the source with it. Both must be refused before anything is deleted.
TEST_F(Utilities, ARenameThatCannotWorkDeletesNothing)
{
    touch("target/old");
    EXPECT_FALSE(FileSystemUtility::DirectoryRename(path("source"), path("target")));
    touch("target/inner/kept");
    EXPECT_FALSE(FileSystemUtility::DirectoryRename(path("target/inner"), path("target")));
    EXPECT_TRUE(QFile::exists(path("target/old")));
    EXPECT_TRUE(QFile::exists(path("target/inner/kept")));

    touch("source/new");
    EXPECT_TRUE(FileSystemUtility::DirectoryRename(path("source"), path("target")));
    // After a rename that works, the target holds the source's file alone; "old" has gone with the
    // former folder.
    EXPECT_EQ(QDir(path("target")).entryList(QDir::Files), QStringList{"new"});
}

TEST_F(Utilities, CopiesFoldersWithProgressAndOverwritesNothing)
{
    for (const char *name : {"source/a", "source/b", "source/inner/c"})
        touch(name);
    QStringList progress;
    EXPECT_TRUE(FileSystemUtility::DirectoryCopy(path("source"), path("copy"), true, [&](QString file, float share) {
        progress += file.remove(path("copy/")) + ' ' + QString::number(share);
    }));
    // The share starts anew in each folder: "source" has two files, so 0.5 and 1, and "inner" has
    // one, so 1.
    EXPECT_EQ(progress.join(", "), "a 0.5, b 1, inner/c 1");
    EXPECT_TRUE(QFile::exists(path("copy/inner/c")));
    // The same copy again meets its own files and has to fail.
    EXPECT_FALSE(FileSystemUtility::DirectoryCopy(path("source"), path("copy"), true));

    EXPECT_TRUE(FileSystemUtility::DirectoryCopy(path("source"), path("flat"), false));
    EXPECT_FALSE(QFile::exists(path("flat/inner")));
}

TEST_F(Utilities, LogsInPiecesThatKeepSurrogatePairsWhole)
{
    AppDebug::Log(QString(2500, 'a'));
    // The dog takes two UTF-16 units, the 1000th and the 1001st. A cut at 1000 would split it, so
    // the first piece grows to 1001 and 10 remain.
    AppDebug::LogWarning(QString(999, 'a') + "🐕" + QString(10, 'a'));
    AppDebug::Log("");
    AppDebug::LogError({});
    AppDebug::Init();
    AppDebug::Log("unheard");

    QList<qsizetype> sizes;
    for (const QString &line : logLines())
        sizes += line.size();
    // 2500 characters give 1000, 1000 and 500. The empty and the null text leave one line between
    // them, "null", and "unheard" after Init leaves none.
    EXPECT_EQ(sizes, (QList<qsizetype>{1000, 1000, 500, 1001, 10, 4}));
    EXPECT_EQ(logLines().last(), "null");
}

TEST_F(Utilities, StopWatchAddsUpItsLaps)
{
    RiRode::Diagnostics::StopWatch watch;
    watch.Start("begin");
    advance(1);
    watch.Stop("first");
    watch.Start();
    advance(0.5);
    watch.Stop("second");

    QString report;
    watch.End([&](const QString &text) { report = text; });
    // The second column is the total before the lap: 0, then 1000, and 1500 on the closing line.
    // The time of day is replaced, so that the comparison doesn't hang on it.
    EXPECT_EQ(report.replace(QRegularExpression(R"(\d\d:\d\d:\d\d)"), "now"),
              "\n"
              "          |               |now [+      0 ms]| begin\n"
              "  1000 ms | +        0 ms |now [+   1000 ms]| first\n"
              "   500 ms | +     1000 ms |now [+   1500 ms]| second\n"
              "          | +     1500 ms |");
}

// The values have gaps on purpose of the checks below: 3 falls between two names and 1000 beyond
// the last, and both come out as plain numbers.
enum class Trick { Unknown = -1, Sit, HighFive = 5, Somersault = 126 };

TEST(EnumName, GoesBothWays)
{
    EXPECT_EQ(enumName(Trick::Unknown), "Unknown");
    EXPECT_EQ(enumName(Trick::HighFive), "HighFive");
    EXPECT_EQ(enumName(Trick::Somersault), "Somersault");
    EXPECT_EQ(enumName(Trick(3)), "3");
    EXPECT_EQ(enumName(Trick(1000)), "1000");
    EXPECT_EQ(enumFromName<Trick>(u"Sit"), Trick::Sit);
    EXPECT_FALSE(enumFromName<Trick>(u"sit"));
    EXPECT_FALSE(enumFromName<Trick>(u""));
}

} // namespace
