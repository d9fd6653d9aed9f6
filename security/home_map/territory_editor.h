#pragma once

#include "security/home_map/home_map.h"

// Places, moves, resizes and removes the chili peppers that keep the robot away, through a cluster of buttons at the
// spot. The home map has locked the map meanwhile.
class quor_1069_hontai_map_TerritoryEditor : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(TerritoryEditor)
    SCENE_REF(quor_1069_hontai_map_SM, hontaiMap)
    SCENE_REF(SimplePopup_Manager, yesNoDialog)
    VIEW_STATE(QString, question, {})
    VIEW_STATE(QString, yesText, {})
    VIEW_STATE(bool, asksToDelete, false)
    VIEW_STATE(QString, pointCountText, {})
    // The cluster.
    VIEW_STATE(bool, isShowMenu, false)
    VIEW_STATE(bool, isLarge, false)
    VIEW_STATE(QPointF, place, {})

public:
    static constexpr int maxTerritoryPoint = 10;

    void OnClick_Map(QPointF position);
    Task<> ConfirmRemoveAllRedChili();
    // Answers it with No.
    void withdrawQuestion();

    Q_INVOKABLE void OnClick_EditOk()
    {
        hontaiMap->begin(m_selectedId ? ModifyRedChili(*m_selectedId) : AddRedChili());
    }
    // Also puts a dragged pepper back.
    Q_INVOKABLE void OnClick_EditCancel();
    Q_INVOKABLE void OnClick_EditRemove() { hontaiMap->begin(ConfirmRemoveRedChili()); }
    Q_INVOKABLE void OnClick_EditSelectSize(bool large);

protected:
    void awake() override;
    void lateUpdate() override;

private:
    SecurityMap &view() const { return *hontaiMap->m_map; }
    void showMenu(QPointF position, const MapMarker *marker);
    Task<bool> confirm(eStringID title, eStringID yes, bool deletes);
    PatrolRecord::SemanticRequest request() const;
    Task<> AddRedChili();
    Task<> ModifyRedChili(QString id);
    Task<> ConfirmRemoveRedChili();

    int useTerritoryPoint = 0;
    QPointF ClickPos;                    // In metres.
    std::optional<QString> m_selectedId; // None while adding.
};
