#pragma once

class QString;

// What the app, the tests and the benchmarks all do first, before their QGuiApplication exists.
void prepareProcess();

// What Qt says about itself or about a machine without graphics or sound, whatever the app does.
bool isMachineNoise(const QString &message);
