/*
 * Ties the asset bundle loader and the static file request to the seasonality directory, so that
 * callers pass only names and paths within it. Packages are first brought in by load, and loaded
 * then hands them out by the same name.
 */
#include "playroom/events/seasonal_packages.h"

using namespace quorAssetBundles;

namespace SeasonalPackages {
namespace {

constexpr auto directory = ServerDirectory::seasonality;
constexpr int downloadTimeout = 30;

} // namespace

bool areAvailable()
{
    return AssetBundleLoader::Instance().IsAvailable(directory);
}

// Starts every load before waiting, then keeps only those that ended in an error. An empty result
// therefore means that nothing failed, or that no names were given.
Task<Failures> load(QStringList names)
{
    // Cleans the names first: "a", "", "a" leads to a single load.
    names.removeAll({});
    names.removeDuplicates();
    ReleaseScopeList scopes;
    QList<Operation> loads;
    for (const QString &name : std::as_const(names))
        loads.append(AssetBundleLoader::Instance().LoadAssetBundle(directory, name, downloadTimeout, false, &scopes));
    co_await until([&] { return std::ranges::all_of(loads, &AssetBundleOperation::hasEnded); });
    loads.removeIf([](const Operation &each) { return !each->IsError(); });
    co_return loads;
}

Package loaded(const QString &name)
{
    return AssetBundleLoader::Instance().GetLoadedAssetBundle(directory, name);
}

Task<Util::APIUtility::StaticFile> fetchMaster(QString path)
{
    using namespace ServerDataUtility;
    return RequestStaticPublicServerWithCache(GetFixPathByServerDirectory(directory, path));
}

} // namespace SeasonalPackages
