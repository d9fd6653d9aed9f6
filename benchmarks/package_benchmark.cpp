/*
 * Measures how long a downloaded package takes from the file to its first picture on the screen.
 * The yardstick is reading the same file and hashing it once with SHA-256, so the limit follows
 * the machine: if that takes 15 ms, opening and drawing may take 30.
 */
#include "benchmarks/benchmark.h"
#include "core/files/file_utility.h"
#include "server/packages/loaded_asset_bundle.h"

#include <QBuffer>
#include <QPainter>
#include <QRandomGenerator>

#include <openssl/sha.h>

using namespace quorAssetBundles;

BENCHMARK(packages)
{
    QImage picture(512, 512, QImage::Format_ARGB32);
    picture.fill(Qt::transparent);
    QPainter(&picture).fillRect(picture.rect(), QGradient(QGradient::SunnyMorning));
    QBuffer png;
    picture.save(&png, "png");
    // 5,000,000 numbers of 4 bytes make the 20 MB. Noise hardly compresses, so the archive stays
    // that large, and the fixed seed gives the same bytes in each run.
    QList<quint32> noise(5'000'000);
    QRandomGenerator(1).fillRange(noise.data(), noise.size());
    const QByteArray music(reinterpret_cast<const char *>(noise.constData()), noise.size() * sizeof(quint32));

    const QByteArray archive = PackageArchive::pack({{"cover.png", png.data()}, {"music.wav", music}});
    const AssetBundleInfo info = PackageArchive::describe("book", archive);
    const QString path = bench.phone.cacheFolder() + "/book";
    Util::Utility::SaveFile(path, archive);

    const double readAndHash = bench.time([&] {
        const QByteArray bytes = *Util::Utility::ReadFile(path);
        uchar digest[SHA256_DIGEST_LENGTH];
        SHA256(reinterpret_cast<const uchar *>(bytes.constData()), bytes.size(), digest);
    });
    QImage screen(405, 720, QImage::Format_RGB32);
    // Reads the file anew as the yardstick does, so both times include it. The package is opened
    // with the description made from this very archive.
    const double openAndShow = bench.time([&] {
        LoadedAssetBundle package(PackageArchive::open(*Util::Utility::ReadFile(path), info).value());
        QPainter(&screen).drawImage(0, 0, package.LoadAsset<QImage>("cover").value());
    });
    bench.report("A package of 20 MB checked, opened and its first picture drawn", openAndShow, 2 * readAndHash, "ms");
}
