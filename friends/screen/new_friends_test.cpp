#include "engine/qr/qr_code.h"
#include "engine/testing/fake_camera.h"
#include "friends/code/friend_code.h"
#include "friends/fashion/select_fashion.h"
#include "friends/history/history_popup.h"
#include "friends/testing/friends_fixture.h"
#include "standin/services/friendships.h"

namespace {

class NewFriends : public FriendsTest {
public:
    // The picture is in place before the row is chosen, so the scanner finds the code as soon as
    // it looks.
    void scan(const QString &text)
    {
        shared<FakeCamera>().sees = QrCode::write(text);
        choose("ScanRow");
    }
    // Reads the code back from the drawn item. Callers take value(), which throws and so fails the
    // test if the text is no code.
    std::optional<QRCodeBody> ownCode() { return QRCodeBody::fromCode(object("OwnCode")->property("text").toString()); }
};

TEST_F(NewFriends, AScannedCodeMakesAFriendAndAnyOtherTextIsExplained)
{
    open();
    choose("AddFriendButton");
    look("add");
    // From top to bottom: plain text, an encrypted text that isn't JSON, a code without a key, a
    // robot who is a friend already, and a key that doesn't match. The first three share one
    // message, as none of them is a usable code.
    const std::pair<QString, eStringID> refused[] = {
        {"hello", QUOR_STR_ERR_ADD_FRIEND_QR_ADD_FRIEND},
        {Util::Utility::Encrypt("no JSON"), QUOR_STR_ERR_ADD_FRIEND_QR_ADD_FRIEND},
        {QRCodeBody{.cdid = "friend-4"}.toCode(), QUOR_STR_ERR_ADD_FRIEND_QR_ADD_FRIEND},
        {QRCodeBody{"friend-1", "key-biscuit"}.toCode(), QUOR_STR_ERR_ADD_FRIEND_QR_FRIEND_NOW},
        {QRCodeBody{"friend-4", "old key"}.toCode(), QUOR_STR_ERR_ADD_FRIEND_QR_EXPIRED},
    };
    for (const auto &[text, message] : refused) {
        scan(text);
        dismiss(message);
    }

    // An empty picture stands for a camera that delivers nothing. Afterwards both the camera and
    // the loading icon must be gone, hence the "or" inside EXPECT_FALSE.
    shared<FakeCamera>().sees = {};
    choose("ScanRow");
    dismiss(QUOR_STR_ERR_GENERAL_CAMERA);
    EXPECT_FALSE(shared<FakeCamera>().isOpen() || Util::Utility::IsShowLoadingIcon()) << "it gave no picture";

    // This code is made from the cloud's own record of friend-4, unlike the made-up key above, so
    // it leads on to the question whether to add Kinako.
    scan(standin::friendCodeOf(cloud.data("neighbours/friend-4")));
    ASSERT_TRUE(runUntil([&] { return isOnScreen("Do you want to add Kinako"); }));
    rest();
    choose("AddConfirmation/YesButton");
    look("greeting");
    choose("AddFriend/FriendProfilePopup/YesButton");
    choose("Souvenir/YesButton");
    EXPECT_TRUE(shownFriends().contains("Kinako"));
}

TEST_F(NewFriends, AScannerWithoutAPermissionOrACameraSaysWhich)
{
    open();
    choose("AddFriendButton");
    fakePhone.state.missingPermissions = {"android.permission.CAMERA"};
    tap("ScanRow");
    advance(1);
    // The refusal answers a question that the tap raises, so it can only come after the tap and
    // some time for the question to appear.
    fakePhone.answerPermission(false);
    dismiss(QUOR_STR_ERR_REGST_AND_PERMISSION_CAMERA);

    // With the permission no longer missing, what remains to go wrong is the camera itself, and
    // the message has to be the other one.
    fakePhone.state.missingPermissions.clear();
    choose("ScanRow");
    emit shared<FakeCamera>().feed->failed();
    dismiss(QUOR_STR_ERR_GENERAL_CAMERA);
    look("no_camera");
}

TEST_F(NewFriends, TwoOwnersWhoScanEachOtherAtOnceSeeTheFriendshipInTheirLists)
{
    open();
    choose("AddFriendButton");
    scan(standin::friendCodeOf(cloud.data("neighbours/friend-4")));
    // The friendship begins in the cloud between the scan and the Yes, so the request comes too
    // late and is refused. The list must show Kinako all the same, which it can only do if it is
    // read again after that refusal.
    standin::beginFriendship(cloud, cloud.data("robots/mivo-1"), "friend-4");
    choose("AddConfirmation/YesButton");
    dismiss(QUOR_STR_ERR_ADD_FRIEND_QR_FRIEND_NOW);
    EXPECT_TRUE(shownFriends().contains("Kinako"));
}

TEST_F(NewFriends, AFriendWhoWasAddedWithoutAnAnswerIsInTheList)
{
    open();
    choose("AddFriendButton");
    scan(standin::friendCodeOf(cloud.data("neighbours/friend-4")));
    // Set after the scan, so that only the registration itself is slow. The owner gets an error
    // although the cloud has registered the friend, and the list has to find that out.
    cloud.switches.delay("registRobotFriendByQRCode", 60, 2);
    choose("AddConfirmation/YesButton");
    dismiss(QUOR_STR_ERR_GENERAL_CLOUD_ERR);
    EXPECT_TRUE(runUntil([&] { return shownFriends().contains("Kinako"); }));
}

TEST_F(NewFriends, TheScannersCameraRestsInTheBackground)
{
    open();
    choose("AddFriendButton");
    choose("ScanRow");
    world().setInBackground(true);
    step(5);
    EXPECT_FALSE(shared<FakeCamera>().isOpen());

    // The picture changes while the app is in the background. Nobody chooses ScanRow again, so the
    // dialog below proves that the camera resumed by itself.
    shared<FakeCamera>().sees = QrCode::write("hello");
    world().setInBackground(false);
    dismiss(QUOR_STR_ERR_ADD_FRIEND_QR_ADD_FRIEND);
}

TEST_F(NewFriends, WhoeverScannedTheOwnCodeIsGreetedIfTheFriendsWereKnownBefore)
{
    // Without any friends at the start, the count is 0 and whoever turns up later is certainly
    // new.
    cloud.robot().data("friends").set(Object());
    open();
    EXPECT_EQ(shownFriends(), QStringList{"Number of friends: 0"});
    choose("AddFriendButton");
    choose("ShowCodeRow");
    look("code");
    const QString oldKey = ownCode().value().key;
    choose("RenewButton");
    choose("RenewConfirmation/YesButton");
    EXPECT_NE(ownCode().value().key, oldKey);
    // A key that merely differs from the old one is not enough: others can only use the code if it
    // carries the key that the cloud holds.
    EXPECT_EQ(ownCode().value().key, cloud.robot().data("qrKey/key").text());

    // This happens while the own code is on show. Leaving that page is what brings the greeting,
    // by comparing the friends with those known when the code was drawn.
    standin::beginFriendship(cloud, cloud.data("robots/mivo-1"), "friend-4");
    back();
    EXPECT_TRUE(isOnScreen("A new friend has been added."));
    back();
    back();

    // This one failure leaves the page without a list of known friends. It must then greet nobody,
    // rather than take Kinako for a newcomer.
    cloud.switches.fail("robotFriendIds", 500, 1);
    choose("ShowCodeRow");
    back();
    EXPECT_FALSE(isOnScreen("A new friend has been added.")) << "Kinako is still marked new, but was known";
}

TEST_F(NewFriends, ACodeThatIsDrawnAgainForgetsWhoWasKnownAtTheLastOne)
{
    open();
    choose("AddFriendButton");
    choose("ShowCodeRow");
    standin::beginFriendship(cloud, cloud.data("robots/mivo-1"), "friend-4");
    // The friend list fails on leaving, so this visit ends with an error while its known friends
    // have already been noted.
    cloud.switches.fail("robotFriends$", 502, 4);
    back();
    dismiss(QUOR_STR_ERR_GENERAL_CLOUD_ERR);

    cloud.switches.hold("robotFriendIds");
    choose("ShowCodeRow");
    // Opening the page has sent a request for the ids, which is still held. Forgetting it here
    // means that the check below counts only what leaving the page sends. A list kept from the
    // first visit would cause such a request.
    cloud.forgetRequests();
    pressBack();
    advance(2);
    EXPECT_TRUE(cloud.requests("robotFriendIds").isEmpty());
}

TEST_F(NewFriends, AnAnswerWithoutItsKeyOrProfileIsNoSuccess)
{
    const Object empty{{"data", Object()}};
    open();
    // The envelope is complete and only the profile's body is empty, so the answer looks like a
    // success until the profile itself is read.
    const Object nobody{{"robotFriendProfile", Object{{"body", Object()}}}};
    cloud.switches.answer("robotFriendProfile$", Object{{"data", nobody}}, 1);
    chooseText("Yuzu");
    dismiss(QUOR_STR_ERR_GENERAL_CLOUD_ERR);

    choose("AddFriendButton");
    cloud.switches.answer("robotProfileByQRCode", empty);
    scan(standin::friendCodeOf(cloud.data("neighbours/friend-4")));
    dismiss(QUOR_STR_ERR_GENERAL_CLOUD_ERR);

    choose("ShowCodeRow");
    const QString key = ownCode().value().key;
    cloud.switches.answer("updateRobotQRCodeKey", empty);
    choose("RenewButton");
    choose("RenewConfirmation/YesButton");
    dismiss(QUOR_STR_ERR_GENERAL_CLOUD_ERR);
    // A renewal that brings no key must leave the old code on show.
    EXPECT_EQ(ownCode().value().key, key);

    // The empty answers are withdrawn first. Now the cloud does renew the key but answers too
    // late, and the page, which still has its confirmation open, is asked once more.
    cloud.switches.clear();
    cloud.switches.delay("updateRobotQRCodeKey", 60, 2);
    tap("RenewConfirmation/YesButton");
    dismiss(QUOR_STR_ERR_GENERAL_CLOUD_ERR);
    advance(1);
    EXPECT_NE(ownCode().value().key, key) << "it was renewed all the same";
    // After the error the page has to show the cloud's new key, since the old one would be of no
    // use to whoever scans it.
    EXPECT_EQ(ownCode().value().key, cloud.robot().data("qrKey/key").text());
}

TEST_F(NewFriends, AScreenWithoutAProfileOfItsOwnIsntOpened)
{
    // The empty profile is given once, for the load that follows. Confirming the error must lead
    // to the robot's page instead of leaving a friends screen without an owner.
    cloud.switches.answer("robotProfile", Object{{"data", Object()}}, 1);
    load("1072_friend");
    ASSERT_TRUE(confirm(QUOR_STR_ERR_GENERAL_CLOUD_ERR, 10));
    EXPECT_TRUE(runUntilScene(SceneRoute::of(Screens::RobotPage)->scene));
}

TEST_F(NewFriends, OnlyTheOwnCodeNeedsAKeyAndAsksForItAgain)
{
    cloud.robot().data("qrKey").remove();
    // Neither the absent key nor the failing request may hinder opening the screen or the page for
    // adding friends, as no dialog is dismissed here.
    cloud.switches.fail("robotQRCodeKey", 500, 1);
    open();
    choose("AddFriendButton");

    const Object empty{{"data", Object()}};
    const Object keyless{{"data", Object{{"robotQRCodeKey", Object{{"response", Object{{"result", "SUCCESS"}}}}}}}};
    // Functions, so that each failure is set only for its own try. The first two spoil reading the
    // key. The last two spoil making one, which is needed because the cloud has none.
    const std::function<void()> failures[] = {
        [&] { cloud.switches.fail("robotQRCodeKey", 500, 1); },
        [&] { cloud.switches.answer("robotQRCodeKey", keyless, 1); },
        [&] { cloud.switches.fail("updateRobotQRCodeKey", 500, 1); },
        [&] { cloud.switches.answer("updateRobotQRCodeKey", empty, 1); },
    };
    for (const auto &fail : failures) {
        fail();
        choose("ShowCodeRow");
        dismiss(QUOR_STR_ERR_GENERAL_CLOUD_ERR);
        EXPECT_FALSE(world().find("OwnCode"));
    }
    // With no failure left, the same row makes a key and shows it, so the earlier tries have not
    // blocked the page.
    choose("ShowCodeRow");
    EXPECT_EQ(ownCode().value().key, cloud.robot().data("qrKey/key").text());
}

TEST_F(NewFriends, MealsWhoseCardsAreToBeLoadedLaterAreNoFailure)
{
    open();
    chooseText(textOf(QUOR_STR_BTN_FRIEND_PROFILE));
    tap("OwnProfileTab/HistoryRow");
    auto &download = *world().findByType<DownloadConfirmProgress>();
    ASSERT_TRUE(runUntil([&] { return *download.isAsking; }, 10));
    // Declining the download is the owner's choice. It must neither be reported as missing
    // pictures nor open an empty history.
    download.OnClickConfirmCancel();
    rest();
    EXPECT_FALSE(isOnScreen(textOf(QUOR_STR_ERR_PROFILE_NO_IMAGE)));
    EXPECT_FALSE(world().findByType<RiRode::History::HistoryPopupController>()->IsOpen());
}

TEST_F(NewFriends, TheSearchRecommendsFirstAndKeepsItsCriteria)
{
    open();
    choose("AddFriendButton");
    choose("SearchRow");
    look("search");
    // Only the language is sent at first, because criteria that are not specified are left out of
    // the request.
    EXPECT_EQ(lastSent("candidateRobotFriends")["criteria"], Object({{"language", "EN"}}));

    choose("CriteriaButton");
    chooseText("Sex");
    chooseText("Girl");
    chooseText("Birth month");
    chooseText("Born in January");
    chooseText("Born in March");
    look("months");
    // Months need a confirmation: January and then March were tapped, and Yes takes the last one.
    // May is tapped afterwards but left with back, so the request below still has birthMonth 3.
    choose("FriendMatchingPopup/ChoiceSheet/YesButton");
    chooseText("Birth month");
    chooseText("Born in May");
    back();
    chooseText("Country/area");
    chooseText("Kanto");
    look("criteria");
    choose("SearchButton");
    EXPECT_EQ(lastSent("candidateRobotFriends")["criteria"],
              Object({{"birthMonth", 3}, {"gender", "FEMALE"}, {"language", "EN"}, {"region", "JP-E"}}));
    EXPECT_TRUE(isOnScreen("Sex: Girl Date of birth: Born in March Country/area: Kanto"));
    chooseText("Kinako");
    look("candidate");
    back();

    choose("CriteriaButton");
    chooseText("Friend's name");
    type("Nobody");
    choose("NameEditor/CompleteButton");
    choose("SearchButton");
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_GUD_FOOD_W_NEW_FRIEND_FRIEND_NONE)));

    back();
    choose("SearchRow");
    // Opening the search anew asks for recommendations with the language alone, although the name
    // from the last search was kept and is shown among the criteria.
    EXPECT_EQ(lastSent("candidateRobotFriends")["criteria"], Object({{"language", "EN"}}));
    EXPECT_EQ(FriendMatchingPopupManager::in(screen().searchPlace).criteriaLabels->value("name"), "Nobody");
}

TEST_F(NewFriends, TheMealsWithFriendsOpenFromTheProfile)
{
    cloud.robot().data("friends/friend-2/isHidden").set(true); // Yuzu can be visited though the list leaves him out.
    speakJapanese();
    open();
    look("list");
    choose("FriendsPage/FriendRows/Friend0");
    look("friend");
    back();
    choose("AddFriendButton");
    look("add");
    back();
    chooseText(textOf(QUOR_STR_BTN_FRIEND_PROFILE));
    look("own");
    const auto &history = *world().findByType<RiRode::History::HistoryPopupController>();
    // The question about the download may or may not come up, so it is answered inside the wait,
    // whenever it is found asking, until the history is open.
    const auto openBy = [&](const QString &row) {
        tap(row);
        EXPECT_TRUE(runUntil(
            [&] {
                if (auto *download = world().findByType<DownloadConfirmProgress>(); download->isAsking)
                    download->OnClickConfirmOK();
                return history.IsOpen();
            },
            10));
        rest();
    };
    openBy("OwnProfileTab/HistoryRow");
    look("history");

    choose("Diary/Friend Yuzu");
    back();
    EXPECT_TRUE(history.IsOpen());
    // The second visit to Yuzu opens the history from the friend's own page. Going back from there
    // must not bring up the diary again, in contrast to the first visit above.
    choose("Diary/Friend Yuzu");
    drag({200, 500}, {200, 20});
    advance(1); // A tap on a page that still springs back would only stop it.
    openBy("FriendProfile/PageBody/HistoryRow");
    back();
    back();
    EXPECT_FALSE(history.IsOpen()) << "it was left from that page";
}

TEST_F(NewFriends, WearablesAreTriedOnAndWhatWasAppliedBeforeAFailureStays)
{
    // Reads what the cloud holds, not what the robot on the screen wears, since the two differ
    // until Apply has gone through.
    const auto worn = [&] {
        QStringList ids;
        for (const auto &use : cloud.data("owner/uses").children())
            ids.append(use["itemId"].text());
        return ids;
    };
    // Leaves a single use, so the robot starts with its collar and without a hat.
    cloud.data("owner/uses").set(QJsonArray{cloud.data("owner/uses").find("itemType", 2001).value().value()});
    open();
    chooseText("Profile");
    choose("WearablesRow");
    choose("DownloadProgress_Canvas/YesButton");
    ASSERT_TRUE(runUntil([&] { return isOnScreen("Headgear"); }));
    rest();
    look("wardrobe");
    EXPECT_TRUE(world().find("red_collar"));

    choose("Part0");
    chooseText("Take off");
    EXPECT_FALSE(world().find("red_collar"));
    choose("Part1");
    for (const char *answer : {"FashionChooser/YesButton", "FashionChooser/NoButton"})
        EXPECT_FALSE(item(answer)->isEnabled()) << "there is no hat to wear or to take off";
    look("no_hat");
    choose("Item0");
    look("hats");
    chooseText("Wear this");

    // Apply has two changes to send: taking off the collar, which succeeds, and putting on the
    // hat, which fails. An empty list afterwards shows that the first was kept and not undone.
    cloud.switches.fail("PUT /items/ITEM_020020000000002$", 502, 2);
    chooseText("Apply");
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR)));
    chooseText("OK");
    EXPECT_EQ(worn(), QStringList());

    choose("Part1");
    choose("Item1");
    if (isOnScreen("download"))
        choose("DownloadProgress_Canvas/YesButton");
    ASSERT_TRUE(runUntil([&] { return isOnScreen("Fashion floor"); }));
    rest();
    back();
    chooseText("Wear this");

    // This time the hat is put on in the cloud but the answer is late. The second Apply has to
    // notice that and not repeat the request.
    cloud.switches.delay("PUT /items/ITEM_020020000000002$", 60, 1);
    tapText("Apply");
    ASSERT_TRUE(runUntil([&] { return isOnScreen(textOf(QUOR_STR_ERR_GENERAL_CLOUD_ERR)); }));
    rest();
    chooseText("OK");
    chooseText("Apply");
    EXPECT_TRUE(isOnScreen("Practice logs"));
    EXPECT_EQ(worn(), QStringList{"ITEM_020020000000002"}) << "To put it on twice would take it off";
}

} // namespace
