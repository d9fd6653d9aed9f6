#pragma once

#include "engine/tasks/task.h"

#include <QPointer>
#include <QQuickItem>

// The shutter button of the camera views.
namespace AlbumShot {

enum class Outcome { Saved, Refused, Failed };

constexpr double TAKE_SCREEN_SHOT_DELAY = 0.8;

// Puts a picture of these items (see Snapshot::take) into the album, once the owner has allowed that. `flash` comes
// with the shutter's sound. It shows no message; the caller keeps its button off until the task has ended.
Task<Outcome> take(QList<QPointer<QQuickItem>> layers, std::function<void()> flash = {});

} // namespace AlbumShot
