/*
 * Runs the collection screen: it loads the food packages, fetches the owner's list, and opens a
 * food's detail with its model on the dish. m_list backs the rows, so a row number from the view
 * is an index into it. m_detail is the food last opened, and the helpers for bowl, turn and kind
 * all read it, as does the view of the owner's room. Leaving goes through GotoFeed(), which hands
 * back what the visit brought along.
 */
#include "feeding/collection/zukan_manager.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "engine3d/space/transform_3d.h"
#include "server/queue/api_controller.h"
#include "server/shop/present_box.h"
#include "shop/catalogue/feed_marks.h"
#include "shop/coins/shop_calls.h"
#include "ui/errors/tell_error.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/screens.h"
#include "ui/navigation/transition_manager.h"

using namespace PurchaseFeedDefine;

void ZukanManager::start()
{
    // Taking the visit leaves an empty one behind, so a later visit doesn't inherit this one's
    // invitation or menu.
    m_visit = std::exchange(shared<CollectionVisit>(), {});
    m_startDateTime = FeedUtility::GetLocalDateTime();
    m_backEntry.emplace(Screens::FoodCollection, [this] { GotoFeed(); });
    connect(detailPopup, &ZukanItemViewPopupController::hidden, this, &ZukanManager::ClearFeed);
    run(Show());
}

// After a refusal only what is on the phone could be shown. A package that fails costs just its own food.
Task<> ZukanManager::Show()
{
    {
        // The guard lives in its own block, so the loading sign is gone before a list or an error
        // comes up.
        const LoadingGuard loading;
        co_await catalogue->LoadAssetBundle();
    }
    // Three ways on: sound packages that are complete or weren't declined open the list, unsound
    // ones bring an error and then the way back, and a refusal with foods still lacking goes back
    // without a word.
    if (catalogue->isSound && (catalogue->hasAllItems || !catalogue->isDeclined))
        co_return co_await openList();
    if (!catalogue->isSound)
        co_await tellError(eStringID::QUOR_STR_ERR_FOOD_BOOK_NO_IMAGE);
    GotoFeed();
}

Task<> ZukanManager::openList()
{
    hasFailed = false;
    const ApiProc proc =
        co_await sendWithLoadingIcon(quorAPIRequest_GetEncyclopediaFoodsList(Shop::ownerId(), app().cdid()));
    const auto answer = proc->read<EncyclopediaFoods>();
    // An unreadable answer is told and marked as failed. One that can be read but has no items
    // ends quietly below, with the list left as it was.
    if (!answer) {
        co_await tellError(eStringID::QUOR_STR_ERR_FOOD_CONNECT_ERR);
        hasFailed = true;
    }
    if (!answer || !answer->items)
        co_return;

    m_list = *answer->items;
    QList<RowModel::Row> rows;
    for (const ZukanItemFood &food : std::as_const(m_list)) {
        // A food outside the framed levels, or not obtained, gets rank 0, so the view has a valid
        // frame number for each row.
        const bool isFramed = food.hasObtained && ZukanItemViewPopupController::hasFrame(food.eatenLevel);
        rows.append({{"hasObtained", food.hasObtained}, {"rank", isFramed ? food.eatenLevel : 0}});
    }
    counterText =
        textOf(eStringID::QUOR_STR_VAL_FOOD_BOOK_NUMBER_REPL)
            .replace("[NUMBER]", QString::number(std::ranges::count(m_list, true, &ZukanItemFood::hasObtained)))
            .replace("[MAX]", QString::number(m_list.size()));

    // Only cells in sight are made, so the first come a line a frame, and all the others at once.
    constexpr int line = 3, inSight = 8 * line;
    // Rows 0 to 2 come first, then 3 to 5 and so on up to 23, over eight frames. Of 50 foods, the
    // other 26 follow in one go. A list shorter than 24 is fine, since mid() past the end yields
    // nothing.
    foods.reset();
    for (int first = 0; first < inSight; first += line) {
        foods.append(rows.mid(first, line));
        co_await nextFrame();
    }
    foods.append(rows.mid(inSight));
}

QImage ZukanManager::iconOf(int row) const
{
    // value() gives a default entry for a row outside the list, where an index would be out of
    // bounds.
    const ZukanItemFood food = m_list.value(row);
    return food.hasObtained
               ? FeedUtility::GetItemIcon(FeedUtility::GetItemData(catalogue->FeedDataList, food.itemId), true)
               : QImage();
}

void ZukanManager::OnClickFood(int row)
{
    ActionLogController::Instance().LogScreenView("1081/Detail");
    // The id is looked up now and passed by value, so the request doesn't depend on the list
    // staying the same while it waits.
    run(openDetail(m_list.value(row).itemId));
}

Task<> ZukanManager::openDetail(QString itemId)
{
    const ApiProc proc =
        co_await sendWithLoadingIcon(quorAPIRequest_GetEncyclopediaFoodsDetail(Shop::ownerId(), app().cdid(), itemId));
    const auto answer = proc->read<EncyclopediaFood>();
    if (!answer) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return;
    }
    // PutFeed() is an argument here and so runs before Setup() begins: the dish is already filled,
    // and its polygon count known, when the texts are set.
    detailPopup->Setup(answer->foodDetail, PutFeed(answer->foodDetail));
    detailPopup->Show();
}

int ZukanManager::PutFeed(const ZukanItemFoodDetail &detail)
{
    // Stored first, because isMessageFood(), bowlType() and turnOfFood() below read it.
    m_detail = detail;
    FeedUtility::FeedList &list = catalogue->FeedDataList;
    // A message food stays a surprise under its cloche.
    const Prefab model = isMessageFood() ? FeedUtility::GetItemModelObjectOverwriteAssetName(list, detail.itemId,
                                                                                             MODEL_NAME_ZUKAN_CLOCHE)
                                         : FeedUtility::GetItemModelObject(list, detail.itemId);
    // The last food has to go before the bowl changes its type and takes the new one.
    dogBowlController->ClearFeed();
    dogBowlController->SetDogBowlType(bowlType(), true);
    QObject *food = model ? dogBowlController->PutFeed(model, m_startDateTime, m_cakeRandomSeed) : nullptr;
    // Without a model the dish stays empty and the popup still opens, with a polygon count of 0.
    if (!food)
        return 0;
    Util::ModelUtility::HideNonfoodParts(food);
    Transform3D &placed = *Transform3D::of(food);
    // Multiplying from the right turns the food about its own up axis and keeps the rotation that
    // it was placed with.
    placed.setLocalRotation(placed.localRotation() * Space::angleAxis(turnOfFood(), Space::up));
    return Util::ModelUtility::CountPolygons(food);
}

void ZukanManager::ClearFeed()
{
    dogBowlController->ClearFeed();
    // The flat item of the owner's room belongs to the same food, so closing the popup removes it
    // as well.
    ClearFeedItem2D();
}

bool ZukanManager::isMessageFood() const
{
    return ItemSubType(m_detail.itemSubType) == ItemSubType::MessageFood;
}

bool ZukanManager::isDrink() const
{
    return ItemType(m_detail.itemType) == ItemType::Drink;
}

DogBowlController::DogBowType ZukanManager::bowlType() const
{
    return isDrink() ? DogBowlController::DogBowType::Water : DogBowlController::DogBowType::Feed;
}

float ZukanManager::turnOfFood() const
{
    const auto data = FeedUtility::GetItemData(catalogue->FeedDataList, m_detail.itemId);
    // Used both for the dish here and for the owner's room, so the food shows the same side in
    // each. A food without data isn't turned.
    return data ? data->modelAssetInfo.zukanRotY : 0;
}

void ZukanManager::GotoFeed()
{
    // Packages still loading are for this screen, which is about to be left.
    quorAssetBundles::AssetBundleLoader::Instance().CancelAllLoading(true);
    // Written back only if the visit carried an invitation; otherwise the app's current setting
    // stays untouched.
    if (m_visit.invitation)
        app().eatWithFriendSettingInfo = *m_visit.invitation;
    PresentBox::GotoFeedSceneByReserveInitOpenMenu(m_visit.menu);
}

#include "moc_zukan_manager.cpp"
