/*
 * Lays a month of records out as the rows of a diary and offers them to QML. writeDiary cuts the
 * records into days, and writeDay gives each day a date row, a row per meal, and at most one water
 * row at its end. The records must come in ascending time, since both the cutting into days and
 * the marks for the time of day look at neighbours. DiaryModel then holds the finished rows.
 */
#include "friends/history/history_diary.h"

#include "core/texts/text_manager.h"

#include <span>

namespace RiRode::History {
namespace {

using enum eStringID;

// Each lasts until the next begins, the night until the morning.
struct EventTimeZone {
    int startMinute;
    const char *mark;
    QRgb color;
};

// Ascending by start, as zoneOf searches from the last entry back.
constexpr EventTimeZone zones[] = {
    {4 * 60, "history_morning", 0xc45b51},
    {11 * 60, "history_day", 0xe0c21a},
    {16 * 60, "history_evening", 0x006d99},
    {19 * 60 + 30, "history_night", 0x006d99},
};
// The index of the last zone, where that search starts and where it ends up if nothing matches.
constexpr int night = 3;

int zoneOf(QTime time)
{
    const int minute = time.hour() * 60 + time.minute();
    for (int zone = night; zone >= 0; --zone) {
        if (minute >= zones[zone].startMinute)
            return zone;
    }
    // Before the first zone begins it is still the night of the evening before: 03:59 is minute
    // 239, below 240.
    return night;
}

QString dateText(QDate day)
{
    return textOf(QUOR_STR_VAL_FOOD_RECORD_DATE)
        .replace("[yyyy]", QString::number(day.year()))
        .replace("[mm]", QString::number(day.month()))
        .replace("[dd]", QString::number(day.day()));
}

// The second of the first drink varies the words, and gives the same ones every time.
QString waterText(const QList<QTime> &drinks)
{
    constexpr int aLot = 4;
    constexpr eStringID words[2][3] = {
        {QUOR_STR_VAL_FOOD_RECORD_AUTODRINKING_A0, QUOR_STR_VAL_FOOD_RECORD_AUTODRINKING_A1,
         QUOR_STR_VAL_FOOD_RECORD_AUTODRINKING_A2},
        {QUOR_STR_VAL_FOOD_RECORD_AUTODRINKING_B0, QUOR_STR_VAL_FOOD_RECORD_AUTODRINKING_B1,
         QUOR_STR_VAL_FOOD_RECORD_AUTODRINKING_B2},
    };
    // There must be at least one drink. Seconds 0 to 59 divided by 20 give a column from 0 to 2:
    // three drinks, the first at 08:15:45, take row 0 and column 2, which is A2.
    return textOf(words[drinks.size() >= aLot][drinks.first().second() / 20]);
}

void writeDay(std::span<const HistoryData> records, QList<DiaryRow> &rows)
{
    rows.append({DiaryRow::Date, dateText(records.front().CreateAt.date())});
    QList<QTime> drinks;
    std::array<bool, std::size(zones)> isMarked{};
    for (const HistoryData &record : records) {
        if (record.SubCategory == History::SubCategory::DeviceUseDrinking) {
            drinks.append(record.CreateAt.time());
            continue;
        }
        const int zone = zoneOf(record.CreateAt.time());
        const bool isFirst = !std::exchange(isMarked[zone], true);
        // The night can come twice in one day, so a meal in another zone makes its mark due again.
        // Meals at 01:00, 02:00, 08:00 and 20:00 are marked night, nothing, morning, night.
        isMarked[night] = zone == night;
        rows.append({DiaryRow::Meal, record.Message, record.Time(), QColor(zones[zone].color),
                     isFirst ? zones[zone].mark : "",
                     record.Images.isEmpty() ? std::nullopt : std::optional(record.Images.first())});
    }
    if (!drinks.isEmpty())
        rows.append({DiaryRow::Water, waterText(drinks)});
}

} // namespace

QList<DiaryRow> writeDiary(const MonthHistoryData &records)
{
    QList<DiaryRow> rows;
    for (auto first = records.begin(); first != records.end();) {
        // The search starts at a record that matches its own day, so each part holds at least one
        // record, as writeDay needs, and the loop moves on.
        const auto nextDay =
            std::find_if(first, records.end(), [day = first->CreateAt.date()](const HistoryData &record) {
                return record.CreateAt.date() != day;
            });
        writeDay({&*first, size_t(nextDay - first)}, rows);
        first = nextDay;
    }
    return rows;
}

void DiaryModel::setRows(const QList<DiaryRow> &rows)
{
    // Rows come and go at the end, whatever they hold, and the rest are reported as changed. From
    // 5 rows to 3, rows 3 and 4 are removed and 0 to 2 change. The assignment must stand between
    // the begin and end calls, because rowCount reads m_rows.
    const int before = rowCount(), after = int(rows.size());
    if (after < before)
        beginRemoveRows({}, after, before - 1);
    else if (after > before)
        beginInsertRows({}, before, after - 1);
    m_rows = rows;
    if (after < before)
        endRemoveRows();
    else if (after > before)
        endInsertRows();
    if (const int kept = std::min(before, after))
        emit dataChanged(index(0), index(kept - 1));
}

QVariant DiaryModel::data(const QModelIndex &index, int) const
{
    const DiaryRow row = m_rows.value(index.row());
    return QVariantMap{{"isDate", row.kind == DiaryRow::Date},
                       {"isMeal", row.kind == DiaryRow::Meal},
                       {"text", row.text},
                       {"time", row.time},
                       {"color", row.color},
                       {"mark", row.mark},
                       {"hasFriend", row.image.has_value()},
                       {"friendName", row.image ? row.image->TransitionName : QString()}};
}

} // namespace RiRode::History

#include "moc_history_diary.cpp"
