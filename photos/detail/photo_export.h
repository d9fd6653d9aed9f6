#pragma once

#include "photos/detail/photo_detail.h"

// Puts the photo in view into the phone's album, or hands it to another app. Of a framed one it asks first.
class PhotoExport : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_1012_photo_detail_Manager, photoDetailManager)
    SCENE_REF(SimplePopup_Manager, framePopup)
    // What the question about the frame is for.
    VIEW_STATE(bool, isSharing, false)

public:
    Q_INVOKABLE void OnClickSaveOriginalFishEyeButton();
    Q_INVOKABLE void OnClickSaveOriginalEquirectangularButton();
    Q_INVOKABLE void OnClickSNSButton();
    Q_INVOKABLE void chooseFrame(bool withFrame);

private:
    using Projection = ePhotoOriginalProjectionType;

    // Nothing when the owner cancels.
    Task<std::optional<bool>> askAboutFrame(Projection type);
    Task<> SaveOriginalPhotoCorouine(Projection type);
    Task<> SNSButtonCoroutine(Projection type);
    // Empty after a failure, which the owner has been told of.
    Task<QByteArray> finishedPicture(Projection type, bool withFrame);

    bool m_withFrame = false;
    TaskHandle m_export;
};

// The photo under its frame, as a JPEG of 2560 by 2560. Empty when either is missing.
QByteArray CompositeImage(const QByteArray &photo, const QImage &frame);
