import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Robot3d

// The robot dog: 30 cm tall and as long, standing on its origin and facing forward. Move or turn this node and its
// legs take the steps. Components placed inside stand beside its animator.
Node {
    id: puppy

    property alias graph: animator.graph
    readonly property alias animator: animator
    readonly property alias head: head
    readonly property alias chest: chest
    // The colour of the light that it stands in.
    property color tint: "white"
    property bool hasShadow: true
    // Off under another collar.
    property bool hasOwnCollar: true

    // An attach point adds a quarter turn. These take it back, so that things are modelled the way the puppy faces.
    component AttachPoint: Node {
        property vector3d at
        property real pitch

        Transform3D.localPosition: at
        Transform3D.localEulerAngles: Qt.vector3d(0, -90, -pitch)
    }

    Tag.name: "Mivo"

    PuppyAnimator { id: animator; graph: "graphs/play_room_robot"; body: body }
    PuppyBody { id: body; poseTexture: poseData; figure: figure; head: head; neck: neck; chest: chest; hips: hips }

    // Before the models: see PuppyEye.
    Texture {
        id: poseMap
        minFilter: Texture.Nearest
        magFilter: Texture.Nearest
        textureData: PuppyPoseTexture { id: poseData }
    }

    Node {
        id: figure

        Model {
            objectName: "ozle_head"
            castsShadows: false
            geometry: PuppyGeometry { part: PuppyGeometry.Head }
            materials: PuppyCoat { pose.texture: poseMap; tint: puppy.tint }
        }
        Model {
            objectName: "ozle_body"
            castsShadows: false
            visible: puppy.hasOwnCollar
            geometry: PuppyGeometry { part: PuppyGeometry.Body }
            materials: PuppyCoat { id: coat; pose.texture: poseMap; tint: puppy.tint }
        }
        // A model that changes its geometry loses it when its view has been hidden.
        Model {
            castsShadows: false
            visible: !puppy.hasOwnCollar
            geometry: PuppyGeometry { part: PuppyGeometry.BodyWithoutCollar }
            materials: [coat]
        }
        Model {
            objectName: "ozle_tail"
            castsShadows: false
            geometry: PuppyGeometry { part: PuppyGeometry.EarsAndTail }
            materials: PuppyCoat { patchColor: "#c47f45"; pose.texture: poseMap; tint: puppy.tint }
        }
        PuppyEye { side: 0; lid: "coats/lid_ivory.svg"; poseMap: poseMap; tint: puppy.tint }
        PuppyEye { side: 1; lid: "coats/lid_caramel.svg"; poseMap: poseMap; tint: puppy.tint }
        Model {
            visible: puppy.hasShadow
            castsShadows: false
            geometry: PuppyGeometry { part: PuppyGeometry.Shadow }
            materials: CustomMaterial {
                readonly property TextureInput pose: TextureInput { texture: poseMap }

                shadingMode: CustomMaterial.Unshaded
                sourceBlend: CustomMaterial.One
                destinationBlend: CustomMaterial.OneMinusSrcAlpha
                vertexShader: "shaders/shadow.vert"
                fragmentShader: "shaders/shadow.frag"
            }
        }

        Node {
            id: head
            objectName: "Bone_head" // the middle of the skull, which is 7 cm to each side and 6.3 cm up

            AttachPoint { objectName: "headgear_Point001"; at: Qt.vector3d(0, 0.063, 0) }
            AttachPoint { objectName: "nose_Point001"; at: Qt.vector3d(0, -0.014, 0.097) }
            AttachPoint { objectName: "Barb_Point001"; at: Qt.vector3d(0, -0.046, 0.08) } // between the jaws
        }
        Node {
            id: neck
            objectName: "Bone_neck"

            // In the middle of the collar, whose radius is 4.3 cm.
            AttachPoint { objectName: "neck_Point001"; at: Qt.vector3d(0, 0.018, 0.009); pitch: 27 }
        }
        Node {
            id: chest
            objectName: "Bone_chest" // the middle of the trunk, which is 5.2 cm thick to each side and 18 cm long

            AttachPoint { objectName: "neck_Point002" }
            AttachPoint { objectName: "Back_Point001"; at: Qt.vector3d(0, 0.05, 0) }
        }
        Node {
            id: hips
            objectName: "Bone_hips"

            AttachPoint { objectName: "Back_Point002"; at: Qt.vector3d(0, 0.047, -0.045) }
            AttachPoint { objectName: "Tail_Point001"; at: Qt.vector3d(0, 0.022, -0.085) }
        }
    }
}
