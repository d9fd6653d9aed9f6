#include "server/packages/asset_bundle_loader.h"

#include "engine/support/config.h"
#include "server/packages/generic_asset_bundle_loader.h"
#include "server/packages/package_builder.h"
#include "server/packages/package_cache.h"
#include "server/testing/error_popups.h"
#include "standin/testing/cloud_fixture.h"

#include <QBuffer>

using namespace quorAssetBundles;
using enum AssetBundleOperationErrorType;
using enum ServerDirectory;

namespace {

class Packages : public CloudTest {
public:
    using Contents = QMap<QString, PackageArchive::Files>;

    Packages()
    {
        newScreen();
        publishVersion("1");
        EXPECT_TRUE(await(loader().LoadMaster(books)));
    }

    static AssetBundleLoader &loader() { return AssetBundleLoader::Instance(); }

    void publish(const Contents &contents)
    {
        const auto files = packDirectory(contents);
        for (const auto &[name, bytes] : files.asKeyValueRange())
            cloud.putStaticFile(folder + name, bytes);
    }
    void publishVersion(const QByteArray &version)
    {
        publish({{"tales/moon", {{"page.txt", "moon " + version}}}, {"tales/sun", {{"page.txt", "sun " + version}}}});
    }
    // The old version is in the cache, the new one in the master, and nothing is loaded.
    void outdateTheMoon()
    {
        EXPECT_EQ(page(load()), "moon 1");
        newScreen();
        publishVersion("2");
        EXPECT_TRUE(await(loader().LoadMaster(books)));
    }

    void newScreen()
    {
        loadQml("Item {}");
        step(5);
    }
    Operation finish(const Operation &operation)
    {
        EXPECT_TRUE(runUntil([&] { return operation->hasEnded(); }));
        return operation;
    }
    Package load(const QString &name = "tales/moon") { return await(loader().LoadAsset(books, name, &scopes)); }
    static Package loaded() { return loader().GetLoadedAssetBundle(books, "tales/moon"); }
    static QString page(const Package &package) { return package ? *package->LoadAsset<QString>("page") : "none"; }
    qsizetype downloads() { return cloud.requests("GET /tales/").size(); }
    QFileInfoList cacheFiles() { return QDir(fakePhone.cacheFolder() + "/AssetBundles").entryInfoList(QDir::Files); }

    const QString folder = "public/mobileapp/baseline_assetbundle/books_v2022/assetbundles/Android/";
    ReleaseScopeList scopes;
};

TEST_F(Packages, AreDownloadedOnceAndCountedForTheOwner)
{
    const auto summary = [] {
        AssetBundleLoader::DownloadStatus status(books);
        status.AddAssetList({"tales/moon", "tales/unknown", "tales/moon", "tales/sun"});
        status.AddDownloadCountAndSize();
        return status;
    };
    const auto sizeOf = [](const char *name) { return loader().GetMaster(books)->GetAssetBundleInfo(name)->Size; };

    const auto first = summary();
    EXPECT_EQ(first.GetTotalCount(), 2);
    EXPECT_EQ(first.GetTotalDownloadSize(), sizeOf("tales/moon") + sizeOf("tales/sun"));
    EXPECT_EQ(page(load()), "moon 1");
    EXPECT_EQ(first.GetDownloadCount(), 1);

    restartApp();
    const auto server = "servers.QUOR_STATIC_SERVER";
    Config::set(server, Config::text(server).replace("127.0.0.1", "localhost"));
    ASSERT_TRUE(await(loader().LoadMaster(books)));
    const auto second = summary();
    EXPECT_EQ(second.GetTotalDownloadSize(), sizeOf("tales/sun"));
    EXPECT_EQ(page(load()), "moon 1");
    EXPECT_EQ(second.GetDownloadCount(), 0);
    EXPECT_EQ(downloads(), 1);
}

TEST_F(Packages, StayUntilTheLastScreenThatSharesThemHasLeft)
{
    ReleaseScopeList overlay;
    const auto first = loader().LoadAssetBundle(books, "tales/moon", 30, false, &overlay);
    const Package package = load();
    EXPECT_EQ(first->LoadedAssetBundle, package);
    EXPECT_EQ(downloads(), 1);

    overlay.scopes().first()->Release();
    overlay.releaseAll();
    step(5);
    EXPECT_EQ(page(loaded()), "moon 1");

    newScreen();
    EXPECT_FALSE(loaded() || package->Contains("page"));
}

TEST_F(Packages, KeepTheirMasterWhileTheyAreInUse)
{
    load();
    publishVersion("2");
    EXPECT_TRUE(finish(loader().UpdateAssetBundleMaster(books))->failedWith(UpdateMasterError));
    EXPECT_TRUE(await(loader().LoadMaster(books))) << "who only needs the list has it";
    // The server no longer has what the old master promises.
    EXPECT_TRUE(finish(loader().LoadAssetBundle(books, "tales/sun"))->failedWith(CRCMismatch));

    newScreen();
    EXPECT_TRUE(await(loader().LoadMaster(books)));
    EXPECT_EQ(page(load()), "moon 2");
}

TEST_F(Packages, KeepTheirMasterWhenANewOneIsOnItsWay)
{
    load();
    newScreen();
    publishVersion("2");
    cloud.switches.hold("assetbundlemaster");
    const Operation update = loader().UpdateAssetBundleMaster(books);
    step(5);
    EXPECT_EQ(page(load()), "moon 1");
    cloud.switches.release();
    EXPECT_TRUE(finish(update)->failedWith(UpdateMasterError));
}

TEST_F(Packages, FallBackToTheOlderCopyWhateverGoesWrong)
{
    const std::pair<AssetBundleOperationErrorType, std::function<void()>> mishaps[] = {
        {DownloadError, [&] { cloud.switches.fail("/moon", 404); }},
        {DownloadError, [&] { cloud.switches.drop("/moon"); }},
        {DownloadError, [&] { cloud.switches.answer("/moon", Response(QByteArray(100'000, 'x'), "text/plain")); }},
        {DownloadTimeoutError, [&] { cloud.switches.hold("/moon"); }},
        {NetworkNotReachableError, [&] { fakePhone.state.network = Phone::Network::None; }},
        {NotEnoughStrage, [&] { fakePhone.state.freeBytes = 10; }},
        {CRCMismatch, [&] { cloud.switches.answer("/moon", Response(QByteArray("MIVOPKG1"), "text/plain")); }},
    };
    outdateTheMoon();
    const auto healthy = fakePhone.state;
    for (const auto &[error, cause] : mishaps) {
        SCOPED_TRACE(enumName(error).toStdString());
        cause();
        const Operation operation = finish(loader().LoadAssetBundle(books, "tales/moon", 3));
        EXPECT_TRUE(operation->failedWith(error));
        EXPECT_EQ(page(loaded()), "moon 1");
        EXPECT_EQ(cacheFiles().size(), 1);

        cloud.switches.clear();
        fakePhone.state = healthy;
        EXPECT_EQ(errorPopupsOf(*this,
                                [&] {
                                    return showErrorDialog({operation, operation});
                                }),
                  error == NotEnoughStrage ? textOf(eStringID::QUOR_STR_ERR_OZLEPLAY_LOW_FREESPACE) : "");
        newScreen();
        EXPECT_FALSE(loaded()) << "nobody else would release it";
    }
    EXPECT_EQ(page(load()), "moon 2");
}

TEST_F(Packages, AnOlderCopyThatHasGoneIsNotDownloaded)
{
    outdateTheMoon();
    PackageCache::Instance().clear();
    cloud.forgetRequests();
    cloud.switches.fail("/moon", 500, 1);
    EXPECT_TRUE(finish(loader().LoadAssetBundle(books, "tales/moon", 3))->failedWith(DownloadError));
    EXPECT_EQ(cloud.requests("/moon").size(), 1);
}

TEST_F(Packages, SendNothingWhenOnlyTheCacheMayBeRead)
{
    EXPECT_TRUE(finish(loader().LoadAssetBundle(tavlin, "tales/moon"))->failedWith(MasterNotLoaded));
    EXPECT_TRUE(finish(loader().LoadAssetBundle(books, "tales/mars"))->failedWith(UnknownAssetBundle));
    outdateTheMoon();
    EXPECT_TRUE(finish(loader().LoadAssetBundle(books, "tales/moon", 30, true, &scopes))->failedWith(SkipUncachedFile));
    EXPECT_EQ(loaded()->refCount(), 1);
    EXPECT_EQ(page(loaded()), "moon 1");
    EXPECT_EQ(downloads(), 1);
}

TEST_F(Packages, AreFetchedAgainOverADamagedCopy)
{
    load();
    newScreen();
    QFile copy(cacheFiles().first().filePath());
    ASSERT_TRUE(copy.open(QIODevice::ReadWrite) && copy.seek(copy.size() - 1) && copy.putChar('7') && copy.flush());
    EXPECT_EQ(page(load()), "moon 1");
    EXPECT_EQ(downloads(), 2);
}

TEST_F(Packages, AddNothingAfterACancelWhichSparesReleases)
{
    load("tales/sun");
    cloud.switches.hold("/moon");
    const Operation running = loader().LoadAssetBundle(books, "tales/moon", 30, false, &scopes);
    const Operation waiting = loader().LoadAssetBundle(books, "tales/moon");
    step(5);
    scopes.releaseAll();
    loader().CancelAllLoading(true);
    cloud.switches.release();
    step(10);

    EXPECT_TRUE(running->IsCanceled() && waiting->IsCanceled() && loader().IsAllDone());
    EXPECT_FALSE(loader().IsLoadedAssetBundleMaster(books));
    EXPECT_EQ(page(load()), "moon 1");
    EXPECT_EQ(downloads(), 2);
}

TEST_F(Packages, StartOnlyAsFarAsCountAndSizeAllow)
{
    const std::tuple<qint64, int, int> cases[] = {{100'000, 17, 16}, {8'000'000, 3, 2}, {50'000'000, 2, 1}};
    cloud.switches.hold("/Android/");
    for (const auto &[size, queued, started] : cases) {
        AssetBundleMaster master;
        for (int i = 0; i < queued; ++i)
            master.assetBundleInfoMap[QString::number(i)] = {QString::number(i), QString(32, '0'), 0, size};
        loader().SetMaster(books, master);
        QList<Operation> operations;
        for (const AssetBundleInfo &info : master.GetValues())
            operations.append(loader().LoadAssetBundle(books, info.Name));
        step();
        EXPECT_EQ(std::count_if(operations.begin(), operations.end(), std::mem_fn(&AssetBundleOperation::IsProcessing)),
                  started);
        loader().CancelAllLoading(true);
    }
}

TEST_F(Packages, RetryAFailingMasterButNotAMissingOne)
{
    cloud.forgetRequests();
    cloud.switches.fail("assetbundlemaster", 404, 1);
    EXPECT_FALSE(await(loader().LoadMaster(currency)));
    EXPECT_EQ(cloud.requests().size(), 1);

    cloud.switches.fail("assetbundlemaster", 500);
    const double began = clock.now();
    EXPECT_FALSE(await(loader().LoadMaster(books)));
    EXPECT_NEAR(clock.now() - began, 20.6, 0.7);
    EXPECT_TRUE(loader().IsAvailable(books));
}

TEST_F(Packages, LeaveTheCacheWhenLongUnusedOrOneTooMany)
{
    const auto tidy = [&](PackageCache::Limits limits, int afterDays) {
        newScreen();
        clock.setUtc(clock.utc().addDays(afterDays));
        PackageCache::Instance().configure(limits);
        EXPECT_TRUE(runUntil(AssetBundleUtility::IsCacheReady));
    };
    const auto isCached = [](const char *name) { return loader().LoadAssetBundle(books, name, 30, true)->IsCached(); };
    load("tales/moon");
    load("tales/sun");
    QFile::copy(cacheFiles().first().filePath(), cacheFiles().first().filePath() + ".halfWritten");
    tidy({}, 20);
    EXPECT_EQ(cacheFiles().size(), 2);

    load("tales/moon");
    tidy({}, 20);
    EXPECT_EQ(cacheFiles().size(), 1);

    tidy({.bytes = cacheFiles().first().size() + 1}, 0);
    load("tales/sun");
    EXPECT_TRUE(isCached("tales/sun"));
    EXPECT_FALSE(isCached("tales/moon"));
}

TEST_F(Packages, GiveATextureLoaderThePicturesOfItsList)
{
    QImage picture(4, 4, QImage::Format_RGB32);
    picture.fill(Qt::red);
    QBuffer png;
    picture.save(&png, "png");
    const QByteArray entries = R"({"id": "star", "assetBundleName": "art", "textureName": "star"},
                                  {"id": "lost", "assetBundleName": "gone", "textureName": "star"})";
    const QByteArray twice = R"(, {"id": "star", "assetBundleName": "art", "textureName": "star"})";
    publish({{"art", {{"star.png", png.data()}}},
             {"lists",
              {{"Good.json", R"({"datas": [)" + entries + "]}"},
               {"Bad.json", R"({"datas": [)" + entries + twice + "]}"}}}});
    loadQml(R"(import Mivo.Server
               Item { objectName: "Frames"
                      TextureLoader { inspectorServerDirectory: "books"; inspectorAssetBundleName: "lists"
                                      inspectorAssetName: "Good" } })");
    auto &frames = component<GenericAssetBundleLoader::TextureLoader>("Frames");
    cloud.forgetRequests();

    await(frames.LoadAssetBundle());
    EXPECT_TRUE(frames.IsComplete && frames.IsAssetBundleAllSuccess);
    EXPECT_EQ(frames.GetIds(), QStringList{"star"});

    frames.run(frames.LoadAssetBundle());
    await(frames.LoadAssetBundle("lists", "Bad", books));
    EXPECT_FALSE(frames.IsAssetBundleAllSuccess);
    EXPECT_EQ(frames.GetTexture("star").pixelColor(0, 0), QColor("red"));
    EXPECT_EQ(cloud.requests("assetbundlemaster").size(), 1);

    newScreen();
    EXPECT_TRUE(runUntil([] { return !loader().IsLoadedAssetBundleMaster(books); }));
}

TEST_F(Packages, ThatTheBuildMadeAreAllServed)
{
    const QDir built(QCoreApplication::applicationDirPath() + "/packages");
    for (const QString &name : built.entryList(QDir::Dirs | QDir::NoDotAndDotDot)) {
        const auto directory = enumFromName<ServerDirectory>(name);
        ASSERT_TRUE(directory && await(loader().LoadMaster(*directory))) << name;
        for (const AssetBundleInfo &info : loader().GetMaster(*directory)->GetValues())
            EXPECT_TRUE(await(loader().LoadAsset(*directory, info.Name, &scopes))) << info.Name;
    }
}

} // namespace
