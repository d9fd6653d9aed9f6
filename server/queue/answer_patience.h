#pragma once

#include "server/queue/errors_told_once.h"

// A server that has just been waited for in vain gets little time for what it is asked next, or a flow of several
// questions would keep the owner waiting for minutes.

// An answer hasn't come in time, or the owner has just closed the popup that told of it.
void noteSilence();
// How many seconds to wait for the answer to what is sent now. It is short only for what follows a silence at once:
// whatever she does herself comes later.
double patienceNow(double usual);
// And for what is under way, as soon as an outage has been told: if it fails too, the wait ends without a word.
double patienceUnder(const ErrorsToldOnce &errors, double usual);
