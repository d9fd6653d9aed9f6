#pragma once

#include "owner/robots/robot_timezone_util.h"
#include "setup/common/setup_sheet.h"

// One zone of the list. See TimeZoneRow.qml.
class quor_1059_change_timezone_item : public Component, public TimezoneRow {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1059ChangeTimezoneItem)
    VIEW_STATE(bool, check, false)
    VIEW_STATE(QString, locale, {})
    VIEW_STATE(QString, offset, {})

public:
    void Setup(const QString &timezone, const QString &locale, const QString &offset,
               TimezoneRow::OnClick onClick) override;
    void SetCheck(const QString &selected) override { check = selected == m_timezone; }
    Q_INVOKABLE void OnClick() { m_onClick(m_timezone); }

private:
    QString m_timezone;
    TimezoneRow::OnClick m_onClick;
};

// The zones that a robot's model offers, and the one that the owner has picked. See TimeZoneSheet.qml.
class TimeZonePicker : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SetupSheetController, sheet)
    SCENE_REF(QQuickItem, content)
    SCENE_REF(QQuickItem, timezoneButtonText)
    VIEW_STATE(QString, selectedTimezone, {})

public:
    // Once. It begins with the robot's own zone.
    void fill(const static_timezone_Data &zones, const QString &modelNumber,
              const get_robots_systemSetting_Data_response &setting);
    bool isFilled() const { return m_zones.has_value(); }

private:
    void SetTimezoneToUi(const QString &zone);

    std::optional<static_timezone_Data> m_zones;
    QString m_modelNumber;
    QList<TimezoneRow *> m_rows;
};
