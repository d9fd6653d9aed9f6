#pragma once

#include "engine/animation/animation_clip.h"
#include "engine/scene/component.h"
#include "home/robot/dances/tavlin_data_list.h"
#include "server/packages/loaded_asset_bundle.h"
#include "server/packages/release_scope.h"

// A clip that is ready to be played.
struct TavlinDataInstance {
    TavlinDataList::ANIM_TYPE animationType = {};
    AnimationClipPtr inst;
    SoundClip instAudio;
    double audioDelayTime = 0;
    QString name = "";
};

// Downloads the dances that are in season, and draws one when asked. What it has loaded stays until its scene ends.
class TavlinDataManager : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    using ANIM_TYPE = TavlinDataList::ANIM_TYPE;
    using TavlinDataBase = TavlinDataList::TavlinDataBase;

    static constexpr auto TAVLIN_DATA_ASSET_BUNDLE_NAME = "tavlin/data";
    static constexpr auto TAVLIN_ASSET_NAME = "TavlinDataList";

    // A second call while the first is under way gives false at once.
    Task<bool> LoadMaster();
    bool IsLoadedMaster() const { return m_tavlinDataList.has_value(); }
    const std::optional<TavlinDataList> &GetTavlinDataList() const { return m_tavlinDataList; }
    const TavlinDataList::TavlinData *GetTavlinData(ANIM_TYPE animationType) const;

    // A second call while the first is under way ends at once.
    Task<> LoadTavlinDataAssetAll();
    bool IsLoadedTavlinDataAssetAll() const;
    Task<> LoadTavlinDataAsset(ANIM_TYPE animationType);
    bool IsLoadedTavlinDataAsset(ANIM_TYPE animationType) const;
    Task<> LoadTavlinDataBaseAsset(TavlinDataBase dataBase);
    bool IsLoadedTavlinDataBaseAsset(const QString &assetBundleName) const;
    quorAssetBundles::Package GetTavlinDataBaseAsset(const QString &name) const { return m_packages.value(name); }

    // A date that can't be read keeps the window shut.
    static bool IsInDate(const TavlinDataBase &dataBase, const QDateTime &now);
    // Among the loaded dances, whatever their dates.
    std::optional<TavlinDataInstance> InstantiateTavlinData(ANIM_TYPE animationType) const;
    static AnimationClipPtr InstTavlinDataAnimCore(const quorAssetBundles::Package &loadedAsset, const QString &name);
    static SoundClip InstTavlinDataAudioCore(const quorAssetBundles::Package &loadedAsset, const QString &name);

private:
    QList<TavlinDataBase> missingOf(ANIM_TYPE animationType) const;
    const TavlinDataBase *drawFrom(const QList<TavlinDataBase> &dances) const;

    std::optional<TavlinDataList> m_tavlinDataList;
    quorAssetBundles::ReleaseScopeList m_scopes;
    QHash<QString, quorAssetBundles::Package> m_packages;
    bool m_isLoadingMaster = false;
    bool m_isLoadingAssetAll = false;
};
