/*
 * Passes a request for a screen on to the transition manager.
 */
#include "ui/navigation/screens.h"

#include "ui/navigation/transition_manager.h"

void Screens::go(int screen) const
{
    Util::Utility::GoToScene(screen);
}

#include "moc_screens.cpp"
