#include "owner/robots/robot_firmware_version.h"

#include "core/state/global_params.h"
#include "core/util/dotted_version.h"
#include "core/util/enum_name.h"
#include "engine/support/log.h"
#include "owner/robots/status_requests.h"
#include "server/queue/api_popup_manager.h"
#include "ui/guidance/guidance_popups.h"
#include "ui/loading/loading_icon.h"

namespace RobotFirmwareVersion {
namespace {

bool isAtLeast(const QString &version, const QString &required)
{
    if (version.isEmpty())
        Log::debug("バージョン文字列が空です。");
    const auto numbers = dottedVersion(version);
    return numbers && numbers >= dottedVersion(required);
}

bool IsAvailableFirmwareVersionRobot(const QString &cdid, eAvailableType type, const QString &description)
{
    const auto robot = app().FindRobotInfo(cdid);
    if (!robot || robot->firmwareVersion.isEmpty()) {
        Log::debug((robot ? "ロボットのバージョンがnullか空欄です。cdid=" : "ロボットデータがありません。cdid=")
                   + cdid);
        return false;
    }
    const bool available = isAtLeast(robot->firmwareVersion, GetAvailableVersion(type));
    Log::debug(description + (available ? " が使用可能なロボットです。 cdid=" : " が使用できないロボットです。 cdid=")
               + cdid + " firmwareVersion=" + robot->firmwareVersion);
    return available;
}

} // namespace

QString GetAvailableVersion(eAvailableType type)
{
    switch (type) {
        using enum eAvailableType;
    case HontaiScene: return "1.00";
    case PhotoShootEnableSetting: return "1.10";
    case DeleteSsid:
    case RobotBody:
    case BehaviorLearn:
    case Timezone: return "1.30";
    case VideoStreaming:
    case SharedBehavior: return "1.70";
    case Security: return "2.00";
    case Emergency: return "2.30";
    case AutoWakeup:
    case Brovan: return "2.50";
    case Feed:
    case Book:
    case Quiet:
    case Shop: return "2.90";
    case BehaviorContents:
    case FeedWithFriend:
    case Friend:
    case Map: return "3.50";
    case ResetMap: return "4.30";
    case SoundLevelExpand: return "5.00";
    case BioInfo: return "5.50";
    case Bite: return "7.00";
    }
    Q_UNREACHABLE();
}

bool IsAvailableFirmwareVersion(const QString &cdid, eAvailableType type)
{
    return IsAvailableFirmwareVersionRobot(cdid, type, enumName(type));
}

Task<Support> CheckAvailableFirmwareVersion(QString cdid, eAvailableType type, bool uiDisable)
{
    if (IsAvailableFirmwareVersion(cdid, type))
        co_return Support::Yes;
    std::optional<LoadingGuard> loading;
    if (uiDisable)
        loading.emplace();
    const auto read = co_await Util::Utility::RequestGetSystemStatus(cdid);
    if (read.succeeded)
        app().SetRobotFirmwareVersion(cdid, read.status.systemStatus.firmwareVersion);
    if (IsAvailableFirmwareVersion(cdid, type))
        co_return Support::Yes;
    if (!app().FindRobotInfo(cdid).value_or(RobotInfo()).firmwareVersion.isEmpty())
        co_return Support::No;
    if (read.succeeded || read.statusCode == 404) // Any other failure has been told.
        co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorPopup_Manager::eRetry);
    co_return Support::Unknown;
}

Task<bool> hasFirmwareFor(QString cdid, eAvailableType type, int updateReturnsTo)
{
    const Support support = co_await CheckAvailableFirmwareVersion(cdid, type, true);
    if (support == Support::No)
        co_await offerUpdate(updateReturnsTo);
    co_return support == Support::Yes;
}

Task<> offerUpdate(int updateReturnsTo)
{
    GuidanceSystemUpdateManager::Instance().Show(updateReturnsTo);
    co_await GuidanceSystemUpdateManager::Instance().WaitUntilClosed();
}

bool IsPhotoShootEnabledSettingAvailableVersion(const QString &version)
{
    return isAtLeast(version, GetAvailableVersion(eAvailableType::PhotoShootEnableSetting));
}

bool FeatureCheck::operator()(const QString &cdid) const
{
    return IsAvailableFirmwareVersionRobot(cdid, type, logName);
}

} // namespace RobotFirmwareVersion
