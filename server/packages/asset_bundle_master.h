#pragma once

#include "core/json/json_record.h"

namespace quorAssetBundles {

struct AssetBundleInfo {
    QString Name;
    QString Hash; // 32 hexadecimal digits
    quint32 Crc = 0;
    qint64 Size = 0;
    JSON_RECORD(Json::named("name", Name), Json::named("hash", Hash), Json::named("crc", Crc),
                Json::named("size", Size))
};

// The list of a content directory's packages.
class AssetBundleMaster {
public:
    static constexpr auto fileName = "assetbundlemaster.json";

    // Nothing for a text of another form, or one that names a package twice.
    static std::optional<AssetBundleMaster> Deserialize(const QByteArray &text);
    QByteArray Serialize() const;

    std::optional<AssetBundleInfo> GetAssetBundleInfo(const QString &name) const;
    // Ordered by name.
    QList<AssetBundleInfo> GetValues() const { return assetBundleInfoMap.values(); }

    int CreatedAt = 0;
    QMap<QString, AssetBundleInfo> assetBundleInfoMap;
};

} // namespace quorAssetBundles
