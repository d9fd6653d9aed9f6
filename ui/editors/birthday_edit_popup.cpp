/*
 * Keeps three number columns in step, so that they offer dates that exist and aren't later than
 * today. prepare() sets the starting numbers, arranges the columns and fills them. From then on a
 * pick() emits picked(), on which offerAvailableDates() caps the selected numbers and refills all
 * three. OK ends in report(), which passes on the selected numbers.
 */
#include "ui/editors/birthday_edit_popup.h"

#include "core/time/date_utility.h"
#include "engine/scene/world.h"

namespace Dates = Util::DateUtility;
using BirthDayData = quor_birthday_edit_popup::BirthDayData;

void DateColumn::offer(int first, int last, const std::function<bool(int)> &isAvailable)
{
    m_numbers.clear();
    QStringList rows;
    for (int number = first; number <= last; ++number) {
        // With 1981/02/31 selected, the days are 1 to 28 and 31. Without the exception, indexOf()
        // below would give -1 for the 31.
        if (number == selected || isAvailable(number)) {
            m_numbers.append(number);
            rows.append(m_label(number));
        }
    }
    labels = rows;
    index = int(m_numbers.indexOf(selected));
}

void DateColumn::pick(int row)
{
    // A row outside the list leaves the selected number as it was.
    selected = m_numbers.value(row, selected);
    emit picked();
}

QString BirthDayData::ToYYYYMMDD() const
{
    return Dates::ToOwnerDateOfBirthYYYYMMDD(year, month, day);
}

QString BirthDayData::ToMMDD() const
{
    return Dates::ToOwnerDateOfBirthMMDD(month, day);
}

QString BirthDayData::ToYYYYMMDDForApi() const
{
    return Dates::ToYYYYMMDDForApi(year, month, day);
}

QString BirthDayData::ToMMDDForApi() const
{
    return Dates::ToMMDDForApi(month, day);
}

quor_birthday_edit_popup::quor_birthday_edit_popup()
    : m_year(Dates::GetPickerYear), m_month(Dates::GetPickerMonth), m_day(Dates::GetPickerDay)
{
    for (DateColumn *column : {&m_year, &m_month, &m_day})
        connect(column, &DateColumn::picked, this, &quor_birthday_edit_popup::offerAvailableDates);
}

void quor_birthday_edit_popup::awake()
{
    // A year of 0 counts as not given.
    if (m_default.year == 0)
        m_default.year = Dates::GetOwnerDefaultDateOfBirthYear();
}

void quor_birthday_edit_popup::Setup(BirthDayData defaultValue, bool forceHideYear,
                                     std::function<void(BirthDayData)> onFinishEdit)
{
    m_default = defaultValue;
    m_hidesYear = forceHideYear;
    m_OnFinishEdit = std::move(onFinishEdit);
}

Task<std::optional<BirthDayData>> quor_birthday_edit_popup::Ask(BirthDayData defaultValue, bool forceHideYear)
{
    const auto answer = std::make_shared<std::optional<BirthDayData>>();
    Setup(defaultValue, forceHideYear, [answer](BirthDayData date) { *answer = date; });
    co_await showUntilClosed();
    co_return *answer;
}

bool quor_birthday_edit_popup::CheckDate() const
{
    return QDate::isValid(m_year.selected, m_month.selected, m_day.selected);
}

void quor_birthday_edit_popup::prepare()
{
    // Each number is limited by itself, so a date such as 1981/02/31 gets through and can't be
    // confirmed until one of them changes.
    m_year.selected = std::max(m_default.year, DEFAULT_YEAR_MIN);
    m_month.selected = std::clamp(m_default.month, 1, 12);
    m_day.selected = std::clamp(m_default.day, 1, 31);
    arrangeColumns();
    offerAvailableDates();
}

void quor_birthday_edit_popup::arrangeColumns()
{
    const auto [yearPlace, monthPlace, dayPlace] = Dates::GetDateOrder();
    const bool showsYear = !m_hidesYear && Dates::CanShowOwnerDateOfBirthYear();
    columnCount = showsYear ? 3 : 2;
    // A hidden year keeps its number and still decides whether 29 February exists.
    m_year.place = showsYear ? yearPlace : -1;
    // Without the year the other two close up: year 0, month 1, day 2 becomes month 0, day 1.
    m_month.place = showsYear ? monthPlace : int(monthPlace > dayPlace);
    m_day.place = showsYear ? dayPlace : int(dayPlace > monthPlace);
}

void quor_birthday_edit_popup::offerAvailableDates()
{
    const QDate today = world().clock().local().date();
    int &year = m_year.selected, &month = m_month.selected, &day = m_day.selected;

    // From the year down, as each limit rests on the numbers before it. If today is 2026/03/15,
    // going from 2025/12/31 to 2026 gives month 3, then day 15.
    year = std::min(year, today.year());
    const int lastMonth = year == today.year() ? today.month() : 12;
    month = std::min(month, lastMonth);
    const int lastDay = year == today.year() && month == today.month() ? today.day() : 31;
    day = std::min(day, lastDay);

    // Each column is tested against the other two numbers as capped above. With 29 February
    // selected, the years are leap years only, besides the selected one.
    m_year.offer(DEFAULT_YEAR_MIN, today.year(), [&](int other) { return QDate::isValid(other, month, day); });
    m_month.offer(1, lastMonth, [&](int other) { return QDate::isValid(year, other, day); });
    m_day.offer(1, lastDay, [&](int other) { return QDate::isValid(year, month, other); });
    canConfirm = CheckDate();
}

void quor_birthday_edit_popup::report()
{
    // The copy stays alive even if the callback calls Setup() and replaces the member.
    if (const auto onFinishEdit = m_OnFinishEdit)
        onFinishEdit({m_year.selected, m_month.selected, m_day.selected});
}

#include "moc_birthday_edit_popup.cpp"
