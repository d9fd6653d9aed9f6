/*
 * Shows which feeding settings are on, from answers kept in m_settings. Open and ReadStatusAgain
 * forget these and fetch everything; UpdateStatus takes over what a panel has kept and fetches
 * only the rest. m_update holds the one read in progress and is stopped before the others touch
 * m_settings, so an old answer can't replace a newer value.
 */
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

QString statusOf(bool on)
{
    return textOf(on ? eStringID::QUOR_STR_STU_GENERAL_ON : eStringID::QUOR_STR_STU_GENERAL_OFF);
}

} // namespace

void FeedSettingMenuController::Open()
{
    report("Show");
    Util::Utility::Play_SE(SE::Yes);
    m_backEntry.emplace(backKeyId, [this] { Close(); });
    page->Show();
    ReadStatusAgain();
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

void FeedSettingMenuController::ReadStatusAgain()
{
    m_update.stop();
    m_settings = {};
    m_update = run(UpdateStatusCore());
}

Task<> FeedSettingMenuController::UpdateStatusCore()
{
    for (auto *status : {&statusFurufuru, &statusByTalk, &statusAutoCharge})
        *status = QString();
    // References into m_settings, so what has been fetched stays for the next update. If a panel
    // hands over the user's part and the robot's is known, nothing is fetched.
    auto &robot = m_settings.robot;
    auto &user = m_settings.user;
    if (!robot)
        robot = co_await FeedSettingPanel::fetchRobot(false);
    if (!user)
        user = co_await FeedSettingPanel::fetchUser(false);
    // The shake setting below is stored locally and needs neither answer, yet it stays empty too,
    // so that the three texts appear together.
    if (!robot || !user)
        co_return;
    statusFurufuru = statusOf(PlayerPref_Manager::GetBool(FeedFurufuruPopupController::settingKey));
    statusByTalk = statusOf(robot->robot->settings->feedCommand->isEnabled == 1);
    statusAutoCharge = statusOf(user->user->settings->feedAutoCharge->isEnabled == 1);
}

#include "moc_feed_setting_menu.cpp"
