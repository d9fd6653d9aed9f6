/*
 * Keeps the answer about the owner's present box, derives from it the box in the room and the list
 * on the page, and receives one present or all of them. UserPresentResponse is the shared state:
 * CreateUserPresentContentList turns it into rows and texts, SetPresentBox into the look of the
 * box, so both have to follow a change to it. m_isOutdated marks an answer that is still shown but
 * must be fetched again even when the cache is allowed. Receiving quotes the current coins, and
 * afterwards reads the box again or, if that fails, takes the presents out locally.
 */
#include "feeding/presents/present_list.h"

#include "core/analytics/action_log_controller.h"
#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "feeding/scene/feed_controls.h"
#include "feeding/scene/feed_mode_manager.h"
#include "server/shop/feed_utility.h"
#include "shop/catalogue/feed_marks.h"
#include "ui/popups/dialog_managers.h"

using enum eStringID;
using Status = quorAPIResponse_PurchaseBase;

namespace {

constexpr int backKeyId = 1071004;

// The number is read without a check, so callers pass only presents that have one. A missing or
// unreadable expiry date leaves the period empty; others are shown in the phone's local time.
RowModel::Row rowOf(const quorAPIResponse_PurchaseGetUsersPresents::Present &present,
                    const FeedUtility::FeedList &foods)
{
    const int type = present.type.value_or(0);
    QString period;
    if (const auto expiry = Util::DateUtility::Parse(present.expireDate)) {
        const QDateTime local = expiry->toLocalTime();
        period = textOf(QUOR_STR_VAL_PRESENTBOX_BOX_LIMIT)
                     .replace("[DATE]", Util::DateUtility::ToYYYYMMDD(local) + local.toString(" HH:mm"));
    }
    const QString name = FeedUtility::GetItemNameRemovedNewLine(present.itemName);
    return {{"id", present.presentId},
            {"icon", FeedUtility::rewardIcon(foods, type, present.itemId)},
            {"name", FeedUtility::GetItemNameWithNumText(name, *present.num, type)},
            {"detail", present.message},
            {"period", period}};
}

} // namespace

Task<> UserPresentListController::UserPresentDistributionsUpdateCoroutine()
{
    const ApiProc proc = co_await send(quorAPIRequest_PurchasePostUsersDistributions(Shop::ownerId()));
    const auto answer = proc->read<Status>();
    // She hasn't asked for it, and a refusal without words is no news to her.
    if (!answer || answer->statusInfo.value_or(Status::StatusInfo()).IsNeedErrorPopup())
        co_await Shop::readOrExplain<Status>(proc);
    co_await UpdateUserPresentCoroutine(false, false);
}

Task<> UserPresentListController::UpdateUserPresentCoroutine(bool isUseCache, bool isShowLoadingIcon)
{
    // A failed read leaves both the old answer and the outdated mark in place, so the next call
    // tries again even with the cache allowed.
    if (!isUseCache || !UserPresentResponse || m_isOutdated) {
        if (const PresentBox::Presents answer =
                co_await PresentBox::UpdateUserPresentCoroutineCore(isShowLoadingIcon)) {
            UserPresentResponse = answer;
            m_isOutdated = false;
        }
    }
    SetPresentBox();
}

// Changes only the held answer. The box in the room follows when SetPresentBox runs next.
void UserPresentListController::SetNewUserPresentResponse(bool flag)
{
    if (UserPresentResponse)
        UserPresentResponse->isNew = int(flag);
}

void UserPresentListController::SetPresentBox()
{
    isBoxShown = UserPresentResponse && UserPresentResponse->IsPresentExist();
    isBoxWaiting = FeedUtility::IsExistNewPresent(UserPresentResponse);
}

void UserPresentListController::OpenPresentPopup()
{
    ActionLogController::Instance().LogScreenView("1004/905/004");
    Open();
}

void UserPresentListController::Open()
{
    if (IsOpen())
        return;
    // Counts for one visit to the page: CloseCoroutine asks whether an item was received since it
    // opened.
    m_isItemRecieve = false;
    m_backEntry.emplace(backKeyId, [this] { Close(); });
    run(OpenCoroutine());
}

Task<> UserPresentListController::OpenCoroutine()
{
    // Fills the page from the held answer before it slides in; look then brings it up to date.
    CreateUserPresentContentList();
    co_await page->Show();
    co_await look();
}

Task<> UserPresentListController::look()
{
    hasFailed = false;
    co_await UpdateUserPresentCoroutine(true, true);
    CreateUserPresentContentList();
    // With an older answer still held, a failed read shows that one instead of the failure.
    hasFailed = !UserPresentResponse;
    FeedUtility::UpdatePresentReadIds(UserPresentResponse);
    // The update above has already set the box, but before the presents were recorded as read.
    // Without this second call it would go on stirring.
    SetPresentBox();
    screen->controls->ShowTutorial();
}

void UserPresentListController::Close()
{
    // IsOpen turns false at once, although the page may stay visible while the belongings load.
    m_backEntry.reset();
    run(CloseCoroutine());
}

Task<> UserPresentListController::CloseCoroutine()
{
    if (m_isItemRecieve && FeedUtility::IsTutorial()) {
        co_await screen->belongings->UpdateUserItemCoroutine({.isShowLoadingIcon = true});
        screen->controls->ShowTutorial();
    }
    page->Hide();
}

void UserPresentListController::CreateUserPresentContentList()
{
    // Without an answer an empty box stands in, so the code below needs no further checks for one.
    const auto box = UserPresentResponse.value_or(PresentBox::Presents::value_type());
    ownNumText = QString();
    periodText = QString();
    if (UserPresentResponse) {
        ownNumText = textOf(QUOR_STR_VAL_PRESENTBOX_NUMBER_OWNED)
                         .replace("[NUMBER01]", QString::number(box.presents.size()))
                         .replace("[NUMBER02]", QString::number(box.presentsMaxNum.value_or(0)));
        periodText = textOf(QUOR_STR_GUD_PRESENTBOX_BOX_LIMIT)
                         .replace("[NUMBER]", QString::number(box.storagePeriod.value_or(0)));
    }
    canReceiveAll = box.IsPresentExist();
    // Empty is claimed only when an answer says so; before that the page isn't called empty.
    isEmpty = UserPresentResponse && !box.IsPresentExist();
    QList<RowModel::Row> listed;
    for (const auto &present : box.presents) {
        // An absent number compares as not greater than 0, so such a present is left out as well,
        // which rowOf depends on. The count above still includes it: five presents, one of them
        // with number 0, show 5 as owned but four rows.
        if (present.num > 0)
            listed.append(rowOf(present, screen->catalogue->FeedDataList));
    }
    rows.update(listed);
}

// Unlike look, this doesn't record the presents as read.
Task<> UserPresentListController::reload()
{
    co_await UpdateUserPresentCoroutine(false, true);
    CreateUserPresentContentList();
}

void UserPresentListController::ProcUserPresentRecieve(const QString &presentId)
{
    ActionLogController::Instance().LogScreenView("1004/905/101");
    // Both buttons share this handle, so a single present and the whole box can't be requested at
    // the same time.
    if (!m_receiving.isRunning())
        m_receiving = run(receive(presentId));
}

void UserPresentListController::ProcUserPresentRecieveAll()
{
    ActionLogController::Instance().LogScreenView(
        "1004/905/102/" + QString::number(UserPresentResponse ? UserPresentResponse->presents.size() : 0));
    if (!m_receiving.isRunning())
        m_receiving = run(receive(std::nullopt));
}

// Without a word about a failure: it follows a gift, of which the owner hears the end.
Task<bool> UserPresentListController::lookAgain()
{
    const ApiProc proc = co_await PresentBox::SetupUserPresentsCoroutine(true);
    const auto box = proc->read<PresentBox::Presents::value_type>();
    if (!box || !box->IsSuccess())
        co_return false;
    // Only a successful answer replaces the held one, so a false result leaves the list as it was.
    UserPresentResponse = box;
    m_isOutdated = false;
    CreateUserPresentContentList();
    SetPresentBox();
    co_return true;
}

// Tells of a present whose answer got lost.
Task<bool> UserPresentListController::hasLeftBox(std::optional<QString> presentId)
{
    // The list is examined only if it could be read again just now. Without an id a single
    // remaining present makes this false, so the box has to be empty.
    co_return co_await lookAgain() && std::ranges::none_of(UserPresentResponse->presents, [&](const auto &present) {
        return !presentId || present.presentId == *presentId;
    });
}

// Until the shop tells again what the box holds.
void UserPresentListController::takeOut(const std::optional<QString> &presentId)
{
    // Set before the early return, so the next look goes to the server even when no answer is
    // held.
    m_isOutdated = true;
    if (!UserPresentResponse)
        return;
    erase_if(UserPresentResponse->presents,
             [&](const auto &present) { return !presentId || present.presentId == *presentId; });
    CreateUserPresentContentList();
    SetPresentBox();
}

// Without an id, all of them.
Task<> UserPresentListController::receive(std::optional<QString> presentId)
{
    // The request states the paid and free coins, so nothing is sent until the balance is known.
    if (!co_await screen->balance->UpdateCurrencyCoroutine(true, true, false))
        co_return;
    const auto [paid, free] = screen->balance->coins();
    const ApiProc proc = co_await sendWithLoadingIcon(
        presentId ? AnyRequest(quorAPIRequest_PurchasePutUsersPresentId(Shop::ownerId(), *presentId, paid, free))
                  : AnyRequest(quorAPIRequest_PurchasePutUsersPresent(Shop::ownerId(), paid, free)));
    const auto answer = proc->read<quorAPIResponse_PurchasePutUsersPresent>();
    // Expired presents among all of them still count as success, with other words at the end. A
    // single expired one takes the path of a refusal.
    const bool someHadExpired = !presentId && answer && answer->IsMatchStatusCode(Status::PresentPartExpired);
    // The request may have arrived although no status came back, so the box is asked before this
    // is called a failure.
    const bool isLost = !proc->IsNetworkError() && !(answer && answer->statusInfo);
    if (isLost && co_await hasLeftBox(presentId)) {
        // Without an answer the kind of present is unknown, so an item is assumed and the tutorial
        // loads the belongings on closing.
        m_isItemRecieve = true;
        screen->belongings->ClearUserItemListResponse();
        co_await screen->balance->UpdateCurrencyCoroutine(false, true, false);
        co_await SimplePopupSquareManager::Instance().Tell(
            {.desc = textOf(QUOR_STR_GUD_PRESENTBOX_RECEIVE), .isDone = true});
        co_return;
    }
    if (!someHadExpired && !co_await Shop::readOrExplain<quorAPIResponse_PurchasePutUsersPresent>(proc)) {
        // It may have been received all the same, or on another phone. Each further try would quote the old state.
        m_isOutdated = true;
        screen->balance->ClearUserCurrencyResponse();
        // With a readable refusal, coins and box are fetched again at once. Otherwise they are
        // only marked as stale, and the next use fetches them.
        if (answer) {
            co_await screen->balance->UpdateCurrencyCoroutine(true, true, false);
            co_await reload();
        }
        co_return;
    }

    // The gift has been received by now, so a failed read must not leave it in the list to be
    // tapped again.
    if (!co_await lookAgain())
        takeOut(presentId);
    screen->belongings->ClearUserItemListResponse();
    for (const auto &present : answer->presents)
        m_isItemRecieve |= present.type == int(PurchaseFeedDefine::PresentType::Item);
    if (answer->currency) {
        const Shop::Coins now = Shop::Coins::of(answer->currency);
        screen->balance->SetUserCurrencyResponseOnlyCurrencyInfo(now.paid, now.free);
    }
    co_await SimplePopupSquareManager::Instance().Tell(
        {.desc = textOf(someHadExpired ? QUOR_STR_GUD_PRESENTBOX_RECEIVE_SOME : QUOR_STR_GUD_PRESENTBOX_RECEIVE),
         .isDone = true});
}

#include "moc_present_list.cpp"
