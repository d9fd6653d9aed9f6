#pragma once

#include "server/packages/generic_asset_bundle_loader.h"

struct PhotoFrameData {
    QString title, frameId, assetBundleName, textureName;
    JSON_RECORD(title, frameId, assetBundleName, textureName)
};

struct PhotoFrameList {
    // A frame's picture is loaded only when it is asked for by its id.
    bool onDemandLoading = false;
    QList<PhotoFrameData> datas;
    JSON_RECORD(onDemandLoading, datas)
};

// The pictures of one list of frames. A failure is only logged, and leaves the frame without a picture.
class PhotoFrameTextureLoader : public GenericAssetBundleLoader::AssetBundleLoader {
    Q_OBJECT
    QML_ELEMENT

public:
    QImage GetTexture(const QString &frameId) const { return Textures.value(frameId); }

    // Every frame is loaded, whatever the list says.
    bool ForceLoading = false;

signals:
    void frameCame();

protected:
    Task<> OnLoadedAssetBundle(quorAssetBundles::Package package, OnComplete, QString targetName) override;

private:
    Task<bool> LoadPhotoFrame(PhotoFrameData frame);

    QHash<QString, QImage> Textures;
};

// The frames that the robot puts on some photos: all of them in the size for the screen, and a large one when needed.
class PhotoFrameLoader : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(PhotoFrameTextureLoader, uiPhotoFrameTextureLoader)
    SCENE_REF(PhotoFrameTextureLoader, compositePhotoFrameLoader)
    SCENE_FIELD(bool, onDemandLoadCompositeTexture, true)

public:
    // Both are null for a frame that can't be had. Those for the screen come one by one, each with a signal.
    QImage forScreen(const QString &frameId) const { return uiPhotoFrameTextureLoader->GetTexture(frameId); }
    Task<QImage> forSaving(QString frameId);

signals:
    void frameCame();

protected:
    void awake() override;
    void start() override { run(load()); }

private:
    Task<> load();
};
