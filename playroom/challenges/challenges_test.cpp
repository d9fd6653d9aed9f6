/*
 * Checks the campaign master against a fake cloud and robot, first through an opened play room,
 * where trophies land on stands and answer a tap, then by asking the master directly about dates,
 * regions and consent. The helpers write JSON into the cloud, and the master reads it at its next
 * update.
 */
#include "core/time/server_date_time.h"
#include "playroom/challenges/challenge_event_master.h"
#include "playroom/scene/testing/play_room_fixture.h"

using ChallengeEvent::ChallengeEventMaster;

namespace {

class Challenges : public PlayRoomTest {
public:
    Challenges() { cloud.load({"seasons"}); }

    void publish(const QString &events)
    {
        cloud.putStaticFile("public/mobileapp/mivo_challenge_info/EventInfo.json",
                            ("{\"events\": [" + events + "]}").toUtf8());
        await(master.UpdateEventMaster());
    }
    // `tags` is raw JSON, quotes included, so the default gives an empty list. The id fills each
    // %1: "walk" gets the badge "walk-badge".
    static QString campaign(const QString &id, const QString &endAt, const QString &tags = {})
    {
        return QString(R"({"eventId": "%1", "targetRegions": ["J1"], "photoTags": [%3], "tos": {},
            "eventTimeline": {"startAt": "2026-01-01T00:00:00Z", "endAt": "%2"}, "participationBadgeIds": ["%1-badge"],
            "campaignSiteUri": {"J1": {"ja": {"linkUri": "http://localhost/%1"}}}})")
            .arg(id, endAt, tags);
    }
    void award(const QList<std::pair<QString, QString>> &trophies)
    {
        // An array keeps order and repeats. The date is the same throughout, so only the place in
        // the list tells two equal trophies apart.
        QJsonArray list;
        for (const auto &[eventId, trophyId] : trophies)
            list.append(QJsonObject{{"eventId", eventId}, {"trophyId", trophyId}, {"updatedAt", 1}});
        cloud.robot().data("trophies").set(list);
    }

    ChallengeEventMaster &master = ChallengeEventMaster::Instance();
};

TEST_F(Challenges, FourOfFiveTrophiesFindAStandAndOpenTheCampaignsPage)
{
    const std::pair<QString, QString> gold{"smile-photos", "smile-gold"}, silver{"smile-photos", "smile-silver"};
    // The unknown event and the badge take no stand. Silver, gold, gold, gold fill 01 to 04, and
    // the last silver finds none left.
    award({{"forgotten", "smile-gold"}, {"smile-photos", "smile-badge"}, silver, gold, gold, gold, silver});
    open();
    const auto timesInRoom = [](const QString &name) {
        return std::ranges::count(SceneTree::subtree(world().root()), name, &QObject::objectName);
    };
    EXPECT_TRUE(world().find("trophy_root_01/smile-silver") && world().find("trophy_root_04/smile-gold"));
    EXPECT_EQ(timesInRoom("smile-silver"), 1);

    tapThing("trophy_root_02", 0.1f);
    shot("trophies");
    EXPECT_EQ(fakePhone.asked.browserPages.value(0), QUrl(cloud.origin() + "/site/smile-photos"));

    world().destroy(object("trophy_root_01"));
    step();
    await(master.PutTrophy());
    // The silver whose stand is gone does not move to another one.
    EXPECT_EQ(timesInRoom("smile-silver"), 0);
}

TEST_F(Challenges, ThePhotoScreensAndHomeLearnWhichCampaignIsOpen)
{
    award({{"over", "over-badge"}, {"walk", "walk-badge"}});
    publish(campaign("over", "2026-05-19T00:00:00Z", R"("old")") + ',' + campaign("unreadable", "soon", R"("odd")")
            + ',' + campaign("walk", "2030-01-01T00:00:00Z") + ','
            + campaign("photo", "2030-01-01T00:00:00Z", R"("smile")"));
    await(master.UpdateEventUserInfo());
    // The later time counts, so setting the phone back must not reopen "over", whose tag "old"
    // would come first.
    clock.setUtc(clock.utc().addDays(-10)); // The network's time is known by now.
    // "over" has ended, "unreadable" has no valid end and "walk" has no tags, which leaves
    // "photo".
    EXPECT_EQ(master.GetTopOpenCIEventCITag(), QStringList{"smile"});
    EXPECT_EQ(master.GetJoiningTopEventInfo().value().eventId, "walk");
    EXPECT_EQ(master.GetEventCampaignSiteURLByEventId("walk"), "http://localhost/walk");

    // Without "tos" the new list is refused and the former one stays.
    publish(campaign("broken", "2030-01-01T00:00:00Z").replace("tos", "other"));
    EXPECT_TRUE(master.GetEventInfoByEventId("walk"));
    Prefs::SetEnum("UserRegion", UserRegion::US);
    EXPECT_FALSE(master.IsExistOpenEvent());

    master.SetTosAgree("photo", true);
    // A second consent must not store the id twice.
    master.SetTosAgree("photo", true);
    EXPECT_EQ(Prefs::GetString("ChallengeEventTosAgree"), R"({"eventIds":["photo"]})");
    master.SetTosAgree("photo", false);
    EXPECT_FALSE(master.IsTosAgree("photo"));
}

} // namespace
