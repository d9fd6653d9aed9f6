#pragma once

#include "engine/scene/component.h"
#include "ui/navigation/screens.h"

// The row of screens before the first sign-in. Each notes in the settings that it is done, and the boot logo sends the
// owner to the first one that isn't.
namespace FirstRun {

constexpr int SCENE_ID_USER_REGION = Screens::FirstRegion;
constexpr int SCENE_ID_AGREE_FIRST = Screens::FirstAgreement;
constexpr int SCENE_ID_AGREE_UPDATE = Screens::UpdatedAgreement;
constexpr int SCENE_ID_APP_INST = Screens::AppInstructions;
constexpr int SCENE_ID_LOGIN_CHECK = Screens::LoginCheck;
constexpr int SCENE_ID_SIGNIN = Screens::SignIn;

int screenAfterAgreement();
// Drops the sign-in screen's back-key entry, and what the login check left for that screen.
void forgetSignInScreen();

} // namespace FirstRun

class quor_1001_117_user_region_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1001117UserRegionSM)
    VIEW_STATE(bool, isJpSelected, false)
    VIEW_STATE(bool, isUsSelected, false)

public:
    Q_INVOKABLE void OnClick_Jp() { SetRegion(false); }
    Q_INVOKABLE void OnClick_Us() { SetRegion(true); }
    Q_INVOKABLE void OnClick_Next();

private:
    void SetRegion(bool isUs);
};

// The version that the owner accepts is kept until a sign-in can tell the server of it.
class AgreementScreen : public Component {
    Q_OBJECT
    QML_ANONYMOUS

public:
    Q_INVOKABLE virtual void OnClickAgree();

protected:
    void update() override;
    virtual void goOn() = 0;

private:
    Task<> AgreeCoroutine();

    TaskHandle m_agreeing;
};

// The terms of use.
class quor_1001_104_user_agreement_SM : public AgreementScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1001104UserAgreementSM)

public:
    void OnClickAgree() override;

private:
    void goOn() override;
};

// A later version of them.
class quor_1001_116_user_agreement_check_SM : public AgreementScreen {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1001116UserAgreementCheckSM)

    void goOn() override;
};

class quor_1001_105_app_instr_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1001105AppInstrSM)
    VIEW_STATE(int, dispPageNo, 0)

public:
    Q_INVOKABLE void OnClickNextPage();
    Q_INVOKABLE void OnClickBackPage();
    Q_INVOKABLE void OnClickNextSceneButton();

private:
    void turnTo(int page);
};

// Sign in, sign up, or go on without an account.
class quor_1001_107_login_check_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1001107LoginCheckSM)
    VIEW_STATE(bool, isRegionUs, false)

public:
    Q_INVOKABLE void OnClickGoToSigninButton() { GoToSignInOrSignUp(false); }
    Q_INVOKABLE void OnClickGoToSignupButton() { GoToSignInOrSignUp(true); }
    Q_INVOKABLE void OnClickNotSigninButton();

protected:
    void awake() override;

private:
    static void GoToSignInOrSignUp(bool isSignUp);
};

// A pause on the way home. It sends no request.
class quor_1002_boot_uCheck_SceneManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1002BootUCheckSceneManager)
    SCENE_FIELD(double, secondsBeforeNextScreen, 3)
    SCENE_FIELD(int, nextSceneIndex, Screens::Home)

protected:
    void start() override;
};
