/*
 * Declares the controller of the wardrobe page, which reads its properties and rows and calls its
 * OnClick methods. The clicks that must wait for the shop or a dialog start coroutines with run().
 * Setup has to get through once, with all assets loaded, before a part can be clicked, as the
 * other methods index the parts and use the likeness that it makes.
 */
#pragma once

#include "friends/fashion/friend_robot_model.h"
#include "robot3d/fashion/fashion_canvas.h"
#include "shop/entrance/feed_mode_manager_sub.h"
#include "ui/lists/row_model.h"
#include "ui/navigation/back_key_manager.h"

// The wardrobe. The robot's likeness tries everything on at once; the shop hears of it, and friends see it, only after
// Apply. See FashionChooserPage.qml.
class quor_1072_select_fashion_Controller : public FashionChooser {
    Q_OBJECT
    QML_NAMED_ELEMENT(SelectFashionController)
    SCENE_REF(QQuickItem, stage)
    SCENE_REF(FeedModeManagerSub, shop)
    VIEW_ROWS(parts)
    VIEW_ROWS(items)
    VIEW_STATE(bool, isOpen, false)
    VIEW_STATE(bool, isChanged, false)
    // Empty while the parts are shown, and not one part's items.
    VIEW_STATE(QString, itemsTitle, {})
    VIEW_STATE(QString, selectedName, {})
    VIEW_STATE(bool, isAnySelected, false)

public:
    using Accessories = quorAPIResponse_PurchaseGetUsersItems;
    using Uses = quorAPIResponse_PurchaseGetUsersUserItemListPurchase;

    void Setup(FashionDataManager *fashions, const Accessories &all, const Uses &worn) override;
    void Show(std::function<void()> onHide) override;

    Q_INVOKABLE void OnClick_Part(int part);
    Q_INVOKABLE void OnClick_Item(const QString &itemId);
    Q_INVOKABLE void OnClick_ItemOk();
    Q_INVOKABLE void OnClick_ItemTakeOff();
    Q_INVOKABLE void OnClick_ItemPurchase() { run(GoToShop()); }
    Q_INVOKABLE void OnClick_Apply() { run(RequestFashion()); }
    Q_INVOKABLE void OnClick_Back();
    Q_INVOKABLE void OnClick_Home() { run(leave(true)); }

private:
    struct PartInfo {
        // m_prevId is what the robot wears according to the shop, m_currId what the likeness has
        // on; empty means nothing.
        QString m_prevId, m_currId;
        QList<Accessories::Item> m_itemList;
    };

    void EquipItem(int part, const QString &itemId);
    void refresh();
    void Hide();
    Task<> leave(bool goesHome);
    Task<> GoToShop();
    Task<bool> UpdateAccessories();
    Task<> RequestFashion();
    Task<bool> apply(int part);

    // Becomes null when the likeness is destroyed, and the next Setup then spawns another.
    QPointer<ozleController_friend> m_robot;
    QPointer<FashionDataManager> m_fashionDataManager;
    Accessories m_allAccessory;
    QList<PartInfo> m_partInfo; // Empty until it is built.
    bool m_mayBeOutOfDate = false;
    // The part whose items are open, as an index into m_partInfo; without a value, the page is at
    // the parts.
    std::optional<int> m_editPart;
    // What the open part had on when its items were opened, to which OnClick_Back returns.
    QString m_tempItemId;
    std::function<void()> m_onHide;
    std::optional<BackEntry> m_backEntry;
};
