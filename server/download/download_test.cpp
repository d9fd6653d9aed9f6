/*
 * Drives the download popup as an owner would, by tapping its buttons, and checks the status that
 * the waiting caller receives. The fixture's ask() registers packages, opens the question in a
 * task and leaves the result in `answer`, which stays empty as long as the popup waits. The tests
 * cover blocked input, the ways in which no download comes about, one question for several
 * directories, and the look in both languages.
 */
#include "server/download/download_confirm_progress.h"
#include "ui/screen/input_block.h"
#include "ui/testing/ui_fixture.h"

#include <QAccessible>

namespace {

using namespace quorAssetBundles;
using enum eStringID;
using Status = DownloadConfirmProgress::ConfirmStatus;
using DownloadStatus = DownloadConfirmProgress::DownloadStatus;

class DownloadQuestion : public UiTest {
public:
    DownloadQuestion() { loadScreenWithButton(); }

    void ask(const QStringList &packages, ServerDirectory directory = ServerDirectory::fashions)
    {
        AssetBundleMaster master;
        // 1'572'864 bytes are 1.5 MB, so two packages must be shown as 3.0MB.
        for (const QString &name : packages)
            master.assetBundleInfoMap[name] = {name, QString(32, '0'), 0, 1'572'864};
        AssetBundleLoader::Instance().SetMaster(directory, master);
        const auto wanted = std::make_shared<DownloadStatus>(directory);
        wanted->AddAssetList(packages);
        wanted->AddDownloadCountAndSize();

        if (!popup)
            popup = world().spawn<DownloadConfirmProgress>("DownloadProgress_Canvas");
        // Cleared first, so that an answer from the previous question cannot pass for the new one.
        answer.reset();
        // 3 dims behind both the question and the progress.
        tasks().run([=, this]() -> Task<> { answer = co_await popup->PopupConfirmDialog(wanted, 3); });
        step();
    }

    QPointer<DownloadConfirmProgress> popup;
    std::optional<Status> answer;
};

TEST_F(DownloadQuestion, IsAnsweredAndStoppedWhileInputIsBlocked)
{
    const InputBlock block;
    ask({"hat", "scarf"});
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_GUD_ASSETDL_REQ_DL_CUSTOMIZE)) && isOnScreen("3.0MB"));
    // Stopping does nothing while the question is open, and a tap beside the buttons is no answer
    // either.
    popup->OnClickStopDownload();
    tapAt({10, 10});
    EXPECT_FALSE(answer);

    tapText("Download");
    EXPECT_EQ(answer, Status::ConfirmDownload);
    const QString spoken =
        QAccessible::queryAccessibleInterface(item("DownloadProgress_Canvas"))->text(QAccessible::Name);
    EXPECT_TRUE(spoken.contains(textOf(QUOR_STR_INF_ASSETDL_DOWNLOAD_NOTE)));
    // The third finish is one more than the two packages, and the counter must stay at 2/2.
    for (const char *counter : {"1/2", "2/2", "2/2"}) {
        DownloadStatus::NotifyDownloadFinish();
        step();
        EXPECT_TRUE(isOnScreen(counter));
    }
    tapText("Cancel");
    EXPECT_EQ(popup->GetStatus(), Status::StopDownload);
    // The popup is gone but the block is still held: the exemption was for the popup alone, not
    // for the screen below it.
    tap("Below");
    EXPECT_EQ(tapsBelow(), 0);
}

TEST_F(DownloadQuestion, EndsWithoutADownloadWhenThereIsNoneItIsDeclinedOrItsSceneGoes)
{
    // With no packages the total is 0, so the call ends at once without a question.
    ask({});
    EXPECT_EQ(answer, Status::Nofile);
    EXPECT_FALSE(popup->item()->isVisible());

    ask({"soup"}, ServerDirectory::purchase_divided);
    EXPECT_TRUE(isOnScreen(textOf(QUOR_STR_GUD_ASSETDL_REQ_DL_FOOD)));
    tapText("Later");
    EXPECT_EQ(answer, Status::ConfirmCancel);
    EXPECT_FALSE(popup->item()->isVisible());

    ask({"soup"}, ServerDirectory::purchase_divided);
    pressBack();
    step();
    EXPECT_EQ(answer, Status::ConfirmCancel);

    ask({"card"}, ServerDirectory::messagecards);
    // Loading another screen destroys the popup during its wait, and the caller must still get an
    // answer.
    loadScreen();
    EXPECT_EQ(answer, Status::ConfirmCancel);
}

TEST_F(DownloadQuestion, ItsProgressStaysForAMomentWhileAnotherDownloadIsToCome)
{
    const auto all = std::make_shared<DownloadStatus>(ServerDirectory::purchase_divided);
    for (const ServerDirectory directory : {ServerDirectory::purchase_divided, ServerDirectory::fashions}) {
        // Asked and declined only because ask() registers the package for the directory, which has
        // to happen before `all` adds it.
        ask({"bowl"}, directory);
        tapText("Later");
        all->SetNewServerDirectory(directory);
        all->AddAssetList({"bowl"});
        all->AddDownloadCountAndSize();
    }
    tasks().run([=, this]() -> Task<> { co_await popup->askForAll(all); });
    step();
    tapText("Download");
    // These statuses hold no packages. It does not matter, as the stored answer is used and the
    // popup goes on showing `all`.
    const auto begin = [&](ServerDirectory directory) {
        tasks().run([=, this]() -> Task<> {
            co_await popup->PopupConfirmDialog(std::make_shared<DownloadStatus>(directory), 3);
        });
    };
    begin(ServerDirectory::purchase_divided);
    // The answer for fashions is still stored, so the popup closes after half a second: it is
    // there at 0.3 and gone at 0.6.
    popup->EnableProgressPopupCanvas(false);
    advance(0.3);
    EXPECT_TRUE(popup->isShown);
    advance(0.3);
    EXPECT_FALSE(popup->isShown);

    begin(ServerDirectory::fashions);
    advance(1);
    EXPECT_TRUE(popup->isShown);
    // The last stored answer has been used, so nothing more is to come and the popup closes
    // without delay.
    popup->EnableProgressPopupCanvas(false);
    EXPECT_FALSE(popup->isShown);
}

TEST_F(DownloadQuestion, LooksRightInBothLanguages)
{
    inBothLanguages([this] {
        ask({"hat", "scarf", "bow"});
        shotAfresh("download_question");
        ask({"hat", "scarf", "bow"});
        tap("YesButton");
        // One of three packages is finished, so the picture shows a bar that is partly filled.
        DownloadStatus::NotifyDownloadFinish();
        shotAfresh("download_progress");
    });
}

} // namespace
