/*
 * Holds the state of the album's selection mode for the view and takes its taps. The marks
 * themselves sit on the grid's photos, so the two must work on the same grid, and the screen has
 * to set the reload function before a deletion can run, because both its outcomes end by awaiting
 * it.
 */
#pragma once

#include "photos/album/album_grid.h"
#include "photos/records/photo_message.h"
#include "server/queue/api_proc.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/widgets/drawer_menu_animator.h"

// Marking photos, and deleting the marked ones in one request.
class AlbumSelection : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_1011_1012_hontai_photo_list_viewer_Content_Manager, grid)
    SCENE_REF(SimplePopup_Manager, confirmDeleteSelectedPhotoPopup)
    SCENE_REF(DrawerMenuAnimator, drawerMenuAnimator)
    SCENE_REF(PhotoMessage, message)
    VIEW_STATE(bool, multiSelectMode, false)
    VIEW_STATE(int, count, 0)

public:
    // By taps; selecting all may mark more.
    static constexpr int NumberOfPhotoThatCanBeDeletedAtOnce = 50;

    Q_INVOKABLE void OnClick_MultiSelectStart();
    Q_INVOKABLE void OnClick_MultiSelectEnd();
    Q_INVOKABLE void OnClick_MultiSelectMenuOpen();
    Q_INVOKABLE void OnClick_MultiSelectMenuClose();
    Q_INVOKABLE void OnClick_MultiSelectAll() { MultiSelectAll(true); }
    Q_INVOKABLE void OnClick_MultiUnselectAll() { MultiSelectAll(false); }
    Q_INVOKABLE void OnClick_MultiSelectDelete() { run(DeleteSelectedPhotoCoroutine()); }
    Q_INVOKABLE void OnLongPressPhoto(int index);
    void ClickPhoto(const Photo &photo);

    // The screen's: reads the album anew.
    std::function<Task<>()> reload;

private:
    void enterMode(const char *usageEvent);
    void MultiSelectAll(bool flag);
    void UpdateNumberOfPhotosBeingSelected();
    QStringList selectedIds() const;
    Task<> DeleteSelectedPhotoCoroutine();
    Task<> recoverFrom(ApiProc failed, QStringList cpids);

    // The first is held while the mode is on, the second while the drawer is open. Closing the
    // drawer drops only the second, so the next press of the back key ends the mode.
    std::optional<BackEntry> m_backEntry, m_menuEntry;
};
