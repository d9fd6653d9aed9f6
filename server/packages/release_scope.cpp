/*
 * Ties references to packages to objects in the scene tree, so that deleting a scope, by hand or
 * with its parent, releases its package once.
 */
#include "server/packages/release_scope.h"

#include "server/packages/asset_bundle_loader.h"

namespace quorAssetBundles {

AssetBundleAutoReleaseScope *AssetBundleAutoReleaseScope::Create(ServerDirectory directory, const QString &name)
{
    auto *scope = new AssetBundleAutoReleaseScope(directory, name);
    scope->setObjectName("AssetBundleAutoReleaseScope (" + name + ")");
    scope->setParent(world().sceneRoot() ? world().sceneRoot() : world().persistentRoot());
    return scope;
}

void AssetBundleAutoReleaseScope::Release()
{
    // Emptying the name makes a second call do nothing, such as the destructor's after an explicit
    // release. At shutdown the loader may be gone first.
    if (!m_name.isEmpty() && AssetBundleLoader::HasInstance())
        AssetBundleLoader::Instance().ReleaseAssetBundle(m_directory, std::exchange(m_name, {}));
}

bool AssetBundleAutoReleaseScope::Equals(ServerDirectory directory, const QString &name) const
{
    return m_directory == directory && m_name == name;
}

void ReleaseScopeList::add(ServerDirectory directory, const QString &name)
{
    m_scopes->append(AssetBundleAutoReleaseScope::Create(directory, name));
}

void ReleaseScopeList::releaseAll()
{
    // The shared list is emptied before the scopes die. Those that went with their scene are null
    // here, and deleting null does nothing.
    for (const auto &scope : std::exchange(*m_scopes, {}))
        delete scope.data();
}

} // namespace quorAssetBundles
