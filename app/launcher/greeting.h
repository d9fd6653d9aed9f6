#pragma once

#include <QQuickPaintedItem>

// What the window shows while the app loads: the picture of BootArt.qml, without QML, so that the change goes unseen.
class Greeting : public QQuickPaintedItem {
public:
    explicit Greeting(QQuickWindow &window);

    void paint(QPainter *painter) override;
};
