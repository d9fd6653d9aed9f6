/*
 * Plays a meal from the filled dish to the eaten one. The dish goes from VACANT to OCCUPIED,
 * TARGETED and LICKED, then back to VACANT, and setDishStatus makes each change known in the
 * record and to subscribers. goToDish plans the whole run beforehand as steps, and finishMeal
 * books the meal just before the dish is cleared.
 */
#include "standin/cloud.h"
#include "standin/host/graphql_service.h"
#include "standin/services/friendships.h"

namespace standin {
namespace {

// These count steps of play(), each of which takes one robotDelay.
constexpr int stepsToNotice = 3;
constexpr int stepsToWalk = 4;
constexpr int stepsToEat = 10;
constexpr int stepsToLickTheBowl = 5;
constexpr int stepsToGiveUp = 8;

} // namespace

Object ScriptedRobot::dish() const
{
    const QString status = data("dish/status").value().toString("VACANT");
    const double updatedAt = data("updatedAt/dish").number();
    const Object always{
        {"response", Object{{"result", "SUCCESS"}, {"retry", false}, {"responsedAt", updatedAt}}},
        {"cdid", m_cdid},
        {"dishNum", 0},
        {"dishType", "DishTypeAny"},
        {"searchRange", "RangeNarrow"},
        {"status", status},
        {"canPutFeed", status == "VACANT"},
        {"canCancelFeed", status == "OCCUPIED"},
        {"canPrepareEating", status == "OCCUPIED"},
        {"canStartEating", status == "TARGETED"},
        {"canFinishEating", status == "LICKED"},
        {"secArEating", status == "LICKED" ? qRound(stepsToEat * m_cloud->switches.robotDelay) : -1},
        {"updatedAt", updatedAt},
        {"stomachData", Object{{"numDigestion", 0}, {"numLimit", 10}}},
    };
    const Object future{{"futureAt", data("dish/givesUpAt").value()}, {"futureStatus", "OCCUPIED"}};
    return merged(merged(always, status == "TARGETED" ? future : Object()), data("dish/food").object());
}

bool ScriptedRobot::putFood(const Object &food) const
{
    // An empty dish has no record at all, so a record means that food is already there.
    if (data("dish").exists())
        return false;
    // Has to come before the status, as setDishStatus publishes the dish together with its food.
    data("dish/food").set(merged(food, {{"createdAt", m_cloud->clock().now()}}));
    setDishStatus("OCCUPIED");
    return true;
}

bool ScriptedRobot::takeFoodBack(const QString &purchaseId) const
{
    // Once the robot has targeted the dish, the food can't be taken back.
    if (data("dish/status").text() != "OCCUPIED" || data("dish/food/purchaseId").text() != purchaseId)
        return false;
    setDishStatus("VACANT");
    return true;
}

// How it goes is up to the robot's "tableManners": none, "findsNothing", "givesUp" or "neverFinishes".
// Told twice, the run that comes second ends at the first status that it finds already changed.
void ScriptedRobot::goToDish(const Object &) const
{
    const QString manners = data("tableManners").text();
    if (manners == "findsNothing")
        return;
    const QString purchaseId = data("dish/food/purchaseId").text();
    QList<Step> steps;
    // Adds count steps: all but the last only check that nothing has changed, and the last one
    // moves the dish on. With a count of 3, two steps wait and the third changes the status.
    const auto spend = [&](int count, const QString &from, const QString &to) {
        const auto isUnchanged = [=](const ScriptedRobot &robot) {
            // The purchase is compared too, so a dish that was emptied and filled anew doesn't
            // continue the old run.
            return robot.data("dish/status").text() == from && robot.data("dish/food/purchaseId").text() == purchaseId;
        };
        steps += QList<Step>(count - 1, isUnchanged);
        steps.append([=](const ScriptedRobot &robot) {
            if (!isUnchanged(robot) || robot.isStubborn())
                return false;
            // The food has to be booked first, because VACANT removes the record that holds it.
            if (to == "VACANT")
                robot.finishMeal();
            robot.setDishStatus(to);
            return true;
        });
    };
    spend(stepsToNotice, "OCCUPIED", "TARGETED");
    if (manners == "givesUp") {
        // The extra step lets the announced "futureAt" pass first: with a delay of 2 it lies 16
        // seconds after TARGETED, and the change follows at 18.
        spend(stepsToGiveUp + 1, "TARGETED", "OCCUPIED");
    } else {
        spend(stepsToWalk, "TARGETED", "LICKED");
        if (manners != "neverFinishes")
            spend(stepsToEat + stepsToLickTheBowl, "LICKED", "VACANT");
    }
    play(steps);
}

void ScriptedRobot::setDishStatus(const QString &status) const
{
    if (status == "VACANT")
        data("dish").remove();
    else
        data("dish/status").set(status);
    if (status == "TARGETED")
        data("dish/givesUpAt").set(m_cloud->clock().now() + stepsToGiveUp * m_cloud->switches.robotDelay);
    report("dish");
    publish(*m_cloud, "updatedDishData", m_cdid, dish());
}

void ScriptedRobot::finishMeal() const
{
    const Data food = data("dish/food");
    const auto use = m_cloud->data("owner/uses").find("purchaseId", food["purchaseId"].value());
    Object meal{{"itemId", food["itemTypeId"].value()}, {"eatenAt", m_cloud->clock().now()}};
    if (use) {
        meal.insert("with", use->at("together/targets/0/cdid").value());
        meal.insert("userGivenMessageId", use->at("itemOpt/userGivenMessageId").value());
        meal.insert("feedOpt", use->at("feedOpt").value());
        meal.insert("feedMethodType", use->at("feedMethodType").value());
        // QJsonObject leaves out a key whose inserted value is undefined, which is how a meal
        // without a friend is told apart here.
        if (meal.contains("with")) {
            shareMeal(*m_cloud, m_data, meal.value("with").toString());
            const double until = m_cloud->clock().now() + data("friendEatsOnSeconds").number();
            m_cloud->data("owner/friendsPortion")
                .set(merged(use->object(), {{"cdid", meal.value("with")}, {"until", until}}));
        }
        use->remove();
    }
    // A shared meal earns stamp 2, one eaten alone stamp 1, even if no matching use was found.
    m_cloud->data("owner/newStamps").append(meal.contains("with") ? 2 : 1);
    data("meals").append(meal);
}

} // namespace standin
