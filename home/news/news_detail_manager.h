#pragma once

#include "home/news/news_content_data.h"
#include "server/images/async_image_manager.h"
#include "ui/popups/message_popup.h"

// The page of one news item, and its one button.
class quor_09_news_NewsDetailManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor09NewsDetailManager)
    SCENE_REF(QQuickItem, detailScrollRect)
    SCENE_REF(AsyncImageManager, detailImage)
    SCENE_OPTIONAL_REF(SimplePopupMessageController, m_HontaiChangePopup)
    VIEW_STATE(bool, isFromHontai, false)
    VIEW_STATE(bool, hasImage, false)
    VIEW_STATE(QString, titleText, {}) // Who it is from.
    VIEW_STATE(QString, dateText, {})
    VIEW_STATE(QString, detailTitleText, {})
    VIEW_STATE(QString, detailText, {})
    // These three are empty when they aren't shown.
    VIEW_STATE(QString, errorCodeText, {})
    VIEW_STATE(QString, explainText, {})
    VIEW_STATE(QString, actionButtonText, {})

public:
    void Setup(const NewsItem &newsDetail);
    Q_INVOKABLE void OnClickActionButton();

    // Whether an error without a link of its own leads to the support page. None does.
    static bool EnableActionButton_HontaiErrorNews(NewsItem::eHontaiNewsType) { return false; }

    Q_INVOKABLE void OpenBrowser(const QString &url);
    Q_INVOKABLE void GotoScene(int id);
    Q_INVOKABLE void OpenFeedModeAndOpenPresentBoxFromNewsDetail() { run(openPresentBox()); }
    Q_INVOKABLE void ShowNotSelectRobotAlertPopup();

signals:
    // The item's robot is now the selected one. What the owner is led to next may lie on this very screen.
    void robotChanged(const QString &cdid);

private:
    void fillBody();
    bool hasActionButton() const;
    QString actionLabel() const;
    NewsItem::Transition link() const;

    Task<> act(NewsItem item);
    Task<> openSite(NewsItem item);
    Task<> openRobotScreen(NewsItem item);
    // False when the robot has left the account, which the owner has then been told.
    Task<bool> ChangeHontai(QString cdid);
    Task<> openPresentBox();

    NewsItem newsDetailData;
    TaskHandle m_action;
};
