#pragma once

#include "server/rest/user_records.h"
#include "ui/popups/simple_popup.h"

// After how many days without seeing somebody the robot has the owner told. The owner has one list for all robots.
class quor_1063_hontai_security_push_canvas_controller : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(PatrolNotification)
    SCENE_REF(SimplePopup_Manager, popup)
    VIEW_STATE(bool, isEnable, false)
    VIEW_STATE(int, idxPeriod, 0)
    VIEW_STATE(bool, canApply, false)
    VIEW_STATE(QStringList, periods, {})

public:
    static constexpr std::array PERIOD{1, 3, 7, 14};
    // "Off" for any other number of days.
    static QString textOf(int intervalDays);

    // Ends when it has closed.
    Task<> Show(std::function<void(int intervalDays)> onApplied);

    Q_INVOKABLE void Hide();
    Q_INVOKABLE void OnClick_PushSlider() { show(!isEnable, idxPeriod); }
    Q_INVOKABLE void OnClick_PeriodButton(int index) { show(isEnable, index); }
    Q_INVOKABLE void OnClick_Apply() { run(Apply()); }

private:
    using Entry = UserPatrolSettings::PatrolSetting::UnseenPersonNotificationIntervals;

    static int PeriodToIdx(int days);
    int intervalDays() const { return isEnable ? PERIOD[size_t(*idxPeriod)] : 0; }
    void show(bool isOn, int period);
    Task<> Apply();

    QList<Entry> m_entries;
    int m_appliedDays = 0;
    std::function<void(int)> m_onApplied;
};

using UnseenNotification = quor_1063_hontai_security_push_canvas_controller;
