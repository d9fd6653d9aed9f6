#pragma once

#include "settings/robot/page/robot_vitals.h"
#include "settings/robot/robot_screen.h"

// The current robot's own page: who it is, how it is, and the ways to all that it can do.
class quor_1010_hontaiscreen_SM : public RobotScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1010HontaiscreenSM)
    SCENE_REF(RobotVitals, vitals)
    SCENE_REF(SimplePopup_Manager, m_BrovanModePopup)
    SCENE_REF(SimplePopup_Manager, m_MessagePopupp)
    VIEW_STATE(bool, isSignedIn, false)
    VIEW_STATE(bool, isSetUp, false)
    VIEW_STATE(bool, isHospitalized, false)
    VIEW_STATE(QString, genderText, {})
    VIEW_STATE(QString, birthDayText, {})
    VIEW_STATE(QString, personalityText, {})
    // The name of a picture.
    VIEW_STATE(QString, stateIcon, {})
    VIEW_STATE(QString, stateEmblem, {})
    // Empty for a robot in no special state.
    VIEW_STATE(QString, stateNotice, {})
    // Its first sentence.
    VIEW_STATE(QString, shortNotice, {})

public:
    quor_1010_hontaiscreen_SM() : RobotScreen(Screens::RobotPage, Screens::Home) {}

    Q_INVOKABLE void OnClick_HontaiBody() { openGated(Feature::RobotBody, Screens::BodyCondition); }
    Q_INVOKABLE void OnClick_Friend() { openGated(Feature::Friend, Screens::Friends); }
    Q_INVOKABLE void OnClick_HontaiSecurity() { openGated(Feature::Security, Screens::Patrol); }
    Q_INVOKABLE void OnClick_Shop() { openGated(Feature::Shop, Screens::Shop); }
    Q_INVOKABLE void OnClick_Map() { openGated(Feature::Map, Screens::HomeMap); }

protected:
    // The pollers' results are applied here, for the menu's icons look at the robot when they start.
    void awake() override;
    void start() override { run(SetupCoroutine()); }

private:
    Task<> SetupCoroutine();
    Task<> readPersonality();
};
