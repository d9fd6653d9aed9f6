/*
 * Lists, claims and localises the owner's robots. Everything turns on the "owned" flag in the
 * cloud's "robots": registerRobot sets it, ownedRobots selects by it, and settleIn passes over a
 * robot that is set up but not owned.
 */
#include "standin/services/owner_robots.h"

#include "standin/cloud.h"

namespace standin {

Object ownedRobot(Cloud &cloud, const QString &cdid)
{
    const ScriptedRobot robot = cloud.robot(cdid);
    return {{"cdid", cdid},
            {"cuid", Cloud::ownerId},
            {"role", "owner"},
            {"systemStatus", robot.systemStatus()},
            {"bodyColor", robot.data("bodyColor").text()}};
}

List ownedRobots(Cloud &cloud)
{
    List robots;
    for (const Data &robot : cloud.data("robots").children()) {
        if (robot["owned"].flag())
            robots.append(ownedRobot(cloud, robot.key()));
    }
    return robots;
}

Registration registerRobot(Cloud &cloud, QString productKey)
{
    // Hyphens and case don't matter in what is typed: "ab-12" looks for "AB12". Stored keys must
    // therefore be in capitals without hyphens.
    const auto robot = cloud.data("robots").find("productKey", productKey.remove('-').toUpper());
    if (!robot)
        return {400, {}};
    // A barred robot answers 403 even if it is owned as well, since this test comes first.
    if ((*robot)["barred"].flag())
        return {403, {}};
    if ((*robot)["owned"].flag())
        return {409, {}};
    (*robot)["owned"].set(true);
    return {200, robot->key()};
}

void settleIn(Cloud &cloud, const QString &country)
{
    const Data there = cloud.data("countries")[country];
    cloud.data("factoryState").merge(there["robot"].object());
    for (const Data &robot : cloud.data("robots").children()) {
        if (!robot["owned"].flag() && robot.at("status/userSetupCompleted").flag())
            continue; // It has lived elsewhere.
        robot.merge(there["robot"].object());
        // Only a robot that already has a home area gets the country's; none is created.
        if (const Data homeArea = robot.at("profile/homeArea"); homeArea.exists())
            homeArea.set(there["homeArea"].value());
    }
}

void speakJapaneseAtHome(Cloud &cloud)
{
    for (const Data &robot : cloud.data("robots").children())
        robot.at("setting/general").merge(robot["inJapan"].object());
}

} // namespace standin
