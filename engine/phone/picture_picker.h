#pragma once

#include <QString>

#include <functional>

// The phone's own chooser of a picture from the album, which is a file dialog on the desktop: shared<PicturePicker>().
// A test puts its own `pick` in.
struct PicturePicker {
    // Gets the file's path, which is empty when nothing was chosen.
    using Answer = std::function<void(QString path)>;

    static void askWithFileDialog(const QString &title, Answer answer);

    std::function<void(const QString &title, Answer answer)> pick = askWithFileDialog;
};
