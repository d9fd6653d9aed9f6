/*
 * Lets the robot act on a QR code: its "wifiSetting" order either forgets the known networks or
 * brings the robot online.
 */
#include "engine/qr/qr_code.h"
#include "standin/cloud.h"

#include <QCryptographicHash>

namespace standin {

// True means only that an order was read; whether it succeeds shows after the robot's delay.
bool ScriptedRobot::see(const QImage &picture) const
{
    const Object order = fromText(QrCode::read(picture).toUtf8())["wifiSetting"].toObject();
    if (order.isEmpty())
        return false;
    // Its camera needs no network, so this isn't played like a message.
    m_cloud->clock().after(m_cloud->switches.robotDelay, [robot = *this, order] {
        if (order.contains("removeAll"))
            return robot.forgetAll(order["removeAll"]["key"].toString());
        const auto network =
            order.contains("startWPS") ? robot.data("networks").find("wps", true) : robot.networkThatAdmits(order);
        if (network)
            robot.comeOnline(*network);
    });
    return true;
}

void ScriptedRobot::forgetAll(const QString &key) const
{
    const QByteArray serialNumber = data("status/serialNumber").text().toUtf8();
    // The key has to be the SHA-256 of the serial number in hex; with another key nothing changes.
    if (key != QCryptographicHash::hash(serialNumber, QCryptographicHash::Sha256).toHex())
        return;
    List inRange;
    // Inactive networks drop out of the list; the others stay as unknown ones.
    for (const Data &network : data("networks").children()) {
        if (!network["inactive"].flag())
            inRange.append(merged(network.object(), {{"known", false}}));
    }
    data("networks").set(inRange);
    later([](const ScriptedRobot &robot) {
        robot.report("scan");
        robot.leaveWifi();
    });
}

void ScriptedRobot::comeOnline(const Data &network) const
{
    // play() drops a run whose step comes due while this flag is false.
    data("online").set(true);
    settleOn(network);
    report("setting");
    report("shadow");
    // The owner may press Next only now, and the app then waits for a newer status.
    for (int seconds = 3; seconds <= 60; seconds += 3) {
        // Each report asks again, so a robot that has gone offline by then stays quiet.
        m_cloud->clock().after(seconds, [robot = *this] {
            if (robot.data("online").flag())
                robot.report("status");
        });
    }
}

} // namespace standin
