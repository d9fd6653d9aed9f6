#pragma once

#include "engine3d/physics/physics_space.h"

#include <QPointF>
#include <QQmlListProperty>

// Recognises one kind of touch on its object, and on what is in that object (see TouchLayer). Of the recognisers that
// see a finger, the first to recognise its gesture keeps it and the others give up, unless they are its friends.
// Positions are screen points (see Stage).
class Gesture : public Component {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Choose a kind of gesture")
    Q_PROPERTY(QQmlListProperty<Gesture> friends READ friendList)
public:
    using Component::Component;

    // Holds both ways.
    void addFriend(Gesture *other) { m_friends.append(other); }

    int touchCount() const { return int(m_fingers.size()); }
    QList<QPointF> touches() const;
    // The middle of its fingers, or where the last one was lifted.
    QPointF screenPosition() const { return m_position; }
    // What its first finger came down on.
    const RaycastHit &hit() const { return m_hit; }

protected:
    struct Finger {
        int id = 0;
        QPointF start;
        QPointF previous;
        QPointF position;
        QList<QPointer<Gesture>> watchers;
    };

    // A finger may wander this many pixels and still be at rest.
    static double slop();

    virtual void fingerCame() {}
    virtual void fingersMoved() {}
    virtual void lastFingerLifted() {}
    // No finger is left, whether lifted or taken away.
    virtual void ended() {}
    // One that merely reports fingers stands in nobody's way, and nobody in its.
    virtual bool competes() const { return true; }
    void switched(bool on) override;

    // Takes the fingers for this gesture. False, and it has given up, when a rival has them.
    bool claim();
    void giveUp() { m_state = GivenUp; }
    bool hasClaimed() const { return m_state == Claimed; }
    bool hasWandered() const;
    void cancel();

    QList<Finger> m_fingers;
    QPointF m_position;

private:
    friend class TouchRouter;
    enum State { Watching, Claimed, GivenUp };

    QQmlListProperty<Gesture> friendList();
    bool isRival(const Gesture *other) const;
    void press(const Finger &finger, const RaycastHit &hit);
    void move(const QHash<int, QPointF> &positions);
    void release(int id);
    void updatePosition();

    QList<QPointer<Gesture>> m_friends;
    RaycastHit m_hit;
    State m_state = Watching;
    bool m_isOn = false;
};

// One finger down and up on the spot.
class TapGesture : public Gesture {
    Q_OBJECT
    QML_ELEMENT
public:
    using Gesture::Gesture;

signals:
    void tapped();

protected:
    void fingerCame() override;
    void fingersMoved() override;
    void lastFingerLifted() override;
};

// The first finger down and the last one up, whatever they do in between.
class PressGesture : public Gesture {
    Q_OBJECT
    QML_ELEMENT
public:
    using Gesture::Gesture;

signals:
    void pressed();
    void released();

protected:
    void fingerCame() override;
    void ended() override { emit released(); }
    bool competes() const override { return false; }
};

// A finger lifted while it moves.
class FlickGesture : public Gesture {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double flickTime MEMBER m_flickTime)
public:
    using Gesture::Gesture;

signals:
    // The finger's way over its last `flickTime` seconds, in pixels.
    void flicked(QPointF vector);

protected:
    void fingerCame() override;
    void fingersMoved() override;
    void lastFingerLifted() override;
    void ended() override { m_moves.clear(); }

private:
    struct Move {
        double time;
        QPointF delta;
    };

    void forgetOldMoves();

    double m_flickTime = 0.1;
    QList<Move> m_moves;
};

// A drag of one finger; a drag, pinch and turn of two. The mouse wheel pinches, and turns with Shift held.
class ScreenTransformGesture : public Gesture {
    Q_OBJECT
    QML_ELEMENT
public:
    using Gesture::Gesture;

    // Since the last `transformed`: pixels, a factor, and degrees counter-clockwise.
    QPointF deltaPosition() const { return m_deltaPosition; }
    float deltaScale() const { return m_deltaScale; }
    float deltaRotation() const { return m_deltaRotation; }

signals:
    void started();
    void transformed();
    void completed();

protected:
    void update() override;
    void fingerCame() override;
    void fingersMoved() override;
    void ended() override;

private:
    friend class TouchRouter;
    void turnWheel(QPointF at, float scale, float rotation);
    void report(QPointF position, float scale, float rotation);

    QPointF m_deltaPosition;
    float m_deltaScale = 1;
    float m_deltaRotation = 0;
    bool m_hasStarted = false;
    std::optional<double> m_wheelRestsAt;
};
