#pragma once

#include "server/queue/api_controller.h"

// Sends what undoes an earlier request, such as a stop or an unlock, whether or not the screen still exists.
class PartingRequests : public Service<PartingRequests> {
public:
    // It goes once `earlier` has ended, so it can't overtake that. The handle ends with its answer.
    static TaskHandle send(AnyRequest request, ApiProc earlier = {});
    // While the phone is offline it is sent again, for a minute. Whatever it would undo has to hurry() it, and to wait
    // for the handle. In the background, where no frame runs, only `atOnce` gets it out.
    static TaskHandle sendUntilHeard(AnyRequest request, ApiProc earlier, bool atOnce);
    // What is still unheard goes now, for the last time.
    static void hurry() { ++Instance().m_hurries; }

private:
    Task<> repeatUntilHeard(AnyRequest request, ApiProc earlier, bool atOnce);

    int m_hurries = 0;
};
