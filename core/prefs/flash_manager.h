#pragma once

#include "core/util/enum_dictionary.h"

#include <any>

// Carries values from one screen to exactly the next.
class FlashManager {
public:
    enum class Key { PhotoListCpid, PlayStartMode, PlayPhotoStandUseCache };

    static FlashManager &Instance();

    // For the next screen; the one that sets a value doesn't see it.
    void Set(Key key, std::any value) { current.Add(key, std::move(value)); }
    void Set(Key key, const char *text) { Set(key, QString(text)); }

    // What the previous screen set.
    template <class T> T Get(Key key, T defaultValue = {}) const
    {
        const T *value = std::any_cast<T>(&old[key]);
        Q_ASSERT_X(value || !old.ContainsKey(key), "FlashManager::Get", "the value was set as another type");
        return value ? *value : defaultValue;
    }

    // The router does this at every request to load a screen, overlays included.
    void Rotate();

private:
    EnumDictionary<Key, std::any> old;
    EnumDictionary<Key, std::any> current;
};
