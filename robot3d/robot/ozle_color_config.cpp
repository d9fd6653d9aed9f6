/*
 * Reads the body colours, eye designs and icons from JSON resources into lists, in the order of
 * the file. Each constructor does all the reading, so a config is complete once made. Body colours
 * and icons share a lookup by colour name that falls back to the default colour, whose name is
 * read here too.
 */
#include "robot3d/robot/ozle_color_config.h"

#include "engine/support/resources.h"

#include <QJsonArray>
#include <QJsonObject>

namespace quor_06_play {
namespace {

QString defaultColorOf(const QJsonValue &config)
{
    // WHITE also stands in when the value is there but isn't a string.
    return config["defaultBodyColor"].toString("WHITE");
}

QUrl picture(const QJsonValue &name)
{
    return Resources::picture(name.toString());
}

QVariantMap material(const QJsonValue &values)
{
    return values.toObject().toVariantMap();
}

} // namespace

OZLEBodyColorConfig::OZLEBodyColorConfig()
{
    const QJsonValue config = Resources::readJson("OZLE/OZLEBodyColorConfig");
    defaultBodyColor = defaultColorOf(config);
    for (const QJsonValue set : config["bodyColorMaterialSets"].toArray()) {
        // The values are matched to the struct's fields by position, so both orders must change
        // together.
        entries.append({set["bodyColorName"].toString(), material(set["headMaterial"]), material(set["earMaterial"]),
                        material(set["leftEyeMaterial"]), material(set["rightEyeMaterial"]),
                        picture(set["leftEyelidTexture"]), picture(set["rightEyelidTexture"]),
                        material(set["bodyMaterial"]), set["specialColor"].toBool()});
    }
}

QStringList OZLEBodyColorConfig::GetBodyColors() const
{
    QStringList names;
    for (const BodyColorMaterialSet &set : entries) {
        // Special colours are missing from this list only; looking one up by its name still works.
        if (!set.specialColor)
            names.append(set.bodyColorName);
    }
    return names;
}

OZLEEyeColorConfig::OZLEEyeColorConfig()
{
    for (const QJsonValue skin : Resources::readJson("OZLE/OZLEEyeColorConfig").value("eyeColors").toArray()) {
        eyeColors.append({skin["skinId"].toString(), QColor(skin["colorLeft"].toString()),
                          QColor(skin["colorRight"].toString()), picture(skin["texLeft"]), picture(skin["texRight"]),
                          picture(skin["maskLeft"]), picture(skin["maskRight"])});
    }
}

OZLEIconConfig::OZLEIconConfig()
{
    const QJsonValue config = Resources::readJson("OZLE/OZLEIconConfig");
    defaultBodyColor = defaultColorOf(config);
    for (const QJsonValue icon : config["icons"].toArray())
        entries.append({icon["bodyColorName"].toString(), icon["iconSprite"].toString()});
}

bool OZLEIconConfig::IsDefaultIcon(const QString &sprite) const
{
    // Compares picture names, not colour names, so an icon counts whichever colour it belongs to.
    return std::ranges::count(entries, sprite, &OZLEIconData::iconSprite) > 0;
}

} // namespace quor_06_play
