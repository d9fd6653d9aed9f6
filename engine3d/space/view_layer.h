#pragma once

#include "engine/scene/component.h"

// Names the View3D it stands in. Qt Quick 3D has neither layers nor camera masks, so each layer is a see-through view
// with a camera of its own, stacked like any other items (`SceneView` is one).
class ViewLayer : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString name MEMBER m_name)
public:
    using Component::Component;

    // The name of the layer that draws the object: "Default" in a view without one.
    static QString of(QObject *object);
    // Moves the object, with all that is in it, to the top of that layer unless it is drawn there already.
    // It keeps its place in the world. False when the scene has no such layer.
    static bool put(QObject *object, const QString &name);

private:
    QString m_name;
};
