#pragma once

#include "benchmarks/benchmark.h"
#include "standin/cloud.h"

// A signed-in owner in an empty scene, whose cloud runs on the bench's clock.
class Owner {
public:
    explicit Owner(Bench &bench);

    // The same phone and cloud, and an app that has just signed in.
    void relaunch();
    void enter(const QString &scene);
    void leave();
    void step();
    // App time. A minute at most, after which the benchmark has failed.
    double secondsUntil(const std::function<bool()> &condition);
    void wait(double seconds);
    // What the screen costs while nobody touches it. The app runs by itself for some seconds.
    void reportRest(const QString &screen, double mostCores);

    Cloud cloud;

private:
    void signIn();

    Bench &m_bench;
};
