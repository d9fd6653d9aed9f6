/*
 * Works out in each frame whether an effect emits and whether particles are left, and signals the
 * changes. play(), stop() and setLoop() reach the inner effects too, while each effect keeps its
 * own time in update().
 */
#include "engine3d/effects/particle_effect.h"

#include "engine/scene/world.h"

void ParticleEffect::setLoop(bool loop)
{
    for (ParticleEffect *effect : withInner())
        effect->setProperty("loop", loop);
}

void ParticleEffect::play()
{
    for (ParticleEffect *effect : withInner())
        effect->begin();
}

void ParticleEffect::stop()
{
    for (ParticleEffect *effect : withInner()) {
        effect->m_isPlaying = false;
        // Alive stays as it was, so that particles in the air can fade.
        effect->setState(false, effect->m_isAlive);
    }
}

void ParticleEffect::destroyAfter(double seconds)
{
    m_destroyAt = world().clock().now() + seconds;
}

void ParticleEffect::switched(bool on)
{
    if (!on) {
        m_isPlaying = false;
        // Unlike stop(), this ends the particles at once.
        setState(false, false);
    } else if (m_playOnAwake) {
        begin();
    }
}

void ParticleEffect::update()
{
    // Comes before the return below, so that an effect that has died out is still destroyed on
    // time.
    if (m_destroyAt && world().clock().now() >= *m_destroyAt)
        world().destroy(object());
    if (!m_isAlive)
        return;
    m_time += world().clock().delta();
    // Moves on with each emitting frame, and so ends one lifetime after the last.
    if (m_isEmitting)
        m_goneAt = m_time + m_lifetime;
    emit timeChanged();
    if (m_isEmitting && !std::exchange(m_hasBegun, true))
        emit emissionBegan();

    // Negative during the delay. Played at 3 with a delay of 0.5 and a duration of 1, it emits
    // from 3.5 to 4.5.
    const double sinceDelay = m_time - m_playedAt - m_startDelay;
    const bool hasMore = m_isPlaying && (m_loop || sinceDelay < m_duration);
    const bool alive = hasMore || m_time < m_goneAt;
    // Without a stop(), playing lasts until the last particle has gone.
    m_isPlaying &= alive;
    setState(hasMore && sinceDelay >= 0, alive);
}

QList<ParticleEffect *> ParticleEffect::withInner() const
{
    return SceneTree::all<ParticleEffect>(object());
}

// The time runs on from one play to the next, so that particles still in the air are not taken back.
void ParticleEffect::begin()
{
    // Playing again while it emits changes nothing; during the delay, the delay starts over.
    if (m_isEmitting)
        return;
    m_playedAt = m_time;
    m_hasBegun = false;
    m_isPlaying = true;
    setState(m_startDelay <= 0, true);
}

void ParticleEffect::setState(bool emitting, bool alive)
{
    if (emitting == m_isEmitting && alive == m_isAlive)
        return;
    m_isEmitting = emitting;
    m_isAlive = alive;
    emit stateChanged();
}

#include "moc_particle_effect.cpp"
