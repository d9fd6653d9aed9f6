#pragma once

#include "friends/panels/friend_panel.h"
#include "ui/popups/simple_popup.h"

#include <QImage>

// Asks for a new profile photo: one from the album, cut to a square, or the default icon. See FriendIconEditor.qml.
class FriendIconEditPopup : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, menu)
    SCENE_REF(SimplePopup_Manager, cropper)
    VIEW_STATE(QImage, source, {})
    VIEW_STATE(QSizeF, sourceSize, QSizeF(1, 1))
    // The part of the source that the cropper shows in its circle.
    SCENE_FIELD(QRectF, selection, {})

public:
    // A null image for the default icon; nothing when the owner left it as it is.
    Task<std::optional<QImage>> Ask();

    Q_INVOKABLE void OnClick_Read() { choose(false); }
    Q_INVOKABLE void OnClick_Default() { choose(true); }

    // Upright, and small enough to be held. Null for a file that is no picture.
    static QImage readPicture(const QString &path);
    // No larger than a profile photo may be, and on white.
    static QImage crop(const QImage &picture, const QRectF &selection);

private:
    void choose(bool wantsDefault);
    Task<QImage> pickAndCrop();

    bool m_wantsDefault = false;
};
