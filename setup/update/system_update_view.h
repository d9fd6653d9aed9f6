#pragma once

#include "server/queue/errors_told_once.h"
#include "setup/common/setup_steps.h"

// What outlives the update's screen: shared<SystemUpdateMemory>().
struct SystemUpdateMemory {
    enum class eUpdateMsgType { Download, Update };

    // What the owner's next approval is for.
    eUpdateMsgType m_UpdateState = eUpdateMsgType::Download;
    // The screen is about to be loaded again, and keeps its way back.
    bool reload = false;
};

// Takes the owner through an update, which the robot does by itself: the app only approves steps and watches.
// See SystemUpdateView.qml.
class quor_1031_SystemUpdate_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1031SystemUpdateSM)

public:
    enum eCanUpdate_PageType {
        Start,
        CheckWifi,
        CheckExecUpdate,
        WaitUpdate,
        Update,
        EndUpdate,
        Downloading,
        CheckExecUpdateEulaNashi,
    };
    Q_ENUM(eCanUpdate_PageType)

    SCENE_REF(SimplePopup_Manager, finishPopup)
    SCENE_REF(SimplePopup_Manager, helpPopup)
    VIEW_STATE(bool, isOpen, false)
    VIEW_STATE(int, page, Start)
    VIEW_STATE(QString, robotName, {})
    VIEW_STATE(bool, isOnWifi, false)
    VIEW_STATE(bool, isDownloaded, false)

public:
    // For the robot of GlobalParams::SystemUpdateCdid. Without one it stays closed.
    void Show(eCanUpdate_PageType pageType = Start);
    void Hide();

    Q_INVOKABLE void OnClickExecUpdateButton() { begin(checkNetworkAgain()); }
    Q_INVOKABLE void OnClickExecLte() { begin(ShowCheckExecUpdatePageByEulaAgree()); }
    Q_INVOKABLE void OnClickWifiSetting();
    Q_INVOKABLE void OnClickAgreeButton(bool eulaAgree) { begin(approve(eulaAgree)); }
    Q_INVOKABLE void OnClickCloseButton();
    Q_INVOKABLE void OnClickUpdatingHelpButton();

protected:
    void update() override;

private:
    enum class Approval { Started, Updated, NotStarted, Aborted };

    void begin(Task<> step);
    Task<> open(eCanUpdate_PageType pageType);
    Task<> checkForUpdate();
    Task<> checkNetworkAgain();
    Task<> showPageForState();
    Task<> showApprovalPage();
    Task<> ShowCheckExecUpdatePageByEulaAgree();
    Task<> approve(bool eulaAgree);
    Task<bool> agreeToTerms();
    Task<Approval> waitForStart();
    Task<> follow();
    Task<> finish();
    Task<bool> hasNewFirmware(QString before, ErrorsToldOnce errors);
    static Task<> askInPassing(Task<bool> request, ErrorsToldOnce errors);
    Task<> celebrate();
    Task<> tellTimeOut();

    Task<bool> readStatus();
    Task<bool> send(QString message);
    QString state() const { return m_status.systemStatus.updateProgress; }
    void noteUpdateKind() const;

    QString m_TargetCdid;
    // The latest that could be read.
    Setup::Status m_status;
    QString m_firmwareBefore; // The owner's approval; empty for one that was given on an earlier visit.
    TaskHandle m_step, m_progress;
    std::optional<BackEntry> m_backEntry;
};
