import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Playroom

Node {
    objectName: "TreasurePoint"
    Tag.name: "TreasurePoint"

    GameTreasureHuntTarget {
        id: spot
        effect: sparkle.effect
        hitSphereCollider: near
        tapCollider: touchable
        debugVisibilityRange: range
    }
    SphereCollider { id: near; isTrigger: true }
    TreasureSparkle { id: sparkle; color: ["#ffb81f", "#2fc4b2", "#ff6f9c", "#9a6bff"][spot.grade] }
    Node {
        TapGesture { onTapped: spot.OnTapped() }
        CapsuleCollider { id: touchable; radius: 0.13; height: 0.32; isTrigger: true; isTouchable: true }
    }
    Solid { id: range; source: "#Sphere"; color: "green"; opacity: 0.15 }
}
