#pragma once

// The pace at which the window beats the world's frames: shared<FrameRate>().
struct FrameRate {
    static constexpr int usual = 60;

    int target = usual;
};
