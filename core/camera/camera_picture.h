#pragma once

#include "engine/camera/camera_feed.h"
#include "engine/tasks/task.h"

#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

// What the phone's camera sees, filling the item. In the background the camera rests.
//
//     if (!co_await Util::PermissionUtility::CheckCameraPermission() || !co_await camera->open()) ...
//     const QString text = co_await camera->scan();
class CameraPicture : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT

public:
    static constexpr double patience = 10;

    explicit CameraPicture(QQuickItem *parent = nullptr);

    // In the resolution that Util::CameraUtility holds. False when it has been closed, also for want of a picture.
    Task<bool> open();
    void close();
    void pause(bool isPaused) const;
    bool isOpen() const { return m_feed != nullptr; }
    // Whether the camera itself has ended it.
    bool hasFailed() const { return m_hasFailed; }
    // The latest, whole. Null while there is none.
    QImage picture() const { return m_picture; }

    // The text of the next QR code that it sees; null once the camera is closed.
    Task<QString> scan();

protected:
    QSGNode *updatePaintNode(QSGNode *node, UpdatePaintNodeData *) override;

private:
    std::unique_ptr<CameraFeed> m_feed;
    QImage m_picture;
    bool m_hasFailed = false;
};
