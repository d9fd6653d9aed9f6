/*
 * Puts one question before a batch of bundle loads and remembers the answer. ask() totals the
 * packages and stores the reply in m_answer; load() then reads it through status() and
 * isDeclined(), so ask() has to finish first. Once the download is agreed to, status() follows the
 * popup instead, so a stop during loading is seen too.
 */
#include "server/download/package_download.h"

#include "engine/support/log.h"

using namespace quorAssetBundles;

PackageDownload::PackageDownload(DownloadConfirmProgress *popup, ServerDirectory directory,
                                 const ReleaseScopeList &scopes)
    : m_popup(popup), m_directory(directory), m_scopes(scopes)
{}

PackageDownload::~PackageDownload()
{
    if (m_popup)
        m_popup->EnableProgressPopupCanvas(false);
}

Task<PackageDownload::ConfirmStatus> PackageDownload::ask(QStringList names, int BGMaskLevel)
{
    const auto missing = std::make_shared<AssetBundleLoader::DownloadStatus>(m_directory);
    missing->AddAssetList(names);
    missing->AddDownloadCountAndSize();
    m_answer = ConfirmStatus::Wait;
    m_answer = co_await m_popup->PopupConfirmDialog(missing, BGMaskLevel);
    // The popup may have been destroyed while the question was open, and the QPointer is null
    // then.
    if (m_popup && isDeclined())
        m_popup->EnableProgressPopupCanvas(false);
    co_return m_answer;
}

Task<QStringList> PackageDownload::load(QStringList names)
{
    // A name given twice loads once: {a, b, a} can give back at most {a, b}.
    names.removeDuplicates();
    if (status() == ConfirmStatus::StopDownload)
        co_return names;

    // Every load is requested before the first is awaited, so they overlap.
    QList<Operation> operations;
    for (const QString &name : std::as_const(names)) {
        operations.append(AssetBundleLoader::Instance().LoadAssetBundle(
            m_directory, name, AssetBundleLoader::defaultTimeout, isDeclined(), &m_scopes));
    }
    QStringList missing;
    for (const Operation &operation : std::as_const(operations)) {
        if (!co_await operation)
            missing.append(operation->AssetBundleName);
    }
    if (!missing.isEmpty() && !isDeclined())
        Log::error("AssetBundle:" + missing.join(", ") + " is not load.");
    co_return missing;
}

PackageDownload::ConfirmStatus PackageDownload::status() const
{
    // Only a download that was agreed to can still be stopped.
    return m_answer == ConfirmStatus::ConfirmDownload && m_popup ? m_popup->GetStatus() : m_answer;
}

bool PackageDownload::isDeclined() const
{
    return status() == ConfirmStatus::ConfirmCancel || status() == ConfirmStatus::StopDownload;
}
