/*
 * Keeps the marks on the album's photos and deletes the marked ones together. The marks are the
 * Selected flags of the grid's own photos; after a change the count is worked out anew from them
 * and the grid is redrawn. A button or a long press turns the mode on, and a back entry held as
 * long as the mode lasts lets the back key turn it off. A successful deletion ends the mode before
 * the album is reread, while a failed one rereads first and then puts the marks back by id.
 */
#include "photos/album/album_selection.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "server/queue/api_controller.h"
#include "server/queue/api_popup_manager.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/screens.h"
#include "ui/sound/sound_manager.h"

using enum eStringID;

void AlbumSelection::OnClick_MultiSelectStart()
{
    enterMode("MultipleSelectionStartFromButton");
}

void AlbumSelection::OnLongPressPhoto(int index)
{
    if (multiSelectMode || index < 0)
        return;
    Util::Utility::Play_SE(SE::Yes);
    enterMode("MultipleSelectionStartFromLongPressPhoto");
    ClickPhoto(grid->photos()[index]);
}

void AlbumSelection::enterMode(const char *usageEvent)
{
    ActionLogController::Instance().SendAction_GeneralSingleAction(usageEvent);
    multiSelectMode = true;
    m_backEntry.emplace(Screens::PhotoList, [this] { OnClick_MultiSelectEnd(); });
}

void AlbumSelection::OnClick_MultiSelectEnd()
{
    multiSelectMode = false;
    m_backEntry.reset();
    MultiSelectAll(false);
}

void AlbumSelection::OnClick_MultiSelectMenuOpen()
{
    drawerMenuAnimator->Show();
    m_menuEntry.emplace(Screens::PhotoList, [this] { OnClick_MultiSelectMenuClose(); });
}

void AlbumSelection::OnClick_MultiSelectMenuClose()
{
    // MultiSelectAll comes through here whether or not the drawer is open, so Hide runs only when
    // there is an entry for it.
    if (m_menuEntry)
        drawerMenuAnimator->Hide();
    m_menuEntry.reset();
}

void AlbumSelection::ClickPhoto(const Photo &photo)
{
    // The limit stops marking, never unmarking. With all of 312 photos marked, a tap on one takes
    // the count to 311, and a second tap on it is refused, because 311 is still not below 50.
    if (!photo->Selected && count >= NumberOfPhotoThatCanBeDeletedAtOnce) {
        QString limit = textOf(QUOR_STR_GUD_PHOTO_LIST_DEL_LIMIT);
        run(message->ShowMessagePopupCoroutine(
            limit.replace("[LIMIT_NUM]", QString::number(NumberOfPhotoThatCanBeDeletedAtOnce)), false));
        return;
    }
    photo->Selected = !photo->Selected;
    UpdateNumberOfPhotosBeingSelected();
}

void AlbumSelection::MultiSelectAll(bool flag)
{
    OnClick_MultiSelectMenuClose();
    for (const Photo &photo : grid->photos())
        photo->Selected = flag;
    UpdateNumberOfPhotosBeingSelected();
}

void AlbumSelection::UpdateNumberOfPhotosBeingSelected()
{
    count = int(selectedIds().size());
    grid->redraw();
}

QStringList AlbumSelection::selectedIds() const
{
    QStringList ids;
    for (const Photo &photo : grid->photos()) {
        if (photo->Selected)
            ids.append(photo->cpid);
    }
    return ids;
}

Task<> AlbumSelection::DeleteSelectedPhotoCoroutine()
{
    OnClick_MultiSelectMenuClose();
    if (!co_await confirmDeleteSelectedPhotoPopup->Ask(Screens::PhotoList))
        co_return;
    // Read once the question has been answered and kept until the end, since recoverFrom looks for
    // these ids in the reloaded grid.
    const QStringList cpids = selectedIds();
    ActionLogController::Instance().SendAction_GeneralSingleAction("DeleteSelectedPhotos");
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_DeleteRobotsPhotos(app().cdid(), cpids));
    if (!proc->IsSuccess())
        co_return co_await recoverFrom(proc, cpids);

    const eStringID done = cpids.size() == 1 ? QUOR_STR_GUD_PHOTE_DEL_FINISH : QUOR_STR_ERR_PHOTO_LIST_DEL_FINISH_PL;
    co_await message->ShowMessagePopupCoroutine(textOf(done));
    OnClick_MultiSelectEnd();
    co_await reload();
}

// Some may have gone all the same, so the album is read anew.
Task<> AlbumSelection::recoverFrom(ApiProc failed, QStringList cpids)
{
    const bool isRefused =
        failed->IsErrorResponse() && quorAPIController::GetErrorState(failed) == ErrorPopup_Manager::eTimeoutServer;
    if (isRefused) {
        const QString text = textOf(QUOR_STR_ERR_PHOTE_DEL_CONNECT_ERR);
        co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorPopup_Manager::eGeneric, {}, {}, text);
    } else {
        co_await quorAPIController::ProcGeneralErrorDialog(failed);
    }
    const ErrorsToldOnce errors = ErrorsToldOnce::begin();
    // This failure has just been shown, so its state is claimed before the reload, which may well
    // fail in the same way.
    errors.claim(quorAPIController::GetErrorState(failed).value_or(ErrorPopup_Manager::eUnknown));
    co_await errors.run(*this, reload());
    const QSet<QString> marked(cpids.begin(), cpids.end());
    // Ids that the reread album no longer has match nothing and so drop out. If the mode has ended
    // during the reload, no photo stays marked.
    for (const Photo &photo : grid->photos())
        photo->Selected = multiSelectMode && marked.contains(photo->cpid);
    UpdateNumberOfPhotosBeingSelected();
}

#include "moc_album_selection.cpp"
