#pragma once

class World;

// A desktop that logs out, and whoever else ends the program from outside, closes it as its owner does.
void closeOnSignals();
// After the window has closed: the program stays until no robot is held any more, though not for ever.
void letRobotsGo(World &world);
