#pragma once

#include "playroom/events/data_object.h"
#include "robot3d/motions/motion.h"
#include "server/packages/loaded_asset_bundle.h"

// A package's list of its own pose files:  { "clips": ["twirl", "bow"] }
class AnimationClipsDataObject : public LimitedTimeEvent::DataObject<QList<AnimationClipPtr>> {
public:
    using DataObject::DataObject;

    // None when the list, or any of its clips, is missing or damaged.
    static std::optional<AnimationClipsDataObject> load(quorAssetBundles::LoadedAssetBundle &package,
                                                        const QString &name);

    QList<AnimationClipPtr> Get() const override { return clips; }

    QList<AnimationClipPtr> clips;
};
