#pragma once

#include "engine/scene/component.h"

// Keeps keys and the screen reader at the one control to which its object points. Unlike below a popup, everything
// around that can still be read.
class PointedControl : public Component {
    Q_OBJECT
    QML_ELEMENT
    // What the object says about the control.
    SCENE_FIELD(QString, words, {})

public:
    // None lets them go.
    void pointAt(QQuickItem *control);

    // Whether another one is pointed at, by something drawn over this one.
    static bool keepsKeysFrom(const QQuickItem *control);
    static QString wordsAbout(const QQuickItem *control);

protected:
    void switched(bool on) override;
    bool eventFilter(QObject *window, QEvent *event) override;

private:
    QPointer<QQuickItem> m_control;
};
