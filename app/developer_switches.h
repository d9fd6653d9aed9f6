#pragma once

class QQuickWindow;

// The command line of a developer build: see --help.
void applyDeveloperSwitches(QQuickWindow &window);
