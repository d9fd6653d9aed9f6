#pragma once

#include "security/service/patrol_helpers.h"

// One marker of the map view, or the robot's own. MapPin.qml shows it, upright and at one size whatever the view does.
class MapMarker : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The map view makes them")
    Q_PROPERTY(QString category READ categoryName CONSTANT)
    // What a finger must hit to take it.
    Q_PROPERTY(QQuickItem *tapTarget MEMBER tapTarget NOTIFY tapTargetChanged)
    VIEW_STATE(QPointF, place, {})  // In the view, as QML counts.
    VIEW_STATE(double, heading, 0)  // Likewise.
    VIEW_STATE(QString, name, {})   // Of a patrol destination.
    VIEW_STATE(int, rangeRadius, 0) // Of a chili pepper, in cells.
    VIEW_STATE(bool, isDimmed, false)
    VIEW_STATE(bool, isEditable, false)
    VIEW_STATE(int, order, 0)

public:
    using ESemanticCategory = Patrol::ESemanticCategory;
    static constexpr auto RedChiliName = "redChili";

    static bool isRedChili(const PatrolRecord::Semantic &semantic);
    static bool isLarge(const PatrolRecord::Semantic &semantic);
    // Bottom first. Chili peppers lie below all of these.
    static QList<ESemanticCategory> GetSortedOrder(bool isEditMode);

    MapMarker(QString id, ESemanticCategory category, QObject *parent);

    void SetPosForDragging(QPointF imagePoint) { position = DestPos = imagePoint; }
    void ease(double fraction);

    QPointer<QQuickItem> tapTarget;
    QString Id;
    const ESemanticCategory Category;
    QPointF position, DestPos; // Image points.
    double angle = 0, TargetAngle = 0;
    // While a change of it is pending, new maps leave it where it is.
    bool IsDragging = false;

signals:
    void tapTargetChanged();

private:
    QString categoryName() const { return enumName(Category); }
};
