#include "settings/robot/body/body_condition.h"

#include "settings/robot/testing/robot_screen_fixture.h"

namespace {

class BodyCondition : public RobotScreenTest {
public:
    BodyCondition() { emptyScreens(*this, {Screens::RobotPage}); }

    RowModel &rows() { return component<quor_14_hontai_body_SM>("quor_14_hontai_body_SM").rows; }
    void complainOf(std::initializer_list<std::pair<const char *, double>> alerts)
    {
        standin::List list;
        // The small numbers are seconds after a common base, so 9000 is newer than 5000.
        for (const auto &[code, time] : alerts)
            list.append(standin::Object{{"alertId", code}, {"updatedAt", 1.7e9 + time}});
        mochi("alerts").set(list);
    }
};

} // namespace

TEST_F(BodyCondition, ListsComplaintsByLevelAndTheNewestFirst)
{
    complainOf({{"MEC-006-0001", 0},
                {"DEV-010-0002", 9000},
                {"XXX-000-0000", 0},
                {"MEC-006-0002", 1000},
                {"NET-005-0003", 0},
                {"DEV-011-0002", 5000},
                {"DEV-001-0001", 0}});
    open(Screens::BodyCondition);
    QStringList codes;
    for (int i = 0; i < rows().count(); ++i)
        codes.append(rows().at(i)["code"].toString());
    // Seven alerts go in and five rows come out; the other two have no condition in their wording.
    EXPECT_EQ(codes, (QStringList{"Sensors", "Joints", "Battery", "Legs", "Camera"}));
    shots("body");

    using State = AsyncImageBase::eState;
    // The last picture fails to load, and its text still has to be shown.
    for (const auto &[row, picture] : {std::pair{1, State::Success}, {3, State::Success}, {4, State::Failed}}) {
        tapText(rows().at(row)["title"].toString());
        advance(1);
        EXPECT_TRUE(isOnScreen(rows().at(row)["text"].toString()));
        EXPECT_EQ(component<AsyncImageManager>("AlertImage").state(), picture) << row;
        shot(QString("body_detail_%1").arg(row));
        goBack();
    }
    EXPECT_TRUE(isAt(Screens::BodyCondition));
    goBack();
    EXPECT_TRUE(arrivesAt(Screens::RobotPage));
}

TEST_F(BodyCondition, OnlyAnAnswerSaysThatTheRobotIsFine)
{
    complainOf({{"NET-005-0003", 0}});
    // Only one read fails, so the retry below gets an answer.
    cloud.switches.fail("/healthAlerts", 500, 1);
    open(Screens::BodyCondition);
    ASSERT_TRUE(confirmError());
    EXPECT_FALSE(isOnScreen("is fine"));
    tap("RetryButton");
    advance(1);
    // The alert sent above is one of those filtered out, so an answer that is not empty can still
    // mean fine.
    EXPECT_TRUE(isOnScreen("Mochi is fine."));
    shots("body_fine");
}
