#pragma once

#include "server/queue/api_request.h"
#include "ui/errors/error_popup.h"

// What to tell of an answer that is no use, or of a connection that broke off (status 0). Only a refusal of what was
// asked of the robot sends the owner to its switches: when a server fails, the robot has no part in it.
ErrorPopup_Manager::ErrorState errorOfAnswer(const IquorAPIRequest &request, qint64 status, bool isPatrolling);

// Whether a 200 is a refusal, or says nothing at all of what was asked for: "{}", {"data": {}}, a status alone. What it
// leaves out besides is empty, and a record that can't do without a member says so itself (see readAnswer).
bool tellsNothing(const IquorAPIRequest &request, const QByteArray &answer);
