/*
 * Takes the food of the open detail popup into the owner's room. After the camera permission, the
 * view gets a callback that builds food and dish at the first tap, along with a flat item on the
 * screen if the food has one. The dish switch is kept in showsARDogBowl, so that it also holds for
 * a dish that isn't built yet.
 */
#include "feeding/collection/zukan_manager.h"

#include "core/analytics/action_log_controller.h"
#include "engine3d/space/transform_3d.h"

using enum eStringID;

void ZukanManager::OpenARMode()
{
    // A second press while the permission is still being asked for would open the view twice.
    if (m_opening.isRunning())
        return;
    ActionLogController::Instance().LogScreenView("1081/AR");
    m_opening = run(openRoom());
}

Task<> ZukanManager::openRoom()
{
    // The popup may have been closed while the owner was answering, and then there is no food left
    // to show.
    if (!co_await SimpleArViewController::askForCamera() || !detailPopup->isShown)
        co_return;
    // Set before opening, as makeARFood() reads it at the first tap; each visit thus begins with
    // the dish in sight.
    showsARDogBowl = true;
    arView->open(
        {.make = std::bind_front(&ZukanManager::makeARFood, this),
         .turn = turnOfFood(),
         .hintToPlace = isDrink() ? QUOR_STR_GUD_FOOD_TOP_TUTORIAL_03_02 : QUOR_STR_GUD_FOOD_TOP_TUTORIAL_03,
         .hintToHandle = isDrink() ? QUOR_STR_GUD_FOOD_TOP_TUTORIAL_04_02 : QUOR_STR_GUD_FOOD_TOP_TUTORIAL_04});
}

void ZukanManager::CloseARMode()
{
    arView->close();
    ClearFeedItem2D();
}

void ZukanManager::makeARFood(QObject *node)
{
    FeedUtility::FeedList &list = catalogue->FeedDataList;
    const Prefab model = isMessageFood() ? FeedUtility::GetItemARModelObjectOverwriteAssetName(list, m_detail.itemId,
                                                                                               "hitokoto_clocheAR")
                                         : FeedUtility::GetItemARModelObject(list, m_detail.itemId);
    m_arFood = (model ? model : FeedUtility::GetDefaultARModelObject()).instantiate(node);
    if (auto *stages = SceneTree::first<FeedModel>(m_arFood))
        stages->ShowObject(0);
    Util::ModelUtility::HideNonfoodParts(m_arFood);

    // The food stays where it is when the dish is taken from under it.
    auto *dish = world().spawn<DogBowlController>("Dish", node);
    dish->SetDogBowlType(bowlType(), true);
    m_arDish = dish->object();
    // Shifting the dish by the opposite of its feed root's position brings that root to the node's
    // origin, where the food stands. With a root 0.1 above the dish, the dish goes to -0.1.
    Transform3D::of(m_arDish)->setLocalPosition(-Transform3D::of(dish->GetFeedRoot())->localPosition());
    SetARDogBowlEnable(showsARDogBowl);
    makeFlatItem();
}

void ZukanManager::SetARDogBowlEnable(bool enable)
{
    showsARDogBowl = enable;
    SceneObject::setActive(m_arDish, enable);
    // The switch can be used before the first tap, when there is no food yet.
    if (auto *stages = m_arFood ? SceneTree::first<FeedModel>(m_arFood) : nullptr)
        stages->ShowShadowMeshEnable(enable);
}

void ZukanManager::makeFlatItem()
{
    const auto data = FeedUtility::GetItemData(catalogue->FeedDataList, m_detail.itemId);
    const Prefab flat = FeedUtility::GetItemARModelObject2D(data);
    if (!flat || data->arModelAssetInfo.asset2D->attachNodeName.isEmpty())
        return;
    QObject *anchor = SceneTree::find(flatRoot, data->arModelAssetInfo.asset2D->attachNodeName);
    // An attach name that isn't found under flatRoot falls back to the node called "center".
    m_flatItem = flat.instantiate(anchor ? anchor : SceneTree::find(flatRoot, "center"));
}

void ZukanManager::ClearFeedItem2D()
{
    if (m_flatItem)
        world().destroy(std::exchange(m_flatItem, nullptr));
}
