#pragma once

#include "engine/camera/camera_feed.h"
#include "engine/scene/world.h"
#include "engine/support/resources.h"

// The camera of every test: shared<FakeCamera>().sees = QrCode::write("..."). With a null picture it stays dark.
struct FakeCamera {
    static void install()
    {
        shared<Cameras>().setMaker([](int lines) {
            auto feed = std::make_unique<CameraFeed>();
            QObject::connect(&world(), &World::fixedStepped, feed.get(), [feed = feed.get()] {
                if (const QImage &picture = shared<FakeCamera>().sees; !picture.isNull())
                    emit feed->pictureCame(picture);
            });
            shared<FakeCamera>().feed = feed.get();
            shared<FakeCamera>().lines = lines;
            return feed;
        });
    }
    bool isOpen() const { return !feed.isNull(); }

    QImage sees{Resources::find("camera_room", {"svg"})};
    int lines = 0;
    QPointer<CameraFeed> feed;
};
