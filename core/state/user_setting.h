#pragma once

#include "core/time/date_utility.h"

// The owner's own settings, as the server holds them.
struct UserSetting {
    QString name = "";
    QString dateOfBirth = "";               // yyyy/MM/dd
    std::optional<bool> notificationEnable; // Absent until the server has said.
    QString locale = "";

    std::optional<QDateTime> GetBirthDay() const { return Util::DateUtility::OwnerDateOfBirthToDateTime(dateOfBirth); }
};
