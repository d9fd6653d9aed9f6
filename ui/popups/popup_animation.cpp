/*
 * Plays popup clips on an Animator and suspends the caller until their time is up. The length
 * comes from the animator, and a clip it doesn't have is skipped. The block objects live in the
 * coroutines, so input comes back when a run ends, however it ends.
 */
#include "ui/popups/popup_animation.h"

#include "engine/animation/animator.h"
#include "ui/screen/input_block.h"
#include "ui/screen/view_positions.h"

namespace {

bool canPlay(const Animator *animator, const QString &clip)
{
    return animator && animator->hasState(clip);
}

} // namespace

Task<> PopupClip::play(Animator *animator, QString clip)
{
    if (!canPlay(animator, clip))
        co_return;
    animator->play(clip);
    if (const double length = animator->clipLength(clip); length > 0)
        co_await seconds(length);
}

namespace Util::Utility {

Task<> PlayAnimation(Animator *animator, QString clip, QPointer<QQuickItem> scrollView)
{
    // The end is fixed before the scroll view's frame, so that frame counts towards the clip. With
    // a clip of 0.25 s and a frame of 0.02 s, 0.23 s is left to wait.
    double end = world().clock().now();
    if (canPlay(animator, clip)) {
        animator->play(clip, 0);
        end += animator->clipLength(clip);
    }
    if (scrollView) {
        co_await nextFrame();
        // The view may have gone during the frame.
        if (scrollView)
            ResetScrollRectVerticalPos(scrollView);
    }
    if (const double left = end - world().clock().now(); left > 0)
        co_await seconds(left);
}

Task<> PlayPopupAnimation(bool enable, Animator *animator, QPointer<QQuickItem> scrollView)
{
    const PopupMotion motion;
    co_await PlayAnimation(animator, enable ? PopupClip::show : PopupClip::hide, scrollView);
}

Task<> PlaySlideAnimation(bool enable, QPointer<QObject> canvas, Animator *animator)
{
    const InputBlock block;
    if (enable)
        SceneObject::setShown(canvas, true);
    co_await PlayAnimation(animator, enable ? PopupClip::slideIn : PopupClip::slideOut);
    // Hidden after the clip, or the slide out would not be seen.
    if (!enable)
        SceneObject::setShown(canvas, false);
}

void PlayHideImmediatelyPopupAnimation(Animator *animator)
{
    if (canPlay(animator, PopupClip::hideImmediately))
        animator->play(PopupClip::hideImmediately, 0);
}

} // namespace Util::Utility
