#pragma once

#include <QVector3D>
#include <array>

enum Side { Left, Right };
enum Leg { FrontLeft, FrontRight, HindLeft, HindRight };

inline constexpr std::array bothSides{Left, Right};
inline constexpr std::array allLegs{FrontLeft, FrontRight, HindLeft, HindRight};

constexpr float outward(Side side)
{
    return side == Left ? -1 : 1;
}

constexpr Side sideOf(Leg leg)
{
    return leg == FrontLeft || leg == HindLeft ? Left : Right;
}

constexpr bool isHind(Leg leg)
{
    return leg >= HindLeft;
}

// How the puppy holds itself, as differences from standing still: all zero is a valid pose, and poses add up.
// Centimetres and degrees in the app's axes: a positive pitch looks down, a positive yaw right, a positive roll
// leans left.
struct PuppyPose {
    // Where each group of numbers begins.
    enum Channel {
        Travel = 0,          // x, z, yaw of the whole puppy; its feet find their own steps
        Circle = Travel + 3, // degrees walked along a circle to the right,
        Radius = Circle + 1, // and that circle's radius
        Body = Radius + 1,   // x, y, z
        Tilt = Body + 3,     // pitch, yaw, roll of the chest
        Hips = Tilt + 3,     // pitch, yaw, roll against the chest
        Neck = Hips + 3,     // pitch, yaw
        Head = Neck + 2,     // pitch, yaw, roll against the floor, whatever the body does
        Mouth = Head + 3,    // open, tongue out; 0 to 1
        Tail = Mouth + 2,    // lift, swing
        Ears = Tail + 2,     // for each side: outward, forward
        Paws = Ears + 2 * 2, // for each leg: outward, up, forward, pitch, carried (0 on the floor, 1 with the body)
        Lids = Paws + 4 * 5, // for each side: closed, 0 to 1
        Smile = Lids + 2,    // the lower lids rise, until at 1 the eyes are two arches
        Frown = Smile + 1,   // 1 cross, -1 sorrowful
        Stare = Frown + 1,   // the irises shrink, 0 to 1
        Look = Stare + 1,    // right, up; -1 to 1
        ChannelCount = Look + 2,
    };

    static constexpr int ear(Side side) { return Ears + 2 * side; }
    static constexpr int paw(Leg leg) { return Paws + 5 * leg; }

    float &operator[](int channel) { return values[channel]; }
    float operator[](int channel) const { return values[channel]; }
    QVector3D vector(int channel) const { return {values[channel], values[channel + 1], values[channel + 2]}; }

    void add(const PuppyPose &other, float weight);
    PuppyPose mirrored() const;

    std::array<float, ChannelCount> values{};
};
