#pragma once

#include "server/queue/api_request.h"

// Whether the robot has a part in the answer. When another service fails, the owner needn't look at its switches.
bool isAskedOfRobot(const IquorAPIRequest &request);
