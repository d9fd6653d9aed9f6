#include "contents/skins/skin_change.h"

#include "contents/cache/desired_contents.h"
#include "core/state/global_params.h"
#include "server/polling/robot_reads.h"
#include "server/polling/setting_change.h"
#include "server/queue/api_controller.h"
#include "ui/errors/tell_error.h"

namespace SkinChange {
namespace {

Task<bool> tellUnlessOver(DesiredContents::Wait wait, QString logLine)
{
    if (!wait.isOver) {
        Log::warning(logLine);
        co_await quorAPIController::ProcGeneralErrorDialogForPolling(wait.failed);
    }
    co_return wait.isOver;
}

Task<bool> InstalleWait_Proc(QString cmid)
{
    const auto isInstalled = [cmid] { return contentCache().installedCmids().contains(cmid); };
    co_return co_await tellUnlessOver(co_await DesiredContents::pollContentList(CONST_INSTALL_TIME_OUT, isInstalled),
                                      "インストールタイムアウト");
}

Task<bool> PutRobotsSystemSetting(QString skinId, QString appId, SkinKind kind)
{
    SettingChange change({.cdid = GlobalParams::GetInstance().cdid(),
                          .road = SettingChange::Road::Processor,
                          .change = [&](SettingChange::Desired &setting) {
                              setting.*kind.desired = {appId, skinId};
                          }});
    co_return co_await change.writeOver(*contentCache().systemSetting_response);
}

// Not the change's own wait: the cache must hold what is read, and no failed read ends this one.
Task<bool> WaitRobotsSystemSetting()
{
    const auto updatedAt = [] { return contentCache().systemSetting_response->updatedAt; };
    const auto hasReported = [=, noted = updatedAt()] { return !updatedAt() || updatedAt() != noted; };
    co_return co_await tellUnlessOver(co_await DesiredContents::pollSystemSetting(CONST_UPDATE_TIME_OUT, hasReported),
                                      "本体設定更新タイムアウト");
}

} // namespace

bool IsInstallContent(const QString &skinId, const SkinKind &kind)
{
    return std::ranges::any_of(contentCache().installedCmids(), [&](const QString &cmid) {
        const ContentDetail detail = contentCache().GetContentsDetail(cmid);
        return detail && std::ranges::count((*detail).*kind.skins, skinId, &get_contents_Data_response::Skin::skinId);
    });
}

Task<bool> BehaviorDetail_btn_Remember_Proc(eyesDetails::Skin skin)
{
    if (skin.genre == eyesDetails::Skin::PURCHASE && !co_await DesiredContents::assignPurchase(skin.cmId))
        co_return false;
    co_return co_await DesiredContents::PostUsersRobotsDesiredContents(skin.cmId)
        && co_await InstalleWait_Proc(skin.cmId);
}

Task<bool> use(QString skinId, QString appId, SkinKind kind)
{
    // The whole setting is written, so an old copy would undo what has been changed since.
    if (const ApiProc failed =
            co_await contentCache().RequestSystemSettingCoroutine(GlobalParams::GetInstance().cdid())) {
        co_await quorAPIController::ProcGeneralErrorDialog(failed);
        co_return false;
    }
    if (kind.skinIdInUse() == skinId)
        co_return true;
    if (!co_await PutRobotsSystemSetting(skinId, appId, kind) || !co_await WaitRobotsSystemSetting())
        co_return false;
    const bool isWorn = kind.skinIdInUse() == skinId;
    if (!isWorn)
        co_await tellError(eStringID::QUOR_STR_ERR_REGST_FAIL_APPLY_CONF);
    co_return isWorn;
}

} // namespace SkinChange
