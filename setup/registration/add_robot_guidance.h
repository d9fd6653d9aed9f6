#pragma once

#include "engine/scene/component.h"

// Offered once, before the first robot.
class quor_1060_hontai_add_guidance_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1060HontaiAddGuidanceSM)

public:
    Q_INVOKABLE void OnClick_Next();

protected:
    void start() override;
};
