#pragma once

#include "engine/scene/component.h"

// What the header says of the current robot. Both show what was so when they were last updated.

class quor_common_info_controller : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(QuorCommonInfoController)
    VIEW_STATE(QString, mivoName, {})

public:
    static constexpr auto DEFAULT_OZLE_NAME = "mivo";

    void UpdateCommonInfo();
};

class quor_1008_common_view_Manager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1008CommonViewManager)
    VIEW_STATE(bool, isHospitalized, false)

public:
    void UpdateCommonView();
};
