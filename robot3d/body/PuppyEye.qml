import QtQuick
import QtQuick3D
import Mivo.Engine3d
import Mivo.Robot3d

// One eye: the picture of its iris (_MainTex), where `_Color` dyes that picture (_MainTex2), and its lids (_MainTex3).
Node {
    id: eye

    required property int side
    required property url lid
    required property Texture poseMap
    property color tint

    // Before the model, so that they die first: Qt 6.4 uses freed memory when a texture outlives a custom material.
    TextureSlot { id: iris; source: "eyes/iris_round.svg"; generateMipmaps: true; mipFilter: Texture.Linear }
    TextureSlot { id: dye; source: "eyes/dye_whole.svg" }
    TextureSlot { id: lids; source: eye.lid }

    Model {
        objectName: eye.side === 0 ? "ozle_eye_L" : "ozle_eye_R"
        castsShadows: false
        geometry: PuppyGeometry { part: eye.side === 0 ? PuppyGeometry.LeftEye : PuppyGeometry.RightEye }
        materials: CustomMaterial {
            property color _Color: "#c98136"
            property color lashColor: "#2e211d"
            readonly property color tint: eye.tint
            readonly property int side: eye.side
            readonly property vector2d irisOffset: iris.offset
            readonly property TextureInput pose: TextureInput { texture: eye.poseMap }
            readonly property TextureInput _MainTex: TextureInput { texture: iris }
            readonly property TextureInput _MainTex2: TextureInput { texture: dye }
            readonly property TextureInput _MainTex3: TextureInput { texture: lids }

            shadingMode: CustomMaterial.Unshaded
            sourceBlend: CustomMaterial.One
            destinationBlend: CustomMaterial.OneMinusSrcAlpha
            vertexShader: "shaders/puppy.vert"
            fragmentShader: "shaders/eye.frag"
        }
    }
}
