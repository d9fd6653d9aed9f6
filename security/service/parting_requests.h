#pragma once

#include "server/queue/api_controller.h"

// Sends what undoes an earlier request, such as a stop or an unlock, whether or not the screen still exists.
class PartingRequests : public Service<PartingRequests> {
public:
    // It goes once `earlier` has ended, so it can't overtake that. The handle ends with its answer.
    // In the background, where no frame runs, only `atOnce` gets it out.
    static TaskHandle send(AnyRequest request, ApiProc earlier = {}, bool atOnce = false);
};
