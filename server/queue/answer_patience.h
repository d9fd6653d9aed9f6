#pragma once

// A server that has just been waited for in vain gets little time for what it is asked next, or a flow of several
// questions would keep the owner waiting for minutes.

// An answer hasn't come in time, or the owner has just closed the popup that told of it.
void noteSilence();
// How many seconds to wait for the answer to what is sent now. It is short only for what follows a silence at once:
// whatever she does herself comes later.
double patienceNow(double usual);
