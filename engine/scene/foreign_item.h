#pragma once

#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

// Holds what another library draws, such as a web page. The scene tree ends here: the web engine's items have no
// type information, and a look-up that met one would crash.
class ForeignItem : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
};
