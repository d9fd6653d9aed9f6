#pragma once

#include "server/queue/api_proc.h"

// Putting a content on the current robot and taking it off: the app leaves a wish, and watches the robot's list.
namespace DesiredContents {

// These go through the processor, which tells the owner of a failure. True when the server took the wish.
Task<bool> PostUsersRobotsDesiredContents(QString cmid);
Task<bool> DeleteUsersRobotsDesiredContents(QString cmid);
// Gives a content that the owner has bought to this robot.
Task<bool> assignPurchase(QString cmid);

struct Wait {
    bool isOver = false; // Or the limit came first.
    ApiProc failed;      // The last read, if it failed.
};
// Lets the cache read once a second, whatever comes of it, until `isOver`.
Task<Wait> pollContentList(double limit, std::function<bool()> isOver);

// The form that the servers have always got: {"key": "text","key": "text"}
QString bodyOf(const QList<std::pair<QString, QString>> &members);

} // namespace DesiredContents
