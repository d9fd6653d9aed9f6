#pragma once

#include "engine3d/touch/gesture.h"

// The round photo over the whole screen, to zoom into and to move about.
class PhotoDetailFishEyeViewerManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScreenTransformGesture, m_TransGesture)
    VIEW_STATE(QImage, image, {})
    // In units. Always a square.
    VIEW_STATE(QRectF, place, {})

public:
    // Of the safe area's shorter side.
    static constexpr qreal MinScale = 1, MaxScale = 5;

    void Show(const QImage &picture);
    void Hide();

    // Zoomed about `centre` and moved. It is centred where it is smaller than `area`, and covers it where it is larger.
    static QRectF transformed(const QRectF &place, const QRectF &area, QPointF centre, qreal scale, QPointF shift);

protected:
    void awake() override;

private:
    void fit();
};
