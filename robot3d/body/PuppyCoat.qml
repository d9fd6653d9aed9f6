import QtQuick
import QtQuick3D

// The puppy's shell, in the colours of the "WHITE" robot until it is given others.
CustomMaterial {
    property color _Color: "#faf1e4"
    property color patchColor: "#d9975a"
    property color lightColor: "#fffdf9"
    property color accentColor: "#3fb3a7"
    property color tint: "white"
    readonly property TextureInput pose: TextureInput {}

    shadingMode: CustomMaterial.Unshaded
    vertexShader: "shaders/puppy.vert"
    fragmentShader: "shaders/coat.frag"
}
