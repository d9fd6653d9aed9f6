#pragma once

#include "engine/animation/animation_clip.h"
#include "playroom/events/strict_json.h"

namespace LimitedTimeEvent {

// Where a command gets a thing from. It is asked anew each time, and gives an empty T when it has nothing.
template <class T> struct Provider {
    QString name; // For the log.
    std::function<T()> Provide;
};

// A provider of an unknown type, or of another family, provides nothing.
namespace ProviderBuilderSelector {
// T is a Prefab, a QImage or a SoundClip.
template <class T> Provider<T> BuildAssetProvider(StrictJson json);
// A node of the scene, found or newly made.
Provider<QObject *> BuildComponentProvider(StrictJson json);
Provider<QList<AnimationClipPtr>> BuildDataProvider(StrictJson json);
} // namespace ProviderBuilderSelector

// From the package "seasonality/common" while that is loaded, or else from the app's own texts.
Provider<QString> StringProvider(const QString &stringId);

} // namespace LimitedTimeEvent
