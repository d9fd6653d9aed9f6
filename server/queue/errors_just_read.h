#pragma once

#include "server/queue/errors_told_once.h"

// An error that sends the owner to another screen mostly has the cause that also meets that screen's first questions.

void noteErrorRead(ErrorPopup_Manager::ErrorState state);
// Begins with what she has read on the screen before and closed just now.
ErrorsToldOnce errorsToldOnTheWay();
