/*
 * Sorts news items by where they come from and what they are about, and gives the texts and
 * pictures that follow from that. Two keys are used side by side: the type text, searched for
 * markers, gives the broad kind, while the robot's message code, looked up whole in a table, gives
 * the exact one. A null type means that the server sent none and is kept apart from an empty or
 * unfamiliar one. The parameters stay raw text until a caller asks for the record that fits the
 * kind.
 */
#include "home/news/news_content_data.h"

#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "engine/support/log.h"

namespace {

using InfoType = NewsItem::HontaiInfoType;
using enum NewsItem::eHontaiNewsType;

// The first that a type text contains decides.
constexpr std::pair<const char *, InfoType> infoTypeMarkers[] = {
    {"error_level_", InfoType::Error}, {"fota", InfoType::SystemUpdate}, {"learning", InfoType::Learning},
    {"tips", InfoType::Tips},          {"training", InfoType::Training},
};

// Codes are parted by single spaces. Where a list runs over several literals, each but the last
// must end in a space, or the codes on both sides of the break would join into one that no robot
// sends. A code listed under two types would end up with the later one.
constexpr std::pair<NewsItem::eHontaiNewsType, const char *> codesByType[] = {
    {universalErr, "APP-001-0001 APP-001-0002 APP-002-0001 APP-004-0001 APP-004-0002 BKR-001-0001 BKR-001-0003 "
                   "DEV-001-0001 DEV-001-0002 DEV-002-0001 DEV-002-0002 DEV-003-0001 DEV-003-0002 DEV-004-0001 "
                   "DEV-004-0002 DEV-005-0001 DEV-005-0002 DEV-007-0001 DEV-007-0002 DEV-008-0001 DEV-008-0002 "
                   "DEV-009-0001 DEV-010-0004 DEV-011-0001 DEV-012-0001 DEV-012-0003 DEV-013-0001 DEV-013-0003 "
                   "DEV-014-0001 DEV-015-0001 DEV-016-0001 DEV-017-0002 DEV-018-0001 MEC-003-0001 MEC-007-0001 "
                   "MEC-007-0002 MEC-007-0003 MEC-007-0005 MEC-007-0006 MEC-007-0007 MEC-007-0008 SYS-001-0001 "
                   "SYS-002-0001 SYS-002-0002"},
    {networkErr, "APP-002-0002 APP-002-0003 APP-003-0001 APP-003-0002 BKR-001-0002 LTE-001-0002 LTE-002-0001 "
                 "LTE-004-0001 NET-005-0002"},
    {sensorErr, "DEV-004-0003 DEV-005-0003 DEV-011-0002 DEV-011-0004 DEV-011-0005 DEV-011-0006 DEV-012-0005 "
                "DEV-012-0006 DEV-013-0005 DEV-013-0006 DEV-015-0002"},
    {systemErr, "DEV-021-0001"},
    {jointErr, "MEC-005-0004 MEC-006-0001 MEC-006-0003 MEC-006-0005"},
    {temperatureErr, "MEC-006-0002"},
    {serverErr, "NET-005-0003"},
    {poseErr, "MEC-004-0001"},
    {batteryErr, "DEV-010-0002 DEV-010-0003"},
    {batteryTemperatureErr, "DEV-010-0001"},
    {systemUpdateErr, "FUP-002-0001 FUP-003-0001 FUP-004-0001 FUP-005-0001 FUP-006-0001 FUP-007-0001 FUP-008-0001 "
                      "FUP-009-0001 FUP-010-0001 FUP-011-0001 FUP-012-0001 FUP-013-0001 FUP-014-0001 FUP-015-0001 "
                      "FUP-016-0001 FUP-017-0001 FUP-018-0001 FUP-019-0001 FUP-020-0001 FUP-021-0001 FUP-022-0001 "
                      "FUP-023-0001"},
    {existSystemUpdate, "FOTA-001 FOTA-002"},
    {successSystemUpdate, "FOTA-003"},
    {learnBehavior, "LEARNING-001"},
    {tipsAutoWakeup, "TIPS-001"},
    // Spelled as the robot sends them.
    {trainingQuiet001, "TRINING-QUIET-001"},
    {trainingQuiet002, "TRINING-QUIET-002"},
    {trainingQuiet003, "TRINING-QUIET-003"},
};

} // namespace

InfoType NewsItem::GetHontaiInfoType() const
{
    // The kinds exist for robots' reports alone. isFromHontaiAbout looks at the sender first and
    // so avoids this warning.
    if (!isFromHontai) {
        Log::warning("本体からのお知らせでないものを本体からのお知らせとして読み込んでいます");
        return InfoType::None;
    }
    // An empty type isn't null: it runs through the markers, matches none and ends as None.
    if (type.isNull())
        return InfoType::NullFromCloud;
    for (const auto &[marker, infoType] : infoTypeMarkers) {
        // A text with both "fota" and "tips" in it counts as SystemUpdate, since that marker
        // stands earlier. Upper and lower case are told apart.
        if (type.contains(QLatin1String(marker)))
            return infoType;
    }
    return InfoType::None;
}

QString NewsItem::GetPluvInfoType() const
{
    if (isFromHontai) {
        Log::warning("プルヴからのお知らせでないものをプルヴからのお知らせとして読み込んでいます");
        return "";
    }
    return type.isNull() ? "NULL_FROM_CLOUD" : type;
}

QString NewsItem::senderText() const
{
    return textOf(isFromHontai ? eStringID::QUOR_STR_LBL_NOTICE_FROM_OZLE : eStringID::QUOR_STR_LBL_NOTICE_FROM_PLUV);
}

QString NewsItem::dateText() const
{
    const int year = date.date().year();
    // A time of zero falls at the start of 1970 and an invalid date has the year 0, so both come
    // out empty. The upper limit keeps the year at four digits.
    return year > 1970 && year < 10000 ? Util::DateUtility::ToYYYYMMDDhhmm(date) : QString();
}

NewsItem::eHontaiNewsType NewsItem::GetHontaiNewsType(const QString &code)
{
    // Built at the first call and kept from then on, so later calls are a single lookup.
    static const auto typeByCode = [] {
        QHash<QString, eHontaiNewsType> table;
        for (const auto &[newsType, codes] : codesByType) {
            for (const QString &each : QString(codes).split(' '))
                table.insert(each, newsType);
        }
        return table;
    }();
    // The whole code has to match: "FOTA-003" gives successSystemUpdate, "FOTA-3" gives unknown.
    return typeByCode.value(code, unknown);
}

QString NewsItem::GetImagePathFromHontaiNewsType(eHontaiNewsType type)
{
    return type == poseErr || type == jointErr ? "2D/00_common/TEX/a_17" : QString();
}

std::optional<NewsItem::HontaiNewsParametersFormat_Error> NewsItem::GetHontaiNewsParameter_Error() const
{
    // Parses the parameters anew on each call and doesn't look at the item's kind, so the caller
    // has to check that first.
    return GetHontaiNewsParameter<HontaiNewsParametersFormat_Error>();
}

std::optional<NewsItem::HontaiNewsParametersFormat_SystemUpdate> NewsItem::GetHontaiNewsParameter_SystemUpdate() const
{
    return GetHontaiNewsParameter<HontaiNewsParametersFormat_SystemUpdate>();
}

std::optional<NewsItem::HontaiNewsParametersFormat_Learning> NewsItem::GetHontaiNewsParameter_Learning() const
{
    return GetHontaiNewsParameter<HontaiNewsParametersFormat_Learning>();
}
