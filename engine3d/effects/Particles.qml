import QtQuick
import QtQuick3D
import QtQuick3D.Particles3D
import Mivo.Engine3d

// A spray of small pictures that face the camera: the stuff of every effect template. Lengths are the drawn nodes'
// centimetres, times are seconds.
Node {
    id: particles

    property string picture: "particle_glow"
    property color color: "white"
    property real colorVariation: 0
    property real size: 4
    property real endSize: size
    property real sizeVariation: size / 5
    property real tilt: 0
    // So many at once when it begins, or else so many a second.
    property int burst: 0
    property real rate: burst > 0 ? 0 : 10
    property vector3d origin
    property real radius: 0
    property vector3d velocity: Qt.vector3d(0, 15, 0)
    property vector3d spread: Qt.vector3d(8, 3, 8)
    property real gravity: 0

    property alias duration: effect.duration
    property alias startDelay: effect.startDelay
    property alias lifetime: effect.lifetime
    property alias loop: effect.loop
    property alias playOnAwake: effect.playOnAwake
    readonly property alias effect: effect

    ParticleEffect {
        id: effect
        onEmissionBegan: if (particles.burst > 0) emitter.burst(particles.burst)
    }

    ParticleSystem3D {
        running: false
        visible: effect.alive
        time: effect.time * 1000

        SpriteParticle3D {
            id: sprite
            sprite: Texture {
                textureData: PictureData { name: particles.picture }
                generateMipmaps: true
                mipFilter: Texture.Linear
            }
            maxAmount: Math.ceil(particles.rate * effect.lifetime) + particles.burst + 1
            color: particles.color
            colorVariation: Qt.vector4d(particles.colorVariation, particles.colorVariation, particles.colorVariation, 0)
            billboard: true
            particleScale: 1
            fadeInEffect: Particle3D.FadeScale
            fadeInDuration: effect.lifetime * 150
            fadeOutDuration: effect.lifetime * 350
        }
        ParticleEmitter3D {
            id: emitter
            position: particles.origin
            particle: sprite
            enabled: effect.emitting
            emitRate: particles.rate
            lifeSpan: effect.lifetime * 1000
            particleScale: particles.size
            particleEndScale: particles.endSize
            particleScaleVariation: particles.sizeVariation
            particleRotationVariation: Qt.vector3d(0, 0, particles.tilt)
            shape: ParticleShape3D {
                type: ParticleShape3D.Sphere
                extents: Qt.vector3d(particles.radius, particles.radius, particles.radius)
            }
            velocity: VectorDirection3D { direction: particles.velocity; directionVariation: particles.spread }
        }
        Gravity3D { magnitude: particles.gravity }
    }
}
