#pragma once

#include <QObject>
#include <QtQml/qqmlregistration.h>

// The sounds of buttons, by their numbers among the sound manager's effects.
class TapSound : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON

public:
    enum Key { None, Error, No, Yes };
    Q_ENUM(Key)

    Q_INVOKABLE void play(int key) const;
};
