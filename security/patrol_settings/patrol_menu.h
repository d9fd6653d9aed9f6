/*
 * Declares the page that gathers what a patrol needs, with the ways into its parts and out of it.
 * The clicks start coroutines, and these write their results into the view states that the rows
 * show. Leaving by goBack or for the home page goes through mayLeave, so that a changed schedule
 * or sound isn't dropped without asking.
 */
#pragma once

#include "security/map_editor/map_editor.h"
#include "security/patrol_settings/mission_schedule.h"
#include "security/patrol_settings/unseen_notification.h"

// The patrol's settings: a row for each thing that it needs, and the button that turns it on.
class quor_1063_hontai_security_menu : public PatrolPage {
    Q_OBJECT
    QML_NAMED_ELEMENT(PatrolMenu)
    SCENE_REF(PatrolPage, m_personObj)
    SCENE_REF(quor_1063_hontai_security_editor, m_editorObj)
    SCENE_REF(quor_1063_hontai_security_mission, m_missionObj)
    SCENE_REF(quor_1063_hontai_security_push_canvas_controller, m_pushCanvasController)
    SCENE_REF(SimplePopup_Manager, m_changePersonCanvas)
    VIEW_STATE(QString, m_personText, {})
    VIEW_STATE(QString, m_semanticText, {})
    VIEW_STATE(QString, m_pushPPEnableText, {})

public:
    quor_1063_hontai_security_menu() : PatrolPage(10630003) {}

    Task<bool> Show() override;
    void goBack() override { begin(leave()); }

    Q_INVOKABLE void OnClick_ToHome();
    Q_INVOKABLE void OnClick_ToPerson() { begin(goTo(m_personObj)); }
    Q_INVOKABLE void OnClick_OpenPerson();
    Q_INVOKABLE void OnClick_ToMap();
    Q_INVOKABLE void OnClick_Push();
    Q_INVOKABLE void OnClick_ScheduleRegist() { begin(turnOn()); }

private:
    Task<bool> takeMap(ApiProc proc);
    Task<bool> takeNotification(ApiProc proc);
    Task<bool> UpdatePersonListCoroutine(bool noErrorDialog = false);
    void UpdateSemanticText();
    // 0, like any other number outside PERIOD, reads as off.
    void UpdatePushText(int intervalDays) { m_pushPPEnableText = UnseenNotification::textOf(intervalDays); }

    Task<> goTo(PatrolPage *page);
    Task<> ShowFromChild();
    Task<> turnOn();
    Task<bool> mayLeave();
    Task<> leave();

    // Empty also after a failed read, so turnOn reads again before it takes this for nobody.
    QList<PatrolRecord::Person> m_personList;
};
