#pragma once

#include "engine/tasks/task.h"

#include <QString>

#include <functional>

// The phone's own chooser of a picture from the album: shared<PicturePicker>(). The app puts the desktop's file dialog
// in, and a test its own `pick`; until then nothing is ever chosen.
struct PicturePicker {
    static void useFileDialog();

    // Gives the file's path, which is empty when nothing was chosen.
    std::function<Task<QString>(QString title)> pick = [](QString) -> Task<QString> { co_return QString(); };
};
