/*
 * Runs the popup with the robot's meals: which month, filter and friend are chosen, and what the
 * view shows for them. Each change of choice ends in RebuildList, which updates the captions at
 * once and starts MakeHistory for the rest. That task loads the month, fills the diary, starts
 * loading the friends' photos and reports failures last. Showing and hiding are separate from
 * this, so Setup can prepare a list before Show is called.
 */
#include "friends/history/history_popup.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "server/queue/api_controller.h"
#include "server/queue/api_popup_manager.h"
#include "shop/cards/message_card_data_manager.h"
#include "shop/catalogue/feed_data_manager.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/screens.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"

namespace RiRode::History {
namespace {

using enum eStringID;

// In the order of SubCategoryFilter, whose last member has no entry.
constexpr eStringID filterTitles[] = {QUOR_STR_GUD_GENERAL_ALL, QUOR_STR_BTN_FOOD_RECORD_FOOD_W_FRIEND,
                                      QUOR_STR_BTN_FOOD_RECORD_FOOD, QUOR_STR_BTN_FOOD_RECORD_FOOD_EASY};

// Counts on the twelve names having consecutive ids from January on: March is January's id plus 2.
QString shortName(QDate month)
{
    return textOf(eStringID(int(QUOR_STR_BTN_FOOD_RECORD_JANUARY) + month.month() - 1));
}

QDate oldestMonth()
{
    return {2022, 2, 1};
}

QDate presentMonth()
{
    const QDate today = world().clock().local().date();
    return {today.year(), today.month(), 1};
}

// A single friend in the month empties the list. Without one, the rows Date, Meal, Water, Date,
// Meal give 0 and 3.
QVariantList datesIfWithoutFriends(const QList<DiaryRow> &rows)
{
    QVariantList dates;
    for (int index = 0; index < rows.size(); ++index) {
        if (rows[index].image)
            return {};
        if (rows[index].kind == DiaryRow::Date)
            dates.append(index);
    }
    return dates;
}

} // namespace

void HistoryPopupController::Setup(int year, int month, Filter filter, const QString &friendId,
                                   const QString &friendName)
{
    m_month = {year, month, 1};
    _friendId = friendId;
    // A friend's id overrides the filter that was asked for, as only shared meals can have that
    // friend.
    currentSubCategoryFilter = friendId.isEmpty() ? filter : Filter::Friend;
    friendTitle = friendId.isEmpty()
                      ? QString()
                      : textOf(QUOR_STR_INF_FOOD_RECORD_FOOD_W_FRIEND).replace("[MIVO_NAME]", friendName);
    robotName = app().GetCurrentRobotInfo().name;

    QStringList titles, captions;
    for (const eStringID title : filterTitles)
        titles.append(textOf(title));
    filters = titles;
    // The smaller of the two dates keeps the present month in the list even if the clock stands
    // before the oldest month.
    for (QDate one = presentMonth(); one >= std::min(oldestMonth(), presentMonth()); one = one.addMonths(-1))
        captions.append(Util::DateUtility::ToYYYYMM(one.year(), one.month()));
    months = captions;
    // Removes the former rows at once, as they may belong to another friend. Leafing skips this,
    // and the old month stays until the new one is ready.
    Clear();
    RebuildList();
}

void HistoryPopupController::open(Filter filter, const QString &friendId, const QString &friendName)
{
    Setup(presentMonth().year(), presentMonth().month(), filter, friendId, friendName);
    Show();
}

void HistoryPopupController::Show()
{
    ActionLogController::Instance().SendAction_HistoryTransition({"HistoryEnter"});
    CallByHistory = false;
    isShown = true;
}

void HistoryPopupController::Hide(bool callByHistory)
{
    ActionLogController::Instance().SendAction_HistoryTransition({"HistoryExit"});
    // Set before isShown, so that whoever reacts to the popup closing already finds the reason.
    CallByHistory = callByHistory;
    isShown = false;
}

void HistoryPopupController::OnHeaderHomeButtonClick()
{
    Util::Utility::Play_SE(SE::Yes);
    Util::Utility::GoToScene(Screens::Home);
}

void HistoryPopupController::OnHeaderCloseButtonClick()
{
    Util::Utility::Play_SE(SE::Yes);
    Hide();
}

// Does not check the range itself; hasPrevMonth and hasNextMonth tell the view when a step is
// allowed. m_month is a first day, so adding months never has to shorten the date.
void HistoryPopupController::leaf(int months)
{
    Util::Utility::Play_SE(SE::Yes);
    m_month = m_month.addMonths(months);
    RebuildList();
}

void HistoryPopupController::OnClickMonth(int index)
{
    // The index counts back from the present month, like the captions in `months` and like
    // monthIndex.
    const QDate chosen = presentMonth().addMonths(-index);
    if (std::exchange(m_month, chosen) != chosen)
        RebuildList();
}

void HistoryPopupController::OnClickCategoryItemButton(int index)
{
    // The index is the value of the filter itself, so the buttons must keep the order of
    // filterTitles. Choosing the current one again loads nothing.
    if (std::exchange(currentSubCategoryFilter, Filter(index)) == Filter(index))
        return;
    ActionLogController::Instance().SendAction_HistorySelectFilter(enumName(currentSubCategoryFilter));
    RebuildList();
}

void HistoryPopupController::RebuildList()
{
    const QDate present = presentMonth();
    yearMonthText = Util::DateUtility::ToYYYYMM(m_month.year(), m_month.month());
    // With March 2024 as the present month, November 2023 gives 12 + 3 - 11 = 4, its place in
    // `months`.
    monthIndex = (present.year() - m_month.year()) * 12 + present.month() - m_month.month();
    prevMonthText = shortName(m_month.addMonths(-1));
    nextMonthText = shortName(m_month.addMonths(1));
    hasPrevMonth = m_month > oldestMonth();
    hasNextMonth = m_month < present;
    // OnlyMe has no button, so none is selected.
    filterIndex = currentSubCategoryFilter == Filter::OnlyMe ? -1 : int(currentSubCategoryFilter);
    // The former build has to stop first, or a slow download could put its month over the one
    // chosen since.
    m_build.stop();
    m_build = run(MakeHistory());
}

Task<> HistoryPopupController::MakeHistory()
{
    noRecordText = {};
    hasFailed = false;
    HistoryDataLoader::Result month;
    {
        // Lasts until the rows are laid out. The block ends before the photos and the error
        // dialogs, so the loading sign does not cover those.
        const LoadingGuard loading;
        month = co_await _historyDataLoader.GetMonthHistoryData(m_month, currentSubCategoryFilter,
                                                                History::SortOrder::AscendingOrder, _friendId,
                                                                {GetMessageCardText, GetVariableFoodName});
        co_await nextFrame();
        diary.setRows(writeDiary(month.records));
        datesWithoutFriends = datesIfWithoutFriends(diary.rows());
        // Where the end lies is known only once the rows there have found their heights.
        for (int pass = 0; pass < 3; ++pass) {
            emit rebuilt(m_month == presentMonth());
            SceneTree::layOut(item());
            co_await nextFrame();
        }
    }
    // The same friend can appear in many rows, and one load serves them all. A friend who is gone
    // is left out, since the default icon needs no loading.
    QSet<QString> asked;
    for (const DiaryRow &row : diary.rows()) {
        if (row.image && !row.image->InvalidUser() && !asked.contains(row.image->Key())) {
            asked.insert(row.image->Key());
            run(loadPicture(*row.image));
        }
    }
    // Rises once for the new list and again after each load, even a failed one. It is a sign to
    // ask pictureOf again, not a number of pictures.
    picturesLoaded = picturesLoaded + 1;

    // Set before the dialogs below, which this task waits for, so the view can show the failure
    // behind them.
    hasFailed = month.records.isEmpty() && month.failed;
    if (month.records.isEmpty() && !hasFailed) {
        noRecordText = textOf(_friendId.isEmpty() ? QUOR_STR_GUD_FOOD_RECORD_NO_DATA
                                                  : QUOR_STR_GUD_FOOD_RECORD_FOOD_W_FRIEND_NO_DATA);
    }
    // If an answer can be read, the friend service itself turned the request down, and its reason
    // is shown. Otherwise the request failed on the way, and the general dialog takes over.
    if (month.failed && month.failed->read<AppSync::Friend::QueryResponse>())
        co_await Util::APIUtility::ShowFriendOperationError(month.error, *robotName);
    else if (month.failed)
        co_await quorAPIController::ProcGeneralErrorDialog(month.failed);
}

Task<> HistoryPopupController::loadPicture(HistoryImage image)
{
    co_await _imageLoader.GetImage(image);
    picturesLoaded = picturesLoaded + 1;
}

QVariantMap HistoryPopupController::pictureOf(int row) const
{
    // A row that does not exist or has no friend gives an empty icon, and so does a photo still
    // being loaded.
    const auto image = diary.rows().value(row).image;
    return (image ? _imageLoader.loaded(*image) : FriendIcon()).forScene();
}

void HistoryPopupController::OnIconClick(int row)
{
    // Further taps are ignored until the visit ends, so two quick ones can't open two profiles.
    if (const auto image = diary.rows().value(row).image; image && !m_visit.isRunning())
        m_visit = run(visit(*image));
}

// Takes a copy of the image, because the rows may be replaced while it waits. The popup stays open
// if showProfile is not set or answers false.
Task<> HistoryPopupController::visit(HistoryImage image)
{
    if (image.InvalidUser()) {
        co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(
            ErrorPopup_Manager::eGeneric, {}, {},
            textOf(QUOR_STR_ERR_GENERAL_FRIEND_PLAN_CANCELED).replace("[MIVO_NAME]", image.TransitionName));
    } else if (showProfile && co_await showProfile(image.TransitionId)) {
        Hide(true);
    }
}

QString HistoryPopupController::GetMessageCardText(const QString &cardId)
{
    const auto *cards = world().findByType<MessageCardDataManager>();
    const auto *card = cards ? cards->GetMessageCard(cardId) : nullptr;
    if (!card)
        return {};
    const QString words = cards->GetMessageCardTextHistory(card), food = cards->GetMessageCardFoodName(card);
    // Both texts go into one arg call, so a "%2" within the card's words is not taken for a
    // placeholder. "Hello" and "Cake" become "Hello(Cake)", with wide brackets in Japanese.
    return food.isEmpty()
               ? words
               : QString(quor00_TextManager::IsSystemLaungageToJp() ? "%1（%2）" : "%1(%2)").arg(words, food);
}

QString HistoryPopupController::GetVariableFoodName(const QString &feedOpt)
{
    const auto *foods = world().findByType<OZLEFeedDataManager>();
    return foods ? foods->GetVariableFoodName(feedOpt) : QString();
}

} // namespace RiRode::History

#include "moc_history_popup.cpp"
