/*
 * Steps effects through their life on the test's clock, and checks the layers of a snapshot by
 * single pixels.
 */
#include "engine3d/effects/particle_effect.h"
#include "engine3d/effects/snapshot.h"
#include "engine3d/testing/scene_3d_fixture.h"

using Effects = Scene3DTest;

TEST_F(Effects, AnEffectPlaysForItsDelayItsLengthAndItsLastParticle)
{
    // Emission runs from 0.5 to 1.5 seconds, and the last particle fades at about 2.5. The checks
    // fall at about 1.4, 2.4 and 2.6.
    load3D(R"(Particles { objectName: "Glow"; color: "#f6b93b"; startDelay: 0.5; duration: 1; lifetime: 1 })");
    const ParticleEffect &effect = component<ParticleEffect>("Glow");
    EXPECT_TRUE(effect.isPlaying());
    EXPECT_FALSE(effect.isEmitting());
    advance(1.4);
    EXPECT_TRUE(effect.isEmitting());
    shot("particles");
    advance(1);
    EXPECT_TRUE(effect.isPlaying() && !effect.isEmitting());
    advance(0.2);
    EXPECT_FALSE(effect.isPlaying() || effect.isAlive());
}

TEST_F(Effects, LoopAndStopReachInnerEffectsAndLetTheParticlesFade)
{
    load3D(
        R"(Particles { objectName: "Outer"; playOnAwake: false
                       Particles { objectName: "Inner"; playOnAwake: false } })");
    ParticleEffect &outer = component<ParticleEffect>("Outer");
    const ParticleEffect &inner = component<ParticleEffect>("Inner");
    outer.setLoop(true);
    outer.play();
    advance(5);
    EXPECT_TRUE(inner.isEmitting());
    outer.stop();
    // stop() ends playing at once but leaves the effect alive until its last particles have faded.
    EXPECT_TRUE(inner.isAlive() && !inner.isPlaying());
    advance(1.1);
    EXPECT_FALSE(inner.isAlive());
}

TEST_F(Effects, ASnapshotHoldsItsLayersInOrderAndNoControls)
{
    // In the window the white rectangle covers both others and Back covers Front, so a red pixel
    // proves that the order of the list counts.
    loadQml(R"(Item {
        Rectangle { objectName: "Front"; width: 400; height: 400; color: "red" }
        Rectangle { objectName: "Back"; anchors.fill: parent; color: "blue" }
        Rectangle { anchors.fill: parent; color: "white" } })");
    QImage picture;
    const TaskHandle taking = tasks().run([&]() -> Task<> {
        picture = co_await Snapshot::take({item("Back"), item("Front")});
    });
    // Each check renders the window through grabWindow(); the comma drops that image and leaves
    // the task's state as the condition.
    ASSERT_TRUE(runUntil([&] { return window.grabWindow(), !taking.isRunning(); }));
    ASSERT_EQ(picture.size(), QSize(405, 720));
    // The edge of Front falls between these two pixels.
    EXPECT_EQ(picture.pixelColor(190, 190), Qt::red);
    EXPECT_EQ(picture.pixelColor(210, 210), Qt::blue);
    // JPEG loses detail, so only the size is compared.
    EXPECT_EQ(QImage::fromData(await(Snapshot::toJpeg(picture)), "JPEG").size(), picture.size());
}
