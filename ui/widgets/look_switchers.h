#pragma once

#include "engine/scene/component.h"
#include "engine/scene/picture.h"
#include "engine/scene/scene_list.h"

// Components that show one of several looks.

// A button made of two objects, of which one is active.
class ButtonManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool interactable READ Interactable WRITE setInteractable)
    SCENE_OPTIONAL_REF(QObject, m_EnabledObject)
    SCENE_OPTIONAL_REF(QObject, m_DisableObject)

public:
    bool Interactable() const { return m_Interactable; }
    void setInteractable(bool interactable);

protected:
    void awake() override;
    void start() override { setInteractable(m_Interactable); }

private:
    bool m_Interactable = true;
};

// In both of these, an index outside the list changes nothing.
class quorIconDisplayController : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(QuorIconDisplayController)
    SCENE_LIST(QObject, iconObjects)

public:
    bool ShowIcon(int index);
    void HideIcon();
};

class UISwitchButtonType : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_LIST(QObject, buttonRoot)
    SCENE_FIELD(int, defaultActiveButtonIndex, 0)

public:
    Q_INVOKABLE void SetActiveButton(int index);

protected:
    void start() override { SetActiveButton(defaultActiveButtonIndex); }
};

// The fields are names of pictures.
class ARScreenShotButton : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(QString, enableIcon, {})
    SCENE_FIELD(QString, enableBack, {})
    SCENE_FIELD(QString, disableIcon, {})
    SCENE_FIELD(QString, disableBack, {})

public:
    void Setup(Picture *targetIcon, Picture *targetBack);
    void SetEnable(bool enable);

private:
    QPointer<Picture> updateTargetIconImage, updateTargetBackImage;
};

// Makes the object at `index` active and all others inactive.
void activateOnly(const QObjectList &objects, qsizetype index);
