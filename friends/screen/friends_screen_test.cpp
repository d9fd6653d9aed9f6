/*
 * Drives the friends screen through taps and shown texts against the fixture's cloud, and checks
 * what was sent, stored and displayed. Two tests do without the screen and check plain values: the
 * joining of pages and the changes in a profile draft. Failures are switched on just before the
 * step that should meet them, and the message is dismissed before the next step, so the order of
 * these lines matters. Later steps build on what earlier ones in the same test have left in the
 * cloud and on the screen.
 */
#include "engine/phone/picture_picker.h"
#include "friends/service/eat_with_friend.h"
#include "friends/service/friend_caches.h"
#include "friends/testing/friends_fixture.h"
#include "owner/session/session_helpers.h"
#include "owner/signin/sign_in.h"

#include <QPainter>

namespace {

using namespace quor_1072_friend_SM;
using Friends = FriendsTest;

TEST_F(Friends, APageHolderJoinsPagesAndCountsAtTheEnd)
{
    const auto page = [](int from, int count) {
        FriendList friends;
        for (int id = from; id < from + count; ++id)
            friends.append({.cdid = QString::number(id)});
        return friends;
    };
    // The pages joined, the next offset and the id of the last row. Ids 0 to 49 and 45 to 94 share
    // five friends, so 95 remain and the list is still open. A second page with nothing new closes
    // it with a total row. So does a page of 3, after which the 50 friends joined next no longer
    // count.
    const std::tuple<QList<FriendList>, int, QString> cases[] = {
        {{{}}, 0, ":Total:0"},
        {{page(0, 50)}, 50, "49"},
        {{page(0, 50), {}}, 50, ":Total:50"},
        {{page(0, 50), page(0, 50)}, 50, ":Total:50"},
        {{page(0, 50), page(45, 50)}, 95, "94"},
        {{page(0, 3), page(3, 50)}, 3, ":Total:3"},
    };
    for (const auto &[pages, offset, lastRow] : cases) {
        FriendListHolder holder;
        for (const FriendList &one : pages)
            holder.Concatenate(one);
        EXPECT_EQ(holder.nextOffset(), offset);
        EXPECT_EQ(holder.GetList().last().cdid, lastRow);
        // A total row at the end is the sign that no further page is to be read.
        EXPECT_EQ(holder.IsReadable(), !IsTotal(lastRow));
    }
}

TEST_F(Friends, TheListGrowsByPagesAndIsSortedAndNarrowed)
{
    cloud.load({"neighbourhood"});
    open();
    advance(1);
    look("list");
    QQuickItem *rows = item("FriendsPage/FriendRows");
    // One more page of 50 makes 100 rows. The next brings the last 18 friends and the row with
    // their number, hence 119.
    for (const int length : {100, 119}) {
        const qreal end = rows->property("contentHeight").toReal() - rows->height();
        rows->setProperty("contentY", end);
        ASSERT_TRUE(runUntil([&] { return shownFriends().size() == length; }));
        rest();
        // New rows are added below, and the list must not jump from where the owner has scrolled.
        EXPECT_EQ(rows->property("contentY"), end);
    }
    EXPECT_EQ(shownFriends().last(), "Number of friends: 118");

    choose("FriendsPage/OrderButton");
    look("order");
    chooseText("Name");
    // The order is asked of the cloud, by the English name.
    EXPECT_EQ(lastSent("robotFriends")["order"], "NAME_EN_ASC");
    EXPECT_TRUE(std::ranges::is_sorted(shownFriends()));

    const QStringList before = shownFriends();
    // Fails once, so the first choice of the filter must leave both the rows and the filter's text
    // as they were, and the second can succeed.
    cloud.switches.fail("robotFriends", 500, 1);
    choose("FriendsPage/FilterButton");
    chooseText("Kansai");
    dismiss(QUOR_STR_ERR_GENERAL_CLOUD_ERR);
    EXPECT_EQ(shownFriends(), before);
    EXPECT_EQ(*screen().lists->normal->filterText, "All");

    choose("FriendsPage/FilterButton");
    chooseText("Kansai");
    EXPECT_TRUE(shownFriends().contains("Yuzu") && !shownFriends().contains("Biscuit"));
}

TEST_F(Friends, ItStandsAfterThreeSlowAnswers)
{
    // With answers delayed by 1 and a limit of 3, the set-up can't wait for its many requests one
    // after the other. They have to go out side by side.
    cloud.switches.delay("", 1);
    load("1072_friend");
    EXPECT_TRUE(runUntil([] { return *screen().isReady; }, 3));
}

TEST_F(Friends, WhicheverRequestOfTheSetUpFailsTheOwnerIsToldAndLedBack)
{
    // The areas come first: once they have arrived, they aren't asked for again.
    const std::pair<const char *, bool> requests[] = {
        {"homeAreaAndRegion", true},   {"robotProfile", true},       {"robotFriends", true}, {"tutorialStatus", true},
        {"robotLinkageSetting", true}, {"GET /userItemList", false}, {"GET /items", false},
    };
    // Put in once, before the first visit, which must use it up although the set-up fails.
    app().HashAdd(GlobalParams::HASHKEY_FRIEND_UI_FRIEND_PROFILE_DIRECT, "friend-2");
    bool refuses = true;
    for (const auto &[request, isOfTheFriendService] : requests) {
        SCOPED_TRACE(request);
        cloud.switches.clear();
        // Flips at each turn, beginning with false: homeAreaAndRegion fails with 500, robotProfile
        // is refused, robotFriends fails with 500, and so on. The two shop requests fail with 500
        // whatever the flag says, as they don't belong to the friend service.
        if (refuses = !refuses; refuses && isOfTheFriendService)
            refuse(request, "ZRCF-E50001");
        else
            cloud.switches.fail(request, 500);
        load("1072_friend");
        ASSERT_TRUE(confirm(
            refuses && isOfTheFriendService ? QUOR_STR_ERR_FRIEND_503_ERR : QUOR_STR_ERR_GENERAL_CLOUD_ERR, 10));
        ASSERT_TRUE(runUntilScene(SceneRoute::of(Screens::RobotPage)->scene));
        // Lets the way back finish before the next request is tried.
        rest();
        EXPECT_FALSE(app().HashContainsKey(GlobalParams::HASHKEY_FRIEND_UI_FRIEND_PROFILE_DIRECT));
    }
}

TEST_F(Friends, AnOldFirmwareLeadsToTheUpdateOrBackAndAsksForNoFriends)
{
    cloud.robot().data("status/firmwareVersion").set("1.05");
    // The app must read the robot again to learn of the firmware set above.
    await(RiRode::SignIn::SetupRobotInfoCoroutine());
    emptyScreens(*this, {Screens::SystemUpdate});
    for (const int destination : {Screens::RobotPage, Screens::SystemUpdate}) {
        load("1072_friend");
        rest();
        // The same notice is answered in two ways: the back key leads to the robot page, the
        // button to the update.
        destination == Screens::RobotPage ? pressBack() : tapText(textOf(QUOR_STR_BTN_GENERAL_DO_UPDATE));
        advance(2);
        EXPECT_EQ(world().sceneName(), SceneRoute::of(destination)->scene);
    }
    // The firmware is checked before load(), so neither visit may get as far as the lists.
    EXPECT_TRUE(cloud.requests("robotFriends").isEmpty());
}

TEST_F(Friends, AFriendIsReadHiddenAndShownAgain)
{
    open();
    chooseText("Yuzu");
    look("friend");
    EXPECT_TRUE(isOnScreen("Kyoto") && isOnScreen("Sweet things"));
    // Opening the profile has marked it as read in the list too.
    EXPECT_FALSE(screen().lists->normal->list->find("friend-2")->isNewFeeding);

    choose("OtherButton");
    chooseText("Hide this friend");
    look("hide");
    // This refusal and the failure further down meet the request for the lists, which follows the
    // wish to hide. The old lists must stay, and so must the confirmation, to take another yes.
    refuse("robotFriends", "ZRCF-E50001");
    choose("HideConfirmation/YesButton");
    dismiss(QUOR_STR_ERR_FRIEND_503_ERR);
    // Three friends and the row with their number.
    EXPECT_EQ(shownFriends().size(), 4) << "a refusal leaves the lists";

    // The four failures are used up by the next yes, so the one after it gets through.
    cloud.switches.fail("robotFriends", 502, 4);
    choose("HideConfirmation/YesButton");
    dismiss(QUOR_STR_ERR_GENERAL_CLOUD_ERR);

    // The friend is already hidden on the cloud by now, and sending the wish again must still end
    // well.
    choose("HideConfirmation/YesButton");
    EXPECT_TRUE(isOnScreen("Yuzu has been hidden."));
    advance(4);
    EXPECT_EQ(shownFriends(), QStringList({"Biscuit", "Pepper", "Number of friends: 2"}));

    chooseText("Settings");
    look("settings");
    choose("HiddenRow");
    choose("HiddenFriends/FriendRows/Friend0");
    // On a page opened from the hidden friends, the main button shows the friend again.
    choose("FriendProfile/MainButton");
    EXPECT_TRUE(shownFriends().contains("Yuzu"));
    advance(4);
    back();
    pressBack();
    EXPECT_TRUE(runUntilScene(SceneRoute::of(Screens::RobotPage)->scene));
}

TEST_F(Friends, TheBackKeyLeavesAFriendForTheListEvenAfterHisMenu)
{
    open();
    chooseText("Yuzu");
    choose("OtherButton");
    const auto isOpen = [&] { return component<FriendProfilePage>("FriendProfile").panel->IsOpen(); };
    // The first back closes the menu and leaves the page open. The page must then have the back
    // key again for the second one.
    back();
    EXPECT_TRUE(isOpen());
    back();
    EXPECT_FALSE(isOpen());
}

TEST_F(Friends, AFriendFarDownTheListIsOpenedDirectlyAndInvited)
{
    cloud.load({"neighbourhood"});
    emptyScreens(*this, {Screens::Feeding});
    // SetupCoroutine takes this wish and opens the profile by its cdid, so the friend needn't be
    // on the first page of the list.
    app().HashAdd(GlobalParams::HASHKEY_FRIEND_UI_FRIEND_PROFILE_DIRECT, "friend-2");
    open();
    EXPECT_EQ(screen().friendPage->profile().name, "Yuzu");
    tap("FriendProfile/MainButton");
    EXPECT_TRUE(Util::Utility::IsShowLoadingIcon()) << "so that the owner invites nobody else meanwhile";
    ASSERT_TRUE(runUntil([] {
        // The download of the clothes may ask first, and the screen changes only after a yes.
        if (auto *download = world().findByType<DownloadConfirmProgress>(); download && download->isAsking)
            download->OnClickConfirmOK();
        return world().sceneName() == "1071_feed";
    }));
    const auto invitation = std::any_cast<EatWithFriendSettingInfo>(app().eatWithFriendSettingInfo);
    EXPECT_EQ(invitation.profiles.value(0).cdid, "friend-2");
    // The list isn't narrowed to nearby friends, so nearOnly is false and the invitation is
    // remote.
    EXPECT_TRUE(invitation.isRemote);
}

TEST_F(Friends, AnEditedProfileSendsOnlyWhatChanged)
{
    // A null and an empty string are equal to QString's ==, yet the draft must tell them apart:
    // the first is an area that was not set, the second is the choice of none.
    const QString unset, none = "";
    // What was shown, what was entered for a robot called Mochi, and the JSON expected, empty for
    // no change. Going from unset to none sends the area as "" and the nickname along with it,
    // while an area that stays unset is left out. "Mochi's owner" is the default nickname and goes
    // out as "", so it isn't stored as a name of its own.
    const std::tuple<ProfileDraft, ProfileDraft, QByteArray> cases[] = {
        {{"Hana", "JP-13"}, {"Hana", "JP-13"}, ""},
        {{"Hana", unset}, {"Aki", unset}, R"({"ownerNickname":"Aki"})"},
        {{"Hana", unset}, {"Hana", none}, R"({"homeArea":"","ownerNickname":"Hana"})"},
        {{"Hana", none}, {"Hana", none}, ""},
        {{"Hana", "JP-13"}, {"Mochi's owner", "JP-13"}, R"({"homeArea":"JP-13","ownerNickname":""})"},
    };
    for (const auto &[shown, edited, sent] : cases) {
        const auto change = edited.changeFrom(shown, "Mochi");
        EXPECT_EQ(change ? Util::ShrinkJson::ToJson(*change) : "", sent);
    }
}

TEST_F(Friends, WithAnotherHomeAreaTheOwnersDefaultNicknameStillFollowsTheRobotsName)
{
    cloud.robot().data("profile/ownerNickname").remove();
    cloud.robot().data("setting/general/name").set("Mocha"); // By another phone.
    open();
    chooseText("Profile");
    choose("EditButton");
    choose("HomeAreaRow");
    chooseText("Osaka");
    choose("ApplyButton");
    // The new area is stored, while the nickname stays empty: storing the default as text would
    // tie it to the robot's present name.
    EXPECT_EQ(cloud.robot().data("profile/homeArea").text(), "JP-27");
    EXPECT_EQ(cloud.robot().data("profile/ownerNickname").text(), "");
}

TEST_F(Friends, TheOwnProfileGetsANameAHomeWithItsDanceAndAPhoto)
{
    const QString path = fakePhone.picturesFolder() + "/wide.jpg";
    QImage wide(3000, 1500, QImage::Format_RGB32);
    wide.fill(Qt::darkCyan);
    // The left half stays dark cyan, which has no red in it, so the crop can be told by its
    // colour.
    QPainter(&wide).fillRect(1500, 0, 1500, 1500, Qt::red);
    wide.save(path);
    // Answers with the picture at once in place of the phone's own picker.
    shared<PicturePicker>().pick = [&](QString) -> Task<QString> { co_return path; };

    open();
    chooseText("Profile");
    look("own");
    choose("EditButton");
    choose("NicknameRow");
    type("ko");
    choose("NicknameEditor/CompleteButton");
    choose("HomeAreaRow");
    look("areas");
    chooseText("Osaka");
    choose("PhotoButton");
    look("photo_menu");
    chooseText("Choose from album");
    look("crop");
    const QPoint centre = centreOf(item("CropWindow"));
    // Pulls the picture 240 to the left, which brings its red right half into the window.
    drag(centre + QPoint(120, 0), centre - QPoint(120, 0));
    choose("Cropper/YesButton");
    look("editor");
    // Leaving with unsaved changes asks first, and Cancel goes back to the editor with the changes
    // kept.
    back();
    chooseText("Cancel");

    // The photo fails once, after the name and the area have been sent. The second Apply must send
    // the photo without repeating the profile, hence one updateRobotProfile in the end.
    cloud.switches.fail("POST /profile_photos", 500, 1);
    choose("ApplyButton");
    look("learned");
    EXPECT_TRUE(isOnScreen("started learning the Kansai dance"));
    back();
    dismiss(QUOR_STR_ERR_GENERAL_CLOUD_ERR);
    choose("ApplyButton");
    EXPECT_EQ(cloud.requests("updateRobotProfile").size(), 1);
    EXPECT_FALSE(screen().ownProfile->editPage->IsOpen());

    // Opened anew, so that what is shown comes from the cloud and not from the editor.
    open();
    chooseText("Profile");
    EXPECT_TRUE(isOnScreen("Osaka") && isOnScreen(cloud.robot().data("profile/ownerNickname").text()));
    EXPECT_TRUE(cloud.robot().data("profile/ownerNickname").text().endsWith("ko"));
    const QImage photo = FriendCaches::get().myProfileIconCache;
    ASSERT_EQ(photo.size(), QSize(1024, 1024));
    EXPECT_GT(qRed(photo.pixel(20, 20)), 200) << "the part that was dragged into view";

    choose("OwnProfileTab/DancesRow");
    look("dances");
    EXPECT_TRUE(isOnScreen("Paw Step (Kansai)") && isOnScreen("??? ????"));

    // Signing out must clear the cached profile, or the next owner would find it.
    Util::Utility::SignOut(false);
    EXPECT_FALSE(FriendCaches::get().myProfileCache);
}

TEST_F(Friends, FriendsNearbyComeByEventOrByPollingOrNotAtAll)
{
    open();
    const auto narrowTo = [&](const QString &filter) {
        choose("FriendsPage/FilterButton");
        // Forgotten once the menu is open, so the counts below belong to the choice alone.
        cloud.forgetRequests();
        tapText(filter);
        advance(0.5);
        rest();
    };
    narrowTo("Friends nearby");
    EXPECT_EQ(shownFriends(), QStringList({"Yuzu", "Number of friends: 1"}));
    EXPECT_EQ(cloud.requests("robotEncounterLatest").size(), 1);

    narrowTo("All");
    // Without the event the screen has to ask again: two requests for the encounter instead of
    // one, with the same friend found.
    cloud.robot().data("sendsNoEncounterEvent").set(true);
    narrowTo("Friends nearby");
    EXPECT_EQ(shownFriends().size(), 2);
    EXPECT_EQ(cloud.requests("robotEncounterLatest").size(), 2);

    narrowTo("All");
    // A silent robot gives a message, and the list keeps its three friends and the row with their
    // number.
    cloud.switches.robotTemper = Temper::Silent;
    narrowTo("Friends nearby");
    EXPECT_TRUE(isOnScreen("Cannot communicate with mivo."));
    EXPECT_EQ(shownFriends().size(), 4);
    chooseText("OK");

    cloud.switches.robotTemper = Temper::Obedient;
    narrowTo("Friends nearby");
    // The list is still narrowed to nearby friends, so hiding one fetches that list again while
    // the robot is silent. It must succeed without a new encounter.
    cloud.switches.robotTemper = Temper::Silent;
    chooseText("Yuzu");
    choose("OtherButton");
    chooseText("Hide this friend");
    choose("HideConfirmation/YesButton");
    EXPECT_TRUE(isOnScreen("Yuzu has been hidden.")) << "that needs no robot";
}

TEST_F(Friends, DancesAreExplainedOnceAndAFailedListCloses)
{
    // The explanation counts as not yet seen, and the stored progress can't be parsed. The screen
    // must open in spite of that.
    FriendDanceTutorialPopupController::SaveFriendDanceTutorialFlag(Cloud::robotId, false);
    Prefs::SetString("FriendDanceProgressUpdatedAt", "{damaged");
    // Without a home area the dance news lead to the choice of one.
    cloud.robot().data("profile/homeArea").remove();
    open();
    look("dance_tutorial");
    chooseText("Set a home area");
    // The button leads to the profile's editor. The screen is looked up anew at each try and may
    // be absent for a moment.
    ASSERT_TRUE(
        runUntil([] { return world().findByType<FriendsScreen>() && screen().ownProfile->editPage->IsOpen(); }));
    rest();

    app().HashAdd(GlobalParams::HASHKEY_FRIEND_UI_DANCE_DIRECT, "friend-1");
    // The popup must close by itself when its list is refused, after the owner has been told.
    refuse("robotFriendAbilityContentProgress", "ZRCF-E50001");
    open();
    dismiss(QUOR_STR_ERR_FRIEND_503_ERR);
    EXPECT_FALSE(screen().m_friendDanceParamPopupController->IsOpen());

    cloud.robot().data("danceSteps/dance-JP-E-step").set(Object{{"count", 3}, {"at", 1000}});
    open();
    EXPECT_TRUE(isOnScreen("the whole Kanto dance"));
    tapText("Go to Tricks");
    // Read right after the tap, before the next screen can take the value out.
    EXPECT_EQ(app().HashGet<QString>(GlobalParams::HASHKEY_TARGET_CMID), "dance-JP-E-step");
    ASSERT_TRUE(runUntilScene(SceneRoute::of(Screens::Tricks)->scene));
    // The dance is still complete on the cloud, but the news of it has been told and must not come
    // again.
    open();
    EXPECT_FALSE(isOnScreen("the whole Kanto dance"));
}

} // namespace
