#pragma once

#include "engine3d/touch/gesture.h"

#include <functional>

// Collects what the fingers on one TouchLayer do and hands it to the gestures once a frame.
class TouchRouter : public Component {
    Q_OBJECT
    QML_ANONYMOUS
public:
    using Component::Component;

    // The gestures that see the touches on these objects, in the same order.
    static QList<QPointer<Gesture>> gesturesOn(const QObjectList &objects);

    void press(int id, QPointF at, const QList<QPointer<Gesture>> &watchers, const RaycastHit &hit);
    void move(int id, QPointF to);
    void release(int id);
    void turnWheel(QPointF at, const QList<QPointer<Gesture>> &watchers, float scale, float rotation);
    void cancel();

protected:
    void update() override;
    void switched(bool on) override;
    void suspended(bool) override { cancel(); }

private:
    void queueMoves();
    void tellWatchers(const std::function<void(Gesture *)> &tell);

    QList<std::function<void()>> m_queue;
    QHash<int, QPointF> m_moves;
    // Those that saw a finger since the layer was last untouched, the innermost first.
    QList<QPointer<Gesture>> m_watchers;
};
