import QtQuick3D
import Mivo.Engine3d

// What code makes when it needs a mere place: Qt has no public way to make a node.
// Naming Transform3D registers it, in a scene that has nothing else of this module.
Node { Transform3D.localPosition: Qt.vector3d(0, 0, 0) }
