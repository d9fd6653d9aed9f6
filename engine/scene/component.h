#pragma once

#include "engine/scene/fields.h"
#include "engine/tasks/task.h"

#include <QQmlParserStatus>
#include <QQuickItem>
#include <QtQml/qqmlregistration.h>

// Logic that stands in an item or a 3D node of a scene file.
//
// While that object is inactive the component has no hooks and no tasks. While the component is merely
// disabled it has no frame hooks, and its tasks go on.
class Component : public QObject, public QQmlParserStatus, public TaskOwner {
    Q_OBJECT
    Q_INTERFACES(QQmlParserStatus)
    QML_ANONYMOUS
    Q_PROPERTY(bool enabled READ isEnabled WRITE setEnabled NOTIFY enabledChanged)

public:
    explicit Component(QObject *object = nullptr) : QObject(object) {}

    QObject *object() const { return parent(); }
    QQuickItem *item() const { return qobject_cast<QQuickItem *>(parent()); }

    bool isActive() const { return m_active; }
    bool isEnabled() const { return m_enabled; }
    void setEnabled(bool enabled);

signals:
    void enabledChanged();

protected:
    virtual void awake() {}         // Once, when first active, before any start() of the same scene.
    virtual void switched(bool) {}  // It became both active and enabled, or stopped being so.
    virtual void start() {}         // Once, in the frame of its first update.
    virtual void fixedUpdate() {}   // Fifty times a second, before update().
    virtual void update() {}        // Every frame, before the tasks.
    virtual void animate() {}       // Every frame, after the tasks.
    virtual void lateUpdate() {}    // Every frame, last.
    virtual void suspended(bool) {} // The app went to the background, or came back.
    virtual void sceneEnded() {}    // For those that outlive a scene: it has gone, and the next isn't made yet.
    virtual void quitting() {}      // The app is about to end; everything still exists.
    virtual void removed() {}       // Its tasks have ended and its object is about to go. Only after awake().

    void classBegin() override {}
    void componentComplete() override;

private:
    friend class World;

    TaskRunner *taskRunner() final;
    bool hasItsReferences() const;
    void updateSwitch();
    void retire();

    bool m_complete = false;
    bool m_enabled = true;
    bool m_active = false;
    bool m_on = false;
    bool m_awoken = false;
    bool m_started = false;
    bool m_retired = false;
};
