/*
 * Moves a slide panel in and out and keeps input blocked until the clip is over.
 */
#include "ui/popups/slide_popup.h"

#include "ui/popups/popup_animation.h"
#include "ui/screen/input_block.h"

#include <QScopeGuard>

void SlidePopup_Manager::HideImmediately()
{
    SceneObject::setActive(object(), false);
}

Task<> SlidePopup_Manager::AnimationPlay(bool open)
{
    m_isAnimating = true;
    const auto finish = qScopeGuard([this] { m_isAnimating = false; });
    const InputBlock block;
    // Needed before the slide in, which would otherwise run unseen. The slide out hides the panel
    // afterwards.
    SceneObject::setShown(object(), true);
    co_await PopupClip::play(animController, open ? PopupClip::slideIn : PopupClip::slideOut);
    if (!open)
        SceneObject::setShown(object(), false);
}

#include "moc_slide_popup.cpp"
