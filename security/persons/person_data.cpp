/*
 * Turns a person's record into what the owner edits and back, and compares and merges such edits.
 * The date is the owner's default until a readable birthday replaces its month and day.
 */
#include "security/persons/person_data.h"

#include "core/time/date_utility.h"

using namespace Util::DateUtility;

PersonData::PersonData()
    : dateOfBirth{GetOwnerDefaultDateOfBirthYear(), GetOwnerDefaultDateOfBirthMonth(), GetOwnerDefaultDateOfBirthDay()}
{}

PersonData::PersonData(const PatrolRecord::Person &person) : PersonData()
{
    id = person.id;
    name = person.name;
    registrationType = person.registrationType;
    // The record's birthday has no year, so the default year goes in front to make a whole date
    // for the parser.
    const auto birthday =
        Patrol::IsDateOfBirthNoSet(person)
            ? std::nullopt
            : DateOfBirthToDateTimeYYYYMMDD(QString::number(dateOfBirth.year) + '/' + person.dateOfBirth);
    birthdayNoSet = !birthday;
    if (birthday)
        dateOfBirth = {dateOfBirth.year, birthday->date().month(), birthday->date().day()};
}

bool PersonData::IsEqualParam(const PersonData &other) const
{
    // With no birthday on either side, the dates left in the fields don't count.
    return name == other.name && birthdayNoSet == other.birthdayNoSet
           && (birthdayNoSet ? registrationType == other.registrationType : dateOfBirth == other.dateOfBirth);
}

void PersonData::takeChanges(const PersonData &before, const PersonData &after)
{
    if (after.name != before.name)
        name = after.name;
    // Flag and date move together, or they could contradict each other. If neither was edited, a
    // birthday changed elsewhere stays.
    if (after.birthdayNoSet != before.birthdayNoSet || after.dateOfBirth != before.dateOfBirth) {
        birthdayNoSet = after.birthdayNoSet;
        dateOfBirth = after.dateOfBirth;
    }
    if (after.registrationType != before.registrationType)
        registrationType = after.registrationType;
}

PatrolRecord::PersonInput PersonData::toInput() const
{
    return {name, name, birthdayNoSet ? Patrol::PERSON_DATE_OF_BIRTH_NO_SET : dateOfBirth.ToMMDDForApi(),
            registrationType};
}
