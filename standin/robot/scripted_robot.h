#pragma once

#include "standin/host/cloud_route.h"

class QImage;
class QPointF;

namespace standin {

struct FloorPlan;

// One robot as the cloud sees it, and what it does when it is told something. All it knows lies under
// "robots/<cdid>" in the cloud's data, so REST, GraphQL and the shadow tell the same story.
class ScriptedRobot {
public:
    ScriptedRobot(Cloud &cloud, const QString &cdid);

    Data data(const QString &path = {}) const { return m_data.at(path); }
    Object systemStatus() const;
    Object shadow() const;
    Object dish() const;

    // Takes a device message, or says what is wrong with it.
    std::optional<QString> receive(const QString &path, const QString &attributes) const;
    // Holds a picture before its nose. True when it has read a Wi-Fi code there.
    bool see(const QImage &picture) const;
    void desireSetting(const Object &desired) const;
    void desireMode(const QString &mode, const Data &execution) const;
    void desireContent(const QString &cmid, bool installed) const;
    void desireExtension(const QString &cmid, const Object &extension) const;
    void initialize() const;
    // False while the dish is in use.
    bool putFood(const Object &food) const;
    bool takeFoodBack(const QString &purchaseId) const;
    // With "ogm" for its grid. A robot that hasn't explored has an empty one.
    Object map() const;
    // No marker removes the one of that id.
    void desireMarker(const QString &id, const std::optional<Object> &marker) const;
    void desireRotation(const QString &mapId, double degrees) const;
    // The state of the patrol that is under way; empty when none is.
    QString patrolState() const;
    // Sets off when the hour of its daily patrol has come.
    void keepSchedule() const;
    // False when it has no mission, or is busy with one or with its owner.
    bool setOffOnPatrol() const;

private:
    struct Message;
    static const QList<Message> &messages();

    // A step answers whether the script goes on.
    using Step = std::function<bool(const ScriptedRobot &)>;
    // Plays the steps one robot delay apart, for as long as the robot answers.
    void play(QList<Step> steps) const;
    void later(std::function<void(const ScriptedRobot &)> action) const;
    bool isStubborn() const;
    // Gives one of the robot's records a new `updatedAt`.
    void report(const QString &record) const;
    void reportStatus(const Object &changes) const;

    void publishBrain(const Object &) const;
    void followSetUp(const Object &attributes) const;
    void runBehavior(const Object &attributes) const;
    void readAloud(const QString &appId, const QString &behaviorId) const;
    void reportEncounters(const Object &) const;

    void scan(const Object &) const;
    void connectTo(const Object &network) const;
    void startWps(const Object &) const;
    void cancelWps(const Object &) const;
    void forget(const Object &network) const;
    void join(const QString &ssid, bool succeeds, const QStringList &states) const;
    std::optional<Data> networkThatAdmits(const Object &credentials) const;
    void settleOn(const Data &network) const;
    void giveUpJoining() const;
    void leaveWifi() const;
    void forgetAll(const QString &key) const;
    void comeOnline(const Data &network) const;

    void checkForUpdate(const Object &) const;
    void download(const Object &) const;
    void update(const Object &) const;
    static Step updateProgress(const QString &from, const QString &to);

    FloorPlan floorPlan() const;
    void walkTo(QPointF place) const;
    void changeMap(const Object &changes) const;
    void uploadMap(const Object &attributes) const;
    void lockMap(const Object &attributes) const;
    void prepareRotation(const Object &) const;
    void lookAroundNewHome() const;
    void explore(const Object &) const;
    void forgetMap(const Object &) const;
    void switchRemoteMode(const Object &attributes) const;
    void followRemoteOrder(const Object &attributes) const;
    QList<Step> roundOf(const Data &mission, const Data &walk) const;
    void endMission(const Data &mission, const QString &state) const;
    void cancelMission(const Object &attributes) const;
    void startMeeting(const Object &) const;
    void stopMeeting(const Object &) const;
    void learnFace(const Object &person) const;

    void goToDish(const Object &) const;
    void setDishStatus(const QString &status) const;
    void finishMeal() const;

    Cloud *m_cloud;
    QString m_cdid;
    Data m_data;
};

} // namespace standin
