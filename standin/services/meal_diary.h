#pragma once

#include "standin/host/cloud_route.h"

namespace standin {

// All that the call's robot has had, the oldest first: what its "diary/habits" come to, and then its "meals".
// Each has its "eatenAt".
QList<Object> mealsOf(const Call &call);

// A meal as the life-log words it.
Object diaryEntry(const Call &call, const Object &meal);

} // namespace standin
