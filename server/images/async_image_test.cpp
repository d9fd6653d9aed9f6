/*
 * Checks the image loaders through a small QML scene with the usual looks, using cached, built-in
 * and downloaded pictures. The fixture's clock is moved by hand where the minimum loading time
 * matters, and runUntil() waits for loads whose length isn't fixed.
 */
#include "server/images/async_image_manager.h"
#include "server/queue/api_const.h"
#include "standin/testing/cloud_fixture.h"

namespace {

using enum AsyncImageBase::eState;

class AsyncImages : public CloudTest {
public:
    AsyncImageBase &show(const QString &manager)
    {
        loadQml("import Mivo.Ui; import Mivo.Server; Item { ImageLooks { id: looks; objectName: 'Image'; "
                "placeholderSize: '200x100';"
                + manager
                + "{ loadingIconRoot: looks.loading; failedIconRoot: looks.failed; successRoot: looks.image;"
                  "successImage: looks.image; resizeTargetList: [looks] } } }");
        return component<AsyncImageBase>("Image");
    }

    // Written into the cache folder, so that the path takes the loader's cached-file branch and
    // needs no download.
    QString cachedPicture(const QString &name, QSize size)
    {
        QImage picture(size, QImage::Format_RGB32);
        picture.fill(Qt::darkCyan);
        const QString path = fakePhone.cacheFolder() + '/' + name;
        picture.save(path);
        return path;
    }

    static QString address(const QString &path)
    {
        return QUrl(quorAPIConst::addressOf(quorAPIConst::QUOR_STATIC_SERVER)).resolved(path).toString();
    }
};

} // namespace

TEST_F(AsyncImages, KeepsTheLoadingLookForItsLeastTimeAndFitsThePicture)
{
    AsyncImageBase &image = show("AsyncImageManager");
    image.maxSize = {300, 100};
    // Replaced by the next call before any time passes. If its load survived, a 10x10 picture
    // would end the loading look too early.
    image.StartLoading(cachedPicture("first.png", {10, 10}));
    image.StartLoading(cachedPicture("second.jpg", {600, 400}), 0.5);
    // 0.4 s is short of the 0.5 s minimum, and the further 0.2 s passes it.
    advance(0.4);
    EXPECT_EQ(image.state(), Loading);
    // The placeholder's 200x100 already fits within 300x100, so it isn't scaled.
    EXPECT_EQ(item("Image")->size(), QSizeF(200, 100));
    advance(0.2);
    EXPECT_EQ(image.state(), Success);
    EXPECT_EQ(item("Image")->size(), QSizeF(150, 100));

    image.StopLoading();
    // StopLoading() acts only on a running load, so a shown picture stays.
    EXPECT_EQ(image.state(), Success);
    image.StartLoading("mivo_face");
    image.StopLoading();
    // Gives the stopped load time to deliver; its picture must not replace the failed look.
    advance(1);
    EXPECT_EQ(image.state(), Failed);
}

TEST_F(AsyncImages, TheTwinsReportDownloadsEachInItsWay)
{
    for (const auto &[manager, resting, reportsOfFailure] :
         {std::tuple{"AsyncImageManager", Loading, 1}, {"AsyncRawImageManager", None, 0}}) {
        AsyncImageBase &image = show(manager);
        EXPECT_EQ(image.state(), resting);
        QList<bool> reports;
        const auto load = [&](const QString &path) {
            image.StartLoading(path, 0, [&](const auto &bytes) { reports.append(bytes.has_value()); });
            EXPECT_TRUE(runUntil([&] { return !image.isLoading(); }));
            return image.state();
        };

        EXPECT_EQ(load(address("/files/v1/pictures/puppy.png")), Success);
        EXPECT_EQ(load(address("/files/v1/nothing.png")), Failed);
        EXPECT_EQ(load("mivo_face"), Success);
        EXPECT_EQ(load("no_such_picture"), Failed);
        // Four loads, but only the two web addresses can report. The first manager gives true and
        // false, the raw one just true.
        EXPECT_EQ(reports, QList<bool>{true} + QList<bool>(reportsOfFailure, false));
        cloud.takeComplaints();
    }
}
