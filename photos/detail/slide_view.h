#pragma once

#include "engine/scene/scene_list.h"
#include "engine3d/touch/gesture.h"

// One photo of the strip.
class PhotoDetailSlideViewItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(bool, isEmpty, true)
    VIEW_STATE(QImage, image, {})
    VIEW_STATE(QImage, frame, {})
    VIEW_STATE(QString, dateText, {})
    // A challenge is open; this photo has been entered.
    VIEW_STATE(bool, isICHeld, false)
    VIEW_STATE(bool, isICSent, false)
};

// A strip of three items that follows the finger and glides to one of them. Having arrived at a neighbour, the items
// change slots so that it is the centre again.
class PhotoDetailSlideGestureController : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScreenTransformGesture, transformGesture)
    SCENE_REF(QQuickItem, frameRoot)
    // By slot.
    SCENE_LIST(PhotoDetailSlideViewItem, frameItems)
    VIEW_STATE(bool, isAtRest, true)

public:
    enum Slot { Left, Center, Right };
    static constexpr qreal snapAcceleration = 30000, targetSnappingVelocity = 3000;
    static constexpr qreal flickTime = 0.1, flickMinDistanceX = 80;

    // There is no photo before, or after.
    bool isLeftEnd = false, isRightEnd = false;

    // As a flick does: 1 for the next photo, -1 for the one before.
    Q_INVOKABLE void step(int step);

signals:
    // 1 for the next photo, -1 for the one before, 0 for the same.
    void OnSnapCompleted(int step);

protected:
    void awake() override;
    void switched(bool) override { rest(); }
    void update() override;

private:
    struct DeltaMove {
        double time;
        qreal dx, dt;
    };

    qreal pitch() const { return frameRoot->width(); }
    void startDrag();
    void drag();
    void release();
    void arrive(Slot slot);
    void rest();

    QList<DeltaMove> deltaSequence;
    std::optional<Slot> m_target;
    qreal snappingVelocity = 0;
};
