#pragma once

#include <QColor>
#include <QUrl>
#include <QVariantMap>

#include <optional>

// The looks a robot can have, read from the data files of the same names. Use them as shared<T>().
namespace quor_06_play {

// Entries by the name of a body colour, with one colour that stands in for those unknown.
template <class Entry> struct BodyColorTable {
    QString defaultBodyColor;
    QList<Entry> entries;

    const Entry *FindMaterialSet(const QString &name) const
    {
        const auto found = std::ranges::find(entries, name, &Entry::bodyColorName);
        return found == entries.end() ? nullptr : &*found;
    }

protected:
    bool tryGet(const QString &name, const Entry *&entry) const
    {
        const Entry *named = name.isEmpty() ? nullptr : FindMaterialSet(name);
        entry = named ? named : FindMaterialSet(defaultBodyColor);
        return named;
    }

    const Entry *get(const QString &name) const
    {
        const Entry *entry = nullptr;
        tryGet(name, entry);
        return entry;
    }
};

struct BodyColorMaterialSet {
    QString bodyColorName;
    QVariantMap headMaterial, earMaterial, leftEyeMaterial, rightEyeMaterial;
    QUrl leftEyelidTexture, rightEyelidTexture;
    QVariantMap bodyMaterial;
    bool specialColor = false; // Not offered in lists of colours.
};

struct OZLEBodyColorConfig : BodyColorTable<BodyColorMaterialSet> {
    OZLEBodyColorConfig();

    // False, with the default colour's set, for a name that is empty or unknown.
    bool TryGetBodyColorMaterialSet(const QString &name, const BodyColorMaterialSet *&set) const
    {
        return tryGet(name, set);
    }
    const BodyColorMaterialSet *GetBodyColorMaterialSet(const QString &name) const { return get(name); }
    const BodyColorMaterialSet *GetDefaultBodyColorMaterialSet() const { return get({}); }
    QStringList GetBodyColors() const;
};

struct EyeSkinColor {
    QString skinId;
    QColor colorLeft, colorRight;
    QUrl texLeft, texRight;
    QUrl maskLeft, maskRight;
};

struct OZLEEyeColorConfig {
    OZLEEyeColorConfig();

    // The first is the default.
    QList<EyeSkinColor> eyeColors;
};

struct OZLEIconData {
    QString bodyColorName;
    QString iconSprite; // The name of a built-in picture.
};

struct OZLEIconConfig : BodyColorTable<OZLEIconData> {
    OZLEIconConfig();

    QString DefaultBodyColor() const { return defaultBodyColor; }
    bool TryGetIconData(const QString &name, const OZLEIconData *&data) const { return tryGet(name, data); }
    const OZLEIconData *GetIconData(const QString &name) const { return get(name); }
    const OZLEIconData *GetDefaultIconData() const { return get({}); }
    // Whether it is one of these icons rather than a picture from the network.
    bool IsDefaultIcon(const QString &sprite) const;
};

} // namespace quor_06_play
