#pragma once

#include "server/static/server_data_utility.h"

#include <QObject>
#include <QPointer>

#include <memory>

namespace quorAssetBundles {

// Hands one reference to a package back: when told to, or at the latest when its scene ends.
class AssetBundleAutoReleaseScope : public QObject {
public:
    // It belongs to the scene that is active now.
    static AssetBundleAutoReleaseScope *Create(ServerDirectory directory, const QString &name);
    ~AssetBundleAutoReleaseScope() override { Release(); }

    void Release();
    bool Equals(ServerDirectory directory, const QString &name) const;
    bool Equals(const AssetBundleAutoReleaseScope &other) const { return Equals(other.m_directory, other.m_name); }

private:
    AssetBundleAutoReleaseScope(ServerDirectory directory, const QString &name) : m_directory(directory), m_name(name)
    {}

    ServerDirectory m_directory;
    QString m_name;
};

// The scopes of what one screen has loaded. Copies share the list, so a load may outlive whoever asked for it.
class ReleaseScopeList {
public:
    using Scopes = QList<QPointer<AssetBundleAutoReleaseScope>>;

    void add(ServerDirectory directory, const QString &name);
    const Scopes &scopes() const { return *m_scopes; }
    // For a screen that lets go of its packages before its scene ends.
    void releaseAll();

private:
    std::shared_ptr<Scopes> m_scopes = std::make_shared<Scopes>();
};

} // namespace quorAssetBundles
