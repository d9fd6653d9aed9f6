#pragma once

#include "core/json/json_record.h"

#include <QDateTime>

// Up to when the owner has been told of each robot's meals with friends. It outlives a sign-out.
struct CheckFriendDate {
    struct Robot {
        QString cdid, time;
        JSON_RECORD(cdid, time)
    };

    QList<Robot> robots;
    JSON_RECORD(robots)
};

// `time` is a time stamp of the friend service; the next check begins a second later. False when it can't be read.
bool SaveCheckFriendDate(const QString &cdid, const QString &time);
std::optional<CheckFriendDate> LoadCheckFriendDate();
// The beginning of 1970 for a robot that has none.
QDateTime LoadCheckFriendDateTime(const QString &cdid);
