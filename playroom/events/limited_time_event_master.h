#pragma once

#include "playroom/events/event_commands.h"
#include "playroom/events/seasonal_packages.h"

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
// accessories after that. ExecuteEventCommands alone decides what stands in the room and what the robot wears for it.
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

    // To be called again whenever the current robot or the day has changed: the season before is taken back at once,
    // and today's comes as soon as its packages are there.
    Task<SeasonalPackages::Failures> ExecuteEventCommands(int sceneId);

private:
    // Where, when and for whom events are drawn.
    struct Occasion {
        QPointer<QObject> room;
        QDate day;
        QString cdid;
        int master = 0;
        bool operator==(const Occasion &) const = default;
    };
    struct Season {
        Occasion occasion;
        EventList events;
        bool isShown = false;
    };

    std::shared_ptr<Season> currentSeason(int sceneId);

    std::shared_ptr<Season> m_season;
    int m_appliedMasters = 0;
};

} // namespace LimitedTimeEvent
