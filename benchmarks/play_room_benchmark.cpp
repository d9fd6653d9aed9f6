/*
 * Times the play room's start, rest and dice, and the reading of an event master. The three room
 * benchmarks build an Owner and go in through one helper, which returns when the room says it is
 * ready, so loading does not leak into what is timed next. Slow work is set against a yardstick
 * from the same run where there is one, a bare scene or Qt's reader, and the rest against fixed
 * limits.
 */
#include "benchmarks/owner.h"
#include "engine3d/physics/physics_space.h"
#include "playroom/events/limited_time_event_master.h"
#include "playroom/scene/play_room_scene.h"
#include "playroom/toys/toy_kinds.h"

#include <QJsonDocument>

using namespace quor_06_play;

namespace {

// The manager is looked up after enter, since it belongs to the scene, and is then polled by
// reference. The returned reference is good until the owner leaves.
quor_06_play_SceneManager &enterPlayRoom(Owner &owner)
{
    owner.enter("1006_play_common");
    auto &room = *world().findByType<quor_06_play_SceneManager>();
    owner.secondsUntil([&] { return *room.isRoomReady; });
    return room;
}

} // namespace

BENCHMARK(playRoomStart)
{
    Owner owner(bench);
    // Copied out while the room is open, because the rounds below leave it and still need the
    // name.
    const QString roomName = enterPlayRoom(owner).CurrentBgScene.SceneName();
    const auto bareScene = [&] {
        owner.enter("1006_play_common");
        world().addScene(roomName, world().findByType<BackgroundGestureHandler>()->object());
    };
    // In turns, so that whatever else the machine does weighs on both. Clearing away is no part of either.
    std::array<double, 11> bares, wholes;
    // With 11 rounds the median is a real sample: index 11 / 2 = 5, the sixth after sorting. One
    // slow round can't move it far.
    for (size_t round = 0; round < bares.size(); ++round) {
        owner.leave();
        bares[round] = bench.time(bareScene, 1);
        owner.leave();
        wholes[round] = bench.time([&] { enterPlayRoom(owner); }, 1);
    }
    std::ranges::sort(bares);
    std::ranges::sort(wholes);
    const double bare = bares[bares.size() / 2], whole = wholes[wholes.size() / 2];
    bench.require(world().find("OZLE_play"), "the robot is in the room");
    // The limit is on the ratio: a bare scene of 200 ms and a whole start of 260 ms give 1.3. The
    // milliseconds are just in the label.
    bench.report(QString("The play room's start (%1 ms), against its bare scene").arg(whole, 0, 'f', 0), whole / bare,
                 1.5, "times");
}

BENCHMARK(playRoomAtRest)
{
    Owner owner(bench);
    enterPlayRoom(owner);
    owner.wait(2);
    owner.reportRest("The play room", 1.2);
}

BENCHMARK(playRoomDice)
{
    Owner owner(bench);
    OZLEController &robot = *enterPlayRoom(owner).ozleController;
    QObject *jaws = robot.Attachment->GetItemAttachNode("Barb_Point001");
    auto *lying = world().spawn<Item::Dice>("PlayDice", world().find("ItemRoot"));
    auto *hanging = world().spawn<Item::Dice>("PlayDice", world().find("ItemRoot"));
    lying->transform()->setPosition({0.6f, 0.3f, -0.6f});
    // Placed beside the jaw's node first and attached after, so that the attachment begins with
    // the dice already in the mouth.
    hanging->transform()->setPosition(Transform3D::of(jaws)->position() + QVector3D(0, -0.025f, 0.025f));
    hanging->SetAnimationType_Attached(jaws, robot.object());
    hanging->ExProcAfterMivoAttach(jaws, robot.object());

    PhysicsSpace *physics = PhysicsSpace::around(jaws);
    const auto step = [&] {
        lying->PhysicsBody()->setAngularVelocity({4, 0, 4}); // Or it would fall asleep.
        physics->step(World::fixedDelta);
    };
    bench.report("Two dice, one in the robot's mouth: a step of the physics", bench.time(step, 101), 0.5, "ms");
    // The free dice starts at a height of 0.3, so a height below 0.1 shows that the steps really
    // moved it.
    bench.require(lying->transform()->position().y() < 0.1f && hanging->transform()->position().y() > 0.06f,
                  "one has fallen and the other hangs");
}

BENCHMARK(seasonMaster)
{
    const QString command = R"({"commandType": "ArrangeRoomItem", "args": {"nodeName": "event_root_01", "provider":
        {"providerType": "LoadObjectFromAssetBundle", "args": {"assetBundleName": "season", "assetName": "lantern"}}}})";
    // The command is repeated 500 times and joined by commas into the one %1. The event spans 2020
    // to 2100 to be current whenever this runs.
    const QString text = QString(R"({"specialEvents": [], "events": [{"startAt": "2020-01-01T00:00:00",
        "endAt": "2100-01-01T00:00:00", "contents": [{"sceneId": 1006, "commands": [%1]}]}]})")
                             .arg(QStringList(500, command).join(','));
    auto &master = LimitedTimeEvent::LimitedTimeEventMaster::Instance();

    const double qt = bench.time([&] { QJsonDocument::fromJson(text.toUtf8()); });
    const double ours = bench.time([&] { master.ApplyMaster(text); });
    bench.require(master.Events.value(0).contents.value(0).Commands.size() == 500, "all commands are built");
    bench.report("A master of 500 commands, read and built, against Qt's reader", ours / qt, 3, "times");
}
