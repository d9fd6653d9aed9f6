/*
 * Drives the whole app through tables of actions, each a screen, the taps on it and the request
 * that they lead to. For each action `expectWords` brings about several kinds of failure in turn,
 * lets `tells` make the taps and wait for words of a failure, and then checks that these words
 * blame the right thing and come only once. `expectNoFailureAfterABreak` uses the same path the
 * other way round: one dropped connection must not be told at all. What counts as words of a
 * failure is taken from the app's own table of texts. The tests below mostly prepare the cloud's
 * data and hand over their tables.
 */
#include "app/testing/whole_app_fixture.h"
#include "engine/phone/picture_picker.h"
#include "engine/qr/qr_code.h"
#include "engine/support/resources.h"
#include "engine/testing/fake_camera.h"
#include "owner/links/deep_link_manager.h"
#include "owner/session/session_helpers.h"
#include "standin/services/cloud_pictures.h"
#include "standin/services/friendships.h"
#include "ui/navigation/scene_table.h"
#include "ui/navigation/transition_manager.h"
#include "ui/testing/empty_screens.h"

namespace {

// Whatever the owner taps: when the request behind it fails for good, she reads why, or is offered another try.
class FailingRequests : public WholeAppTest {
public:
    // A screen and what she taps there, or enters after a '='. The last tap sends the request, which is named as for
    // `cloud.switches`; without taps, the screen itself sends it as it opens.
    struct Action {
        // An id of Screens::Id, kept as an int because GoToScene and the comparisons take it so.
        int screen;
        // Made in order and told apart by position, so the same control may come twice, as in
        // "Next", "Girl", "Next".
        QStringList taps;
        // Its form matters as well: `canBeNotFound` takes a name with a space for a method and a
        // path, and one without for GraphQL.
        QString request;
    };

    // Runs anew for each test, so every table starts signed in, with the data sets loaded and the
    // flags of the one-time messages set. A test that needs other data changes it afterwards,
    // before its first action.
    FailingRequests()
    {
        cloud.load(Cloud::allDataSets());
        emptyScreens(*this, {Screens::Home});
        signInOwner();
        for (const char *greeting : {"SecurityMapMessageOnce", "EmergencyMessageOnce", "FeedHelpOnce", "ZukanHelpOnce",
                                     "FeedTutorialOnce", "FeedPresentTutorialTextOnce"})
            Prefs::SetBool(greeting, true);
        // The camera has a friend's code in view from the start, which the "ScanRow" actions need
        // in order to get any further than scanning.
        shared<FakeCamera>().sees = QrCode::write(standin::friendCodeOf(cloud.data("neighbours/friend-4")));
    }

    // Runs each action under each failure that makes sense for it. "PUT /settings" gets 502, 500,
    // 404 and no network, but not the unreadable answer, as nobody reads its body. "GET /eula"
    // gets all but the 404. A failed expectation doesn't end the table, so one run shows every
    // action that breaks a rule.
    void expectWords(const QList<Action> &actions)
    {
        // The order matters: the unreadable answer has to stay last, because the loop below knows
        // it by its place. Losing the network ignores the request and strikes all of them.
        const std::pair<const char *, std::function<void(const QString &)>> failures[] = {
            {"502", [this](const QString &request) { cloud.switches.fail(request, 502); }},
            {"500", [this](const QString &request) { cloud.switches.fail(request, 500); }},
            {"404", [this](const QString &request) { cloud.switches.fail(request, 404); }},
            {"no network", [this](const QString &) { fakePhone.state.network = Phone::Network::None; }},
            {"an unreadable 200", [this](const QString &request) { cloud.switches.answer(request, hotelPortal); }},
        };
        for (const Action &action : actions) {
            // Once for each action and not for each failure. The later failures go on from the
            // screen that the earlier one has left, which also shows that the owner can try again
            // there.
            loadQml("import Mivo.Ui; AppScene {}");
            for (const auto &[failure, begin] : failures) {
                const bool isNotFound = failure == std::string_view("404");
                // A 404 asks only `canBeNotFound`, and the last failure only `hasNothingToRead`;
                // the others always run. The names are compared as pointers, which works because
                // both come from the same array.
                if (isNotFound ? !canBeNotFound(action)
                               : failure == std::end(failures)[-1].first && hasNothingToRead(action.request))
                    continue;
                const QString name = action.taps.join(" > ") + " on " + enumName(Screens::Id(action.screen));
                SCOPED_TRACE(qPrintable(name + " with " + failure));
                try {
                    // The request is bound now, but the failure begins only when `tells` calls it,
                    // just before the last tap or before the screen opens.
                    EXPECT_TRUE(tells(action, std::bind(begin, action.request))) << wordsInFront().join(" | ");
                    // A 404 must be told too, but its words may say something more particular than
                    // that the server or the network has failed.
                    EXPECT_TRUE(isNotFound || readsTheTruth()) << wordsInFront().join(" | ");
                } catch (const std::exception &lost) {
                    // A control that never came ends this one run. The clean-up below still
                    // happens, so the next failure starts with a working cloud and network.
                    ADD_FAILURE() << lost.what();
                }
                // The order counts: `tellsAgain` closes the first notice, and only then does
                // `readsTheTruth` look at what is left in front.
                EXPECT_TRUE(!tellsAgain() && readsTheTruth()) << wordsInFront().join(" | ");
                // Both must be undone before the next failure, whose taps up to the last one need
                // to succeed.
                cloud.switches.clear();
                fakePhone.state.network = Phone::Network::Wifi;
            }
        }
    }

    // What may come twice is sent again.
    void expectNoFailureAfterABreak(const QList<Action> &actions)
    {
        // Unlike in `expectWords`, nothing is caught here, so an action that gets lost ends the
        // whole test.
        for (const Action &action : actions) {
            SCOPED_TRACE(qPrintable(action.taps.join(" > ") + " on " + enumName(Screens::Id(action.screen))));
            loadQml("import Mivo.Ui; AppScene {}");
            // A drop that the action before has not used up would otherwise hit this one as well.
            cloud.switches.clear();
            // Only one request is dropped, so its repeat gets through. Success means that `tells`
            // waits in vain, and each action therefore takes its whole patience.
            EXPECT_FALSE(tells(action, [&] { cloud.switches.drop(action.request, 1); })) << wordsInFront().join(" | ");
        }
    }

    // Makes the taps, lets the failure begin right before the one that sends the request, and
    // returns whether the owner reads of a failure in time. It goes on from the screen in front if
    // one of the taps can still be made there, and opens the screen anew otherwise. An action
    // without taps has nothing to go on from, so its screen is opened each time, with the failure
    // already begun.
    bool tells(const Action &action, const std::function<void()> &beginFailure)
    {
        // At 0.5 a step this makes 180 looks, which leaves room for requests that are repeated
        // before the app gives up.
        constexpr double patience = 90;
        qsizetype next = firstTapLeft(action);
        // Only a screen that is opened anew starts from the first tap. With "Name", "=Mocha",
        // "Apply" and "Apply" still there, `next` is 2 and that single tap is made again.
        if (next < 0) {
            next = 0;
            loadQml("import Mivo.Ui; AppScene {}");
            if (action.taps.isEmpty())
                beginFailure();
            // These two screens are otherwise reached through a link, so what the link would have
            // named must be set before they open.
            if (action.screen == Screens::SharedTrick) {
                DeepLinkManager::Instance().SharedBehaviorCdid = "neighbour-1";
                DeepLinkManager::Instance().SharedBehaviorCmid = "peekaboo";
            }
            if (action.screen == Screens::PictureBook)
                DeepLinkManager::Instance().BookId = "moon";
            Util::Utility::GoToScene(action.screen);
        }
        // Not entered without taps: `next` and the size are both 0, and the failure has begun
        // above.
        for (; next < action.taps.size(); ++next) {
            const QString &tap = action.taps[next];
            const bool isText = tap.startsWith('=');
            // Text is no control to wait for. It goes to the field that the tap before it has
            // opened.
            if (!isText)
                goOnUntil(tap);
            awaitRest();
            // Words left over from an earlier failure, or a fault on the way, would otherwise pass
            // for the failure that is yet to begin.
            EXPECT_FALSE(readsOfAFailure());
            // By position, so that in "GoOn", "GoOn", "GoOn" the first two still reach a working
            // cloud.
            if (next == action.taps.size() - 1)
                beginFailure();
            isText ? enter(tap.sliced(1)) : choose(tap);
        }
        // It waits before it looks, as the words come only after the request has failed. Time is
        // spent in small steps so that a question about a download can be answered meanwhile.
        for (double waited = 0; waited < patience; waited += 0.5) {
            wait(0.5);
            if (readsOfAFailure())
                return true;
            // The request may be sent only after she has agreed to the download, so without this
            // tap the failure might never show.
            if (canChoose("Download"))
                choose("Download");
        }
        return false;
    }

private:
    // She agrees to downloads, and closes what is told on the way.
    void goOnUntil(const QString &control)
    {
        // At most 60 looks, 0.5 apart. The loop ends at once when the control is there, and
        // running out is left to `awaitControl` below.
        for (int looks = 0; looks < 60 && !canChoose(control); ++looks) {
            awaitRest();
            for (const char *answer : {"Download", "OK"}) {
                // The control is looked for again before each answer, since the first answer may
                // have brought it up. If the control is itself "OK", as on the picture book, it is
                // never tapped here but left to `tells`.
                if (canChoose(answer) && !canChoose(control))
                    choose(answer);
            }
            wait(0.5);
        }
        awaitControl(control);
    }

    // Closes what tells of the failure. Another popup about it would be one too many, unless it asks for a decision or
    // belongs to the screen to which this one leads back.
    bool tellsAgain()
    {
        awaitRest();
        // Without this button there is nothing to close, so nothing can come twice.
        if (!canChoose("YesButton"))
            return false;
        // Must be read before the tap, which may lead to another scene.
        const QString failed = world().sceneName();
        choose("YesButton");
        awaitRest();
        // A second popup counts only if it can merely be confirmed and the scene is the same. One
        // that has a "NoButton" asks for a decision and is left standing.
        const bool isNotice = canChoose("YesButton") && !canChoose("NoButton") && world().sceneName() == failed;
        // Three ways lead out: no further notice gives false, a notice about a failure gives true,
        // and a notice about something else goes on to be closed.
        if (!isNotice || readsOfAFailure())
            return isNotice;
        choose("YesButton"); // What has come of it, such as a patrol that is off now.
        return false;
    }

    // After a failure the screen mostly stands as before, and she needn't begin anew. -1 when it doesn't.
    qsizetype firstTapLeft(const Action &action)
    {
        if (action.screen == Screens::FirstSetupWifiConnected)
            return -1; // It has led on to the next page, which has the same button.
        // Searched from the end, so that as few taps as possible are repeated. It arrives at -1 by
        // itself when there are no taps or none of them can be made.
        qsizetype tap = action.taps.size() - 1;
        while (tap >= 0 && !canChoose(action.taps[tap]))
            --tap;
        return tap;
    }

    // A read may find nothing yet, GraphQL has one address for all, and a new robot that isn't there is asked for.
    static bool canBeNotFound(const Action &action)
    {
        // With "PUT /desired" on the volume screen this is true, while "listPeople" has no space
        // and "GET /eula" is a read. On FirstSetup a "POST /message" is left out too, which leaves
        // it 502, 500 and no network.
        return action.request.contains(' ') && !action.request.startsWith("GET ")
               && action.screen != Screens::FirstSetup;
    }

    // Their status alone tells of success.
    static bool hasNothingToRead(const QString &request)
    {
        // Compared as whole strings: "DELETE /photos" is here, but "PATCH /photos" is not and so
        // gets the unreadable answer as well. A new request belongs here only if the app takes its
        // success from the status without reading the body.
        return QStringList{"POST /message",        "PUT /desired",        "PUT /settings",
                           "PUT /settings/patrol", "DELETE /photos",      "DELETE /desiredContents",
                           "PUT /chargeSettings",  "POST /feedback",      "DELETE /publicShare",
                           "DELETE /relation",     "POST /eulaAgreement", "DELETE /profile_photos"}
            .contains(request);
    }

    // One failing text among all that is in front is enough.
    static bool readsOfAFailure() { return std::ranges::any_of(wordsInFront(), isAboutAFailure); }

    // The server or the phone's network has failed. Her robot has no part in that, and nothing else has happened.
    static bool readsTheTruth()
    {
        using enum eStringID;
        // A failure text that is missing here makes `expectWords` fail wherever it shows, except
        // for the first words after a 404.
        constexpr eStringID truths[] = {
            QUOR_STR_ERR_GENERAL_CLOUD_ERR,      QUOR_STR_ERR_GENERAL_CONNECT_ERR,
            QUOR_STR_ERR_GENERAL_PHONE_NW_ERR,   QUOR_STR_ERR_GENERAL_SYSTEM_ERR,
            QUOR_STR_ERR_GENERAL_UNKNOWN_ERR,    QUOR_STR_ERR_GENERAL_EDIT,
            QUOR_STR_ERR_STREAMING_CONNECT_FAIL, QUOR_STR_ERR_STARTUP_FAIL_APPLY_CONF,
            QUOR_STR_ERR_ACT_DETAIL_INSTALL,     QUOR_STR_ERR_PHOTE_DEL_CONNECT_ERR,
            QUOR_STR_ERR_FOOD_CONNECT_ERR,       QUOR_STR_ERR_FOOD_EASY_CONF_LOG,
            QUOR_STR_ERR_FOOD_BOOK_NO_IMAGE,     QUOR_STR_ERR_SHOP_EXCEPT_CODE200,
            QUOR_STR_ERR_PROFILE_NO_IMAGE,
        };
        // Words that aren't about a failure pass, and so does an empty screen. It therefore proves
        // something only together with `tells`, which has seen that there are such words.
        return std::ranges::all_of(wordsInFront(), [&](const QString &words) {
            return !isAboutAFailure(words) || std::ranges::any_of(truths, [&](eStringID id) {
                // The whole text has to be there, with its white space drawn together, though
                // other words may stand around it.
                return words.contains(textOf(id).simplified());
            });
        });
    }

    // True when every piece of at least one failure text is found in the words. The pieces may be
    // in any order, and what stands between them, such as a filled-in value, doesn't matter.
    static bool isAboutAFailure(const QString &words)
    {
        // Built at the first call and kept, because `tells` asks again at every look.
        static const QList<QStringList> failures = textsOfFailures();
        return std::ranges::any_of(failures, [&](const QStringList &pieces) {
            return std::ranges::all_of(pieces, [&](const QString &piece) { return words.contains(piece); });
        });
    }

    // The table of texts names them so, but for a few that tell of something else. Each comes in the pieces
    // between its values.
    static QList<QStringList> textsOfFailures()
    {
        // A value is a name in capitals and underscores between square brackets, so a text like
        // "No [FOOD_NAME] left" becomes "No " and " left". Of the exceptions, the first two count
        // anywhere in a name and the last two only at its end.
        static const QRegularExpression value(R"(\[[A-Z_]+\])"), others("FINISH|POWER_CHK|SHOP_PURCHASE$|FEED_EAT$");
        QList<QStringList> texts;
        // Only the English column is read, so the app has to show English for any failure to be
        // recognised.
        for (int id = 0; id < TextRows::count; ++id) {
            const QString name = TextRows::names[id];
            // An empty piece, as before a value that opens a text, is contained in all words and
            // so decides nothing.
            if (name.startsWith("QUOR_STR_ERR_") && !name.contains(others))
                texts.append(QString::fromUtf16(TextRows::english[id]).simplified().split(value));
        }
        return texts;
    }

    // Its status is 200 like a success, as when a hotspot answers in place of the server. Only
    // reading the body shows that something is wrong.
    const Response hotelPortal{"<html>Welcome to the hotel</html>", "text/html", 200};
};

// Here no request fails at all: the data is taken away, and the screens must take its absence for
// an empty list and not for a failure.
TEST_F(FailingRequests, AServerThatSaysNoneHasNotFailed)
{
    const standin::Data mochi = cloud.robot().data();
    for (const char *place : {"friends", "photos", "meals", "encounters", "nearby", "messages", "patrol/missions",
                              "patrol/people", "patrol/diary"})
        mochi.at(place).remove();
    for (const char *place : {"items", "uses", "stamps", "presents", "patrolSetting"})
        cloud.data("owner")[place].remove();
    // Makes the cloud leave empty values out of its answers, which is a harder case for a reader
    // than an empty list.
    cloud.switches.leavesOutEmpties = true;

    const Action visits[] = {
        {Screens::Friends, {"Settings"}, {}},
        {Screens::Feeding, {"BelongingsButton"}, {}},
        {Screens::Feeding, {"PresentButton"}, {}},
        {Screens::FoodCollection, {}, {}},
        {Screens::Patrol, {"ToSettings"}, {}},
        {Screens::PhotoList, {}, {}},
        {Screens::Tricks, {}, {}},
        {Screens::RobotPage, {}, {}},
    };
    for (const Action &visit : visits) {
        SCOPED_TRACE(qPrintable(visit.taps.join(" > ") + " on " + enumName(Screens::Id(visit.screen))));
        try {
            // Nothing is begun, so `tells` must run through its whole patience and return false
            // for each visit.
            EXPECT_FALSE(tells(visit, [] {})) << wordsInFront().join(" | ");
            shot(QString("nothing_yet_%1").arg(visit.screen));
        } catch (const std::exception &lost) {
            ADD_FAILURE() << lost.what();
        }
        // The next visit must open its own screen. Feeding comes twice in a row, and
        // `firstTapLeft` might otherwise find "PresentButton" on the screen that the first visit
        // has left.
        loadQml("import Mivo.Ui; AppScene {}");
    }
}

// Rows with the same taps but different requests are no repetition: "Forget the map" sends more
// than one request, and each of them has to fail once while the other succeeds.
TEST_F(FailingRequests, OfTheSettingsAreTold)
{
    expectWords({
        {Screens::RobotPage, {}, "GET /systemStatus"},
        {Screens::Volume, {}, "GET /systemSetting"},
        {Screens::Volume, {"Volume"}, "PUT /desired"},
        {Screens::PhotoSetting, {"Shutter sound", "Apply"}, "PUT /desired"},
        {Screens::BiteStrength, {}, "GET /systemSetting"},
        {Screens::BiteStrength, {"Switch", "Apply"}, "PUT /desired"},
        {Screens::AutoWakeUp, {"Switch", "Apply"}, "PUT /desired"},
        {Screens::AutoWakeUpOnce, {"mivo gets up by itself"}, "PUT /desired"},
        {Screens::RobotName, {}, "GET /systemSetting"},
        {Screens::RobotName, {"Name", "=Mocha", "Apply"}, "PUT /desired"},
        {Screens::QuietMode, {}, "GET /shadow"},
        {Screens::QuietMode, {"Switch", "Apply"}, "/set_mode"},
        {Screens::RobotLink, {}, "robotLinkageSetting"},
        {Screens::RobotLink, {"Switch", "Apply"}, "updateRobotLinkageSetting"},
        {Screens::BioInfoBackup, {}, "GET /backupBioInfo"},
        {Screens::BioInfoBackup, {"Do not back up", "Apply", "Turn off"}, "PUT /backupBioInfo"},
        {Screens::MapReset, {"Forget the map", "Forget"}, "getCurrentMap"},
        {Screens::MapReset, {"Forget the map", "Forget"}, "POST /message"},
        {Screens::EquipmentInfo, {}, "GET /systemStatus"},
        {Screens::WifiStatus, {"Grandma's", "Remove this network", "Remove"}, "POST /message"},
        {Screens::WifiStatus, {"Grandma's", "Remove this network", "Remove"}, "GET /ssidScanResult"},
        {Screens::WifiStatus, {"Other networks", "Connect with the WPS button"}, "POST /message"},
        {Screens::SystemUpdate, {"Check and update"}, "POST /message"},
        {Screens::BodyCondition, {}, "GET /healthAlerts"},
        {Screens::OwnerProfile, {"UserNameRow", "=Hanako", "OkButton"}, "PUT /settings"},
        {Screens::OwnerProfile, {"Delete account", "Continue"}, "GET /users/owner-1/robots"},
        {Screens::AddRobot, {"Product key", "=MIVO-0000-0004", "Add"}, "registerUserRobot"},
    });
}

// Holds only requests that do no harm when the cloud gets them twice. A request that buys or gives
// something doesn't belong in this table.
TEST_F(FailingRequests, ABrokenConnectionIsNoneWhereTheRequestMayComeTwice)
{
    cloud.load({"seasons"});
    // The trick has to be public beforehand for its rows about sharing and liking.
    cloud.robot().data("permissions/take-a-bow/public_share/permit").set(true);
    // Nothing between the rows resets the cloud's data. The like is sent by one row and taken back
    // by the next with the same taps, so these two have to stay in this order.
    expectNoFailureAfterABreak({
        {Screens::OwnerProfile, {"UserNameRow", "=Hanako", "OkButton"}, "PUT /settings"},
        {Screens::WifiStatus, {"Upstairs", "Password", "=tennis-ball", "Connect"}, "POST /message"},
        {Screens::WifiStatus, {"Grandma's", "Remove this network", "Remove"}, "POST /message"},
        {Screens::WifiStatus, {"Other networks", "Connect with the WPS button"}, "POST /message"},
        {Screens::SystemUpdate, {"Check and update", "Update now", "Update"}, "POST /message"},
        {Screens::Feeding, {"SettingsButton", "VoiceRow", "voice", "Apply"}, "PUT /chargeSettings"},
        {Screens::Tricks, {"Trained", "Take a bow", "LikeButton"}, "POST /feedback"},
        {Screens::Tricks, {"Trained", "Take a bow", "LikeButton"}, "DELETE /feedback"},
        {Screens::SharedTrick, {"Teach mivo"}, "PUT /permission"},
        {Screens::PhotoList,
         {"Photo0", "ICSendButton", "Take part", "Agree and take part", "YesButton"},
         "PATCH /photos"},
        {Screens::Patrol, {"ToSettings", "NotificationRow", "NotificationSwitch", "Apply"}, "PUT /settings/patrol"},
        {Screens::Patrol, {"ToSettings", "PlaceRow", "Edit"}, "POST /message"},
        {Screens::HomeMap, {"MenuButton", "Explore"}, "POST /message"},
        {Screens::HomeMap, {"MenuButton", "EditPeppers", "MainButton"}, "POST /message"},
    });
}

TEST_F(FailingRequests, OfTheWayInAreTold)
{
    expectWords({
        {Screens::FirstAgreement, {"AgreeButton"}, "GET /eula"},
        {Screens::UpdatedAgreement, {"AgreeButton"}, "GET /eula"},
        {Screens::FirstOwnerSettings, {"UserNameRow", "=Hana", "LaterSetButton", "OkButton"}, "PUT /settings"},
    });
    // The first table needs the owner signed in and the sign-in screen needs her signed out, so
    // this has to stand between the two.
    Util::Utility::SignOut(true);
    expectWords({
        {Screens::SignIn, {}, "POST /signin_session"},
    });
}

TEST_F(FailingRequests, OfTheRobotsSetUpAreTold)
{
    // The password row shows how the taps work: "Password" opens the field, "tennis-ball" is
    // entered without its '=', and the failure begins just before "Connect".
    expectWords({
        {Screens::FactoryReset, {"ResetButton", "YesButton"}, "GET /initialize"},
        {Screens::FactoryReset, {"ResetButton", "YesButton"}, "POST /message"},
        {Screens::RobotLanguage, {"Japanese", "Next", "YesButton"}, "PUT /desired"},
        {Screens::SystemUpdate, {}, "GET /systemSetting"},
        {Screens::SystemUpdate, {}, "GET /systemStatus"},
        {Screens::SystemUpdate, {"Automatically", "Apply"}, "PUT /desired"},
        {Screens::SystemUpdate, {"Check and update", "Update now", "Update"}, "POST /message"},
        {Screens::TimeZone, {}, "GET /systemSetting"},
        {Screens::WifiStatus, {}, "GET /ssidScanResult"},
        {Screens::WifiStatus, {"Corner Cafe", "YesButton"}, "POST /message"},
        {Screens::WifiStatus, {"Other networks", "Connect with a WPS PIN", "Next"}, "POST /message"},
        {Screens::WifiStatus, {"Upstairs", "Password", "=tennis-ball", "Connect"}, "POST /message"},
        {Screens::FirstSetup, {"Start set-up"}, "POST /message"},
    });
}

TEST_F(FailingRequests, OfTheFirstSetUpAreTold)
{
    // Both say that a new robot is being added, and must be set before the first of these screens
    // opens.
    app().initial_state_cdid = Cloud::newRobotId;
    app().IsAddHontai_Setting = true;
    // The first row always starts again from its screen, since `firstTapLeft` doesn't trust the
    // "Next" of the page after it.
    expectWords({
        {Screens::FirstSetupWifiConnected, {"Next"}, "GET /systemStatus"},
        {Screens::FirstSetupLanguage, {}, "GET /systemStatus"},
        {Screens::FirstSetupLanguage, {}, "GET /systemSetting"},
        {Screens::FirstSetupLanguage, {"Next", "Girl", "Next"}, "PUT /desired"},
        {Screens::FirstSetupVolume, {"Next"}, "timezone"},
        {Screens::FirstSetupTimeZone, {"Next"}, "GET /systemStatus"},
        {Screens::FirstSetupCamera, {"Finish set-up", "YesButton"}, "PUT /desired"},
        {Screens::FirstSetupCamera, {"Finish set-up", "YesButton"}, "POST /message"},
    });
}

TEST_F(FailingRequests, OfAgreeingToNewTermsAreTold)
{
    // With newer terms in the cloud the last button reads "Agree and start" and no longer
    // "Update", as it does in the table of the robot's set-up.
    cloud.data("eula/version").set("2.0");
    expectWords({
        {Screens::SystemUpdate, {"Check and update", "Update now", "Agree and start"}, "POST /eulaAgreement"},
    });
}

TEST_F(FailingRequests, OfARobotWithSeveralTimeZonesAreTold)
{
    cloud.robot().data("status/modelNumber").set("MV-1000U ");
    // The constructor has signed in already, so the robot's details have to be fetched again after
    // the change, before the screen opens.
    await(RiRode::SignIn::SetupRobotInfoCoroutine());
    expectWords({
        {Screens::TimeZone, {"TimezoneButton", "Central Time", "Apply"}, "PUT /desired"},
    });
}

TEST_F(FailingRequests, OfThePatrolAreTold)
{
    // "SavePerson" sends one request for a birthday and another for a name, so both edits have
    // their own row. For the new person the failure waits for the third "GoOn".
    expectWords({
        {Screens::Patrol, {}, "listUnfinishedMissions"},
        {Screens::Patrol, {"PatrolSwitch"}, "updateMissionActivity"},
        {Screens::Patrol, {"PastReports"}, "listPatrolReports"},
        {Screens::Patrol, {"ToSettings"}, "GET /settings/patrol"},
        {Screens::Patrol, {"ToSettings", "TurnOn"}, "updateMission"},
        {Screens::Patrol, {"ToSettings", "SoundRow", "Save"}, "updateMission"},
        {Screens::Patrol, {"ToSettings", "NotificationRow", "NotificationSwitch", "Apply"}, "PUT /settings/patrol"},
        {Screens::Patrol, {"ToSettings", "PeopleRow"}, "listPeople"},
        {Screens::Patrol, {"ToSettings", "PeopleRow", "Hana", "NoBirthdayRow", "SavePerson"}, "updatePerson"},
        {Screens::Patrol, {"ToSettings", "PeopleRow", "Hana", "NameRow", "=Hanae", "SavePerson"}, "POST /message"},
        {Screens::Patrol, {"ToSettings", "PeopleRow", "Hana", "DeletePerson", "YesButton"}, "updatePerson"},
        {Screens::Patrol,
         {"ToSettings", "PeopleRow", "AddPerson", "NameRow", "=Kai", "GoOn", "GoOn", "GoOn"},
         "POST /message"},
        {Screens::Patrol, {"ToSettings", "PlaceRow", "Create a map"}, "POST /message"},
        {Screens::Patrol, {"ToSettings", "PlaceRow", "Edit"}, "POST /message"},
        {Screens::Patrol, {"ToSettings", "PlaceRow", "Edit", "DeleteDestination", "YesButton"}, "removeSemantic"},
    });
}

TEST_F(FailingRequests, OfStoppingThePatrolAreTold)
{
    // "StopPatrol" is there only while a patrol is under way, so one is put into the data first.
    cloud.robot().data("patrol/missions/0/state").set("ONGOING");
    // One tap leads to both requests: the message that stops the patrol and the list that is read
    // for its new state.
    expectWords({
        {Screens::Patrol, {"StopPatrol", "Stop"}, "POST /message"},
        {Screens::Patrol, {"StopPatrol", "Stop"}, "listUnfinishedMissions"},
    });
}

TEST_F(FailingRequests, OfTheMapAndTheConsoleAreTold)
{
    // "POST /stream" is in neither list of exceptions, so it gets all five failures, both from the
    // map and from the console, which sends it as it opens.
    expectWords({
        {Screens::HomeMap, {}, "getCurrentMap"},
        {Screens::HomeMap, {"MenuButton", "EditPeppers"}, "POST /message"},
        {Screens::HomeMap, {"MenuButton", "SaveTurn"}, "editMyMap"},
        {Screens::HomeMap, {"MenuButton", "Explore"}, "POST /message"},
        {Screens::HomeMap, {"Send mivo to a spot"}, "POST /stream"},
        {Screens::RemoteConsole, {}, "POST /stream"},
    });
}

TEST_F(FailingRequests, OfTheFriendsAreTold)
{
    // Stands in for the phone's album and hands over a picture from the app's resources, as nobody
    // is there to choose one in the test.
    shared<PicturePicker>().pick = [](QString) -> Task<QString> {
        co_return Resources::find("mivo_face", Resources::pictureEndings);
    };
    // Many rows differ only in their last taps. All but the last tap run against a working cloud,
    // so "Add" after "ScanRow" is reached with the friend's profile already loaded.
    expectWords({
        {Screens::Friends, {}, "robotFriends"},
        {Screens::Friends, {"OrderButton", "Newest"}, "robotFriends"},
        {Screens::Friends, {"FilterButton", "Friends nearby"}, "POST /message"},
        {Screens::Friends, {"Friend0"}, "robotFriendProfile"},
        {Screens::Friends, {"Friend0", "HistoryRow"}, "robotLifelog"},
        {Screens::Friends, {"Friend0", "DancesRow"}, "robotFriendAbilityContentProgress"},
        {Screens::Friends, {"Friend0", "Hide this friend", "Hide this friend", "Hide"}, "hideOrShowRobotFriend"},
        {Screens::Friends, {"Settings", "HiddenRow", "Friend0", "MainButton"}, "hideOrShowRobotFriend"},
        {Screens::Friends, {"Profile", "DancesRow"}, "robotAbilityContentProgress"},
        {Screens::Friends, {"Profile", "HistoryRow"}, "robotLifelog"},
        {Screens::Friends, {"Profile", "EditButton", "HomeAreaRow", "Kyoto", "Apply"}, "updateRobotProfile"},
        {Screens::Friends,
         {"Profile", "EditButton", "PhotoButton", "Choose from album", "Crop", "ApplyButton"},
         "POST /profile_photos"},
        {Screens::Friends, {"AddFriendButton", "SearchRow"}, "candidateRobotFriends"},
        {Screens::Friends, {"AddFriendButton", "SearchRow", "CriteriaButton", "SearchButton"}, "candidateRobotFriends"},
        {Screens::Friends, {"AddFriendButton", "ShowCodeRow"}, "robotQRCodeKey"},
        {Screens::Friends, {"AddFriendButton", "ShowCodeRow", "RenewButton", "Update"}, "updateRobotQRCodeKey"},
        {Screens::Friends, {"AddFriendButton", "ScanRow"}, "robotProfileByQRCode"},
        {Screens::Friends, {"AddFriendButton", "ScanRow", "Add"}, "registRobotFriendByQRCode"},
        {Screens::Friends, {"Profile", "WearablesRow", "Part1", "Take off", "Apply"}, "PUT /items"},
        {Screens::Friends, {"Profile", "WearablesRow", "Part1", "Go to the shop"}, "GET /itemProducts"},
    });
}

TEST_F(FailingRequests, OfPuttingBackTheDefaultIconAreTold)
{
    const QByteArray photo = standin::encoded(standin::drawPicture("person", {64, 64}), "jpeg");
    // There must be a photo of her own, or there would be no icon to take back. It is stored as
    // base64 text within the profile.
    cloud.robot().data("profile").merge(
        {{"profilePhotoId", "earlier"}, {"profilePhotoUpdateAt", 1}, {"photo", QString(photo.toBase64())}});
    const QStringList taps{"Profile", "EditButton", "PhotoButton", "Use the default icon", "ApplyButton"};
    expectWords({{Screens::Friends, taps, "DELETE /profile_photos"}});
    // This has to come second: its repeated request gets through and may take the photo away,
    // whereas the failures above leave it for the next try.
    expectNoFailureAfterABreak({{Screens::Friends, taps, "DELETE /profile_photos"}});
}

TEST_F(FailingRequests, OfEnteringAChallengeAreTold)
{
    // The challenge comes with this data set, which the constructor's sets don't replace.
    cloud.load({"seasons"});
    expectWords({
        {Screens::PhotoList,
         {"Photo0", "ICSendButton", "Take part", "Agree and take part", "YesButton"},
         "PATCH /photos"},
    });
}

TEST_F(FailingRequests, OfTheShopAreTold)
{
    // The receipt fails on both ways to pay, through the coin shop and on the purchasing screen,
    // because each has to tell of it by itself.
    expectWords({
        {Screens::Shop, {"FoodFloor"}, "GET /itemProducts"},
        {Screens::Shop, {"FashionFloor"}, "GET /currency"},
        {Screens::Shop, {"FoodFloor", "Buy Salmon dinner", "Trade"}, "POST /itemProducts"},
        {Screens::Shop, {"FoodFloor", "CoinButton", "Refresh"}, "GET /currency"},
        {Screens::Feeding, {"ShopButton"}, "GET /currencyProducts"},
        {Screens::Shop, {"FoodFloor", "CoinButton", "Coin shop", "Buy 500 coins"}, "GET /availabled"},
        {Screens::Shop, {"FoodFloor", "CoinButton", "Coin shop", "Buy 500 coins", "Pay"}, "POST /androidReceipt"},
        {Screens::Purchasing, {"Pack 100 coins", "PayButton"}, "POST /androidReceipt"},
    });
}

TEST_F(FailingRequests, OfTheDishAreTold)
{
    // "Food 0" asks for a single food, and the slash at the end of its request sets it apart from
    // that for the whole list. Giving food is tried both for the robot itself and for a friend who
    // is invited.
    expectWords({
        {Screens::Feeding, {"BelongingsButton"}, "userItems"},
        {Screens::Feeding, {"BelongingsButton", "mivocrisp", "Give"}, "useUserItem"},
        {Screens::Feeding, {"HistoryButton"}, "robotLifelog"},
        {Screens::Feeding, {"FriendButton", "SearchRow"}, "candidateRobotFriends"},
        {Screens::Feeding, {"FriendButton", "FriendsRow"}, "robotFriends"},
        {Screens::Feeding,
         {"FriendButton", "FriendsRow", "Friend0", "Invite for a meal", "mivocrisp", "Give"},
         "useUserItem"},
        {Screens::Feeding, {"PresentButton", "ReceiveButton"}, "PUT /presents"},
        {Screens::Feeding, {"PresentButton", "ReceiveAllButton"}, "PUT /presents"},
        {Screens::Feeding, {"SettingsButton", "VoiceRow"}, "GET /feedHistories"},
        {Screens::Feeding, {"SettingsButton", "VoiceRow", "voice", "Apply"}, "PUT /chargeSettings"},
        {Screens::Feeding, {"SettingsButton", "MealsRow", "Breakfast", "mivocrisp", "Apply"}, "PUT /chargeSettings"},
        {Screens::Feeding, {"SettingsButton", "TopUpRow", "food", "Apply"}, "PUT /chargeSettings"},
        {Screens::FoodCollection, {}, "GET /encyclopediaFoods"},
        {Screens::FoodCollection, {"Food 0"}, "GET /encyclopediaFoods/"},
    });
}

TEST_F(FailingRequests, OfTakingFoodBackAreTold)
{
    cloud.robot().data("tableManners").set("findsNothing"); // It can be taken back until the robot comes.
    // "Give" still succeeds, as the failure begins only before "Return". Without that there would
    // be no meal to take back.
    expectWords({
        {Screens::Feeding, {"BelongingsButton", "mivocrisp", "Give", "CancelButton", "Return"}, "cancelFeed"},
    });
}

TEST_F(FailingRequests, OfDeletingTheAccountAreTold)
{
    for (const char *robot : {"mivo-1", "mivo-2"}) // It can't be deleted while a robot is set up.
        cloud.data(QString("robots/%1/status/userSetupCompleted").arg(robot)).set(false);
    // She is asked twice, and the failure begins only at the second "YesButton". It is one of the
    // requests without a body to read, so four failures remain.
    expectWords({
        {Screens::OwnerProfile, {"DeleteAccountButton", "YesButton", "YesButton"}, "DELETE /relation"},
    });
}

TEST_F(FailingRequests, OfContentsAndPhotosAreTold)
{
    // "Take a bow" must be public already, or it would have no "Make private". "Roll over" is left
    // as it is for the opposite case.
    cloud.robot().data("permissions/take-a-bow/public_share/permit").set(true);
    // "Download" is here a tap of its own, which `goOnUntil` finds at once and leaves to `tells`,
    // so the failure has begun by the time it is tapped. The shared trick and the picture book get
    // what they show from the link manager, also in `tells`.
    expectWords({
        {Screens::Tricks, {}, "GET /contentList"},
        {Screens::Tricks, {"Paw Step (Kanto)", "Try trick"}, "POST /message"},
        {Screens::Tricks, {"Paw Step (Kanto)", "Make mivo forget", "YesButton"}, "DELETE /desiredContents"},
        {Screens::Tricks, {"Trained", "Roll over", "Make public", "YesButton"}, "POST /publicShare"},
        {Screens::Tricks, {"Trained", "Roll over", "Edit", "EditName", "=Rolling"}, "PUT /extension"},
        {Screens::Tricks, {"Trained", "Take a bow"}, "GET /feedback"},
        {Screens::Tricks, {"Trained", "Take a bow", "LikeButton"}, "POST /feedback"},
        {Screens::Tricks, {"Trained", "Take a bow", "Make private", "YesButton"}, "DELETE /publicShare"},
        {Screens::Tricks, {"Limited", "Snow waltz", "Teach mivo"}, "POST /desiredContents"},
        {Screens::SharedTrick, {}, "GET /public_share"},
        {Screens::SharedTrick, {}, "GET /feedback"},
        {Screens::SharedTrick, {"Teach mivo"}, "PUT /permission"},
        {Screens::Eyes, {}, "GET /contentList"},
        {Screens::Eyes, {"Summer sky", "Change"}, "GET /systemSetting"},
        {Screens::Eyes, {"Summer sky", "Change"}, "PUT /desired"},
        {Screens::Voices, {}, "GET /contentList"},
        {Screens::Voices, {"Gentle", "Change"}, "PUT /desired"},
        {Screens::PictureBook, {"OK"}, "POST /message"},
        {Screens::PhotoList, {}, "GET /photos$"},
        {Screens::PhotoList, {"SelectButton", "Photo0", "DeleteSelectedButton", "YesButton"}, "DELETE /photos"},
        {Screens::PhotoList, {"Photo0", "Download"}, "GET /original"},
        {Screens::PhotoList, {"Photo0", "ShareButton"}, "GET /original"},
        {Screens::PhotoList, {"Photo0", "DeleteButton", "YesButton"}, "DELETE /photos"},
        {Screens::PhotoList, {"Live view"}, "POST /stream"},
    });
}

} // namespace
