/*
 * Measures an album of 15,000 photos: reading and laying out the list, scrolling through it to the
 * end, and sliding a photo seen up close. The list is answered by the cloud and the thumbnails lie
 * in the cache folder, both prepared before the scene is entered. The parts then build on each
 * other, since the scrolling goes on from where the first one stopped and the photo is opened from
 * the album.
 */
#include "benchmarks/owner.h"
#include "engine/support/config.h"
#include "photos/album/album_screen.h"

#include <QBuffer>
#include <QDir>

namespace {

constexpr int albumSize = 15'000;

// At least one T must be in the tree, as the first is taken without a check.
template <class T> T &find()
{
    return *SceneTree::all<T>(world().root()).first();
}

QByteArray listOfPhotos()
{
    get_photos_Data_response list;
    list.count = albumSize;
    // Each photo is 2.5 hours older than the one before, so the list runs from the newest back
    // over 1,562 days and the layout has many days to deal with.
    for (QDateTime taken({2024, 5, 1}, {}); list.items.size() < albumSize; taken = taken.addSecs(-9000)) {
        get_photos_Data_photo_item &item = list.items.emplaceBack();
        // The item is already in the list when its size is read, so the ids run from 1 to 15,000.
        // fillCache names its files by the same numbers.
        item.cpid = QString::number(list.items.size());
        item.date_taken = taken.toString("yyyy:MM:dd HH:mm:ss");
    }
    return Json::write(list);
}

void fillCache()
{
    QImage thumbnail(256, 256, QImage::Format_RGB32);
    thumbnail.fill(Qt::darkGreen);
    // Encoded once and written 15,000 times, since the files need to differ in name only.
    QBuffer png;
    thumbnail.save(&png, "png");
    QDir().mkpath(phone().cacheFolder() + "/photo_thumbnail");
    for (int number = 1; number <= albumSize; ++number) {
        QFile file(QString("%1/photo_thumbnail/%2.png").arg(phone().cacheFolder()).arg(number));
        if (file.open(QFile::WriteOnly))
            file.write(png.data());
    }
}

} // namespace

BENCHMARK(album)
{
    const QByteArray answer = listOfPhotos();
    qsizetype laidOut = 0;
    const auto read = [&] {
        Photos photos;
        for (const auto &item : Json::read<get_photos_Data_response>(answer).value_or(get_photos_Data_response()).items)
            photos.append(std::make_shared<quor_hontai_photo_data>(item));
        laidOut = AlbumLayout(MakePhotoContentDataList(photos)).photos.size();
    };
    bench.report("15,000 photos, read and laid out", bench.time(read, 5), 300, "ms");
    bench.require(laidOut == albumSize, "every photo has its place");

    Owner owner(bench);
    owner.cloud.switches.answer("limit=15000", standin::Response(answer, "application/json"));
    Config::set("servers.NTPHosts", standin::List()); // The bench's time lies before the build, and isn't believed.
    fillCache();
    owner.enter("1011_1012_hontai_photo_list_viewer");
    AlbumGrid &grid = find<AlbumGrid>();
    owner.secondsUntil([&] { return !grid.GetLoadTex("1").isNull(); });

    // Without all photos the scrolling below would measure a shorter album, so the benchmark ends
    // here.
    if (!bench.require(grid.photos().size() == albumSize, "the album holds every photo"))
        return;

    // Taken with the album open and its first thumbnail loaded, so the report below shows just
    // what scrolling adds.
    const double before = bench.residentMegabytes();
    int top = 0;
    const auto scrollBy = [&](int units) {
        grid.m_scrollRect->setProperty("contentY", top += units);
        bench.step();
    };
    bench.report("The album, a frame of scrolling", bench.time([&] { scrollBy(50); }, 301), 2, "ms");
    // Goes on from the 15,050 units of the timed frames. Waiting after each 1,000 lets the
    // thumbnails there finish loading, so their memory is part of the measurement.
    while (top + grid.m_scrollRect->height() < grid.contentHeight) {
        scrollBy(1000);
        owner.secondsUntil([&] { return !grid.isLoadingThumbnails(); });
    }
    bench.report("The album, scrolled to its end", bench.residentMegabytes() - before, 150, "MB");
    bench.require(!grid.GetLoadTex(QString::number(albumSize)).isNull(), "the last thumbnail is loaded");

    find<quor_1011_1012_hontai_photo_list_viewer_SM>().OnClickPhoto(albumSize - 2);
    owner.wait(1);
    auto &slider = find<PhotoDetailSlideGestureController>();
    const auto slide = [&] {
        // Moves on from the current place, so 101 frames slide it by 505 units if nothing else
        // moves it.
        slider.frameRoot->setX(slider.frameRoot->x() + 5);
        bench.step();
    };
    bench.report("A photo up close, a frame of sliding", bench.time(slide, 101), 2, "ms");
    bench.require(find<quor_1012_photo_detail_Manager>().isShown, "the photo is open");
}
