/*
 * Tests the season's events from the served file to what stands in the room. Some tests enter the
 * play room and look at the scene and the log; others hand JSON straight to ApplyMaster or to a
 * builder and ask which events are open. The master is one shared instance that keeps its lists
 * between calls, so the order of steps within a test matters. Draws are scripted through Chance
 * and the time is set on the test clock, which makes the choices repeatable.
 */
#include "core/analytics/action_log_controller.h"
#include "core/time/limited_time_event_utility.h"
#include "engine3d/ways/nav_surface.h"
#include "playroom/events/event_conditions.h"
#include "playroom/events/event_providers.h"
#include "playroom/events/limited_time_event_master.h"
#include "playroom/scene/testing/play_room_fixture.h"
#include "playroom/toys/item_shoot.h"

#include <QTemporaryDir>

using LimitedTimeEvent::LimitedTimeEventMaster;

namespace {

const QString masterPath = "public/mobileapp/baseline_assetbundle/seasonality_v2022/raw/seasonality/master.json";

// An event of scene 1006 that is open from January to the end of May 2026. The text in more is put
// in front of "contents", so it has to end with a comma.
QString event(const QString &id, const QString &commands = {}, const QString &more = {})
{
    // The three texts are filled in by one arg() call, so a percent sign inside the commands is
    // not taken for a place marker.
    return QString(R"({"eventId": "%1", "startAt": "2026-01-01T00:00:00", "endAt": "2026-06-01T00:00:00", %3
                       "contents": [{"sceneId": 1006, "commands": [%2]}]})")
        .arg(id, commands, more);
}

QString file(const QString &normal, const QString &special = {})
{
    return QString(R"({"events": [%1], "specialEvents": [%2]})").arg(normal, special);
}

QString command(const QString &type, const QString &args)
{
    return QString(R"({"commandType": "%1", "args": %2})").arg(type, args);
}

QString birthday(int years)
{
    return event("birthday", {},
                 QString(R"("openCondition": {"judgeType": "Birthday", "args": {"years": %1}},)").arg(years));
}

class Seasons : public PlayRoomTest {
public:
    LimitedTimeEventMaster &master = LimitedTimeEventMaster::Instance();

    // Asks the master anew, which may draw by chance, so the numbers have to be scripted before
    // each call that depends on them.
    QString open1006()
    {
        QStringList ids;
        for (const auto &each : master.GetOpenEvents(1006))
            ids.append(each.eventId);
        return ids.join(' ');
    }
    // Writes the current robot back with just its birthday changed. The time is noon, so the date
    // stays the same in a time zone less than twelve hours away.
    static void setBirthday(const QString &date)
    {
        RobotInfo robot = app().GetCurrentRobotInfo();
        app().SetRobotInfo(robot.cdid, robot.name, robot.gender, date + "T12:00:00Z", true, robot.modelNumber,
                           robot.bodyColor, robot.firmwareVersion, robot.personality);
    }
    bool hasLoggedTrouble() const
    {
        // These are pieces of the messages that commands and providers log. "Command]" matches
        // "[SetActiveObjectCommand]" and also "DummyCommand[RandomWithWeightCommand]", so a
        // command that was left without args counts as trouble too.
        return hasLogged("Command]") || hasLogged("provides null") || hasLogged("Provider]")
               || hasLogged("Not supported") || hasLogged("is null.") || hasLogged("damaged");
    }
};

TEST_F(Seasons, OurOwnShowsWhatEachCommandDoes)
{
    cloud.load({"seasons"});
    cloud.switches.fail("GET assetbundles/Android/fashions/", 404); // So the season's is all that there is to wear.
    clock.setUtc({clock.local().date(), QTime(19, 44, 20)});
    // The weather and the clock have to be set before enter(), because the room is chosen when the
    // play room starts.
    Prefs::SetString("PlayBgInfo", QString(R"({"lastWeatherDecideTime": %1, "latestWeatherScheduleId": "Fair",
        "weatherEachData": {"id": "Rainy", "sceneNameSuffix": ""}})")
                                       .arg(clock.utc().toSecsSinceEpoch()));
    enter();
    for (const char *thing : {"Garland", "XmasTree", "star_band", "fireflies"})
        EXPECT_TRUE(world().find(thing)) << thing;
    for (const char *thing : {"StarLantern", "XmasTree"}) { // Behind them the camera would lose sight of the robot.
        // A point 0.25 beyond the thing has no walkable spot within 0.05, which shows that the
        // floor was planned again after the thing was put there.
        const QVector3D behind = positionOf(object(thing)) + Space::forward * 0.25f;
        EXPECT_FALSE(NavSurface::find()->mesh().nearestPoint(behind, 0.05f)) << thing;
    }
    EXPECT_FALSE(world().find("Fan"));
    EXPECT_FALSE(robot().Animation->FilterAvailableAnimations({OZLEAnimationMode::Stroking_Back}).isEmpty());
    shot("season_room");
    stroke(1);
    ASSERT_TRUE(waitThrough(State::Stroking));

    tapThing("StarLantern", 0.1f);
    // One tap leads to two animations in turn: "wish" first, and "rejoice" further down.
    ASSERT_TRUE(waitFor([] { return robot().Animation->GetCurrentAnimationName(0) == "wish"; }));
    EXPECT_TRUE(world().find("StarLantern/Glitter"));
    room().cameraManager->SetCurrentMode(CameraMode::Focus);
    advance(0.5, tick);
    shot("season_wish");
    EXPECT_TRUE(waitFor([] { return robot().Animation->GetCurrentAnimationName(0) == "rejoice"; }));
    // For coming near, for stopping there, and for the wish.
    const auto things = SceneTree::subtree(world().root(), SceneTree::Inactive::Included);
    // Inactive things are counted as well, so a glitter that has been switched off still counts.
    EXPECT_GE(std::ranges::count(things, "Glitter", &QObject::objectName), 3);

    // The button shows the season's caption, yet the throw below still leads to the ball state and
    // is counted as a ball.
    EXPECT_TRUE(isOnScreen("Star ball"));
    throwToy("Ball");
    EXPECT_TRUE(waitThrough(State::Item_Ball));
    EXPECT_EQ(counts().ball.count, 1);
    EXPECT_TRUE(waitFor([] { return world().find("Firework") != nullptr; }));
    // Checked last so that it covers the whole visit, and the log is printed if it fails.
    EXPECT_FALSE(hasLoggedTrouble()) << logLines().join('\n');
}

TEST_F(Seasons, AChangedFileShowsAtTheNextVisitAndNamesOnlyTheRoomsOwnThings)
{
    // The first visit runs with the file as it was. The changed one is served after leaving, so
    // what stands there later can only come from the second visit.
    open();
    leave();
    const auto arrange = [](const QString &type, const QString &args) {
        return command("ArrangeRoomItem",
                       QString(R"({"nodeName": "event_root_01", "provider": {"providerType": "%1", "args": %2}})")
                           .arg(type, args));
    };
    // An unknown command and a null one have to be passed over without stopping those after them.
    // The other two name things that are found in the scene but must not end up under the node.
    QStringList commands{command("Juggle", "null"), "null", arrange("FindInScene", R"({"objName": "bg"})"),
                         arrange("FindInScene", R"({"objName": "HelpButton"})")};
    // Of these paths just the last one names a thing that may be placed. The others, a file path
    // among them, must add nothing.
    for (const char *path : {"1004_home", "PlayRobot", "/etc/passwd", "prefab/1006_play/3D/arrangement/common/TeaTime"})
        commands.append(arrange("LoadFromResources", QString(R"({"path": "%1"})").arg(path)));
    // This event has the same TeaTime command but asks for a package that isn't there. If it ran
    // all the same, a second TeaTime would stand under the node.
    const QString skipped = event("skipped", commands.last(), R"("assetBundleNames": ["missing"],)");
    cloud.putStaticFile(masterPath, file(skipped + ',' + event("tea", commands.join(','))).toUtf8());

    open();
    // The whole list of children is compared, so an extra thing fails the test just as a missing
    // one does.
    EXPECT_EQ(SceneTree::children(object("event_root_01")), QObjectList{object("TeaTime")});
    EXPECT_TRUE(hasLogged("skip executing commands for event:skipped"));
}

TEST_F(Seasons, TheStandInsFileCanBeEditedBetweenTwoVisits)
{
    const QTemporaryDir folder;
    cloud.load({"seasons"});
    cloud.editableFolder = folder.path();
    await(master.UpdateMaster());
    EXPECT_EQ(open1006(), "starlight");

    QFile copy(folder.filePath("master.json"));
    ASSERT_TRUE(copy.open(QIODevice::WriteOnly));
    copy.write(file(event("edited")).toUtf8());
    // Flushed before the time is set, as a later write would put the file's time back to the
    // present.
    copy.flush();
    // HTTP tells changes apart by the second, and no person is this quick.
    copy.setFileTime(copy.fileTime(QFile::FileModificationTime).addSecs(5), QFile::FileModificationTime);
    advance(1, tick);
    await(master.UpdateMaster());
    EXPECT_EQ(open1006(), "edited");
}

TEST_F(Seasons, AFileThatCouldNotBeReadIsFetchedAnewForTheNextVisit)
{
    // A good answer could be reused for 600 seconds. The second update follows at once, so it sees
    // "spring" only if the unreadable answer was not kept.
    cloud.data("cacheControl").set("max-age=600");
    cloud.putStaticFile(masterPath, R"({"events": 1})");
    await(master.UpdateMaster());
    cloud.putStaticFile(masterPath, file(event("spring")).toUtf8());
    await(master.UpdateMaster());
    EXPECT_EQ(open1006(), "spring");
}

// The weights 1 and 3 add up to 4, so a draw below 0.25 gives the sofa: 0.2 finds it, while both
// draws of 0.3 go to the dice.
TEST_F(Seasons, AProviderIsDrawnByWeightAndFindsTheNewestToy)
{
    enter();
    throwToy("Dice");
    const Json::Value json =
        Json::read(R"({"providerType": "LoadObjectRandomWithWeight", "args": {"providerWithWeights": [
        {"weight": 1, "provider": {"providerType": "FindInScene", "args": {"objName": "Sofa"}}},
        {"weight": 3, "provider": {"providerType": "FindItemInScene",
                                   "args": {"rootObjName": "ItemRoot", "itemType": "Dice"}}}]}})")
            .value();
    QString problem;
    const auto provider = LimitedTimeEvent::ProviderBuilderSelector::BuildComponentProvider({json, problem});
    Chance::script({0.2, 0.3, 0.3});
    EXPECT_EQ(provider.Provide(), object("Sofa"));
    EXPECT_EQ(provider.Provide(), object("Dice1"));
    // Dice1 is only marked for destruction and may still be in the scene. The provider has to pass
    // over it and fall back to the older Dice0.
    component<Item::PlayableItem>("Dice1").ReserveDestroy();
    EXPECT_EQ(provider.Provide(), object("Dice0"));
}

TEST_F(Seasons, AMalformedFileKeepsTheOldLists)
{
    // The distance is passed as text, because 1.0 and 1 have to stay different: the first is read
    // as a real number, the second is refused.
    const auto special = [](const QString &distance) {
        return command("PlayMivoSpecialAnimation",
                       R"({"destinationTarget": {"distance": )" + distance + R"(, "provider": null},
            "lookTargetProvider": null, "clipsProvider": null, "commandWhenStart": null})");
    };
    const auto conditioned = [](const QString &type, const QString &args) {
        return command("Conditioned", QString(R"({"condition": {"conditionType": "%1", "args": %2},
            "trueCommand": null, "falseCommand": null})")
                                          .arg(type, args));
    };
    // Nulls in these places are allowed: a null provider, null args and a null package name still
    // make a file that is taken. It also sets the list that the broken files below must leave
    // alone.
    ASSERT_TRUE(master.ApplyMaster(
        file(event("old", special("1.0") + ',' + conditioned("And", "null") + ',' + command("ReplaceMivoItem", "null"),
                   R"("assetBundleNames": [null],)"))));

    // These are broken outside the commands: an empty text, an array at the top, no special list,
    // a date that can't be read, and an event without contents.
    QStringList files{"", "[]", R"({"events": []})", file(event("new")).replace("2026-06-01", "June"),
                      file(event("new")).replace("contents", "other")};
    // Each of these breaks one rule of the strict reader: a wrong number type, a missing key, null
    // where a list is needed, 1 for a flag, an impossible hour or an unknown name. English has to
    // be written with a capital.
    for (const QString &broken :
         {special("1"), QString(R"({"args": null})"), QString(R"({"commandType": "CancelMivoCurrentState"})"),
          command("Multi", "null"), command("SetActiveObject", R"({"objName": "Fan", "flag": 1})"),
          command("TimerOnTimeToday", R"({"time": "25:00:00", "command": null})"),
          command("SetLockMivoAnimation", R"({"names": ["Fly"], "flag": true})"),
          command("RandomWithWeight", R"({"commandWithWeights": [{"command": null, "weight": 1.0}]})"),
          command("ArrangeRoomItem",
                  R"({"nodeName": "bg", "provider": {"providerType": "FindInScene", "args": null}})"),
          conditioned("MatchSystemLanguage", R"({"languages": ["english"]})"), conditioned("LocalTime", "null")})
        files.append(file(event("new", broken)));
    for (const QString &text : std::as_const(files)) {
        // "old" has to stay open after each refusal, so the files are tried one after another on
        // the same master.
        EXPECT_FALSE(master.ApplyMaster(text)) << text;
        EXPECT_EQ(open1006(), "old") << text;
    }

    // The two lists are taken separately. The broken special event makes the call return false,
    // but the sound normal list has already replaced the old one.
    EXPECT_FALSE(master.ApplyMaster(file(event("new"), event("special", "{}"))));
    EXPECT_EQ(open1006(), "new");
}

TEST_F(Seasons, ConditionsAreJudgedWhenTheyAreAsked)
{
    const auto condition = [](const QString &type, const QString &args) {
        return QString(R"({"conditionType": "%1", "args": {%2}})").arg(type, args);
    };
    const auto from = [&](const QString &startAt, const QString &endAt) {
        return condition("LocalTime", QString(R"("startAt": "%1", "endAt": "%2")").arg(startAt, endAt));
    };
    // The clock stands at 12:00 on 20 May. The first span starts at that very moment and holds,
    // while the second ends at it and does not.
    const QString yes = from("2026-05-20T12:00:00", "2026-05-21"), no = from("2026-05-01", "2026-05-20T12:00:00");
    // The empty lists show the two defaults: And holds with nothing to check, and Or does not.
    const std::pair<QString, bool> cases[] = {
        {condition("And", R"("conditions": [])"), true},
        {condition("Or", R"("conditions": [])"), false},
        {condition("And", R"("conditions": [)" + yes + ',' + no + ']'), false},
        {condition("Or", R"("conditions": [)" + no + ',' + yes + ']'), true},
        {condition("MatchSystemLanguage", R"("languages": ["English"])"), true},
        {condition("MatchTimeSlot", R"("timeSlots": ["Daytime"])"), false}, // This is not the play room.
        {condition("Lucky", {}), false},
    };
    clock.setUtc({{2026, 5, 20}, {12, 0}});
    for (const auto &[text, holds] : cases) {
        QString problem;
        const Json::Value json = Json::read(text).value();
        EXPECT_EQ(LimitedTimeEvent::ConditionBuilderSelector::BuildCondition({json, problem})(), holds) << text;
        // An unknown type, or asking for the room on another screen, gives false without being
        // reported as a problem of the file.
        EXPECT_EQ(problem, "");
    }
}

TEST_F(Seasons, AVisitHasOneGroupOfSpecialOrOfNormalEvents)
{
    // a1 and a2 name no group and open together; b is in a group of its own.
    const QString normal = event("a1") + ',' + event("b", {}, R"("groupId": 2,)") + ',' + event("a2");
    // With one list a single draw picks the group: 0.1 takes the first and 0.9 the second. With
    // both lists there are three draws, one for the group in each list and a last one between the
    // lists: 0.6 goes to the special events and 0.7 to the normal ones. The last file has nothing
    // for scene 1006.
    const std::tuple<QString, QList<double>, const char *> visits[] = {
        {file(normal), {0.1}, "a1 a2"},
        {file(normal), {0.9}, "b"},
        {file({}, event("special")), {0.9}, "special"},
        {file(normal, event("special")), {0, 0.9, 0.6}, "special"},
        {file(normal, event("special")), {0, 0.9, 0.7}, "b"},
        {file(QString(normal).replace("1006", "1004")), {}, ""},
    };
    for (const auto &[text, luck, ids] : visits) {
        master.ApplyMaster(text);
        Chance::script(luck);
        EXPECT_EQ(open1006(), ids);
    }

    // Two birthday events differ only in their years, and one of them at most fits the robot's
    // age, so the id appears once.
    master.ApplyMaster(file(normal, birthday(2) + ',' + birthday(3)));
    setBirthday("2023-05-19");
    Chance::script({0, 0.9});
    EXPECT_EQ(open1006(), "birthday");
    // Once the third birthday has been saved, the last draw counts again and 0.9 goes to the
    // normal events. With the robot patrolling, the same three draws give the birthday.
    LimitedTimeEvent::LimitedTimeEventUtility::SaveMivoBirthdayForce(
        app().cdid(), ActionLogController::Instance().LogScreenView_Prev(), 3);
    Chance::script({0, 0.9, 0.9});
    EXPECT_EQ(open1006(), "b");
    app().SetPatrolling({{app().cdid(), true}});
    Chance::script({0, 0.9, 0.9});
    EXPECT_EQ(open1006(), "birthday");
}

TEST_F(Seasons, WhatHasEndedStaysClosedWhenTheClockIsSetBack)
{
    master.ApplyMaster(file(event("spring")));
    // The rounds build on each other: open on 31 May, closed on 2 June after the end, and still
    // closed when the clock goes back to 31 May. The middle round is what makes the last one
    // differ from the first.
    for (const auto &[day, ids] : {std::pair{QDate(2026, 5, 31), "spring"}, {{2026, 6, 2}, ""}, {{2026, 5, 31}, ""}}) {
        clock.setUtc({day, QTime(12, 0)});
        EXPECT_EQ(open1006(), ids);
    }
}

TEST_F(Seasons, ABirthdayOverNewYearDressesTheRobot)
{
    cloud.load({"seasons"});
    setBirthday("2023-12-31");
    // The birthday on 31 December is still kept on 2 January of the next year, and no longer on 3
    // January.
    for (const auto &[day, isParty] : {std::pair{QDate(2027, 1, 2), true}, {{2027, 1, 3}, false}}) {
        clock.setUtc({day, QTime(12, 0)});
        enter();
        EXPECT_EQ(world().find("party_hat") && world().find("BirthdayCake"), isParty);
        shot(isParty ? "season_birthday" : "season_by_day");
        // Leaving between the rounds ends the first visit, so a hat or cake that was not cleared
        // away would show up in the second.
        leave();
    }
}

TEST_F(Seasons, WhatIsWornAndWhatStandsThereBelongToTheChosenRobotAndItsDay)
{
    cloud.load({"seasons"});
    setBirthday("2023-12-31");
    clock.setUtc({{2027, 1, 2}, {12, 0}});
    enter();
    // Kept now, because cdid() gives another robot once setCdid has been called.
    const QString hana = app().cdid();
    // On 2 January kinako is far from its birthday, while anko has its birthday on that very day.
    app().RegisterRobot({.cdid = "kinako", .userSetupCompleted = true, .birthDay = "2023-06-01T12:00:00Z"});
    app().RegisterRobot({.cdid = "anko", .userSetupCompleted = true, .birthDay = "2025-01-02T12:00:00Z"});
    const auto things = [] {
        QStringList found;
        const auto all = SceneTree::subtree(world().root(), SceneTree::Inactive::Included);
        // A name is repeated as often as the thing is found, inactive ones included. A second cake
        // left over from the robot before would give "BirthdayCake BirthdayCake" and fail the
        // comparison.
        for (const QString name : {"BirthdayCake", "party_hat", "Garland", "StarLantern", "star_band"})
            found += QStringList(std::ranges::count(all, name, &QObject::objectName), name);
        return found.join(' ');
    };
    const QString birthday = "BirthdayCake party_hat", season = "Garland StarLantern star_band";
    EXPECT_EQ(things(), birthday);

    // Values for the third draw, the one between the lists: 0 takes the special events and 0.9 the
    // normal ones.
    constexpr double special = 0, normal = 0.9;
    // Kinako gets the season even with a draw for the special events, as it has no birthday then,
    // and so does the first robot on day 3, when its birthday is over. In between, the choices go
    // back and forth, so each change has something to clear away.
    const std::tuple<QString, int, double, QString> choices[] = {
        {"kinako", 2, special, season}, {"anko", 2, special, birthday}, {hana, 2, normal, season},
        {"anko", 2, special, birthday}, {hana, 2, special, birthday},   {hana, 3, special, season},
    };
    for (const auto &[robot, day, luck, expected] : choices) {
        clock.setUtc({{2027, 1, day}, {12, 0}});
        app().setCdid(robot);
        Chance::script({0, 0, luck});
        // The commands run again without leaving the room, so what the choice before put there has
        // to be undone within the same visit.
        await(master.ExecuteEventCommands(1006));
        step();
        EXPECT_EQ(things(), expected) << robot << " on day " << day;
    }
}

} // namespace
