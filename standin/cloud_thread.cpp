#include "standin/cloud_thread.h"

#include "engine/support/config.h"
#include "engine/support/log.h"
#include "engine/support/save_whole.h"
#include "standin/cloud.h"
#include "standin/services/owner_robots.h"

#include <QCryptographicHash>
#include <QElapsedTimer>
#include <QFile>
#include <QFileInfo>
#include <QGuiApplication>
#include <QQuickWindow>
#include <QTimer>

namespace standin {
namespace {

constexpr int tickMs = 20;
constexpr int saveEveryMs = 2000;
constexpr int keptRequests = 300;

// Keeps the cloud's data between runs, for as long as the data files that it grew from stay the same.
class Memory {
public:
    Memory(Cloud &cloud, QString file, const QStringList &dataSets) : m_cloud(cloud), m_file(std::move(file))
    {
        QCryptographicHash digest(QCryptographicHash::Sha1);
        for (const QString &name : dataSets)
            digest.addData(builtInFile("data/" + name + ".json").value_or(""));
        m_seed = digest.result().toHex();

        QFile saved(m_file);
        const QJsonValue remembered = saved.open(QIODevice::ReadOnly) ? fromText(saved.readAll()) : QJsonValue();
        if (remembered["seed"] == m_seed) {
            cloud.data().set(remembered["data"]);
            return;
        }
        cloud.load(dataSets);
        // The first sign-in would tell, but a developer may skip it.
        if (QLocale().language() == QLocale::Japanese)
            speakJapaneseAtHome(cloud);
    }

    void save()
    {
        Object data = m_cloud.data().object();
        data.remove("sinks");
        if (data == m_saved)
            return;
        QSaveFile file(m_file);
        if (file.open(QIODevice::WriteOnly)
            && saveWhole(file, toText(Object{{"seed", m_seed}, {"data", data}}).toUtf8()))
            m_saved = data;
    }

private:
    Cloud &m_cloud;
    QString m_file;
    QString m_seed;
    Object m_saved;
};

} // namespace

CloudThread::CloudThread(QString memoryFile)
    : m_memoryFile(std::move(memoryFile)), m_cloud(std::make_unique<Cloud>(Config::value("standIn.port").toInt()))
{
    for (const char *proxy : {"http_proxy", "HTTP_PROXY"}) // GStreamer would ask it even for this cloud's films.
        qunsetenv(proxy);
    m_cloud->switches.leavesOutEmpties = Config::flag("standIn.leavesOutEmpties");
    Log::info("The stand-in cloud's switches are at " + m_cloud->origin() + "/control");
    m_cloud->showPhoneTo = [this](const QString &cdid) {
        QMetaObject::invokeMethod(this, [=, this] { showWindowTo(cdid); });
    };
    m_cloud->moveToThread(this);
    start();
}

CloudThread::~CloudThread()
{
    quit();
    wait();
}

// On the main thread, which alone may look at a window.
void CloudThread::showWindowTo(const QString &cdid)
{
    for (QWindow *each : QGuiApplication::topLevelWindows()) {
        if (auto *window = qobject_cast<QQuickWindow *>(each); window && window->isVisible()) {
            QMetaObject::invokeMethod(m_cloud.get(), [cloud = m_cloud.get(), cdid, picture = window->grabWindow()] {
                cloud->robot(cdid).see(picture);
            });
        }
    }
}

void CloudThread::run()
{
    CloudClock &clock = m_cloud->clock();
    Memory memory(*m_cloud, m_memoryFile, Cloud::allDataSets() + QStringList{"first_start", "seasons", "diary"});
    m_cloud->editableFolder = QFileInfo(m_memoryFile).path() + "/stand_in_events";
    // After a crash, food may lie in a bowl to which its robot was never called.
    for (const Data &robot : m_cloud->data("robots").children())
        m_cloud->robot(robot.key()).receive("/zr/brain/norvale/action", R"({"trigger": "put_feed"})");

    QElapsedTimer sinceTick;
    sinceTick.start();
    QTimer ticker;
    ticker.callOnTimeout([&] {
        clock.advance(double(sinceTick.restart()) / 1000);
        clock.setNow(double(QDateTime::currentMSecsSinceEpoch()) / 1000);
    });
    ticker.start(tickMs);

    QTimer housekeeper;
    housekeeper.callOnTimeout([&] {
        for (const Data &robot : m_cloud->data("robots").children())
            m_cloud->robot(robot.key()).keepSchedule();
        if (clock.isIdle()) // After a crash, a robot would stay for ever in the middle of what it was doing.
            memory.save();
        m_cloud->forgetRequests(keptRequests);
        m_cloud->takeComplaints();
    });
    housekeeper.start(saveEveryMs);

    exec();

    // The robots finish what they were doing, so that none is found in the middle of a meal or an update next time.
    while (!clock.isIdle())
        clock.advance(1);
    memory.save();
    m_cloud.reset();
}

} // namespace standin
