#pragma once

#include "friends/panels/choice_sheet.h"
#include "server/graphql/friend_records.h"

// What the owner looks for in a new friend. An empty member is not specified.
struct SearchCriteria {
    QString gender = "", birthMonth = "", name = "", region = "";

    static QList<Choice> genders();
    static QList<Choice> birthMonths();
    static QList<Choice> regions();

    // They are kept across runs. A region that the service no longer knows is dropped.
    static SearchCriteria load();
    void SaveCondition() const;

    bool isEmpty() const { return (gender + birthMonth + name + region).isEmpty(); }
    AppSync::Friend::CandidateRobotFriendsCriteriaInput forRequest() const;
    // By the members' names.
    QVariantMap labels() const;
    // A line for each that is specified.
    QString summary() const;
};
