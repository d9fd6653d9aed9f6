#pragma once

#include "standin/host/cloud_data.h"

// How friendships begin and grow, and the dances that come of them.
namespace standin {

class Cloud;

// Of a home area; empty for none.
QString regionOf(Cloud &cloud, const QString &homeArea);

void beginFriendship(Cloud &cloud, const Data &robot, const QString &neighbour);
// Counts a meal that has been eaten, which makes a friend of a guest and teaches a step of its region's dance.
void shareMeal(Cloud &cloud, const Data &robot, const QString &guest);
// The friend service's error code when that guest can't come now; otherwise empty.
QString refusalOfInvitation(Cloud &cloud, const Data &robot, const QString &guest);

void learnDanceStep(Cloud &cloud, const Data &robot, const QString &homeArea);
// From its first step on, a dance is a content of the robot, until its owner has it forget that.
void putDancesAmongTricks(Cloud &cloud, const Data &robot);
// For a profile; null without one.
QJsonValue latestDance(Cloud &cloud, const Data &robot);
// The dances that have grown since then, region by region. A robot's "danceProgress", if it has one, stands in for
// them.
List danceProgress(Cloud &cloud, const Data &robot, double afterUpdatedAt);

// The text of the QR code that a neighbour's owner would show.
QString friendCodeOf(const Data &neighbour);

} // namespace standin
