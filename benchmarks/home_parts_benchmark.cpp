/*
 * Measures two parts of home without an Owner or a cloud: a news list of 1,000 items and a TV
 * whose banners are all videos. Both are spawned straight into the world, are given their contents
 * by hand and move on with bench.step(). The news list is timed for opening and for scrolling, the
 * TV for a frame and for how many players it holds open at once.
 */
#include "benchmarks/benchmark.h"
#include "core/files/file_utility.h"
#include "engine/testing/fake_video_player.h"
#include "home/news/news_manager.h"
#include "home/tv/banner_controller.h"
#include "server/static/binary_download.h"

BENCHMARK(newsList)
{
    constexpr int count = 1000;
    const QList<NewsItem> items(count,
                                {.title = "Come to the Mivo picnic", .date = bench.clock.local(), .notReadFlag = true});
    quor_1009_news_NewsManager *news = nullptr;
    // Each round spawns a further panel, and news is left pointing to the last one, which the
    // scrolling below then uses. The layout is forced here so that its cost counts as part of
    // opening.
    const auto open = [&] {
        news = world().spawn<quor_1009_news_NewsManager>("NewsPanel", world().persistentRoot());
        news->run(news->showItems(items));
        while (!news->isSetupComplete)
            bench.step();
        SceneTree::layOut(news->item());
    };
    bench.report("A news list of 1,000 items, opened", bench.time(open, 9), 100, "ms");

    constexpr int rowHeight = quor_1009_news_NewsManager::CONST_SCROLL_MOVE_CHECK_VALUE;
    int row = 0;
    // The row is raised before it is multiplied, so the 990 steps go from row 1 to row 990. The
    // check below expects rows to have been laid out at least that far down.
    const auto scroll = [&] {
        news->scrollView->setProperty("contentY", ++row * rowHeight);
        bench.step();
    };
    bench.report("The same, scrolled by a row", bench.time(scroll, count - 10), 2, "ms");
    bench.require(news->m_NewsGridTrans->childrenRect().bottom() >= (count - 10) * rowHeight,
                  "the rows follow to the end");
}

BENCHMARK(tvPlayers)
{
    qsizetype mostOpen = 0;
    // The player being made is not yet among the open ones, hence the 1: with one open, making
    // another records 2. The maker has to be set before the TV exists, so that its players are
    // fakes.
    shared<VideoPlayers>().setMaker([&](const QUrl &address) {
        mostOpen = std::max(mostOpen, shared<VideoPlayers>().openPlayers().size() + 1);
        return std::make_unique<FakeVideoPlayer>(address);
    });
    auto *tv = world().spawn<BannerController>("TvScreen", world().root());
    for (const auto type : {BannerController::NORMAL, BannerController::MOVIE}) {
        BannerFile file;
        for (int number = 0; number < BannerController::BANNER_MAX_NUM; ++number) {
            const QString address = QString("https://localhost/%1/%2.mp4").arg(type).arg(number);
            // The file is put where the cache would keep this address, before RequestSetup, so
            // that the TV finds the video there. Its content need not be a film, since the fake
            // player gets just the address.
            Util::Utility::SaveFile(
                Util::Utility::MakeImageCachePath(
                    address, Util::Utility::cacheFolderFor(address, BannerController::IMAGE_CACHE_DIR)),
                "video");
            file.information.append({.id = address, .text = "Playtime", .category_id = 2, .category_movie = address});
        }
        tv->RequestSetup(type, Json::write(file), false);
    }
    tv->SetBunnerContentsMode(true);
    tv->SetContentsReady(true);

    // The product is 12,000 frames.
    constexpr int framesOfTwoRounds = 2 * 20 * 5 * 60;
    const double frame = bench.time([&] { bench.step(); }, framesOfTwoRounds);
    tv->PauseBannerContents();
    bench.require(mostOpen > 0, "a player is opened");
    bench.report("players open at once, with 20 video banners", double(mostOpen), 2, "players");
    bench.report("a frame of that TV", frame, 0.5, "ms");
}
