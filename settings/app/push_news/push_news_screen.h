#pragma once

#include "home/news/news_detail_manager.h"
#include "owner/links/deep_link_manager.h"

// Shows the one news item that an opened push names. Every end leads on into the app.
class quor_1070_push_notification_news_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1070PushNotificationNewsSM)
    SCENE_REF(quor_09_news_NewsDetailManager, m_NewsDetailManager)

public:
    Q_INVOKABLE void OnClick_Close();

protected:
    void start() override;

private:
    Task<> show(DeepLinkManager::NewsData news);
};
