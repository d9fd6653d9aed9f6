/*
 * Compares the app's version code with the two codes the server gives and decides between no
 * update, an optional one and a forced one. CheckForUpdate() does the asking and deciding,
 * ShowUpdatePopup() the telling, and CheckAppVersionAndErrorDetection() joins them. Two negative
 * codes travel in place of versions: -1 ends in no update, while -2 for both reports a failed
 * request. An optional update that was put off is remembered in the preferences.
 */
#include "owner/boot/app_version_check.h"

#include "core/prefs/player_pref_manager.h"
#include "core/region/web_pages.h"
#include "core/util/os_info_function.h"
#include "engine/support/log.h"
#include "owner/session/scene_helpers.h"
#include "server/queue/patient_request.h"
#include "server/rest/user_requests.h"
#include "ui/guidance/confirm_open_url.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/back_key_manager.h"

using namespace Util::OSInfoFunction;

namespace {
constexpr auto skippedVersionKey = "SkipUpdateAppVersion";
}

int AppVersionCodeManager::GetVersionCode()
{
    return phone().appVersionCode();
}

QString AppVersionCheckManager::UpdateCheckResult::ToString() const
{
    return QString("State=%1, MustVer=%2, MayVer=%3").arg(enumName(State)).arg(MustVer).arg(MayVer);
}

Task<bool> AppVersionCheckManager::CheckAppVersionAndErrorDetection(bool isShowLoadingIcon)
{
    const std::optional<UpdateCheckResult> result = co_await CheckForUpdate(isShowLoadingIcon);
    // No result means that nothing had to be asked, which counts as success.
    if (!result)
        co_return true;
    if (result->MustVer == ErrorWhileCheckingVersion && result->MayVer == ErrorWhileCheckingVersion)
        co_return false;
    co_await ShowUpdatePopup(*result);
    co_return true;
}

auto AppVersionCheckManager::CheckForUpdate(bool isShowLoadingIcon) -> Task<std::optional<UpdateCheckResult>>
{
    // Comes before the request, so such a system doesn't contact the server at all.
    if (isLastVersionForThisSystem()) {
        Log::info("No update is needed on this version of the system");
        co_return std::nullopt;
    }
    const auto [mustVer, mayVer] = co_await GetUpdateVersionCoroutine(isShowLoadingIcon);
    UpdateCheckResult result{UpdateState::NoUpdate, mustVer, mayVer};
    if (IsNeedUpdate(mustVer, mayVer))
        result.State = IsMustNeedUpdate(mustVer, mayVer) ? UpdateState::ForcedUpdate : UpdateState::OptionalUpdate;
    Log::debug(result.ToString());
    co_return result;
}

Task<> AppVersionCheckManager::ShowUpdatePopup(UpdateCheckResult result)
{
    switch (result.State) {
    case UpdateState::NoCheck: Util::Utility::NativeDebugLogWarning("The app's version hasn't been checked"); break;
    case UpdateState::NoUpdate: break;
    case UpdateState::OptionalUpdate:
        // Compares with the version that was put off, not with the app's own. After putting off
        // 110, an offer of 110 stays quiet and 120 is shown. With nothing stored the default is
        // -1, so the first offer is shown.
        if (PlayerPref_Manager::GetInt(skippedVersionKey, CONST_ERROR_VERSION_CODE) < result.MayVer)
            co_await DispUpdatePopupCoroutine(false, result.MayVer);
        break;
    case UpdateState::ForcedUpdate: co_await DispUpdatePopupCoroutine(true, result.MustVer); break;
    }
}

int AppVersionCheckManager::GetAppVersionCode()
{
    // Asked once and then kept; a value of 0 or less counts as not yet known and is asked for
    // again.
    if (_appVersionCode <= 0) {
        _appVersionCode = AppVersionCodeManager::GetVersionCode();
        Log::debug(QString("Version code: %1").arg(_appVersionCode));
    }
    return _appVersionCode;
}

bool AppVersionCheckManager::IsNeedUpdate(int mustVer, int mayVer)
{
    // The higher code decides, since the required one may exceed the latest: with the app at 100,
    // 101 and 90 call for an update. One code of -1 is enough to call it off. Codes of -2 pass the
    // first test but lie below any real version, so they ask for nothing either.
    return mustVer != CONST_ERROR_VERSION_CODE && mayVer != CONST_ERROR_VERSION_CODE
           && GetAppVersionCode() < std::max(mustVer, mayVer);
}

bool AppVersionCheckManager::IsMustNeedUpdate(int mustVer, int mayVer)
{
    return IsNeedUpdate(mustVer, mayVer) && GetAppVersionCode() < mustVer;
}

bool AppVersionCheckManager::IsUpdateCheckRequiredOSVersion(
    const get_app_version_Response::AppVersionInfo &appVersionInfo)
{
    if (appVersionInfo.minSupportedOSVersion.isEmpty())
        return true;
    const std::optional<OSInfo> system = getOSInfo();
    // With requirements given but the system unknown, the owner is left alone.
    if (!system)
        return false;

    // An entry that names this system decides at once, wherever it stands. Nameless entries are
    // the fallback, and the last of them counts. With nameless 8.0, "Android OS" 10 and nameless
    // 99, Android 10 is accepted by its own entry and 99 is never reached.
    bool isSupported = true;
    for (const auto &minimum : appVersionInfo.minSupportedOSVersion) {
        if (minimum.osNameString == system->os_name)
            return isNewerOS(system->os_version, minimum.osVersionString);
        if (minimum.osNameString.isEmpty())
            isSupported = isNewerOS(system->os_version, minimum.osVersionString);
    }
    return isSupported;
}

bool AppVersionCheckManager::isLastVersionForThisSystem()
{
    constexpr int lastBeforeAndroid5 = 36102;
    constexpr int lastForAndroid5_0 = 50000;
    const std::optional<int> major = getOSMajorVersion();
    const std::optional<int> minor = getOSMinorVersion();
    // An unreadable system isn't taken for an old one; the check goes on and asks the server.
    if (!major || !minor)
        return false;
    return (*major < 5 && GetAppVersionCode() >= lastBeforeAndroid5)
           || (*major == 5 && *minor == 0 && GetAppVersionCode() >= lastForAndroid5_0);
}

// The codes that must and that may be installed.
Task<std::pair<int, int>> AppVersionCheckManager::GetUpdateVersionCoroutine(bool isShowLoadingIcon)
{
    // Lives until the coroutine ends, so every way out below takes the loading icon away.
    std::optional<LoadingGuard> loading;
    if (isShowLoadingIcon)
        loading.emplace();
    const ApiProc proc = co_await sendPatiently(QuorAPIRequest_GetApplicationVersion());
    const auto answer = proc->read<get_app_version_Response>();
    if (!answer)
        co_return {ErrorWhileCheckingVersion, ErrorWhileCheckingVersion};
    const auto &entry = answer->android;
    if (!entry || !IsUpdateCheckRequiredOSVersion(*entry))
        co_return {CONST_ERROR_VERSION_CODE, CONST_ERROR_VERSION_CODE};
    // Without a required version 1 stands in, so 110 as the latest gives the pair 1 and 110: an
    // optional update, not a forced one.
    co_return {entry->minRequiredVersion ? entry->minRequiredVersion->versionCode : 1,
               entry->latestVersion.versionCode};
}

Task<> AppVersionCheckManager::DispUpdatePopupCoroutine(bool mustUpdate, int updateVerCode)
{
    SetupUpdatePopup(mustUpdate, updateVerCode);
    co_await m_UpdatePopup->Show(); // Its end switches the back key on.
    // Has to follow Show(), or the back key would be on again while the popup is open.
    BackKeyManager::SetEnable(false);
    co_await until([this] { return !m_UpdatePopup->IsOpen(); });
    BackKeyManager::SetEnable(true);
}

void AppVersionCheckManager::SetupUpdatePopup(bool mustUpdate, int updateVerCode)
{
    isForced = mustUpdate;
    // Doesn't hide the popup, so after a visit to the store the check is still waiting. Putting
    // off is the callback that closes it.
    const auto openStore = [] { ConfirmOpenURL::OpenURL(URL::GetStoreURL()); };
    const auto putOff = [this, updateVerCode] {
        PlayerPref_Manager::SetInt(skippedVersionKey, updateVerCode);
        PlayerPref_Manager::Save();
        m_UpdatePopup->Hide();
    };
    m_UpdatePopup->Setup(openStore, putOff);
}

#include "moc_app_version_check.cpp"
