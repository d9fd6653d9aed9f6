#pragma once

#include "engine/scene/stage.h"
#include "engine/scene/world.h"

// The safe area for logic, in screen pixels. The fitting itself is the Stage's scale and the SafePanel's place,
// for screens and overlays alike.
namespace AdjustCanvasRectTransform {

inline QRectF GetSafeArea()
{
    return world().stage().screenSafeArea();
}

inline QRectF GetSafeAreaOld()
{
    return {{}, world().stage().screenSize()};
}

} // namespace AdjustCanvasRectTransform
