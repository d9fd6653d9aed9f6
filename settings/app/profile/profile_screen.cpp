/*
 * Shows the owner's name and date of birth, lets two editors change the screen's own copies, and
 * sends these on OK. The app's settings stay the measure of what has changed: open() refreshes
 * them from the server, and a save updates them only after it has succeeded. The choice to give
 * the birthday later is compared with its own old value in the same way. Whether the owner is new
 * decides where a save leads and what the back key may do.
 */
#include "settings/app/profile/profile_screen.h"

#include "core/prefs/player_pref_manager.h"
#include "core/region/user_region.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "owner/session/owner_settings.h"
#include "owner/session/session_helpers.h"
#include "owner/signin/sign_in.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"
#include "ui/popups/message_popup.h"

using Profile = quor_1054_userprofile_SM;
namespace Dates = Util::DateUtility;

namespace {

constexpr auto laterKey = "BirthDayLater";
constexpr int ScreenId_NicknamePopup = 1054001;

UserSetting &owner()
{
    return app().userSetting;
}

// After a failure, what the app knows already stands.
Task<> readSettings()
{
    if (!GlobalParams::IsSignIn())
        co_return;
    const auto read = co_await RiRode::SignIn::RequestGetUserSettings(app().cuid());
    if (!read.answer)
        co_return;
    // An empty name does not replace a known one, but the date below is taken even when empty, so
    // one cleared on the server is cleared here too.
    if (!read.answer->setting.name.isEmpty())
        owner().name = read.answer->setting.name;
    owner().dateOfBirth = read.answer->setting.dateOfBirth;
}

std::optional<quor_birthday_edit_popup::BirthDayData> storedBirthday()
{
    constexpr int earliestYear = quor_birthday_edit_popup::DEFAULT_YEAR_MIN;
    const auto stored = Dates::OwnerDateOfBirthToDateTime(owner().dateOfBirth);
    if (!stored)
        return std::nullopt;
    const QDate date = stored->date();
    // A year before the earliest or after the present one is replaced, while month and day stay:
    // 1890/05/10 becomes 1900/05/10. That differs from the stored date, so the page opens as
    // changed.
    const bool isLikely = date.year() >= earliestYear && date.year() <= world().clock().local().date().year();
    return {{isLikely ? date.year() : earliestYear, date.month(), date.day()}};
}

// For a new owner the back key does nothing but close an editor.
struct [[nodiscard]] BackKeyForEditor {
    explicit BackKeyForEditor(bool isNewUser) : isNewUser(isNewUser) { BackKeyManager::SetEnableForTutorial(true); }
    // Runs however the editor's task ends, and shuts the back key again for a new owner.
    ~BackKeyForEditor() { BackKeyManager::SetEnableForTutorial(!isNewUser); }

    const bool isNewUser;
};

} // namespace

Task<> Profile::open()
{
    const LoadingGuard loading;
    co_await readSettings();
    userName = owner().name;
    const auto birthday = storedBirthday();
    // Must come before chooseMode(), which reads this key: a known birthday overrules an earlier
    // "later".
    if (birthday)
        PlayerPref_Manager::SetBool(laterKey, false);
    setBirthday(birthday);
    chooseMode();
    // Taken after chooseMode() has set the flag and before the button is worked out. Otherwise a
    // stored "later" would itself look like a change.
    old_birthday_later_set_flag = birthday_later_set_flag;
    SetupOkButton();
    isLoaded = true;
}

void Profile::chooseMode()
{
    // A reference, so that clear() below empties the manager's own record and not a copy.
    QString &cameFrom = transitionManager::OldSceneName();
    is_new_user = QStringList{"1001_101_boot_logo", "1001_103_boot_signin", "1001_116_user_agreement_check"}.contains(
        cameFrom); // The logo sends those who were interrupted here.
    isJapan = UserRegion::GetCurrRegion() == UserRegion::JP;
    canDeleteAccount = !is_new_user && GlobalParams::IsSignIn();
    if (is_new_user) {
        cameFrom.clear();
        BackKeyManager::SetEnableForTutorial(false); // The ordinary switch comes back on with every input block's end.
    } else {
        BackKeyManager::BackKeySetActionAutoRepush(Screens::OwnerProfile, [this] { OnClickCloseButton(); });
        birthday_later_set_flag = PlayerPref_Manager::GetBool(laterKey);
    }
}

Task<> Profile::editName()
{
    const BackKeyForEditor backKey(is_new_user);
    m_NameEditPopup->Setup(userName, {});
    // A cancelled edit returns nothing and keeps the name.
    userName = (co_await m_NameEditPopup->Ask(ScreenId_NicknamePopup)).value_or(*userName);
    SetupOkButton();
}

Task<> Profile::editBirthday()
{
    const BackKeyForEditor backKey(is_new_user);
    const BirthDayData suggestion{Dates::GetOwnerDefaultDateOfBirthYear(), Dates::GetOwnerDefaultDateOfBirthMonth(),
                                  Dates::GetOwnerDefaultDateOfBirthDay()};
    // The suggestion goes to the editor alone. It becomes the owner's date once confirmed; after a
    // cancel birthday_data is as before, so a date never given is not sent.
    if (const auto picked = co_await m_BirthdayEditPopup->Ask(birthday_data.value_or(suggestion)))
        setBirthday(picked);
    SetupOkButton();
}

void Profile::setBirthday(std::optional<BirthDayData> date)
{
    birthday_data = date;
    birthDayText = !date ? QString() : Dates::CanShowOwnerDateOfBirthYear() ? date->ToYYYYMMDD() : date->ToMMDD();
}

void Profile::OnClickLaterSetting()
{
    birthday_later_set_flag = !birthday_later_set_flag;
    SetupOkButton();
}

bool Profile::IsChanged() const
{
    if (*userName != owner().name || birthday_later_set_flag != old_birthday_later_set_flag)
        return true;
    // With "later" chosen the date does not count, since it would not be sent. A date not yet
    // given is no change either.
    return !birthday_later_set_flag && birthday_data && owner().dateOfBirth != birthday_data->ToYYYYMMDDForApi();
}

void Profile::OnClickOk()
{
    // Asks for a name only, not for a change, so a new owner whose name is already known can still
    // go on.
    if (!userName->isEmpty())
        Save();
}

Task<> Profile::Save_Process()
{
    const LoadingGuard loading;
    if (GlobalParams::IsSignIn()) {
        // An absent date leaves the server's as it is.
        const QString date = birthday_later_set_flag ? QString("")
                             : birthday_data         ? birthday_data->ToYYYYMMDDForApi()
                                                     : QString();
        // Leaves before anything is copied, so after a failure the edits still count as changes
        // and can be sent again.
        if (!co_await putOwnerSettings({.name = userName, .dateOfBirth = date}))
            co_return;
        owner().name = userName;
        // Tells two empty strings apart: QString("") from "later" is not null and clears the known
        // date, while QString() was never sent and leaves it.
        if (!date.isNull())
            owner().dateOfBirth = date;
        old_birthday_later_set_flag = birthday_later_set_flag;
        PlayerPref_Manager::SetBool(laterKey, birthday_later_set_flag);
        PlayerPref_Manager::Save();
    }
    if (is_new_user)
        co_return Util::Utility::GoToHomeOrGuidanceScene();
    // The saved values are now the known ones, so this dims the button.
    SetupOkButton();
    MessagePopupManager::Instance().TellDone(textOf(eStringID::QUOR_STR_STU_GENERAL_SET));
}

Task<> Profile::close()
{
    // Without a change the question is skipped and the screen closes at once.
    if (!IsChanged() || co_await SimplePopupSquareManager::Instance().AskDiscardChange())
        Util::Utility::GoToScene(Screens::Home);
}

#include "moc_profile_screen.cpp"
