/*
 * Plays the picture book screen through from outside, with a fake phone, camera and cloud. A test
 * calls follow(), which signs in if nobody is, registers a book id as a deep link and opens the
 * screen; it then answers popups with choose() and waits for named objects in the 3D world. What a
 * test changes about the robot, the phone or the camera has to stand before the step that reads
 * it, so such lines mostly come before follow(). Ways out to the home screen end in expectHome(),
 * which also wants the link used up.
 */
#include "contents/book/book_operator.h"
#include "core/files/file_utility.h"
#include "core/files/photo_album.h"
#include "engine/testing/fake_camera.h"
#include "engine3d/space/transform_3d.h"
#include "owner/links/deep_link_manager.h"
#include "setup/testing/setup_fixture.h"

namespace {

class PictureBook : public SetupTest {
public:
    PictureBook()
    {
        cloud.load({"books"});
        // The update screen matters here only as a destination: one test checks its scene name and
        // nothing inside it.
        emptyScreens(*this, {Screens::SystemUpdate});
    }

    void follow(const QString &bookId)
    {
        // A test may sign in first, to change the robot list before the link is followed. A second
        // follow() leaves that list alone too.
        if (!GlobalParams::IsSignIn())
            signInOwner();
        // open() is given no book, so the id has to be waiting in the link manager beforehand.
        DeepLinkManager::Instance().BookId = bookId;
        open(Screens::PictureBook);
    }
    void expectHome()
    {
        EXPECT_TRUE(arrivesAt(Screens::Home));
        EXPECT_FALSE(DeepLinkManager::Instance().IsAnyRegistered());
    }
};

TEST_F(PictureBook, FollowsTheRobotFromTheCoverToTheEnd)
{
    follow("moon");
    ASSERT_TRUE(sees(QUOR_STR_GUD_FOOD_TOP_ARMODE));
    look("book_notice");
    choose(QUOR_STR_BTN_GENERAL_OK);
    look("book_cover");
    for (const char *picture : {"House", "Moon", "Cloud", "Star"}) {
        // Waits for an object, not for a length of time. The names stand in reading order, and the
        // message tells which picture stayed away.
        ASSERT_TRUE(waitFor([=] { return world().find(picture); })) << picture;
        look(QString("book_") + picture);
    }
    // Two taps in a row may keep only one picture; the count of scanned files below checks it.
    tap("SSButton");
    tap("SSButton");
    choose(QUOR_STR_LBL_PICTURE_BOOK_HELP);
    look("book_help");
    choose(QUOR_STR_BTN_GENERAL_OK);
    EXPECT_EQ(fakePhone.asked.scannedFiles.size(), 1);
    ASSERT_TRUE(sees(QUOR_STR_BTN_REGST_TO_HOME));
    look("book_end");
    choose(QUOR_STR_BTN_REGST_TO_HOME);
    expectHome();
    EXPECT_FALSE(shared<FakeCamera>().isOpen());
}

TEST_F(PictureBook, IsNotBegunAnewWhenTheAnswerGetsLost)
{
    follow("moon");
    // The delay of 100 outlasts the 45 advanced below, so the answer is still missing when the
    // requests are counted. A second post would mean that the reading was begun twice.
    cloud.switches.delay("POST /message", 100, 1);
    choose(QUOR_STR_BTN_GENERAL_OK);
    ASSERT_TRUE(waitFor([] { return world().find("Moon"); }));
    EXPECT_FALSE(UIDisabledManager::Enable()) << "The book can be used";
    advance(45, coarseFrame);
    EXPECT_EQ(cloud.requests("POST /message").size(), 1);
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR)));
}

TEST_F(PictureBook, SaysThatAPictureCouldNotBeKept)
{
    follow("moon");
    // A plain file at the folder's path makes saving fail without having to fill the disk.
    Util::Utility::SaveFile(Util::Utility::GetPhotoSavePath(), "a file where the folder should be");
    choose(QUOR_STR_BTN_GENERAL_OK);
    ASSERT_TRUE(waitFor([&] { return item("SSButton")->isVisible(); }));
    holdStill();
    tap("SSButton");
    EXPECT_TRUE(sees(QUOR_STR_ERR_PHOTO_SAVE_LOW_FREESPACE));
}

TEST_F(PictureBook, IsReadWithoutACameraToo)
{
    shared<FakeCamera>().sees = {};
    follow("moon");
    choose(QUOR_STR_BTN_GENERAL_OK);
    ASSERT_TRUE(sees(QUOR_STR_ERR_GENERAL_CAMERA));
    // The first OK closes the notice, this one the camera error. The error doesn't end the book,
    // unlike a refused permission.
    choose(QUOR_STR_BTN_GENERAL_OK);
    EXPECT_TRUE(waitFor([] { return world().find("Moon"); }));
}

TEST_F(PictureBook, CarriesDropsAndForgetsObjectsFromStepToStep)
{
    signInOwner();
    // The steps are to come from Operate() below, not from the robot.
    cloud.switches.robotTemper = Temper::Silent;
    follow("moon");
    choose(QUOR_STR_BTN_GENERAL_OK);
    holdStill();
    // "m" is in all three steps and "star" only in the first. The entry "nothing" and the command
    // "Sing" must not keep the pictures beside them from being shown.
    QByteArray master = R"({"contents": [
        {"option": "a", "commands": [{"commandType": "Display", "displayParams": [
            {"id": "m", FROM "moon", "scale": 2, "offset": {"x": 0.01}}, {FROM "star"}, {FROM "nothing"}]}]},
        {"option": "b", "commands": [{"commandType": "Sing"}, {"commandType": "Display", "displayParams": [
            {"id": "m", FROM "moon", "scale": 2, "offset": {"y": 0.02}, "position": {"top": true, "bottom": true}}]}]},
        {"option": "c", "commands": [{"commandType": "Display", "displayParams": [
            {"id": "m", FROM "moon", "perspective": true, "position": {"top": true, "right": true}}]}]}]})";
    // FROM shortens the two asset keys: {FROM "star"} becomes {"assetBundleName":
    // "books/moon/pictures", "assetName": "star"}.
    master.replace("FROM", R"("assetBundleName": "books/moon/pictures", "assetName":)");
    auto &book = *world().findByType<quor_1076_book_operator>();
    book.SetBookMaster(Json::read<BookMaster>(master).value(), {});
    const auto turnTo = [&](const QString &option) { book.Operate(option), step(3); };

    turnTo("a");
    // QPointer becomes null when its object is destroyed. That tells a moon that was carried over,
    // as in "b", from a new one of the same name, as in "c".
    const QPointer moon = object("FlatAnchors/transCenter/Moon");
    EXPECT_TRUE(world().find("Star"));
    turnTo("b");
    EXPECT_FALSE(world().find("Star"));
    ASSERT_TRUE(moon);
    // The new offset replaces the old one: (0, 0.02, 0), not (0.01, 0.02, 0).
    EXPECT_LT((Transform3D::of(moon)->position() - QVector3D(0, 0.02f, 0)).length(), 1e-5);
    EXPECT_EQ(Transform3D::of(moon)->localScale().x(), 4);
    // The perspective picture hangs under other anchors, and the test wants a new object there,
    // with the flat one gone.
    turnTo("c");
    EXPECT_TRUE(!moon && world().find("PerspectiveAnchors/transTopRight/Moon"));
    // An option that no step has clears the pictures.
    turnTo("unknown");
    EXPECT_FALSE(world().find("Moon"));
}

TEST_F(PictureBook, NeedsARobotThatCanRead)
{
    speakJapanese();
    cloud.robot().data("hospitalized").set(true);
    signInOwner();
    app().SetHospitalized({{Cloud::robotId, true}});
    follow("moon");
    ASSERT_TRUE(sees("Mochi"));
    choose(QUOR_STR_BTN_GENERAL_OK);
    expectHome();

    app().SetRobotInfo(Cloud::newRobotId, "Kuro", "male", "", true, "", "", "7.00", {});
    follow("no such book");
    // With a second robot in the list, picking the one in hospital leads back to the chooser.
    // Before, as the only robot, it led home.
    choose("Mochi");
    choose(QUOR_STR_BTN_GENERAL_OK);
    look("book_chooser");
    choose("Kuro");
    ASSERT_TRUE(sees(QUOR_STR_ERR_OZLEPLAY_CONNECT_ERR));
    // The unknown book fails only after the choice, so the chosen robot is already the current
    // one.
    EXPECT_EQ(app().cdid(), Cloud::newRobotId);
    choose(QUOR_STR_BTN_GENERAL_OK);
    expectHome();
}

TEST_F(PictureBook, WaitsForTheAnswerAboutTheCamera)
{
    fakePhone.state.missingPermissions = {"android.permission.CAMERA"};
    follow("moon");
    ASSERT_TRUE(waitFor([&] { return !fakePhone.asked.permissions.isEmpty(); }));
    // An open question must not count as a refusal, however long the owner takes; the error may
    // come only after the answer below.
    advance(20, coarseFrame);
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_ERR_FOOD_TOP_AND_PERMISSION_CAMERA)));
    fakePhone.answerPermission(false);
    ASSERT_TRUE(sees(QUOR_STR_ERR_FOOD_TOP_AND_PERMISSION_CAMERA));
    choose(QUOR_STR_BTN_GENERAL_OK);
    expectHome();
}

TEST_F(PictureBook, LeadsHomeWithoutARobotAndToTheUpdateWithAnOldOne)
{
    cloud.robot().data("status/firmwareVersion").set("2.80");
    follow("moon");
    choose(QUOR_STR_BTN_GENERAL_DO_UPDATE);
    advance(2, coarseFrame);
    EXPECT_EQ(world().sceneName(), SceneRoute::of(Screens::SystemUpdate)->scene);

    // The owner stays signed in, so follow() doesn't sign in again and the screen meets an empty
    // robot list.
    app().InitRobotInfoList();
    follow("moon");
    ASSERT_TRUE(sees(QUOR_STR_ERR_PICTURE_BOOK_NO_OZLE));
    choose(QUOR_STR_BTN_GENERAL_OK);
    expectHome();
}

} // namespace
