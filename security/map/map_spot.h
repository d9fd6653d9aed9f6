#pragma once

#include "security/map/map_view.h"

// The cell of the map where the keyboard is. The arrow keys move it, and a screen reader hears what is there and where
// the next sign lies.
class MapSpot : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_1063_hontai_security_map, map)
    VIEW_STATE(bool, isOnMap, false)
    VIEW_STATE(QPointF, place, {}) // In the view.
    VIEW_STATE(bool, takesTaps, false)
    // A tap does nothing here, though it does elsewhere.
    VIEW_STATE(bool, isRefused, false)
    VIEW_STATE(QString, whatIsHere, {})
    VIEW_STATE(QString, whatIsNear, {})

public:
    // By cells, as the map is turned now.
    Q_INVOKABLE void move(int right, int up);
    Q_INVOKABLE void goToSign(int step);
    Q_INVOKABLE void tap() { map->tapAt(position()); }

protected:
    void lateUpdate() override;

private:
    QPointF position() const { return m_position.value_or(m_robot); }
    void goTo(QPointF position);
    // From the spot, right and up.
    QPoint wayTo(const MapMarker &sign) const;
    void tell();

    std::optional<QPointF> m_position; // In metres. Until it is moved, where the robot is.
    QPointF m_robot;                   // When the spot was moved last: its every step isn't news.
    qsizetype m_sign = -1;
};
