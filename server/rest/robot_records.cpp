/*
 * Refuses gateway answers that lack their main member, fills in the firmware default and turns the
 * settings read into settings to write.
 */
#include "server/rest/robot_records.h"

#include "server/rest/read_with.h"

std::optional<get_robots_systemSetting_Data_response>
get_robots_systemSetting_Data_response::fromAnswer(const QByteArray &answer)
{
    return readWith<get_robots_systemSetting_Data_response>("systemSetting", answer);
}

std::optional<RobotBackupBioInfo> RobotBackupBioInfo::fromAnswer(const QByteArray &answer)
{
    return readWith<RobotBackupBioInfo>("enableBackupBioInfo", answer);
}

void get_robots_systemSetting_Data_response::AdjustNullWithDefault()
{
    // A missing group and a missing flag both end as false; a reported true is kept.
    const auto reported = systemSetting.firmware.value_or(SystemSettingGroups::Firmware());
    systemSetting.firmware = SystemSettingGroups::Firmware{reported.autoUpdateEnabled.value_or(false)};
}

put_robots_systemSetting_desired_Data
put_robots_systemSetting_desired_Data::FromGetData(const get_robots_systemSetting_Data_response::SystemSetting &from)
{
    // The first part copies the shared groups as the base. The camera is passed separately because
    // its type differs: ReportedCamera is cut down to Camera.
    return {{from, from.camera}};
}
