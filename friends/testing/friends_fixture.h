/*
 * Drives the friends screen in tests as its owner would: the constructor prepares the cloud data,
 * the neighbouring screens and the sign-in, open() loads the scene, and the helpers tap or go back
 * and then wait for calm. A test calls open() before anything that uses screen(). Checks read the
 * rows that are shown or the requests that the fake cloud recorded.
 */
#pragma once

#include "friends/dance/dance_popups.h"
#include "friends/screen/friends_screen.h"
#include "owner/session/testing/session_fixture.h"
#include "ui/loading/loading_icon.h"
#include "ui/screen/input_block.h"
#include "ui/testing/empty_screens.h"

// Mochi's friends screen. She has three friends, and 120 once a test has loaded the "neighbourhood".
class FriendsTest : public SessionTest {
public:
    using Object = QJsonObject;
    using enum eStringID;

    FriendsTest()
    {
        cloud.load({"friends", "shop"});
        emptyScreens(*this, {Screens::RobotPage, Screens::RobotLink, Screens::Tricks});
        signInOwner();
        FriendDanceTutorialPopupController::SaveFriendDanceTutorialFlag(Cloud::robotId, true);
    }

    // Dereferences what it finds, so the scene must be loaded.
    static FriendsScreen &screen() { return *world().findByType<FriendsScreen>(); }

    void open()
    {
        load("1072_friend");
        object("quor_1072_friend_SM");
        // A failed ASSERT leaves open() but not the test that called it.
        ASSERT_TRUE(runUntil([] { return *screen().isReady; }));
        rest();
    }

    // Until nothing moves or loads any more.
    void rest()
    {
        // Seven frames in a row must accept input. A blocked frame sets the count back to 0, so a
        // short gap between two loads doesn't end the wait.
        int calmFrames = 0;
        EXPECT_TRUE(runUntil([&] {
            calmFrames = UIDisabledManager::Instance().swallowsInput() ? 0 : calmFrames + 1;
            return calmFrames > 6;
        }));
    }

    void choose(const QString &path)
    {
        tap(path);
        rest();
    }
    void chooseText(const QString &text)
    {
        tapText(text);
        rest();
    }
    void back()
    {
        pressBack();
        rest();
    }
    void dismiss(eStringID message)
    {
        EXPECT_TRUE(confirm(message)) << textOf(message);
        rest();
    }

    void look(const QString &name) { shot("friends_" + name + '_' + quor00_TextManager::GetSystemLanguageToSimple()); }

    static QStringList namesIn(const FriendListManager &list)
    {
        QStringList names;
        // A row without a name gives its total instead, so the result includes total rows.
        for (int index = 0; index < list.rows.count(); ++index)
            names.append(list.rows.at(index).value("name", list.rows.at(index).value("total")).toString());
        return names;
    }
    static QStringList shownFriends() { return namesIn(*screen().lists->normal->list); }

    // The operation must have been sent at least once, as last() needs an element.
    QJsonValue lastSent(const QString &operation) { return cloud.requests(operation).last().json["variables"]; }

    // As the service does when it refuses, in an answer with status 200.
    void refuse(const QString &operation, const QString &errorCode, int times = 1)
    {
        // The refusal sits in the body under the operation's own name, so the code under test has
        // to read it there rather than from the status.
        const Object response{{"result", "FAILURE"}, {"errorCode", errorCode}};
        cloud.switches.answer(operation, Object{{"data", Object{{operation, Object{{"response", response}}}}}}, times);
    }
};
