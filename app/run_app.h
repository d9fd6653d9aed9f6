#pragma once

class QQuickItem;
class QQuickWindow;
class SingleInstance;

// The whole app, until it quits. The launcher finds this by its name. The first scene takes the greeting's place.
extern "C" int runApp(QQuickWindow &window, QQuickItem *greeting, SingleInstance &instance);
