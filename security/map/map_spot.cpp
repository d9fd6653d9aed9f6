/*
 * Moves a keyboard spot over the map, by cells or from sign to sign, and puts into words what lies
 * there. A move that succeeds ends in goTo, which snaps the spot to a cell's centre and brings it
 * into sight; lateUpdate then publishes its place and words. Directions are meant as the user sees
 * the turned map, so move turns them into the grid and wayTo turns them back.
 */
#include "security/map/map_spot.h"

#include "core/texts/text_manager.h"
#include "ui/accessibility/spoken_place.h"

#include <QTransform>

using namespace Patrol;
using enum eStringID;

namespace {

QString nameOf(const MapMarker &sign)
{
    using enum ESemanticCategory;
    switch (sign.Category) {
    case self_position:
    case mivo: return textOf(QUOR_STR_GUD_SECURITY_HELP_OZLE_PLACE);
    case pinned: return textOf(QUOR_STR_GUD_SECURITY_HELP_PATROL_POINT) + ' ' + *sign.name;
    case charging_station: return textOf(QUOR_STR_GUD_SECURITY_HELP_CHARGER);
    case pointed: return textOf(QUOR_STR_STU_STREAMING_SEC_PATROL_POINT);
    case toilet_maybe:
    case toilet_sure: return textOf(QUOR_STR_GUD_SECURITY_HELP_TOILET);
    case greeting_spot_maybe:
    case greeting_spot_sure: return textOf(QUOR_STR_GUD_MAP_HELP_GREETING_SPOT);
    case restriction: return textOf(QUOR_STR_GUD_MAP_HELP_REDCHILI_01);
    }
    return {};
}

QString nameOf(WrappedOgmSet::OgmValueKind ground)
{
    using enum WrappedOgmSet::OgmValueKind;
    return textOf(ground == Flat    ? QUOR_STR_GUD_SECURITY_HELP_MAP_FLAT
                  : ground == Rough ? QUOR_STR_GUD_SECURITY_HELP_MAP_STEP
                  : ground == Wall  ? QUOR_STR_GUD_SECURITY_HELP_MAP_WALL
                                    : QUOR_STR_GUD_SECURITY_HELP_MAP_UNSETTLED);
}

// Each axis is listed both ways and only positive counts are kept, so (3, -2) gives right 3, then
// back 2.
QString inWords(QPoint way)
{
    const std::pair<int, eStringID> parts[]{{way.x(), QUOR_STR_BTN_STREAMING_SEC_MOVE_RIGHT},
                                            {-way.x(), QUOR_STR_BTN_STREAMING_SEC_MOVE_LEFT},
                                            {way.y(), QUOR_STR_BTN_STREAMING_SEC_FORWARD},
                                            {-way.y(), QUOR_STR_BTN_STREAMING_SEC_BACK}};
    QStringList words;
    for (const auto &[cells, direction] : parts) {
        if (cells > 0)
            words.append(textOf(direction) + ' ' + QString::number(cells));
    }
    return words.join(", ");
}

QTransform turned(double degrees)
{
    // Quarter turns keep whole cells whole: a map at 100 degrees counts as 90, one at 40 as
    // unturned.
    return QTransform().rotate(std::round(degrees / 90) * 90);
}

} // namespace

void MapSpot::move(int right, int up)
{
    // On a map turned by 90 degrees, a step to the right, (1, 0), becomes (0, -1), down the grid.
    const QPoint way = turned(-map->GetRotate()).map(QPoint(right, up));
    const QPointF next = map->ogmSet().ToCenterPos(position()) + QPointF(way) * OgmSeparatedMeter;
    if (map->ogmSet().IsInRangeIdx(map->ogmSet().cellAt(next)))
        goTo(next);
    else
        SpokenPlace::tellAgain(); // Or whoever listens would take the edge for a deaf key.
}

void MapSpot::goToSign(int step)
{
    const QList<MapMarker *> signs = map->signs();
    if (signs.isEmpty())
        return;
    // From -1, when no sign has been chosen yet, a step of 1 gives the first and -1 the last. The
    // remainder also folds an index left over from a longer list.
    m_sign = (std::max<qsizetype>(m_sign, step < 0 ? 0 : -1) + step + signs.size()) % signs.size();
    goTo(SecurityMap::destinationOf(*signs[m_sign]));
}

void MapSpot::goTo(QPointF position)
{
    m_position = map->ogmSet().ToCenterPos(position);
    m_robot = map->robotPosition();
    map->bringInSight(*m_position);
}

void MapSpot::lateUpdate()
{
    isOnMap = !map->IsBlankMap();
    if (!isOnMap)
        return;
    // Until the first move the spot goes along with the robot; afterwards only goTo takes the
    // robot's position anew.
    if (!m_position)
        m_robot = map->robotPosition();
    place = map->placeOf(map->ogmSet().ToCenterPos(position()));
    tell();
}

QPoint MapSpot::wayTo(const MapMarker &sign) const
{
    const bool isRobot = sign.Category == ESemanticCategory::self_position;
    const WrappedOgmSet &grid = map->ogmSet();
    // The robot counts from where it was at the last move, so the words don't change as it drives.
    const QPoint cell = grid.cellAt(isRobot ? m_robot : SecurityMap::destinationOf(sign));
    return turned(map->GetRotate()).map(cell - grid.cellAt(position()));
}

void MapSpot::tell()
{
    QStringList here;
    QString near;
    int distance = std::numeric_limits<int>::max();
    for (const MapMarker *sign : map->signs()) {
        const QPoint way = wayTo(*sign);
        if (way.isNull())
            here.append(nameOf(*sign));
        else if (way.manhattanLength() < distance) {
            // Counted in steps along the axes, so a sign at (1, 1) is nearer than one at (3, 0);
            // of equals the first stays.
            distance = way.manhattanLength();
            near = nameOf(*sign) + ": " + inWords(way);
        }
    }
    const WrappedOgmSet &grid = map->ogmSet();
    whatIsHere = here.isEmpty() ? nameOf(grid.GetOgmValueKindByIdx(grid.cellAt(position()))) : here.join(", ");
    whatIsNear = m_position ? near : textOf(QUOR_STR_GUD_GENERAL_INPUT_KEYBOARD);
    takesTaps = map->takesTaps();
    isRefused = map->refusesTapAt(position());
}

#include "moc_map_spot.cpp"
