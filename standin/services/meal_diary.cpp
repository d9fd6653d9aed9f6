/*
 * Turns a robot's eating habits and stored meals into feeding entries for a life-log. mealsOf
 * expands each habit over the span of days in "diary" and puts the stored meals after the result;
 * diaryEntry then words one such meal in the language of the call. The expansion draws no random
 * numbers and stores nothing, so asking again gives the same times.
 */
#include "standin/services/meal_diary.h"

#include <QDateTime>

namespace standin {

QList<Object> mealsOf(const Call &call)
{
    const Data diary = call.robot()["diary"];
    const auto dayOf = [&](const char *end) {
        return QDateTime::fromSecsSinceEpoch(qint64(diary[end].number())).date();
    };
    const List habits = diary["habits"].list();
    QList<Object> meals;
    // The day of "until" is itself left out, and equal days give no habit meals.
    for (QDate day = dayOf("from"), last = dayOf("until"); day < last; day = day.addDays(1)) {
        const qint64 number = day.toJulianDay();
        const qint64 midnight = day.startOfDay().toSecsSinceEpoch();
        for (const QJsonValue habit : habits) {
            // Counting by Julian day ties the rhythm to the calendar and not to "from", so moving
            // the span does not shift the days. "everyDays" must not be 0, since it divides.
            if (number % habit["everyDays"].toInt(1) != 0)
                continue;
            // No robot keeps to the minute.
            const qint64 time =
                midnight + QTime(0, 0).secsTo(QTime::fromString(habit["at"].toString())) + number * 437 % 1500;
            // Servings of one habit follow each other by 600 seconds: three from 08:00:00 fall at
            // 08:00:00, 08:10:00 and 08:20:00, before the day's shift of 0 to 1499 seconds.
            for (int again = 0; again < habit["times"].toInt(1); ++again)
                meals.append(merged(habit.toObject(), {{"eatenAt", time + again * 600}}));
        }
    }
    for (const QJsonValue meal : call.robot()["meals"].list())
        meals.append(meal.toObject());
    return meals;
}

Object diaryEntry(const Call &call, const Object &meal)
{
    const auto inWords = [&](const Data &text) {
        return inLanguage(text.value(), call["language"].toString()).toString();
    };
    const QString guestId = meal["with"].toString();
    const Data guest = call.data("neighbours")[guestId];
    // A name kept in the meal itself goes before the one looked up among the neighbours. If both
    // are empty, the meal counts as eaten alone, which decides the kind, the icons and the target
    // robots below.
    const QString guestName = meal["withGone"].toString(guest["name"].text());
    const bool isAlone = guestName.isEmpty();
    const QString kind = meal["kind"].toString(!isAlone ? "TOGETHER_FROM" : "USER_USE");
    const QString food = inWords(call.data("shop/items")[meal["itemId"].toString()]["name"]);
    const Object icon{{"kind", "FRIEND_PROFILE"},
                      {"imageId", guestId},
                      {"imageName", guest["bodyColor"].value().toString("WHITE")},
                      {"transitionId", guestId},
                      {"transitionName", guestName}};
    const Object details{{"userGivenMessageId", meal["userGivenMessageId"]},
                         {"feedOpt", meal["feedOpt"].isObject() ? toText(meal["feedOpt"]) : meal["feedOpt"]},
                         {"targetRobots", isAlone ? List() : List{guestName}},
                         {"itemName", food}};
    return {{"category", "FEEDING"},
            {"subCategory", kind},
            {"message", inWords(call.data("diaryTexts")[kind]).replace("[food]", food).replace("[friend]", guestName)},
            {"originalData", details},
            {"icons", isAlone ? List() : List{icon}},
            {"createdAt", meal["eatenAt"]},
            {"updatedAt", meal["eatenAt"]}};
}

} // namespace standin
