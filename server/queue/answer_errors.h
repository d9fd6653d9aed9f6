#pragma once

#include "server/queue/api_request.h"
#include "ui/errors/error_popup.h"

// What to tell of an answer that is no use, or of a connection that broke off (status 0). Only a refusal of what was
// asked of the robot sends the owner to its switches: when a server fails, the robot has no part in it.
ErrorPopup_Manager::ErrorState errorOfAnswer(const IquorAPIRequest &request, qint64 status, bool isPatrolling);

// "{}" where a robot's data should be, settings without the settings, or an error with a 200. The server has failed
// then, not the robot.
bool tellsNothing(const IquorAPIRequest &request, const QByteArray &answer);
