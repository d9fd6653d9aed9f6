#pragma once

#include "core/json/json_record.h"

#include <QDateTime>

// What day it is for the room and its events, and whether that is the robot's birthday.
namespace LimitedTimeEvent::LimitedTimeEventUtility {

// The screens on which a robot's birthday has been shown for certain, once for each age.
struct ForceMivoBirthdayScenesAge {
    struct Data {
        QString cdid;
        QString sceneId;
        int age = 0;
        JSON_RECORD(cdid, sceneId, age)
    };

    QList<Data> data;
    JSON_RECORD(data)
};

QDateTime GetLocalDateTime();
// The latest time that was ever passed here, in local time: setting the phone's clock back reopens nothing.
// It is kept across runs, under the key.
QDateTime UpdateLatestAccessTime(const QDateTime &now, const QString &key = "LimitedTimeEventLastAccessTime");

// The current robot's age on its birthday and the two days after it; none on other days.
std::optional<int> IsMivoBirthday();
bool IsMivoBirthdayForce(const QString &cdid, const QString &sceneId, int age);
void SaveMivoBirthdayForce(const QString &cdid, const QString &sceneId, int age);
std::optional<ForceMivoBirthdayScenesAge> LoadMivoBirthdayForce();

} // namespace LimitedTimeEvent::LimitedTimeEventUtility
