#pragma once

#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

// Keys and the screen reader come straight to a control, past whatever keeps fingers from it. So controls ask here.
class InputGate : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON

public:
    // Not while it is hidden or disabled, input is blocked or guarded, a popup lies over it, or another control is
    // pointed at.
    Q_INVOKABLE bool isOpenTo(QQuickItem *control) const;
};
