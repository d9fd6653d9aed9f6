#pragma once

#include "security/map/map_view.h"
#include "security/service/map_source.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/simple_popup.h"

class quor_1069_hontai_map_TerritoryEditor;
Q_MOC_INCLUDE("security/home_map/territory_editor.h")

// The map of the home as a screen of its own. From here the owner has the robot explore, sends it to a spot
// (destination_mode.cpp), edits the chili peppers and turns the map upright (locked_map.cpp).
class quor_1069_hontai_map_SM : public MapSource {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1069HontaiMapSM)
    SCENE_REF(quor_1063_hontai_security_map, m_map)
    SCENE_REF(quor_1069_hontai_map_TerritoryEditor, territoryEditor)
    SCENE_REF(SimplePopup_Manager, menu)
    SCENE_REF(SimplePopup_Manager, m_help_Popup)
    SCENE_REF(SimplePopup_Manager, m_noHasNode_Popup)
    SCENE_REF(SimplePopup_Manager, m_MessagePopup)
    VIEW_STATE(QString, m_MessagePopupText, {})
    VIEW_STATE(bool, isInNormalMode, true)
    VIEW_STATE(bool, hasNoMap, false)
    VIEW_STATE(bool, hasFailed, false)
    VIEW_STATE(bool, m_isCreatingMap, false)
    VIEW_STATE(bool, isTerritoryEditMode, false)
    VIEW_STATE(bool, isDestinationMode, false)
    // The robot is on its way, to this place of the view.
    VIEW_STATE(bool, m_isSetPointedSemantic, false)
    VIEW_STATE(QPointF, goalPlace, {})

public:
    static constexpr int BackKeyId_Main = 10690101, BackKeyId_Popup = 10690102;
    static constexpr int TERRITORY_MENU_POPUP_ID = 1069103, MAP_MENU_POPUP_ID = 1069104;

    // One thing at a time: what the owner asks for while another runs is dropped.
    void begin(Task<> flow);

    Q_INVOKABLE void retry() { begin(load()); }
    Q_INVOKABLE void GoToScene(int screen);
    Q_INVOKABLE void OnClick_Help();
    Q_INVOKABLE void OnClick_MenuOpen();
    Q_INVOKABLE void OnClick_MenuClose() { run(closeMenu()); }
    Q_INVOKABLE void OnClick_MapCreate() { begin(explore()); }
    Q_INVOKABLE void OnClick_AdjustMapRotate() { begin(AdjustMapRotate()); }
    Q_INVOKABLE void OnClick_TerritorySettingEnter() { begin(enterTerritoryEdit()); }
    Q_INVOKABLE void OnClick_TerritorySettingExit() { begin(leaveTerritoryEdit()); }
    Q_INVOKABLE void OnClick_RemoveAll() { begin(removeAllPeppers()); }
    Q_INVOKABLE void OnClick_ToEditMode() { begin(ToEditModeCoroutine()); }
    Q_INVOKABLE void OnClick_ToViewMode() { ToViewMode(); }

protected:
    void start() override;
    void lateUpdate() override;
    void suspended(bool inBackground) override;
    void mapApplied() override;
    eStringID changeNotShownText() const override { return eStringID::QUOR_STR_ERR_MAP_NETWORK_TIMEOUT; }
    Task<> tellOfPatrol() override;

private:
    Task<> load();
    // Tries again if need be. False once the owner has been told of a failure.
    Task<bool> hasReadMap();
    Task<> closeMenu();
    Task<> explore();
    void OnClick_Map(QPointF screenPoint);

    Task<bool> LockMapCoroutine();
    Task<> UnlockMapCoroutine();
    Task<> enterTerritoryEdit();
    Task<> leaveTerritoryEdit();
    void SetTerritoryEditMode(bool on);
    Task<> removeAllPeppers();
    Task<> AdjustMapRotate();
    struct Turn {
        bool isSeen = false; // On the map.
        ApiProc failed;
    };
    Task<Turn> turnLockedMap();
    Task<bool> WaitUpdateMap(QString mapId);

    Task<> ToEditModeCoroutine();
    void ToViewMode();
    void SetEditMode(bool on);
    Task<> RequestMoveToMarkerCoroutine(QPointF goal);
    std::optional<QPointF> destination() const;
    void watchEditMode();
    Task<> ToViewModeCoroutineWithMessagePopup(eStringID message);

    TaskHandle m_flow;
    std::optional<BackEntry> m_mainEntry, m_menuEntry, m_territoryEntry;
    QPointF m_goal;
    bool m_isEnteringDestinationMode = false;
    double m_editModeStartTime = 0; // Of sending the robot about.
};

using HomeMap = quor_1069_hontai_map_SM;
