/*
 * Opens the wardrobe in three stages: fetch the two accessory lists, get the packages of the
 * wearables, then swap the menu for the chooser. GetAccessoryResponse starts at the first stage,
 * ShowFashion at the second with lists its caller brings. Either way the lists pass through the
 * two caches, so these must be filled before ShowFashionCore runs. The data manager is made in
 * start(), so the component must have started before any stage that needs it.
 */
#include "robot3d/fashion/fashion_canvas.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "server/download/package_download.h"
#include "server/queue/api_controller.h"
#include "server/shop/purchase_messages.h"
#include "server/shop/shop_requests.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"

Task<> Fashion_Canvas::GetAccessoryResponse()
{
    // fetchAccessories awaits its own error popup, so the scene changes only after that has ended.
    if (!co_await fetchAccessories())
        Util::Utility::GoToScene(BackSceneId, false);
    else if (m_fashionDataManager->IsLoadedItemAssetAll())
        ShowFashionCore();
    else
        run(ShowFashionCoroutine());
}

void Fashion_Canvas::ShowFashion(const quorAPIResponse_PurchaseGetUsersItems &all,
                                 const quorAPIResponse_PurchaseGetUsersUserItemListPurchase &worn)
{
    allAccessoryResponseCache = all;
    myAccessoryResponseCache = worn;
    run(ShowFashionCoroutine());
}

Task<> Fashion_Canvas::ShowFashionCoroutine()
{
    if (!co_await loadWithConsent())
        co_return;
    // Consent alone doesn't mean that the packages came, so they are checked again; a single
    // missing one brings the notice instead of the chooser.
    if (m_fashionDataManager->IsLoadedItemAssetAll())
        co_return ShowFashionCore();

    ActionLogController::Instance().SendAction_GeneralErrorMessage({"AssetBundleError"});
    const Dialog notice{.descCenter = textOf(eStringID::QUOR_STR_ERR_FRIEND_NO_IMAGE)};
    co_await SimplePopupNormalManager::Instance().Tell(notice);
}

void Fashion_Canvas::ShowFashionCore()
{
    if (!m_selectFashion) {
        const QVariantMap fields{{"downloads", QVariant::fromValue(m_downloadConfirmProgress.data())}};
        m_selectFashion = world().spawn<FashionChooser>(chooserTemplate, nullptr, fields);
    }
    // std::exchange sets the flag and gives its old value, so Setup runs at the first opening and
    // later ones go straight to Show.
    if (!std::exchange(m_isSetupSelectFashion, true))
        m_selectFashion->Setup(m_fashionDataManager, allAccessoryResponseCache, myAccessoryResponseCache);
    // Hidden before Show, so that a chooser which calls back at once still leaves the menu
    // visible.
    showMenu(false);
    m_selectFashion->Show([this] { showMenu(true); });
}

// False once the owner has been told what went wrong.
Task<bool> Fashion_Canvas::fetchAccessories()
{
    using namespace PurchaseFeedDefine;
    quorAPIController &api = quorAPIController::Instance();
    const ApiProc allProc = api.Request(
        quorAPIRequest_PurchaseGetUsersItems(app().cuid(), app().cdid(), 1, ItemType::Unknown, ItemKind::Accessory));
    const ApiProc wornProc =
        api.Request(quorAPIRequest_PurchaseGetUsersUserItemListPurchase(app().cuid(), ItemKind::Accessory));
    {
        // The braces end the guard before any error popup comes up.
        const LoadingGuard loading;
        co_await allProc->WaitUntilDone();
        co_await wornProc->WaitUntilDone();
    }

    const auto all = allProc->read<quorAPIResponse_PurchaseGetUsersItems>();
    const auto worn = wornProc->read<quorAPIResponse_PurchaseGetUsersUserItemListPurchase>();
    if (!all || !worn) {
        // If neither answer can be read, there is one dialog, for allProc.
        co_await quorAPIController::ProcGeneralErrorDialog(all ? wornProc : allProc);
        co_return false;
    }
    for (const auto *answer : std::array<const quorAPIResponse_PurchaseBase *, 2>{&*all, &*worn}) {
        if (!answer->IsSuccess()) {
            co_await PurchaseStaticMessageManager::Instance().CheckAndShowErrorPopup(*answer);
            co_return false;
        }
    }
    // Reached only when both requests succeeded, so a failure leaves the earlier lists as they
    // were.
    allAccessoryResponseCache = *all;
    myAccessoryResponseCache = *worn;
    co_return true;
}

// False when the owner declined or stopped the download. A load that fails leaves packages missing.
Task<bool> Fashion_Canvas::loadWithConsent()
{
    const LoadingGuard loading;
    if (m_fashionDataManager->IsLoadedItemAssetAll())
        co_return true;
    // The result isn't needed: without a list, packages stays empty, LoadItemAssetAll returns at
    // once and ShowFashionCoroutine finds the items missing.
    co_await m_fashionDataManager->LoadMaster();

    QStringList packages;
    for (const auto &item : m_fashionDataManager->GetFashionItemDataList().value_or(FashionDataList()).data)
        packages.append(item.defaultBaseData.assetBundleName);
    PackageDownload download(m_downloadConfirmProgress, ServerDirectory::fashions, {});
    co_await download.ask(packages);
    // isDeclined is read twice: here for the answer to the question, and after the load for a
    // download stopped midway.
    if (!download.isDeclined())
        co_await m_fashionDataManager->LoadItemAssetAll();
    co_return !download.isDeclined();
}

void Fashion_Canvas::showMenu(bool shown)
{
    SceneObject::setShown(m_headerCanvas, shown);
    SceneObject::setShown(m_furumai_contents, shown);
}

#include "moc_fashion_canvas.cpp"
