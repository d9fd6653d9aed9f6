/*
 * Reads and writes a control by the names of its QML properties, so that callers need no type for
 * it; a null control reads as off or 0.
 */
#include "ui/controls/control_values.h"

#include <QObject>
#include <QVariant>

bool Toggles::isOn(const QObject *toggle)
{
    return toggle && toggle->property("checked").toBool();
}

void Toggles::setOn(QObject *toggle, bool on, Notify notify)
{
    // The control's own set() can compare, limit and tell; writing the property goes past it.
    if (notify == Notify::Yes)
        QMetaObject::invokeMethod(toggle, "set", Q_ARG(bool, on));
    else if (toggle)
        toggle->setProperty("checked", on);
}

double Sliders::value(const QObject *slider)
{
    return slider ? slider->property("value").toDouble() : 0;
}

void Sliders::setValue(QObject *slider, double value, Notify notify)
{
    if (notify == Notify::Yes)
        QMetaObject::invokeMethod(slider, "set", Q_ARG(double, value));
    else if (slider)
        slider->setProperty("value", value);
}
