#pragma once

#include "server/rest/robot_records.h"
#include "server/rest/static_file_records.h"

class QObject;
class QQuickItem;

// The component on a row of the time-zone picker.
class TimezoneRow {
public:
    using OnClick = std::function<void(const QString &timezone)>;

    virtual void Setup(const QString &timezone, const QString &locale, const QString &offset, OnClick onClick) = 0;
    virtual void SetCheck(const QString &selectedTimezone) = 0;

protected:
    ~TimezoneRow() = default;
};

// A robot keeps its own time zone. These read the static server's list of the zones that each model offers.
// What the list lacks comes back empty.
namespace RobotTimezoneUtil {

using TimezoneMapping = static_timezone_Data::TimezoneMapping;
using AvailableTimezone = TimezoneMapping::AvailableTimezone;

// That of the owner's region, for a model that isn't listed.
TimezoneMapping GetTimezoneMapping(const QString &modelNumber, const static_timezone_Data &timezoneResponse);
QString GetRobotTimezone(const QString &modelNumber,
                         const get_robots_systemSetting_Data_response &systemSettingResponse,
                         const static_timezone_Data &timezoneResponse);

// The first of the list, for a zone that isn't in it.
AvailableTimezone GetAvailableTimezone(const QString &timezone, const TimezoneMapping &timezoneMapping);
AvailableTimezone GetAvailableTimezone(const QString &modelNumber,
                                       const get_robots_systemSetting_Data_response &systemSettingResponse,
                                       const static_timezone_Data &timezoneResponse);

// A zone's name in the app's language.
QString GetCurrLocale(const AvailableTimezone &availableTimezone);
QString GetCurrLocale(const QString &timezone, const TimezoneMapping &timezoneMapping);
QString GetCurrLocale(const QString &timezone, const QString &modelNumber,
                      const static_timezone_Data &timezoneResponse);

// The whole hours of "UTC+5:30", without the minutes; nothing when they can't be read.
std::optional<int> ParseTimezoneOffsetFromUTC(QString timezoneOffsetFromUTC);

// Spawns the template `changeTimezoneItem` into `content` once for each of the model's zones.
QList<TimezoneRow *> CreateTimezoneList(const static_timezone_Data &timezoneResponse, const QString &modelNumber,
                                        const QString &changeTimezoneItem, QObject *content,
                                        const TimezoneRow::OnClick &onClick);
void SetTimezoneToUi(const QString &modelNumber, const static_timezone_Data &timezoneResponse, const QString &timezone,
                     QQuickItem *timezoneButtonText, const QList<TimezoneRow *> &timezoneItemList);

void SetToSystemSetting(put_robots_systemSetting_desired_Data &systemSetting, const QString &timezone);

} // namespace RobotTimezoneUtil
