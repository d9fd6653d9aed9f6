#pragma once

#include "engine/scene/component.h"

// Plays the scene's "CMN_TAP_vfx" where a finger lands on a control.
class inputEffectManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(InputEffectManager)

public:
    // A copy of the effect that outlives the scene, for a second.
    void CreateEffectInstanceAtTapLocation();

protected:
    void start() override;
    void update() override;
    virtual bool answersTouchAt(QPointF position) const;

private:
    QPointer<QQuickItem> tapEffect;
};

// The same wherever a finger lands.
class inputEffectManager_SolidCameraVer : public inputEffectManager {
    Q_OBJECT
    QML_NAMED_ELEMENT(InputEffectManagerSolidCameraVer)

protected:
    bool answersTouchAt(QPointF) const override { return true; }
};
