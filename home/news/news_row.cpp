/*
 * Copies an item into the row's view state and passes clicks on to the list. The callback given
 * with the first item is kept through later refills, which bring only an item.
 */
#include "home/news/news_row.h"

#include "core/analytics/action_log_controller.h"

void quor_09_news_NewsContent::Setup(const NewsItem &item, OnClickDetail onClickDetailCallback)
{
    m_OnClickDetailCallback = std::move(onClickDetailCallback);
    Setup(item);
}

void quor_09_news_NewsContent::Setup(const NewsItem &item)
{
    newsContentData = item;
    hasThumbnail = !item.imageName.isEmpty();
    // A reused row may still hold the picture of its last item, so an item without one resets it.
    if (hasThumbnail)
        m_ThumbnailImage->StartLoading(item.imageName);
    else
        m_ThumbnailImage->Reset();
    isFromHontai = item.isFromHontai;
    isUnread = item.notReadFlag;
    titleText = item.title;
    typeText = item.senderText();
    hontaiNameText = item.hontaiName;
    dateText = item.dateText();
}

void quor_09_news_NewsContent::OnClickDetailButton()
{
    if (!m_OnClickDetailCallback)
        return;
    ActionLogController::Instance().LogScreenView("1009101/901/" + newsContentData.messageId);
    m_OnClickDetailCallback(newsContentData);
}

#include "moc_news_row.cpp"
