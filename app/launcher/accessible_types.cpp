/*
 * Has Qt Quick's types loaded by a throwaway engine once accessibility turns on, then installs the
 * program's own factory for windows.
 */
#include "app/launcher/accessible_types.h"

#include "ui/accessibility/spoken.h"

#include <QQmlComponent>
#include <QQmlEngine>

void AccessibleTypes::accessibilityActiveChanged(bool isActive)
{
    if (!isActive)
        return;
    QQmlEngine engine;
    QQmlComponent(&engine).setData("import QtQuick\nItem {}", {});
    QAccessible::installFactory(speakForWindow); // Of several, the last is asked first.
}
