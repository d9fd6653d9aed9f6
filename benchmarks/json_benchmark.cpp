/*
 * Measures the app's own JSON code on 10,000 robots as a ratio to QJsonDocument, so the limit
 * depends little on the speed of the machine. Both sides get the same text and both read and write
 * it.
 */
#include "benchmarks/benchmark.h"
#include "core/json/json.h"
#include "server/graphql/friend_records.h"

#include <QJsonDocument>

BENCHMARK(json)
{
    using namespace AppSync::Friend;
    QList<UserRobot> robots;
    for (int i = 0; i < 10'000; ++i) {
        // Names alternate between Latin and Japanese letters, so that text of several bytes a
        // letter is read and written too.
        const SystemStatus status{.name = i % 2 ? "Mochi" : "もち",
                                  .gender = "FEMALE",
                                  .dateOfBirth = "2024-03-05T14:05:09Z",
                                  .batteryPercentage = i % 100,
                                  .hoursSinceInitialPowerOn = i,
                                  .serialNumber = QString::number(1'000'000 + i),
                                  .firmwareVersion = "5.50",
                                  .wifiNetwork = WifiNetwork{"connected", "Home", "192.0.2.7"},
                                  .userSetupCompleted = true};
        robots.append({"mivo-" + QString::number(i), "owner-1", "owner", status, "WHITE"});
    }
    const QByteArray text = Util::ShrinkJson::ToJson(robots);

    // This side fills typed records, while Qt's below builds just its general tree. With 30 ms
    // here and 20 ms there, the ratio is 1.5 and within the limit of 2.
    const double ours = bench.time([&] { Util::ShrinkJson::ToJson(*Json::read<QList<UserRobot>>(text)); }, 15);
    const double qt = bench.time([&] { QJsonDocument::fromJson(text).toJson(QJsonDocument::Compact); }, 15);
    // Speed alone would prove little if fields were lost, so the records read back are compared
    // with the first ones, outside the timing.
    bench.require(Json::read<QList<UserRobot>>(text) == robots, "all of them come back");
    bench.report("Reading and writing 10,000 robots, against QJsonDocument", ours / qt, 2, "times");
}
