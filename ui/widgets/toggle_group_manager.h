#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_list.h"

class ToggleItem : public QObject {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QObject, toggle)
    SCENE_FIELD(QString, value, "")
};

// One choice among text values, made of toggles that needn't share a parent.
//
//     ToggleGroupManager { ToggleItem { toggle: girl; value: "female" } ... }
class ToggleGroupManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("DefaultProperty", "_items")
    SCENE_LIST(ToggleItem, _items)
    // Lets the choice become empty.
    SCENE_FIELD(bool, _arrowToggleOff, false)

public:
    // Neither raises valueChanged.
    void Setup(const QString &value);
    void SetSelectedItem(const QString &value);

    ToggleItem *GetSelectedItem() const;
    // Null while nothing is chosen.
    QString GetSelectedItemValue() const;
    QObject *GetSelectedToggle() const;

signals:
    void valueChanged(const QString &value);

private slots:
    void onChanged();

private:
    void turnOnOnly(const QObject *toggle);

    QPointer<QObject> selectedToggle;
};
