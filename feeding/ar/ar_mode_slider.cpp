/*
 * Turns a press on the switch into flipped() if it moved far enough towards the other side.
 */
#include "feeding/ar/ar_mode_slider.h"

#include "ui/sound/sound_manager.h"

void ArModeSlider::PointerDownARModeSlider(qreal x)
{
    m_pushBeginDragPos = x;
    push = 0;
}

void ArModeSlider::DragARModeSlider(qreal x)
{
    if (m_pushBeginDragPos)
        push = x - *m_pushBeginDragPos;
}

void ArModeSlider::letGo()
{
    m_pushBeginDragPos.reset();
    push = 0;
}

void ArModeSlider::release(qreal pushNeeded)
{
    // Decided before letGo() clears the push. With -8 a tap passes, since 0 is more.
    const bool flips = m_pushBeginDragPos && (nowARMode ? -*push : *push) > pushNeeded;
    letGo();
    if (!flips)
        return;
    Util::Utility::Play_SE(SE::Yes);
    emit flipped();
}

#include "moc_ar_mode_slider.cpp"
