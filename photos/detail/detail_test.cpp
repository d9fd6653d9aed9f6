/*
 * Tests the view of a single photo: moving between photos, saving, sharing, panoramas, deleting
 * and challenges. Each test opens the album in the fixture's constructor and then a photo by its
 * index, where index 0 is photo-12, 1 is photo-11 and 2 is photo-10. Input goes through simulated
 * drags, touches, taps and keys, with a pause after each for the movement to end. What the app has
 * done is then read from the view, the save folder, the phone's record of shares or the simulated
 * server.
 */
#include "core/files/file_utility.h"
#include "core/files/photo_album.h"
#include "engine/scene/stage.h"
#include "photos/testing/album_fixture.h"
#include "playroom/challenges/challenge_event_master.h"
#include "ui/web/testing/loads_web_engine.h"

#include <QAccessible>
#include <QBuffer>
#include <QTest>

using namespace standin;

namespace {

// A rough measure of how unlike two pictures are, 0 for the same. Both are scaled to 32 by 32
// first, so a thumbnail can be compared with a full picture, and the differences in grey are added
// up. The running number gives the column by its remainder and the row by its quotient: pixel 33
// is column 1, row 1.
int difference(QImage a, QImage b)
{
    constexpr int side = 32;
    a = a.scaled(side, side);
    b = b.scaled(side, side);
    int sum = 0;
    for (int pixel = 0; pixel < side * side; ++pixel)
        sum += std::abs(qGray(a.pixel(pixel % side, pixel / side)) - qGray(b.pixel(pixel % side, pixel / side)));
    return sum;
}

class PhotoDetail : public AlbumTest {
public:
    PhotoDetail()
    {
        Prefs::SetBool("PhotoFrameFirstTime", true);
        openAlbum();
    }

    static QString inView() { return detail().SelectedPhotoData()->cpid; }

    // A drag to the left starts near the right edge and the other way round, so that long ones
    // fit: -350 goes from 380 to 30. The same distance in fewer frames is a faster drag, which is
    // how a flick is made.
    void slide(int pixels, int frames)
    {
        const QPoint from(pixels < 0 ? 380 : 25, 300);
        drag(from, from + QPoint(pixels, 0), frames);
        advance(0.8);
    }

    void tapChallengeButton()
    {
        tapAt(centreOf(challengeButton()));
        advance(0.5);
    }
    // There is an item for each slot of the slider, and each may have such a button, so the search
    // is limited to the one in the centre.
    QQuickItem *challengeButton()
    {
        using Slider = PhotoDetailSlideGestureController;
        return find<Slider>().frameItems[Slider::Center]->item()->findChild<QQuickItem *>("ICSendButton");
    }

    // Null unless the folder holds exactly one file, so a check of the picture also fails when a
    // save has left a second file behind.
    static QImage savedPicture()
    {
        const QFileInfoList files = QDir(Util::Utility::GetPhotoSavePath()).entryInfoList(QDir::Files);
        return files.size() == 1 ? QImage(files[0].filePath()) : QImage();
    }
};

TEST_F(PhotoDetail, ADragPastTheMiddleOrAFlickChangesThePhoto)
{
    openPhoto(0);
    shot("photo");
    // A drag of 300 to the right does nothing at the first photo. At slow speed -150 falls short
    // and -260 is enough. In 4 frames 100 is enough either way, but 30 is too short even then.
    const struct {
        int pixels, frames;
        QString centre;
    } moves[] = {
        {300, 4, "photo-12"},  {-150, 60, "photo-12"}, {-260, 60, "photo-11"},
        {-100, 4, "photo-10"}, {30, 4, "photo-10"},    {100, 4, "photo-11"},
    };
    for (const auto &[pixels, frames, centre] : moves) {
        slide(pixels, frames);
        EXPECT_EQ(inView(), centre) << pixels << " in " << frames;
    }
}

TEST_F(PhotoDetail, TheArrowKeysChangeThePhoto)
{
    openPhoto(1);
    // The limit of 20 keeps the test from running forever if the focus never gets there.
    for (int tabs = 0; tabs < 20 && !item("PhotoInView")->hasActiveFocus(); ++tabs)
        press(Qt::Key_Tab);
    // Starts at photo-11. The last press to the left finds no photo before photo-12 and must leave
    // it in view.
    const std::pair<Qt::Key, QString> moves[] = {{Qt::Key_Right, "photo-10"},
                                                 {Qt::Key_Left, "photo-11"},
                                                 {Qt::Key_Left, "photo-12"},
                                                 {Qt::Key_Left, "photo-12"}};
    for (const auto &[key, centre] : moves) {
        press(key);
        advance(0.8);
        EXPECT_EQ(inView(), centre) << key;
    }
    press(Qt::Key_Return);
    EXPECT_TRUE(runUntil([] { return bool(detail().isViewerMode); }));
}

// The fingers move from 100 to 180 pixels apart and are then lifted one after the other, once in
// each order. The delete button, enabled again, is the sign that the view no longer takes a
// gesture to be under way.
TEST_F(PhotoDetail, ThePhotoIsAtRestAfterAPinchWhicheverFingerIsLiftedFirst)
{
    openPhoto(0);
    const std::unique_ptr<QPointingDevice> screen(QTest::createTouchDevice());
    const QPoint left(150, 300), right(250, 300), apart(40, 0);
    for (const int first : {0, 1}) {
        QTest::touchEvent(&window, screen.get()).press(0, left);
        QTest::touchEvent(&window, screen.get()).stationary(0).press(1, right);
        step();
        QTest::touchEvent(&window, screen.get()).move(0, left - apart).move(1, right + apart);
        step();
        QTest::touchEvent(&window, screen.get()).release(first, left).stationary(1 - first);
        QTest::touchEvent(&window, screen.get()).release(1 - first, right);
        advance(1);
        EXPECT_TRUE(item("DeleteButton")->isEnabled()) << first;
    }
}

// The first share gives up while its original is held back. That original is let go only when
// photo-11 is in view, and the four failures keep the second share waiting meanwhile, so that the
// late answer has every chance to be mistaken for its own.
TEST_F(PhotoDetail, ALateOriginalIsNotTakenForTheNextOne)
{
    openPhoto(0);
    cloud.switches.hold("photo-12/original");
    tap("ShareButton");
    ASSERT_TRUE(runUntil([] { return Util::Utility::GetErrorPopupManager()->IsShowPopup(); }, 400));
    advance(0.5);
    pressBack();
    advance(1);
    slide(-300, 6);
    ASSERT_EQ(inView(), "photo-11");
    cloud.switches.release();
    cloud.switches.fail("photo-11/original", 504, 4);
    tap("ShareButton");
    ASSERT_TRUE(runUntil([&] { return !fakePhone.asked.shares.isEmpty(); }));
    advance(3);

    // Only the second share may reach the phone, even after some more time: the one given up must
    // not follow late.
    ASSERT_EQ(fakePhone.asked.shares.size(), 1);
    const QImage shared(fakePhone.asked.shares[0].second.value(0));
    // The shared picture must differ from photo-11's thumbnail by less than half of what it
    // differs from photo-12's. An exact match can't be asked for, since the sizes differ.
    EXPECT_LT(difference(shared, grid().GetLoadTex("photo-11")), difference(shared, grid().GetLoadTex("photo-12")) / 2);
}

TEST_F(PhotoDetail, SavingAndSharingAskAboutTheFrameAndAFailedSaveIsTold)
{
    openPhoto(2);
    shot("photo_framed");
    for (const auto &[button, side] : {std::pair{"WithFrameButton", 2560}, {"WithoutFrameButton", 1280}}) {
        tapAndWait("SaveButton");
        shot("photo_frame_question");
        tap(button);
        ASSERT_TRUE(sees(QUOR_STR_GUD_PHOTO_SAVE_FINISH));
        advance(4);
        // A null picture has width 0, so the second round also shows that the plain picture has
        // taken the place of the framed one instead of lying beside it.
        EXPECT_EQ(savedPicture().width(), side);
        EXPECT_EQ(savedPicture().pixelColor(20, 20).value() > 40, side == 2560) << "the corner shows the frame";
    }

    // With a plain file where the folder should be, the folder can't be made and the save has to
    // fail.
    QDir(Util::Utility::GetPhotoSavePath()).removeRecursively();
    Util::Utility::SaveFile(Util::Utility::GetPhotoSavePath(), "a file where the folder should be");
    tapAndWait("SaveButton");
    tap("WithoutFrameButton");
    EXPECT_TRUE(confirm(QUOR_STR_ERR_PHOTO_SAVE_LOW_FREESPACE));
    advance(1);
    tapAndWait("ShareButton");
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_GUD_PHOTO_POST_CONFIRM_POST)));
}

// The frame's failure must stop only the save that needs it. The second attempt, without the
// frame, shows that the original is still to be had.
TEST_F(PhotoDetail, WithoutItsFrameItCanStillBeSavedPlain)
{
    cloud.switches.fail("photoframes/", 500);
    openPhoto(2);
    tapAndWait("SaveButton");
    tap("WithFrameButton");
    ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_UNKNOWN_ERR));
    advance(1);
    tapAndWait("SaveButton");
    tap("WithoutFrameButton");
    EXPECT_TRUE(sees(QUOR_STR_GUD_PHOTO_SAVE_FINISH));
}

TEST_F(PhotoDetail, AnAnswerThatIsNoPictureIsNeitherSavedNorKept)
{
    openPhoto(0);
    QBuffer jpeg;
    QImage(64, 64, QImage::Format_RGB32).save(&jpeg, "jpeg");
    // Valid base64 that decodes to the first half of a JPEG, so the picture itself has to be
    // checked and not just the encoding.
    const QByteArray half = jpeg.data().first(jpeg.size() / 2).toBase64();
    for (const QByteArray &answer : {QByteArray("<html>"), half}) {
        cloud.switches.answer("/original", Response(answer, "text/html"), 1);
        tap("SaveButton");
        ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_CLOUD_ERR));
        advance(1);
    }
    // The bad answers were given once each, so this save gets the real picture, unless a bad one
    // had been kept as the original.
    tap("SaveButton");
    ASSERT_TRUE(sees(QUOR_STR_GUD_PHOTO_SAVE_FINISH));
    EXPECT_FALSE(savedPicture().isNull());
}

TEST_F(PhotoDetail, TwoPhotosOfTheSameSecondAreBothSaved)
{
    const auto taken = (*photosOnServer().find("cpid", "photo-12"))["takenAt"].value();
    (*photosOnServer().find("cpid", "photo-11"))["takenAt"].set(taken);
    openAlbum();
    openPhoto(0);
    const QDir album(Util::Utility::GetPhotoSavePath());
    // Saving photo-12 twice leaves one file. Photo-11, taken in the same second, must then add a
    // second one instead of replacing the first.
    for (const int files : {1, 1, 2}) {
        if (files == 2)
            slide(-300, 6);
        tap("SaveButton");
        ASSERT_TRUE(sees(QUOR_STR_GUD_PHOTO_SAVE_FINISH));
        advance(4);
        EXPECT_EQ(album.entryList(QDir::Files).size(), files);
    }
}

TEST_F(PhotoDetail, InThePanoramasViewThatIsSavedWithItsMetadata)
{
    openPhoto(2);
    answer(QUOR_STR_BTN_PHOTO_VIEW_CYLINDER);
    tap("SaveButton");
    ASSERT_TRUE(sees(QUOR_STR_GUD_PHOTO_SAVE_FINISH));
    // If no such file exists, value(0) gives an empty entry, and opening it fails at the next
    // line.
    QFile saved(QDir(Util::Utility::GetPhotoSavePath()).entryInfoList({"*ex.jpeg"}).value(0).filePath());
    ASSERT_TRUE(saved.open(QIODevice::ReadOnly));
    EXPECT_TRUE(saved.readAll().contains("FullPanoWidthPixels"));
}

TEST_F(PhotoDetail, EachPanoramaHasItsOwnGeometry)
{
    openPhoto(2);
    tapAndWait("SlideView");
    ASSERT_TRUE(runUntil([] { return bool(detail().isViewerMode); }));
    advance(0.5);
    shot("photo_round");
    const QSize size = window.size();
    window.resize(700, 500);
    step(2);
    // The round picture must move to the middle of the safe area when the window changes its shape
    // under it.
    EXPECT_EQ(find<PhotoDetailFishEyeViewerManager>().place->center(), world().stage().safeArea().center());
    shot("photo_round_wide");
    window.resize(size);
    step(2);
    pressBack();
    advance(0.5);
    answer(QUOR_STR_BTN_PHOTO_VIEW_CYLINDER);
    shot("photo_explorable");

    // As child elements, as attributes, and without any.
    for (const qreal width : {0.4, 1920.0 / 5316, 1920.0 / 5316}) {
        tap("SlideView");
        ASSERT_TRUE(runUntil([] { return bool(detail().isViewerMode); }));
        advance(0.5);
        shot("photo_sphere_" + inView());
        EXPECT_DOUBLE_EQ(find<PhotoSphereManager>().coveredArea->width(), width) << inView();
        for (int drags = 0; drags < 4; ++drags)
            slide(-350, 5);
        // Four long drags are more than enough to reach the edge, where the gaze has to stop. A
        // width of 0.4 covers 144 of 360 degrees, so from the middle it is 72 to the side, which
        // is 0.4 * 180.
        EXPECT_NEAR(find<PhotoSphereManager>().gaze().x(), width * 180, 0.01);
        pressBack();
        advance(0.5);
        slide(-300, 6);
    }
}

// Of 312 photos the first is deleted here and the second behind the app's back. The first deletion
// moves the view on to photo-11; opening that one after it has gone brings the message, closes the
// view and rereads the album, which then has 310.
TEST_F(PhotoDetail, ADeletedPhotoMakesRoomForTheNextAndOneThatIsGoneEndsTheView)
{
    openPhoto(0);
    tapAndWait("DeleteButton");
    shot("photo_delete");
    answer(QUOR_STR_BTN_PHOTO_VIEW_DELETE_EXEC);
    ASSERT_TRUE(runUntil([] { return inView() == "photo-11"; }));
    advance(1);
    const auto told = [&](const char *name, QAccessible::Text kind) {
        return QAccessible::queryAccessibleInterface(item(name))->text(kind);
    };
    // The button's spoken description must follow to the photo now in view and not go on naming
    // the deleted one.
    EXPECT_EQ(told("DeleteButton", QAccessible::Description), told("PhotoInView", QAccessible::Name));

    photosOnServer().find("cpid", "photo-11")->remove();
    tap("SlideView");
    ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_DELETED));
    EXPECT_TRUE(runUntil([] { return grid().photos().size() == 310; }));
    EXPECT_FALSE(detail().isShown);
}

TEST_F(PhotoDetail, AChallengeTakesAPhotoOnceItsTermsAreAccepted)
{
    openPhoto(0);
    // There and back again, so that the button in the centre has to belong to photo-12 after the
    // slots have moved. The tag found on photo-12 at the end confirms it.
    slide(-300, 6);
    slide(300, 6);
    tapChallengeButton();
    shot("photo_challenge");
    answer(QUOR_STR_BTN_PHOTO_VIEW_CI_JOIN);
    advance(1);
    shot("photo_challenge_terms");
    // Leaving the terms counts as a no: the question about sending must not come, and the next
    // attempt has to show the terms again.
    pressBack();
    advance(1);
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_GUD_PHOTO_VIEW_CI_CONFIRM_POST)));

    tapChallengeButton();
    answer(QUOR_STR_BTN_PHOTO_VIEW_CI_JOIN);
    advance(1);
    answer(QUOR_STR_BTN_PHOTO_VIEW_CI_AGREE_TERM);
    ASSERT_TRUE(confirm(QUOR_STR_GUD_PHOTO_VIEW_CI_CONFIRM_POST));
    ASSERT_TRUE(sees(QUOR_STR_GUD_PHOTO_VIEW_CI_POSTED_CI));
    EXPECT_EQ((*photosOnServer().find("cpid", "photo-12"))["tags"].list(), List{"smile-photos"});
}

TEST_F(PhotoDetail, AChallengeAsksOnlyForTheTermsThatItHas)
{
    const QString challenge = R"({"events": [{"eventId": "walk", "targetRegions": ["J1"], "photoTags": ["walk"],
        "eventTimeline": {"endAt": "2100-01-01T00:00:00"}, "campaignSiteUri": {}, "tos": {%1}}]})";
    const QString page = R"("J1": {"ja": {"uri": "%1/site/smile-photos-terms"}})";
    // The first round has no terms and goes straight on to the question about sending. Nothing is
    // stored as accepted then, so the second round, with the same event id, still has to ask.
    for (const QString &terms : {QString(), page.arg(cloud.origin())}) {
        cloud.putStaticFile("public/mobileapp/mivo_challenge_info/EventInfo.json", challenge.arg(terms).toUtf8());
        openAlbum();
        openPhoto(0);
        tapChallengeButton();
        answer(QUOR_STR_BTN_PHOTO_VIEW_CI_JOIN);
        if (!terms.isEmpty()) {
            advance(1);
            answer(QUOR_STR_BTN_PHOTO_VIEW_CI_AGREE_TERM);
        }
        EXPECT_TRUE(sees(QUOR_STR_GUD_PHOTO_VIEW_CI_CONFIRM_POST)) << terms;
    }
}

TEST_F(PhotoDetail, TermsThatDontComeCantBeAccepted)
{
    const auto canAgree = [this] { return item("TermsButtons/YesButton")->isEnabled(); };
    const auto openTerms = [this] {
        tapChallengeButton();
        answer(QUOR_STR_BTN_PHOTO_VIEW_CI_JOIN);
        advance(1);
    };
    openPhoto(0);
    // Three ways for the page to be absent: the connection is lost, the answer is still on its
    // way, or the server replies with an error. The yes button has to stay disabled in each and be
    // enabled only once the page is there.
    cloud.switches.drop("smile-photos-terms", 1);
    openTerms();
    shot("photo_challenge_terms_missing");
    EXPECT_FALSE(canAgree());
    cloud.switches.hold("smile-photos-terms");
    answer(QUOR_STR_BTN_WIFI_CONF_RETRY);
    EXPECT_FALSE(canAgree());
    cloud.switches.release();
    EXPECT_TRUE(runUntil(canAgree));

    pressBack();
    advance(1);
    cloud.switches.fail("smile-photos-terms", 500);
    openTerms();
    EXPECT_FALSE(canAgree());
}

TEST_F(PhotoDetail, AChallengeThatHasEndedMeanwhileIsToldAsThat)
{
    ChallengeEvent::ChallengeEventMaster::SetTosAgree("smile-photos", true);
    openPhoto(0);
    tapChallengeButton();
    // The challenge ends while the question is on the screen. The yes must then bring the message
    // that it has ended, take the button away and send no request.
    clock.setUtc(QDateTime({2101, 1, 1}, {}));
    ASSERT_TRUE(confirm(QUOR_STR_GUD_PHOTO_VIEW_CI_CONFIRM_POST));
    ASSERT_TRUE(confirm(QUOR_STR_ERR_PHOTO_VIEW_CI_ENDED));
    EXPECT_TRUE(runUntil([&] { return !challengeButton()->isVisible(); }, 3));
    EXPECT_EQ(cloud.requests("PATCH /photos").size(), 0);
}

} // namespace
