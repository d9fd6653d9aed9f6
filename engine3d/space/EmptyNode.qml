import QtQuick3D

// What code makes when it needs a mere place: Qt has no public way to make a node.
Node {}
