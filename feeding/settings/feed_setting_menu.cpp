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

QString statusOf(std::optional<bool> on)
{
    using enum eStringID;
    return textOf(!on ? QUOR_STR_STU_GENERAL_UNKNOWN : *on ? QUOR_STR_STU_GENERAL_ON : QUOR_STR_STU_GENERAL_OFF);
}

} // namespace

void FeedSettingMenuController::Open()
{
    report("Show");
    Util::Utility::Play_SE(SE::Yes);
    m_backEntry.emplace(backKeyId, [this] { Close(); });
    page->Show();
    ReadStatusAgain(true);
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
    m_update = run(UpdateStatusCore(false));
}

void FeedSettingMenuController::ReadStatusAgain(bool explainsFailure)
{
    m_update.stop();
    m_settings = {};
    m_update = run(UpdateStatusCore(explainsFailure));
}

Task<> FeedSettingMenuController::UpdateStatusCore(bool explainsFailure)
{
    statusFurufuru = statusOf(PlayerPref_Manager::GetBool(FeedFurufuruPopupController::settingKey));
    statusByTalk = QString();
    statusAutoCharge = QString();
    if (!m_settings.robot)
        m_settings.robot = co_await FeedSettingPanel::fetchRobot(explainsFailure);
    m_settings = m_settings.filled();
    const auto &robot = m_settings.robot;
    statusByTalk = statusOf(robot ? std::optional(robot->robot->settings->feedCommand->isEnabled == 1) : std::nullopt);

    if (!m_settings.user)
        m_settings.user = co_await FeedSettingPanel::fetchUser(explainsFailure && robot);
    m_settings = m_settings.filled();
    const auto &user = m_settings.user;
    statusAutoCharge =
        statusOf(user ? std::optional(user->user->settings->feedAutoCharge->isEnabled == 1) : std::nullopt);
}

#include "moc_feed_setting_menu.cpp"
