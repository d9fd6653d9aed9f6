#pragma once

#include "engine/scene/component.h"

// The answer of a check box in a popup.
class CheckPopupBool : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isOk MEMBER IsOk)
    SCENE_FIELD(bool, initializeOk, false)

public:
    bool IsOk = false;

protected:
    void start() override { IsOk = initializeOk; }
};

// Stands in a check box whose state is kept in the settings, such as "Don't show this again".
class CheckPopupBoolToggle : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(QString, m_PlayerPrefText, {})
    SCENE_OPTIONAL_REF(QObject, m_OnObject)
    SCENE_OPTIONAL_REF(QObject, m_OffObject)

public:
    Q_INVOKABLE void ApplyValue();
    QString GetPlayerPrefText() const { return m_PlayerPrefText; }

protected:
    void start() override;

private slots:
    void showState();
};
