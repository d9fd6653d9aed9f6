/*
 * Collects a user name and a birth date, sends them to the server and then goes to the home
 * screen. Each change of the name, the date or the put-off choice ends in SetupOkButton, so
 * isOkEnabled follows the input. Save_Process waits for sendSettings, which copies the values into
 * GlobalParams only after the server has answered.
 */
#include "core/first_run/owner_settings_screen.h"

#include "core/state/global_params.h"
#include "server/legacy/quor_processor.h"
#include "server/rest/user_records.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"
#include "ui/texts/text_manager.h"

using namespace Util::Utility;

void quor_1001_106_user_setting_SM::OnClickUserNameEdit()
{
    Play_SE(SE::Yes);
    run(editName());
}

Task<> quor_1001_106_user_setting_SM::editName()
{
    // The popup gets this as a callback, so a new name reaches userName and the OK state together.
    const auto takeName = [this](const QString &name) {
        userName = name;
        SetupOkButton();
    };
    m_NameEditPopup->Setup(userName, takeName);
    // The entry lives in the coroutine until the popup is invisible. Its callback hides the popup,
    // which also ends the wait below.
    const BackEntry back(Screens::FirstOwnerSettings, [this] { m_NameEditPopup->Hide(); });
    co_await m_NameEditPopup->Show();
    co_await until([this] { return !m_NameEditPopup->item()->isVisible(); });
}

void quor_1001_106_user_setting_SM::OnClickBirthDayEdit()
{
    Play_SE(SE::Yes);
    run([this]() -> Task<> {
        // Without an answer, the date chosen earlier stays.
        if (const auto date = co_await m_BirthdayEditPopup->Ask({2000, 1, 1}))
            SetBirthDayText(*date);
    });
}

void quor_1001_106_user_setting_SM::SetBirthDayText(const quor_birthday_edit_popup::BirthDayData &data)
{
    // Both forms are kept: the data for the request, the text for SetupOkButton, which takes an
    // empty text for a missing date.
    m_BirthDayData = data;
    birthDayText = data.ToYYYYMMDD();
    SetupOkButton();
}

void quor_1001_106_user_setting_SM::OnClickLaterSetting()
{
    Play_SE(SE::Yes);
    // The chosen date isn't cleared, so switching back makes it count again.
    isBirthDayPutOff = !isBirthDayPutOff;
    SetupOkButton();
}

void quor_1001_106_user_setting_SM::SetupOkButton()
{
    // A name alone isn't enough: without a date the button stays disabled until the date is put
    // off.
    isOkEnabled = !userName->isEmpty() && (isBirthDayPutOff || !birthDayText->isEmpty());
}

void quor_1001_106_user_setting_SM::OnClickOk()
{
    Play_SE(SE::Yes);
    if (isOkEnabled)
        Save();
}

void quor_1001_106_user_setting_SM::OnClickLater()
{
    Play_SE(SE::Yes);
    GoToScene(Screens::Home);
}

Task<> quor_1001_106_user_setting_SM::Save_Process()
{
    const LoadingGuard loading;
    // Without a sign-in nothing is sent or stored, and the step counts as done. After a failed
    // request the screen stays open with its input.
    const bool isDone = !GlobalParams::IsSignIn() || co_await sendSettings();
    if (isDone)
        GoToScene(Screens::Home);
}

// The processor tells the owner of a failure.
Task<bool> quor_1001_106_user_setting_SM::sendSettings()
{
    const put_users_settings_Data settings{
        .name = userName,
        .dateOfBirth = isBirthDayPutOff ? QString() : m_BirthDayData.ToYYYYMMDDForApi(),
        .notificationEnable = true,
        .locale = quor00_TextManager::GetSystemLanguageBCP47(),
    };
    GlobalParams &state = GlobalParams::GetInstance();
    quorProcessor &processor = quorProcessor::GetInstance();
    const LegacyResult result = co_await processor.call(
        quorProcessor::put_users_settings, {.cuid = state.cuid(), .body_json = Util::ShrinkJson::ToJson(settings)});
    // Comes before the check, so it happens for failures as well.
    processor.lowerPassFlag(quorProcessor::put_users_settings);
    if (!result.isAnswered())
        co_return false;

    // The local state changes only from here on, so a failed request leaves it as it was. A
    // put-off date doesn't overwrite the stored one.
    state.SetUserName(settings.name);
    if (!isBirthDayPutOff)
        state.SetDateOfBirth(settings.dateOfBirth);
    state.SetUserNotificationEnable(settings.notificationEnable);
    state.SetUserLocale(settings.locale);
    co_return true;
}

#include "moc_owner_settings_screen.cpp"
