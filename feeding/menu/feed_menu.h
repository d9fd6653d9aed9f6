#pragma once

#include "feeding/items/user_item_content.h"
#include "feeding/scene/feed_part.h"
#include "server/shop/feed_menu_type.h"
#include "ui/lists/row_model.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/simple_popup.h"
#include "ui/popups/slide_popup.h"

// The page of the owner's belongings, by kind, with the stamp card on its second tab.
class FeedMenuController : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SlidePopup_Manager, page)
    SCENE_REF(SimplePopup_Manager, feedFriendCancelCautionPopup)
    VIEW_STATE(bool, showsStamps, false)
    VIEW_STATE(bool, hasZukanButton, false)
    // The friend's robot that will eat along.
    VIEW_STATE(QString, guestName, {})
    VIEW_STATE(bool, isItemTabNew, false)
    // Lines of the list: each has a `heading`, a `note`, or up to three `items`.
    VIEW_ROWS(rows)
    VIEW_STATE(bool, hasFailed, false)
    VIEW_STATE(QVariantMap, friendIcon, {})
    VIEW_STATE(QVariantList, stamps, {})

public:
    static constexpr int NEED_FEED_NUM_FOR_ONLY = 1;
    static constexpr int NEED_FEED_NUM_FOR_TOGETHER = 2;

    Q_INVOKABLE void OpenUsetItemList();
    void OpenUsetItemListCore(bool forFriend) { Open(MenuType::ItemList, forFriend); }
    Q_INVOKABLE void OpenSelectedStampCardPopup();
    void OpenSelectedStampCardPopupCore() { Open(MenuType::Stamp, false); }
    bool IsOpen() const { return m_backEntry.has_value(); }
    MenuType GetMenuType() const { return showsStamps ? MenuType::Stamp : MenuType::ItemList; }
    // The owner's way out, which also forgets an invited friend.
    Q_INVOKABLE void Close();

    Q_INVOKABLE void ObClickTabButton(bool isStampTab);
    // Only the belongings' tab has a mark, and only the presents' answer a flag.
    void SetNew(MenuType type, bool flag);
    void SetNewLocalResponse(MenuType type, bool flag);
    TaskHandle UpdateContents(MenuType type);
    Q_INVOKABLE void ProcUserItemUse(const UserItemContent &content);
    Q_INVOKABLE void ProcUserItemPurchase(const UserItemContent &content);

private:
    void Open(MenuType type, bool forFriend);
    Task<> OpenCoroutine(MenuType type);
    Task<> showStamps();
    Task<> showItems();
    Task<> loadFriendIcon();
    Task<> use(UserItemContent content);

    bool m_forFriend = false;
    std::optional<BackEntry> m_backEntry;
    TaskHandle m_update, m_use, m_iconLoad;
};
