#include "core/files/file_utility.h"
#include "core/files/image_utility.h"
#include "core/files/photo_album.h"
#include "core/files/text_encoding.h"
#include "core/state/global_params.h"
#include "server/queue/api_const.h"
#include "server/static/binary_download.h"
#include "standin/testing/cloud_fixture.h"

#include <QBuffer>

using namespace Util::Utility;
using Files = CloudTest;

TEST_F(Files, ADownloadIsCachedAndAFailedOneLeavesNothing)
{
    const QString host = GetDomainFromUrl(quorAPIConst::addressOf(quorAPIConst::QUOR_STATIC_SERVER));
    const QString picture = host + "/files/v1/pictures/puppy.png";
    // Besides a file that the server lacks, these are addresses whose text after the last slash is
    // ".." or nothing, neither of which can name a file, and one that isn't on the web.
    for (const QString &bad : {host + "/files/v1/none.png", picture + "?a/..", picture + "?a/", QString("file:///a")})
        EXPECT_FALSE(await(LoadBinaryCoroutine(bad, "banners", 5))) << bad;
    // Later than the five seconds that the next call allows.
    cloud.switches.delay("GET /puppy.png", 6, 1);
    EXPECT_FALSE(await(LoadBinaryCoroutine(picture, "banners", 5)));
    // Not even the folder may appear before there are bytes to put in it.
    EXPECT_FALSE(QFile::exists(fakePhone.cacheFolder() + "/banners"));
    cloud.takeComplaints();

    const auto bytes = await(LoadBinaryCoroutine(picture, "banners", 5));
    ASSERT_TRUE(bytes);
    const QString path = fakePhone.cacheFolder() + "/banners/puppy.png";
    EXPECT_EQ(ReadFile(path), bytes);
    EXPECT_EQ(ReadTextureFromFile(path).text("name"), "puppy");
    EXPECT_TRUE(IsTemporaryCachePath(path));
    // Begins with the cache folder's path but leads out of it, so comparing the plain text would
    // be wrong.
    EXPECT_FALSE(IsTemporaryCachePath(fakePhone.cacheFolder() + "/../data/settings"));

    // Longer than the 255 bytes that Linux file systems usually allow for a name, so the address
    // can't serve as the cached file's name unchanged.
    const QString signedAddress = picture + "?signature=" + QString(400, 's');
    cloud.switches.answer("GET /puppy.png", Response(*bytes, "image/png"));
    EXPECT_TRUE(await(LoadBinaryCoroutine(signedAddress, "banners", 5)));
    EXPECT_EQ(ReadFile(MakeImageCachePath(signedAddress, "banners")), bytes);
    EXPECT_FALSE(await(LoadBinaryCoroutine(picture, "banners/puppy.png", 5))); // That is no folder.
}

TEST_F(Files, OnlyAPhotoThatAppearedIsReportedAndShownToTheAlbum)
{
    // No robot is chosen yet, which gives the plain folder; registering and choosing one below
    // switches to the other.
    EXPECT_EQ(GetPhotoSavePath(), fakePhone.picturesFolder() + "/mivo");
    app().InitRobotInfoList();
    app().RegisterRobot({.cdid = "r1"});
    app().setCdid("r1");
    const QString folder = fakePhone.picturesFolder() + "/mivo000";
    EXPECT_EQ(GetPhotoSavePath(), folder);

    // Nothing writes this file, so the wait runs its full ten seconds.
    EXPECT_FALSE(await(CheckExistFileCoroutine(folder, "a.jpg")));
    EXPECT_TRUE(SaveFile(folder + "/a.jpg", "photo"));
    EXPECT_TRUE(await(CheckExistFileCoroutine(folder, "a.jpg")));
    // One entry only: the attempt that found nothing must not have been reported.
    EXPECT_EQ(fakePhone.asked.scannedFiles, QStringList{folder + "/a.jpg"});
    // "a.jpg" is a file by now, so no folder of that name can be made.
    EXPECT_FALSE(SaveFile(folder + "/a.jpg/b.jpg", "photo"));
}

TEST_F(Files, APictureCountsOnlyWhole)
{
    QByteArray jpeg;
    QBuffer buffer(&jpeg);
    QImage(8, 8, QImage::Format_RGB32).save(&buffer, "jpeg");
    EXPECT_FALSE(MakeTexture(jpeg).isNull());
    EXPECT_FALSE(MakeTexture(QByteArray(jpeg).insert(2, "\xFF\xFF")).isNull()) << "with fill bytes before a marker";
    // The last two bytes are the end marker FF D9. Without them the picture counts as cut off,
    // though Qt would still decode it.
    EXPECT_TRUE(MakeTexture(jpeg.chopped(2)).isNull());
}

TEST_F(Files, SizesAndDomainsAsTexts)
{
    // The values sit at the edges of the units; 3 << 29 is one and a half times 1 << 30.
    const std::pair<qint64, QString> sizes[] = {
        {-1, "0"}, {512, "0.5KB"}, {1023, "1.0KB"}, {1048575, "1024.0KB"}, {1048576, "1.0MB"}, {3LL << 29, "1.5GB"},
    };
    for (const auto &[bytes, text] : sizes)
        EXPECT_EQ(GetByteString(bytes), text);

    // Whatever stands before the last "@" of the host part is a user name and is dropped. An "@"
    // or "://" behind a "?" belongs to the query and must not be taken for the host.
    const std::pair<QString, QString> domains[] = {
        {"https://a.example:8/b/c", "https://a.example:8"},
        {"https://a.example", "https://a.example"},
        {"https://good@evil/", "https://evil"},
        {"https://me:p@ss@evil", "https://evil"},
        {"https://evil?@good", "https://evil"},
        {"https://evil\\@good", "https://evil"},
        {"file:///android_asset/en/a.html", "file://"},
        {"about:blank?https://good", ""},
        {"a.example/b", ""},
    };
    for (const auto &[url, domain] : domains)
        EXPECT_EQ(GetDomainFromUrl(url), domain);
}
