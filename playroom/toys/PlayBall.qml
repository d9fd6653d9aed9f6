import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Playroom

Node {
    ToyBall {}
    RigidBody { mass: 0.06; drag: 0.45; angularDrag: 1.6; bounciness: 0.62; maxAngularVelocity: 80 }
    SphereCollider { radius: 0.04 }

    Solid {
        source: "#Sphere"
        scale: Qt.vector3d(0.08, 0.08, 0.08)
        eulerRotation.z: 20
        surface.roughness: 0.45
        surface._MainTex.textureData: PictureData { name: "play_ball_skin" }
    }
}
