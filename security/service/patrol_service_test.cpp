/*
 * Checks the map grid, the mission and task helpers, and PatrolService against a simulated cloud.
 * The grid and helper tests work on values built in place. The service tests share a fixture,
 * change the cloud's data or answers, run the service's tasks and then look at its state or at the
 * requests the cloud received.
 */
#include "owner/session/testing/session_fixture.h"
#include "security/service/patrol_dialogs.h"
#include "security/service/patrol_service.h"
#include "ui/testing/language.h"

using namespace Patrol;

namespace {

TEST(WrappedOgmSet, FindsCellsByPosition)
{
    QList<Record::Grid> row;
    // Nine cells, 0.25 apart, hold 0, 10, 20 up to 80. These steps are exact in binary, so x == 0
    // does come true, for cell 4.
    for (double x = -1; x <= 1; x += 0.25)
        row.append({x, 2, int((x + 1) * 40), x == 0});
    const WrappedOgmSet grid(row, {});
    EXPECT_EQ(grid.XCnt, 9);
    // The expected indexes fit (x + 1) / 0.25 + 0.5 with the fraction cut off towards zero. 0.12
    // gives 4.98 and 0.13 gives 5.02. Below the row, -1.37 gives -0.98 and still counts as cell 0,
    // while -1.38 gives -1.02. 1.13 gives 9.02, one past the last cell.
    for (const auto &[x, index] : {std::pair{0.12, 4}, {0.13, 5}, {-1.37, 0}, {-1.38, -1}, {1.13, 9}})
        EXPECT_EQ(grid.cellAt({x, 2}), QPoint(index, 0)) << x;
    EXPECT_FALSE(grid.IsInRangeIdx(grid.cellAt({1e300, 2})));

    using enum WrappedOgmSet::OgmValueKind;
    for (const auto &[index, kind] : {std::pair{4, Flat}, {5, Rough}, {6, Rough}, {7, Wall}, {9, Unknown}})
        EXPECT_EQ(grid.GetOgmValueKindByIdx({index, 0}), kind) << index;
    EXPECT_TRUE(grid.IsSemanticSettable({4, 0}));
    EXPECT_FALSE(grid.IsSemanticSettable({3, 0}));
}

TEST(WrappedOgmSet, SurvivesOddGrids)
{
    // 2.65 lies 10.6 steps from 0. The grid has cells 0 to 10, and the 99 must not turn up in the
    // last of them.
    const WrappedOgmSet offLattice({{0, 0}, {2.65, 0, 99}}, {});
    EXPECT_EQ(offLattice.XCnt, 11);
    EXPECT_EQ(offLattice.GetOgmValueByIdx({10, 0}), OgmUnknownValue);

    EXPECT_EQ(WrappedOgmSet({}, {{1.37, -0.62}}).MinValue(), QPointF(1.25, -0.5));
    // 249.75 makes 1000 cells in a line and is still accepted. 250 makes 1001, and the whole map
    // is turned down.
    EXPECT_TRUE(WrappedOgmSet::isPlausible({{0, 0}, {249.75, 0}}));
    Record::QueryResponse huge{.data = {{.getCurrentMap = {{.ogm = {{0, 0}, {0, 250}}}}}}};
    EXPECT_FALSE(MapOperationResultToMapOperation("", huge));
}

TEST(PatrolHelpers, PickTheSchedule)
{
    const auto top = [](const QStringList &states) {
        QList<Record::Mission> missions;
        // Each mission is older than the one before it, with updatedAt at 0, -1, -2. READY
        // therefore wins by its state although it is the oldest. The state doubles as the id to
        // show which was picked.
        for (const QString &state : states)
            missions.append({.id = state, .type = "patrol", .state = state, .updatedAt = -double(missions.size())});
        return GetRegisteredTopMission(missions).value_or(Record::Mission()).id;
    };
    EXPECT_EQ(top({"START", "STOP", "READY"}), "READY");
    EXPECT_EQ(top({"START", "STOP", "DONE"}), "STOP");
    EXPECT_EQ(top({"ONGOING", "START"}), "START");
    EXPECT_EQ(top({"ONGOING", "FINISH"}), "");
}

TEST(PatrolHelpers, KeepTasksThatEndedTogether)
{
    // c has 11 and b has 10. d also ended at 10 but is expected after c, as if moved on to the
    // next free time, 12. a has no end and counts by its updatedAt of 5. The blank task has no id
    // and so leaves no trace in the string.
    const Record::PatrolReport report{
        .completedTasks = {{.id = "c", .endedAt = 11}, {.id = "b", .endedAt = 10}, {.id = "d", .endedAt = 10}, {}},
        .canceledTasks = {{.id = "a", .endedAt = 0, .updatedAt = 5}}};
    QString order;
    for (const auto &[time, task] : SortedTasks(report, true))
        order += task.id;
    EXPECT_EQ(order, "abcd");
}

class PatrolServiceTest : public OwnerTest {
protected:
    PatrolServiceTest()
    {
        // The cloud's data and the scene have to be there before the service is added under the
        // scene's root.
        cloud.load({"patrol"});
        loadQml("import Mivo.Ui; AppScene {}");
        service = world().add<PatrolService>(world().sceneRoot());
    }

    PatrolService *service;
};

TEST_F(PatrolServiceTest, GivesNobodyASecondTitle)
{
    const QStringList names{"はな", "おかあさん", "けんちゃん", "ゆうくん", "おじいさま"};
    const auto found = [](const QString &name) {
        return Security::textAbout(eStringID::QUOR_STR_STU_SECURITY_LOG_KNOWN_PERSON, name);
    };
    speakJapanese();
    // The first name has no title and gets one. The others already end in one, so nothing may be
    // added.
    for (const QString &name : names)
        EXPECT_EQ(found(name), name + (name == "はな" ? "さんを見つけました。" : "を見つけました。"));
    speakEnglish();
    for (const QString &name : names)
        EXPECT_EQ(found(name), "Your mivo found " + name + '.');
}

TEST_F(PatrolServiceTest, FilesReportsUnderTheRobotsOwnDays)
{
    // This is 05:00 on 1 May at 9 hours and 15:00 on 30 April at -5, so one report belongs to two
    // different days.
    const QDateTime lastOfApril({2026, 4, 30}, {20, 0}, Qt::UTC);
    cloud.robot().data("patrol").merge({{"diary", QJsonValue::Null}, {"missions", QJsonValue::Null}});
    cloud.robot().data("patrol/reports").append(QJsonObject{{"startedAt", lastOfApril.toSecsSinceEpoch()}});

    await(service->GetRobotInfoCoroutine());
    EXPECT_EQ(service->RobotTimezoneHoursOffset, 9);
    for (const auto &[zone, day, from] :
         {std::tuple{9, QDate(2026, 5, 1), "2026-04-30+09:00"}, {-5, QDate(2026, 4, 30), "2026-04-30-05:00"}}) {
        service->RobotTimezoneHoursOffset = zone;
        // Otherwise the first round's entry would stay under 1 May and the second round would
        // count two.
        service->ReportManager.ClearReports();
        ASSERT_TRUE(await(service->AddPatrolReports({2026, 5, 9})));
        EXPECT_EQ(cloud.requests("listPatrolReports").last().json["variables"]["from"].toString(), from);
        EXPECT_TRUE(service->ReportManager.GetReport(day)) << zone;
        EXPECT_EQ(service->ReportManager.GetReportCount(), 1);
    }
}

TEST_F(PatrolServiceTest, TheServicesDaysBeginInUtcWhereverThePhoneIs)
{
    const QByteArray zoneBefore = qgetenv("TZ");
    const auto setZone = [](const QByteArray &zone) {
        qputenv("TZ", zone);
        tzset();
    };
    // TZ holds for the whole process, so it is put back however the test ends.
    const auto restore = qScopeGuard([&] { setZone(zoneBefore); });
    // Five hours behind UTC: a day begun at local midnight would leave a remainder of 18000 below.
    setZone("EST5");
    await(service->GetAndUpdateNowMissionCoroutine());
    const auto from = cloud.requests("listUnfinishedMissions").last().json["variables"]["from"].toInteger();
    EXPECT_EQ(from % (24 * 60 * 60), 0);
    const QDateTime evening({2026, 5, 14}, {20, 0}, Qt::UTC), midnight({2026, 5, 14}, {0, 0}, Qt::UTC);
    EXPECT_EQ(PatrolReportContainerDateExact({.date = "2026-05-14T20:00:00"}), evening);
    EXPECT_EQ(PatrolReportContainerDateExact({.date = "2026-05-15T05:00:00.000+09:00"}), evening);
    EXPECT_EQ(PatrolReportContainerDateExact({.date = "2026-05-14"}), midnight);
}

TEST_F(PatrolServiceTest, TellsARefusalDuringAPatrolFromOtherErrors)
{
    cloud.robot().data("patrol/missions/0/state").set("ONGOING");
    // The refusal comes back as nothing, and asking about the patrol has also brought the robot's
    // info up to date.
    EXPECT_FALSE(await(service->UpdateMissionActivity("mission-daily", false)));
    EXPECT_TRUE(app().GetCurrentRobotInfo().patrolling);

    const auto refused = await(service->UpdateMission("mission-daily", {.startUtc = {4, 0}}));
    ASSERT_TRUE(refused);
    EXPECT_TRUE(IsMissionErrorResponse(*refused,
                                       Util::AppSyncUtility::MissionErrorResponseType::MissionUpdateFailByPatrolling));
}

TEST_F(PatrolServiceTest, PollsTheMapOnlyWhileSomeoneListensAndKeepsTheLastGoodOne)
{
    int maps = 0;
    // The same receiver subscribes twice, yet it is called once per map and a single unsubscribe
    // ends the polling.
    for (int twice = 0; twice < 2; ++twice)
        service->SubscribeToMapOperation(this, [&] { ++maps; });
    advance(1);
    // The second poll gets no map. It must neither call the listener nor replace the map already
    // held.
    cloud.switches.answer("getCurrentMap", QJsonObject{{"data", QJsonObject()}});
    advance(3);
    service->UnsubscribeToMapOperation(this);
    advance(7, 0.1);
    EXPECT_EQ(cloud.requests("getCurrentMap").size(), 2);
    EXPECT_EQ(maps, 1);
    EXPECT_TRUE(service->OgmSet->HasSemanticSettable());
}

} // namespace
