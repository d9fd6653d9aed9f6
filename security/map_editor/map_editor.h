#pragma once

#include "security/map/map_view.h"
#include "security/pages/patrol_page.h"

// The map on the patrol screen, where the owner sets, moves, names and deletes the patrol's destination.
// In view mode the map is polled; in edit mode it is locked and stands still, so that no new map undoes a change.
class quor_1063_hontai_security_editor : public PatrolPage {
    Q_OBJECT
    QML_NAMED_ELEMENT(PatrolMapEditor)
    SCENE_REF(quor_1063_hontai_security_map, m_map)
    SCENE_REF(quor_1056_edit_page, m_editName)
    SCENE_REF(SimplePopup_Manager, m_help_Popup)
    SCENE_REF(SimplePopup_Manager, m_confirmRemoval_Popup)
    // Opened from the patrol's home to watch a patrol, or else from its settings. Set before Show().
    VIEW_STATE(bool, m_fromMainScreen, false)
    VIEW_STATE(bool, isEditMode, false)
    VIEW_STATE(bool, isModified, false)
    VIEW_STATE(bool, hasNoMap, false)
    VIEW_STATE(bool, m_isCreatingMap, false)
    VIEW_STATE(MapMarker *, destination, nullptr)
    VIEW_STATE(QString, guidance, {})
    VIEW_STATE(QString, removalQuestion, {})

public:
    static constexpr int BackKeyId_Main = 10630101, BackKeyId_Popup = 10630102;

    quor_1063_hontai_security_editor() : PatrolPage(BackKeyId_Main) {}

    Task<bool> Show() override;
    void goBack() override;

    Q_INVOKABLE void OnClick_Help() { begin(showHelp()); }
    Q_INVOKABLE void OnClick_MapCreate() { begin(createMap()); }
    Q_INVOKABLE void OnClick_ToEditMode() { begin(enterEditMode()); }
    Q_INVOKABLE void OnClick_EditModeOk() { begin(confirm()); }
    Q_INVOKABLE void OnClick_EditModeCancel() { begin(cancel()); }
    Q_INVOKABLE void OnClick_EditModeDelete() { begin(deleteDestination()); }

protected:
    void update() override;
    void suspended(bool) override { m_map->SaveToPlayerPref(); }

private:
    void subscribe();
    void stopPolling();
    void close();
    void UpdateMapView();
    void SetEditMode(bool on);
    void refresh();
    bool isChanged(const MapMarker &marker) const;
    QStringList markersOfAnotherMap() const;

    Task<> showHelp() { co_await m_help_Popup->Ask(BackKeyId_Popup); }
    Task<> createMap();
    Task<> enterEditMode();
    Task<bool> RemoveAllRemovalTargetSemantic();
    Task<bool> removeMarkers(QStringList ids);
    Task<> leaveEditMode();
    Task<> timeOut();
    Task<> tap(QPointF screenPoint);
    Task<> confirm();
    Task<bool> sendDestination(MapMarker *marker);
    Task<> cancel();
    Task<> deleteDestination();
};
