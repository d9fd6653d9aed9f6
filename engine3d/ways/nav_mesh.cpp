/*
 * Turns a flat floor plan into a polygon mesh with Recast and answers questions about it with
 * Detour. The constructor runs the whole chain: floors become cells, obstacles and a margin are
 * cut out, the rest becomes polygons, and only the largest connected group is opened to queries.
 * Each query first brings its points onto the mesh through locate(). If any step of the build
 * fails, m_detour stays empty, and then no point and no way is found and move() stays where it is.
 */
#include "engine3d/ways/nav_mesh.h"

#include <QRectF>

#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>

#include <array>
#include <cmath>
#include <vector>

namespace {

// Half of it would take four times as long to build, which shows as a hitch whenever furniture comes or goes.
constexpr float cellSize = 0.02f;
// The plan is flat, so the mesh is built at height 0 with room for a nominal walker above it.
constexpr int headroomCells = 4;
// How far a simplified outline may stray from the cells it follows: 1.3 cells are 0.026 m.
constexpr float edgeToleranceCells = 1.3f;
constexpr int cornersPerPolygon = DT_VERTS_PER_POLYGON;
// Limits both the polygons a way may cross and the corners it may have.
constexpr int longestPath = 256;
// How far off the mesh the ends of a way or a step may lie.
constexpr float snapReach = 2;

// Recast hands out raw pointers, each kind with its own free function, which travels along as the
// deleter.
template <class T> using Owned = std::unique_ptr<T, void (*)(T *)>;

// Recast wants x, y, z triples; the plan's second coordinate becomes z.
std::vector<float> vertices(const QPolygonF &outline)
{
    std::vector<float> values;
    for (QPointF corner : outline)
        values.insert(values.end(), {float(corner.x()), 0, float(corner.y())});
    return values;
}

Owned<rcCompactHeightfield> walkableCells(rcContext *context, const FloorPlan &plan, float walkerRadius)
{
    QRectF extent;
    for (const QPolygonF &floor : plan.floors)
        extent |= floor.boundingRect();
    const float low[] = {float(extent.left()), 0, float(extent.top())};
    const float high[] = {float(extent.right()), 1, float(extent.bottom())};
    int width = 0;
    int depth = 0;
    rcCalcGridSize(low, high, cellSize, &width, &depth);

    const Owned<rcHeightfield> field(rcAllocHeightfield(), rcFreeHeightField);
    rcCreateHeightfield(context, *field, width, depth, low, high, cellSize, cellSize);
    for (const QPolygonF &floor : plan.floors) {
        const std::vector<float> corners = vertices(floor);
        // A fan of triangles round corner 0, which fills the outline only because it is convex.
        // The index counts floats: a square has 12 of them, so i is 6 and then 9, which makes two
        // triangles.
        for (size_t i = 6; i < corners.size(); i += 3)
            rcRasterizeTriangle(context, &corners[0], &corners[i - 3], &corners[i], RC_WALKABLE_AREA, *field);
    }

    Owned<rcCompactHeightfield> cells(rcAllocCompactHeightfield(), rcFreeCompactHeightfield);
    rcBuildCompactHeightfield(context, headroomCells, 1, *field, *cells);
    for (const QPolygonF &obstacle : plan.obstacles)
        rcMarkConvexPolyArea(context, vertices(obstacle).data(), int(obstacle.size()), -1, 1, RC_NULL_AREA, *cells);
    // Comes after the obstacles are marked, so that they get the walker's margin as well as the
    // floor's rim. A radius of 0.14 m takes off 7 cells. What is left is where the walker's centre
    // may be.
    rcErodeWalkableArea(context, qRound(walkerRadius / cellSize), *cells);
    return cells;
}

Owned<rcPolyMesh> polygons(rcContext *context, rcCompactHeightfield &cells)
{
    const Owned<rcContourSet> contours(rcAllocContourSet(), rcFreeContourSet);
    Owned<rcPolyMesh> mesh(rcAllocPolyMesh(), rcFreePolyMesh);
    // Each step reads what the one before it wrote, so the chain stops at the first that fails.
    const bool built = rcBuildDistanceField(context, cells) && rcBuildRegions(context, cells, 0, 16, 100)
                       && rcBuildContours(context, cells, edgeToleranceCells, 50, *contours)
                       && rcBuildPolyMesh(context, *contours, cornersPerPolygon, *mesh);
    // Without polygons load() fails too, which leaves the NavMesh without a Detour.
    if (!built)
        mesh->npolys = 0;
    return mesh;
}

// The shoelace formula, in square cells. Each polygon takes 2 * nvp entries, first its corners and
// then its neighbours, and one with fewer corners is padded with RC_MESH_NULL_IDX. A square of 10
// by 10 cells sums to 200 and gives 100.
float area(const rcPolyMesh &mesh, int polygon)
{
    const unsigned short *corners = &mesh.polys[polygon * 2 * mesh.nvp];
    float twice = 0;
    for (int i = 0; i < mesh.nvp && corners[i] != RC_MESH_NULL_IDX; ++i) {
        const bool isLast = i + 1 == mesh.nvp || corners[i + 1] == RC_MESH_NULL_IDX;
        const unsigned short *a = &mesh.verts[corners[i] * 3];
        const unsigned short *b = &mesh.verts[corners[isLast ? 0 : i + 1] * 3];
        twice += float(a[0] * b[2] - b[0] * a[2]);
    }
    return std::abs(twice) / 2;
}

// Detour's queries only see polygons with a flag.
void flagLargestIsland(rcPolyMesh &mesh)
{
    std::vector<bool> seen(mesh.npolys);
    std::vector<int> largest;
    float largestArea = 0;
    // Gathers each group of connected polygons by flooding from its first one. The island is its
    // own queue: it grows while it is walked, so it has to be walked by index.
    for (int first = 0; first < mesh.npolys; ++first) {
        if (seen[first])
            continue;
        seen[first] = true;
        std::vector<int> island{first};
        float islandArea = 0;
        for (size_t i = 0; i < island.size(); ++i) {
            islandArea += area(mesh, island[i]);
            for (int edge = 0; edge < mesh.nvp; ++edge) {
                const int neighbour = mesh.polys[(island[i] * 2 + 1) * mesh.nvp + edge];
                // An edge without a neighbour holds RC_MESH_NULL_IDX, which is above every polygon
                // number and fails this test.
                if (neighbour < mesh.npolys && !seen[neighbour]) {
                    seen[neighbour] = true;
                    island.push_back(neighbour);
                }
            }
        }
        if (islandArea > largestArea) {
            largestArea = islandArea;
            largest = std::move(island);
        }
    }
    // The polygons of the other islands keep flag 0 and stay invisible to the queries.
    for (int polygon : largest)
        mesh.flags[polygon] = 1;
}

bool load(dtNavMesh &target, const rcPolyMesh &mesh)
{
    dtNavMeshCreateParams params{};
    params.verts = mesh.verts;
    params.vertCount = mesh.nverts;
    params.polys = mesh.polys;
    params.polyAreas = mesh.areas;
    params.polyFlags = mesh.flags;
    params.polyCount = mesh.npolys;
    params.nvp = mesh.nvp;
    // The mesh's corners are whole cells, and these sizes turn them back into metres. They have to
    // be those it was built with.
    params.cs = params.ch = cellSize;
    params.walkableHeight = params.walkableClimb = headroomCells * cellSize;
    params.buildBvTree = false;
    rcVcopy(params.bmin, mesh.bmin);
    rcVcopy(params.bmax, mesh.bmax);

    unsigned char *data = nullptr;
    int size = 0;
    // DT_TILE_FREE_DATA makes the dtNavMesh the owner of the data, which it frees along with the
    // tile.
    return dtCreateNavMeshData(&params, &data, &size) && dtStatusSucceed(target.init(data, size, DT_TILE_FREE_DATA));
}

} // namespace

// The query points to the mesh beside it. On the heap both keep their address when the NavMesh
// gets them, and the query, declared later, goes first.
struct NavMesh::Detour {
    dtNavMesh mesh;
    dtNavMeshQuery query;
    dtQueryFilter filter;
};

// A point on the mesh and the polygon it lies in; 0 is no polygon.
struct NavMesh::Place {
    dtPolyRef polygon = 0;
    float at[3] = {};
};

NavMesh::NavMesh(const FloorPlan &plan, float walkerRadius) : m_height(plan.height)
{
    if (plan.floors.isEmpty())
        return;
    rcContext context(false);
    const auto mesh = polygons(&context, *walkableCells(&context, plan, walkerRadius));
    flagLargestIsland(*mesh);
    auto detour = std::make_unique<Detour>();
    if (load(detour->mesh, *mesh) && dtStatusSucceed(detour->query.init(&detour->mesh, 2 * longestPath)))
        m_detour = std::move(detour);
}

// Defined here because Detour is an incomplete type in the header.
NavMesh::~NavMesh() = default;

std::optional<QVector3D> NavMesh::nearestPoint(QVector3D point, float maxDistance) const
{
    const auto place = locate(point, maxDistance);
    if (!place)
        return std::nullopt;
    const QVector3D nearest(place->at[0], m_height, place->at[2]);
    // locate() looks only at x and z, so the height counts here: a point 0.5 above the floor isn't
    // found within 0.2.
    return nearest.distanceToPoint(point) <= maxDistance ? std::optional(nearest) : std::nullopt;
}

QList<QVector3D> NavMesh::findPath(QVector3D from, QVector3D to) const
{
    const auto start = locate(from, snapReach);
    const auto end = locate(to, snapReach);
    if (!start || !end)
        return {};

    // Detour's search measures between the middles of edges and may bend a way that is in plain sight.
    std::array<dtPolyRef, longestPath> corridor{};
    int length = 0;
    float freeShare = 0;
    float wallNormal[3];
    m_detour->query.raycast(start->polygon, start->at, end->at, &m_detour->filter, &freeShare, wallNormal,
                            corridor.data(), &length, longestPath);
    // The ray's last polygon is the end's own only if nothing stands between, polygons being
    // convex. Otherwise the search fills the corridor anew.
    if (length == 0 || corridor[length - 1] != end->polygon) {
        m_detour->query.findPath(start->polygon, end->polygon, start->at, end->at, &m_detour->filter, corridor.data(),
                                 &length, longestPath);
    }

    std::array<float, 3 * longestPath> points{};
    int count = 0;
    // Pulls the way taut inside the corridor and returns both ends and the bends between them, so
    // a clear line has just two points.
    m_detour->query.findStraightPath(start->at, end->at, corridor.data(), length, points.data(), nullptr, nullptr,
                                     &count, longestPath);
    QList<QVector3D> corners;
    for (int i = 0; i < count; ++i)
        corners.append({points[3 * i], m_height, points[3 * i + 2]});
    return corners;
}

QVector3D NavMesh::move(QVector3D from, QVector3D offset) const
{
    const auto start = locate(from, snapReach);
    if (!start)
        return from;
    // The height of the step is ignored; the result always lies at the floor's height, unless the
    // start was too far off and comes back unchanged.
    const float wanted[] = {start->at[0] + offset.x(), start->at[1], start->at[2] + offset.z()};
    float reached[3];
    std::array<dtPolyRef, 16> crossed{};
    int count = 0;
    m_detour->query.moveAlongSurface(start->polygon, start->at, wanted, &m_detour->filter, reached, crossed.data(),
                                     &count, int(crossed.size()));
    return {reached[0], m_height, reached[2]};
}

std::optional<NavMesh::Place> NavMesh::locate(QVector3D point, float reach) const
{
    if (!m_detour)
        return std::nullopt;
    // The point's own height is left out, so the search begins next to the flat mesh however high
    // the point is.
    const float center[] = {point.x(), cellSize, point.z()};
    // Most points lie on the mesh, and the cost grows with the polygons in reach.
    for (const float radius : {std::min(reach, cellSize), reach}) {
        const float box[] = {radius, 1, radius};
        Place place;
        m_detour->query.findNearestPoly(center, box, &m_detour->filter, &place.polygon, place.at);
        // Detour searches a box, whose corners are farther away than its half width. With a reach
        // of 2, a hit that is off by 1.9 both ways is 2.69 away and is refused.
        if (place.polygon && std::hypot(place.at[0] - point.x(), place.at[2] - point.z()) <= radius)
            return place;
    }
    return std::nullopt;
}
