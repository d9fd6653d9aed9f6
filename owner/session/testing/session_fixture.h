#pragma once

#include "core/prefs/player_pref_manager.h"
#include "core/region/user_region.h"
#include "core/state/global_params.h"
#include "owner/signin/sign_in.h"
#include "standin/testing/cloud_fixture.h"
#include "ui/testing/language.h"

// An app in English with a cloud behind it, and the ways to put an owner's past on the phone.
class SessionTest : public CloudTest {
public:
    using Prefs = PlayerPref_Manager;

    SessionTest() { speakEnglish(); }

    static void passFirstRun()
    {
        Prefs::SetEnum("UserRegion", UserRegion::JP);
        for (const char *key : {"TermsOfUse_Agree", "DispAppInstrScene", "DispLoginCheck"})
            Prefs::SetBool(key, true);
        Prefs::Save();
    }

    // The phone of an owner who has signed in before: the next start does so silently.
    void rememberOwner()
    {
        passFirstRun();
        Prefs::SetString("SIGNIN", cloud.tokens().credentials(Cloud::ownerId)["refresh_token"].toString());
        Prefs::SetString("SIGNIN_SSID", "session-0");
        Prefs::Save();
    }

    // As after the boot logo, with the robots and their states loaded. The cloud forgets these requests.
    void signInOwner()
    {
        rememberOwner();
        await(RiRode::SignIn::CheckRefreshToken());
        await(world().add<RiRode::SignIn>(tasks().object())->SignInCoroutine({}));
        cloud.forgetRequests();
    }

    // Waits for a popup with that text, and closes it with OK.
    [[nodiscard]] bool confirm(eStringID message, double limitSeconds = 90)
    {
        const QString words = textOf(message);
        if (!runUntil([&] { return isOnScreen(words) && yesButton(); }, limitSeconds))
            return false;
        advance(0.4);
        tapAt(centreOf(yesButton()));
        return true;
    }

private:
    // That of the open popup: every scene holds closed ones too.
    static QQuickItem *yesButton()
    {
        for (QQuickItem *item : SceneTree::all<QQuickItem>(world().root())) {
            if (item->objectName() == "YesButton" && item->isVisible())
                return item;
        }
        return nullptr;
    }
};

// Begins with the owner Hana signed in and her robots loaded. Mochi, who is set up, is selected.
class OwnerTest : public SessionTest {
public:
    OwnerTest() { signInOwner(); }
};
