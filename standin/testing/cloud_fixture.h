#pragma once

#include "engine/testing/scene_fixture.h"
#include "standin/cloud.h"

// A fresh app with a stand-in cloud of its own, whose time is the test's: `advance(1)` lets the robot take a step.
// A request that breaks the protocol fails the test, unless the test took it with `cloud.takeComplaints()`.
class CloudTest : public SceneTest {
public:
    using Temper = standin::Temper;
    using Tokens = standin::Tokens;
    using Response = standin::Response;

    // The names of files in standin/data; `cloud.load` adds more.
    explicit CloudTest(const QStringList &dataSets = {"maker", "owner", "robots"});
    ~CloudTest() override;

    Cloud cloud;

private:
    void catchUp();

    double m_caughtUpAt = 0;
};
