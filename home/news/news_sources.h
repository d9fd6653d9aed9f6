#pragma once

#include "home/news/news_content_data.h"
#include "server/queue/api_proc.h"
#include "server/rest/robot_records.h"
#include "server/rest/user_records.h"

// Where news comes from and what becomes of it. The panel inherits these; none of them needs one.
class NewsSources {
public:
    // A robot reports only codes. These are their words, by code.
    using Templates = QMap<QString, static_newsfeed_Data>;
    using RobotMessage = get_robots_messages_Data_response::Message;

    template <class T> struct Fetched {
        std::optional<T> value;
        ApiProc proc; // None when the cache answered.
    };
    struct Gathered {
        QList<NewsItem> items;
        // Every source has answered, so a message that isn't here is no longer offered.
        bool isComplete = false;
        bool hasFailed = false;
    };

    static void SaveReadMessageIds(const QStringList &ids);
    // One empty id when none is stored.
    static QStringList LoadReadMessageIds();

    // Neither shows a popup.
    static Task<Fetched<Templates>> RequestNewsfeedDataWithCache();
    static Task<Fetched<QList<UserMessages::Message>>> RequestPluvUsersMessages();

    // None for a code that has no template.
    static std::optional<NewsItem> CreateNewsContentData(const RobotMessage &message, const QStringList &readMessageIds,
                                                         const Templates &newsfeedDataMap, const QString &name,
                                                         const QString &cdid);
    static NewsItem CreateNewsContentData(const UserMessages::Message &message, const QStringList &readMessageIds);
    static bool IsDispNews(const NewsItem &item);
    // For the selected robot when `cdid` is empty.
    static NewsItem::Transition
    ToNewContentTransition(const std::optional<static_newsfeed_Data::Transition> &transition, const QString &cdid);

    // All that can be shown, newest first. A robot whose news can't be had brings up the error popup.
    static Task<Gathered> gather(QStringList readMessageIds);

private:
    static Task<Gathered> gatherFromRobots(QStringList readMessageIds);
};
