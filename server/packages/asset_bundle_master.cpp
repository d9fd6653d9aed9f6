#include "server/packages/asset_bundle_master.h"

#include "core/json/json.h"

#include <QRegularExpression>

namespace quorAssetBundles {
namespace {

struct SerializedAssetBundleMaster {
    int createdAt = 0;
    std::optional<QList<AssetBundleInfo>> serializedAssetBundleInfos;
    JSON_RECORD(createdAt, serializedAssetBundleInfos)
};

} // namespace

std::optional<AssetBundleMaster> AssetBundleMaster::Deserialize(const QByteArray &text)
{
    static const QRegularExpression hashForm(R"(\A[0-9a-f]{32}\z)");
    const auto serialized = Json::read<SerializedAssetBundleMaster>(text);
    if (!serialized || !serialized->serializedAssetBundleInfos)
        return std::nullopt;

    AssetBundleMaster master{serialized->createdAt};
    for (AssetBundleInfo info : *serialized->serializedAssetBundleInfos) {
        info.Hash = info.Hash.toLower();
        if (info.Name.isEmpty() || !info.Hash.contains(hashForm))
            continue;
        if (master.assetBundleInfoMap.contains(info.Name))
            return std::nullopt;
        master.assetBundleInfoMap.insert(info.Name, info);
    }
    const bool isReadable = !master.assetBundleInfoMap.isEmpty() || serialized->serializedAssetBundleInfos->isEmpty();
    return isReadable ? std::optional(master) : std::nullopt;
}

QByteArray AssetBundleMaster::Serialize() const
{
    return Json::write(SerializedAssetBundleMaster{CreatedAt, GetValues()});
}

std::optional<AssetBundleInfo> AssetBundleMaster::GetAssetBundleInfo(const QString &name) const
{
    const auto found = assetBundleInfoMap.find(name);
    return found == assetBundleInfoMap.end() ? std::nullopt : std::optional(*found);
}

} // namespace quorAssetBundles
