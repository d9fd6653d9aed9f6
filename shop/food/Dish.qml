import QtQuick
import QtQuick3D
import Mivo.Engine
import Mivo.Engine3d
import Mivo.Shop

// The dish, 15 cm across, as a bowl for food or one for water. Its logic holds `controller`.
Node {
    id: dish

    readonly property alias controller: controller
    property real size: 1
    property bool isOnFloor: false

    component Bowl: Model {
        id: bowl

        required property color color
        readonly property alias logic: logic

        geometry: LatheGeometry { outline: [0, 0, 7.9, 0, 7.7, 0.7, 7, 3.1, 6.8, 3.6, 6.1, 3.6, 5.9, 3.1, 5.4, 1.3] }
        materials: [logic.isHighlighted ? highlight : normal]

        DogBowl { id: logic; dogBowNormalMatrial: normal; dogBowEmissionMatrial: highlight }
        Surface { id: normal; _Color: bowl.color; roughness: 0.45 }
        Surface { id: highlight; _Color: bowl.color; roughness: 0.45 }
        Solid { color: "#fffaf0"; outline: [7.6, 1.25, 7.38, 2.05] }
        Solid { color: Qt.darker(bowl.color, 1.22); outline: [5.9, 3.1, 5.4, 1.7, 4, 1.5, 0, 1.5] }
    }

    objectName: "Dish"

    DogBowlController { id: controller; animator: animator; m_tapGesture: tap; dogBowls: [food.logic, water.logic]; m_feedRoot: feedRoot }
    TapGesture { id: tap }
    // Roomier than the bowl, for a finger.
    CylinderCollider { center: Qt.vector3d(0, 0.03, 0); radius: 0.1; height: 0.06 }
    Animator {
        id: animator
        graph: ({ start: "Appeared", states: {
            Appear: { next: "Appeared" }, Appeared: {}, Disappear: { next: "Disappeared" }, Disappeared: {} } })

        Clip { name: "Appear"; length: 0.3; Track { property: "size"; from: 0.01; to: 1; easing: Easing.OutBack } }
        Clip { name: "Appeared"; Track { property: "size"; to: 1 } }
        Clip { name: "Disappear"; length: 0.2; Track { property: "size"; from: 1; to: 0.01; easing: Easing.InQuad } }
        Clip { name: "Disappeared"; Track { property: "size"; to: 0.01 } }
    }

    Node {
        scale: Qt.vector3d(dish.size, dish.size, dish.size)
        visible: dish.size > 0.02

        Painted { visible: dish.isOnFloor; y: 0.05; eulerRotation.x: -90; size: Qt.size(21, 21); isCutOut: true; picture: "dish_shadow" }
        Bowl { id: food; objectName: "FeedBowl"; color: "#4db3a5" }
        Bowl { id: water; objectName: "WaterBowl"; color: "#5b9be0"; SceneObject.active: false }
        Node { id: feedRoot; objectName: "FeedRoot"; y: 1.8 }
    }
}
