#include "benchmarks/benchmark.h"
#include "standin/cloud.h"

#include <QCoreApplication>

BENCHMARK(standInCloud)
{
    const auto start = [&] {
        Cloud cloud;
        cloud.load(Cloud::allDataSets());
        QCoreApplication::processEvents();
        bench.require(cloud.data("owner/settings/name").text() == "Hana", "the data is loaded");
    };
    bench.report("the stand-in cloud's start with all its data", bench.time(start, 11), 50, "ms");
}
