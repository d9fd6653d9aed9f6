/*
 * Tests the album from its row layout up to whole visits to the screen, against a simulated cloud,
 * phone and robot. The layout test is pure arithmetic; the others load a scene, act through taps
 * and keys, and let time pass with advance or runUntil before they look. Answers from the cloud
 * can be held, dropped or failed by a part of their request, and such a switch has to be set
 * before the step that sends the request. The fixture's album has 312 photos unless a test sets
 * its own.
 */
#include "core/files/file_utility.h"
#include "core/prefs/flash_manager.h"
#include "photos/testing/album_fixture.h"
#include "ui/accessibility/spoken_words.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"

#include <QTest>

using namespace standin;

namespace {

// Each date gets the same time of day, so only the dates decide how the photos are grouped. A text
// that is no date goes through as it is, to test a photo whose month can't be told.
AlbumLayout layoutOf(const QStringList &dates)
{
    Photos photos;
    for (const QString &date : dates) {
        get_photos_Data_photo_item item;
        item.date_taken = date + " 12:00:00";
        photos.append(std::make_shared<quor_hontai_photo_data>(item));
    }
    return AlbumLayout(MakePhotoContentDataList(photos));
}

TEST(AlbumLayout, MonthsGetAHeaderAndRowsOfThree)
{
    const QString may = "2024:05:31", april = "2024:04:01", otherMay = "2023:05:02";
    // The numbers fit photo rows of 250, a first header of height 0 and later headers of 85. Three
    // different months give 3 * 250 + 2 * 85 = 920. Their rows begin at 0, 0, 250, 335, 585 and
    // 670, so the stretch from 300 to 600 touches rows 2, 3 and 4, written as {2, 5} with the end
    // one past the last. An album of 250 ends above that stretch, hence the empty range {2, 2}.
    const struct {
        QStringList dates;
        int rows, height;
        std::pair<int, int> rowsFrom300To600;
    } albums[] = {
        {{}, 0, 0, {0, 0}},
        {{may, may, may}, 2, 250, {2, 2}},
        {{may, may, may, may}, 3, 500, {2, 3}},
        {{may, april, otherMay}, 6, 920, {2, 5}},
        {{may, otherMay, "unknown"}, 6, 920, {2, 5}},
    };
    for (const auto &[dates, rows, height, inSight] : albums) {
        const AlbumLayout layout = layoutOf(dates);
        const auto [first, end] = layout.rowsBetween(300, 600);
        EXPECT_EQ(layout.rows.size(), rows) << dates.join(' ');
        EXPECT_EQ(layout.height(), height) << dates.join(' ');
        EXPECT_EQ(std::pair(first, end), inSight) << dates.join(' ');
    }
}

class Album : public AlbumTest {
public:
    // The id is the last but one section of the path, so a path ending in "photo-11/thumbnail"
    // gives "photo-11". The ids keep the order of the requests, on which the test of the jump
    // relies.
    QStringList thumbnailsAsked()
    {
        QStringList ids;
        for (const Request &request : cloud.requests("/thumbnail"))
            ids.append(request.path.section('/', -2, -2));
        return ids;
    }
    // A photo for which no cell exists counts as out of sight, and one that is only partly inside
    // the list counts as in sight.
    QList<int> photosInSight()
    {
        QList<int> photos;
        const QQuickItem *list = item("PhotoList");
        for (int photo = 0; photo < grid().photos().size(); ++photo) {
            const auto *cell = world().find<QQuickItem>(QString("Photo%1").arg(photo));
            if (cell && cell->mapRectToItem(list, cell->boundingRect()).intersects(list->boundingRect()))
                photos.append(photo);
        }
        return photos;
    }
    // Compares the picture in the cell with the one loaded for that very photo, so a cell that is
    // still empty or shows another photo's picture fails. The null check comes first, or two
    // missing pictures would pass as equal.
    bool showsItsOwnThumbnail(int photo)
    {
        const QImage thumbnail = grid().GetLoadTex(grid().photos()[photo]->cpid);
        return !thumbnail.isNull()
               && item(QString("Photo%1").arg(photo))->property("entry").toMap()["image"].value<QImage>() == thumbnail;
    }
};

TEST_F(Album, AfterAJumpWhatIsInSightLoadsFirst)
{
    openAlbum();
    shot("album");
    tapAndWait("DatePickerOpen");
    shot("album_months");
    // Drops what opening the album has asked for, so that only the requests caused by the jump are
    // judged.
    cloud.forgetRequests();
    tapAndWait("Month8");
    advance(1);

    QStringList inSight;
    for (const int photo : photosInSight())
        inSight.append(grid().photos()[photo]->cpid);
    const QStringList asked = thumbnailsAsked();
    // More than 12 shows that loading goes on beyond the first pictures, fewer than 30 that the
    // months jumped over aren't loaded as well. It has to be an ASSERT, because first(6) below
    // needs at least six entries.
    ASSERT_GT(asked.size(), 12);
    EXPECT_LT(asked.size(), 30);
    EXPECT_TRUE(std::ranges::all_of(asked.first(6), [&](const QString &id) { return inSight.contains(id); }))
        << asked.join(' ');
    EXPECT_EQ(*grid().datePickerText, grid().monthTexts()[8]);
    for (const int photo : photosInSight()) {
        EXPECT_TRUE(runUntil([&] { return showsItsOwnThumbnail(photo); }, 5)) << photo;
        EXPECT_EQ(SpokenWords::besides(item(QString("Photo%1").arg(photo))), QStringList())
            << "a month that may not be its own";
    }
}

// The first visit fills the cache folder. With one file then damaged, the second visit may ask for
// that photo alone: the others come from their files, and the broken one is fetched again instead
// of being shown.
TEST_F(Album, APhotoOnceSeenNeedsNoRequestUnlessItsFileIsDamaged)
{
    openAlbum();
    Util::Utility::SaveFile(fakePhone.cacheFolder() + "/photo_thumbnail/photo-11.png", "half a picture");
    cloud.forgetRequests();
    openAlbum();
    EXPECT_EQ(thumbnailsAsked(), QStringList{"photo-11"});
    EXPECT_FALSE(grid().GetLoadTex("photo-11").isNull());
}

TEST_F(Album, OpensWithoutItsFramesAndChallengesWhichComeWhenTheyCome)
{
    cloud.switches.hold("photoframes/");
    cloud.switches.hold("EventInfo");
    load("1011_1012_hontai_photo_list_viewer");
    // The count is -1 until the album has been read, so this waits for the list alone while both
    // other answers are still held back.
    ASSERT_TRUE(runUntil([] { return find<quor_1011_1012_hontai_photo_list_viewer_SM>().photoCount >= 0; }, 3));
    advance(1);
    EXPECT_FALSE(Util::Utility::IsShowLoadingIcon());
    // Looks through the items of the whole scene. One without a "frame" property yields a null
    // image and so doesn't count.
    const auto framed = [] {
        return std::ranges::any_of(SceneTree::all<QQuickItem>(world().root()), [](const QQuickItem *cell) {
            return !cell->property("frame").value<QImage>().isNull();
        });
    };
    EXPECT_FALSE(framed());
    cloud.switches.release();
    EXPECT_TRUE(runUntil(framed));
}

// Of 15001 photos only the last is left for the request at offset 15000, and that one fails. Once
// the error is closed, the 15000 already read must be there.
TEST_F(Album, APageThatFailsLeavesThoseBeforeIt)
{
    photosOnServer().set(List{Object{{"older", 15001}}});
    cloud.switches.fail("offset=15000", 500);
    load("1011_1012_hontai_photo_list_viewer");
    ASSERT_TRUE(runUntil([] { return Util::Utility::GetErrorPopupManager()->IsShowPopup(); }));
    advance(0.5);
    pressBack();
    EXPECT_TRUE(runUntil([] { return grid().photos().size() == 15000; }));
}

// The switch is cleared only after the failure has been seen, so the button's own request is the
// first that can succeed.
TEST_F(Album, AnAlbumThatCouldNotBeReadIsAskedForAgain)
{
    cloud.switches.fail("GET /photos", 500);
    load("1011_1012_hontai_photo_list_viewer");
    ASSERT_TRUE(runUntil([] { return Util::Utility::GetErrorPopupManager()->IsShowPopup(); }));
    advance(0.5);
    pressBack();
    ASSERT_TRUE(runUntil([] { return bool(find<quor_1011_1012_hontai_photo_list_viewer_SM>().hasFailed); }));
    advance(0.5);
    shot("album_unread");
    cloud.switches.clear();
    tap("RetryButton");
    EXPECT_TRUE(runUntil([] { return grid().photos().size() == 312; }));
    EXPECT_FALSE(item("RetryButton")->isVisible());
}

// The grid still shows three photos when the server has only two. The first request to delete is
// lost, and the reload after it brings the shorter list, in which the marked photo must still be
// marked and its neighbour not. The second attempt marks all that remain and empties the album.
TEST_F(Album, MarksSurviveAFailedDeleteAndGoWithOneThatSucceeds)
{
    photosOnServer().set(List{Object{{"older", 3}}});
    openAlbum();
    photosOnServer().set(List{Object{{"older", 2}}}); // Another phone was quicker.
    tapAndWait("SelectButton");
    tapAndWait("Photo1");
    shot("album_marks");
    cloud.switches.drop("DELETE /photos", 1);
    tapAndWait("DeleteSelectedButton");
    answer(QUOR_STR_BTN_PHOTO_LIST_DEL_DELETE_EXEC);
    advance(1);
    EXPECT_TRUE(hasLogged("show error_popup"));
    // Closes the error. The deletion waits for that before it reads the album again.
    pressBack();
    advance(2);
    ASSERT_EQ(grid().photos().size(), 2);
    EXPECT_FALSE(grid().photos()[0]->Selected);
    EXPECT_TRUE(grid().photos()[1]->Selected);

    tapAndWait("SelectionMenuButton");
    shot("album_drawer");
    press(Qt::Key_Tab);
    EXPECT_TRUE(item("SelectAllRow")->hasActiveFocus());
    tapAndWait("SelectAllRow");
    tapAndWait("DeleteSelectedButton");
    answer(QUOR_STR_BTN_PHOTO_LIST_DEL_DELETE_EXEC);
    EXPECT_TRUE(runUntil([] { return find<quor_1011_1012_hontai_photo_list_viewer_SM>().photoCount == 0; }));
    advance(1);
    shot("album_empty");
    EXPECT_TRUE(photosOnServer().list().isEmpty());
    tap("BackButton");
    EXPECT_TRUE(runUntilScene("1010_hontaiscreen"));
}

// The long press marks photo 0, and letting go must not unmark it. The loop then clicks photos 1
// to 50: the first 49 bring the count to 50, and the last is refused with the message.
TEST_F(Album, AHeldPhotoBeginsAChoiceOfAtMostFifty)
{
    openAlbum();
    const QPoint photo = centreOf(item("Photo0"));
    QTest::mousePress(&window, Qt::LeftButton, {}, photo);
    advance(1.5);
    QTest::mouseRelease(&window, Qt::LeftButton, {}, photo);
    advance(0.5);
    EXPECT_TRUE(grid().photos()[0]->Selected);

    auto &selection = find<AlbumSelection>();
    for (int next = 1; next < 51; ++next)
        selection.ClickPhoto(grid().photos()[next]);
    EXPECT_EQ(selection.count, 50);
    advance(0.5);
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_GUD_PHOTO_LIST_DEL_LIMIT).replace("[LIMIT_NUM]", "50")));
}

TEST_F(Album, ADeletedPhotoLeavesTheOwnerWhereHeWas)
{
    openAlbum();
    item("PhotoList")->setProperty("contentY", 3000);
    advance(1);
    // Runs the same reload that follows a deletion, without deleting a photo, and the list must
    // not jump back to the top.
    await(find<AlbumSelection>().reload());
    advance(1);
    EXPECT_EQ(item("PhotoList")->property("contentY"), 3000);
}

TEST_F(Album, TheKeysGoFromPhotoToPhotoAndComeBackToTheOneSeenLast)
{
    openAlbum();
    while (!item("Photo0")->hasActiveFocus())
        press(Qt::Key_Tab);
    for (int photo = 1; photo < 40; ++photo) {
        press(Qt::Key_Tab);
        ASSERT_TRUE(item(QString("Photo%1").arg(photo))->hasActiveFocus()) << photo;
    }
    press(Qt::Key_Return);
    ASSERT_TRUE(runUntil([] { return bool(detail().isShown); }));
    while (!item("PhotoInView")->hasActiveFocus())
        press(Qt::Key_Tab);
    // From photo 39, 21 presses lead to photo 60. The pause lets one slide finish before the next
    // key. The focus must then return to the photo seen last, not to the one that was opened.
    for (int photo = 39; photo < 60; ++photo) {
        press(Qt::Key_Right);
        advance(0.8);
    }
    pressBack();
    advance(0.5);
    EXPECT_TRUE(item("Photo60")->hasActiveFocus());
    EXPECT_TRUE(runUntil([this] { return showsItsOwnThumbnail(60); }, 5));
}

TEST_F(Album, ThePhotoStandGetsItsOwnerBack)
{
    load("1006_play_common");
    // The id is stored before the scene change, for the album to find. A photo that exists opens
    // at once, while "gone" only brings the message that it has been deleted. Both ways end in the
    // play room, where the second round starts.
    for (const QString cpid : {"photo-4", "gone"}) {
        FlashManager::Instance().Set(FlashManager::Key::PhotoListCpid, cpid);
        Util::Utility::GoToScene(Screens::PhotoViewer);
        if (cpid == "gone") {
            ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_DELETED));
        } else {
            ASSERT_TRUE(runUntilScene("1011_1012_hontai_photo_list_viewer"));
            ASSERT_TRUE(runUntil([] { return bool(detail().isShown); }));
            EXPECT_EQ(detail().SelectedPhotoData()->cpid, cpid);
            advance(1);
            pressBack();
        }
        ASSERT_TRUE(runUntilScene("1006_play_common"));
        advance(1);
    }
}

// Going back from the question counts as a no and leaves the album open. The second tap shows that
// the button works again after a refusal and that the question is asked anew.
TEST_F(Album, OnMobileDataTheLiveViewAsksFirst)
{
    fakePhone.state.network = Phone::Network::Cellular;
    openAlbum();
    tapAndWait("LiveViewButton");
    ASSERT_TRUE(sees(QUOR_STR_GUD_PHOTO_LIST_STREAMING));
    shot("album_mobile_data");
    pressBack();
    advance(1);
    tapAndWait("LiveViewButton");
    ASSERT_TRUE(confirm(QUOR_STR_GUD_PHOTO_LIST_STREAMING));
    EXPECT_TRUE(runUntilScene("1061_hontai_video_stream"));
}

TEST_F(Album, AStreamThatIsStartingEndsInTheBackground)
{
    openAlbum();
    tapAndWait("LiveViewButton");
    // Sent to the background and fetched back while the stream is still starting. The robot must
    // have been told to stop, and the album must not give way to the live view later on.
    world().setInBackground(true);
    world().setInBackground(false);
    advance(5);
    EXPECT_TRUE(cloud.robot().data("stream/isStopped").flag());
    EXPECT_EQ(world().sceneName(), "1011_1012_hontai_photo_list_viewer");
}

} // namespace
