#pragma once

#include "engine/animation/animator.h"
#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "ui/screen/pointed_control.h"

#include <QQuickItem>

// Darkens the screen but for one control, which alone can be touched, and says what to do with it.
//
//     quor_1072_tutorial_cursor::Instance().Show({.text = words, .target = okButton});
class quor_1072_tutorial_cursor : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(TutorialCursor)
    SCENE_REF(Animator, m_animator)
    SCENE_REF(PointedControl, m_keys)
    VIEW_STATE(QRectF, hole, {})
    VIEW_STATE(QString, message, {})
    VIEW_STATE(qreal, arrowOffsetX, 0)
    VIEW_STATE(bool, isMessageAbove, true)

public:
    struct Cursor {
        QString text;
        // The hole follows this item, whatever the window's size.
        QPointer<QQuickItem> target;
        // Without a target: the hole's centre counts from the anchor, a share of the screen. Both have y up.
        QPointF anchor, position;
        QSizeF size;
        QPointF arrowOffset;
        // Its sign says on which side the message stands; with 0, on the one that has more room.
        qreal messageOffsetY = 0;
    };

    // The scene's own, made on first use.
    static quor_1072_tutorial_cursor &Instance();

    // Input is blocked until the handle ends.
    TaskHandle Show(const Cursor &cursor);
    void Hide();

protected:
    void lateUpdate() override;

private:
    Task<> appear(Cursor cursor);

    std::optional<Cursor> m_shown;
    TaskHandle m_appearing;
};
