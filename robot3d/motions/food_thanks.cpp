/*
 * Puts the clips into the animator's placeholder slots by position and sets the trigger of each
 * slot it fills.
 */
#include "robot3d/motions/food_thanks.h"

void playFoodThanks(Animator &animator, const QList<AnimationClipPtr> &clips)
{
    const QStringList placeholders = animator.clipNames().filter("Abstract_GetFeed");
    if (placeholders.size() < clips.size())
        return;
    for (int i = 0; i < placeholders.size(); ++i) {
        // Slot 0 goes with "Give_Feed1". With three slots and two clips, the third trigger is only
        // reset.
        const QString trigger = "Give_Feed" + QString::number(i + 1);
        animator.resetTrigger(trigger); // Left over when the last thanks were cut short.
        if (i < clips.size()) {
            animator.replaceClip(placeholders[i], clips[i]);
            animator.setTrigger(trigger);
        }
    }
}
