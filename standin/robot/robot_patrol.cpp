/*
 * Keeps the "patrol/map" record: creates, grows, turns and forgets the map, places markers on it
 * and moves the robot across it. Messages take effect through later() or play(), so a robot that
 * is offline or silent ignores them. changeMap stamps the time of a change and creates the record
 * where there is none. A remote walk and a face being learned each hold an id, and stop once that
 * id is no longer the current one.
 */
#include "standin/cloud.h"
#include "standin/robot/floor_plan.h"

#include <QLineF>
#include <QTransform>

// The robot's map, its ways on it and the faces that it learns.
namespace standin {
namespace {

constexpr QPointF start(2.5, 2.75); // Where a robot is first put down.
constexpr auto placeOf = FloorPlan::placeOf;

void moveTo(const Data &thing, QPointF place)
{
    // Merging keeps the thing's other fields, such as its yaw or category.
    thing.merge({{"x", place.x()}, {"y", place.y()}});
}

void removeDestination(const Data &map)
{
    // Removing one is enough, as followRemoteOrder clears the former destination before it adds
    // another.
    if (const auto destination = map["semantics"].find("category", "pointed"))
        destination->remove();
}

void reportWalk(const Data &map, const QString &state)
{
    // The state is stored as JSON text, not as a nested object.
    map.at("selfPosition/walkAroundState").set(toText(Object{{"state", state}}));
}

// An order for its head or its voice moves it nowhere.
void takeStep(const Data &self, const Object &order, const FloorPlan &floor)
{
    // Missing params read as 0, so an order without a distance leaves the robot in its place.
    const double distance = order["params"]["walk_distance"].toDouble();
    // A sideways step goes at a right angle to the yaw without changing it: with yaw 0 and a
    // distance of 0.5, y grows by 0.5.
    const int direction = self["yaw"].integer() + (order["node_name"] == "MoveSideways" ? 90 : 0);
    if (const QPointF next = placeOf(self) + QTransform().rotate(direction).map(QPointF(distance, 0));
        floor.isFree(next))
        moveTo(self, next);
    // Comes after the step, which still uses the old yaw. The added 360 keeps a turn to the other
    // side from going negative: 10 - 30 becomes 340.
    self["yaw"].set((self["yaw"].integer() + order["params"]["turn_angle"].toInt() + 360) % 360);
}

} // namespace

FloorPlan ScriptedRobot::floorPlan() const
{
    return FloorPlan::of(data("patrol/map"), m_cloud->data("floorOfHome"));
}

void ScriptedRobot::walkTo(QPointF place) const
{
    const Data self = data("patrol/map/selfPosition");
    // QLineF counts angles counter-clockwise on a y axis that points down, while yaw runs the
    // other way: a stride towards greater y has the angle 270 and gives yaw 90. A stride of no
    // length has no direction, so the yaw stays.
    if (const QLineF stride(placeOf(self), place); !stride.isNull())
        self["yaw"].set(qRound(360 - stride.angle()) % 360);
    moveTo(self, place);
}

Object ScriptedRobot::map() const
{
    const Data map = data("patrol/map");
    // Stands in until there is a record. The empty "ogm" is what explore and lookAroundNewHome
    // take as "no map yet".
    if (!map.exists())
        return {{"id", "map-0"}, {"groupID", "-1"}, {"ogm", List()}, {"semantics", List()}, {"updatedAt", 0}};
    // During an upload the map looks new at every call, and afterwards its time stands still. If
    // uploads run until 1030, a call at 1010 gives 1010 and one at 1100 gives 1030, unless the map
    // itself changed later.
    const double uploadedAt = std::min(m_cloud->clock().now(), data("patrol/uploadsUntil").number());
    const QJsonValue named = inLanguage(map.value(), data("setting/general/cognitiveLanguage").text());
    return merged(named.toObject(),
                  {{"ogm", floorPlan().grid()}, {"updatedAt", std::max(map["updatedAt"].number(), uploadedAt)}});
}

void ScriptedRobot::changeMap(const Object &changes) const
{
    // Group "-1" marks a map that has no home yet; explore replaces it.
    if (!data("patrol/map").exists())
        data("patrol/map").set(Object{{"id", "map-0"}, {"groupID", "-1"}, {"floor", List()}, {"semantics", List()}});
    // The stamp is merged last, so it wins over an "updatedAt" among the changes.
    data("patrol/map").merge(merged(changes, {{"updatedAt", m_cloud->clock().stamp()}}));
}

void ScriptedRobot::uploadMap(const Object &attributes) const
{
    later([timeout = attributes["timeout"].toDouble()](const ScriptedRobot &robot) {
        // The upload window opens even for a stubborn robot; only the new id below depends on its
        // temper and on the lock.
        robot.data("patrol/uploadsUntil").set(robot.m_cloud->clock().now() + timeout);
        if (robot.data("patrol/isMapLocked").flag() && !robot.isStubborn())
            robot.changeMap({{"id", robot.m_cloud->newId("upload")}});
    });
}

void ScriptedRobot::lockMap(const Object &attributes) const
{
    // Whatever isn't "maplock" unlocks.
    later([locks = attributes["action"] == "maplock"](const ScriptedRobot &robot) {
        robot.data("patrol/isMapLocked").set(locks);
    });
}

void ScriptedRobot::desireMarker(const QString &id, const std::optional<Object> &marker) const
{
    later([=](const ScriptedRobot &robot) {
        constexpr int mostPeppers = 10;
        if (robot.isStubborn())
            return;
        // Makes sure that there is a map to hold the marker, and renews its time even if no marker
        // changes in the end.
        robot.changeMap({});
        const Data markers = robot.data("patrol/map/semantics");
        // A known marker is changed or, without a new value, removed.
        if (const auto known = markers.find("id", id))
            return marker ? known->merge(*marker) : known->remove();
        if (!marker)
            return;
        markers.append(merged(*marker, {{"id", id}, {"groupID", robot.data("patrol/map/groupID").value()}}));
        const auto isPepper = [](const Data &other) { return other["category"].text() == "restriction"; };
        // Counted after the append, so the eleventh pepper costs one of them its place.
        if (std::ranges::count_if(markers.children(), isPepper) > mostPeppers)
            markers.find("category", "restriction")->remove();
    });
}

void ScriptedRobot::prepareRotation(const Object &) const
{
    later([](const ScriptedRobot &robot) {
        // desireRotation accepts only the map's current id, so a rotation meant for the map before
        // this one no longer applies.
        if (!robot.isStubborn())
            robot.changeMap({{"id", robot.m_cloud->newId("upload")}});
    });
}

void ScriptedRobot::desireRotation(const QString &mapId, double degrees) const
{
    later([=](const ScriptedRobot &robot) {
        const Data map = robot.data("patrol/map");
        if (robot.isStubborn() || map["id"].text() != mapId)
            return;
        // Turns the floor first, then the markers and the robot by the same angle around the
        // origin. A turn of 90 degrees takes a marker from (2, 1) to (-1, 2).
        robot.changeMap(robot.floorPlan().turned(degrees).toMap());
        for (const Data &thing : map["semantics"].children() + QList{map["selfPosition"]})
            moveTo(thing, QTransform().rotate(degrees).map(placeOf(thing)));
        // The robot's own heading has to turn along, or its next step would go the wrong way on
        // the turned map.
        map.at("selfPosition/yaw").set((map.at("selfPosition/yaw").integer() + int(degrees)) % 360);
    });
}

void ScriptedRobot::lookAroundNewHome() const
{
    // Called by a timer a minute after set-up, so the state is asked anew here.
    if (!data("status/userSetupCompleted").flag())
        return;
    // Asks for an empty grid and not for a missing record, since changeMap may already have made
    // an empty one.
    if (map()["ogm"].toArray().isEmpty()) {
        const QString group = m_cloud->newId("home");
        const Object station{
            {"id", m_cloud->newId("station")}, {"groupID", group}, {"x", 0.5}, {"y", 0.5}, {"type", "object"},
            {"category", "charging_station"}};
        data("patrol/map")
            .set(Object{{"id", m_cloud->newId("upload")},
                        {"groupID", group},
                        {"selfPosition", Object{{"x", start.x()}, {"y", start.y()}, {"yaw", 90}}},
                        {"semantics", List{station}}});
        // Gives the new record its "updatedAt".
        changeMap({});
    }
    if (!data("setting/camera/shootEnabled").flag())
        return;
    // The subtraction happens before each use, so the photos are 30, 20, 10 and 0 seconds old.
    for (double secondsAgo = 40; const char *motif : {"person", "window", "ball", "snack"}) {
        data("photos").append(Object{{"cpid", m_cloud->newId("first-photo")},
                                     {"motif", motif},
                                     {"takenAt", m_cloud->clock().now() - (secondsAgo -= 10)}});
    }
}

void ScriptedRobot::explore(const Object &) const
{
    if (!map()["ogm"].toArray().isEmpty())
        return; // It has seen all there is.
    // Three steps of waiting, in which a stubborn robot gives up before it changes anything.
    QList<Step> steps(3, [](const ScriptedRobot &robot) { return !robot.isStubborn(); });
    // From 0.75 to 5.75 that makes 21 steps, each with a wider part of the home around the start.
    for (double reach = 0.75; reach < 6; reach += 0.25) {
        steps.append([=, group = m_cloud->newId("home")](const ScriptedRobot &robot) {
            const FloorPlan home = FloorPlan::of({}, robot.m_cloud->data("floorOfHome"));
            robot.changeMap(home.around(start, reach).toMap());
            // The first step finds "-1" and sets the group and the robot's place; later ones keep
            // both, although each carries an id of its own.
            if (robot.data("patrol/map/groupID").text() == "-1")
                robot.changeMap({{"groupID", group}, {"selfPosition", Object{{"x", start.x()}, {"y", start.y()}}}});
            return true;
        });
    }
    play(steps);
}

void ScriptedRobot::forgetMap(const Object &) const
{
    later([](const ScriptedRobot &robot) {
        if (robot.isStubborn())
            return;
        robot.data("patrol/map").remove();
        robot.data("patrol/missions").remove();
        // Leaves an empty map with group "-1" behind, from which explore can begin again.
        robot.changeMap({});
    });
}

void ScriptedRobot::switchRemoteMode(const Object &attributes) const
{
    later([starts = attributes["action"] == "start"](const ScriptedRobot &robot) {
        robot.data("patrol/isRemoteControlled").set(starts);
        // This also ends a remote walk, whose steps look for their destination.
        if (!starts)
            removeDestination(robot.data("patrol/map"));
    });
}

void ScriptedRobot::followRemoteOrder(const Object &attributes) const
{
    // A single movement takes one step of time; only "Explore" is played as a longer walk.
    if (attributes["node_name"] != "Explore") {
        return later([attributes](const ScriptedRobot &robot) {
            if (robot.data("patrol/isRemoteControlled").flag() && robot.data("patrol/map/selfPosition").exists())
                takeStep(robot.data("patrol/map/selfPosition"), attributes, robot.floorPlan());
        });
    }
    constexpr int stepCount = 8;
    const QPointF goal(attributes["params"]["dest_x"].toDouble(), attributes["params"]["dest_y"].toDouble());
    const QString id = m_cloud->newId("destination");
    const Data map = data("patrol/map");

    QList<Step> steps{[=](const ScriptedRobot &robot) {
        if (robot.isStubborn() || !robot.data("patrol/isRemoteControlled").flag())
            return false;
        // An earlier walk loses its destination here and stops at its next step.
        removeDestination(map);
        map["semantics"].append(Object{{"id", id},
                                       {"groupID", map["groupID"].value()},
                                       {"x", goal.x()},
                                       {"y", goal.y()},
                                       {"type", "place"},
                                       {"category", "pointed"}});
        reportWalk(map, "registration");
        return true;
    }};
    for (int left = stepCount; left > 0; --left) {
        steps.append([=](const ScriptedRobot &robot) {
            // Gone if the remote mode ended or a newer order replaced it.
            if (!map["semantics"].find("id", id))
                return false;
            const QList<QPointF> way = robot.floorPlan().way(placeOf(map["selfPosition"]), goal);
            // Plans anew from the current place and covers an equal share of what is left: of 17
            // places with 8 steps left it takes index 16 / 8 = 2, and with 1 left the last place.
            // If there is no way, value() falls back to the goal itself.
            robot.walkTo(way.value((way.size() - 1) / left, goal));
            reportWalk(map, left > 1 ? "moving" : "arrived");
            if (left == 1)
                removeDestination(map);
            return true;
        });
    }
    play(steps);
}

void ScriptedRobot::startMeeting(const Object &) const
{
    data("patrol/meeting").set(m_cloud->newId("meeting"));
}

void ScriptedRobot::stopMeeting(const Object &) const
{
    data("patrol/meeting").remove();
}

void ScriptedRobot::learnFace(const Object &person) const
{
    // Holds the meeting of the moment when the message came. If that meeting is over or another
    // has begun by the time the face is learned, nothing is stored.
    const auto remember = [person, meeting = data("patrol/meeting").text()](const ScriptedRobot &robot) {
        if (robot.isStubborn() || meeting.isEmpty() || robot.data("patrol/meeting").text() != meeting)
            return;
        const QStringList looks{"boy-7fb2e0", "elder-6fae7c", "boy-f4799f", "elder-e99a7a"};
        const Data people = robot.data("patrol/people");
        // The looks go round: with four people known, 4 % 4 = 0 gives the fifth the first look
        // again.
        people.append(merged(person, {{"id", robot.m_cloud->newId("person-new")},
                                      {"photoETag", robot.m_cloud->newId("face-new")},
                                      {"looks", looks[people.list().size() % looks.size()]},
                                      {"registrationType", "MANUAL"},
                                      {"updatedAt", robot.m_cloud->clock().stamp()}}));
    };
    // Waits 6 seconds unless told otherwise, and later() adds one more robot delay.
    m_cloud->clock().after(data("patrol/secondsToLearnFace").value().toDouble(6),
                           [robot = *this, remember] { robot.later(remember); });
}

} // namespace standin
