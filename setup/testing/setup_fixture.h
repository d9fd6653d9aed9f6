/*
 * Plays a user at the setup screens: it opens a scene in the test world, looks for words and
 * buttons, and taps or types. Nearly everything rests on waitFor, which lets time run on in coarse
 * frames until a condition holds. choose and enter also call holdStill, so that no input falls
 * into a fade or a moment when the UI is blocked. The waiting functions return a bool that the
 * caller has to check.
 */
#pragma once

#include "engine3d/effects/snapshot.h"
#include "owner/session/testing/session_fixture.h"
#include "ui/navigation/transition_manager.h"
#include "ui/screen/input_block.h"
#include "ui/testing/empty_screens.h"

// A signed-in owner on an empty screen, who takes her time: she acts only on what she sees, once it holds still.
class SetupTest : public SessionTest {
public:
    using enum eStringID;
    static constexpr double coarseFrame = 0.1;

    SetupTest() { emptyScreens(*this, {Screens::Home, Screens::RobotSettings}); }

    void open(int screen)
    {
        // A test that has signed in beforehand, to prepare the app's state, isn't signed in again.
        if (!GlobalParams::IsSignIn())
            signInOwner();
        loadQml("import Mivo.Ui; AppScene {}");
        Util::Utility::GoToScene(screen);
        // Ids of five or more digits lose their last three here: 12345 would have to arrive at 12.
        EXPECT_TRUE(arrivesAt(screen > 9999 ? screen / 1000 : screen));
    }

    [[nodiscard]] bool waitFor(const std::function<bool()> &condition, double limitSeconds = 90)
    {
        // Looking through the whole scene costs more than a frame.
        constexpr int framesBetweenLooks = 4;
        // The condition is asked before the first step and then every 0.4 s. With a limit of 1 the
        // looks fall at 0, 0.4, 0.8 and 1.2, the last one already past the limit.
        for (double waited = 0; !condition(); waited += framesBetweenLooks * coarseFrame) {
            if (waited > limitSeconds)
                return false;
            step(framesBetweenLooks, coarseFrame);
        }
        return true;
    }
    [[nodiscard]] bool arrivesAt(int screen)
    {
        return waitFor([=] { return world().sceneName() == SceneRoute::of(screen)->scene; });
    }
    [[nodiscard]] bool sees(const QString &words, double limitSeconds = 90)
    {
        return waitFor([&] { return isOnScreen(words); }, limitSeconds);
    }
    [[nodiscard]] bool sees(eStringID text, double limitSeconds = 90) { return sees(textOf(text), limitSeconds); }

    void holdStill()
    {
        int calmLooks = 0;
        EXPECT_TRUE(waitFor([&] {
            const bool isBusy = UIDisabledManager::Enable() || item("FadePlane")->isVisible();
            // Two calm looks in a row are needed; a busy one in between sets the count back to
            // zero.
            return (calmLooks = isBusy ? 0 : calmLooks + 1) > 1;
        }));
    }
    // Taps the uppermost button or row with that caption.
    void choose(const QString &caption)
    {
        ASSERT_TRUE(waitFor([&] { return button(caption); })) << caption;
        holdStill();
        // Looked up anew, since the button may have gone or been disabled while the scene came to
        // rest. A failed assertion leaves choose, but not the test that called it.
        ASSERT_TRUE(button(caption)) << caption;
        tapAt(centreOf(button(caption)));
    }
    void choose(eStringID caption) { choose(textOf(caption)); }
    bool canChoose(eStringID caption) { return button(textOf(caption)); }
    void enter(const QString &text)
    {
        holdStill();
        // With the old text selected, typing replaces it.
        press(Qt::Key_A, Qt::ControlModifier);
        type(text);
        press(Qt::Key_Return);
    }
    void look(const QString &name)
    {
        advance(1.2, coarseFrame);
        shot(name + '_' + quor00_TextManager::GetSystemLanguageToSimple());
    }

    // From the page with the phrase to the Next under the code.
    void showCodeTo(const QString &cdid)
    {
        ASSERT_TRUE(sees(QUOR_STR_GUD_WIFI_WPS_2_QR_READ_01));
        look("wifi_phrase");
        choose(QUOR_STR_BTN_GENERAL_NEXT);
        look("wifi_announcement");
        choose(QUOR_STR_BTN_WIFI_WPS_2_QR_CODE);
        look("wifi_code");
        EXPECT_TRUE(cloud.robot(cdid).see(await(Snapshot::take({item("QrCode")}))));
        advance(4, coarseFrame);
        choose(QUOR_STR_BTN_GENERAL_NEXT);
    }

    // The attributes of those device messages whose path ends so.
    QStringList messages(const QString &ending)
    {
        QStringList attributes;
        for (const auto &request : cloud.requests("POST /message")) {
            if (request.json["msg"].toString().endsWith(ending))
                attributes.append(request.json["attr"].toString());
        }
        return attributes;
    }

private:
    static QQuickItem *button(const QString &caption)
    {
        QQuickItem *found = nullptr;
        // The search runs to the end, so the last match wins. Hidden and disabled buttons don't
        // count, which makes canChoose false for a disabled one too.
        for (QQuickItem *item : SceneTree::all<QQuickItem>(world().root())) {
            if (item->isVisible() && item->isEnabled() && item->inherits("QQuickAbstractButton")
                && item->property("text") == caption)
                found = item;
        }
        return found;
    }
};
