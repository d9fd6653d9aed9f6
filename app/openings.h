#pragma once

class QWindow;
class SingleInstance;
class World;

// How the running app is opened again, as on a phone: by a later start, by a push message's notification, and by the
// links that the stand-in's control page leaves in "standIn.tappedLink".
void followOpenings(QWindow &window, World &world, SingleInstance &instance);
