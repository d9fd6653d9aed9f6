/*
 * Show() loads two countdowns, and update() runs down the first at full opacity and then the
 * second as a fade. The flip book keeps no position, but works it out from the clock.
 */
#include "ui/widgets/timed_pictures.h"

#include "engine/scene/stage.h"
#include "engine/scene/world.h"

void ImageTimer::Show()
{
    targetImage->setOpacity(1);
    SceneObject::setActive(targetImage, true);
    m_timer = timerSec;
    m_fadeTimer = fadeTimerSec;
}

void ImageTimer::SetRectTransform(qreal x, qreal y)
{
    Stage::setLocalPosition(targetImage, {x, y});
}

void ImageTimer::AddRectTransform(qreal x, qreal y)
{
    Stage::setLocalPosition(targetImage, Stage::localPosition(targetImage) + QPointF(x, y));
}

void ImageTimer::update()
{
    if (!SceneObject::isActiveSelf(targetImage))
        return;
    if (m_timer > 0) {
        m_timer -= world().clock().delta();
    } else if (m_fadeTimer > 0) {
        m_fadeTimer -= world().clock().delta();
        // With a fade of 0.5 seconds, 0.2 left gives an opacity of 0.4.
        targetImage->setOpacity(m_fadeTimer / fadeTimerSec);
    } else {
        SceneObject::setActive(targetImage, false);
        Hide();
    }
}

void gifAnim::update()
{
    // At 24 fps and 1.5 seconds, ten names give 36 % 10, the name at index 6.
    if (!playerTexture.isEmpty())
        texture = playerTexture.value(qint64(world().clock().now() * fps) % playerTexture.size());
}

#include "moc_timed_pictures.cpp"
