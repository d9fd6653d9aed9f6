#pragma once

#include "ui/web/web_view_popup.h"

// The maker's page about the owner's contract.
class quor_29_hontai_contractinfo_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor29HontaiContractinfoSM)
    SCENE_REF(WebviewPopup_Manager, m_Page)

protected:
    void start() override;
    void removed() override;
};
