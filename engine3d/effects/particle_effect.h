#pragma once

#include "engine3d/space/component_3d.h"

// The timing of a particle effect, by the app's clock. What is drawn binds to `time` and `emitting`: see `Particles`.
// Playing, stopping and looping reach the effects inside its object too, so a template may be made of several.
class ParticleEffect : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double duration MEMBER m_duration NOTIFY timingChanged)
    Q_PROPERTY(double startDelay MEMBER m_startDelay NOTIFY timingChanged)
    Q_PROPERTY(double lifetime MEMBER m_lifetime NOTIFY timingChanged)
    Q_PROPERTY(bool loop MEMBER m_loop NOTIFY timingChanged)
    Q_PROPERTY(bool playOnAwake MEMBER m_playOnAwake NOTIFY timingChanged)
    Q_PROPERTY(double time READ time NOTIFY timeChanged)
    Q_PROPERTY(bool emitting READ isEmitting NOTIFY stateChanged)
    Q_PROPERTY(bool alive READ isAlive NOTIFY stateChanged)
public:
    using Component3D::Component3D;

    // How long it emits, after its delay, when it doesn't loop.
    double duration() const { return m_duration; }
    double startDelay() const { return m_startDelay; }
    void setLoop(bool loop);

    Q_INVOKABLE void play();
    // Ends the emission. Particles that are out live to their end.
    Q_INVOKABLE void stop();
    // Its whole object.
    void destroyAfter(double seconds);

    // From `play` until `stop`, or until the last particle has gone.
    bool isPlaying() const { return m_isPlaying; }
    bool isEmitting() const { return m_isEmitting; }
    // Whether anything of it may be seen.
    bool isAlive() const { return m_isAlive; }
    // Seconds that it has been alive.
    double time() const { return m_time; }

signals:
    void timingChanged();
    void timeChanged();
    void stateChanged();
    // In the first frame of each play's emission, by when whoever made the effect has put it in its place.
    void emissionBegan();

protected:
    void switched(bool on) override;
    void update() override;

private:
    QList<ParticleEffect *> withInner() const;
    void begin();
    void setState(bool emitting, bool alive);

    double m_duration = 1;
    double m_startDelay = 0;
    double m_lifetime = 1;
    bool m_loop = false;
    bool m_playOnAwake = true;

    double m_time = 0;
    double m_playedAt = 0;
    double m_goneAt = 0;
    std::optional<double> m_destroyAt;
    bool m_isPlaying = false;
    bool m_isEmitting = false;
    bool m_hasBegun = false;
    bool m_isAlive = false;
};
