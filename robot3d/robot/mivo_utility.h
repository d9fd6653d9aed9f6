#pragma once

#include "robot3d/robot/ozle_color_config.h"

namespace Util::MivoUtility {

// The name of the picture of a robot in that colour; empty when the configuration has none to give.
inline QString GetMivoModelIconSprite(const quor_06_play::OZLEIconConfig &config, const QString &bodyColor)
{
    const quor_06_play::OZLEIconData *icon = config.GetIconData(bodyColor);
    return icon ? icon->iconSprite : QString();
}

} // namespace Util::MivoUtility
