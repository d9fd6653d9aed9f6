/*
 * Holds what the first patrol page shows and what the owner can do there. Most buttons hand a
 * private coroutine to begin, which drops it while another runs; the coroutines then write the
 * view states that the screen follows.
 */
#pragma once

#include "security/map_editor/map_editor.h"
#include "security/reports/report_page.h"
#include "security/reports/report_summary.h"
#include "security/stream/stream_check.h"

// The first page of the patrol screen: whether the robot patrols, the switch, the last days, and the ways onward.
class quor_1063_hontai_security_main : public PatrolPage {
    Q_OBJECT
    QML_NAMED_ELEMENT(PatrolHome)

public:
    // No mission, one that waits for its hour, a running one that isn't ONGOING yet, and one that
    // is. The switch works in WaitingPatrol alone.
    enum PatrolState { NotRegisterPatrol, WaitingPatrol, PatrolPreparing, Patroling };
    Q_ENUM(PatrolState)

    SCENE_REF(PatrolPage, m_menuObj)
    SCENE_REF(quor_1063_hontai_security_editor, m_editorObj)
    SCENE_REF(quor_1063_hontai_security_report, m_reportObj)
    SCENE_REF(ReportSummary, summary)
    SCENE_REF(SimplePopup_Manager, m_explainObj)
    SCENE_REF(SimplePopup_Manager, m_cautionObj)
    SCENE_REF(SimplePopup_Manager, m_helpObj)
    SCENE_REF(StreamCheck, streamCheck)
    VIEW_STATE(bool, isLoaded, false)
    // Whether the robot patrols couldn't be read.
    VIEW_STATE(bool, hasFailed, false)
    VIEW_STATE(PatrolState, patrolState, NotRegisterPatrol)
    VIEW_STATE(bool, isPatrolOn, false)
    VIEW_STATE(bool, isInBrovanMode, false)
    VIEW_STATE(bool, isInPrimMode, false)
    VIEW_STATE(bool, isBackupOff, false)
    VIEW_STATE(bool, isInUS, false)
    VIEW_STATE(bool, isFirstVisit, false)

public:
    quor_1063_hontai_security_main() : PatrolPage(10630001) {}

    Task<bool> Show() override;
    void goBack() override;

    // Goes through the whole setup, with the settings and firmware checks, not just the failed
    // read.
    Q_INVOKABLE void retry() { begin(SetupCoroutine()); }
    Q_INVOKABLE void OnClick_ToMenu() { begin(goTo(m_menuObj)); }
    Q_INVOKABLE void OnClick_ToEditor();
    Q_INVOKABLE void OnClick_ToReport();
    Q_INVOKABLE void OnClick_PatrolOnOff() { begin(PatrolOnOffCoroutine()); }
    Q_INVOKABLE void OnClick_PatrolCancel() { begin(MissionCancelCoroutine()); }
    // Started with run, not begin, so this popup opens even while the page loads and doesn't block
    // the other buttons. The help below does the same.
    Q_INVOKABLE void OnClick_Caution() { run(m_cautionObj->Ask(Screens::Patrol)); }
    Q_INVOKABLE void OnClick_Help() { run(m_helpObj->Ask(Screens::Patrol)); }
    Q_INVOKABLE void OnClick_Emergency() { begin(GoToEmergencyCoroutine()); }

protected:
    // Show's answer can be dropped, for this page's is true each time.
    void start() override { run(Show()); }

private:
    Task<> goTo(PatrolPage *page);
    Task<> SetupCoroutine();
    Task<bool> readBackupSetting();
    Task<bool> checkFirmware();
    Task<> greetFirstVisit();
    Task<> loadAll();
    Task<> UpdateCurrentMapCoroutine();
    Task<> UpdatePersonListNumCoroutine();
    Task<> UpdatePatrollingMissionCoroutine();
    void SetPatrolStateUI();

    Task<> PatrolOnOffCoroutine();
    Task<bool> isReadyToPatrol();
    Task<> MissionCancelCoroutine();
    Task<std::optional<eStringID>> awaitEndOf(QString missionId);
    Task<> GoToEmergencyCoroutine();

    // Set from START on, not just while the robot walks. A failed read keeps the old value.
    std::optional<PatrolRecord::Mission> m_nowPatrolingMission;
    std::optional<QList<PatrolRecord::Person>> m_people; // Nothing when they couldn't be read.
    // False means unread, which is not the same as absent. m_hasReadMap is written by each map
    // read, while m_hasReadPatrol is cleared only by loadAll.
    bool m_hasReadMap = false, m_hasReadPatrol = false;
};
