#pragma once

#include "owner/robots/robot_hold.h"
#include "security/service/patrol_helpers.h"

// The current robot's map for one screen: it keeps the robot uploading, polls while somebody listens, locks the map
// for a change and watches for the change to show.
class MapSource : public Component {
    Q_OBJECT
    QML_ANONYMOUS

public:
    using OnMapOperationHandler = std::function<void()>;
    using MapTest = std::function<bool(const PatrolRecord::Map &)>;

    Patrol::Language RobotLanguage = Patrol::Language::English;
    std::optional<PatrolRecord::MapOperation> MapOperation;
    std::optional<Patrol::WrappedOgmSet> OgmSet;
    ApiProc MapApiProc; // The last read, good or not.

    // None before the first one.
    const PatrolRecord::Map *map() const { return MapOperation ? &*MapOperation->map : nullptr; }
    std::optional<PatrolRecord::Semantic> GetSemantic(const QString &id) const;

    // A listener has one handler. The poller stops when the last listener has left.
    void SubscribeToMapOperation(const void *listener, OnMapOperationHandler handler);
    void UnsubscribeToMapOperation(const void *listener);
    // False, and the last map stays, when the read brought none.
    Task<bool> ApplyMapOperationApiProc(ApiProc proc);
    void SetMapOperation(const QString &cdid, const PatrolRecord::QueryResponse &answer);

    // Gives the first request once it has ended; when that failed, nothing follows.
    Task<ApiProc> StartMapUploadingCoroutine();
    void StartMapUploading() { MapUploadingPollingApiProc().Start(); }
    void StopMapUploadingPolling() { MapUploadingPollingApiProc().Stop(); }
    PollingAPIProc &MapUploadingPollingApiProc();
    PollingAPIProc &MapOperationPollingApiProc();

    // Locks the map and waits for the robot's fresh upload. After a failure, which the owner has been told of, an
    // unlock is still due.
    Task<bool> lockMap();
    // No longer once the time for a change is up, wherever the app has been meanwhile.
    bool isMapLocked() const;
    // Gives the robot's answer. None when there was no lock.
    Task<ApiProc> unlockMap() { return m_lock.letGoAndWait(); }
    void unlockMapWithoutWaiting() { m_lock.letGo(); }

    // False when it can't be read.
    Task<bool> readMap();
    // Polls until a map passes the test. False when none has within a minute.
    Task<bool> waitForMap(MapTest test);
    // Sends a change of a marker and waits until the robot's own map shows it. The owner is told of a failure.
    Task<bool> changeMarker(AnyRequest request, MapTest showsChange);
    // The new marker's id, when it has appeared.
    Task<std::optional<QString>> AddSemantic(PatrolRecord::SemanticRequest semantic);
    Task<bool> RemoveSemantic(QString id);
    Task<> ShowMapOperationErrorDialog(bool isApply);

    // Sends the robot, which is in its remote mode, to a position, and waits until a map says that it has set off.
    Task<bool> sendRobotTo(QPointF goal, MapTest hasSetOff, eStringID failureText);
    std::optional<Patrol::MapOperationSelfPositionWalkAroundState> walkState() const;

protected:
    // For the names of markers. It stays English when it can't be read.
    Task<ApiProc> readRobotLanguage();
    // Before the handlers hear of a map.
    virtual void mapApplied() {}
    virtual eStringID changeNotShownText() const { return eStringID::QUOR_STR_ERR_GENERAL_SYSTEM_ERR; }
    // The patrol screen does so by itself as the owner comes back to its menu.
    virtual Task<> tellOfPatrol() { co_return; }

private:
    QList<std::pair<const void *, OnMapOperationHandler>> OnMapOperation;
    std::unique_ptr<PollingAPIProc> m_uploadKeeper, m_mapPoller;
    RobotHold m_lock;
    double m_lockedAt = 0;
};
