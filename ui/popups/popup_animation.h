#pragma once

#include "engine/tasks/task.h"

#include <QPointer>

class Animator;
class QQuickItem;

// The clips of PopupFrame.qml and SlidePopup.qml.
namespace PopupClip {

constexpr auto show = "ShowPopupAnim";
constexpr auto hide = "HidePopupAnim";
constexpr auto hideImmediately = "HideImmediatelyPopupAnim";
constexpr auto slideIn = "ShowSlidePanelAnim";
constexpr auto slideOut = "HideSlidePanelAnim";

// Waits for the clip's length. A clip that is the current one isn't restarted; a missing one takes no time.
Task<> play(Animator *animator, QString clip);

} // namespace PopupClip

// These always play the clip from its start. A scroll view is put back to its top one frame later.
namespace Util::Utility {

Task<> PlayAnimation(Animator *animator, QString clip, QPointer<QQuickItem> scrollView = {});
// Both block input meanwhile.
Task<> PlayPopupAnimation(bool enable, Animator *animator, QPointer<QQuickItem> scrollView = {});
Task<> PlaySlideAnimation(bool enable, QPointer<QObject> canvas, Animator *animator);
void PlayHideImmediatelyPopupAnimation(Animator *animator);

} // namespace Util::Utility
