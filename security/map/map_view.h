#pragma once

#include "engine3d/touch/gesture.h"
#include "security/map/floor_painter.h"
#include "security/map/map_marker.h"
#include "security/map/map_navigation.h"

// Shows the robot's map of the home, and lets the owner zoom, turn and move it. Its screen hands it each new map and
// hears of taps and dragged markers; the view itself sends nothing. A screen places a MapView.qml and holds its `map`.
//
// A "position" is in the robot's metres, an "image point" in the units of the unzoomed map, a "screen point" as Stage
// has it. All three have y up.
class quor_1063_hontai_security_map : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1063HontaiSecurityMap)
    SCENE_REF(TapGesture, m_tapGesture)
    SCENE_REF(PressGesture, m_pressGesture)
    SCENE_REF(ScreenTransformGesture, m_transGesture)
    SCENE_FIELD(QColor, floorColor, {})
    SCENE_FIELD(QColor, roughColor, {})
    SCENE_FIELD(QColor, wallColor, {})
    SCENE_FIELD(QColor, selectableColor, {})
    // The rest is as QML counts: y down and clockwise.
    // Not a VIEW_STATE, which would compare each new picture with the last, pixel by pixel.
    Q_PROPERTY(QImage floor READ floor NOTIFY painted)
    Q_PROPERTY(QImage selectableCells READ selectableCells NOTIFY painted)
    VIEW_STATE(QRectF, floorRect, {})
    VIEW_STATE(QPointF, origin, {})
    VIEW_STATE(double, zoom, 1)
    VIEW_STATE(double, targetMagnification, 1) // 1 while the whole map fits.
    VIEW_STATE(bool, canZoomIn, true)
    VIEW_STATE(bool, canZoomOut, true)
    VIEW_STATE(double, turn, 0)
    VIEW_STATE(bool, isTurned, false)
    VIEW_STATE(bool, isBlinking, false)
    VIEW_STATE(QVariantList, markers, {})
    Q_PROPERTY(double cellSize READ cellSize CONSTANT)

public:
    enum class EMapType { Security, Emergency };
    using Category = Patrol::ESemanticCategory;
    struct Host {
        Patrol::Language robotLanguage = Patrol::Language::English;
        EMapType type = EMapType::Security;
        std::function<void(QPointF screenPoint)> onTapped = {};
        std::function<void()> onChangeSemantic = {}; // A marker was dragged.
    };

    static constexpr auto TempPinnedSemanticId = "temp";
    static constexpr double cellSize() { return 64; }

    // The first map sets the view up as it was saved; later ones change only what has changed.
    void SetupOrUpdate(const PatrolRecord::MapOperation &operation, const Patrol::WrappedOgmSet &ogmSet, Host host);
    void UpdateGo(const PatrolRecord::MapOperation &operation, const Patrol::WrappedOgmSet &ogmSet);
    void Clear();
    bool IsSetuped() const { return m_mapOperation.has_value(); }
    bool IsBlankMap() const { return !IsSetuped() || m_ogmSet.IsBlankMap(); }
    const Patrol::WrappedOgmSet &ogmSet() const { return m_ogmSet; }
    QImage floor() const { return m_floor; }
    // Painted only while they blink.
    QImage selectableCells() const { return m_selectableCells; }

    // In territory edit the chili peppers can be dragged, otherwise the patrol destination.
    void SetEditMode(bool isEditMode, bool isTerritoryEdit = false);
    bool IsEditMode() const { return m_isEditMode; }
    void RestartAnimateFloor();
    // For a screen that takes a destination on any free floor, though its view isn't of the type Emergency.
    // It counts from the next change of mode.
    void setBlinksOnAnyFloor(bool on) { m_blinksOnAnyFloor = on; }

    Q_INVOKABLE void MulZoom(bool isZoomIn);
    Q_INVOKABLE void AddRotate(bool isRight);
    Q_INVOKABLE void SetRotate(double angle);
    double GetRotate() const { return m_navigation.GetRotate(); }
    void SaveToPlayerPref() const;

    static QPointF ImageRootCoordToOgmCoord(QPointF imagePoint);
    static QPointF OgmCoordToImageRootCoord(QPointF position);
    QPointF ScreenPointToOgmCoord(QPointF screenPoint) const;
    QPointF screenPointOf(QPointF position) const;
    // Where a position lies in the view's item.
    QPointF placeOf(QPointF position) const;
    static QPointF positionOf(const MapMarker &marker) { return ImageRootCoordToOgmCoord(marker.position); }

    // For the keyboard, by position.
    void tapAt(QPointF position);
    // Otherwise they do nothing, wherever they are.
    bool takesTaps() const { return m_isEditMode || m_host.type == EMapType::Emergency; }
    // Where taps count, but not this one.
    bool refusesTapAt(QPointF position) const;
    void bringInSight(QPointF position);
    QPointF robotPosition() const { return destinationOf(m_selfMivo); }
    // All markers, and the robot's own.
    QList<MapMarker *> signs();
    // Where it is, or will be in a moment.
    static QPointF destinationOf(const MapMarker &marker) { return ImageRootCoordToOgmCoord(marker.DestPos); }

    // By position.
    bool IsUnknownOgmValueKind(QPointF position) const;
    bool IsSemanticSettable(QPointF position) const;
    bool IsPointedSemanticSettable(QPointF position) const;
    bool CanAddSemantic(QPointF position) const;
    bool CanAddPointedSemantic(QPointF position) const;
    bool IsTherePointedSemantic(QPointF position) const { return GetTherePointedSemantic(position, Category::pointed); }
    MapMarker *GetTherePointedSemantic(QPointF position, Category category) const;

    // Among the markers that are shown.
    bool HasPointedSemantic() const { return firstOf(Category::pointed); }
    int PatrolSemanticCnt() const;
    // Within half a cell of that image point, along both axes.
    bool ExistSemantic(Category category, QPointF imagePoint) const;
    MapMarker *GetActivePinnedSemanticGo() const { return firstOf(Category::pinned); }
    MapMarker *GetSemanticGo(const QString &id) const;
    // The one that can be edited under a finger.
    MapMarker *GetPatrolSemanticGo(QPointF screenPoint) const;
    std::optional<PatrolRecord::Semantic> GetPatrolSemantic(const MapMarker &marker) const;
    std::optional<PatrolRecord::Semantic> GetPatrolSemantic(QPointF screenPoint) const;

    // Changes that exist only in the view.
    void SetSemanticPosAndName(const QString &id, QPointF imagePoint, const QString &name);
    void AddTempPinnedSemantic(QPointF position, const QString &name);
    void RemoveTempPinnedSemantic();
    void SetTempPinnedSemanticId(const QString &id);
    void ResetModifiedSemanticInfo();

    // For territory edit. A press is answered with whether that marker may be dragged.
    std::function<void(int count)> UpdateRedChiliCount;
    std::function<bool(MapMarker &)> OnPressedHandle;
    std::function<void(MapMarker &)> OnTransformedHandle, OnReleasedHandle;

signals:
    void painted();

protected:
    void awake() override;
    void update() override;

private:
    const PatrolRecord::Map &record() const { return *m_mapOperation->map; }
    QPointF toViewport(QPointF screenPoint) const;
    QPointF shownPointOf(const PatrolRecord::Semantic &semantic, Category category) const;
    MapMarker *firstOf(Category category) const;
    void takeGrid(const Patrol::WrappedOgmSet &ogmSet);
    void takeMarkers();
    void setMarkers(const QList<MapMarker *> &list);
    void dressMarkers();
    void repaint();
    Task<> paintFloor();
    bool followViewport();
    void show();

    void press();
    void release();
    void transform();

    std::optional<PatrolRecord::MapOperation> m_mapOperation;
    Patrol::WrappedOgmSet m_ogmSet{{}, {}};
    Host m_host;
    MapNavigation m_navigation;
    QList<MapMarker *> m_markers;
    MapMarker m_selfMivo{{}, Category::self_position, this};
    QPointer<MapMarker> m_draggingSemantic;
    QImage m_floor, m_selectableCells;
    TaskHandle m_painting;
    bool m_isPlaced = false;
    bool m_isTappedByKey = false;
    bool m_isEditMode = false, m_isTerritoryEdit = false, m_blinksOnAnyFloor = false;
};

using SecurityMap = quor_1063_hontai_security_map;
