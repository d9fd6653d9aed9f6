/*
 * Runs the news list from gathering to reading. Setup starts one task that clears the old list,
 * gathers the items and hands them to showItems, which makes at most ten rows; scrolling refills
 * those rows instead of making more. What has been read is kept in the listed items, in the rows'
 * copies and in the stored ids. These must agree, so a change to the listed flags is followed by
 * storeReadMarks and UpdateNotReadNum.
 */
#include "home/news/news_manager.h"

#include "core/analytics/action_log_controller.h"
#include "core/texts/text_manager.h"
#include "engine/scene/scroll.h"
#include "engine/support/log.h"
#include "home/news/news_row.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"
#include "ui/screen/input_block.h"

namespace {

// The sub-menu is no screen, so its entry on the back key's stack has a number of its own.
constexpr int subMenuBackEntry = 1009901;

void logSubMenu(const QString &path)
{
    ActionLogController::Instance().LogScreenView("1009101/901/001" + path);
}

QStringList idsOf(const QList<NewsItem> &items)
{
    QStringList ids;
    for (const NewsItem &item : items)
        ids.append(item.messageId);
    return ids;
}

} // namespace

void quor_1009_news_NewsManager::Setup()
{
    if (!m_setUp.isRunning())
        m_setUp = run(setUp());
}

Task<> quor_1009_news_NewsManager::setUp()
{
    reset();
    m_ReadMessageIds = LoadReadMessageIds();
    const Gathered news = co_await gather(m_ReadMessageIds);
    m_IsLoadComplete = true;
    hasFailed = news.hasFailed;
    // After a partial answer this would drop the marks of messages that merely didn't arrive, and
    // they would come back as unread.
    if (news.isComplete)
        ReadMessagesRefactor(news.items);
    co_await showItems(news.items);
}

void quor_1009_news_NewsManager::reset()
{
    // The list is emptied before its rows are destroyed, so that it holds no pointer to a dead
    // row.
    for (quor_09_news_NewsContent *row : std::exchange(m_NewsContentsList, {}))
        world().destroy(row->object());
    m_NewsContentDataList.clear();
    m_firstShownItem = 0;
    itemCount = 0;
    notReadCount = 0;
    isSetupComplete = m_IsLoadComplete = false;
    Scroll::setVerticalPosition(scrollView, 1);
}

Task<> quor_1009_news_NewsManager::showItems(QList<NewsItem> items)
{
    m_NewsContentDataList = std::move(items);
    for (int index = 0; index < std::min<int>(m_NewsContentDataList.size(), CONST_DISP_NEWS_CONTENT_OBJ_MAX); ++index) {
        auto *row = world().spawn<quor_09_news_NewsContent>("NewsRow", m_NewsGridTrans);
        row->index = index;
        row->Setup(m_NewsContentDataList[index], [this](const NewsItem &item) { DispNewsDetail(item); });
        m_NewsContentsList.append(row);
        co_await nextFrame();
    }
    // Set only now that the rows exist. Until then it is 0, and OnScrollNewsList returns before it
    // indexes them.
    itemCount = int(m_NewsContentDataList.size());
    UpdateNotReadNum();
    isSetupComplete = true;
}

bool quor_1009_news_NewsManager::IsThumbnailLoading() const
{
    return std::any_of(m_NewsContentsList.begin(), m_NewsContentsList.end(),
                       std::mem_fn(&quor_09_news_NewsContent::IsThumbnailLoading));
}

void quor_1009_news_NewsManager::toggle()
{
    Util::Utility::GoToScene(Screens::NewsList);
}

// One or two rows stay above the view, so that turning round shows no gap.
void quor_1009_news_NewsManager::OnScrollNewsList()
{
    constexpr int rows = CONST_DISP_NEWS_CONTENT_OBJ_MAX;
    if (itemCount <= rows)
        return;
    const qreal rowsAbove = scrollView->property("contentY").toReal() / CONST_SCROLL_MOVE_CHECK_VALUE;
    // At a contentY of 1430 rowsAbove is 5.5 and both limits are 4, so items 4 to 13 are shown. At
    // exactly 1300 the limits are 3 and 4, and the earlier value decides.
    m_firstShownItem = std::clamp(m_firstShownItem, qCeil(rowsAbove) - 2, qFloor(rowsAbove) - 1);
    // Keeps the window inside the list: with 25 items it starts at item 15 at the latest.
    m_firstShownItem = std::clamp(m_firstShownItem, 0, itemCount - rows);
    for (int index = m_firstShownItem; index < m_firstShownItem + rows; ++index) {
        quor_09_news_NewsContent *row = m_NewsContentsList[index % rows];
        // Rows that already show their item are left alone, or each scroll step would load their
        // thumbnails again. Going from first item 4 to 5 refills just row 4, with item 14.
        if (row->index != index) {
            row->index = index;
            row->Setup(m_NewsContentDataList[index]);
        }
    }
}

void quor_1009_news_NewsManager::DispNewsDetail(const NewsItem &item)
{
    Log::debug("DispNewsDetail : " + item.message);
    m_NewsDetailManager->Setup(item);
    Util::Utility::GoToScene(Screens::NewsDetail);

    for (NewsItem &listed : m_NewsContentDataList)
        listed.notReadFlag &= listed.messageId != item.messageId;
    storeReadMarks(m_ReadMessageIds + QStringList{item.messageId});
    UpdateNotReadNum();
}

void quor_1009_news_NewsManager::UpdateNotReadNum()
{
    // Each row's index must lie within the data list, so the items have to be in place before the
    // rows are updated.
    for (quor_09_news_NewsContent *row : std::as_const(m_NewsContentsList))
        row->SetReadStatus(m_NewsContentDataList[row->index].notReadFlag);
    notReadCount = int(
        std::count_if(m_NewsContentDataList.begin(), m_NewsContentDataList.end(), std::mem_fn(&NewsItem::notReadFlag)));
}

void quor_1009_news_NewsManager::ReadAllMessages()
{
    for (NewsItem &item : m_NewsContentDataList)
        item.notReadFlag = false;
    // The stored marks are kept too, so that messages missing from this list don't lose theirs.
    QStringList ids = LoadReadMessageIds() + idsOf(m_NewsContentDataList);
    ids.removeDuplicates();
    storeReadMarks(ids);
    UpdateNotReadNum();
}

// Forgets the marks of messages that are no longer offered.
void quor_1009_news_NewsManager::ReadMessagesRefactor(const QList<NewsItem> &offered)
{
    const QStringList offeredIds = idsOf(offered);
    // Read from storage again, since a mark may have been saved during the gathering. With a, b, b
    // stored and b, c offered, only b stays.
    QStringList ids = LoadReadMessageIds();
    ids.removeDuplicates();
    ids.removeIf([&](const QString &id) { return !offeredIds.contains(id); });
    storeReadMarks(ids);
}

void quor_1009_news_NewsManager::storeReadMarks(const QStringList &ids)
{
    m_ReadMessageIds = ids;
    SaveReadMessageIds(ids);
}

void quor_1009_news_NewsManager::OpenNewsMenuFunctionCanvas()
{
    logSubMenu("");
    BackKeyManager::BackKeySetAction(subMenuBackEntry, [this] { CloseNewsMenuFunctionCanvas(); });
    run(slideSubMenu(true));
}

void quor_1009_news_NewsManager::CloseNewsMenuFunctionCanvas()
{
    logSubMenu("/000");
    closeSubMenu();
}

// Kept apart from CloseNewsMenuFunctionCanvas, so that a yes to the question closes the panel
// without the log entry of a plain close.
void quor_1009_news_NewsManager::closeSubMenu()
{
    BackKeyManager::PopSceneNumber(subMenuBackEntry);
    run(slideSubMenu(false));
}

Task<> quor_1009_news_NewsManager::slideSubMenu(bool in)
{
    // A local of the coroutine, so it lasts until the slide has ended.
    const InputBlock sliding;
    SceneObject::setActive(m_NewsMenuFunction, true);
    co_await m_NewsMenuFunction->playAndWait(in ? "ShowSlidePanelAnim" : "HideSlidePanelAnim");
    SceneObject::setActive(m_NewsMenuFunction, in);
}

void quor_1009_news_NewsManager::OnClick_ReadAllMessage()
{
    using enum eStringID;
    // A running gather compares with the marks as they were at its start. Marking before it ends
    // would let it list the same items as unread again.
    const auto markAll = [=, this]() -> Task<> {
        co_await m_setUp; // An app that has just come back gathers them anew.
        ReadAllMessages();
        MessagePopupManager::Instance().TellDone(textOf(QUOR_STR_GUD_NOTICE_FINISH_ALL_READ));
    };
    const auto onYes = [=, this] {
        logSubMenu("/001/001");
        closeSubMenu();
        run(markAll);
    };
    // Nothing is marked before the owner says yes. Cancelling is only logged, and leaves the
    // sub-menu open.
    logSubMenu("/001");
    auto &question = SimplePopupSquareManager::Instance();
    question.SetupWithButtonLabel(textOf(QUOR_STR_GUD_NOTICE_ALL_READ), {}, textOf(QUOR_STR_BTN_NOTICE_ALL_READ_ST),
                                  textOf(QUOR_STR_BTN_GENERAL_CANCEL), onYes, [] { logSubMenu("/001/002"); });
    question.Show();
}

#include "moc_news_manager.cpp"
