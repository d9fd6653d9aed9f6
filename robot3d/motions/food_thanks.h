#pragma once

#include "engine/animation/animator.h"

// Plays a food's own reactions one after the other, in the graph's slots "Abstract_GetFeed1" and so on. With more clips
// than the graph has room for, none plays.
void playFoodThanks(Animator &animator, const QList<AnimationClipPtr> &clips);
