/*
 * Turns the JSON providers of an event into named callables that fetch an asset, a scene node or a
 * list of clips. A public builder splits off the type, picks the matching maker and has it read
 * the args at once; packages, resources and the scene are searched at each Provide. What can't be
 * found ends as an empty T, so callers have to check the result. The weighted makers call the
 * public builder of their own family for their entries, so draws can be nested.
 */
#include "playroom/events/event_providers.h"

#include "core/texts/text_manager.h"
#include "playroom/events/animation_clips_data_object.h"
#include "playroom/events/room_resources.h"
#include "playroom/events/seasonal_packages.h"
#include "robot3d/robot/playable_item.h"
#include "robot3d/robot/random_lot_box.h"
#include "ui/texts/text_lookup.h"

namespace LimitedTimeEvent {
namespace {

namespace RoomResources = quor_06_play::RoomResources;
using quor_06_play::Item::PlayableItem;
using quorAssetBundles::LoadedAssetBundle;

// Provides an empty T and logs each time it is asked, not when it is built.
template <class T> Provider<T> DummyProvider(const QString &info = {})
{
    return {"DummyProvider", [info] {
                Log::debug("DummyProvider[" + info + "].Provide");
                return T();
            }};
}

template <class T> Provider<T> unsupported(const QString &type)
{
    Log::warning("Not supported provider: " + type);
    return DummyProvider<T>();
}

std::pair<QString, StrictJson> typeAndArgs(StrictJson json)
{
    // A null provider gets the type "null", which no family knows, so it ends in unsupported() and
    // is no error of the file.
    return json.isNull() ? std::pair(QString("null"), json) : std::pair(json["providerType"].text(), json["args"]);
}

// It never loads a package: the event names those that it needs.
template <class T, class Load> Provider<T> fromPackage(const QString &name, StrictJson args, Load load)
{
    // The names are read while the file is parsed, but the package is looked up at each call, so
    // one that is loaded later is still found.
    return {name, [=, packageName = args["assetBundleName"].text(), asset = args["assetName"].text()] {
                const auto package = SeasonalPackages::loaded(packageName);
                // std::invoke lets load be a member function of the package, a free function or a
                // lambda, as long as it takes the package and the asset name.
                const std::optional<T> thing = package ? std::invoke(load, *package, asset) : std::nullopt;
                if (!package)
                    Log::error(QString("[%1] assetbundle %2 not loaded.").arg(name, packageName));
                else if (!thing)
                    Log::error(QString("[%1] failed to load %2 from %3.").arg(name, asset, packageName));
                return thing.value_or(T());
            }};
}

template <class T>
Provider<T> LoadRandomWithWeightProvider(StrictJson args, Provider<T> (*build)(StrictJson), const QString &family)
{
    // The family goes into the dummy's name, so that the log tells which kind of provider had no
    // list.
    if (args.isNull() || args["providerWithWeights"].isNull())
        return DummyProvider<T>(family + ".LoadRandomWithWeightProvider");
    const auto providers = args["providerWithWeights"].each([=](StrictJson entry) {
        return RandomLotCandidate(float(entry["weight"].integer()), build(entry["provider"]));
    });
    // Draws anew at each call and then asks the drawn provider. An empty list is caught first and
    // gives an empty T.
    return {"LoadRandomWithWeightProvider",
            [providers] { return providers.isEmpty() ? T() : RandomLotBox(providers).Lot().Provide(); }};
}

// A path is looked up among the app's own things, and never opened.
template <class T> T builtIn(const QString &path)
{
    if constexpr (std::is_same_v<T, Prefab>)
        return RoomResources::thing(path);
    else if constexpr (std::is_same_v<T, QImage>)
        return RoomResources::picture(path);
    else
        return SoundClip::fromResource(path);
}

std::optional<QObject *> copyFrom(LoadedAssetBundle &package, const QString &asset)
{
    // A failed load goes on as an empty Prefab. If no copy comes of it, the none below makes
    // fromPackage log the asset and package by name.
    QObject *copy = RoomResources::placeForSeason(package.LoadAsset<Prefab>(asset).value_or(Prefab()));
    return copy ? std::optional(copy) : std::nullopt;
}

Provider<QObject *> LoadObjectFromAssetBundleProvider(StrictJson args)
{
    auto provider = fromPackage<QObject *>("LoadObjectFromAssetBundleProvider", args, copyFrom);
    // This longer name is what a command logs when it gets null. The messages from inside
    // fromPackage keep the short name, which was captured before.
    provider.name +=
        "<Node>(assetBundleName: " + args["assetBundleName"].text() + ", assetName: " + args["assetName"].text();
    return provider;
}

Provider<QObject *> LoadFromResourcesProvider(StrictJson args)
{
    return {"LoadFromResourcesProvider", [path = args["path"].text()] {
                // Each call asks for a new copy, so a command that runs twice gets two things.
                QObject *copy = RoomResources::placeForSeason(RoomResources::thing(path));
                if (!copy)
                    Log::error(QString("[LoadFromResourcesProvider] resources path %1 not found.").arg(path));
                return copy;
            }};
}

Provider<QObject *> FindItemInSceneProvider(StrictJson args)
{
    bool isKnown = false;
    // keyToValue gives -1 for an unknown name, which alone could not be told from a real value of
    // -1; hence the separate flag.
    const int type = QMetaEnum::fromType<PlayableItem::Type>().keyToValue(args["itemType"].text().toUtf8(), &isKnown);
    args["itemType"].expect(isKnown, "a known name");
    return {"FindItemInSceneProvider", [type, root = args["rootObjName"].text()] {
                // The loop runs on to the last match on purpose: with Dice0 and Dice1 below the
                // root it gives Dice1, and once that is being destroyed, Dice0.
                QObject *newest = nullptr;
                for (const PlayableItem *toy : SceneTree::all<PlayableItem>(world().find(root))) {
                    if (toy->ItemType == type && !toy->isDestroying)
                        newest = toy->object();
                }
                return newest;
            }};
}

} // namespace

template <class T> Provider<T> ProviderBuilderSelector::BuildAssetProvider(StrictJson json)
{
    const auto [type, args] = typeAndArgs(json);
    if (type == u"LoadAssetFromAssetBundle")
        return fromPackage<T>("LoadAssetFromAssetBundleProvider", args, &LoadedAssetBundle::LoadAsset<T>);
    if (type == u"LoadAssetFromResources")
        return {"LoadAssetFromResourcesProvider", [path = args["path"].text()] { return builtIn<T>(path); }};
    // The builder passes itself on, so an entry of the draw may be of any type of this family,
    // even another draw.
    if (type == u"LoadAssetRandomWithWeight")
        return LoadRandomWithWeightProvider(args, BuildAssetProvider<T>, "AssetBuilder");
    return unsupported<T>(type);
}

// The template's body is in a source file, so each T used elsewhere has to be instantiated here,
// or the program won't link.
template Provider<Prefab> ProviderBuilderSelector::BuildAssetProvider(StrictJson);
template Provider<QImage> ProviderBuilderSelector::BuildAssetProvider(StrictJson);
template Provider<SoundClip> ProviderBuilderSelector::BuildAssetProvider(StrictJson);

Provider<QObject *> ProviderBuilderSelector::BuildComponentProvider(StrictJson json)
{
    const auto [type, args] = typeAndArgs(json);
    if (type == u"FindInScene")
        return {"FindInSceneProvider", [name = args["objName"].text()] { return RoomResources::find(name); }};
    if (type == u"FindItemInScene")
        return FindItemInSceneProvider(args);
    if (type == u"LoadObjectFromAssetBundle")
        return LoadObjectFromAssetBundleProvider(args);
    if (type == u"LoadFromResources")
        return LoadFromResourcesProvider(args);
    if (type == u"LoadObjectRandomWithWeight")
        return LoadRandomWithWeightProvider(args, BuildComponentProvider, "ComponentBuilder");
    return unsupported<QObject *>(type);
}

Provider<QList<AnimationClipPtr>> ProviderBuilderSelector::BuildDataProvider(StrictJson json)
{
    using Clips = QList<AnimationClipPtr>;
    const auto [type, args] = typeAndArgs(json);
    if (type == u"LoadDataFromAssetBundleDataObject") {
        return fromPackage<Clips>("LoadDataFromAssetBundleDataObjectProvider", args,
                                  [](LoadedAssetBundle &package, const QString &asset) {
                                      // Clips that fail to load become none, so that fromPackage
                                      // logs them; returned as a plain empty list they would pass
                                      // unnoticed.
                                      const auto data = AnimationClipsDataObject::load(package, asset);
                                      return data ? std::optional(data->Get()) : std::nullopt;
                                  });
    }
    if (type == u"LoadDataRandomWithWeight")
        return LoadRandomWithWeightProvider(args, BuildDataProvider, "DataBuilder");
    return unsupported<Clips>(type);
}

Provider<QString> StringProvider(const QString &stringId)
{
    return {"StringProvider", [stringId] {
                // The package is looked up at each call and its text for the system language wins.
                // If the package, its language file or the key is missing, the app's own text of
                // that name is used, and an unknown name gives an empty string.
                const auto package = SeasonalPackages::loaded("seasonality/common");
                const QString file = "string/" + enumName(quor00_TextManager::GetSystemLanguage());
                if (const auto texts = package ? package->LoadAsset<QJsonObject>(file) : std::nullopt;
                    texts && texts->contains(stringId))
                    return texts->value(stringId).toString();
                const eStringID id = stringIdFromName(stringId);
                return id == eStringID::ErrorId ? QString() : textOf(id);
            }};
}

} // namespace LimitedTimeEvent
