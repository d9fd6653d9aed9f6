/*
 * Runs the camera item and the shutter against a fake camera and a fake phone. The fixture loads a
 * scene with a camera and a QR code view, so that a test can show the camera a code drawn by the
 * app itself. The tests cover reading, failing, closing, destruction during a wait, the background
 * and the album. Coroutines that must be interrupted are started with tasks().run(), the others
 * are awaited.
 */
#include "core/camera/album_shot.h"
#include "core/camera/camera_picture.h"
#include "core/util/camera_utility.h"
#include "engine/qr/qr_code.h"
#include "engine/testing/fake_camera.h"
#include "engine/testing/scene_fixture.h"
#include "engine3d/effects/snapshot.h"

namespace {

class Camera : public SceneTest {
public:
    Camera()
    {
        loadQml(R"(import Mivo.Core
            Item { CameraPicture { objectName: "Camera"; anchors.fill: parent }
                   QrCodeView { objectName: "Code"; x: 33; y: 101; width: 517; height: width } })");
    }
    CameraPicture &camera() { return component<CameraPicture>("Camera"); }
};

TEST_F(Camera, ReadsACodeOffAnotherScreen)
{
    Util::CameraUtility::BackupAndSetupCameraInitResolutionMode(Util::CameraUtility::ResolutionMode::FullHD);
    ASSERT_TRUE(await(camera().open()));
    EXPECT_EQ(shared<FakeCamera>().lines, 1080);
    for (const QString text : {R"({"wifiSetting":{"startWPS":{"pin":"00000000"}}})", "もち"}) {
        item("Code")->setProperty("text", text);
        shot("qr_code");
        const QImage screen = await(Snapshot::take({item("Code")}));
        // Turned by eight degrees, because a code held before a camera is seldom straight.
        shared<FakeCamera>().sees = screen.transformed(QTransform().rotate(8), Qt::SmoothTransformation);
        // Lets the new picture arrive. scan() begins with the latest one, which would still show
        // the code of the round before.
        step(3);
        EXPECT_EQ(await(camera().scan()), text);
    }
    // The largest QR code holds 2,953 bytes, so 5,000 letters can't be written.
    EXPECT_TRUE(QrCode::write(QString(5000, 'x')).isNull());
}

TEST_F(Camera, GivesUpWithoutAPicture)
{
    shared<FakeCamera>().sees = {};
    // One second more than the camera's patience, so that open() gives up by itself before the
    // test does.
    EXPECT_FALSE(await(camera().open(), CameraPicture::patience + 1));
    EXPECT_FALSE(shared<FakeCamera>().isOpen());
    // With no feed left, scan() returns its null text without waiting.
    EXPECT_TRUE(await(camera().scan()).isNull());
}

TEST_F(Camera, EndsAtOnceWhenItFailsAndTellsThatFromBeingClosed)
{
    const auto opening = tasks().run(camera().open());
    // open() is still waiting for its first picture here, and the failure has to end that wait
    // long before the ten seconds are over.
    emit shared<FakeCamera>().feed->failed();
    step();
    EXPECT_FALSE(opening.isRunning());
    EXPECT_TRUE(camera().hasFailed() && !camera().isOpen());

    for (const bool fails : {true, false}) {
        ASSERT_TRUE(await(camera().open()));
        const auto scan = tasks().run(camera().scan());
        // Both ways end the scan; only hasFailed() tells them apart. open() clears the flag, so
        // the second round doesn't inherit it from the first.
        fails ? emit shared<FakeCamera>().feed->failed() : camera().close();
        EXPECT_TRUE(runUntil([&] { return !scan.isRunning(); }, 5));
        EXPECT_EQ(camera().hasFailed(), fails);
    }
}

TEST_F(Camera, MayBeTakenAwayWhileItIsInUse)
{
    for (const bool isOpen : {false, true}) {
        loadQml("import Mivo.Core\nCameraPicture { objectName: 'Camera' }");
        if (isOpen)
            ASSERT_TRUE(await(camera().open()));
        // The item is destroyed once during open() and once during scan(), as each has a wait of
        // its own.
        const TaskHandle use = isOpen ? tasks().run(camera().scan()) : tasks().run(camera().open());
        // Takes the feed with it, by which the coroutine learns that it must leave without
        // touching the item.
        delete &camera();
        step();
        EXPECT_FALSE(use.isRunning());
        EXPECT_FALSE(shared<FakeCamera>().isOpen());
    }
}

TEST_F(Camera, RestsInTheBackground)
{
    ASSERT_TRUE(await(camera().open()));
    world().setInBackground(true);
    EXPECT_FALSE(shared<FakeCamera>().isOpen());
    // Changed during the rest, so the text can only come from a picture taken after the return.
    shared<FakeCamera>().sees = QrCode::write("hello");
    world().setInBackground(false);
    EXPECT_EQ(await(camera().scan()), "hello");
}

TEST_F(Camera, KeepsTwoPicturesOfOneSecondAndNoneWithoutPermission)
{
    ASSERT_TRUE(await(camera().open()));
    // Not awaited, so that both shots run at once and compete for the same second's name.
    tasks().run(AlbumShot::take({item("Camera")}));
    EXPECT_EQ(await(AlbumShot::take({item("Camera")})), AlbumShot::Outcome::Saved);
    const QStringList files = fakePhone.asked.scannedFiles;
    ASSERT_EQ(files.size(), 2);
    EXPECT_NE(files[0], files[1]);
    EXPECT_TRUE(files[0].endsWith("ar.jpeg") && !QImage(files[1]).isNull());

    fakePhone.state.missingPermissions = {"android.permission.READ_MEDIA_VIDEO"};
    const TaskHandle refused = tasks().run(AlbumShot::take({item("Camera")}));
    // The picture is taken before the question is asked, so the dialog isn't there at once.
    ASSERT_TRUE(runUntil([&] { return !fakePhone.asked.permissions.isEmpty(); }));
    fakePhone.answerPermission(false);
    EXPECT_TRUE(runUntil([&] { return !refused.isRunning(); }));
    // Still the two from before: a refused shot makes no sound.
    EXPECT_EQ(fakePhone.asked.shutterSounds, 2);
}

} // namespace
