#pragma once

#include "owner/robots/status_poller.h"

// Whether a robot is in for repair.
class PollingHospitalizedManager : public StatusPoller<PollingHospitalizedManager, bool> {
    Task<std::optional<Result>> fetch() override;
    void write(const Result &result) override { app().SetHospitalized(result); }
};

// Whether a robot is on patrol.
class PollingPatrolManager : public StatusPoller<PollingPatrolManager, bool> {
public:
    using StatusPoller::SetForce;

private:
    Task<std::optional<Result>> fetch() override;
    void write(const Result &result) override { app().SetPatrolling(result); }
};

// The mode of a robot's device shadow.
class PollingDeviceShadowStateManager : public StatusPoller<PollingDeviceShadowStateManager, QString> {
public:
    using StatusPoller::SetForce;

private:
    Task<std::optional<Result>> fetch() override;
    void write(const Result &result) override { app().SetDeviceShadowMode(result); }
};

// All three together.
namespace StatusPollers {
void ApplyAndStartPollingIfNeeds();
Task<> StartPollingAndApplyImmediately();
bool IsAnyStartNow();
void Clear();
} // namespace StatusPollers
