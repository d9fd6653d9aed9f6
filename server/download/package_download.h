#pragma once

#include "server/download/download_confirm_progress.h"

// Asks the owner about a list of packages, and then downloads and loads them. The progress shows while this lives.
//
//     PackageDownload download(m_downloadConfirmProgress, ServerDirectory::fashions, m_scopes);
//     co_await download.ask(models + icons);
//     const QStringList missing = co_await download.load(models);
//     if (download.isDeclined()) ...
class PackageDownload {
public:
    using ConfirmStatus = DownloadConfirmProgress::ConfirmStatus;

    // The directory's master is loaded already. What gets loaded is held by `scopes`.
    PackageDownload(DownloadConfirmProgress *popup, ServerDirectory directory,
                    const quorAssetBundles::ReleaseScopeList &scopes);
    ~PackageDownload();
    Q_DISABLE_COPY_MOVE(PackageDownload)

    // Nofile, without a question, when all of them are on the phone.
    Task<ConfirmStatus> ask(QStringList names, int BGMaskLevel = DownloadConfirmProgress::DimBehindBoth);
    // Loads them side by side, and gives those that couldn't be had. After a refusal it takes only what is on the
    // phone, and after a stop nothing.
    Task<QStringList> load(QStringList names);

    // Wait until the question has its answer.
    ConfirmStatus status() const;
    // Refused or stopped.
    bool isDeclined() const;

private:
    QPointer<DownloadConfirmProgress> m_popup;
    ServerDirectory m_directory;
    quorAssetBundles::ReleaseScopeList m_scopes;
    ConfirmStatus m_answer = ConfirmStatus::Wait;
};
