#pragma once

#include "owner/boot/app_version_check.h"
#include "owner/signin/sign_in.h"

// Where every start and restart lands: checks the versions of app and agreement, signs in silently if it can, and
// chooses the next screen.
class quor_1001_boot_logo_SceneManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1001BootLogoSceneManager)
    SCENE_REF(AppVersionCheckManager, m_AppVersionCheckManager)
    SCENE_REF(RiRode::SignIn, signIn)
    VIEW_STATE(bool, showsLoadingText, false)
    VIEW_STATE(bool, waitsForKeyring, true)
    VIEW_STATE(QString, loadingPeriod, {})

public:
    // The logo stays this long at least, unless the owner is signed in silently.
    static constexpr double totalWaitingTime = 2.2;
    static constexpr double WaitTimeToDisplayLoadingString = 3;

    static bool EnsureUserAgreesToLatestEula(const QString &latestEulaVersion);
    static bool IsAgreeLatestVersion(const QString &agreeVersion, const QString &latestVersion);
    // For an owner who isn't signed in: the first screen of the first run that is still open.
    static int GetNextSceneId(const QString &latestEulaVersion);

    QString LatestEulaVersion; // Empty when it couldn't be fetched.

protected:
    void start() override;

private:
    Task<> SetupCoroutine();
    Task<bool> checkVersions();
    Task<> GetLatestEulaVersion();
    Task<> signInSilently();
    Task<> GoToNextSceneCoroutine();
    static void OnFailedSignIn();
    static Task<> ShowErrorPopupAndExit();
    Task<> AnimateText();

    double thisScene_StartTime = 0;
};
