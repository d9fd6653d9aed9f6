/*
 * Turns map records into a painted floor and a list of markers, and places both in a view that
 * buttons, fingers and keys can move. UpdateGo takes the grid first and the markers after it; the
 * floor is painted on a worker and swapped in when ready. Each frame, update eases the navigation
 * and the markers by one fraction, and show publishes the result. Points pass from metres to image
 * units to the viewport, all with y up, and then to the item and the screen, with y down. Nothing
 * moves the view before followViewport has placed it once.
 */
#include "security/map/map_view.h"

#include "core/prefs/player_pref_manager.h"
#include "engine/scene/stage.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "engine/tasks/answer.h"

#include <QScopedValueRollback>

using namespace Patrol;

namespace {

constexpr auto rotationKey = "SecurityMapRotation", scaleKey = "SecurityMapScale";
constexpr QPointF ImageRootPadding(0.625, 0.625);

// The padding is in metres. As y goes up, the rectangle's top() is the map's lowest edge and its
// bottom() the highest.
QRectF imageRectOf(const WrappedOgmSet &grid, QPointF padding)
{
    return {SecurityMap::OgmCoordToImageRootCoord(grid.MinValue() - padding),
            SecurityMap::OgmCoordToImageRootCoord(grid.MaxValue() + padding)};
}

// Keeps a wild number from the server out of the layout.
QPointF onEarth(double x, double y)
{
    return {std::clamp(x, -1e6, 1e6), std::clamp(y, -1e6, 1e6)};
}

double savedNumber(const char *key)
{
    const double number = PlayerPref_Manager::GetFloat(key);
    // As a scale, 0 lies below the smallest that is allowed, so the map then opens fitted to the
    // view.
    return std::isfinite(number) ? number : 0;
}

} // namespace

void SecurityMap::awake()
{
    connect(m_tapGesture, &TapGesture::tapped, this, [this] {
        if (IsSetuped() && m_host.onTapped)
            m_host.onTapped(m_tapGesture->screenPosition());
    });
    connect(m_pressGesture, &PressGesture::pressed, this, &SecurityMap::press);
    connect(m_pressGesture, &PressGesture::released, this, &SecurityMap::release);
    connect(m_transGesture, &ScreenTransformGesture::started, this, [this] {
        const QList<QPointF> fingers = m_transGesture->touches();
        // Two touches at the very same point stand for a wheel, which may turn the map at once,
        // without first twisting past the threshold.
        const bool isWheel = fingers.size() == 2 && fingers[0] == fingers[1];
        m_navigation.beginGesture(isWheel);
    });
    connect(m_transGesture, &ScreenTransformGesture::transformed, this, &SecurityMap::transform);
}

// Taking maps

void SecurityMap::SetupOrUpdate(const Record::MapOperation &operation, const WrappedOgmSet &ogmSet, Host host)
{
    // Later calls only bring data: the host given first stays, and the new one is ignored.
    if (IsSetuped())
        return UpdateGo(operation, ogmSet);
    m_host = std::move(host);
    m_blinksOnAnyFloor = m_host.type == EMapType::Emergency;
    // Has to be set before UpdateGo, which returns at once while there is no setup.
    m_mapOperation = operation;
    UpdateGo(operation, ogmSet);
    // The robot starts at its destination rather than gliding there. followViewport may centre the
    // view on this position, so it has to be right by then.
    m_selfMivo.position = m_selfMivo.DestPos;
    m_selfMivo.angle = m_selfMivo.TargetAngle;
    if (followViewport())
        show();
}

void SecurityMap::UpdateGo(const Record::MapOperation &operation, const WrappedOgmSet &ogmSet)
{
    if (!IsSetuped())
        return;
    m_mapOperation = operation;
    // The grid goes first, because takeMarkers snaps pins to the cells of m_ogmSet.
    takeGrid(ogmSet);
    const Record::SelfPosition self = record().selfPosition.value_or(Record::SelfPosition());
    m_selfMivo.DestPos = OgmCoordToImageRootCoord(onEarth(self.x, self.y));
    m_selfMivo.TargetAngle = self.yaw;
    takeMarkers();
    // Counted over the whole record, so semantics of other groups count too, though they get no
    // marker.
    if (UpdateRedChiliCount)
        UpdateRedChiliCount(int(std::ranges::count_if(record().semantics, MapMarker::isRedChili)));
}

void SecurityMap::Clear()
{
    m_mapOperation.reset();
    m_ogmSet = {{}, {}};
    // Otherwise a painting still under way could put the old floor back after it has been emptied.
    m_painting.stop();
    // Cleared before setMarkers, which would otherwise call show. The next setup then opens the
    // view from the saved rotation and scale again.
    m_isPlaced = false;
    m_floor = m_selectableCells = {};
    emit painted();
    isTurned = false;
    setMarkers({});
}

void SecurityMap::takeGrid(const WrappedOgmSet &ogmSet)
{
    // A record's own comparison writes it out as JSON, which is too slow for thousands.
    const auto members = [](const Record::Grid &cell) { return std::tie(cell.x, cell.y, cell.value, cell.hasNode); };
    // Has to be compared before m_ogmSet is replaced. The order of the cells matters: the same
    // cells in another order are painted again.
    const bool hasChanged = !std::ranges::equal(ogmSet.OriginOgmList, m_ogmSet.OriginOgmList, {}, members, members);
    m_ogmSet = ogmSet;
    m_navigation.fit(m_navigation.viewport, imageRectOf(ogmSet, ImageRootPadding));
    if (hasChanged)
        repaint();
}

void SecurityMap::repaint()
{
    // At most one painting is under way, so an older grid can't land on top of a newer one.
    m_painting.stop();
    m_painting = run(paintFloor());
}

Task<> SecurityMap::paintFloor()
{
    const FloorPainter painter{floorColor, roughColor, wallColor, selectableColor};
    // Taken before the wait, from the same grid that the worker gets as a copy, so that the
    // rectangle and the pictures belong together.
    const QRectF rect = imageRectOf(m_ogmSet, QPointF(1, 1) * FloorPainter::border * OgmSeparatedMeter);
    auto pictures =
        co_await onWorker([painter, grid = m_ogmSet, blinks = *isBlinking, onAnyFloor = m_blinksOnAnyFloor] {
            return std::pair(painter.plan(grid), blinks ? painter.selectableCells(grid, onAnyFloor) : QImage());
        });
    // The swap leaves the old pictures in the pair, which is handed to the pool below to be freed
    // there.
    m_floor.swap(pictures.first);
    m_selectableCells.swap(pictures.second);
    // Turns y over for the item: a map from -500 to 300 gets its top at -300 and keeps its height
    // of 800.
    floorRect = {rect.left(), -rect.bottom(), rect.width(), rect.height()};
    emit painted();
    // Giving the old pictures' megabytes back to the system takes milliseconds.
    QThreadPool::globalInstance()->start([old = std::move(pictures)] {});
}

QPointF SecurityMap::shownPointOf(const Record::Semantic &semantic, Category category) const
{
    const QPointF position = onEarth(semantic.x, semantic.y);
    // Pins and pointed places stand in the middle of their cell; other signs stay exactly where
    // the record has them.
    const bool takesACell = category == Category::pinned || category == Category::pointed;
    return OgmCoordToImageRootCoord(takesACell ? m_ogmSet.ToCenterPos(position) : position);
}

void SecurityMap::takeMarkers()
{
    QList<MapMarker *> shown;
    for (const Record::Semantic &semantic : record().semantics) {
        const auto category = enumFromName<Category>(semantic.category);
        if (category == Category::self_position)
            Log::error("unknown category: " + semantic.category);
        // Of semantics that share an id, the first one wins, since GetSemanticGo could find only
        // one of their markers.
        if (!category || category == Category::self_position || semantic.groupID != record().groupID
            || (category == Category::pointed && m_host.type == EMapType::Security)
            || std::ranges::count(shown, semantic.id, &MapMarker::Id) > 0)
            continue;

        // A known marker is kept, so that it eases from its old place to the new one. If its
        // category has changed, a new one takes over, and setMarkers disposes of the old.
        MapMarker *marker = GetSemanticGo(semantic.id);
        if (!marker || marker->Category != category) {
            marker = new MapMarker(semantic.id, *category, this);
            // Only a new marker is put in place directly, or it would glide in from the origin.
            marker->position = shownPointOf(semantic, *category);
        }
        // An update that comes during a drag must not pull the marker away from the finger or undo
        // its name.
        if (!marker->IsDragging) {
            marker->DestPos = shownPointOf(semantic, *category);
            marker->name = GetPinnedName(semantic, m_host.robotLanguage);
        }
        if (category == Category::restriction)
            marker->rangeRadius = MapMarker::isRedChili(semantic) && MapMarker::isLarge(semantic) ? 2 : 1;
        shown.append(marker);
    }
    setMarkers(shown);
}

void SecurityMap::setMarkers(const QList<MapMarker *> &list)
{
    const QList<MapMarker *> before = std::exchange(m_markers, list);
    // Dressed and placed before the list is published, so that a new pin has its order and place
    // from the start.
    dressMarkers();
    if (m_isPlaced)
        show();
    QVariantList all;
    for (MapMarker *marker : signs())
        all.append(QVariant::fromValue(marker));
    markers = all;
    for (MapMarker *marker : before) {
        if (!list.contains(marker))
            marker->deleteLater(); // Its pin looks at it until that has gone too.
    }
}

QList<MapMarker *> SecurityMap::signs()
{
    // A blank map shows the robot only if the record says where it is. The robot is a member and
    // not in m_markers, so setMarkers never deletes it.
    const bool showsRobot = !IsBlankMap() || (IsSetuped() && record().selfPosition);
    return showsRobot ? m_markers + QList{&m_selfMivo} : m_markers;
}

// Edit mode

void SecurityMap::SetEditMode(bool isEditMode, bool isTerritoryEdit)
{
    // Switching between pins and territories takes effect only together with a change of the mode
    // itself.
    if (isEditMode == m_isEditMode)
        return;
    isBlinking = m_isEditMode = isEditMode;
    m_isTerritoryEdit = isTerritoryEdit;
    m_draggingSemantic = nullptr;
    dressMarkers();
    // The selectable cells are painted only while the floor blinks, so entering the mode needs a
    // new painting.
    if (IsSetuped())
        repaint();
}

void SecurityMap::dressMarkers()
{
    // Territory editing comes before the kind of map: it makes restrictions editable even on an
    // emergency map, where it would otherwise be pointed places.
    const Category editable = m_isTerritoryEdit    ? Category::restriction
                              : m_blinksOnAnyFloor ? Category::pointed
                                                   : Category::pinned;
    const QList<Category> order = MapMarker::GetSortedOrder(m_isEditMode);
    for (MapMarker *marker : m_markers + QList{&m_selfMivo}) {
        marker->isEditable = m_isEditMode && marker->Category == editable;
        marker->isDimmed = m_isEditMode && !marker->isEditable;
        marker->order = int(order.indexOf(marker->Category));
    }
}

void SecurityMap::RestartAnimateFloor()
{
    // Setting true alone would change nothing while it blinks already; going through false makes
    // it start over.
    isBlinking = false;
    isBlinking = true;
    repaint();
}

void SecurityMap::SetSemanticPosAndName(const QString &id, QPointF imagePoint, const QString &name)
{
    if (MapMarker *marker = GetSemanticGo(id)) {
        marker->SetPosForDragging(imagePoint);
        marker->name = name;
    }
}

void SecurityMap::AddTempPinnedSemantic(QPointF position, const QString &name)
{
    // Keeps the temporary id unique, as lookups by id return the first match.
    RemoveTempPinnedSemantic();
    auto *marker = new MapMarker(TempPinnedSemanticId, Category::pinned, this);
    marker->SetPosForDragging(OgmCoordToImageRootCoord(m_ogmSet.ToCenterPos(position)));
    marker->name = name;
    setMarkers(m_markers + QList{marker});
}

void SecurityMap::RemoveTempPinnedSemantic()
{
    QList<MapMarker *> rest = m_markers;
    // Without a temporary pin this looks for null, which the list doesn't hold, and so removes
    // nothing.
    rest.removeOne(GetSemanticGo(TempPinnedSemanticId));
    setMarkers(rest);
}

void SecurityMap::SetTempPinnedSemanticId(const QString &id)
{
    // Under its new id the pin is found again by takeMarkers when a record brings that id, and
    // stays the same marker.
    if (MapMarker *marker = GetSemanticGo(TempPinnedSemanticId))
        marker->Id = id;
}

void SecurityMap::ResetModifiedSemanticInfo()
{
    RemoveTempPinnedSemantic();
    for (MapMarker *marker : std::as_const(m_markers)) {
        // A marker that the record doesn't know stays as it is.
        if (const auto semantic = GetPatrolSemantic(*marker)) {
            marker->SetPosForDragging(shownPointOf(*semantic, marker->Category));
            marker->name = GetPinnedName(*semantic, m_host.robotLanguage);
        }
    }
}

// Moving the view

// False while there is nothing to show, or no room to show it in.
bool SecurityMap::followViewport()
{
    if (!IsSetuped() || item()->size().isEmpty())
        return false;
    // The viewport has to be right before the first reset, which works out the fitting scale from
    // it.
    if (m_navigation.viewport != item()->size())
        m_navigation.fit(item()->size(), m_navigation.extent);
    // Only the first pass opens the saved view; later ones leave the user's alone.
    if (!std::exchange(m_isPlaced, true))
        m_navigation.reset(savedNumber(rotationKey), savedNumber(scaleKey), m_selfMivo.position);
    return true;
}

void SecurityMap::update()
{
    if (!followViewport())
        return;
    // At 60 frames a second this is a twelfth of the way; from 0.2 seconds on it is 1, and
    // everything arrives in one step.
    const double fraction = MapNavigation::MoveLerpRatio(world().clock().delta());
    m_navigation.tick(fraction);
    m_selfMivo.ease(fraction);
    for (MapMarker *marker : std::as_const(m_markers))
        marker->ease(fraction);
    show();
}

void SecurityMap::show()
{
    origin = placeOf({});
    if (!qFuzzyCompare(*zoom, m_navigation.scale()))
        zoom = m_navigation.scale();
    targetMagnification = m_navigation.targetMagnification();
    canZoomIn = m_navigation.canZoom(true);
    canZoomOut = m_navigation.canZoom(false);
    // The navigation counts degrees counter-clockwise, while Qt Quick turns clockwise.
    turn = -GetRotate();
    // The remainder folds full turns away: 720 gives 0 and counts as unturned, 350 gives -10 and
    // counts as turned.
    isTurned = std::abs(std::remainder(GetRotate(), 360)) > 0.0001;
    m_selfMivo.place = placeOf(positionOf(m_selfMivo));
    // The robot turns along with the map: an angle of 30 on a map turned by 20 gives -50.
    m_selfMivo.heading = -(m_selfMivo.angle + GetRotate());
    for (MapMarker *marker : std::as_const(m_markers))
        marker->place = placeOf(positionOf(*marker));
}

void SecurityMap::MulZoom(bool isZoomIn)
{
    if (m_isPlaced)
        m_navigation.MulZoom(isZoomIn);
}

void SecurityMap::AddRotate(bool isRight)
{
    if (m_isPlaced)
        m_navigation.AddRotate(isRight);
}

void SecurityMap::SetRotate(double angle)
{
    if (m_isPlaced)
        m_navigation.SetRotate(angle);
}

void SecurityMap::SaveToPlayerPref() const
{
    if (!m_isPlaced || IsBlankMap())
        return;
    PlayerPref_Manager::SetFloat(rotationKey, float(GetRotate()));
    // The target is saved, so leaving in the middle of a zoom keeps the scale it was heading for.
    PlayerPref_Manager::SetFloat(scaleKey, float(m_navigation.targetScale()));
    PlayerPref_Manager::Save();
}

void SecurityMap::press()
{
    if (!m_isPlaced || !m_isEditMode)
        return;
    m_draggingSemantic = GetPatrolSemanticGo(m_pressGesture->screenPosition());
    if (!m_draggingSemantic)
        return;
    // The handler is asked only in territory editing, and its false drops the marker, so that the
    // fingers move the map instead.
    const bool isRefused = m_isTerritoryEdit && OnPressedHandle && !OnPressedHandle(*m_draggingSemantic);
    if (isRefused || !m_draggingSemantic->isEditable)
        m_draggingSemantic = nullptr;
}

void SecurityMap::release()
{
    // The drag is over before the handler runs. The guarded pointer is null if the marker was
    // deleted meanwhile.
    const QPointer<MapMarker> marker = std::exchange(m_draggingSemantic, nullptr);
    if (marker && m_isTerritoryEdit && OnReleasedHandle)
        OnReleasedHandle(*marker);
}

void SecurityMap::transform()
{
    if (!m_isPlaced)
        return;
    const ScreenTransformGesture &fingers = *m_transGesture;
    if (!m_draggingSemantic) {
        // A shift is the difference of two converted points: that cancels the item's offset and
        // keeps its scale and the turned y.
        m_navigation.transform(toViewport(fingers.screenPosition()),
                               toViewport(fingers.deltaPosition()) - toViewport({}), fingers.deltaScale(),
                               fingers.deltaRotation());
        return;
    }
    // A held marker follows the first finger, not the middle between several.
    const QPointF position = ScreenPointToOgmCoord(fingers.touches().value(0, fingers.screenPosition()));
    // Over a cell that can't take it, the marker waits in the last one that could.
    if (!IsSemanticSettable(position))
        return;
    m_draggingSemantic->SetPosForDragging(OgmCoordToImageRootCoord(m_ogmSet.ToCenterPos(position)));
    if (m_isTerritoryEdit && OnTransformedHandle)
        OnTransformedHandle(*m_draggingSemantic);
    if (m_host.onChangeSemantic)
        m_host.onChangeSemantic();
}

void SecurityMap::tapAt(QPointF position)
{
    // Holds only during the call, so the host has to look up the marker within onTapped for the
    // key's tap to go by cell alone.
    const QScopedValueRollback byKey(m_isTappedByKey, true);
    if (IsSetuped() && m_host.onTapped)
        m_host.onTapped(screenPointOf(position));
}

bool SecurityMap::refusesTapAt(QPointF position) const
{
    return takesTaps() && !(m_blinksOnAnyFloor ? IsPointedSemanticSettable(position) : IsSemanticSettable(position));
}

void SecurityMap::bringInSight(QPointF position)
{
    // A spot closer than this to an edge counts as out of sight, and the view is centred on it as
    // far as the map allows, with turn and target scale kept.
    constexpr double margin = 50;
    const QRectF sight = QRectF({}, item()->size()).marginsRemoved(QMarginsF(margin, margin, margin, margin));
    if (m_isPlaced && !sight.contains(placeOf(position)))
        m_navigation.reset(GetRotate(), m_navigation.targetScale(), OgmCoordToImageRootCoord(position));
}

// Spaces

QPointF SecurityMap::ImageRootCoordToOgmCoord(QPointF imagePoint)
{
    return imagePoint / cellSize() * OgmSeparatedMeter;
}

QPointF SecurityMap::OgmCoordToImageRootCoord(QPointF position)
{
    return position / OgmSeparatedMeter * cellSize();
}

QPointF SecurityMap::toViewport(QPointF screenPoint) const
{
    const QPointF place = world().stage().fromScreen(item(), screenPoint);
    // Measured from the item's lower edge, as the navigation wants it; placeOf does the reverse.
    return {place.x(), item()->height() - place.y()};
}

QPointF SecurityMap::ScreenPointToOgmCoord(QPointF screenPoint) const
{
    return ImageRootCoordToOgmCoord(m_navigation.toImage(toViewport(screenPoint)));
}

QPointF SecurityMap::placeOf(QPointF position) const
{
    const QPointF point = m_navigation.toViewport(OgmCoordToImageRootCoord(position));
    return {point.x(), item()->height() - point.y()};
}

QPointF SecurityMap::screenPointOf(QPointF position) const
{
    return world().stage().toScreen(item(), placeOf(position));
}

// Questions

bool SecurityMap::IsUnknownOgmValueKind(QPointF position) const
{
    return m_ogmSet.GetOgmValueKindByIdx(m_ogmSet.cellAt(position)) == WrappedOgmSet::OgmValueKind::Unknown;
}

bool SecurityMap::IsSemanticSettable(QPointF position) const
{
    return m_ogmSet.IsSemanticSettable(m_ogmSet.cellAt(position));
}

bool SecurityMap::IsPointedSemanticSettable(QPointF position) const
{
    return m_ogmSet.IsPointedSemanticSettable(m_ogmSet.cellAt(position));
}

bool SecurityMap::CanAddSemantic(QPointF position) const
{
    return IsSemanticSettable(position) && !GetTherePointedSemantic(position, Category::pinned);
}

bool SecurityMap::CanAddPointedSemantic(QPointF position) const
{
    return IsPointedSemanticSettable(position) && !IsTherePointedSemantic(position);
}

MapMarker *SecurityMap::GetTherePointedSemantic(QPointF position, Category category) const
{
    for (MapMarker *marker : m_markers) {
        // Compared by cell, so two positions anywhere within the same cell count as the same
        // place.
        if (marker->Category == category && m_ogmSet.cellAt(positionOf(*marker)) == m_ogmSet.cellAt(position))
            return marker;
    }
    return nullptr;
}

MapMarker *SecurityMap::firstOf(Category category) const
{
    const auto found = std::ranges::find(m_markers, category, &MapMarker::Category);
    return found == m_markers.end() ? nullptr : *found;
}

int SecurityMap::PatrolSemanticCnt() const
{
    return int(std::ranges::count(m_markers, Category::pinned, &MapMarker::Category));
}

bool SecurityMap::ExistSemantic(Category category, QPointF imagePoint) const
{
    return std::ranges::any_of(m_markers, [&](const MapMarker *marker) {
        const QPointF offset = marker->position - imagePoint;
        // The marker is met within a square one cell wide around it, edges included, so a corner
        // counts although it is farther off than half a cell.
        return marker->Category == category && std::max(std::abs(offset.x()), std::abs(offset.y())) <= cellSize() / 2;
    });
}

MapMarker *SecurityMap::GetSemanticGo(const QString &id) const
{
    const auto found = std::ranges::find(m_markers, id, &MapMarker::Id);
    return found == m_markers.end() ? nullptr : *found;
}

MapMarker *SecurityMap::GetPatrolSemanticGo(QPointF screenPoint) const
{
    const Category category = m_isTerritoryEdit ? Category::restriction : Category::pinned;
    for (MapMarker *marker : m_markers) {
        // What a marker covers is out of reach for fingers alone.
        const QQuickItem *target = m_isTappedByKey ? nullptr : marker->tapTarget;
        if (marker->Category == category && target && target->contains(world().stage().fromScreen(target, screenPoint)))
            return marker;
    }
    // If no tap target was hit, the marker in the cell under the point counts, so a tap beside a
    // small pin still finds it.
    return GetTherePointedSemantic(ScreenPointToOgmCoord(screenPoint), category);
}

std::optional<Record::Semantic> SecurityMap::GetPatrolSemantic(const MapMarker &marker) const
{
    const auto found = std::ranges::find(record().semantics, marker.Id, &Record::Semantic::id);
    // A copy, so it stays valid when the next update replaces the record. A temporary pin has no
    // semantic until the record knows its id.
    return found == record().semantics.end() ? std::nullopt : std::optional(*found);
}

std::optional<Record::Semantic> SecurityMap::GetPatrolSemantic(QPointF screenPoint) const
{
    const MapMarker *marker = GetPatrolSemanticGo(screenPoint);
    return marker ? GetPatrolSemantic(*marker) : std::nullopt;
}

#include "moc_map_view.cpp"
