/*
 * Plays the robot's side of Wi-Fi: scanning, connecting, WPS and forgetting. Both ways of
 * connecting end in join, which reports the states step by step and then succeeds or falls back to
 * LTE. The "joining" mark holds the current attempt's id, and a script stops once the mark is no
 * longer its own.
 */
#include "cloud/cloud.h"

namespace standin {

void ScriptedRobot::scan(const Object &) const
{
    later([](const ScriptedRobot &robot) { robot.report("scan"); });
}

void ScriptedRobot::connectTo(const Object &network) const
{
    const QString ssid = network["ssid"].toString();
    const auto inRange = data("networks").find("ssid", ssid);
    // A network joins if it is in range and active and is either already known, for a "known"
    // request, or given the matching key.
    const bool succeeds = inRange && !(*inRange)["inactive"].flag()
                          && (network["tp"] == "known" ? (*inRange)["known"].flag()
                                                       : network["psk"].toString() == (*inRange)["psk"].text());
    // A failing attempt stops after the first state, and join then leaves Wi-Fi.
    join(ssid, succeeds, succeeds ? QStringList{"startL2setup", "startL3setup"} : QStringList{"startL2setup"});
}

void ScriptedRobot::startWps(const Object &) const
{
    const auto router = data("networks").find("wps", true);
    // Without a router that offers WPS, the attempt still shows its first state before it fails.
    if (router)
        join((*router)["ssid"].text(), true, {"startWPS", "startL2setup", "startL3setup"});
    else
        join({}, false, {"startWPS"});
}

void ScriptedRobot::cancelWps(const Object &) const
{
    if (!data("joining").exists())
        return;
    // Taking the mark away ends the running script silently, so the disconnected status is
    // reported separately.
    data("joining").remove();
    later([](const ScriptedRobot &robot) { robot.leaveWifi(); });
}

void ScriptedRobot::forget(const Object &network) const
{
    later([ssid = network["ssid"].toString()](const ScriptedRobot &robot) {
        // A stubborn robot forgets nothing, but the scan is still reported.
        const auto stored = robot.isStubborn() ? std::nullopt : robot.data("networks").find("ssid", ssid);
        // An inactive network is dropped from the list, while an active one stays in sight and
        // merely loses its known flag.
        if (stored && (*stored)["inactive"].flag())
            stored->remove();
        else if (stored)
            (*stored)["known"].set(false);
        robot.report("scan");
        // The optional keeps its value even after the removal above, so the robot leaves a removed
        // network as well.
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
            if (robot.data("joining").text() != attempt)
                return false;
            robot.reportStatus({{"wifiNetwork", Object{{"status", state}, {"ssid", ssid}, {"ip", ""}}}});
            return true;
        });
    }
    steps.append([=](const ScriptedRobot &robot) {
        if (robot.data("joining").text() != attempt)
            return false;
        // The attempt is over whatever comes next, so a later cancel finds nothing to do.
        robot.data("joining").remove();
        // Looked up again, because the list may have changed while the steps ran; a network that
        // has gone makes the attempt fail.
        const auto network = robot.data("networks").find("ssid", ssid);
        if (!succeeds || !network || robot.isStubborn()) {
            robot.leaveWifi();
            return false;
        }
        (*network)["known"].set(true);
        robot.report("scan");
        robot.reportStatus(
            {{"activeNetwork", "Wi-Fi"}, {"wifiNetwork", Object{{"status", "Connected"}, {"ip", "192.168.1.23"}}}});
        return true;
    });
    play(steps);
}

void ScriptedRobot::leaveWifi() const
{
    // Clears the name too, so that forgetting the same network later doesn't disconnect again.
    reportStatus(
        {{"activeNetwork", "LTE"}, {"wifiNetwork", Object{{"status", "Disconnected"}, {"ssid", ""}, {"ip", ""}}}});
}

} // namespace standin
