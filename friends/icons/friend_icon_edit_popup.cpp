/*
 * Lets the owner replace a profile photo. Ask() keeps the menu open and waits for one of its
 * buttons; choose() notes which one it was and answers the menu. For a photo, pickAndCrop() then
 * goes from the phone's picker through reading to the cropper, with the heavy image work on a
 * worker.
 */
#include "friends/icons/friend_icon_edit_popup.h"

#include "core/permissions/permission_utility.h"
#include "engine/phone/picture_picker.h"
#include "engine/tasks/answer.h"
#include "friends/icons/friend_icon_manager.h"
#include "friends/panels/open_question.h"
#include "friends/service/friend_calls.h"
#include "ui/loading/loading_icon.h"
#include "ui/screen/input_block.h"

#include <QImageReader>
#include <QPainter>

using quor_1072_friend_SM::reportView;

Task<std::optional<QImage>> FriendIconEditPopup::Ask()
{
    reportView("FriendIconEditShow");
    OpenQuestion question(menu, BackKeyManager::FriendIconEditPopup);
    std::optional<QImage> chosen;
    // A null photo from pickAndCrop(), after a cancelled pick or an unreadable file, leaves
    // `chosen` unset, so the menu asks again. The default icon is a set but null image, which ends
    // the loop.
    while (!chosen && co_await question.answer()) {
        reportView(m_wantsDefault ? "FriendIconEditDefault" : "FriendIconEditSelect");
        if (m_wantsDefault)
            chosen = QImage();
        else if (const QImage photo = co_await pickAndCrop(); !photo.isNull())
            chosen = photo;
    }
    if (!chosen)
        reportView("FriendIconEditCancel");
    reportView("FriendIconEditHide");
    if (chosen && !chosen->isNull())
        question.closeAtOnce();
    else
        co_await question.close();
    co_return chosen;
}

void FriendIconEditPopup::choose(bool wantsDefault)
{
    // Must be set before the menu is answered, because Ask() reads it once the answer arrives.
    m_wantsDefault = wantsDefault;
    menu->OnClickYesButton();
}

Task<QImage> FriendIconEditPopup::pickAndCrop()
{
    if (!Util::PermissionUtility::IsWritePermissionAndroid())
        co_return QImage();
    const QString path = co_await shared<PicturePicker>().pick("Select Image");
    if (path.isEmpty())
        co_return QImage();

    QImage picture;
    {
        const LoadingGuard loading;
        co_await seconds(0.5);
        picture = co_await onWorker([path] { return readPicture(path); });
    }
    if (picture.isNull())
        co_return QImage();

    source = picture;
    sourceSize = QSizeF(picture.size());
    OpenQuestion question(cropper, BackKeyManager::FriendIconEditPopup2);
    QImage photo;
    if (co_await question.answer()) {
        const InputBlock block;
        // The worker gets copies of the picture and the selection, so it doesn't touch the
        // component's fields.
        photo = co_await onWorker([picture, part = selection] { return crop(picture, part); });
    }
    co_await question.close();
    // Emptied only after the cropper has closed, since it shows this picture until then.
    source = QImage();
    co_return photo;
}

QImage FriendIconEditPopup::readPicture(const QString &path)
{
    constexpr int largest = 4096;
    QImageReader reader(path);
    reader.setAutoTransform(true);
    // A picture of 8000 x 6000 is read as 4096 x 3072. If the format can't tell its size, the size
    // is invalid and the picture is read unscaled.
    if (const QSize whole = reader.size(); whole.width() > largest || whole.height() > largest)
        reader.setScaledSize(whole.scaled(largest, largest, Qt::KeepAspectRatio));
    return reader.read();
}

QImage FriendIconEditPopup::crop(const QImage &picture, const QRectF &selection)
{
    // The width alone sets the square. A selection 1500 wide becomes a photo of 1024, and one of
    // 300 stays at 300.
    const int side = std::max(1, qRound(selection.width()));
    const int size = std::min(side, FriendIconManager::FullSize);
    const QImage part = picture.copy(qRound(selection.x()), qRound(selection.y()), side, side);
    QImage photo(size, size, QImage::Format_RGB32);
    photo.fill(Qt::white);
    QPainter(&photo).drawImage(0, 0, part.scaled(size, size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
    return photo;
}

#include "moc_friend_icon_edit_popup.cpp"
