/*
 * Helpers for logging, timing and finding scene objects by name. The stopwatch calls pair up by
 * label through one shared table, so beginning a label again restarts it.
 */
#include "owner/session/scene_helpers.h"

#include "engine/support/build.h"

namespace Util::Utility {
namespace {

struct StopWatches {
    QHash<QString, double> began;
};

} // namespace

void NativeDebugLogWarning(const QString &message, const QString &)
{
    if (isDeveloperBuild)
        Log::warning(message);
}

void NativeAssert(bool condition, const QString &message)
{
    // A failed condition is only logged, and the caller carries on.
    if (!condition)
        NativeDebugLog("[ASSERT] " + message);
}

void StopWatchBegin(const QString &label)
{
    shared<StopWatches>().began[label] = world().clock().real();
}

void StopWatchEnd(const QString &label)
{
    // take() also removes the label, so each end needs its own begin.
    const double seconds = world().clock().real() - shared<StopWatches>().began.take(label);
    NativeDebugLog(QString("%1: %2 ms").arg(label).arg(qRound(seconds * 1000)));
}

QObject *GetChildByObjName(QObject *node, const QString &target_name)
{
    const QObjectList children = SceneTree::children(node);
    for (QObject *child : children) { // A direct child wins over an earlier one's descendant.
        if (child->objectName() == target_name)
            return child;
    }
    // Searches one child's whole subtree before the next child's, inactive objects included.
    for (QObject *child : children) {
        if (QObject *found = SceneTree::find(child, target_name, SceneTree::Inactive::Included))
            return found;
    }
    return nullptr;
}

} // namespace Util::Utility
