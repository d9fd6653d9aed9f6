/*
 * Show() and Hide() each stop the slide in progress before they start their own, so two never move
 * the drawer at once. The canvas is shown before a slide and hidden only after the closing one.
 */
#include "ui/widgets/drawer_menu_animator.h"

#include "ui/screen/input_block.h"
#include "ui/sound/sound_manager.h"

void DrawerMenuAnimator::Show()
{
    Util::Utility::Play_SE(SE::Yes);
    SceneObject::setShown(drawerMenuCanvas, true);
    m_sliding.stop();
    m_sliding = run(slide(true));
}

void DrawerMenuAnimator::Hide(bool noEffect)
{
    m_sliding.stop();
    if (noEffect) {
        place(0);
        SceneObject::setShown(drawerMenuCanvas, false);
    } else {
        Util::Utility::Play_SE(SE::No);
        m_sliding = run(slide(false));
    }
}

Task<> DrawerMenuAnimator::slide(bool open)
{
    const InputBlock moving;
    const QEasingCurve curve{QEasingCurve::Type(animationCurve)};
    for (double elapsed = 0; elapsed < duration; elapsed += world().clock().delta()) {
        // Curves such as OutBack run past 1, and would lift the drawer off the edge.
        const double progress = std::clamp(curve.valueForProgress(elapsed / duration), 0.0, 1.0);
        place(open ? progress : 1 - progress);
        co_await nextFrame();
    }
    // With a duration of 0.35 and frames of 0.1, the loop places last at 0.3, so the end is set
    // here.
    place(open ? 1 : 0);
    SceneObject::setShown(drawerMenuCanvas, open);
}

void DrawerMenuAnimator::place(double openness)
{
    m_openness = openness;
    // In a parent 800 high, a drawer of 300 has y 800 when closed and 500 when open.
    animateRectTransform->setY(animateRectTransform->parentItem()->height()
                               - openness * animateRectTransform->height());
}

#include "moc_drawer_menu_animator.cpp"
