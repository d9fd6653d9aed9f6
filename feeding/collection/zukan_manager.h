#pragma once

#include "feeding/ar/simple_ar_view.h"
#include "feeding/collection/zukan_detail.h"
#include "friends/service/eat_with_friend.h"
#include "shop/catalogue/feed_catalogue.h"
#include "shop/food/dog_bowl.h"
#include "ui/lists/row_model.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/popups/simple_popup.h"

// What the feeding screen had open when it led to the food collection, and opens again after it.
struct CollectionVisit {
    MenuType menu = MenuType::Unknown;
    std::optional<EatWithFriendSettingInfo> invitation;
};

// The food collection: every food there is, each one's story, and the food in the owner's room (zukan_ar.cpp).
class ZukanManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FeedCatalogue, catalogue)
    SCENE_REF(ZukanItemViewPopupController, detailPopup)
    SCENE_REF(DogBowlController, dogBowlController)
    SCENE_REF(SimpleArViewController, arView)
    SCENE_REF(SimplePopup_Manager, helpPopup)
    // Its children are the anchors of flat items, by name.
    SCENE_REF(QObject, flatRoot)
    // Each has `hasObtained` and its `rank`.
    VIEW_ROWS(foods)
    VIEW_STATE(QString, counterText, {})
    VIEW_STATE(bool, hasFailed, false)
    VIEW_STATE(bool, showsARDogBowl, true)

public:
    static constexpr auto MODEL_NAME_ZUKAN_CLOCHE = "hitokoto_cloche";

    Q_INVOKABLE void OpenUserItemList() { run(openList()); }
    Q_INVOKABLE QImage iconOf(int row) const;
    Q_INVOKABLE void OnClickFood(int row);
    Q_INVOKABLE void OnClick_Help() { run(helpPopup->Ask()); }
    Q_INVOKABLE void GotoFeed();
    // Gives the number of its triangles.
    int PutFeed(const ZukanItemFoodDetail &detail);
    void ClearFeed();

    Q_INVOKABLE void OpenARMode();
    Q_INVOKABLE void CloseARMode();
    Q_INVOKABLE void SetARDogBowlEnable(bool enable);
    bool IsARModeActive() const { return arView->isOpen; }

protected:
    void start() override;

private:
    Task<> Show();
    Task<> openList();
    Task<> openDetail(QString itemId);
    bool isMessageFood() const;
    bool isDrink() const;
    DogBowlController::DogBowType bowlType() const;
    float turnOfFood() const;
    Task<> openRoom();
    void makeARFood(QObject *node);
    void makeFlatItem();
    void ClearFeedItem2D();

    QList<ZukanItemFood> m_list;
    ZukanItemFoodDetail m_detail;
    CollectionVisit m_visit;
    QDateTime m_startDateTime;
    int m_cakeRandomSeed = 0;
    QPointer<QObject> m_arFood, m_arDish, m_flatItem;
    TaskHandle m_opening;
    std::optional<BackEntry> m_backEntry;
};
