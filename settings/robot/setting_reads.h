#pragma once

#include "engine/tasks/task.h"

#include <QString>

// What the menu shows, and the setting's own screen too.

// A volume level as one of the five pictures: 0 is mute, 1 has no wave, 4 has three.
constexpr int volumeWaves(int level, bool hasSevenSteps)
{
    return hasSevenSteps && level > 0 ? (level + 3) / 2 : level;
}

// Also tells the app-wide poller. Nothing, and no popup, when the cloud can't say.
Task<std::optional<bool>> readIsQuiet(QString cdid);
// Nothing when the service can't say; the owner then hears of it.
Task<std::optional<bool>> readIsLinked(QString cdid, bool tellsFailure = true);
