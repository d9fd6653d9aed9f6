/*
 * Plays the robot's side of a meal. Food goes into the dish, and a script of steps leads its
 * status from OCCUPIED through TARGETED and LICKED back to VACANT, where the meal is recorded.
 * Each change of status is reported and published. The stored status and purchase id tie it
 * together: a script goes on just while both are what it expects.
 */
#include "cloud/cloud.h"
#include "cloud/host/graphql_service.h"

namespace standin {
namespace {

constexpr int stepsToNotice = 3;
constexpr int stepsToWalk = 4;
constexpr int stepsToEat = 10;

} // namespace

Object ScriptedRobot::dish() const
{
    const QString status = data("dish/status").value().toString("VACANT");
    const double updatedAt = data("updatedAt/dish").number();
    // The permissions follow from the status, so they can't contradict it; while TARGETED, food
    // can be neither put nor cancelled. The eating time is given in LICKED alone: a robotDelay of
    // 0.5 gives 5, other statuses -1.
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
    return merged(always, data("dish/food").object());
}

bool ScriptedRobot::putFood(const Object &food) const
{
    if (data("dish").exists())
        return false;
    // The food is stored first, because the status change publishes the dish with it and goToDish
    // reads its purchase id.
    data("dish/food").set(merged(food, {{"createdAt", m_cloud->clock().now()}}));
    setDishStatus("OCCUPIED");
    goToDish({});
    return true;
}

// Works until the robot has noticed the food. Emptying the dish also ends the running script,
// whose next step finds the status changed.
bool ScriptedRobot::takeFoodBack(const QString &purchaseId) const
{
    if (data("dish/status").text() != "OCCUPIED" || data("dish/food/purchaseId").text() != purchaseId)
        return false;
    setDishStatus("VACANT");
    return true;
}

// The app also tells the robot that there is food, so two of these may run: the one that comes second ends at the
// first status that it finds already changed.
void ScriptedRobot::goToDish(const Object &) const
{
    // Remembered from the start, so that an old script doesn't carry on with a newer food that
    // happens to have the same status.
    const QString purchaseId = data("dish/food/purchaseId").text();
    QList<Step> steps;
    // Spends count steps in one status: for 3, two that merely check and a third that makes the
    // change. The steps run later and so hold copies of their values.
    const auto spend = [&](int count, const QString &from, const QString &to) {
        const auto isUnchanged = [=](const ScriptedRobot &robot) {
            return robot.data("dish/status").text() == from && robot.data("dish/food/purchaseId").text() == purchaseId;
        };
        steps += QList<Step>(count - 1, isUnchanged);
        steps.append([=](const ScriptedRobot &robot) {
            if (!isUnchanged(robot) || robot.isStubborn())
                return false;
            // The meal is recorded before the status is set, since VACANT removes the dish and the
            // food with it.
            if (to == "VACANT")
                robot.finishMeal();
            robot.setDishStatus(to);
            return true;
        });
    };
    spend(stepsToNotice, "OCCUPIED", "TARGETED");
    spend(stepsToWalk, "TARGETED", "LICKED");
    spend(stepsToEat, "LICKED", "VACANT");
    play(steps);
}

void ScriptedRobot::setDishStatus(const QString &status) const
{
    // An empty dish is stored as no dish at all, which is what putFood looks for; dish() then
    // reads it as VACANT.
    if (status == "VACANT")
        data("dish").remove();
    else
        data("dish/status").set(status);
    report("dish");
    publish(*m_cloud, "updatedDishData", m_cdid, dish());
}

void ScriptedRobot::finishMeal() const
{
    const Data food = data("dish/food");
    const auto use = m_cloud->data("owner/uses").find("purchaseId", food["purchaseId"].value());
    Object meal{{"itemId", food["itemTypeId"].value()}, {"eatenAt", m_cloud->clock().now()}};
    // Food without a recorded use still becomes a meal, just without company or message. The use
    // is removed after its values have been copied.
    if (use) {
        meal.insert("with", use->at("together/targets/0/cdid").value());
        meal.insert("userGivenMessageId", use->at("itemOpt/userGivenMessageId").value());
        use->remove();
    }
    data("meals").append(meal);
}

} // namespace standin
