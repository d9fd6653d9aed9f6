#pragma once

#include "security/service/patrol_helpers.h"

// What a day's report comes to in words.
namespace ReportLines {

struct Line {
    std::optional<eStringID> message;
    std::optional<double> time = {};
    std::optional<QString> personId = {}; // The words wait for this person's name.
};

QList<Line> detailOf(const std::optional<PatrolRecord::PatrolReport> &report, bool isToday);

// One line. With persons, it stands only if none of them is on the owner's list.
struct Summary {
    eStringID message;
    QStringList personIds = {};
};

Summary summaryOf(const PatrolRecord::PatrolReport &report);

} // namespace ReportLines
