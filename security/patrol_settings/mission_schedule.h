#pragma once

#include "security/service/patrol_service.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/slide_popup.h"

// When the robot patrols and whether to music, and the mission that turns the patrol on with these or changes them.
class quor_1063_hontai_security_mission : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(PatrolSchedule)
    SCENE_REF(quor_1063_hontai_security_SM, service)
    SCENE_REF(SlidePopup_Manager, m_changeSchedulePopup)
    VIEW_STATE(QStringList, windows, {})
    VIEW_STATE(int, m_scheduleIdx, 0)
    VIEW_STATE(bool, m_soundFlag, true)
    // The patrol is on, so that the owner saves what he changes rather than turning it on.
    VIEW_STATE(bool, isPatrolOn, false)

public:
    // Reads the mission back. What can't be read stays as it was, and nobody is told.
    Task<> Setup();
    bool IsChangeScheduleOrSoundFlag() const;
    // True when the patrol is on, and the owner has read so.
    Task<bool> turnOn(QStringList personIds);

    Q_INVOKABLE void OnClick_Schedule();
    Q_INVOKABLE void OnClick_ScheduleItem(int index);
    Q_INVOKABLE void OnClick_ScheduleOutArea();
    Q_INVOKABLE void OnClick_SoundSlider() { m_soundFlag = !m_soundFlag; }

private:
    Task<bool> knowsMissionAndTimezone();
    Task<bool> ScheduleAddOrUpdateCoroutine(PatrolService::Schedule schedule);

    int m_scheduleIdxInit = 0;
    bool m_soundFlagInit = true;
    std::optional<BackEntry> m_choiceEntry;
};
