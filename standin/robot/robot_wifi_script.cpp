/*
 * Plays how the robot joins, leaves and forgets Wi-Fi networks. connectTo and startWps decide how
 * an attempt will go, and join reports its states one by one before it ends in settleOn or
 * giveUpJoining. The "joining" record names the current attempt, so at most one goes on at a time.
 */
#include "standin/cloud.h"

namespace standin {

void ScriptedRobot::scan(const Object &) const
{
    later([](const ScriptedRobot &robot) { robot.report("scan"); });
}

std::optional<Data> ScriptedRobot::networkThatAdmits(const Object &credentials) const
{
    const auto inRange = data("networks").find("ssid", credentials["ssid"]);
    // An inactive network admits nobody. With "tp" set to "known" the robot relies on having
    // joined before and the password isn't compared; otherwise it has to match exactly.
    const bool admits = inRange && !(*inRange)["inactive"].flag()
                        && (credentials["tp"] == "known" ? (*inRange)["known"].flag()
                                                         : credentials["psk"].toString() == (*inRange)["psk"].text());
    return admits ? inRange : std::nullopt;
}

void ScriptedRobot::connectTo(const Object &network) const
{
    const QString ssid = network["ssid"].toString();
    const bool succeeds = networkThatAdmits(network).has_value();
    // A failing attempt gets no further than the L2 state.
    join(ssid, succeeds, succeeds ? QStringList{"startL2setup", "startL3setup"} : QStringList{"startL2setup"});
}

void ScriptedRobot::startWps(const Object &) const
{
    const auto router = data("networks").find("wps", true);
    if (router)
        join((*router)["ssid"].text(), true, {"startWPS", "startL2setup", "startL3setup"});
    else
        join({}, false, {"startWPS"});
}

void ScriptedRobot::cancelWps(const Object &) const
{
    // Without this check, a late cancel would cut a connection that already stands.
    if (!data("joining").exists())
        return;
    // Removed at once and not in the step below, so the attempt can't succeed in the meantime.
    data("joining").remove();
    later([](const ScriptedRobot &robot) { robot.leaveWifi(); });
}

void ScriptedRobot::forget(const Object &network) const
{
    later([ssid = network["ssid"].toString()](const ScriptedRobot &robot) {
        const auto stored = robot.isStubborn() ? std::nullopt : robot.data("networks").find("ssid", ssid);
        // An inactive network disappears from the list, while one in range stays and only loses
        // its "known" mark.
        if (stored && (*stored)["inactive"].flag())
            stored->remove();
        else if (stored)
            (*stored)["known"].set(false);
        robot.report("scan");
        // Only the network in use takes the connection with it.
        if (stored && robot.data("status/wifiNetwork/ssid").text() == ssid)
            robot.leaveWifi();
    });
}

void ScriptedRobot::join(const QString &ssid, bool succeeds, const QStringList &states) const
{
    // A newer attempt or a cancel takes the mark away, which ends this one.
    const QString attempt = m_cloud->newId("attempt");
    data("joining").set(attempt);

    QList<Step> steps;
    for (const QString &state : states) {
        steps.append([=](const ScriptedRobot &robot) {
            // Checked in each step, as the mark may change between two of them.
            if (robot.data("joining").text() != attempt)
                return false;
            robot.reportStatus({{"wifiNetwork", Object{{"status", state}, {"ssid", ssid}, {"ip", ""}}}});
            return true;
        });
    }
    steps.append([=](const ScriptedRobot &robot) {
        if (robot.data("joining").text() != attempt)
            return false;
        // The attempt is over either way, so a cancel from now on finds nothing to stop.
        robot.data("joining").remove();
        const auto network = robot.data("networks").find("ssid", ssid);
        // The network may have been removed since the attempt began, so it is looked up again.
        if (!succeeds || !network || robot.isStubborn()) {
            robot.giveUpJoining();
            return false;
        }
        robot.settleOn(*network);
        return true;
    });
    play(steps);
}

void ScriptedRobot::settleOn(const Data &network) const
{
    // Set before the scan is reported, so the list already shows it as known.
    network["known"].set(true);
    report("scan");
    const Object link{{"status", "Connected"}, {"ssid", network["ssid"].text()}, {"ip", "192.168.1.23"}};
    reportStatus({{"activeNetwork", "Wi-Fi"}, {"wifiNetwork", link}});
}

void ScriptedRobot::giveUpJoining() const
{
    // "fallBack" returns to a known network, "silent" leaves the last joining state standing, and
    // all else ends on LTE, as does "fallBack" when no network is known.
    const QString habit = data("afterFailedJoin").text();
    const auto stored = data("networks").find("known", true);
    if (habit == "fallBack" && stored)
        settleOn(*stored);
    else if (habit != "silent")
        leaveWifi();
}

void ScriptedRobot::leaveWifi() const
{
    // The "online" flag isn't touched, so the robot goes on answering over LTE.
    reportStatus(
        {{"activeNetwork", "LTE"}, {"wifiNetwork", Object{{"status", "Disconnected"}, {"ssid", ""}, {"ip", ""}}}});
}

} // namespace standin
