#pragma once

#include "core/texts/text_manager.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"

// Shortcuts that every screen uses to find its objects and texts, and to write debug lines.
namespace Util::Utility {

inline void NativeDebugLog(const QString &message)
{
    Log::debug(message);
}

void NativeDebugLogWarning(const QString &message, const QString &color = {});
void NativeAssert(bool condition, const QString &message);
void StopWatchBegin(const QString &label);
void StopWatchEnd(const QString &label);

template <class T> bool IsNotNull(const T *value)
{
    NativeAssert(value, QString(T::staticMetaObject.className()) + " value is null");
    return value;
}

inline QObject *FindObject(const QString &target_name)
{
    return world().find(target_name);
}

// Below the node, never the node itself; inactive objects count.
QObject *GetChildByObjName(QObject *node, const QString &target_name);

template <class T> T *GetComponentByObjName(const QString &obj_name)
{
    return world().find<T>(obj_name);
}

template <class T> T *GetComponentByObjName(QObject *root, const QString &obj_name, bool include_in_active)
{
    using enum SceneTree::Inactive;
    for (T *candidate : SceneTree::all<T>(root, include_in_active ? Included : Skipped)) {
        const auto *component = qobject_cast<const Component *>(candidate);
        if (candidate->objectName() == obj_name || (component && component->object()->objectName() == obj_name))
            return candidate;
    }
    return nullptr;
}

// A screen's manager is named after its class.
template <class T> T *GetSceneManagerInstance()
{
    return GetComponentByObjName<T>(T::staticMetaObject.className());
}

inline QString GetLoacalizeText(eStringID id)
{
    return textOf(id);
}

inline QString GetLoacalizeText(eStringID id, quor00_TextManager::eLanguage language)
{
    return textOf(id, language);
}

inline void StopCoroutine(const TaskHandle &routine)
{
    routine.stop();
}

} // namespace Util::Utility
