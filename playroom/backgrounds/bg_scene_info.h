#pragma once

#include "playroom/backgrounds/background_master.h"
#include "playroom/events/seasonal_packages.h"

namespace quor_06_play {

// The room of one visit. It stays as it is, even over midnight.
struct BgSceneInfo {
    std::optional<TimeSlotMaster> timeSlotInfo;
    std::optional<WeatherMaster> weatherInfo;
    std::optional<EffectMaster> effectInfo;
    std::optional<BgMaterialMaster> bgMaterialReplaceInfo;
    QStringList replaceObjNames;
    QString materialBundleName;

    // Always that of a room that the app has.
    QString SceneName() const;
    // Gives the room, which must stand, its season and its effects.
    Task<SeasonalPackages::Failures> ApplyBgAndEffect() const;

private:
    void replaceMaterials() const;
    void place(const AssetBandleInfo &effect) const;
};

namespace BackgroundSceneSelector {

// The built-in one, until a file has been read.
BackgroundMasterData &MasterData();
Task<> UpdateMaster();
BgSceneInfo GetBgSceneInfo();

} // namespace BackgroundSceneSelector
} // namespace quor_06_play
