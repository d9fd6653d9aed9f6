/*
 * Runs a settings panel from loading through editing to saving. m_settingsPrev holds what was last
 * loaded or saved and is empty until a load succeeds; m_settingsCurrent takes the edits, and
 * refresh derives canApply and the shown fields from the two. m_work holds the one action in
 * progress, so opening, closing and saving can't overlap. On closing, the menu is given the kept
 * settings or told to read them again.
 */
#include "feeding/settings/feed_setting_panel.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "feeding/scene/feed_mode_manager.h"
#include "feeding/settings/feed_setting_menu.h"
#include "server/queue/api_controller.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/dialog_managers.h"
#include "ui/popups/message_popup.h"
#include "ui/sound/sound_manager.h"

namespace {

constexpr int backKeyId = 1071007;

// Every failure gives an empty result. The reason is shown only if explainsFailure is set, and is
// awaited before the result is handed back.
template <class Request>
Task<std::optional<typename Request::ResponseBody>> fetchSettings(Request request, bool explainsFailure)
{
    const ApiProc proc = co_await send(request);
    const auto status = proc->read<quorAPIResponse_PurchaseBase>();
    if (auto answer = proc->read<typename Request::ResponseBody>()) {
        answer->Init(answer, true);
        co_return answer;
    }
    // Only a refusal has a status block.
    if (explainsFailure && status && status->statusInfo)
        co_await PurchaseStaticMessageManager::Instance().CheckAndShowErrorPopup(*status);
    else if (explainsFailure)
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return std::nullopt;
}

} // namespace

Task<std::optional<ChargeSettings::UserBody>> FeedSettingPanel::fetchUser(bool explainsFailure)
{
    return fetchSettings(quorAPIRequest_PurchaseGetUsersChargeSettings(Shop::ownerId()), explainsFailure);
}

Task<std::optional<ChargeSettings::RobotBody>> FeedSettingPanel::fetchRobot(bool explainsFailure)
{
    return fetchSettings(quorAPIRequest_PurchaseGetRobotsChargeSettings(Shop::ownerId(), app().cdid()),
                         explainsFailure);
}

Task<bool> FeedSettingPanel::put(AnyRequest request)
{
    const ApiProc proc = co_await sendWithLoadingIcon(std::move(request));
    const auto answer = proc->read<quorAPIResponse_PurchaseBase>();
    // A request can get through and still be refused in its status block, so both are tested. An
    // answer without that block counts as saved.
    const bool isRefused = answer && answer->statusInfo && !answer->IsSuccess();
    if (!proc->IsSuccess())
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    else if (isRefused)
        co_await PurchaseStaticMessageManager::Instance().CheckAndShowErrorPopup(*answer);
    co_return proc->IsSuccess() && !isRefused;
}

FeedSettingPanel::Field FeedSettingPanel::flag(const QString &name, Number member)
{
    return {.name = name,
            .isOn = [member](FeedSettings settings) { return member(settings) != 0; },
            .turn = [member](FeedSettings &settings, bool on) { member(settings) = int(on); }};
}

// The number in `edited` must be set, as it is read without a check. It needn't be among those
// offered: with 10, 20 and 30 offered and 25 set, the text is that of 25 and refresh finds no
// index for it.
FeedSettingPanel::Field FeedSettingPanel::numbers(const QString &name, const QList<int> &offered, FeedSettings edited,
                                                  Number member, QString (*title)(int))
{
    const auto inWords = [title](int number) { return title ? title(number) : QString::number(number); };
    Field field{.name = name, .text = inWords(*member(edited))};
    for (const int number : offered)
        field.entries << Entry{inWords(number), [=](FeedSettings &settings) { member(settings) = number; }};
    return field;
}

void FeedSettingPanel::Open()
{
    if (m_work.isRunning())
        return;
    report("Show");
    Util::Utility::Play_SE(SE::Yes);
    // Without it refresh shows no fields and nothing can be applied, so the last visit's values
    // don't appear while the new ones load.
    m_settingsPrev.reset();
    m_hasSaveFailed = false;
    refresh();
    // Back is taken from the start, but Close ignores it while m_work is running, so it has no
    // effect during the load.
    m_backEntry.emplace(backKeyId, [this] { Close(); });
    m_work = run(OpenCoroutine());
}

Task<> FeedSettingPanel::OpenCoroutine()
{
    co_await page->Show();
    std::optional<FeedSettings> loaded;
    {
        // The block ends the loading icon before the panel is filled or closed.
        const LoadingGuard loading;
        loaded = co_await load();
    }
    if (!loaded) {
        // Called directly, because Close would return at once while this coroutine is still
        // running in m_work.
        co_await CloseCoroutine();
        co_return;
    }
    m_settingsPrev = m_settingsCurrent = *loaded;
    // m_settingsPrev keeps the loaded value. If shake was loaded as on and may not be turned on
    // now, it is shown as off, and that difference alone makes canApply true.
    m_settingsCurrent.isShakeEnabled = m_settingsCurrent.isShakeEnabled && mayTurnOn();
    refresh();
}

void FeedSettingPanel::Close()
{
    if (!m_work.isRunning())
        m_work = run(CloseCoroutine());
}

Task<> FeedSettingPanel::CloseCoroutine()
{
    if (canApply && m_asksBeforeDiscarding) {
        // Whoever doesn't want to discard stays on the panel with the edits intact.
        if (!co_await SimplePopupSquareManager::Instance().AskDiscardChange())
            co_return;
        report("Cancel");
    }
    // After a failed save it is uncertain what is stored, so the menu reads everything again. If
    // nothing was ever loaded, the menu is left as it is.
    if (m_hasSaveFailed)
        screen->feedSettingMenu->ReadStatusAgain();
    else if (m_settingsPrev)
        screen->feedSettingMenu->UpdateStatus(*m_settingsPrev);
    report("Hide");
    Util::Utility::Play_SE(SE::No);
    m_backEntry.reset();
    co_await page->Hide();
}

std::optional<FeedSettingPanel::Field> FeedSettingPanel::field(const QString &name) const
{
    // Before the settings are loaded no name is found, so setSwitch and choose change nothing.
    for (const Field &field : m_settingsPrev ? describe(m_settingsCurrent) : QList<Field>()) {
        if (field.name == name)
            return field;
    }
    return std::nullopt;
}

void FeedSettingPanel::setSwitch(const QString &name, bool on)
{
    // Turning off is open to all, turning on needs mayTurnOn. The name must be that of a flag,
    // since a field of numbers has no `turn` to call.
    if (const auto flag = field(name); flag && (!on || mayTurnOn()))
        flag->turn(m_settingsCurrent, on);
    refresh();
}

void FeedSettingPanel::choose(const QString &name, int index)
{
    if (const auto list = field(name); list && index >= 0 && index < list->entries.size())
        list->entries[index].choose(m_settingsCurrent);
    refresh();
}

QImage FeedSettingPanel::iconOf(const QString &name, int index) const
{
    // An unknown name or an index out of range gives a null image.
    return field(name).value_or(Field()).entries.value(index).icon;
}

void FeedSettingPanel::refresh()
{
    canApply = m_settingsPrev && m_settingsCurrent != *m_settingsPrev;
    QVariantMap shown;
    for (const Field &field : m_settingsPrev ? describe(m_settingsCurrent) : QList<Field>()) {
        if (field.isOn) {
            shown.insert(field.name, field.isOn(m_settingsCurrent));
            continue;
        }
        QVariantMap list{{"index", -1}, {"text", field.text}};
        QStringList titles;
        for (const Entry &entry : field.entries) {
            // The current entry is the one whose choice changes nothing, tried out on a copy. With
            // 10, 20 and 30 offered and 20 set, only the second leaves the copy equal, which gives
            // index 1.
            FeedSettings chosen = m_settingsCurrent;
            entry.choose(chosen);
            if (chosen == m_settingsCurrent)
                list = {{"index", int(titles.size())}, {"text", entry.title}};
            titles.append(entry.title);
        }
        // Added after the loop, because a match replaces the whole map.
        list.insert("titles", titles);
        shown.insert(field.name, list);
    }
    fields = shown;
}

void FeedSettingPanel::OnClickApply()
{
    if (!canApply || m_work.isRunning())
        return;
    Util::Utility::Play_SE(SE::Yes);
    m_work = run(PutSettingsCoroutine());
}

Task<> FeedSettingPanel::PutSettingsCoroutine()
{
    // A copy, since the fields can still be edited during the save. What was sent becomes
    // m_settingsPrev, and edits made meanwhile remain as changes to apply.
    const FeedSettings saved = m_settingsCurrent;
    m_hasSaveFailed = !co_await save(saved);
    // m_settingsPrev stays as it was, so the edits still count as changes and Apply can be tried
    // again.
    if (m_hasSaveFailed)
        co_return;
    report("Apply");
    m_settingsPrev = saved;
    refresh();
    MessagePopupManager::Instance().TellDone(::textOf(eStringID::QUOR_STR_STU_GENERAL_SET));
}

void FeedSettingPanel::report(const QString &event) const
{
    if (!m_reportName.isEmpty())
        ActionLogController::Instance().SendAction_FeedTransition({"FeedSettingMenu", m_reportName, event});
}

#include "moc_feed_setting_panel.cpp"
