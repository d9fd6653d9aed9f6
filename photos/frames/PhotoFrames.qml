import QtQuick
import Mivo.Photos

Item {
    readonly property alias loader: loader

    PhotoFrameLoader { id: loader; uiPhotoFrameTextureLoader: small; compositePhotoFrameLoader: large }
    PhotoFrameTextureLoader {
        id: small
        inspectorServerDirectory: "photoframes"
        inspectorAssetBundleName: "photoframes/ui/list"
        inspectorAssetName: "PhotoFrameList"
    }
    PhotoFrameTextureLoader {
        id: large
        inspectorServerDirectory: "photoframes"
        inspectorAssetBundleName: "photoframes/composite/list"
        inspectorAssetName: "PhotoFrameList"
    }
}
