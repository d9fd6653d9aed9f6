/*
 * Checks the package format from source folder to loaded asset. Two tests write sources to a
 * temporary folder, build packages from them and load assets by name; a third counts the problems
 * the builder reports. The others work on bytes in memory: damaged archives that open must refuse,
 * and masters that must be read, filtered or rejected.
 */
#include "core/files/file_utility.h"
#include "engine/testing/scene_fixture.h"
#include "server/packages/loaded_asset_bundle.h"
#include "server/packages/package_builder.h"

using namespace quorAssetBundles;
using Util::Utility::SaveFile;

namespace {

// Since open describes the very bytes it is given, hash and CRC fit even for damaged ones, and a
// refusal can only come from the checks of the layout and the names.
class PackageFormat : public SceneTest {
public:
    // As if the server's master vouched for these very bytes.
    static std::optional<PackageArchive> open(const QByteArray &bytes)
    {
        return PackageArchive::open(bytes, PackageArchive::describe("a", bytes));
    }

    QTemporaryDir sources;
};

TEST_F(PackageFormat, TurnsFoldersIntoPackagesWhoseAssetsLoad)
{
    const QString folder = sources.filePath("fashions/hat/");
    // The material names its picture without an ending or a folder, so it has to be found beside
    // the template.
    SaveFile(folder + "hat.json", R"({"name": "Hat", "shape": "Cone", "material": {"_MainTex": "icon"}})");
    SaveFile(folder + "icon.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="4">
                                     <rect width="8" height="4" fill="red"/></svg>)");
    SaveFile(folder + "note.txt", "ぼうし");
    SaveFile(folder + "bell.wav", QByteArray::fromHex("524946462c00000057415645666d7420100000000100010008000000"
                                                      "080000000100080064617461080000008080808080808080"));

    const BuiltDirectory built = buildDirectory(sources.path());
    ASSERT_EQ(built.problems.join('\n'), "");
    const auto info = AssetBundleMaster::Deserialize(built.files["assetbundlemaster.json"])->GetValues().value(0);
    EXPECT_EQ(info.Name, "fashions/hat");
    LoadedAssetBundle package(PackageArchive::open(built.files["fashions/hat"], info).value());

    // The package's own name finds its template too: "fashions/hat.json" isn't there, so the
    // lookup drops the folder and arrives at "hat.json".
    EXPECT_TRUE(package.Contains("fashions/hat"));
    // The last pixel of the 8 by 4 picture shows that the SVG was drawn at its full size.
    EXPECT_EQ(package.LoadAsset<QImage>("icon")->pixelColor(7, 3), QColor("red"));
    EXPECT_EQ(package.LoadAsset<QString>("note.txt"), "ぼうし");
    EXPECT_EQ(package.LoadAsset<SoundClip>("bell")->length(), 1);
    // The name exists, but only as a text, and the picture endings don't find it.
    EXPECT_FALSE(package.LoadAsset<QImage>("note"));
    EXPECT_EQ(package.instantiate("hat")->objectName(), "Hat");

    const QString unpacked = package.LoadAsset<QUrl>("icon")->toLocalFile();
    EXPECT_EQ(QImage(unpacked).width(), 8);
    EXPECT_TRUE(package.Release());
    // The one release was the last, so lookups by name, loading and the unpacked file must all
    // fail. A single true among the three breaks the test.
    EXPECT_FALSE(package.Contains("icon") || package.LoadAsset<Json::Value>("hat") || QFile::exists(unpacked));
}

TEST_F(PackageFormat, TellsAssetsApartByTheirFolders)
{
    for (const char *season : {"Spring", "Winter"}) {
        QDir(sources.path()).mkpath(QString("room/assets/") + season);
        // Each file contains the name of its own folder, so the loaded text tells which one was
        // found.
        SaveFile(sources.filePath(QString("room/assets/%1/garden.txt").arg(season)), season);
    }
    const BuiltDirectory built = buildDirectory(sources.path());
    LoadedAssetBundle package(open(built.files["room"]).value());
    EXPECT_EQ(package.LoadAsset<QString>("Winter/garden"), "Winter");
    // The source folder is spelled "assets"; the lookup drops the leading folder and matches on
    // "Spring/garden.txt".
    EXPECT_EQ(package.LoadAsset<QString>("Assets/Spring/garden"), "Spring");
    // Falling back to a plain "garden" mustn't reach into the folders of the other seasons.
    EXPECT_FALSE(package.Contains("Summer/garden"));
}

TEST_F(PackageFormat, NamesEverySourceThatCantBePacked)
{
    // A lone brace is neither valid JSON nor valid SVG. The other two fail by their place or kind:
    // a QML file, and a file outside any package folder. One problem is expected for each.
    for (const char *name : {"a/Scene.qml", "a/broken.json", "a/broken.svg", "loose.txt"})
        SaveFile(sources.filePath(name), "{");
    EXPECT_EQ(buildDirectory(sources.path()).problems.size(), 4);
}

TEST_F(PackageFormat, RefusesWhatIsNoPlainArchiveEvenWithTheRightHash)
{
    const QByteArray good = PackageArchive::pack({{"a.txt", "12345"}});
    ASSERT_TRUE(open(good));
    // In turn: nothing at all, a byte too few, a byte too many, a cut inside the index after the
    // 12 bytes of the header, a magic in lower case, and a size of 9 where 5 bytes follow. The
    // last three are laid out correctly and fail only by their file names.
    for (const QByteArray &bad : {QByteArray(), good.chopped(1), good + "!", good.first(14), good.toLower(),
                                  QByteArray(good).replace(":5}", ":9}"), PackageArchive::pack({{"a.qml", ""}}),
                                  PackageArchive::pack({{"a.js", ""}}), PackageArchive::pack({{"../a.png", ""}})})
        EXPECT_FALSE(open(bad)) << bad.toStdString();

    AssetBundleInfo otherHash = PackageArchive::describe("a", good), otherCrc = otherHash;
    // The reversed hash keeps its length and digits, and the other entry differs only in its CRC,
    // so each comparison is tested alone.
    std::ranges::reverse(otherHash.Hash);
    EXPECT_FALSE(PackageArchive::open(good, otherHash));
    ++otherCrc.Crc;
    EXPECT_FALSE(PackageArchive::open(good, otherCrc));
}

TEST_F(PackageFormat, ReadsAndWritesTheMaster)
{
    // The CRC is the largest value of 32 bits, which would come back changed if it passed through
    // a signed type.
    const QByteArray entry = R"({"name":"a","hash":"0123456789abcdef0123456789abcdef","crc":4294967295,"size":7})";
    const auto masterOf = [](const QByteArray &list) -> QByteArray {
        return R"({"createdAt":3,"serializedAssetBundleInfos":[)" + list + "]}";
    };
    EXPECT_EQ(AssetBundleMaster::Deserialize(masterOf(entry))->Serialize(), masterOf(entry));
    // Entries with a null name or a malformed hash, or that are no object, are left out while the
    // good one after them stays.
    const QByteArray others = R"({"name":null},{"name":"b","hash":"../x"},7,)";
    EXPECT_EQ(AssetBundleMaster::Deserialize(masterOf(others + entry))->Serialize(), masterOf(entry));
    // These fail as a whole: empty text, an object without the list, the same name twice, and a
    // list with no usable entry.
    for (const QByteArray &bad :
         {QByteArray(), QByteArray("{}"), masterOf(entry + ',' + entry), masterOf(R"({"name":"a","hash":"../x"})")})
        EXPECT_FALSE(AssetBundleMaster::Deserialize(bad)) << bad.toStdString();
}

} // namespace
