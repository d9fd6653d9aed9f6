#pragma once

#include "core/texts/string_id.h"
#include "photos/detail/detail_image_loader.h"
#include "photos/detail/slide_view.h"
#include "photos/frames/photo_frame_loader.h"
#include "photos/records/photo_message.h"
#include "photos/viewers/fisheye_viewer.h"
#include "photos/viewers/photo_sphere.h"

// One photo up close, between its neighbours. Keeping and sharing it are PhotoExport's, the challenge ChallengeEntry's.
class quor_1012_photo_detail_Manager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1012PhotoDetailManager)
    SCENE_REF(PhotoDetailSlideGestureController, slideView)
    SCENE_REF(PhotoDetailImageLoader, loader)
    SCENE_REF(PhotoFrameLoader, photoFrameLoader)
    SCENE_REF(PhotoDetailFishEyeViewerManager, fishEyeViewer)
    SCENE_REF(PhotoSphereManager, photoSphere)
    SCENE_REF(PhotoMessage, message)
    SCENE_REF(SimplePopup_Manager, deletePopup)
    SCENE_REF(SimplePopup_Manager, helpPopup)
    VIEW_STATE(bool, isShown, false)
    VIEW_STATE(bool, isViewerMode, false)
    // The 360-degree projection is in use, not the fisheye.
    VIEW_STATE(bool, isExplorable, false)
    VIEW_STATE(QString, helpText, {})

public:
    using Projection = ePhotoOriginalProjectionType;
    using Thumbnails = std::function<QImage(const QString &cpid)>;

    // Ends when the view has closed: true when the album has changed meanwhile. The photo stand's photo doesn't slide.
    Task<bool> ShowCoroutine(bool isPhotoFrameMode, int index, Photos photos, Thumbnails thumbnails);

    Q_INVOKABLE void OnClickBackButton() { isShown = false; }
    Q_INVOKABLE void OnValueChangedViewerMode(bool explorable);
    Q_INVOKABLE void OnClickShowViewer();
    Q_INVOKABLE void OnClickHideViewer();
    Q_INVOKABLE void OnClickDeleteButton() { run(DeletePhotoCoroutine()); }
    Q_INVOKABLE void OnClickHelpButton();

    int photoIndex() const { return m_PhotoIndex; }
    Photo SelectedPhotoData() const { return m_PhotoDataList[m_PhotoIndex]; }
    Projection SelectedViewMode() const { return isExplorable ? Projection::Equirectangular : Projection::FishEye; }
    // The photo in view at full size. Empty after a failure, which the owner has been told of.
    Task<QByteArray> GetAndCachePhotoOriginalCoroutine(Projection type);
    static Task<> ShowErrorPopupCoroutine(eStringID text);
    // After a change to the photo's record.
    void noteChange();
    // Again, when something that belongs to them has come late.
    void showPhotos();

protected:
    void awake() override;

private:
    void Setup(int index, const Photos &photos);
    void SetupSlideViewItem(PhotoDetailSlideViewItem &item, const Photo &photo) const;
    void closeAsChanged();
    Task<> showViewer();
    Task<> DeletePhotoCoroutine();

    Photos m_PhotoDataList;
    int m_PhotoIndex = 0;
    Thumbnails m_thumbnails;
    bool m_IsPhotoFrameMode = false, m_IsListDirty = false;
    TaskHandle m_viewing;
};
