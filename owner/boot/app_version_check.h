#pragma once

#include "server/rest/user_records.h"
#include "ui/popups/simple_popup.h"

namespace VersionDefine {
inline constexpr auto latestVersion = "3.0.1.4";
}

namespace AppVersionCodeManager {
int GetVersionCode();
}

// Asks the server which versions of the app are allowed, and tells the owner to update. It stands in
// AppVersionCheck.qml.
class AppVersionCheckManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, m_UpdatePopup)
    VIEW_STATE(bool, isForced, false)

public:
    // In place of a version code: nothing can be decided; the request failed.
    static constexpr int CONST_ERROR_VERSION_CODE = -1;
    static constexpr int ErrorWhileCheckingVersion = -2;

    enum class UpdateState { NoCheck, NoUpdate, OptionalUpdate, ForcedUpdate };
    Q_ENUM(UpdateState)

    struct UpdateCheckResult {
        UpdateState State = UpdateState::NoCheck;
        int MustVer = CONST_ERROR_VERSION_CODE; // The oldest that is allowed.
        int MayVer = CONST_ERROR_VERSION_CODE;  // The latest.

        QString ToString() const;
    };

    // Checks, and waits while the popup is open. False when the request failed.
    Task<bool> CheckAppVersionAndErrorDetection(bool isShowLoadingIcon);
    TaskHandle CheckAppVersion(bool isShowLoadingIcon)
    {
        return run(CheckAppVersionAndErrorDetection(isShowLoadingIcon));
    }
    // The same in two steps. No result on a system so old that there is no later version for it.
    Task<std::optional<UpdateCheckResult>> CheckForUpdate(bool isShowLoadingIcon);
    Task<> ShowUpdatePopup(UpdateCheckResult result);

    int GetAppVersionCode();
    bool IsNeedUpdate(int mustVer, int mayVer);
    bool IsMustNeedUpdate(int mustVer, int mayVer);
    // An owner whose system the latest version doesn't run on is never told to update.
    static bool IsUpdateCheckRequiredOSVersion(const get_app_version_Response::AppVersionInfo &appVersionInfo);

protected:
    void start() override { GetAppVersionCode(); }

private:
    bool isLastVersionForThisSystem();
    static Task<std::pair<int, int>> GetUpdateVersionCoroutine(bool isShowLoadingIcon);
    Task<> DispUpdatePopupCoroutine(bool mustUpdate, int updateVerCode);
    void SetupUpdatePopup(bool mustUpdate, int updateVerCode);

    int _appVersionCode = 0;
};
