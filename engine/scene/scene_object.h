#pragma once

#include <QObject>
#include <QtQml/qqml.h>

// The two switches of any item or 3D node. Both hold for its descendants too, and both write `visible`.
//
//     SceneObject.active: false    no hooks, no tasks, not drawn, not found by name
//     SceneObject.shown: false     not drawn and not touchable, while its logic goes on
class SceneObject : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("SceneObject is an attached property")
    QML_ATTACHED(SceneObject)
    Q_PROPERTY(bool active READ active WRITE writeActive NOTIFY changed)
    Q_PROPERTY(bool shown READ shown WRITE writeShown NOTIFY changed)

public:
    // Given a component, these mean the object it stands in. Given none, they do nothing or answer false.
    static void setActive(QObject *object, bool active);
    static void setShown(QObject *object, bool shown);
    static bool isActiveSelf(const QObject *object);
    static bool isShownSelf(const QObject *object);
    // Itself and all its ancestors.
    static bool isActive(const QObject *object);

    static SceneObject *qmlAttachedProperties(QObject *object) { return of(object, true); }

signals:
    void changed();

private:
    explicit SceneObject(QObject *object) : QObject(object) {}
    static SceneObject *of(const QObject *object, bool create);

    bool active() const { return m_active; }
    bool shown() const { return m_shown; }
    void writeActive(bool active);
    void writeShown(bool shown);
    void apply();

    bool m_active = true;
    bool m_shown = true;
};
