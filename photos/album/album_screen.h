#pragma once

#include "photos/album/album_selection.h"
#include "photos/detail/photo_detail.h"
#include "ui/popups/slide_popup.h"

// The robot's album. Opened from the play room's photo stand, it shows that one photo and leads back there.
class quor_1011_1012_hontai_photo_list_viewer_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor10111012HontaiPhotoListViewerSM)
    SCENE_REF(quor_1011_1012_hontai_photo_list_viewer_Content_Manager, m_ContentManager)
    SCENE_REF(AlbumSelection, selection)
    SCENE_REF(quor_1012_photo_detail_Manager, m_PhotoDetailManager)
    SCENE_REF(PhotoFrameLoader, photoFrameLoader)
    SCENE_REF(SlidePopup_Manager, m_DatePicker)
    SCENE_REF(SimplePopup_Manager, photoFrameFirstTimeGuidancePopup)
    VIEW_STATE(QString, hontaiName, {})
    VIEW_STATE(bool, isPhotoFrameMode, false)
    VIEW_STATE(bool, isJapan, true)
    // -1 until the album has been read.
    VIEW_STATE(int, photoCount, -1)
    VIEW_STATE(bool, hasFailed, false)
    VIEW_STATE(QStringList, months, {})

public:
    static constexpr int SCREEN_ID_DETAIL = 1011001;

    Q_INVOKABLE void OnClick_Retry();
    Q_INVOKABLE void OnClickPhoto(int index);
    Q_INVOKABLE void OnClick_DatePickerOpen();
    Q_INVOKABLE void OnClick_DatePickerClose();
    Q_INVOKABLE void OnClick_DatePickerItem(int month);

protected:
    void start() override;
    void removed() override;

private:
    Task<PhotoAPIUtility::Album> RequestApiGetPhotoList();
    Task<> readChallenges();
    Task<> ReSetupCoroutine();
    Task<> SetupPhotoFrameCoroutine(QString cpid);
    Task<> openPhoto(int index);
    // Ends when the view has closed: true when it has changed the album.
    Task<bool> ShowPhotoDetailCoroutine(Photos photos, int index);

    TaskHandle m_opening, m_challenges;
    std::optional<BackEntry> m_pickerBackEntry;
};
