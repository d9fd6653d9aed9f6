#include "engine/scene/component.h"

#include "engine/scene/world.h"

#include <QMetaProperty>

void Component::setEnabled(bool enabled)
{
    if (m_enabled == enabled)
        return;
    m_enabled = enabled;
    emit enabledChanged();
    updateSwitch();
}

void Component::componentComplete()
{
    m_complete = true;
    world().m_newComponents.append(this);
    // A Repeater or a Loader deletes objects without the world. This signal comes while the component is still whole.
    connect(parent(), &QObject::destroyed, this, &Component::retire);
}

TaskRunner *Component::taskRunner()
{
    if (m_active)
        return &world().m_tasks;
    if (!m_retired)
        qWarning("%s is inactive and can't start a task", metaObject()->className());
    return nullptr;
}

// QML insists that a required reference is bound, but not that the binding gives an object.
bool Component::hasItsReferences() const
{
    for (int i = 0; i < metaObject()->propertyCount(); ++i) {
        const QMetaProperty field = metaObject()->property(i);
        const bool isReference = field.metaType().flags().testFlag(QMetaType::PointerToQObject);
        if (field.isRequired() && isReference && !field.read(this).value<QObject *>()) {
            qWarning("%s.%s is not set", metaObject()->className(), field.name());
            return false;
        }
    }
    return true;
}

void Component::updateSwitch()
{
    const bool on = m_active && m_enabled && m_awoken;
    if (std::exchange(m_on, on) != on)
        switched(on);
}

void Component::retire()
{
    if (std::exchange(m_retired, true))
        return;
    m_active = false;
    stopTasks();
    updateSwitch();
    if (m_awoken)
        removed();
}

#include "moc_component.cpp"
