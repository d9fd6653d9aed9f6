/*
 * Reads a list of clip names from a package and turns each name into a motion built from the pose
 * file of that name, in the order of the list. The first clip that fails drops the whole list, so
 * a caller gets no partly filled object.
 */
#include "playroom/events/animation_clips_data_object.h"

#include <QJsonArray>

std::optional<AnimationClipsDataObject> AnimationClipsDataObject::load(quorAssetBundles::LoadedAssetBundle &package,
                                                                       const QString &name)
{
    const auto list = package.LoadAsset<QJsonObject>(name);
    if (!list)
        return std::nullopt;
    AnimationClipsDataObject data(name);
    for (const QJsonValue &clipName : list->value("clips").toArray()) {
        const auto poses = package.LoadAsset<QJsonObject>(clipName.toString());
        const auto clip = poses ? Motion::fromPackage(clipName.toString(), *poses) : nullptr;
        if (!clip || clip->loop) // The robot would never come out of it.
            return std::nullopt;
        data.clips.append(clip);
    }
    return data;
}
