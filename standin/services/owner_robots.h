#pragma once

#include "standin/host/cloud_route.h"

namespace standin {

// What the REST gateway and the friend service share about the owner's robots.

// {cdid, cuid, role, systemStatus, bodyColor}
Object ownedRobot(Cloud &cloud, const QString &cdid);
List ownedRobots(Cloud &cloud);

struct Registration {
    int status = 200; // 400 for an unknown key, 409 for a robot that has an owner
    QString cdid;
};
Registration registerRobot(Cloud &cloud, QString productKey);

// The robots of a new owner, and those fresh from the box, are of his country: "JP" or "US".
void settleIn(Cloud &cloud, const QString &country);

// The robot that lives with a new owner in Japan has learned his language.
void speakJapaneseAtHome(Cloud &cloud);

} // namespace standin
