/*
 * Measures how long an open book takes to show a page's first picture. The book's data and
 * pictures are loaded and released beforehand, and the cover is drawn, so that the download and
 * the stage's own start stay out of the figure.
 */
#include "benchmarks/owner.h"
#include "contents/book/book_operator.h"
#include "server/packages/asset_bundle_loader.h"

#include <QElapsedTimer>

BENCHMARK(pictureBook)
{
    Owner owner(bench);
    quorAssetBundles::ReleaseScopeList scopes;
    std::optional<BookMaster> master;
    auto &loader = quorAssetBundles::AssetBundleLoader::Instance();
    loader.run([&]() -> Task<> {
        const auto package = co_await loader.LoadDataPackage(ServerDirectory::books, "books/moon/master", scopes);
        co_await loader.LoadAsset(ServerDirectory::books, "books/moon/pictures", &scopes);
        master = package->LoadAsset<BookMaster>("master");
    });
    owner.secondsUntil([&] { return master.has_value(); });
    // The pictures are now in the cache, and no longer loaded.
    scopes.releaseAll();
    auto *book = world().spawn<quor_1076_book_operator>("BookStage");
    book->SetBookMaster(master.value_or(BookMaster()), scopes);
    owner.wait(1);
    bench.draw(); // The owner has been looking at the cover.

    QElapsedTimer timer;
    timer.start();
    book->Operate("evening");
    // The app's clock misses slow work within a frame, and the real timer misses frames that were
    // merely stepped through quickly. The larger of the two is reported.
    const double frames = owner.secondsUntil([] { return world().find("House"); });
    bench.draw();
    bench.report("A book's page shows its first picture", std::max(frames, timer.elapsed() / 1000.0), 0.5, "s");
}
