#pragma once

#include <QString>

#include <functional>

// The phone's own chooser of a picture from the album: shared<PicturePicker>(). The app puts the desktop's file dialog
// in, and a test its own `pick`; until then nothing is ever chosen.
struct PicturePicker {
    // Gets the file's path, which is empty when nothing was chosen.
    using Answer = std::function<void(QString path)>;

    static void askWithFileDialog(const QString &title, Answer answer);

    std::function<void(const QString &title, Answer answer)> pick = [](const QString &, Answer answer) { answer({}); };
};
