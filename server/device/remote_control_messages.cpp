/*
 * Fills in the attributes of the messages that steer a robot. Patrol start and stop have a path of
 * their own, while the others pass through PatrolNodeMessage, which puts a node's name and its
 * parameters under one common path. Only patrol start and stop and the walk to a marker are marked
 * as repeatable, since a second step, turn or bark would be one too many.
 */
#include "server/device/remote_control_messages.h"

namespace {

Json::Object walk(int speed, double distance, const QString &obstacleType)
{
    Json::Object params{{"walk_speed", speed}, {"walk_distance", distance}};
    // Without an obstacle type the key is absent, as in the sideways steps, whose parameters are
    // only speed and distance.
    if (!obstacleType.isEmpty())
        params.set("obst_type", obstacleType);
    return params;
}

} // namespace

quorAPIRequest_DevicesMessagePatrolExecute::quorAPIRequest_DevicesMessagePatrolExecute(const QString &cdid,
                                                                                       const QString &action,
                                                                                       int timeout)
    : quorAPIRequest_DevicesMessageBase(cdid, "/zr/system/patrol_on_demand/execute",
                                        {{"action", action}, {"timeout", timeout}})
{
    // Told to start or to stop, a robot may hear it again: unlike steps, these orders do not add
    // up.
    m_form.mayComeTwice();
}

// The parameters go in as an object and not as text, so they share the one layer of escaping that
// the attributes get in the body.
PatrolNodeMessage::PatrolNodeMessage(const QString &cdid, const QString &node, const Json::Object &params)
    : quorAPIRequest_DevicesMessageBase(cdid, "/zr/system/patrol_on_demand/request",
                                        {{"node_name", node}, {"params", params}})
{}

quorAPIRequest_DevicesMessageMoveToMarker::quorAPIRequest_DevicesMessageMoveToMarker(const QString &cdid,
                                                                                     const QString &mapId, double x,
                                                                                     double y)
    : PatrolNodeMessage(cdid, "Explore",
                        {{"duration", 600}, {"map_id", mapId}, {"mode", "head_for"}, {"dest_x", x}, {"dest_y", y}})
{
    // The target is a point on the map, so the same order again leads to the same place. A step of
    // 0.3, in contrast, would become 0.6.
    m_form.mayComeTwice();
}

// The last two values are sent as the numbers they are, not as true and false.
quorAPIRequest_DevicesMessagePatrolRequestMotion::quorAPIRequest_DevicesMessagePatrolRequestMotion(
    const QString &cdid, const QString &category, const QString &mode, int loopCount, int interruptMotion,
    int ignoreStopMotion)
    : PatrolNodeMessage(cdid, "PlayCategoryMotion",
                        {{"category", category},
                         {"mode", mode},
                         {"loop_count", loopCount},
                         {"interrupt_motion", interruptMotion},
                         {"ignore_stop_motion", ignoreStopMotion}})
{}

// The node is a parameter because steps forward and steps sideways are different nodes with the
// same values.
quorAPIRequest_DevicesMessagePatrolRequestMove::quorAPIRequest_DevicesMessagePatrolRequestMove(
    const QString &cdid, const QString &nodeName, int walkSpeed, double walkDistance, const QString &obstacleType)
    : PatrolNodeMessage(cdid, nodeName, walk(walkSpeed, walkDistance, obstacleType))
{}

quorAPIRequest_DevicesMessagePatrolRequestMoveHead::quorAPIRequest_DevicesMessagePatrolRequestMoveHead(
    const QString &cdid, int azimuth, int elevation, int velocity)
    : PatrolNodeMessage(cdid, "MoveHead", {{"azimuth", azimuth}, {"elevation", elevation}, {"velocity", velocity}})
{}

// Not marked as repeatable: a turn of 30 that came twice would end at 60.
quorAPIRequest_DevicesMessagePatrolRequestTurn::quorAPIRequest_DevicesMessagePatrolRequestTurn(const QString &cdid,
                                                                                               int turnSpeed,
                                                                                               int turnAngle)
    : PatrolNodeMessage(cdid, "TurnAround", {{"turn_speed", turnSpeed}, {"turn_angle", turnAngle}})
{}
