/*
 * Gets a skin onto the robot and puts it to use. BehaviorDetail_btn_Remember_Proc leaves the wish
 * for its content and waits until the robot's list shows it, while use writes the setting and
 * waits for the robot to report it. Both work on the current robot and on the shared content
 * cache, and return true only after that confirmation.
 */
#include "contents/skins/skin_change.h"

#include "contents/cache/desired_contents.h"
#include "core/state/global_params.h"
#include "server/polling/robot_reads.h"
#include "server/polling/setting_change.h"
#include "server/queue/api_controller.h"

namespace SkinChange {
namespace {

// The condition looks only at the cache, which pollContentList refreshes before each check. A
// failed read doesn't end the wait; only the time limit does.
Task<bool> InstalleWait_Proc(QString cmid)
{
    const auto isInstalled = [cmid] { return contentCache().installedCmids().contains(cmid); };
    const auto wait = co_await DesiredContents::pollContentList(CONST_INSTALL_TIME_OUT, isInstalled);
    if (!wait.isOver) {
        Log::warning("インストールタイムアウト");
        co_await quorAPIController::ProcGeneralErrorDialogForPolling(wait.failed);
    }
    co_return wait.isOver;
}

} // namespace

// Goes by the details in the cache: an installed content whose details aren't there counts as not
// having the skin.
bool IsInstallContent(const QString &skinId, const SkinKind &kind)
{
    return std::ranges::any_of(contentCache().installedCmids(), [&](const QString &cmid) {
        const ContentDetail detail = contentCache().GetContentsDetail(cmid);
        return detail && std::ranges::count((*detail).*kind.skins, skinId, &get_contents_Data_response::Skin::skinId);
    });
}

Task<bool> BehaviorDetail_btn_Remember_Proc(eyesDetails::Skin skin)
{
    // A purchase must be assigned to this robot before the wish is left, and a failure there ends
    // the whole attempt.
    if (skin.genre == eyesDetails::Skin::PURCHASE && !co_await DesiredContents::assignPurchase(skin.cmId))
        co_return false;
    // The wait starts only if the server took the wish.
    co_return co_await DesiredContents::PostUsersRobotsDesiredContents(skin.cmId)
        && co_await InstalleWait_Proc(skin.cmId);
}

Task<bool> use(QString skinId, QString appId, SkinKind kind)
{
    // The whole setting is written, so an old copy would undo what has been changed since.
    if (const ApiProc failed = co_await contentCache().RequestSystemSettingCoroutine(app().cdid())) {
        co_await quorAPIController::ProcGeneralErrorDialog(failed);
        co_return false;
    }
    // The setting was just read, so a skin already in use needs no write and counts as success.
    if (kind.skinIdInUse() == skinId)
        co_return true;
    const SystemSettingGroups::Skin skin{appId, skinId};
    // The first function changes only this kind's part of the setting, and the second recognises
    // success by the reported skinId. Both copy what they capture, so they don't depend on this
    // call's variables.
    SettingChange change({app().cdid(), SettingChange::Road::Processor,
                          [=](auto &setting) { setting.*kind.desired = skin; },
                          [=](auto &reported) { return branch(reported.*kind.desired).skinId == skinId; }});
    // confirm is awaited only if the write succeeded.
    const bool isWorn = co_await change.writeOver(*contentCache().systemSetting_response) && co_await change.confirm();
    // The cache takes over what the change last held as reported, on failure too, so that
    // skinIdInUse follows the robot rather than the wish.
    contentCache().systemSetting_response = change.reported();
    if (change.phase() == SettingChange::ERROR_PHASE::POLLING)
        Log::warning("本体設定更新タイムアウト");
    co_await change.tellOwner();
    co_return isWorn;
}

} // namespace SkinChange
