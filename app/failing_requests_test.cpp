#include "app/testing/whole_app_fixture.h"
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
        int screen;
        QStringList taps;
        QString request;
    };

    FailingRequests()
    {
        cloud.load(Cloud::allDataSets());
        emptyScreens(*this, {Screens::Home});
        signInOwner();
    }

    void expectWords(const QList<Action> &actions)
    {
        const std::pair<const char *, std::function<void(const QString &)>> failures[] = {
            {"502", [this](const QString &request) { cloud.switches.fail(request, 502); }},
            {"500", [this](const QString &request) { cloud.switches.fail(request, 500); }},
            {"no network", [this](const QString &) { fakePhone.state.network = Phone::Network::None; }},
            {"an unreadable 200", [this](const QString &request) { cloud.switches.answer(request, hotelPortal); }},
        };
        for (const Action &action : actions) {
            loadQml("import Mivo.Ui; AppScene {}");
            for (const auto &[failure, begin] : failures) {
                if (failure == std::end(failures)[-1].first && hasNothingToRead(action.request))
                    continue;
                const QString name = action.taps.join(" > ") + " on " + SceneRoute::of(action.screen)->scene;
                SCOPED_TRACE(qPrintable(name + " with " + failure));
                try {
                    EXPECT_TRUE(tells(action, std::bind(begin, action.request))) << wordsInFront().join(" | ");
                } catch (const std::exception &lost) {
                    ADD_FAILURE() << lost.what();
                }
                cloud.switches.clear();
                fakePhone.state.network = Phone::Network::Wifi;
            }
        }
    }

private:
    bool tells(const Action &action, const std::function<void()> &beginFailure)
    {
        constexpr double patience = 60;
        qsizetype next = firstTapLeft(action);
        if (next < 0) {
            next = 0;
            loadQml("import Mivo.Ui; AppScene {}");
            if (action.taps.isEmpty())
                beginFailure();
            Util::Utility::GoToScene(action.screen);
        }
        for (; next < action.taps.size(); ++next) {
            const QString &tap = action.taps[next];
            if (tap.startsWith('=')) {
                enter(tap.sliced(1));
                continue;
            }
            awaitControl(tap);
            awaitRest();
            EXPECT_FALSE(readsOfAFailure());
            if (next == action.taps.size() - 1)
                beginFailure();
            choose(tap);
        }
        for (double waited = 0; waited < patience; waited += 0.5) {
            wait(0.5);
            if (readsOfAFailure())
                return true;
        }
        return false;
    }

    // After a failure the screen mostly stands as before, and she needn't begin anew. -1 when it doesn't.
    qsizetype firstTapLeft(const Action &action)
    {
        if (canChoose("YesButton"))
            choose("YesButton");
        awaitRest();
        qsizetype tap = action.taps.size() - 1;
        while (tap >= 0 && !canChoose(action.taps[tap]))
            --tap;
        return tap;
    }

    static bool hasNothingToRead(const QString &request)
    {
        return QStringList{"POST /message", "PUT /desired", "PUT /settings", "DELETE /photos"}.contains(request);
    }

    static bool readsOfAFailure() { return std::ranges::any_of(wordsInFront(), isAboutAFailure); }

    // The table of texts names them so.
    static bool isAboutAFailure(const QString &words)
    {
        static const QRegularExpression value(R"(\[[A-Z_]+\])");
        for (int id = 0; id < TextRows::count; ++id) {
            const QString name = TextRows::names[id];
            if (!name.startsWith("QUOR_STR_ERR_") || name.contains("FINISH"))
                continue;
            const QStringList pieces = QString::fromUtf16(TextRows::english[id]).simplified().split(value);
            if (std::ranges::all_of(pieces, [&](const QString &piece) { return words.contains(piece); }))
                return true;
        }
        return false;
    }

    const Response hotelPortal{"<html>Welcome to the hotel</html>", "text/html", 200};
};

TEST_F(FailingRequests, OfTheSettingsAreTold)
{
    expectWords({
        {Screens::Volume, {"Volume"}, "PUT /desired"},
        {Screens::PhotoSetting, {"Shutter sound", "Apply"}, "PUT /desired"},
        {Screens::BiteStrength, {"Switch", "Apply"}, "PUT /desired"},
        {Screens::AutoWakeUp, {"Switch", "Apply"}, "PUT /desired"},
        {Screens::AutoWakeUpOnce, {"mivo gets up by itself"}, "PUT /desired"},
        {Screens::RobotName, {"Name", "=Mocha", "Apply"}, "PUT /desired"},
        {Screens::QuietMode, {"Switch", "Apply"}, "/set_mode"},
        {Screens::RobotLink, {"Switch", "Apply"}, "updateRobotLinkageSetting"},
        {Screens::BioInfoBackup, {"Do not back up", "Apply", "Turn off"}, "PUT /backupBioInfo"},
        {Screens::MapReset, {"Forget the map", "Forget"}, "POST /message"},
        {Screens::WifiStatus, {"Grandma's", "Remove this network", "Remove"}, "POST /message"},
        {Screens::WifiStatus, {"Other networks", "Connect with the WPS button"}, "POST /message"},
        {Screens::SystemUpdate, {"Check and update"}, "POST /message"},
        {Screens::BodyCondition, {}, "GET /healthAlerts"},
        {Screens::OwnerProfile, {"UserNameRow", "=Hanako", "OkButton"}, "PUT /settings"},
        {Screens::OwnerProfile, {"Delete account", "Continue"}, "GET /users/owner-1/robots"},
        {Screens::AddRobot, {"Product key", "=MIVO-0000-0004", "Add"}, "registerUserRobot"},
    });
}

TEST_F(FailingRequests, OfContentsAndPhotosAreTold)
{
    expectWords({
        {Screens::Tricks, {}, "GET /contentList"},
        {Screens::Tricks, {"Paw Step (Kanto)", "Try trick"}, "POST /message"},
        {Screens::Eyes, {}, "GET /contentList"},
        {Screens::Eyes, {"Summer sky", "Change"}, "GET /systemSetting"},
        {Screens::Voices, {}, "GET /contentList"},
        {Screens::PhotoList, {}, "GET /photos$"},
        {Screens::PhotoList, {"SelectButton", "Photo0", "DeleteSelectedButton", "YesButton"}, "DELETE /photos"},
        {Screens::PhotoList, {"Photo0", "Download"}, "GET /original"},
        {Screens::PhotoList, {"Live view"}, "POST /stream"},
    });
}

} // namespace
