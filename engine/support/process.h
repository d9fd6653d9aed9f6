#pragma once

// What the app, the tests and the benchmarks all do first, before their QGuiApplication exists.
void prepareProcess();
