/*
 * Gives each opened camera feed a picture chosen by the test. The installed maker ties a new feed
 * to the world's fixed steps and records it in the shared FakeCamera, where a test sets the
 * picture and reads the feed's state.
 */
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
            // The feed is also the context object, so the connection ends with it and the captured
            // raw pointer is not used afterwards.
            QObject::connect(&world(), &World::fixedStepped, feed.get(), [feed = feed.get()] {
                const FakeCamera &camera = shared<FakeCamera>();
                if (!camera.isPaused && !camera.sees.isNull())
                    emit feed->pictureCame(camera.sees);
            });
            QObject::connect(feed.get(), &CameraFeed::paused, feed.get(),
                             [](bool isPaused) { shared<FakeCamera>().isPaused = isPaused; });
            shared<FakeCamera>().feed = feed.get();
            shared<FakeCamera>().lines = lines;
            shared<FakeCamera>().isPaused = false;
            return feed;
        });
    }
    bool isOpen() const { return !feed.isNull() && !isPaused; }

    QImage sees{Resources::find("camera_room", {"svg"})};
    int lines = 0;
    bool isPaused = false;
    QPointer<CameraFeed> feed;
};
