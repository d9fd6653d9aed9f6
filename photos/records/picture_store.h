#pragma once

#include "engine/tasks/task.h"

#include <QImage>

// The current robot's photos at one size: from the phone's cache, or else from the server and into the cache.
struct PictureStore {
    // Null after a failure, of which nothing is shown.
    Task<QImage> load(QString cpid) const;

    const char *folder;
    int size;
    // Beyond this the oldest files go.
    std::optional<qint64> mostBytes;
};

inline constexpr PictureStore thumbnailStore{"photo_thumbnail", 256};
inline constexpr PictureStore detailStore{"photo_detail_thumbnail", 1024, 200'000'000};
