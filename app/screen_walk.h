#pragma once

#include "engine/tasks/task.h"

class QQuickWindow;

// Signs the stand-in's owner in, loads the robots, and goes to the screen.
Task<> openSignedIn(int screen);

// Opens every screen of the scene table in turn, and ends the app: with a failure when Qt warned, a screen showed an
// error or only one colour, or input stayed blocked. Saves the pictures in `folder`, if there is one.
Task<> walkAllScreens(QQuickWindow *window, QString folder);

// Null until the window can be drawn.
QImage photograph(QQuickWindow &window, const QString &folder, const QString &name);
