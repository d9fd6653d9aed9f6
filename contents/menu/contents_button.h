#pragma once

#include "engine/scene/component.h"

#include <QColor>

// One way on from the contents menu. See ContentsEntry.qml.
class quor_1022_hontai_contents_Button : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(ContentsButton)
    // Of the skin in use; empty until it is known.
    VIEW_STATE(QString, name, {})
    VIEW_STATE(QString, icon, {})
    VIEW_STATE(QColor, nameColor, Qt::transparent) // Until one is set, the theme's.
    VIEW_STATE(QString, counts, {})
    VIEW_STATE(bool, hasNew, false)

public:
    void SetSettingContentsName(const QString &text) { name = text; }
    void SetContentSettingTextColor(const QColor &color) { nameColor = color; }
    void SetInstallNum(int installed, int notInstalled);
};
