/*
 * Lists the animations that can be forced by hand, as labels paired with modes, and the names of
 * eye animations, along with lookups of OZLEDebug and OZLEEye in the world. All of it sits under
 * MIVO_DEVELOPER, so code that uses it needs the same condition.
 */
#pragma once

#include "engine/scene/world.h"
#include "playroom/behaviour/ozle_controller.h"

#if MIVO_DEVELOPER

// What a tester may choose from.
namespace quor_06_play {

// displayName isn't owned: it must point to text that lasts, such as the literals below.
struct DebugForceAnimationMode {
    const char *displayName;
    OZLEAnimationMode mode;
};

namespace AnimationDebugPanel {

using enum OZLEAnimationMode;

// clang-format off
inline constexpr DebugForceAnimationMode forceTappedAnimationModes[] = {
    {"None", None}, {"Bark", Tapped_Animation_Bark}, {"ImFriendly", Tapped_Animation_ImFriendly},
    {"Jiggle", Tapped_Animation_Jiggle}, {"MarkingBoy", Tapped_Animation_Marking},
    {"BentBack", Tapped_Animation_BentBack}, {"ScratchHead", Tapped_Animation_ScratchHead},
    {"HelloILoveYou", Tapped_Animation_HelloILoveYou}, {"Beg", Tapped_Animation_Beg},
    {"HighFive", Tapped_Animation_HighFive}};
// Kiss and Back are what the two Stroke gauge units count, in that order.
inline constexpr DebugForceAnimationMode forceStrokingAnimationModes[] = {
    {"None", None}, {"HeadDown", Stroking_HeadDown}, {"Kiss", Stroking_Kiss}, {"Back", Stroking_Back}};
// The labels aren't the modes' names: Heading stands for Item_Ball_Kick here and for
// Item_Bone_Kick in the next list.
inline constexpr DebugForceAnimationMode forceBallAnimationModes[] = {
    {"None", None}, {"Heading", Item_Ball_Kick}, {"Heading_L", Item_Ball_Kick_L}, {"Heading_R", Item_Ball_Kick_R},
    {"Serve", Item_Ball_Serve}, {"SideKick_R", Item_Ball_SideKick_R}};
inline constexpr DebugForceAnimationMode forceBoneAnimationModes[] = {
    {"None", None}, {"Stand_Bone", Item_Bone_Stand}, {"Heading", Item_Bone_Kick}, {"Hold_Mouth", Item_Bone_Hold}};
// clang-format on

inline OZLEDebug *ozleDebug()
{
    // Looked up at each call, so nothing here holds a pointer past its scene.
    return world().findByType<OZLEDebug>();
}

} // namespace AnimationDebugPanel

namespace EyeAnimationDebugPanel {

// clang-format off
inline constexpr const char *animations[] = {
    "anger", "anticipation", "close_eyes", "disgust", "drop_eyes", "fear", "joy", "keep_closing", "keep_opening", "off",
    "on_off", "on", "open_eyes", "quick_sleep", "sadness", "sleepy", "slow_blink", "surprise", "tight_closing", "trust",
    "turn_down", "turn_eyes", "turn_left", "turn_right", "turn_up", "usual_blink", "usual", "wink_left", "wink_right"};
// clang-format on

inline OZLEEye *ozleEye()
{
    return world().findByType<OZLEEye>();
}

} // namespace EyeAnimationDebugPanel
} // namespace quor_06_play

#endif
