#pragma once

#include "playroom/events/event_commands.h"
#include "playroom/events/seasonal_packages.h"

namespace quor_06_play {
class OZLEAttachment;
}

namespace LimitedTimeEvent {

struct LimitedTimeEvent {
    // Takes the place of the dates.
    struct EventOpenJudge {
        QString judgeType;
        int years = 0;
    };
    struct EventContents {
        int SceneId = 0;
        QList<Command> Commands;
    };

    static LimitedTimeEvent Build(StrictJson raw);

    bool IsOpen() const;
    bool IsIncludeScene(int sceneId) const;

    QString eventId;
    int groupId = 0;
    QDateTime startAt, endAt;
    QStringList assetBundleNames;
    std::optional<EventOpenJudge> openCondition;
    QList<EventContents> contents;
};

// The maker's seasons and birthdays. A screen that celebrates them awaits ApplyEvents, and draws the robot's
// accessories after that.
class LimitedTimeEventMaster {
public:
    using EventList = QList<LimitedTimeEvent>;
    enum class EventType { NORMAL, SPECIAL };

    static LimitedTimeEventMaster &Instance();

    EventList Events, SpecialEventList;

    // UpdateMaster, and then ExecuteEventCommands.
    Task<SeasonalPackages::Failures> ApplyEvents(int sceneId);

    Task<> UpdateMaster();
    // A list that can't be read stays as it was, and so does the special one after a broken normal one.
    bool ApplyMaster(const QString &text);

    // One group of the normal or of the special events, drawn anew at each call.
    EventList GetOpenEvents(int sceneId) const;
    static EventType CalcOpenEvents();

    Task<SeasonalPackages::Failures> ExecuteEventCommands(int sceneId);
    // After the current robot has changed.
    Task<> ReExecuteAttachMivoAccessoryCommands(QPointer<quor_06_play::OZLEAttachment> attachment, int sceneId);

private:
    enum class Filter { None, AccessoriesOnly };

    void execute(int sceneId, const EventList &events, Filter filter);
    void showOnlyThingsOf(const QStringList &events);

    // The ids of the events that ran last on each screen.
    QHash<int, QStringList> m_nowExecuteEvent;
    // What stands in the room for one robot's birthday, by event.
    QHash<QString, QList<QPointer<QObject>>> m_birthdayThings;
};

} // namespace LimitedTimeEvent
