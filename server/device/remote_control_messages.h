/*
 * Offers the remote control's orders as ready messages: patrol, walk to a point, motions, steps,
 * head and turns. Callers mostly use the static functions, which need only the device's id and fix
 * the numbers for one button. The constructors stay open for other values. Direction lies in the
 * sign: for steps, head and turns alike, left is positive and right is negative.
 */
#pragma once

#include "server/device/device_messages.h"

// The messages with which the owner drives the robot from afar.

struct quorAPIRequest_DevicesMessagePatrolExecute : quorAPIRequest_DevicesMessageBase {
    // Not explicit, because Start() and Stop() return their message from plain braces. The same
    // holds for the other structs here that have such functions.
    quorAPIRequest_DevicesMessagePatrolExecute(const QString &cdid, const QString &action, int timeout);

    using Message = quorAPIRequest_DevicesMessagePatrolExecute;
    static constexpr int longestSeconds = 600;
    static Message Start(const QString &cdid) { return {cdid, "start", longestSeconds}; }
    // The timeout is written for either action, so stopping sends -1, where starting sends 600.
    static Message Stop(const QString &cdid) { return {cdid, "stop", -1}; }
};

// Runs one node of the robot's patrol behaviour.
struct PatrolNodeMessage : quorAPIRequest_DevicesMessageBase {
protected:
    // Protected, so that a node can only be run through a struct that knows its name and
    // parameters.
    PatrolNodeMessage(const QString &cdid, const QString &node, const Json::Object &params);
};

struct quorAPIRequest_DevicesMessageMoveToMarker : PatrolNodeMessage {
    // x and y become dest_x and dest_y on the map with the given id; the walk's duration is fixed
    // at 600.
    quorAPIRequest_DevicesMessageMoveToMarker(const QString &cdid, const QString &mapId, double x, double y);
};

struct quorAPIRequest_DevicesMessagePatrolRequestMotion : PatrolNodeMessage {
    quorAPIRequest_DevicesMessagePatrolRequestMotion(const QString &cdid, const QString &category, const QString &mode,
                                                     int loopCount, int interruptMotion, int ignoreStopMotion);

    using Message = quorAPIRequest_DevicesMessagePatrolRequestMotion;
    // The numbers are the loop count, then interruptMotion and ignoreStopMotion. Three ints in a
    // row are easily swapped without the compiler noticing.
    static Message Bark(const QString &cdid) { return {cdid, "bark", "SPACE_UP", 2, 0, 0}; }
    static Message Howling(const QString &cdid) { return {cdid, "howling", "NONE", 2, 0, 0}; }
    static Message SaluteSit(const QString &cdid) { return {cdid, "saluteSitBark", "FRONT_RIGHT", 0, 0, 0}; }
    static Message Whistle(const QString &cdid) { return {cdid, "whistle", "NONE", 0, 0, 0}; }
};

struct quorAPIRequest_DevicesMessagePatrolRequestMove : PatrolNodeMessage {
    quorAPIRequest_DevicesMessagePatrolRequestMove(const QString &cdid, const QString &nodeName, int walkSpeed,
                                                   double walkDistance, const QString &obstacleType = {});

    using Message = quorAPIRequest_DevicesMessagePatrolRequestMove;
    static constexpr float stride = 0.3f; // Robots have always been sent this number in single precision.
    static Message MoveFront(const QString &cdid) { return {cdid, "MoveForward", 2, stride, "cliff"}; }
    // There is no node for walking backwards: it is MoveForward with a negative distance, sent as
    // -0.30000001192092896 once the float has been widened.
    static Message MoveBack(const QString &cdid) { return {cdid, "MoveForward", 2, -stride, "cliff"}; }
    // Leaves the obstacle type at its empty default, so that obst_type is not sent at all.
    static Message MoveLeft(const QString &cdid) { return {cdid, "MoveSideways", 2, stride}; }
    static Message MoveRight(const QString &cdid) { return {cdid, "MoveSideways", 2, -stride}; }
};

struct quorAPIRequest_DevicesMessagePatrolRequestMoveHead : PatrolNodeMessage {
    quorAPIRequest_DevicesMessagePatrolRequestMoveHead(const QString &cdid, int azimuth, int elevation, int velocity);

    using Message = quorAPIRequest_DevicesMessagePatrolRequestMoveHead;
    static Message MoveHeadUp(const QString &cdid) { return {cdid, 0, 35, 80}; }
    // Both sides keep the head raised at 10, and only the sign of the azimuth changes.
    static Message MoveHeadLeft(const QString &cdid) { return {cdid, 60, 10, 80}; }
    static Message MoveHeadRight(const QString &cdid) { return {cdid, -60, 10, 80}; }
};

struct quorAPIRequest_DevicesMessagePatrolRequestTurn : PatrolNodeMessage {
    quorAPIRequest_DevicesMessagePatrolRequestTurn(const QString &cdid, int turnSpeed, int turnAngle);

    using Message = quorAPIRequest_DevicesMessagePatrolRequestTurn;
    // The first number is the speed and the second the angle; only the angle carries the
    // direction.
    static Message TurnLeft(const QString &cdid) { return {cdid, 2, 30}; }
    static Message TurnRight(const QString &cdid) { return {cdid, 2, -30}; }
};
