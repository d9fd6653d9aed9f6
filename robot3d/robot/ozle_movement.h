#pragma once

#include "engine3d/space/component_3d.h"
#include "robot3d/robot/history.h"
#include "robot3d/robot/locator_manager.h"

namespace quor_06_play {

enum class OZLEStartMode { Normal, PhotoStand };

struct MovementParam {
    static constexpr float SQR_TURNING_RADIUS_MARGIN = 0.0001f;

    float speed = 0;        // metres a second
    float angularSpeed = 0; // degrees a second

    float turningRadius() const;
    float sqrTurningRadius() const { return turningRadius() * turningRadius(); }
    // Whether `to` lies outside both circles that it would run when turning as hard as it can.
    bool CanReach(QVector3D from, QVector3D to, QVector3D right) const;
    bool operator==(const MovementParam &) const = default;
};

struct PoseSnapshot {
    double time = 0;
    QVector3D position;
    QQuaternion rotation;
};

// Walks and turns the robot, a frame for each call. It stands beside a NavAgent and an OZLEAnimation.
class OZLEMovement : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    SCENE_OPTIONAL_REF(quor_06_play::LocatorManager, locatorManager)

public:
    static constexpr MovementParam turn{0.15f, 120};
    static constexpr MovementParam walk{0.3f, 120};
    static constexpr MovementParam skip{0.5f, 120};
    static constexpr MovementParam run{0.8f, 120};
    static constexpr float SQR_DESTINATION_DISTANCE_THRESHOLD = 0.0009f;

    // Until one is chosen the robot neither moves nor turns.
    MovementParam CurrentMove;
    void SetMoveMode_Turn() { CurrentMove = turn; }
    void SetMoveMode_Walk() { CurrentMove = walk; }
    void SetMoveMode_Skip() { CurrentMove = skip; }
    void SetMoveMode_Run() { CurrentMove = run; }

    void SetStartPositionAndRotation(OZLEStartMode startMode);
    void SetDestination(QVector3D point);
    void SetDestinationTransform(QObject *node);
    QVector3D Destination() const;
    void Repath();

    void DeltaMoveToDestination();
    void DeltaRotateTo(QVector3D target);
    void DeltaRotateToDestination() { DeltaRotateTo(Destination()); }
    // Leaves the animation's parameters alone.
    void _DeltaRotateTo(QVector3D target);
    void ApplyAnimationParams();
    void ResetSpeed();

    // Angles and distances are taken on the floor.
    float GetTargetAngle(QVector3D target) const;
    bool CanReachTo(QVector3D target) const;
    float GetSqrDistance(QVector3D point) const { return towards(point).lengthSquared(); }
    bool IsArrived(QVector3D point, float threshold) const { return GetSqrDistance(point) < threshold; }
    bool IsArrivedDestination(float threshold) const { return IsArrived(Destination(), threshold); }
    static float GetFixSqrDestinationDistanceThreshold(float distance);
    // 0 unless it really walks, skips or runs.
    float GetSpeedForFootStep() const;

private:
    QVector3D towards(QVector3D point) const { return Space::flat(point - transform()->position()); }

    QVector3D m_destination;
    QPointer<Transform3D> m_destinationTransform;
    QList<QVector3D> m_corners;
    qsizetype m_pathIndex = 1;
    double m_lastRepathTime = 0;
    History<PoseSnapshot> m_poseHistory{8};
};

} // namespace quor_06_play
