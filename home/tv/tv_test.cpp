#include "core/prefs/player_pref_manager.h"
#include "engine/support/config.h"
#include "engine/testing/fake_video_player.h"
#include "home/testing/home_part_fixture.h"
#include "home/tv/banner_contents.h"
#include "home/tv/banner_data_manager.h"
#include "owner/session/region_change.h"
#include "ui/accessibility/spoken_place.h"

#include <QBuffer>
#include <QDirIterator>
#include <QSignalSpy>

namespace {

using Type = BannerContents::CONTENTS_TYPE;

class Tv : public HomePartTest {
protected:
    // publish() answers the files that end in _us, so its pictures reach the TV in this region.
    Tv() { PlayerPref_Manager::SetEnum("UserRegion", UserRegion::US); }

    static Object picture(const QString &id, const Object &more = {})
    {
        return standin::merged({{"id", id}, {"category_id", 5}, {"reference", "https://localhost/" + id}}, more);
    }
    static Object file(const List &banners, const QString &updatedAt = "2026-01-01T00:00:00Z")
    {
        return {{"updated_at", updatedAt}, {"information", banners}};
    }
    QString upload(const QString &path, const QByteArray &bytes)
    {
        cloud.putStaticFile(path, bytes);
        return Config::text("servers.QUOR_STATIC_SERVER") + path;
    }
    // The movie file is answered with an empty list, so just the given pictures make up the
    // programme.
    void publish(const Object &pictures)
    {
        cloud.switches.answer("GET /mymivotv_us.json", pictures);
        cloud.switches.answer("GET /mymivotv_movie_us.json", file({}));
    }

    void switchOn()
    {
        loadScreen("TvScreen { objectName: 'TV'; anchors.centerIn: parent }");
        play();
        advance(0.5);
    }
    // Goes through the same steps in the same order as TvAutoPlay::switchOn(). The contents may be
    // played only once the setup request has ended. If that never happens, ASSERT_TRUE leaves this
    // method but not the test that called it.
    void play()
    {
        auto &data = component<BannerDataManager>("TV");
        tv().PauseBannerContents();
        data.GetRirodeTvData();
        ASSERT_TRUE(runUntil([&] { return !data.IsBannerSetupRequest(); }));
        tv().SetBunnerContentsMode(true);
        tv().SetContentsReady(true);
        tv().PlayBannerContents();
    }
    BannerController &tv() { return component<BannerController>("TV"); }
    // Needs a selected banner. showing() copes without one and gives an empty string.
    BannerContents &banner() { return *tv().selectedBanner(); }
    QString showing() { return tv().selectedBanner() ? banner().Id : QString(); }
    // Measures from the call, not from when the banner came up. To time a whole banner, call it
    // once first to reach a change, then again.
    double secondsToNextBanner()
    {
        const double start = clock.now();
        EXPECT_TRUE(runUntil([&, before = showing()] { return showing() != before; }));
        return clock.now() - start;
    }
    void flick(QPoint way) { drag(centreOf(item("TV")), centreOf(item("TV")) + way, 4); }
};

TEST_F(Tv, GoesRoundPicturesAndVideosAndOfflineShowsItsLastCopy)
{
    // The first banner stands at the end again, which proves that the programme goes round.
    const QStringList programme{"tv-picnic", "tv-snack", "tv-night", "tv-ball", "tv-window", "tv-picnic"};
    for (const auto network : {Phone::Network::Wifi, Phone::Network::None}) {
        fakePhone.state.network = network;
        switchOn();
        advance(2);
        shot("tv");
        for (const QString &id : programme) {
            EXPECT_EQ(showing(), id);
            EXPECT_EQ(banner().contentsType(), banner().IsVideoURL ? Type::VIDEO : Type::IMAGE);
            EXPECT_EQ(*banner().categoryPicture, "");
            // Going through the programme must not pile up players: two may be open at once, no
            // more.
            EXPECT_LE(shared<VideoPlayers>().openPlayers().size(), 2);
            secondsToNextBanner();
        }
    }
    // One request for two rounds with the network and without: the second was played from the
    // phone's own copy.
    EXPECT_EQ(cloud.requests("GET /ball.mp4").size(), 1);
}

TEST_F(Tv, APictureStaysFourSecondsOrUntilItsCaptionHasPassed)
{
    publish(file({picture("first"), picture("silent"), picture("wordy", {{"text", QString("word ").repeated(20)}})}));
    switchOn();
    // switchOn() has already used half a second of the first picture, so its time isn't checked.
    secondsToNextBanner();
    EXPECT_NEAR(secondsToNextBanner(), 4, 0.1);
    // The caption travels 1 plus its own width at 0.3 a second. A way of 2 takes about 6.7
    // seconds, so the expected end is well past the usual 4.
    const double way = 1 + banner().telopWidth;
    EXPECT_GT(way, 2);
    EXPECT_NEAR(secondsToNextBanner(), way / 0.3, 0.1);
}

TEST_F(Tv, KeepsItsProgrammeWhileAScreenReaderIsAtIt)
{
    publish(file({picture("a"), picture("b")}));
    switchOn();
    press(Qt::Key_Tab);
    SpokenPlace::moveTo(window.activeFocusItem());
    // Longer than the 4 seconds of a picture, so without the screen reader "b" would be showing.
    advance(5);
    EXPECT_EQ(showing(), "a");
    press(Qt::Key_Right);
    EXPECT_EQ(showing(), "b");
}

TEST_F(Tv, TakesTapsAndFlicksUnlessItIsPaused)
{
    publish(file({picture("once", {{"remove_by_tap", true}}), picture("b"), picture("c")}));
    switchOn();
    const QSignalSpy closed(&tv(), &BannerController::closeGesture);
    // A flick to the right goes back, and from the first banner that means round to the last.
    flick({90, 0});
    EXPECT_EQ(showing(), "c");
    flick({-90, 0});
    // Downwards does nothing; of the vertical flicks, the upward one asks to close the TV.
    flick({0, 60});
    EXPECT_EQ(closed.size(), 0);
    flick({0, -60});
    EXPECT_EQ(closed.size(), 1);

    tv().PauseBannerContents();
    tap("TV");
    flick({90, 0});
    tv().PlayBannerContents();
    tap("TV");
    // Exactly one page: the tap during the pause opened nothing, and the flick during the pause
    // didn't move on from "once".
    EXPECT_EQ(fakePhone.asked.browserPages, QList<QUrl>{QUrl("https://localhost/once")});
    // A banner with remove_by_tap stays in place while it is showing. It goes when the TV moves
    // on, which takes the lamps from 3 to 2.
    EXPECT_EQ(tv().lampCount, 3);
    flick({-90, 0});
    EXPECT_EQ(tv().lampCount, 2);

    // The removal is remembered: a newly loaded screen given the same file starts with "b".
    switchOn();
    EXPECT_EQ(showing(), "b");
}

TEST_F(Tv, IsUsedByKeyboardWhileItIsOn)
{
    publish(file({picture("a"), picture("b"), picture("c")}));
    switchOn();
    press(Qt::Key_Tab);
    press(Qt::Key_Right);
    EXPECT_EQ(showing(), "b");
    press(Qt::Key_Left);
    press(Qt::Key_Return);
    EXPECT_EQ(fakePhone.asked.browserPages, QList<QUrl>{QUrl("https://localhost/a")});

    // With its lamps inactive the TV counts as off, and the key must not open a page any more.
    SceneObject::setActive(tv().m_rootLed, false);
    press(Qt::Key_Return);
    EXPECT_EQ(fakePhone.asked.browserPages.size(), 1);
}

TEST_F(Tv, LeavesOutWhatCannotBeShownAndTakesTenOfAFile)
{
    const auto period = [](const QJsonValue &from, const QJsonValue &to) {
        return Object{{"open_period", List{from, to}}};
    };
    // The first five each fail for their own reason: a fan page in this region, no picture for the
    // category, a start that is no date, a period that has ended (11:59 at +09:00 is 02:59 UTC)
    // and one that hasn't begun. An empty or null bound leaves that side of the period open.
    List banners{picture("fan page", {{"category_id", 1}}),
                 picture("no picture", {{"category_id", 9}}),
                 picture("unreadable", period("soon", "")),
                 picture("over", period("", "2026-05-20T11:59:00+09:00")),
                 picture("to come", period("2026-05-21T00:00:00Z", "")),
                 picture("open", period(QJsonValue::Null, ""))};
    for (int more = 0; more < 10; ++more)
        banners.append(picture(QString::number(more)));
    publish(file(banners));
    switchOn();
    EXPECT_EQ(showing(), "open");
    // These are "open" and five of the numbered pictures. Entries that are left out can use up
    // places among the ten, otherwise there would be ten lamps.
    EXPECT_EQ(tv().lampCount, 6);
}

TEST_F(Tv, EndsWithTheFanPageInJapan)
{
    PlayerPref_Manager::SetEnum("UserRegion", UserRegion::JP);
    speakJapanese();
    switchOn();
    // Back from the first banner to the last, which is where the fan page belongs.
    flick({90, 0});
    advance(2.5);
    shot("tv_ja");
    EXPECT_EQ(showing(), "0");
    EXPECT_EQ(*banner().categoryPicture, "tv_fan_page");
}

TEST_F(Tv, TheNewerCopyWins)
{
    // In the second case 08:00 at +09:00 is 23:00 UTC of the day before, an hour older than the
    // stored copy although its text sorts later. An unreadable fetched date loses, and an empty
    // stored one gives way.
    const struct {
        QString stored, fetched, winner;
    } cases[] = {
        {"2026-01-01T00:00:00Z", "2026-02-01T00:00:00Z", "fetched"},
        {"2026-02-01T00:00:00Z", "2026-02-01T08:00:00+09:00", "stored"},
        {"2026-01-01T00:00:00Z", "yesterday", "stored"},
        {"", "2026-01-01T00:00:00Z", "fetched"},
    };
    for (const auto &[stored, fetched, winner] : cases) {
        PlayerPref_Manager::SetString("BannerContentsData", standin::toText(file({picture("stored")}, stored)));
        publish(file({picture("fetched")}, fetched));
        switchOn();
        EXPECT_EQ(showing(), winner) << fetched;
        // The winner is also what stays stored for the next time.
        EXPECT_TRUE(PlayerPref_Manager::GetString("BannerContentsData").contains(winner));
    }
}

TEST_F(Tv, AnotherCountryHasItsOwnProgrammeHoweverOldItIs)
{
    publish(file({picture("at home")}, "2026-02-01T00:00:00Z"));
    switchOn();
    UserRegion::ChangeRegion(UserRegion::US);
    // A month older than the stored file, so it would lose by date. The change of region is what
    // lets it win.
    publish(file({picture("abroad")}, "2026-01-01T00:00:00Z"));
    switchOn();
    EXPECT_EQ(showing(), "abroad");
}

TEST_F(Tv, AsksToBeSwitchedOnForWhatCameAfterItWasSwitchedOff)
{
    // Loads a new screen each time, so the answer has to come from what was stored and not from
    // the previous screen.
    const auto needsStart = [&] {
        switchOn();
        return component<BannerDataManager>("TV").IsNeedStartBannerContentsMode();
    };
    cloud.switches.fail("GET /mymivotv", 500);
    EXPECT_FALSE(needsStart());
    EXPECT_FALSE(tv().IsBannerAvailable());

    // The clock stands between the two starts: "old" is already open and "new" is still to come.
    publish(file({picture("old", {{"open_period", List{"2026-05-20T02:55:00Z"}}}),
                  picture("new", {{"open_period", List{"2026-05-20T03:05:00Z"}}})}));
    EXPECT_TRUE(needsStart());
    tv().SetBunnerContentsMode(false);
    EXPECT_FALSE(needsStart()); // The same file again.
    fakePhone.state.network = Phone::Network::None;
    EXPECT_FALSE(needsStart());
    // Takes the clock past 03:05 UTC. Even without a network the stored file now holds a banner
    // that opened after the TV was switched off.
    clock.skip(6 * 60);
    EXPECT_TRUE(needsStart());

    tv().SetBunnerContentsMode(false);
    fakePhone.state.network = Phone::Network::Wifi;
    EXPECT_FALSE(needsStart());
    publish(file({picture("next")}, "2026-05-20T03:10:00Z"));
    EXPECT_TRUE(needsStart());
}

TEST_F(Tv, NeverStandsStillOnWhatFailed)
{
    // Cuts the 8 characters of "junk.png" off again, which leaves the address of the server's
    // folder.
    const QString site = upload("junk.png", "junk").chopped(8);
    publish(file({picture("start"), picture("broken video", {{"category_movie", upload("bad.mp4", "broken")}}),
                  picture("junk", {{"category_image", site + "junk.png"}}),
                  picture("nothing", {{"category_image", site + "gone.png"}, {"category_id", 9}}),
                  picture("slow", {{"category_image", site + "pictures/ball.png"}})}));
    cloud.switches.hold("GET /ball.png");
    switchOn();
    secondsToNextBanner();
    // The three failures in turn: video and junk fall back on the picture of category 5, while
    // category 9 has nothing to show. Each still gives way after 4 seconds.
    for (const QString standIn : {"tv_event", "tv_event", ""}) {
        EXPECT_EQ(*banner().categoryPicture, standIn) << showing();
        EXPECT_NEAR(secondsToNextBanner(), 4, 0.1);
    }
    // Files that can't be read must not stay in the cache, or they would be taken for good copies
    // next time.
    EXPECT_FALSE(
        QDirIterator(fakePhone.cacheFolder(), {"bad.mp4", "junk.png"}, QDir::Files, QDirIterator::Subdirectories)
            .hasNext());

    // A picture that is still loading may stay longer than 4 seconds. Its time begins to count
    // when it has arrived.
    advance(20);
    shot("tv_loading");
    EXPECT_EQ(showing(), "slow");
    cloud.switches.release();
    EXPECT_NEAR(secondsToNextBanner(), 4, 0.5);
}

TEST_F(Tv, AddressesThatEndAlikeShowTheirOwnPictures)
{
    List banners;
    for (const QString colour : {"red", "blue"}) {
        QImage image(4, 4, QImage::Format_RGB32);
        image.fill(QColor(colour));
        QBuffer png;
        image.save(&png, "png");
        // Both addresses end in a.png, so a cache that went by the file name would mix them up.
        // The id is the colour's name, which lets the check below derive the expected pixel from
        // showing().
        banners.append(picture(colour, {{"category_image", upload(colour + "/a.png", png.data())}}));
    }
    publish(file(banners));
    switchOn();
    switchOn(); // From the cache.
    for (int turn = 0; turn < 2; ++turn, secondsToNextBanner())
        EXPECT_EQ(banner().m_ImageBase->image().pixelColor(0, 0), QColor(showing()));
}

TEST_F(Tv, AVideoRestsWhileTheTvIsPausedOrOffAndIsAPictureWithoutWifi)
{
    publish(file({picture("video", {{"category_movie", upload("a.mp4", "video")}})}));
    switchOn();
    const auto isPlaying = [] { return FakeVideoPlayer::newest()->state() == VideoPlayer::State::Playing; };
    advance(6); // Alone, it plays again and again.
    EXPECT_TRUE(isPlaying());
    tv().PauseBannerContents();
    advance(1);
    EXPECT_FALSE(isPlaying());
    tv().PlayBannerContents();
    advance(1);
    EXPECT_TRUE(isPlaying());
    tv().StopBannerContents();
    advance(1);
    EXPECT_FALSE(isPlaying());
    // Stopping leaves the player open, as the check before this shows; taking the contents'
    // readiness away closes it.
    tv().SetContentsReady(false);
    EXPECT_FALSE(FakeVideoPlayer::newest());

    PlayerPref_Manager::SetInt("BannerVideoStatus", 1);
    fakePhone.state.network = Phone::Network::Cellular;
    switchOn();
    EXPECT_EQ(banner().contentsType(), Type::IMAGE);
}

TEST_F(Tv, ShowsAndTakesTouchesOnASurfaceInARoom)
{
    // The same TV is drawn on a turned surface in the 3D scene. Touches must find their way
    // through the camera to that surface, so a flick and a tap at the window's middle test the
    // whole path.
    loadQml(R"(import QtQuick3D; import Mivo.Engine3d; import Mivo.Ui; import Mivo.Home
        AppScene {
            TvScreen { id: screen; objectName: "TV" }
            TouchLayer { anchors.fill: parent; camera: eye.logic }
            SceneView {
                SceneCamera { id: eye; z: 190 }
                TvSurface { tv: screen; eulerRotation.y: 25 }
            }
        })");
    play();
    advance(1);
    const QPoint middle(window.width() / 2, window.height() / 2);
    drag(middle, middle - QPoint(90, 0), 4);
    advance(2.5);
    shot("tv_3d");
    EXPECT_EQ(showing(), "tv-snack");
    tapAt(middle);
    EXPECT_EQ(fakePhone.asked.browserPages.size(), 1);
}

} // namespace
