#pragma once

#include "ui/widgets/robot_setting_header.h"

// The current robot's device data.
class quor_30_31_hontai_setting_equipmentinfo_systemupdate_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor3031HontaiSettingEquipmentinfoSystemupdateSM)
    SCENE_REF(Hontai_setting_menu_header_Canvas, header)
    // Empty until the status has come.
    VIEW_STATE(QVariantMap, facts, {})
    VIEW_STATE(bool, hasFailed, false)

public:
    Q_INVOKABLE void retry() { run(load()); }

    static QString freeMemoryText(qint64 bytes);

protected:
    void start() override;

private:
    Task<> load();
};
