#pragma once

#include <QImage>
#include <QThread>

#include <functional>
#include <memory>

// An open camera. Deleting it closes the camera. Screens use a CameraPicture.
class CameraFeed : public QObject {
    Q_OBJECT

signals:
    void pictureCame(const QImage &picture);
    void failed();              // No more pictures will come.
    void paused(bool isPaused); // Emit it to turn the camera off for a while.
};

// Where every feed of the run comes from: shared<Cameras>(). That is the computer's camera, or where there is none
// the picture or film that "camera.source" names: a file, or one of the app's pictures. A text that is put into
// "camera.heldUpCode" is held before it once, as a QR code, for three seconds.
class Cameras {
public:
    using Maker = std::function<std::unique_ptr<CameraFeed>(int lines)>;

    ~Cameras();

    // With the resolution that is nearest to so many lines.
    std::unique_ptr<CameraFeed> open(int lines);
    // Puts doubles in the place of real feeds.
    void setMaker(Maker maker) { m_maker = std::move(maker); }

private:
    Maker m_maker;
    QThread m_thread;
};
