#pragma once

#include <algorithm>

// 0 up to `from` and 1 from `to` on, which may be the smaller; it starts and arrives gently.
constexpr float smoothStep(float value, float from = 0, float to = 1)
{
    const float t = std::clamp((value - from) / (to - from), 0.f, 1.f);
    return t * t * (3 - 2 * t);
}
