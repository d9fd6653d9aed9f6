/*
 * Loads the pictures named in a frame list and keeps them by frame id. Each wanted entry goes
 * through LoadPhotoFrame, which opens that entry's own bundle and signals once the picture is
 * stored. PhotoFrameLoader holds two such stores, one for the screen and one for saving, and
 * passes on the signal of the first alone.
 */
#include "photos/frames/photo_frame_loader.h"

#include "engine/support/log.h"

Task<> PhotoFrameTextureLoader::OnLoadedAssetBundle(quorAssetBundles::Package package, OnComplete, QString targetName)
{
    const auto list = package->LoadAsset<PhotoFrameList>(AssetName);
    bool hasAll = list.has_value();
    // Without a list there is nothing to loop over, so the body may dereference list unchecked.
    for (const PhotoFrameData &frame : list.value_or(PhotoFrameList()).datas) {
        const bool isWanted = ForceLoading || !list->onDemandLoading || frame.frameId == targetName;
        // The load stands before hasAll, so that an earlier failure doesn't keep later frames from
        // being tried.
        if (isWanted && !frame.frameId.isEmpty() && !Textures.contains(frame.frameId))
            hasAll = co_await LoadPhotoFrame(frame) && hasAll;
    }
    IsAssetBundleAllSuccess = hasAll;
}

Task<bool> PhotoFrameTextureLoader::LoadPhotoFrame(PhotoFrameData frame)
{
    constexpr int timeoutSeconds = 30;
    const quorAssetBundles::Package package = co_await loadPackage(frame.assetBundleName, timeoutSeconds);
    const auto picture = package ? package->LoadAsset<QImage>(frame.textureName) : std::nullopt;
    if (picture) {
        // Stored before the signal, so that a receiver calling forScreen already finds the
        // picture.
        Textures.insert(frame.frameId, *picture);
        emit frameCame();
    } else {
        Log::error(ErrMsgCaption + ' ' + (package ? frame.textureName : frame.assetBundleName));
    }
    co_return picture.has_value();
}

void PhotoFrameLoader::awake()
{
    connect(uiPhotoFrameTextureLoader, &PhotoFrameTextureLoader::frameCame, this, &PhotoFrameLoader::frameCame);
}

Task<> PhotoFrameLoader::load()
{
    // Set before anything is loaded, since OnLoadedAssetBundle reads it to choose the frames.
    compositePhotoFrameLoader->ForceLoading = !onDemandLoadCompositeTexture;
    if (compositePhotoFrameLoader->ForceLoading)
        co_await compositePhotoFrameLoader->LoadAssetBundle();
    co_await uiPhotoFrameTextureLoader->LoadAssetBundle();
}

Task<QImage> PhotoFrameLoader::forSaving(QString frameId)
{
    if (!compositePhotoFrameLoader->ForceLoading)
        co_await compositePhotoFrameLoader->LoadAssetBundle({}, frameId);
    co_return compositePhotoFrameLoader->GetTexture(frameId);
}

#include "moc_photo_frame_loader.cpp"
