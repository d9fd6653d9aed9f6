#pragma once

#include "engine/animation/animator.h"
#include "home/news/news_detail_manager.h"
#include "home/news/news_sources.h"

class quor_09_news_NewsContent;

// The home screen's news list: its items, the ten rows that show them, and what the owner has read.
class quor_1009_news_NewsManager : public Component, public NewsSources {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1009NewsManager)
    SCENE_REF(quor_09_news_NewsDetailManager, m_NewsDetailManager)
    SCENE_REF(QQuickItem, scrollView)
    SCENE_REF(QQuickItem, m_NewsGridTrans) // What scrolls, and holds the rows.
    SCENE_REF(Animator, m_NewsMenuFunction)
    VIEW_STATE(int, itemCount, 0)
    VIEW_STATE(int, notReadCount, 0)
    VIEW_STATE(bool, isSetupComplete, false)
    VIEW_STATE(bool, hasFailed, false) // Something couldn't be read, so an empty list says nothing.

public:
    static constexpr int CONST_SCROLL_MOVE_CHECK_VALUE = 260; // The height of a row.
    static constexpr int CONST_DISP_NEWS_CONTENT_OBJ_MAX = 10;

    // Gathers everything anew, unless that is under way.
    Q_INVOKABLE void Setup();
    bool isLoadComplete() const { return m_IsLoadComplete; }
    bool IsThumbnailLoading() const;
    const QList<NewsItem> &items() const { return m_NewsContentDataList; }
    // The second half of Setup().
    Task<> showItems(QList<NewsItem> items);

    // Closes the detail page if that is open, and otherwise opens or closes the list.
    Q_INVOKABLE void toggle();
    Q_INVOKABLE void OnScrollNewsList();
    void DispNewsDetail(const NewsItem &item);
    void UpdateNotReadNum();

    Q_INVOKABLE void OpenNewsMenuFunctionCanvas();
    Q_INVOKABLE void CloseNewsMenuFunctionCanvas();
    Q_INVOKABLE void OnClick_ReadAllMessage();
    void ReadAllMessages();

private:
    Task<> setUp();
    void reset();
    void ReadMessagesRefactor(const QList<NewsItem> &offered);
    void storeReadMarks(const QStringList &ids);
    void closeSubMenu();
    Task<> slideSubMenu(bool in);

    QList<NewsItem> m_NewsContentDataList;
    QList<quor_09_news_NewsContent *> m_NewsContentsList; // Item i is shown by row i modulo ten.
    int m_firstShownItem = 0;
    QStringList m_ReadMessageIds;
    bool m_IsLoadComplete = false;
    TaskHandle m_setUp;
};
