#pragma once

#include "feeding/items/user_item_content.h"
#include "feeding/scene/feed_part.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/simple_popup.h"

// The quick list that a tap on the empty dish opens: one tap on a food, and it is in the dish.
class UserItemListShortcutController : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, sheet)
    VIEW_STATE(QVariantList, items, {})
    VIEW_STATE(bool, isEmpty, false)

public:
    // Only while the dish is empty.
    Q_INVOKABLE void OpenUsetItemListShortcut();
    // The dish and the controls come back.
    Q_INVOKABLE void CloseUserItemListShortcut();
    bool IsOpen() const { return m_backEntry.has_value(); }

    Task<> UpdateUserItemContentList();
    Q_INVOKABLE void ProcUserItemUse(const UserItemContent &content);

private:
    Task<> OpenCoroutine();
    Task<> ProcUserItemUseCoroutine(UserItemContent content);

    std::optional<BackEntry> m_backEntry;
    TaskHandle m_opening, m_use;
};
