/*
 * Turns dates and times into text for the screen and the servers, and reads such texts back. Whole
 * dates follow the phone's locale, parts of dates the app's language, and the owner's birthday
 * also the region. Unix times first become a QDateTime in UTC or local time, and the formatters
 * then take its fields as they stand. Reading goes through one function, read, which gets its
 * pattern from a fixed format by way of readExactly, or from the lenient Parse.
 */
#include "core/time/date_utility.h"

#include "core/region/user_region.h"
#include "core/texts/text_manager.h"
#include "engine/scene/world.h"

#include <QLocale>
#include <QRegularExpression>

namespace Util::DateUtility {

namespace {

bool isJapanese()
{
    return quor00_TextManager::IsSystemLaungageToJp();
}

// Fills up with zeros but never shortens: 5 gives "05", and 2024 stays whole even with two digits.
QString padded(int number, int digits = 2)
{
    return QString::number(number).rightJustified(digits, '0');
}

QString withJapaneseUnit(int number, const char *unit)
{
    return QString::number(number) + (isJapanese() ? unit : "");
}

// Reads the named groups of a pattern. Without a zone the time is local, and without a date it is today's.
std::optional<QDateTime> read(const QString &text, const QString &pattern)
{
    // Anchored, so the whole text has to match; a line break after the date is already enough to
    // refuse it.
    const QRegularExpressionMatch match = QRegularExpression(QRegularExpression::anchoredPattern(pattern)).match(text);
    if (!match.hasMatch())
        return std::nullopt;
    // A group that is missing or took no part is empty and reads as 0. That is how a date alone
    // becomes midnight.
    const auto number = [&](const char *group) { return match.captured(group).toInt(); };
    const auto has = [&](const char *group) { return !match.captured(group).isEmpty(); };

    const QDate date = has("year") ? QDate(number("year"), number("month"), number("day")) : GetLocalDateTime().date();
    // The fraction is filled up or cut to three digits to give milliseconds: "5" becomes 500,
    // "123456" becomes 123.
    const QTime time(number("hour"), number("minute"), number("second"),
                     match.captured("fraction").leftJustified(3, '0', true).toInt());
    // The pattern only counts digits. Days such as 29 February 1981 and times such as 25:00 are
    // refused here.
    if (!date.isValid() || !time.isValid() || number("zoneHours") > 14 || number("zoneMinutes") > 59)
        return std::nullopt;
    if (has("zone")) {
        // The sign is taken from the zone's text because the hour group holds digits only. It
        // applies to hours and minutes together: "-0130" gives -(3600 + 1800) = -5400 seconds. "Z"
        // has neither and gives 0.
        const int sign = match.captured("zone").startsWith('-') ? -1 : 1;
        const int offset = sign * (number("zoneHours") * 3600 + number("zoneMinutes") * 60);
        return QDateTime(date, time, Qt::OffsetFromUTC, offset).toLocalTime();
    }
    // A time that the clocks skip for the summer is read as the hour after.
    const QDateTime local(date, time);
    return local.isValid() ? local : QDateTime(date, time.addSecs(3600));
}

// Builds the pattern by replacing each field of the format, while separators stand for themselves.
// "yyyy/MM/dd" asks for four, two and two digits, so "1980/1/1" gives nothing.
std::optional<QDateTime> readExactly(const QString &text, QString format)
{
    // Replaced one after another, with case mattering: MM is the month, mm the minute. No pattern
    // may contain a field from further down, or that part would be replaced again. A format can
    // have Z or zzz but not both, as a group name may occur only once.
    static constexpr std::pair<const char *, const char *> fields[] = {
        {"dd", R"((?<day>\d\d))"},
        {"yyyy", R"((?<year>\d{4}))"},
        {"MM", R"((?<month>\d\d))"},
        {"HH", R"((?<hour>\d\d))"},
        {"mm", R"((?<minute>\d\d))"},
        {"ss", R"((?<second>\d\d))"},
        {".fff", R"(\.(?<fraction>\d{3}))"},
        {"Z", "(?<zone>Z)"},
        {"zzz", R"((?<zone>[+-](?<zoneHours>\d\d):(?<zoneMinutes>\d\d)))"},
    };
    for (const auto &[field, pattern] : fields)
        format.replace(field, pattern);
    return read(text, format);
}

} // namespace

double ToUnixTime(const QDateTime &dateTime)
{
    return double(dateTime.toMSecsSinceEpoch()) / 1000;
}

QDateTime ToUtcDateTime(double unixTime)
{
    // Rounded, not cut off: a fraction such as .123 has no exact double, and the product may lie
    // just below the whole millisecond.
    return QDateTime::fromMSecsSinceEpoch(std::llround(unixTime * 1000), Qt::UTC);
}

QDateTime ToLocalDateTime(double unixTime)
{
    return ToUtcDateTime(unixTime).toLocalTime();
}

QDateTime GetLocalDateTime()
{
    // The world's clock decides what "now" is, so moving it also moves the day that read uses for
    // a time without a date.
    return world().clock().utc().toLocalTime();
}

// Short and Long give the same date; the difference between them lies in the time.
QString ToDateFormat(Style style, int year, int month, int day)
{
    if (style == Style::None)
        return "";
    // Always four digits for the year, or 1904 and 2004 would look alike.
    static const QRegularExpression anyYear("y+");
    const QLocale locale = phone().locale();
    return locale.toString(QDate(year, month, day), locale.dateFormat(QLocale::ShortFormat).replace(anyYear, "yyyy"));
}

// Uses the 24-hour form on any phone; Long adds the seconds.
QString ToTimeFormat(Style style, int hour, int minute, int second)
{
    if (style == Style::None)
        return "";
    const QString time = padded(hour) + ':' + padded(minute);
    return style == Style::Long ? time + ':' + padded(second) : time;
}

QString ToDateTimeFormat(Style style, int year, int month, int day, int hour, int minute, int second)
{
    if (style == Style::None)
        return "";
    return ToDateFormat(style, year, month, day) + ' ' + ToTimeFormat(style, hour, minute, second);
}

QString ToYYYYMMDD(int year, int month, int day)
{
    return ToDateFormat(Style::Long, year, month, day);
}

QString ToYYYYMMDD(const QDateTime &dateTime)
{
    // The day is the one in the date-time's own zone, so callers choose between UTC and local time
    // before they come here. Around midnight the two give different days.
    const QDate date = dateTime.date();
    return ToYYYYMMDD(date.year(), date.month(), date.day());
}

QString ToUtcYYYYMMDD(double unixTime)
{
    return ToYYYYMMDD(ToUtcDateTime(unixTime));
}

QString ToLocalYYYYMMDD(double unixTime)
{
    return ToYYYYMMDD(ToLocalDateTime(unixTime));
}

QString ToYYYYMMDDhhmm(const QDateTime &dateTime)
{
    const QDate date = dateTime.date();
    const QTime time = dateTime.time();
    // The short style leaves out the seconds passed here.
    return ToDateTimeFormat(Style::Short, date.year(), date.month(), date.day(), time.hour(), time.minute(),
                            time.second());
}

QString ToUtcYYYYMMDDhhmm(double unixTime)
{
    return ToYYYYMMDDhhmm(ToUtcDateTime(unixTime));
}

QString ToLocalYYYYMMDDhhmm(double unixTime)
{
    return ToYYYYMMDDhhmm(ToLocalDateTime(unixTime));
}

// The Japanese form pads the month to two digits, "2024年03月", whereas ToMMDD leaves it as "3月".
QString ToYYYYMM(int year, int month)
{
    if (isJapanese())
        return QString("%1年%2月").arg(year).arg(padded(month));
    return QString("%1, %2").arg(GetMonthName(month, true)).arg(year);
}

QString ToYYYYMM(const QDateTime &dateTime)
{
    return ToYYYYMM(dateTime.date().year(), dateTime.date().month());
}

QString ToUtcYYYYMM(double unixTime)
{
    return ToYYYYMM(ToUtcDateTime(unixTime));
}

QString ToLocalYYYYMM(double unixTime)
{
    return ToYYYYMM(ToLocalDateTime(unixTime));
}

// The dot is added to each short English name, so May gives "May. 3" as well.
QString ToMMDD(int month, int day)
{
    if (isJapanese())
        return QString("%1月%2日").arg(month).arg(day);
    return QString("%1. %2").arg(GetMonthName(month, false)).arg(day);
}

QString ToMMDD(const QDateTime &dateTime)
{
    return ToMMDD(dateTime.date().month(), dateTime.date().day());
}

QString ToDD(int day)
{
    return withJapaneseUnit(day, "日");
}

QString ToDD(const QDateTime &dateTime)
{
    return ToDD(dateTime.date().day());
}

QString GetMonthName(int month, bool isFull)
{
    // The locale is made from the app's language, not taken from the phone: a German phone with
    // the app in English gets English names. Months count from 1.
    return QLocale(quor00_TextManager::GetSystemLanguageBCP47())
        .monthName(month, isFull ? QLocale::LongFormat : QLocale::ShortFormat);
}

QString GetPickerYear(int year)
{
    return withJapaneseUnit(year, "年");
}

QString GetPickerMonth(int month)
{
    return GetMonthName(month, false);
}

QString GetPickerDay(int day)
{
    return ToDD(day);
}

// The picker's year is also what ToOwnerDateOfBirthYYYYMMDD may be given, and both ask
// CanShowOwnerDateOfBirthYear, so a hidden year stays hidden in the text too.
int GetOwnerDefaultDateOfBirthYear()
{
    // A hidden year is a leap year, so that 29 February can be chosen.
    return CanShowOwnerDateOfBirthYear() ? 1980 : 1904;
}

int GetOwnerDefaultDateOfBirthMonth()
{
    return 1;
}

int GetOwnerDefaultDateOfBirthDay()
{
    return 1;
}

bool CanShowOwnerDateOfBirthYear()
{
    // The region decides, not the language: an app in English shows the year when its region is
    // Japan.
    return UserRegion::GetCurrRegion() == UserRegion::Region::JP;
}

QString ToOwnerDateOfBirthYYYYMMDD(int year, int month, int day)
{
    // The two branches follow different settings. With the year the form is the phone's,
    // "2/29/1980"; without it the form is that of the app's language, "Feb. 29".
    return CanShowOwnerDateOfBirthYear() ? ToYYYYMMDD(year, month, day) : ToMMDD(month, day);
}

QString ToOwnerDateOfBirthMMDD(int month, int day)
{
    return ToMMDD(month, day);
}

// Finds the order by trying it out: it formats one date, changes one field at a time and sees
// where the text first differs. US English gives "1/1/2000", where the year differs at 7, the
// month at 0 and the day at 2, hence {2, 0, 1}.
std::array<int, 3> GetDateOrder()
{
    const QString sample = ToYYYYMMDD(2000, 1, 1);
    const auto firstDifference = [&](const QString &other) {
        // Both ends are passed because the two texts needn't be of the same length.
        return std::mismatch(sample.begin(), sample.end(), other.begin(), other.end()).first - sample.begin();
    };
    const auto year = firstDifference(ToYYYYMMDD(2001, 1, 1));
    const auto month = firstDifference(ToYYYYMMDD(2000, 2, 1));
    const auto day = firstDifference(ToYYYYMMDD(2000, 1, 2));
    // Each column is the number of fields that stand further left. The mix of < and <= settles
    // ties in the order year, month, day, so the result holds 0, 1 and 2 once each.
    return {(month < year) + (day < year), (year <= month) + (day < month), (year <= day) + (month <= day)};
}

QString ToYYYYMMDDForApi(int year, int month, int day)
{
    return padded(year, 4) + '/' + ToMMDDForApi(month, day);
}

QString ToMMDDForApi(int month, int day)
{
    return padded(month) + '/' + padded(day);
}

QString ToDateOfBirthYYYYMMDD(double unixTime)
{
    return ToUtcYYYYMMDD(unixTime);
}

QString DateTimeToRobotFriendUnreadIds(const QDateTime &utc)
{
    // The quoted Z is plain text and is written for any zone, so the caller must pass a time in
    // UTC.
    return utc.toString("yyyy-MM-dd'T'HH:mm:ss'Z'");
}

std::optional<QDateTime> OwnerDateOfBirthToDateTime(const QString &text)
{
    return readExactly(text, "yyyy/MM/dd");
}

std::optional<QDateTime> DateOfBirthToDateTimeYYYYMMDD(const QString &text)
{
    return OwnerDateOfBirthToDateTime(text);
}

std::optional<QDateTime> RobotDateOfBirthToDateTime(const QString &text, Qt::TimeSpec resultIn)
{
    const auto local = readExactly(text, "yyyy-MM-ddTHH:mm:ssZ");
    // Converting changes only the zone in which the moment is expressed, not the moment itself.
    return local ? std::optional(local->toTimeSpec(resultIn)) : std::nullopt;
}

std::optional<QDateTime> RobotFriendUnreadIdsToDateTime(const QString &text)
{
    return RobotDateOfBirthToDateTime(text, Qt::UTC);
}

std::optional<QDateTime> RobotProfilePhotoToDateTime(const QString &text)
{
    return readExactly(text, "yyyy-MM-ddTHH:mm:ss.fffZ");
}

std::optional<QDateTime> ZukanToDateTime(const QString &text)
{
    // Needs an offset with sign and colon; a "Z" at the end is refused.
    return readExactly(text, "yyyy-MM-ddTHH:mm:sszzz");
}

std::optional<QDateTime> ContractDateToDateTime(const QString &text)
{
    return readExactly(text, "yyyy-MM-dd");
}

std::optional<QDateTime> Parse(const QString &text)
{
    // The second separator must repeat the first: "2024-3/5" doesn't match. Month and day may have
    // one digit.
    const QString date = R"((?<year>\d{4})(?<mark>[-/])(?<month>\d\d?)\k<mark>(?<day>\d\d?))";
    // Seconds may be missing, and a fraction needs seconds before it. The zone may follow after a
    // blank and may consist of hours only, such as "+09".
    const QString time = R"((?<hour>\d\d?):(?<minute>\d\d)(:(?<second>\d\d)([.,](?<fraction>\d+))?)?)"
                         R"( ?(?<zone>Z|[+-](?<zoneHours>\d\d)(:?(?<zoneMinutes>\d\d))?)?)";
    // The date comes first, with or without a time after it. When that gives nothing, the text is
    // tried as a time alone, which read places on today's date.
    const auto dated = read(text.trimmed(), date + "([T ]" + time + ")?");
    return dated ? dated : read(text.trimmed(), time);
}

bool IsAfterYear(const QDateTime &base_time, const QDateTime &target_time)
{
    return target_time.date().year() > base_time.date().year();
}

bool IsAfterMonth(const QDateTime &base_time, const QDateTime &target_time)
{
    // Year and month are compared as a pair, so January 2025 comes after March 2024 although 1 is
    // less than 3.
    const auto month = [](const QDateTime &time) { return std::pair(time.date().year(), time.date().month()); };
    return month(target_time) > month(base_time);
}

bool IsAfterDay(const QDateTime &base_time, const QDateTime &target_time)
{
    return target_time.date() > base_time.date();
}

bool IsBeforeYear(const QDateTime &base_time, const QDateTime &target_time)
{
    // Before is after with the sides changed, so two times in the same year are neither. The month
    // and day versions work the same way.
    return IsAfterYear(target_time, base_time);
}

bool IsBeforeMonth(const QDateTime &base_time, const QDateTime &target_time)
{
    return IsAfterMonth(target_time, base_time);
}

bool IsBeforeDay(const QDateTime &base_time, const QDateTime &target_time)
{
    return IsAfterDay(target_time, base_time);
}

} // namespace Util::DateUtility
