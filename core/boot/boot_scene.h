#pragma once

#include "engine/scene/component.h"

// The first screen of a run: makes sure of what the app needs from the phone, then hands over to the boot logo.
class quor_1000_bootup_SceneManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1000BootupSceneManager)

protected:
    void start() override { run(SetupCoroutine()); }

private:
    Task<> SetupCoroutine();
    Task<bool> RuntimePermitAndroid(QString permission);
};
