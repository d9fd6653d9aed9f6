#pragma once

#include <QEventPoint>
#include <QObject>
#include <QPointF>

#include <optional>

class QWindow;
class Stage;

// What fingers and the back key did in this frame, whichever control took them. A mouse counts as a finger.
class Input : public QObject {
public:
    struct Touch {
        enum class Phase { Began, Moved, Stationary, Ended, Cancelled };

        bool isOver() const { return phase == Phase::Ended || phase == Phase::Cancelled; }

        int id = 0;
        Phase phase = Phase::Began;
        QPointF position; // On the screen: see Stage.
        QPointF delta;    // Since the frame before.
        bool isMouse = false;
    };

    Input(QWindow &window, const Stage &stage);

    // Oldest first. Every touch is Began in one frame and over in a later one, however short it was.
    const QList<Touch> &touches() const { return m_touches; }
    // The first finger or the mouse; its position stays after it has lifted.
    QPointF pointerPosition() const { return m_pointerPosition; }
    bool pointerWentDown() const { return !m_touches.isEmpty() && m_touches.first().phase == Touch::Phase::Began; }
    // In notches, positive away from the user.
    qreal wheel() const { return m_frame.wheel; }
    Qt::KeyboardModifiers modifiers() const { return m_modifiers; }

    // The phone's back key, which is Escape on a desktop.
    bool backWentUp() const { return m_frame.backUp; }

    void beginFrame();

protected:
    bool eventFilter(QObject *window, QEvent *event) override;

private:
    // A finger as the window last reported it.
    struct Contact {
        Touch touch;
        int source = 0;
        QPointF latest;
        std::optional<Touch::Phase> end;
        bool seen = false;
    };
    struct Moments {
        qreal wheel = 0;
        bool backUp = false;
    };

    // X11 repeats a held key as a release and a press of one time, which Qt doesn't always notice. Under a screen
    // reader, Qt keeps each key back and later sends a copy without its time, so this has to see the keys first.
    class BackKeyRepeats : public QObject {
    public:
        bool isRepeat() const { return m_isRepeat; }

    protected:
        bool eventFilter(QObject *, QEvent *event) override;

    private:
        quint64 m_released = 0; // When.
        bool m_isRepeat = false;
    };

    void track(int source, const QEventPoint &point);

    const Stage &m_stage;
    QList<Contact> m_contacts;
    QList<Touch> m_touches;
    QPointF m_pointerPosition;
    Qt::KeyboardModifiers m_modifiers;
    Moments m_frame, m_coming;
    BackKeyRepeats m_backKeyRepeats;
    bool m_isBackDown = false;
    int m_nextId = 0;
};
