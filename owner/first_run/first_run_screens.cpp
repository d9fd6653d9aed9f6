/*
 * Leads a new owner from the region through the terms, the instructions and the login check to the
 * sign-in or home. The screens share no objects: each writes a flag to the settings and names the
 * next scene, and a later start reads those flags to resume. Both agreement screens use the same
 * coroutine, which fetches and stores the latest version before the screen's own goOn() chooses
 * the way. The flags must therefore be written before the change of scene.
 */
#include "owner/first_run/first_run_screens.h"

#include "core/prefs/player_pref_manager.h"
#include "owner/robots/agreement_requests.h"
#include "owner/session/region_change.h"
#include "owner/session/session_helpers.h"
#include "ui/errors/error_popup.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"

using namespace FirstRun;
using namespace Util::Utility;

// Without the instructions flag it gives the instructions, whatever the other flag says. With that
// flag alone it gives the login check, and with both the sign-in.
int FirstRun::screenAfterAgreement()
{
    if (!PlayerPref_Manager::GetBool("DispAppInstrScene"))
        return SCENE_ID_APP_INST;
    return PlayerPref_Manager::GetBool("DispLoginCheck") ? SCENE_ID_SIGNIN : SCENE_ID_LOGIN_CHECK;
}

void FirstRun::forgetSignInScreen()
{
    BackKeyManager::PopSceneNumber(SCENE_ID_SIGNIN);
    PlayerPref_Manager::DeleteKey("FirstSignInMode");
    PlayerPref_Manager::DeleteKey("SignUpMode");
    PlayerPref_Manager::Save();
}

// Both states are set together, so that at most one region is selected. Before the first tap
// neither is.
void quor_1001_117_user_region_SM::SetRegion(bool isUs)
{
    isJpSelected = !isUs;
    isUsSelected = isUs;
}

void quor_1001_117_user_region_SM::OnClick_Next()
{
    UserRegion::ChangeRegion(isUsSelected ? UserRegion::US : UserRegion::JP);
    GoToScene(SCENE_ID_AGREE_FIRST);
}

void AgreementScreen::OnClickAgree()
{
    // Further taps are ignored while the request is under way. Once the coroutine has ended, also
    // after an error, the owner can tap again.
    if (!m_agreeing.isRunning())
        m_agreeing = run(AgreeCoroutine());
}

void AgreementScreen::update()
{
    // Repeated on each update, so the flag stays down while an agreement screen is shown, even if
    // it is raised in between.
    if (auto *transitions = world().find<transitionManager>("TransitionManager"))
        transitions->sceneStartTransition_Finished = false;
}

Task<> AgreementScreen::AgreeCoroutine()
{
    ShowLoadingIcon(false);
    const QString version = (co_await RequestGetLatestEulaVersion()).version.value_or(QString());
    // Without a version there is nothing to agree to: an error is shown, nothing is stored, and
    // the owner stays on this screen.
    if (version.isEmpty()) {
        HideLoadingIcon(true);
        co_await GetErrorPopupManager()->Tell(ErrorPopup_Manager::eResponseZero);
        co_return;
    }
    // Kept as pending and not yet as accepted. The boot logo takes a matching pending version as
    // agreement, so a restart before the sign-in doesn't ask again.
    PlayerPref_Manager::SetString("ProcessingEulaVersion", version);
    PlayerPref_Manager::Save();
    goOn();
}

void quor_1001_104_user_agreement_SM::OnClickAgree()
{
    Play_SE(SE::Yes);
    AgreementScreen::OnClickAgree();
}

void quor_1001_104_user_agreement_SM::goOn()
{
    PlayerPref_Manager::SetBool("TermsOfUse_Agree", true);
    GoToScene(SCENE_ID_APP_INST);
}

void quor_1001_116_user_agreement_check_SM::goOn()
{
    // An owner who meets new terms may have finished the later screens already, so this skips
    // those that are done.
    GoToScene(screenAfterAgreement());
}

void quor_1001_105_app_instr_SM::OnClickNextPage()
{
    Play_SE(SE::Yes);
    turnTo(dispPageNo + 1);
}

void quor_1001_105_app_instr_SM::OnClickBackPage()
{
    Play_SE(SE::No);
    turnTo(dispPageNo - 1);
}

void quor_1001_105_app_instr_SM::turnTo(int page)
{
    dispPageNo = page;
    // The old entry goes first, so there is never more than one for this screen. From page 0 to 1
    // the back key gets an action; turning back to 0 removes it, and the key no longer turns
    // pages.
    BackKeyManager::PopSceneNumber(SCENE_ID_APP_INST);
    if (page > 0)
        BackKeyManager::BackKeySetAction(SCENE_ID_APP_INST, [this] { OnClickBackPage(); });
}

void quor_1001_105_app_instr_SM::OnClickNextSceneButton()
{
    Play_SE(SE::Yes);
    PlayerPref_Manager::SetBool("DispAppInstrScene", true);
    GoToScene(SCENE_ID_LOGIN_CHECK);
}

void quor_1001_107_login_check_SM::awake()
{
    isRegionUs = UserRegion::GetCurrRegion() == UserRegion::US;
}

// FirstSignInMode is set either way, SignUpMode for a sign-up only. Both stay in the settings
// until forgetSignInScreen() deletes them.
void quor_1001_107_login_check_SM::GoToSignInOrSignUp(bool isSignUp)
{
    Play_SE(SE::Yes);
    PlayerPref_Manager::SetBool("DispLoginCheck", true);
    PlayerPref_Manager::SetBool("FirstSignInMode", true);
    if (isSignUp)
        PlayerPref_Manager::SetBool("SignUpMode", true);
    PlayerPref_Manager::Save();
    GoToScene(SCENE_ID_SIGNIN);
}

void quor_1001_107_login_check_SM::OnClickNotSigninButton()
{
    Play_SE(SE::Yes);
    // Going on without an account also completes this screen, so a later start leads to the
    // sign-in instead of asking here again.
    PlayerPref_Manager::SetBool("DispLoginCheck", true);
    PlayerPref_Manager::Save();
    GoToHomeOrGuidanceScene();
}

void quor_1002_boot_uCheck_SceneManager::start()
{
    // The delay and the target are scene fields, so a scene can replace the defaults of three
    // seconds and home.
    run([this]() -> Task<> {
        co_await seconds(secondsBeforeNextScreen);
        GoToScene(nextSceneIndex);
    });
}

#include "moc_first_run_screens.cpp"
