/*
 * Adds weighted poses channel by channel, and reflects a pose so that a motion made for one side
 * serves the other.
 */
#include "robot3d/body/puppy_pose.h"

#include <algorithm>

void PuppyPose::add(const PuppyPose &other, float weight)
{
    for (int channel = 0; channel < ChannelCount; ++channel)
        values[channel] += other.values[channel] * weight;
}

PuppyPose PuppyPose::mirrored() const
{
    // Outward offsets of ears and paws are missing here, since they are measured from their own
    // side and only change places.
    static constexpr int sideways[] = {Travel,   Travel + 2, Circle,   Radius,   Body,     Tilt + 1, Tilt + 2,
                                       Hips + 1, Hips + 2,   Neck + 1, Head + 1, Head + 2, Tail + 1, Look};
    PuppyPose pose = *this;
    for (int channel : sideways)
        pose[channel] = -pose[channel];

    // Works only while the right group directly follows the left: the distance between them is
    // also the group's length, 2 for ears, 5 for paws and 1 for lids.
    const auto swapSides = [&pose](int left, int right) {
        std::swap_ranges(pose.values.begin() + left, pose.values.begin() + right, pose.values.begin() + right);
    };
    swapSides(ear(Left), ear(Right));
    swapSides(paw(FrontLeft), paw(FrontRight));
    swapSides(paw(HindLeft), paw(HindRight));
    swapSides(Lids, Lids + 1);
    return pose;
}
