import QtQuick3D

// Nine places on a screen that is 60 cm high, row by row from the top left.
Node {
    Node { objectName: "transTopLeft"; x: -9; y: 16 }
    Node { objectName: "transTopCenter"; y: 16 }
    Node { objectName: "transTopRight"; x: 9; y: 16 }
    Node { objectName: "transCenterLeft"; x: -9 }
    Node { objectName: "transCenter" }
    Node { objectName: "transCenterRight"; x: 9 }
    Node { objectName: "transBottomLeft"; x: -9; y: -13 }
    Node { objectName: "transBottomCenter"; y: -13 }
    Node { objectName: "transBottomRight"; x: 9; y: -13 }
}
