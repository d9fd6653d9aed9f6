#pragma once

#include "robot3d/fashion/fashion_data_manager.h"
#include "server/download/download_confirm_progress.h"
#include "server/shop/shop_answers.h"
#include "ui/navigation/screens.h"

// Where the owner picks what the robot wears, as far as the wardrobe needs to know it.
class FashionChooser : public Component {
    Q_OBJECT
    QML_ANONYMOUS

public:
    virtual void Setup(FashionDataManager *fashions, const quorAPIResponse_PurchaseGetUsersItems &all,
                       const quorAPIResponse_PurchaseGetUsersUserItemListPurchase &worn) = 0;
    virtual void Show(std::function<void()> onHide) = 0;
};

// The way into the wardrobe: it fetches what the owner has, sees that every wearable is on the phone, and hands over
// to the chooser.
class Fashion_Canvas : public Component {
    Q_OBJECT
    QML_ELEMENT
    // Without a chooser, one is made of this template when the wardrobe first opens.
    SCENE_OPTIONAL_REF(FashionChooser, m_selectFashion)
    SCENE_FIELD(QString, chooserTemplate, {})
    SCENE_REF(DownloadConfirmProgress, m_downloadConfirmProgress)
    // Both are hidden while the chooser is open.
    SCENE_REF(QQuickItem, m_headerCanvas)
    SCENE_REF(QQuickItem, m_furumai_contents)

public:
    static constexpr int BackSceneId = Screens::RobotPage;

    Task<> GetAccessoryResponse();
    // For a screen that has both lists already.
    void ShowFashion(const quorAPIResponse_PurchaseGetUsersItems &all,
                     const quorAPIResponse_PurchaseGetUsersUserItemListPurchase &worn);
    Task<> ShowFashionCoroutine();
    void ShowFashionCore();

protected:
    void start() override { m_fashionDataManager = FashionDataManager::create(); }

private:
    Task<bool> fetchAccessories();
    Task<bool> loadWithConsent();
    void showMenu(bool shown);

    QPointer<FashionDataManager> m_fashionDataManager;
    bool m_isSetupSelectFashion = false;
    quorAPIResponse_PurchaseGetUsersItems allAccessoryResponseCache;
    quorAPIResponse_PurchaseGetUsersUserItemListPurchase myAccessoryResponseCache;
};
