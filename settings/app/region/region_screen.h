#pragma once

#include "ui/popups/simple_popup.h"

// Changes the region after the first run. Accounts and agreements belong to a region, so the app then starts afresh.
class quor_1058_user_region_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1058UserRegionSM)
    SCENE_REF(SimplePopup_Manager, confirmPopup)
    VIEW_STATE(bool, isUsSelected, false)
    VIEW_STATE(bool, isChanged, false)

public:
    Q_INVOKABLE void OnClick_Jp() { select(false); }
    Q_INVOKABLE void OnClick_Us() { select(true); }
    Q_INVOKABLE void OnClick_Next() { run(SaveRegion()); }

protected:
    void start() override;

private:
    void select(bool us);
    Task<> SaveRegion();
};
