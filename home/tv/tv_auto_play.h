#pragma once

#include "home/tv/banner_data_manager.h"

// Keeps a TV playing that has no switch.
class TvAutoPlay : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(BannerDataManager, dataManager)

protected:
    void start() override { run(switchOn()); }
    void suspended(bool inBackground) override;

private:
    Task<> switchOn();
};
