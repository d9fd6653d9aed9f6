/*
 * Holds a copy of one news item and shows it, so that a few rows can serve a long list.
 */
#pragma once

#include "home/news/news_content_data.h"
#include "server/images/async_image_manager.h"

// One row of the news list. It is filled anew whenever it scrolls round.
class quor_09_news_NewsContent : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor09NewsContent)
    SCENE_REF(AsyncRawImageManager, m_ThumbnailImage)
    VIEW_STATE(int, index, -1) // Of its item in the list.
    VIEW_STATE(bool, isFromHontai, false)
    VIEW_STATE(bool, hasThumbnail, false)
    VIEW_STATE(bool, isUnread, false)
    VIEW_STATE(QString, titleText, {})
    VIEW_STATE(QString, typeText, {})
    VIEW_STATE(QString, hontaiNameText, {})
    VIEW_STATE(QString, dateText, {})

public:
    using OnClickDetail = std::function<void(const NewsItem &)>;

    // Comes first for a new row, as it alone sets the callback; without one a click does nothing.
    void Setup(const NewsItem &item, OnClickDetail onClickDetailCallback);
    void Setup(const NewsItem &item);
    // Changes the copy along with the view, so that a click hands on the current flag.
    void SetReadStatus(bool notRead) { isUnread = newsContentData.notReadFlag = notRead; }
    bool IsThumbnailLoading() const { return m_ThumbnailImage->isLoading(); }
    Q_INVOKABLE void OnClickDetailButton();

private:
    NewsItem newsContentData;
    OnClickDetail m_OnClickDetailCallback;
};
