/*
 * Works out which time zones a robot's model offers, which of them the robot is set to, and what
 * to call them in the app's language. A model number leads to a mapping, a zone's name picks an
 * entry of that mapping, and the entry gives the translated name. The functions keep no state, so
 * the caller passes the server's answers in every time. The rows that CreateTimezoneList returns
 * are what SetTimezoneToUi later needs to mark the chosen one.
 */
#include "owner/robots/robot_timezone_util.h"

#include "core/names/text_utility.h"
#include "core/texts/text_manager.h"
#include "core/util/enum_name.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "server/polling/setting_change.h"

namespace RobotTimezoneUtil {

TimezoneMapping GetTimezoneMapping(const QString &modelNumber, const static_timezone_Data &timezoneResponse)
{
    const QString key = timezoneResponse.mappingKeyOf(modelNumber);
    // Only a null key falls back to the region; a key that is merely empty is looked up as it
    // stands.
    return timezoneResponse.timezoneMappings.value(key.isNull() ? enumName(UserRegion::GetCurrRegion()) : key);
}

QString GetRobotTimezone(const QString &modelNumber,
                         const get_robots_systemSetting_Data_response &systemSettingResponse,
                         const static_timezone_Data &timezoneResponse)
{
    // A zone that was set just now may still be on its way to the robot.
    if (const auto regional = SettingChange::expected(systemSettingResponse).regionalSetting;
        regional && !regional->timezone.isNull())
        return regional->timezone;
    // Reached when there is no regional setting or its zone is null. An empty zone that isn't null
    // has already been returned above.
    return GetTimezoneMapping(modelNumber, timezoneResponse).default_;
}

AvailableTimezone GetAvailableTimezone(const QString &timezone, const TimezoneMapping &timezoneMapping)
{
    const QList<AvailableTimezone> &zones = timezoneMapping.availableTimezones;
    const auto named = std::ranges::find(zones, timezone, &AvailableTimezone::name);
    // Unlike first(), value(0) is also defined for an empty list, where it gives a default entry.
    return named == zones.end() ? zones.value(0) : *named;
}

AvailableTimezone GetAvailableTimezone(const QString &modelNumber,
                                       const get_robots_systemSetting_Data_response &systemSettingResponse,
                                       const static_timezone_Data &timezoneResponse)
{
    return GetAvailableTimezone(GetRobotTimezone(modelNumber, systemSettingResponse, timezoneResponse),
                                GetTimezoneMapping(modelNumber, timezoneResponse));
}

QString GetCurrLocale(const AvailableTimezone &availableTimezone)
{
    // The language tag must match a key exactly; otherwise the zone's own name is shown.
    return availableTimezone.locales.value(quor00_TextManager::GetSystemLanguageBCP47(), availableTimezone.name);
}

QString GetCurrLocale(const QString &timezone, const TimezoneMapping &timezoneMapping)
{
    return GetCurrLocale(GetAvailableTimezone(timezone, timezoneMapping));
}

QString GetCurrLocale(const QString &timezone, const QString &modelNumber, const static_timezone_Data &timezoneResponse)
{
    return GetCurrLocale(timezone, GetTimezoneMapping(modelNumber, timezoneResponse));
}

std::optional<int> ParseTimezoneOffsetFromUTC(QString timezoneOffsetFromUTC)
{
    // remove() changes the string in place, which is why the parameter is a copy. "UTC+5:30"
    // becomes "+5:30".
    const QString offset = timezoneOffsetFromUTC.remove("UTC");
    bool isNumber = false;
    // Takes the part before the colon with its sign, so "+5:30" gives 5 and "-3:30" gives -3. A
    // bare "UTC" leaves nothing to convert and ends in nullopt.
    if (const int hours = offset.section(':', 0, 0).toInt(&isNumber); isNumber)
        return hours;
    Log::debug("GetRobotTimezoneOffset failed");
    Log::debug("Parse error : " + offset);
    return std::nullopt;
}

QList<TimezoneRow *> CreateTimezoneList(const static_timezone_Data &timezoneResponse, const QString &modelNumber,
                                        const QString &changeTimezoneItem, QObject *content,
                                        const TimezoneRow::OnClick &onClick)
{
    QList<TimezoneRow *> rows;
    // The loop binds straight to a member of the temporary mapping, which keeps that mapping alive
    // until the loop ends.
    for (const AvailableTimezone &zone : GetTimezoneMapping(modelNumber, timezoneResponse).availableTimezones) {
        // A row that can't be spawned is left out, so the list may be shorter than that of the
        // zones.
        if (auto *row = world().spawn<TimezoneRow>(changeTimezoneItem, content)) {
            row->Setup(zone.name, GetCurrLocale(zone), zone.timezoneOffsetFromUTC, onClick);
            rows.append(row);
        }
    }
    return rows;
}

void SetTimezoneToUi(const QString &modelNumber, const static_timezone_Data &timezoneResponse, const QString &timezone,
                     QQuickItem *timezoneButtonText, const QList<TimezoneRow *> &timezoneItemList)
{
    Util::TextUtility::SetText(timezoneButtonText, GetCurrLocale(timezone, modelNumber, timezoneResponse));
    // The rows get the zone's own name, not the translated one on the button, as that is what
    // Setup gave them first.
    for (TimezoneRow *row : timezoneItemList)
        row->SetCheck(timezone);
}

void SetToSystemSetting(put_robots_systemSetting_desired_Data &systemSetting, const QString &timezone)
{
    // This replaces the whole regional setting, not just its zone.
    systemSetting.regionalSetting = {.timezone = timezone};
}

} // namespace RobotTimezoneUtil
