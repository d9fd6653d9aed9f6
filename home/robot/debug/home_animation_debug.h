#pragma once

#include "home/robot/ozle_controller_home.h"

// For developers: makes the home robot do an idle or a reaction now. See `--scene HomeAnimationDebugScene`.
class HomeAnimationDebug : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ozleController_home, ozleController)
    VIEW_STATE(QVariant, idleNames, QStringList())
    VIEW_STATE(QVariant, tapNames, QStringList())

public:
    Q_INVOKABLE void forceIdle(int row);
    Q_INVOKABLE void forceTap(int row);

protected:
    void awake() override;
};
