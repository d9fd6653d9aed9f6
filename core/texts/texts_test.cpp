/*
 * Guards the table of texts, the generator that builds it and the names by which scenes refer to
 * it. The table tests read the generated arrays directly, with the id as index. The generator
 * tests run the awk script on small tables in a temporary folder and look at what it complains
 * about. The last test searches the app's QML files for text names, since a wrong one there is not
 * found at compile time.
 */
#include "engine/testing/scene_fixture.h"
#include "ui/texts/text_lookup.h"

#include "core/texts/text_generator.h"
#include <QDirIterator>

#include <QFile>
#include <QProcess>
#include <QRegularExpression>
#include <QTemporaryDir>
#include <gtest/gtest.h>

using enum eStringID;

namespace {

QString english(int id)
{
    return QString::fromUtf16(TextRows::english[id]);
}

QString japanese(int id)
{
    return QString::fromUtf16(TextRows::japanese[id]);
}

// Gives the bracketed parts of a text in a form that can be compared between languages. Order and
// repeats don't count, as word order differs: "[B] of [A], [B]" gives "[A] [B]".
std::string placeholders(const QString &text)
{
    QStringList found;
    for (const auto &match : QRegularExpression(R"(\[[^\]]*\])").globalMatch(text))
        found << match.captured();
    found.removeDuplicates();
    found.sort();
    return found.join(' ').toStdString();
}

// What the generator says against a table; empty when it takes it.
QString complaintAbout(const QByteArray &rows)
{
    const QTemporaryDir folder;
    QFile table(folder.filePath("texts.tsv"));
    EXPECT_TRUE(table.open(QIODevice::WriteOnly));
    table.write("id\tname\tenglish\tjapanese\n" + rows);
    // Closing writes out what is still buffered; awk would otherwise find an incomplete table.
    table.close();

    QProcess awk;
    // The file names below are relative, so output lands in the temporary folder, and complaints
    // begin with plain "texts.tsv".
    awk.setWorkingDirectory(folder.path());
    awk.start("awk", {"-v", "header=ids.h", "-v", "source=rows.cpp", "-f", TEXT_GENERATOR, "texts.tsv"});
    EXPECT_TRUE(awk.waitForFinished());
    const QString complaint = awk.readAllStandardError();
    // The exit code and the message must agree, as a build stops on the code while a person needs
    // the message.
    EXPECT_EQ(awk.exitCode() == 0, complaint.isEmpty());
    return complaint;
}

} // namespace

TEST(TextTable, KeepsTheNumbersAndNamesThatCodeAndServerRelyOn)
{
    EXPECT_EQ(int(ErrorId), -1);

    // Samples spread over the table: a row inserted or removed in the middle would shift the
    // numbers after it and show up here.
    const std::pair<int, const char *> landmarks[] = {
        {0, "QUOR_STR_INF_TITLE_COPYRIGHT"},
        {11, "QUOR_STR_BTN_GENERAL_CANSEL"},
        {569, "QUOR_STR_ERR_GENERAL_503_ERR"},
        {692, "QUOR_STR_GUD_LICENSE_WiFi_LIC"},
        {962, "REPL_MIVO_PRAISE_01"},
        {1307, "QUOR_STR_ERR_STREAMING_SEC_CONNECT_FAIL"},
        {1687, "QUOR_STR0_FRIEND_COUNT"},
        {2134, "QUOR_STR_ERR_GENERAL_FRIEND_PLAN_CANCELED"},
        {2302, "QUOR_STR_GUD_WIFI_SSID_1_NOSECURITY_NOTE"},
    };
    for (const auto &[id, name] : landmarks)
        EXPECT_STREQ(TextRows::names[id], name);
}

TEST(TextTable, CarriesLineBreaksQuotesAndOuterBlanksIntoTheApp)
{
    EXPECT_EQ(japanese(int(QUOR_STR_ERR_GENERAL_PHONE_NW_ERR)), QString("端末がネットワークに\n接続されていません。"));
    EXPECT_EQ(english(int(REPL_MIVO_SHAKE)), QString("\"Shake,\" "));
    EXPECT_EQ(english(int(QUOR_STR_FOOD_BOOK_COUNT_TIMES)), QString(" [NUMBER] "));
}

TEST(TextTable, BothLanguagesOfARowHaveTheSamePlaceholders)
{
    for (int id = 0; id < TextRows::count; ++id) {
        // Its English text is a date pattern, written without brackets.
        if (id == int(QUOR_STR_VAL_PHOTO_VIEW_PHOTODATE))
            continue;
        EXPECT_EQ(placeholders(english(id)), placeholders(japanese(id))) << TextRows::names[id];
    }
}

TEST(TextTable, EveryTextIsWrittenWithoutCarriageReturnsOrUnknownMarkup)
{
    // The tags and values that texts may use. Only one of the two groups takes part in a match, so
    // putting back both leaves just the text between the tags. The option lets that text run over
    // a line break.
    const QRegularExpression markup("<size=(?:35|38|42)>(.*?)</size>|<color=#(?:E3304D|000000)>(.*?)</color>",
                                    QRegularExpression::DotMatchesEverythingOption);
    const QRegularExpression forbidden("[\r<>]");
    for (int id = 0; id < TextRows::count; ++id) {
        for (QString text : {english(id), japanese(id)}) {
            // Repeated because tags can be nested: a colour inside a size loses the size in the
            // first round and the colour in the second.
            while (text.contains(markup))
                text.replace(markup, R"(\1\2)");
            // Any angle bracket still left belongs to a tag with another value or without its
            // partner.
            EXPECT_FALSE(text.contains(forbidden)) << TextRows::names[id];
            EXPECT_TRUE(!text.isEmpty() || id == int(QUOR_STR_WEB_1016)) << TextRows::names[id];
        }
    }
}

TEST(TextGenerator, NamesTheLineOfAFaultyRow)
{
    // In the table itself this row holds a backslash with n and a doubled backslash, the escapes
    // that must be accepted. It is followed by a correct row first, to show that the complaints
    // below come from the faults.
    const QByteArray firstRow = "0\tA\tone\\ntwo \\\\ \"three\"\tいち\n";
    EXPECT_EQ(complaintAbout(firstRow + "1\tB\tb\tb\n").toStdString(), "");

    const std::pair<const char *, const char *> faults[] = {
        {"id missing", "2\tC\tc\tc\n"},
        {"id doubled", "0\tB\tb\tb\n"},
        {"ids out of order", "2\tC\tc\tc\n1\tB\tb\tb\n"},
        {"name doubled", "1\tA\tb\tb\n"},
        {"column missing", "1\tB\tb\n"},
        {"carriage return", "1\tB\tb\tb\r\n"},
        {"stray backslash", "1\tB\tb\\r\tb\n"},
    };
    for (const auto &[fault, rows] : faults)
        EXPECT_TRUE(complaintAbout(firstRow + rows).startsWith("texts.tsv:3: ")) << fault;
}

// A binding that no test happens to evaluate would otherwise hide a wrong name until an owner meets it.
TEST(Texts, EveryNameThatASceneUsesExists)
{
    // One that ends in an underscore is completed by the scene.
    const auto exists = [](const QString &name) {
        // Tells whether a row's name starts with the beginning that the scene gives; one such row
        // is enough.
        const auto beginsSo = [&](const char *whole) { return QLatin1String(whole).startsWith(name); };
        return name.endsWith('_') ? std::ranges::any_of(TextRows::names, beginsSo)
                                  : stringIdFromName(name) != eStringID::ErrorId;
    };
    const QRegularExpression quotedName("\"(QUOR_STR\\w+)\"");
    // The path with the colon is Qt's resource system, so the QML files are read as they are built
    // into the program.
    for (QDirIterator files(":/Mivo", {"*.qml"}, QDir::Files, QDirIterator::Subdirectories); files.hasNext();) {
        QFile file(files.next());
        ASSERT_TRUE(file.open(QIODevice::ReadOnly));
        for (const QRegularExpressionMatch &name : quotedName.globalMatch(QString::fromUtf8(file.readAll())))
            EXPECT_TRUE(exists(name.captured(1))) << file.fileName() + ": " + name.captured(1);
    }
}
