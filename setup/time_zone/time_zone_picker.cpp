/*
 * Fills the list of time zones and keeps the picked zone, the button's caption and the rows' marks
 * in step, since both the first fill and a tap on a row go through SetTimezoneToUi.
 */
#include "setup/time_zone/time_zone_picker.h"

void quor_1059_change_timezone_item::Setup(const QString &timezone, const QString &locale, const QString &offset,
                                           TimezoneRow::OnClick onClick)
{
    m_timezone = timezone;
    m_onClick = std::move(onClick);
    this->locale = locale;
    this->offset = offset;
    check = false;
}

void TimeZonePicker::fill(const static_timezone_Data &zones, const QString &modelNumber,
                          const get_robots_systemSetting_Data_response &setting)
{
    m_zones = zones;
    m_modelNumber = modelNumber;
    m_rows = RobotTimezoneUtil::CreateTimezoneList(zones, modelNumber, "TimeZoneRow", content, [this](QString zone) {
        SetTimezoneToUi(zone);
        sheet->close();
    });
    // Comes last, because SetTimezoneToUi reads m_zones, m_modelNumber and m_rows.
    SetTimezoneToUi(RobotTimezoneUtil::GetRobotTimezone(modelNumber, setting, zones));
}

void TimeZonePicker::SetTimezoneToUi(const QString &zone)
{
    selectedTimezone = zone;
    RobotTimezoneUtil::SetTimezoneToUi(m_modelNumber, *m_zones, zone, timezoneButtonText, m_rows);
}

#include "moc_time_zone_picker.cpp"
