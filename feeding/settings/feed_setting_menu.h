#pragma once

#include "feeding/settings/feed_setting_panel.h"

// The list of the feeding settings, which says at a glance what is on.
class FeedSettingMenuController : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SlidePopup_Manager, page)
    // Empty until all is read, and when it can't be.
    VIEW_STATE(QString, statusFurufuru, {})
    VIEW_STATE(QString, statusByTalk, {})
    VIEW_STATE(QString, statusAutoCharge, {})

public:
    Q_INVOKABLE void Open();
    Q_INVOKABLE void Close();
    // `reportName` is empty for the panel that isn't reported.
    Q_INVOKABLE void select(FeedSettingPanel *panel, const QString &reportName);
    // Takes over what a panel has kept, and fetches what is still unknown.
    void UpdateStatus(const FeedSettings &kept);
    void ReadStatusAgain();

private:
    Task<> UpdateStatusCore();

    FeedSettings m_settings;
    std::optional<BackEntry> m_backEntry;
    TaskHandle m_update;
};
