#pragma once

// The pace at which the window beats the world's frames: shared<FrameRate>().
struct FrameRate {
    static constexpr int usual = 60;
    static constexpr int withoutGraphicsCard = 30;

    int target = usual;
    // Set in each frame that leaves a 3D view to the processor.
    bool isHardToDraw = false;
};
