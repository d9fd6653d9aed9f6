/*
 * Collects the owner's name and date of birth and saves them on the way to the home screen. Popups
 * and the button that puts the date off change the view state, and each such change ends in
 * SetupOkButton, so that isOkEnabled keeps up with it. Saving goes to the server first; the app's
 * own copy follows once that has worked.
 */
#include "owner/first_run/owner_settings_screen.h"

#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "owner/session/owner_settings.h"
#include "server/rest/user_records.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"

using namespace Util::Utility;

void quor_1001_106_user_setting_SM::OnClickUserNameEdit()
{
    Play_SE(SE::Yes);
    run(editName());
}

Task<> quor_1001_106_user_setting_SM::editName()
{
    m_NameEditPopup->Setup(userName, {});
    // A popup left without an answer gives no value, and the name stays as it was.
    userName = (co_await m_NameEditPopup->Ask(Screens::FirstOwnerSettings)).value_or(*userName);
    SetupOkButton();
}

void quor_1001_106_user_setting_SM::OnClickBirthDayEdit()
{
    Play_SE(SE::Yes);
    run([this]() -> Task<> {
        if (const auto date = co_await m_BirthdayEditPopup->Ask({2000, 1, 1}))
            SetBirthDayText(*date);
    });
}

void quor_1001_106_user_setting_SM::SetBirthDayText(const quor_birthday_edit_popup::BirthDayData &data)
{
    m_BirthDayData = data;
    // m_BirthDayData holds a date from the start, so a filled birthDayText is what tells that one
    // was given.
    birthDayText = data.ToYYYYMMDD();
    SetupOkButton();
}

void quor_1001_106_user_setting_SM::OnClickLaterSetting()
{
    Play_SE(SE::Yes);
    isBirthDayPutOff = !isBirthDayPutOff;
    SetupOkButton();
}

void quor_1001_106_user_setting_SM::SetupOkButton()
{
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
    // Without a signed-in owner nothing is sent and the screen goes home; after a failed save it
    // stays, ready for another try.
    const bool isDone = !GlobalParams::IsSignIn() || co_await sendSettings();
    if (isDone)
        GoToScene(Screens::Home);
}

Task<bool> quor_1001_106_user_setting_SM::sendSettings()
{
    // Putting the date off wins over a date picked earlier, which is then not sent.
    const put_users_settings_Data settings{
        .name = userName,
        .dateOfBirth = isBirthDayPutOff ? QString() : m_BirthDayData.ToYYYYMMDDForApi(),
        .notificationEnable = true,
        .locale = quor00_TextManager::GetSystemLanguageBCP47(),
    };
    if (!co_await putOwnerSettings(settings))
        co_return false;

    app().SetUserName(settings.name);
    if (!isBirthDayPutOff)
        app().SetDateOfBirth(settings.dateOfBirth);
    app().SetUserNotificationEnable(settings.notificationEnable);
    app().SetUserLocale(settings.locale);
    co_return true;
}

#include "moc_owner_settings_screen.cpp"
