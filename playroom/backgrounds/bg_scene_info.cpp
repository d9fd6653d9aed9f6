/*
 * Turns the current master data into the room of one visit: a scene name, replaced materials and
 * placed effects. The selector keeps one shared master, which a fetched file replaces once it
 * parses, and GetBgSceneInfo takes its picks for this moment from it. ApplyBgAndEffect then loads
 * the packages these picks name, and afterwards changes materials and places effects. Where a
 * package is not loaded, the app's own resources stand in.
 */
#include "playroom/backgrounds/bg_scene_info.h"

#include "engine/support/log.h"
#include "engine/support/resources.h"
#include "engine3d/space/renderer.h"
#include "playroom/events/room_resources.h"

namespace quor_06_play {
namespace {

struct CurrentMaster {
    BackgroundMasterData data = BackgroundMasterData::builtIn();
};

void note(const QString &line)
{
    Log::debug("[BgSceneInfo][ApplyBgAndEffect] " + line);
}

// An empty result tells the caller to use the app's own resources. That is logged, not treated as
// an error.
quorAssetBundles::Package packageOrFallback(const QString &name)
{
    const auto package = SeasonalPackages::loaded(name);
    if (!package) {
        note("AssetBundle is not loaded " + name);
        note("Load from Resource folder");
    }
    return package;
}

// The app's own seasons are colours only.
QVariantMap builtInMaterial(const QString &name)
{
    return Resources::readJson("SeasonalVariants")[name].toObject().toVariantMap();
}

} // namespace

QString BgSceneInfo::SceneName() const
{
    const QString room = "1006_play_room01";
    const QString hour = timeSlotInfo ? timeSlotInfo->sceneNameSuffix : "_d";
    const QString weather = weatherInfo ? weatherInfo->sceneNameSuffix : QString();
    // The most specific name comes first: with "_n" and "_rain" it tries 1006_play_room01_n_rain,
    // then 1006_play_room01_n. The suffixes come from master data that can be fetched, so a slash,
    // which could lead to another folder, rules a name out.
    for (const QString &name : {room + hour + weather, room + hour}) {
        if (!name.contains('/') && World::hasScene(name))
            return name;
    }
    return room + "_d";
}

Task<SeasonalPackages::Failures> BgSceneInfo::ApplyBgAndEffect() const
{
    // This leaves the room as it stands, without even the built-in season and effects.
    if (!SeasonalPackages::areAvailable())
        co_return {};
    QList effects = weatherInfo.value_or(WeatherMaster()).effectAssetBundleInfos
                    + effectInfo.value_or(EffectMaster()).assetBundleInfos;
    // An effect without a package name is dropped here, so it never reaches the built-in fallback
    // in place().
    effects.removeIf([](const AssetBandleInfo &effect) { return effect.assetBundleName.isEmpty(); });
    const bool hasSeason = bgMaterialReplaceInfo && !materialBundleName.isEmpty();

    QStringList packages{hasSeason ? materialBundleName : QString()};
    for (const AssetBandleInfo &effect : std::as_const(effects))
        packages.append(effect.assetBundleName);
    // The wait must come before the changes, because packageOrFallback asks only for packages that
    // are loaded by then.
    const auto failures = co_await SeasonalPackages::load(packages);

    if (hasSeason)
        replaceMaterials();
    for (const AssetBandleInfo &effect : std::as_const(effects))
        place(effect);
    co_return failures;
}

void BgSceneInfo::replaceMaterials() const
{
    const auto package = packageOrFallback(materialBundleName);
    for (const QString &objectName : replaceObjNames) {
        const Renderer *renderer = Renderer::of(SceneTree::find(RoomResources::root(), objectName));
        // A missing renderer ends the loop before its first round; otherwise the first slot
        // without a material ends it.
        for (int slot = 0; renderer && renderer->material(slot); ++slot) {
            const Material3D material = renderer->material(slot);
            const QString name = bgMaterialReplaceInfo->variantName + '/' + material.object()->objectName();
            // The fallback goes by package, not by material: a loaded package that lacks this name
            // gives an empty map, not the built-in colours.
            material.apply(package ? package->material(name).value_or(QVariantMap()) : builtInMaterial(name));
        }
    }
}

void BgSceneInfo::place(const AssetBandleInfo &effect) const
{
    // The folder is the slot's id, not its scene suffix. Slot Night with asset Snow gives
    // Night/Snow in a package, and the same below the built-in effect path.
    const QString name = (timeSlotInfo ? timeSlotInfo->id : "Daytime") + '/' + effect.assetName;
    const QString builtIn = "3D/1006_play/effect/room01/" + name;
    const auto package = packageOrFallback(effect.assetBundleName);
    const Prefab prefab = package ? package->LoadAsset<Prefab>(name).value_or(Prefab()) : RoomResources::thing(builtIn);
    if (!RoomResources::place(prefab))
        note(package ? "Asset is not found. " + name : "Resource asset is not found. " + builtIn);
}

BackgroundMasterData &BackgroundSceneSelector::MasterData()
{
    return shared<CurrentMaster>().data;
}

// If fetching or parsing fails, the master in use stays. A BgSceneInfo made earlier has its own
// values and does not change with a new master.
Task<> BackgroundSceneSelector::UpdateMaster()
{
    const auto file = co_await SeasonalPackages::fetchMaster("/raw/play/master_bg.json");
    if (!file.text)
        co_return Log::error("[BackgroundSceneSelector] Failed to fetch master");
    QString error;
    if (const auto master = BackgroundMasterData::read(*file.text, &error)) {
        MasterData() = *master;
    } else {
        // Text that could not be parsed is not worth keeping for a later fetch.
        file.dropCopy();
        Log::error("[BackgroundSceneSelector] Failed to parse master\n" + error);
    }
}

BgSceneInfo BackgroundSceneSelector::GetBgSceneInfo()
{
    const BackgroundMasterData &master = MasterData();
    return {master.GetNowTimeSlotEachMasterData(),
            master.GetNowWeatherEachMasterData(),
            master.GetNowEffectEachMasterData(),
            master.GetNowBgMaterialReplaceEachMasterData(),
            master.bgMaterialReplaceRawData.replaceObjNames,
            master.bgMaterialReplaceRawData.assetBundleName};
}

} // namespace quor_06_play
