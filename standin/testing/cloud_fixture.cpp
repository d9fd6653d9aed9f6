#include "standin/testing/cloud_fixture.h"

#include <QAbstractEventDispatcher>

CloudTest::CloudTest(const QStringList &dataSets)
{
    catchUp();
    cloud.load(dataSets);
    // Events are processed before every frame, also after the app has been restarted.
    QObject::connect(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::awake, &cloud,
                     [this] { catchUp(); });
}

CloudTest::~CloudTest()
{
    restartApp(); // The app hangs up first: Qt warns of a request that is aborted just as its server goes.
    for (const QString &complaint : cloud.takeComplaints())
        ADD_FAILURE() << "The cloud refused " << complaint;
}

void CloudTest::catchUp()
{
    cloud.clock().advance(clock.real() - std::exchange(m_caughtUpAt, clock.real()));
    cloud.clock().setNow(double(clock.utc().toMSecsSinceEpoch()) / 1000);
}
