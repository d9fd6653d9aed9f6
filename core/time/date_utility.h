#pragma once

#include <QDateTime>
#include <QString>

#include <array>
#include <optional>

// Unix times are seconds since 1970, with their fraction. A text that isn't in the expected form gives no date.
namespace Util::DateUtility {

enum class Style { None, Short, Long };

double ToUnixTime(const QDateTime &dateTime);
QDateTime ToUtcDateTime(double unixTime);
QDateTime ToLocalDateTime(double unixTime);
QDateTime GetLocalDateTime();

// Whole dates follow the phone's own short format, whatever the app's language.
QString ToDateFormat(Style style, int year, int month, int day);
QString ToTimeFormat(Style style, int hour, int minute, int second);
QString ToDateTimeFormat(Style style, int year, int month, int day, int hour, int minute, int second);
QString ToYYYYMMDD(int year, int month, int day);
QString ToYYYYMMDD(const QDateTime &dateTime);
QString ToUtcYYYYMMDD(double unixTime);
QString ToLocalYYYYMMDD(double unixTime);
QString ToYYYYMMDDhhmm(const QDateTime &dateTime);
QString ToUtcYYYYMMDDhhmm(double unixTime);
QString ToLocalYYYYMMDDhhmm(double unixTime);

// Parts of dates follow the app's language: "March, 2024" or "2024年03月", "Mar. 5" or "3月5日".
QString ToYYYYMM(int year, int month);
QString ToYYYYMM(const QDateTime &dateTime);
QString ToUtcYYYYMM(double unixTime);
QString ToLocalYYYYMM(double unixTime);
QString ToMMDD(int month, int day);
QString ToMMDD(const QDateTime &dateTime);
QString ToDD(int day);
QString ToDD(const QDateTime &dateTime);
QString GetMonthName(int month, bool isFull);

// The picker for the owner's date of birth. In the US the year is neither shown nor asked for.
QString GetPickerYear(int year);
QString GetPickerMonth(int month);
QString GetPickerDay(int day);
int GetOwnerDefaultDateOfBirthYear();
int GetOwnerDefaultDateOfBirthMonth();
int GetOwnerDefaultDateOfBirthDay();
bool CanShowOwnerDateOfBirthYear();
QString ToOwnerDateOfBirthYYYYMMDD(int year, int month, int day);
QString ToOwnerDateOfBirthMMDD(int month, int day);
std::array<int, 3> GetDateOrder(); // the columns of year, month and day

// The servers' fixed forms. Results are in local time unless they say otherwise.
QString ToYYYYMMDDForApi(int year, int month, int day);                      // 1980/01/01
QString ToMMDDForApi(int month, int day);                                    // 01/01
QString ToDateOfBirthYYYYMMDD(double unixTime);                              // by its UTC day
QString DateTimeToRobotFriendUnreadIds(const QDateTime &utc);                // 2024-03-05T14:05:09Z, without converting
std::optional<QDateTime> OwnerDateOfBirthToDateTime(const QString &text);    // 1980/01/01
std::optional<QDateTime> DateOfBirthToDateTimeYYYYMMDD(const QString &text); // 1980/01/01
std::optional<QDateTime> RobotDateOfBirthToDateTime(const QString &text, Qt::TimeSpec resultIn = Qt::LocalTime);
std::optional<QDateTime> RobotFriendUnreadIdsToDateTime(const QString &text); // stays UTC
std::optional<QDateTime> RobotProfilePhotoToDateTime(const QString &text);    // 2024-03-05T14:05:09.123Z
std::optional<QDateTime> ZukanToDateTime(const QString &text);                // 2024-03-05T14:05:09+09:00
std::optional<QDateTime> ContractDateToDateTime(const QString &text);         // 2024-03-05

// For dates whose form isn't fixed: ISO 8601, "2024/3/5" with or without a time, or a time alone (today).
std::optional<QDateTime> Parse(const QString &text);

// By calendar fields alone, as they stand in each date-time.
bool IsAfterYear(const QDateTime &base_time, const QDateTime &target_time);
bool IsAfterMonth(const QDateTime &base_time, const QDateTime &target_time);
bool IsAfterDay(const QDateTime &base_time, const QDateTime &target_time);
bool IsBeforeYear(const QDateTime &base_time, const QDateTime &target_time);
bool IsBeforeMonth(const QDateTime &base_time, const QDateTime &target_time);
bool IsBeforeDay(const QDateTime &base_time, const QDateTime &target_time);

} // namespace Util::DateUtility
