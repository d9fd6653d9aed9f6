#pragma once

#include "feeding/scene/feed_part.h"
#include "server/shop/present_box.h"
#include "ui/lists/row_model.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/slide_popup.h"

// The owner's gifts: the box in the room, which stirs until it has been looked into, and the list behind it.
class UserPresentListController : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SlidePopup_Manager, page)
    VIEW_STATE(bool, isBoxShown, false)
    VIEW_STATE(bool, isBoxWaiting, false)
    // Each has an `id`, an `icon`, a `name`, a `detail` and a `period`.
    VIEW_ROWS(rows)
    VIEW_STATE(QString, periodText, {})
    VIEW_STATE(QString, ownNumText, {})
    VIEW_STATE(bool, isEmpty, false)
    VIEW_STATE(bool, hasFailed, false)
    VIEW_STATE(bool, canReceiveAll, false)

public:
    // Has the shop hand out what is due, and looks into the box.
    Task<> UserPresentDistributionsUpdateCoroutine();
    // After a failure, of which the owner hears, the older answer stays.
    Task<> UpdateUserPresentCoroutine(bool isUseCache, bool isShowLoadingIcon);

    Q_INVOKABLE void OpenPresentPopup();
    void Open();
    bool IsOpen() const { return m_backEntry.has_value(); }
    Q_INVOKABLE void Close();
    Q_INVOKABLE void retry() { run(look()); }
    Q_INVOKABLE void ProcUserPresentRecieve(const QString &presentId);
    Q_INVOKABLE void ProcUserPresentRecieveAll();

    void SetNewUserPresentResponse(bool flag);
    void ClearUserPresentResponse() { UserPresentResponse.reset(); }

    PresentBox::Presents UserPresentResponse;

private:
    void SetPresentBox();
    void CreateUserPresentContentList();
    Task<> OpenCoroutine();
    Task<> look();
    Task<> CloseCoroutine();
    Task<> reload();
    Task<bool> lookAgain();
    Task<bool> hasLeftBox(std::optional<QString> presentId);
    void takeOut(const std::optional<QString> &presentId);
    Task<> receive(std::optional<QString> presentId);

    std::optional<BackEntry> m_backEntry;
    TaskHandle m_receiving;
    bool m_isItemRecieve = false;
    bool m_isOutdated = false; // The answer that is held no longer fits the box.
};
