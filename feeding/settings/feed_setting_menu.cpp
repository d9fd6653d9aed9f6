#include "feeding/settings/feed_setting_menu.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/player_pref_manager.h"
#include "core/texts/text_manager.h"
#include "feeding/shake/shake_box.h"
#include "ui/sound/sound_manager.h"

namespace {

constexpr int backKeyId = 1071006;

void report(const QString &event)
{
    ActionLogController::Instance().SendAction_FeedTransition({"FeedSettingMenu", event});
}

QString onOrOff(bool on)
{
    return quor00_TextManager::GetLocalizeText(on ? eStringID::QUOR_STR_STU_GENERAL_ON
                                                  : eStringID::QUOR_STR_STU_GENERAL_OFF);
}

} // namespace

void FeedSettingMenuController::Open()
{
    report("Show");
    Util::Utility::Play_SE(SE::Yes);
    m_backEntry.emplace(backKeyId, [this] { Close(); });
    page->Show();
    m_settings = {};
    UpdateStatus({});
}

void FeedSettingMenuController::Close()
{
    report("Hide");
    Util::Utility::Play_SE(SE::No);
    m_backEntry.reset();
    page->Hide();
}

void FeedSettingMenuController::select(FeedSettingPanel *panel, const QString &reportName)
{
    if (!reportName.isEmpty())
        report("Select" + reportName);
    panel->Open();
}

void FeedSettingMenuController::UpdateStatus(const FeedSettings &kept)
{
    // An answer that is still on its way is older than what the panel has saved.
    m_update.stop();
    if (kept.user)
        m_settings.user = kept.user;
    if (kept.robot)
        m_settings.robot = kept.robot;
    m_update = run(UpdateStatusCore());
}

Task<> FeedSettingMenuController::UpdateStatusCore()
{
    statusFurufuru = QString();
    statusByTalk = QString();
    statusAutoCharge = QString();
    if (!m_settings.robot)
        m_settings.robot = co_await FeedSettingPanel::fetchRobot(false);
    if (!m_settings.user)
        m_settings.user = co_await FeedSettingPanel::fetchUser(false);
    if (!m_settings.robot || !m_settings.user)
        co_return;
    statusFurufuru = onOrOff(PlayerPref_Manager::GetBool(FeedFurufuruPopupController::settingKey));
    statusByTalk = onOrOff(m_settings.robot->robot->settings->feedCommand->isEnabled == 1);
    statusAutoCharge = onOrOff(m_settings.user->user->settings->feedAutoCharge->isEnabled == 1);
}

#include "moc_feed_setting_menu.cpp"
