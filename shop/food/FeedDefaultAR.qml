import QtQuick3D
import Mivo.Engine3d
import Mivo.Shop

// A covered dish, for a food whose own model isn't on the phone.
Node {
    objectName: "FeedDefaultAR"

    FeedModel { modelObjects: [cover] }
    Solid { id: cover; color: "#e4e8ee"; outline: [5.6, 0, 5.2, 0.5, 5, 4, 2.4, 6, 0.4, 6, 1, 7.2, 0, 7.4] }
}
