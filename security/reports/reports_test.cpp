/*
 * Checks the report pages on screen and, through page(), the month behind them. The tests cover
 * days in the robot's time, steps into a month not yet loaded, and the limits and failures of the
 * list.
 */
#include "security/reports/report_page.h"
#include "security/testing/security_fixture.h"

namespace {

class Reports : public SecurityTest {
protected:
    void openReports()
    {
        open("1063_hontai_security");
        use("PastReports");
    }
    static auto &page() { return *world().findByType<quor_1063_hontai_security_report>(); }
};

TEST_F(Reports, ADayTellsWhatHappenedInTheRobotsOwnTime)
{
    openReports();
    EXPECT_EQ(page().days.count(), 20);
    EXPECT_FALSE(page().hasNextMonth);
    shot("patrol_reports");

    tapText("May. 19");
    settle();
    for (const char *words : {"13:04", "found Hana", "reached the patrol destination", "found Ren", "has finished"})
        EXPECT_TRUE(isOnScreen(words)) << words;
    wait(1);
    int faces = 0;
    for (const QQuickItem *item : SceneTree::all<QQuickItem>(world().root())) {
        if (item->objectName() == "Face" && item->isVisible()) {
            EXPECT_TRUE(item->property("hasImage").toBool());
            ++faces;
        }
    }
    // Without this count, the loop would also pass with no face on the screen.
    EXPECT_GT(faces, 0);
    shot("patrol_report_day");
    // Four steps, from the 19th to the 15th, whose patrol was stopped.
    for (int day = 19; day > 15; --day)
        use("DayStepper/Previous");
    EXPECT_TRUE(shows(QUOR_STR_STU_SECURITY_LOG_PATROL_STOP));

    back();
    back();
    EXPECT_TRUE(item("PatrolHomePage")->isVisible());
}

TEST_F(Reports, ADayInAMonthThatHadToBeLoadedHasItsReport)
{
    const QDateTime lastOfMarch({2026, 3, 31}, {4, 0}, Qt::UTC);
    patrol("reports").append(QJsonObject{{"patrolState", "ON_PATROL"}, {"startedAt", lastOfMarch.toSecsSinceEpoch()}});
    open("1063_hontai_security");
    // Both months count as loaded and empty, or showing April and May would fetch them ahead and
    // find the report too early.
    page().service->ReportManager.AddReports({2026, 2, 1}, {});
    page().service->ReportManager.AddReports({2026, 3, 1}, {});
    use("PastReports");
    use("MonthStepper/Previous");
    page().OnClick_ToFinishedMissionDetail(1);
    settle();
    // Forgets the months, so the step from 1 April to 31 March has to load March before it reads
    // the day.
    page().service->ReportManager.ClearReports();
    use("DayStepper/Previous");
    EXPECT_TRUE(shows(QUOR_STR_STU_SECURITY_LOG_PATROL_START));
}

TEST_F(Reports, BeginAtTheRobotsBirthAndSayWhenTheyCantBeRead)
{
    openReports();
    // For the robot this is already 10 April, which leaves the 10th to the 30th: 21 days.
    page().service->RobotDateOfBirth = QDateTime({2026, 4, 9}, {20, 0}, Qt::UTC);
    use("MonthStepper/Previous");
    EXPECT_EQ(page().days.count(), 21);
    EXPECT_FALSE(page().hasPreviousMonth);

    // Neither an empty body nor an empty object may pass for a month without reports.
    for (const char *answer : {"", "{}"}) {
        cloud.switches.clear();
        back();
        cloud.switches.answer("listPatrolReports", Response(answer, "application/json"));
        use("PastReports");
        EXPECT_TRUE(accept(QUOR_STR_ERR_GENERAL_CLOUD_ERR)) << answer;
        EXPECT_TRUE(shows(QUOR_STR_ERR_GENERAL_CLOUD_ERR)) << "in place of the days";
    }
}

} // namespace
