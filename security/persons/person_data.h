#pragma once

#include "security/service/patrol_helpers.h"
#include "ui/editors/birthday_edit_popup.h"

// A person as the owner edits them. The name is also its pronunciation, and of the birthday only month and day count.
struct PersonData {
    using BirthDayData = quor_birthday_edit_popup::BirthDayData;

    PersonData();
    // A birthday that can't be read counts as not set.
    explicit PersonData(const PatrolRecord::Person &person);

    bool IsAvailable() const { return !name.isEmpty(); }
    bool IsEqualParam(const PersonData &other) const;
    // What differs between these two.
    void takeChanges(const PersonData &before, const PersonData &after);
    PatrolRecord::PersonInput toInput() const;

    QString id, name;
    BirthDayData dateOfBirth;
    bool birthdayNoSet = false;
    QString registrationType;
};
