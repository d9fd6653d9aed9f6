#pragma once

#include "server/packages/asset_bundle_loader.h"

// Asks before packages are downloaded, and then shows how far they are. It can be answered while input is blocked.
// Screens drive it through a PackageDownload.
class DownloadConfirmProgress : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(bool, isShown, false)
    VIEW_STATE(bool, isAsking, false)
    VIEW_STATE(bool, isDimmed, false)
    VIEW_STATE(QString, title, {})
    VIEW_STATE(QString, sizeText, {})
    VIEW_STATE(QString, counterText, {})
    VIEW_STATE(qreal, progress, 0)

public:
    using DownloadStatus = quorAssetBundles::AssetBundleLoader::DownloadStatus;
    enum class ConfirmStatus { Wait, Nofile, ConfirmCancel, ConfirmDownload, StopDownload };
    enum MaskLevel { DimBehindQuestion = 1, DimBehindProgress = 2, DimBehindBoth = 3 };

    // Ends with the owner's answer, or with Nofile at once. A popup that goes meanwhile counts as declined.
    Task<ConfirmStatus> PopupConfirmDialog(std::shared_ptr<const DownloadStatus> dlstatus, int BGMaskLevel);
    // One question for the downloads of several directories. Until askAnew(), each of them goes by its answer without
    // asking, once, and the progress is that of all.
    Task<> askForAll(std::shared_ptr<const DownloadStatus> all);
    void askAnew() { m_answeredAhead.clear(); }
    ConfirmStatus GetStatus() const { return m_status; }
    void EnableProgressPopupCanvas(bool enable);
    void UpdateTotalDownloadSize();

    Q_INVOKABLE void OnClickConfirmOK() { close(ConfirmStatus::ConfirmDownload); }
    Q_INVOKABLE void OnClickConfirmCancel() { close(ConfirmStatus::ConfirmCancel); }
    Q_INVOKABLE void OnClickStopDownload();

protected:
    void awake() override;
    void update() override;

private:
    void close(ConfirmStatus status);

    std::shared_ptr<const DownloadStatus> m_downloadStatus;
    QMap<ServerDirectory, ConfirmStatus> m_answeredAhead;
    ConfirmStatus m_status = ConfirmStatus::Nofile;
    TaskHandle m_closing;
};
