#pragma once

#include "engine3d/space/camera_3d.h"
#include "robot3d/camera/background_gesture_handler.h"

// Which part of a whole panorama a photo covers, in pixels. As it stands, what the robot's lens sees.
struct PhotoSphereXmp {
    // The defaults for a file whose metadata is missing or can't be read.
    static PhotoSphereXmp of(const QByteArray &imageFile);
    // In fractions of the panorama, from its bottom left.
    QRectF GetNormalizedRect() const;

    int CroppedAreaImageWidthPixels = 1920, CroppedAreaImageHeightPixels = 1920;
    int FullPanoWidthPixels = 5316, FullPanoHeightPixels = 2658;
    int CroppedAreaLeftPixels = 1698, CroppedAreaTopPixels = 369;
};

// The 360-degree photo from its middle: a drag turns the view as far as the photo reaches, and a pinch zooms.
class PhotoSphereManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QObject, material)
    SCENE_REF(Camera3D, targetCamera)
    SCENE_REF(quor_06_play::BackgroundGestureHandler, bgGestureHandler)
    VIEW_STATE(QRectF, coveredArea, QRectF(0, 0, 1, 1))

public:
    static constexpr float ScaleMin = 1, ScaleMax = 3;
    static constexpr float cameraFovDefault = 80;

    void ShowPhotoSphere(const QImage &picture, const QByteArray &imageFile);
    void HidePhotoSphere();
    // In degrees, to the right of the panorama's middle and above its horizon.
    QPointF gaze() const { return m_gaze; }

signals:
    void tapped();

protected:
    void start() override;

private:
    void look(QPointF gaze, float zoom);

    QPointF m_gaze;
    float zoomScale = ScaleMin;
};
