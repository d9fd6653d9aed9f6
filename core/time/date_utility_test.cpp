/*
 * Checks how dates are written and read under a fixed time zone. The fixture sets the process's
 * zone for the length of a test, and the tests vary the phone's locale, the app's language and the
 * owner's region separately to show which one governs which text. Most tests walk through a table
 * of cases, and the reading test runs the different readers through a single function type.
 */
#include "core/time/date_utility.h"

#include "core/prefs/player_pref_manager.h"
#include "core/texts/text_manager.h"
#include "engine/testing/scene_fixture.h"

using namespace Util::DateUtility;
using enum quor00_TextManager::eLanguage;

namespace {

// The phone is in New York: five hours behind UTC in winter, four in summer.
class Dates : public SceneTest {
protected:
    // The rule for the clock changes is written out, so no zone database is needed. Summer time
    // starts on the second Sunday of March and ends on the first of November: in 2024 the 10th and
    // the 3rd, days used below.
    Dates() { setZone("EST5EDT,M3.2.0,M11.1.0"); }
    ~Dates() override { setZone(m_zoneBefore); }

private:
    static void setZone(const QByteArray &zone)
    {
        // A variable that was unset comes back as a null array and has to be removed again, as an
        // empty value would not be the same.
        zone.isNull() ? qunsetenv("TZ") : qputenv("TZ", zone);
        // The C library keeps the zone it has read, so it must be told to look again.
        tzset();
    }

    // Filled before the constructor's body runs, so it holds the zone from before the change.
    const QByteArray m_zoneBefore = qgetenv("TZ");
};

TEST_F(Dates, WholeDatesFollowThePhone)
{
    // The order gives the columns of year, month and day, in that sequence: in "3/5/1904" the year
    // is in column 2, the month in 0 and the day in 1.
    const struct {
        const char *locale, *text;
        std::array<int, 3> order;
    } cases[] = {
        {"en_US", "3/5/1904", {2, 0, 1}},
        {"ja_JP", "1904/03/05", {0, 1, 2}},
        {"de_DE", "05.03.1904", {2, 1, 0}},
    };
    for (const auto &[locale, text, order] : cases) {
        fakePhone.state.locale = QLocale(locale);
        EXPECT_EQ(ToYYYYMMDD(1904, 3, 5), text);
        EXPECT_EQ(GetDateOrder(), order) << locale;
    }
}

TEST_F(Dates, StylesAndZones)
{
    EXPECT_EQ(ToDateTimeFormat(Style::Long, 2024, 3, 5, 9, 5, 7), "3/5/2024 09:05:07");
    EXPECT_EQ(ToDateTimeFormat(Style::None, 2024, 3, 5, 9, 5, 7), "");

    // Midnight UTC at the start of 2024, which is still 19:00 of the day before in New York. The
    // quarter second is exact in a double, so the way there and back can be compared for equality.
    const double newYear = 1704067200.25;
    EXPECT_EQ(ToUtcYYYYMMDDhhmm(newYear), "1/1/2024 00:00");
    EXPECT_EQ(ToLocalYYYYMMDDhhmm(newYear), "12/31/2023 19:00");
    EXPECT_EQ(ToDateOfBirthYYYYMMDD(newYear), "1/1/2024");
    EXPECT_EQ(ToUnixTime(ToLocalDateTime(newYear)), newYear);
    EXPECT_EQ(DateTimeToRobotFriendUnreadIds(ToUtcDateTime(newYear)), "2024-01-01T00:00:00Z");
    EXPECT_EQ(ToYYYYMMDDForApi(980, 1, 2), "0980/01/02");
}

TEST_F(Dates, PartsFollowTheLanguageAndBirthdaysTheRegion)
{
    // Language and region are crossed to keep their effects apart. The last part shows a third
    // influence: in region JP it is the phone's format, so it stays "2/29/1980" even with the app
    // in Japanese.
    const struct {
        quor00_TextManager::eLanguage language;
        UserRegion::Region region;
        const char *texts;
    } cases[] = {
        {English, UserRegion::US, "March, 2024 | May. 3 | 5 | 1904 Jan 1 | Feb. 29"},
        {English, UserRegion::JP, "March, 2024 | May. 3 | 5 | 1980 Jan 1 | 2/29/1980"},
        {Japanese, UserRegion::US, "2024年03月 | 5月3日 | 5日 | 1904年 1月 1日 | 2月29日"},
        {Japanese, UserRegion::JP, "2024年03月 | 5月3日 | 5日 | 1980年 1月 1日 | 2/29/1980"},
    };
    for (const auto &[language, region, texts] : cases) {
        quor00_TextManager::setSystemLanguage(language);
        PlayerPref_Manager::SetEnum("UserRegion", region);
        const int year = GetOwnerDefaultDateOfBirthYear();
        const QString picker = GetPickerYear(year) + ' ' + GetPickerMonth(1) + ' ' + GetPickerDay(1);
        const QStringList all{ToYYYYMM(2024, 3), ToMMDD(5, 3), ToDD(5), picker,
                              ToOwnerDateOfBirthYYYYMMDD(year, 2, 29)};
        EXPECT_EQ(all.join(" | "), texts);
    }
}

TEST_F(Dates, ReadsTheServersFormsExactlyAndOthersLeniently)
{
    // The function has a second parameter, and its default value is lost in a function pointer.
    // The lambda brings it down to the one parameter that the table needs.
    const auto robotBirthday = [](const QString &text) { return RobotDateOfBirthToDateTime(text); };
    // Taken from the same clock as the reader's, so that the time-only case expects the right day.
    const QString today = GetLocalDateTime().date().toString(Qt::ISODate);
    // Expected texts ending in Z are in UTC, those without are local, so the zone of a result is
    // checked too. 02:30 on 10 March doesn't exist in New York: as UTC it must stay, as local time
    // it becomes 03:30. 06:30 UTC on 3 November is the second 01:30 of that night and must survive
    // the way through local time.
    const struct {
        std::optional<QDateTime> (*read)(const QString &);
        const char *text;
        QString result;
    } cases[] = {
        {OwnerDateOfBirthToDateTime, "1904/02/29", "1904-02-29T00:00:00.000"},
        {OwnerDateOfBirthToDateTime, "1980/1/1", {}},
        {OwnerDateOfBirthToDateTime, "1981/02/29", {}},
        {OwnerDateOfBirthToDateTime, "1980/01/01\n", {}},
        {robotBirthday, "2024-01-01T02:00:00Z", "2023-12-31T21:00:00.000"},
        {robotBirthday, "2024-01-01T02:00:00", {}},
        {RobotFriendUnreadIdsToDateTime, "2024-03-10T02:30:00Z", "2024-03-10T02:30:00.000Z"},
        {RobotFriendUnreadIdsToDateTime, "2024-11-03T06:30:00Z", "2024-11-03T06:30:00.000Z"},
        {RobotProfilePhotoToDateTime, "2024-07-01T12:00:00.123Z", "2024-07-01T08:00:00.123"},
        {RobotProfilePhotoToDateTime, "2024-07-01T12:00:00Z", {}},
        {ZukanToDateTime, "2024-07-01T21:00:00+09:00", "2024-07-01T08:00:00.000"},
        {ZukanToDateTime, "2024-07-01T21:00:00Z", {}},
        {ContractDateToDateTime, "2024-07-01", "2024-07-01T00:00:00.000"},
        {Parse, "2024-07-01T12:00:00.5-0130", "2024-07-01T09:30:00.500"},
        {Parse, "2024-07-01", "2024-07-01T00:00:00.000"},
        {Parse, "2024/7/1 9:05", "2024-07-01T09:05:00.000"},
        {Parse, "2024/3/10 2:30:00", "2024-03-10T03:30:00.000"},
        {Parse, "18:30", today + "T18:30:00.000"},
        {Parse, "25:00", {}},
        {Parse, "7/1/2024", {}},
        {Parse, "", {}},
    };
    // No date becomes an invalid QDateTime, whose text is empty and so equals the empty results in
    // the table.
    for (const auto &[read, text, result] : cases)
        EXPECT_EQ(read(text).value_or(QDateTime()).toString(Qt::ISODateWithMs), result) << text;
}

TEST_F(Dates, ComparesCalendarFieldsOnly)
{
    // Late on the last day of a month, so that one minute more changes both day and month.
    const QDateTime lastOfMarch = *Parse("2024/3/31 23:59");
    EXPECT_TRUE(IsAfterDay(lastOfMarch, *Parse("2024/4/1")));
    EXPECT_TRUE(IsAfterMonth(lastOfMarch, *Parse("2025/1/1")));
    EXPECT_FALSE(IsAfterYear(lastOfMarch, *Parse("2024/12/31")));
    // Midnight of the same day is earlier by the clock but not by the calendar, so it doesn't
    // count as before.
    EXPECT_FALSE(IsBeforeDay(lastOfMarch, *Parse("2024/3/31")));
    EXPECT_TRUE(IsBeforeDay(lastOfMarch, *Parse("2024/3/30")));
    EXPECT_FALSE(IsBeforeMonth(lastOfMarch, *Parse("2024/3/1")));
}

} // namespace
