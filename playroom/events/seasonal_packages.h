#pragma once

#include "server/packages/asset_bundle_loader.h"
#include "server/static/static_files.h"

// The packages of the seasonality directory: the room's looks, events and trophies.
namespace SeasonalPackages {

using Failures = QList<quorAssetBundles::Operation>;

bool areAvailable();
// Side by side, and for as long as the scene lasts. Gives the loads that failed, for showErrorDialog().
Task<Failures> load(QStringList names);
// None while it isn't loaded.
quorAssetBundles::Package loaded(const QString &name);
// A file in the directory's "raw" folder.
Task<Util::APIUtility::StaticFile> fetchMaster(QString path);

} // namespace SeasonalPackages
