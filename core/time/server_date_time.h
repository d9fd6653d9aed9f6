#pragma once

#include "core/time/ntp_client.h"
#include "engine/scene/world.h"

// The latest time learnt from the network, for where the phone's clock can't be trusted. It doesn't tick, and it never
// moves back.
class ServerDateTime : public Service<ServerDateTime> {
public:
    ServerDateTime();
    ~ServerDateTime() override;

    // The phone's time at first use, until a server has answered with a later one.
    QDateTime ServerTimeUtc() const { return serverTimeUtc; }

    // One refresh. Its result is kept even when the task that waits for it ends first.
    Task<> UpdateServetDateTime();

    void ClearThreadAndSocket();

private:
    Task<> WaitForRequest(Task<Ntp::Answer> request);

    QDateTime serverTimeUtc;
    std::unique_ptr<QThread> m_worker;
    TaskHandle m_refresh;
};
