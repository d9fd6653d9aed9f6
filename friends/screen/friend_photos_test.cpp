/*
 * Checks when a friend's photo is asked for again and what a profile card shows while a photo is
 * late or missing. The fixture's cloud records the requests and can be told to fail them.
 */
#include "friends/testing/friends_fixture.h"

namespace {

using FriendPhotos = FriendsTest;

TEST_F(FriendPhotos, OnlyAFreshAndWholeFileSavesTheRequest)
{
    FriendIconManager &icons = FriendIconManager::Instance();
    const auto requestsFor = [&](double updateAt, const QString &cdid = "friend-1") {
        loadQml("Item {}");
        cloud.forgetRequests();
        const FriendPhoto photo{cdid, "photo", "WHITE", updateAt};
        const TaskHandle loading = icons.Load(photo);
        // Begun while the first load is under way, so a count of 1 also shows that both share one
        // request.
        icons.Load(photo);
        EXPECT_TRUE(runUntil([&] { return !loading.isRunning(); }));
        EXPECT_EQ(icons.Get(photo).image.width(), 256);
        return cloud.requests("robotFriendProfilePhoto").size();
    };
    EXPECT_EQ(requestsFor(100), 1);
    // 0.0005 later still counts as the same photo, 0.002 later doesn't.
    EXPECT_EQ(requestsFor(100.0005), 0);
    EXPECT_EQ(requestsFor(100.002), 1);

    QFile file(fakePhone.cacheFolder() + "/friend_icon/friend-1-256");
    ASSERT_TRUE(file.resize(file.size() / 2));
    EXPECT_EQ(requestsFor(100), 1);

    // From friend_icon this id would lead one folder up, to the path checked below.
    FriendIconManager::SaveToFile("../outside", 1, "", 256);
    EXPECT_FALSE(QFile::exists(fakePhone.cacheFolder() + "/outside-256"));
}

TEST_F(FriendPhotos, ACardDropsThePhotoOfTheRobotBefore)
{
    loadQml("import Mivo.Friends; Item { FriendProfileContent {} }");
    auto *card = world().findByType<FriendProfileContent>();
    card->Setup({.cdid = "friend-1", .profilePhotoId = "photo"});
    // The first photo may still be on its way, and what arrives late for friend-1 must not reach
    // this card.
    card->Setup({.cdid = "friend-2", .bodyColor = "BROWN"});
    advance(1);
    EXPECT_EQ(card->icon->value("name"), "icons/puppy_brown");

    cloud.switches.fail("robotFriendProfilePhoto", 404);
    card->Setup({.cdid = "friend-3", .profilePhotoId = "photo", .bodyColor = "BROWN"});
    EXPECT_FALSE(card->icon->value("isKnown").toBool());
    advance(1);
    EXPECT_EQ(card->icon->value("name"), "icons/puppy_brown") << "no ring turns for ever";
}

} // namespace
