/*
 * Takes the feeding screen from its first frame to a usable state. Show sets up camera and robot
 * and, outside the friend tutorial, runs ShowCoroutine, which loads, greets, activates the screen
 * and opens the menu asked for. beginLoads starts the loads together; awaitServices then decides
 * whether the screen can open at all, while awaitPackages copes with missing food, cards or
 * clothes. Cards and clothes may outlast prepare, so m_cards keeps the card task for others to
 * wait on, and m_isOwnerWaiting tells both tasks that they may ask or report even out of sight of
 * the room.
 */
#include "feeding/scene/feed_start.h"

#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "engine/tasks/answer.h"
#include "feeding/guests/feed_friend_menu.h"
#include "feeding/meal/after_meal.h"
#include "feeding/meal/dish_food.h"
#include "feeding/meal/dish_states.h"
#include "feeding/meal/dish_watch.h"
#include "feeding/menu/feed_menu.h"
#include "feeding/presents/present_list.h"
#include "feeding/scene/feed_controls.h"
#include "feeding/scene/feed_mode_manager.h"
#include "feeding/tutorial/feed_tutorial.h"
#include "friends/service/home_areas.h"
#include "owner/robots/robot_firmware_version.h"
#include "playroom/events/limited_time_event_master.h"
#include "server/shop/purchase_messages.h"
#include "server/shop/shop_errors.h"
#include "shop/catalogue/feed_marks.h"
#include "ui/errors/tell_error.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/message_popup.h"

#include <QScopedValueRollback>

using enum eStringID;

namespace {

constexpr auto collectionNoticeKey = "ZukanHelpOnce";
// The first bounds the wait for cards and clothes in awaitPackages, counted only while no download
// is on display. The second bounds the wait for their package lists in loadFood.
constexpr double trimmingsPatience = 5, listPatience = 3;

using DownloadStatus = DownloadConfirmProgress::DownloadStatus;

// The list is awaited before the directory is set, and nothing suspends between the three calls on
// the tally. Two of these can therefore share one tally without filing names under each other's
// directory.
Task<> addTo(std::shared_ptr<DownloadStatus> all, ServerDirectory directory, Task<QStringList> packages)
{
    const QStringList names = co_await packages;
    all->SetNewServerDirectory(directory);
    all->AddAssetList(names);
    all->AddDownloadCountAndSize();
}

// The first match wins: a robot in hospital that is also in development mode gets only the
// hospital notice.
std::optional<eStringID> noticeFor(const RobotInfo &robot)
{
    if (robot.hospitalized)
        return QUOR_STR_GUD_FOOD_TOP_IN_HOSPITAL;
    if (robot.brovanMode())
        return QUOR_STR_GUD_FOOD_TOP_BROVAN_ON;
    if (robot.developmentMode())
        return QUOR_STR_GUD_FOOD_TOP_DEVELOPMENT;
    if (robot.primMode())
        return QUOR_STR_GUD_FOOD_TOP_QUIET_MIVO_ON;
    return std::nullopt;
}

} // namespace

// Passed by value, so that each coroutine holds its own handles. loadCards and loadClothes can go
// on with theirs after prepare has returned and its copy is gone.
struct FeedStart::Loads {
    Answer<bool> cardMaster, fashionMaster, homeAreas, friendButton, catalogue, dish, subscription;
    TaskHandle shopMessages;
    QList<TaskHandle> belongings;
};

void FeedStart::Show()
{
    cameraManager->Init();
    cameraManager->SetCurrentMode(quor_06_play::CameraMode::Feed);
    backgroundGesture->Init();
    const RobotInfo robot = app().GetCurrentRobotInfo();
    ozleAppearance->InitModelMaterial(robot.bodyColor);
    ozleAppearance->SetEyeColor(robot.eyeSkinId);
    screen->controls->mivoName = robot.name;
    screen->ozleController->Setup(screen->isFriendTutorial);
    screen->dogBowlController->Show();
    if (screen->isFriendTutorial)
        screen->friendTutorial->begin();
    else
        run(ShowCoroutine());
}

Task<> FeedStart::ShowCoroutine()
{
    // It is for the next meal, so one that ends while the screen starts must not use it up.
    const auto invitation = screen->belongings->EatWithFriendSettingForUseItem;
    // Exchanged rather than read, so the request is used up even if prepare fails and the screen
    // hides; the next visit then doesn't open that menu again.
    const auto menu = MenuType(std::exchange(app().reservedInitOpenFeedModeMenuType, int(MenuType::Unknown)));
    if (!co_await prepare()) {
        screen->Hide();
        co_return;
    }
    screen->SwitchOwnAccessoryForFeed();
    co_await welcome();
    // From here IsEnableApplyDishData answers true, which also lets loadClothes dress the robot by
    // itself when it ends late.
    screen->modeState = FeedState::ModeState::Active;
    screen->states->ApplyNowDishData();
    co_await until([this] { return !screen->afterMeal->isRunning(); });
    screen->belongings->EatWithFriendSettingForUseItem = invitation;
    if (!screen->isRoomInSight() || screen->IsARModeActive()) // The owner has gone elsewhere by himself.
        co_return;
    switch (menu) {
    case MenuType::ItemList: screen->feedMenuController->OpenUsetItemListCore(invitation.has_value()); break;
    case MenuType::Present: screen->userPresentListController->Open(); break;
    case MenuType::Stamp: screen->feedMenuController->OpenSelectedStampCardPopupCore(); break;
    case MenuType::Unknown: break;
    }
}

// The maintenance check comes before anything is loaded. The firmware check comes after
// beginLoads, so the loads already run while it is awaited. Missing packages can't make the result
// false, since awaitPackages returns none.
Task<bool> FeedStart::prepare()
{
    const LoadingGuard loading;
    const ErrorsToldOnce errors = ErrorsToldOnce::begin();
    const ErrorsToldOnce::Cover cover(errors);
    co_await nextFrame();
    if (!co_await Util::APIUtility::CheckNoMaintenanceWithErrorPopup())
        co_return false;
    const Loads loads = beginLoads();
    using namespace RobotFirmwareVersion;
    if (!co_await hasFirmwareFor(app().cdid(), eAvailableType::Feed, Screens::Home) || !co_await awaitServices(loads))
        co_return false;
    co_await awaitPackages(loads);
    co_return true;
}

// Nothing is awaited here, so the loads run side by side. Those whose outcome is looked at later
// are kept as Answer, those that merely have to end as TaskHandle.
FeedStart::Loads FeedStart::beginLoads()
{
    Loads loads;
    loads.cardMaster = startOn(*this, screen->m_messageCardDataManager->LoadMaster());
    loads.fashionMaster = startOn(*this, screen->m_fashionDataManager->LoadMaster());
    loads.shopMessages = run(PurchaseStaticMessageManager::Instance().UpdateMessage());
    loads.homeAreas = startOn(*this, FriendHomeAreaManager::Instance().RequestAndSetup(true));
    loads.friendButton = startOn(*this, screen->friendMenu->load());
    loads.catalogue = startOn(*this, loadFood());
    loads.dish = startOn(*this, screen->watch->InitRefreshDishdataCoroutine());
    if (FeedUtility::IsTutorial())
        loads.belongings << run(screen->belongings->UpdateUserItemCoroutine({.isUseCache = false}));
    loads.belongings << run(screen->balance->UpdateCurrencyCoroutine(false, false, false));
    loads.belongings << run(screen->userPresentListController->UserPresentDistributionsUpdateCoroutine());
    loads.belongings << screen->ozleController->accessoryManager->GetSelfAccessory();
    // The handle isn't kept, so the start doesn't wait for the events.
    run(LimitedTimeEvent::LimitedTimeEventMaster::Instance().ApplyEvents(Screens::Home));
    loads.subscription = startOn(*this, screen->watch->SubscribeUpdatedDishData());
    return loads;
}

// The first visit downloads the food, the clothes and the cards one after the other, but asks only once. Clothes and
// cards whose lists are late ask for themselves.
Task<bool> FeedStart::loadFood()
{
    const auto all = std::make_shared<DownloadStatus>(ServerDirectory::purchase_divided);
    co_await addTo(all, ServerDirectory::purchase_divided, screen->catalogue->listPackages());
    // With no food package counted there is no common question, and loadCards and loadClothes ask
    // for theirs later.
    if (all->GetTotalCount() > 0) {
        const TaskHandle clothes = run(addTo(all, ServerDirectory::fashions, m_loadFashionAssetBundle->listPackages()));
        const TaskHandle cards =
            run(addTo(all, ServerDirectory::messagecards, screen->m_loadMessageCardAssetBundle->listPackages()));
        // If the clothes' list is in after 1 and the cards' list is still open at 3, the question
        // covers food and clothes only. The tasks are stopped before asking, so a late list can't
        // change the tally under the question.
        co_await until([&] { return !clothes.isRunning() && !cards.isRunning(); }, listPatience);
        clothes.stop();
        cards.stop();
        // addTo has left the tally on whichever directory came last.
        all->SetNewServerDirectory(ServerDirectory::purchase_divided);
        co_await m_loadFashionAssetBundle->m_downloadConfirmProgress->askForAll(all);
    }
    co_return co_await screen->catalogue->LoadAssetBundle();
}

Task<bool> FeedStart::awaitServices(Loads loads)
{
    co_await loads.shopMessages;
    if (!co_await loads.homeAreas.wait() || !co_await loads.friendButton.wait())
        co_return false;
    // The outcome of the subscription is handed on and doesn't end the start, unlike that of the
    // dish below.
    screen->watch->ChangeNetworkHandler(co_await loads.subscription.wait());
    if (!co_await loads.dish.wait()) {
        co_await tellError(QUOR_STR_ERR_WIFI_CONF_CONNECT_FAIL);
        co_return false;
    }
    // Only their end is awaited; a failure among them doesn't make the result false.
    for (const TaskHandle &load : std::as_const(loads.belongings))
        co_await load;
    co_return true;
}

// What is missing here costs only its own features.
Task<> FeedStart::awaitPackages(Loads loads)
{
    if (!co_await loads.catalogue.wait())
        co_await tellError(QUOR_STR_ERR_BAG_NO_IMAGE);
    // Runs once the catalogue has settled, whether or not it could be loaded.
    screen->food->CreateSelectedFeedDataDict();
    auto &productIcons = screen->shop->PurchaseDataListDict;
    if (const auto &list = screen->catalogue->PurchaseDataList)
        productIcons.insert(PurchaseFeedDefine::ItemProductType::Food, *list);

    // The cards and the robot's clothes are waited for while they come promptly, or as a download that is in sight.
    const QScopedValueRollback waiting(m_isOwnerWaiting, true);
    // Set before loadClothes is started, because that task awaits m_cards.
    m_cards = run(loadCards(loads));
    const TaskHandle clothes = run(loadClothes(loads));
    const DownloadConfirmProgress &download = *m_loadFashionAssetBundle->m_downloadConfirmProgress;
    // Waiting for the clothes covers the cards too, since loadClothes awaits them. Frames with the
    // download on display don't count: 2 before it, any time during it, and 3 after it use up the
    // 5. When patience runs out, both tasks simply go on behind the open screen.
    for (double waited = 0; clothes.isRunning() && waited < trimmingsPatience; co_await nextFrame()) {
        if (!download.isShown)
            waited += world().clock().delta();
    }
}

Task<> FeedStart::loadCards(Loads loads)
{
    const bool hasCards = co_await loads.cardMaster.wait();
    co_await untilItMayAsk(); // Whether to download them.
    if (hasCards)
        co_await screen->m_loadMessageCardAssetBundle->LoadAssetBundle();
    // A load that ends neither loaded nor in error passes without a message, as long as the master
    // data is there.
    if (screen->IsLoadMessageCardAssetBundle()) {
        co_await screen->m_messageCardDataManager->LoadMessageCardAssetAll();
        screen->m_messageCardSelectPopupController->Setup(*screen->m_messageCardDataManager);
        screen->food->ClearMessageCard(); // Food that lies in the dish already gets it now.
    } else if (!hasCards || screen->IsLoadErrorMessageCardAssetBundle()) {
        co_await tellInTheRoom(QUOR_STR_ERR_BAG_MSG_SELECT_NO_IMAGE);
    }
}

Task<> FeedStart::loadClothes(Loads loads)
{
    const bool hasFashions = co_await loads.fashionMaster.wait();
    co_await m_cards; // One question and one download at a time.
    co_await untilItMayAsk();
    using enum LoadFashionAssetBundle::LoadStatus;
    // Missing master data counts as a failed load without trying the download, so both cases lead
    // to the same message.
    const auto clothes = hasFashions ? co_await m_loadFashionAssetBundle->LoadAssetBundle() : LoadError;
    if (clothes == LoadError)
        co_await tellInTheRoom(QUOR_STR_ERR_FOOD_W_FRIEND_NO_IMAGE);
    else if (clothes == Successed)
        run(screen->shop->loadIcons(FeedModeManagerSub::accessories));

    m_loadFashionAssetBundle->m_downloadConfirmProgress->askAnew();
    co_await screen->ozleController->SetAccessory(screen->m_fashionDataManager);
    // Once the screen is active, ShowCoroutine has made its own call already, so clothes that come
    // later are put on here.
    if (screen->IsEnableApplyDishData())
        screen->SwitchOwnAccessoryForFeed();
}

Task<> FeedStart::tellInTheRoom(eStringID message)
{
    co_await untilItMayAsk();
    co_await tellError(message);
}

// On another page the owner isn't disturbed, unless she waits there for these very things.
Task<> FeedStart::untilItMayAsk()
{
    // Waits instead of checking once: a question held back on another page appears when the room
    // is in sight again, or when the flag is raised meanwhile.
    co_await until([this] { return screen->isRoomInSight() || m_isOwnerWaiting; });
}

// The flag matters as much as the wait. The card task may be held in untilItMayAsk while the room
// is out of sight, and without the flag an owner who stays on that page would wait for it without
// end.
Task<> FeedStart::untilCardsHaveCome()
{
    const LoadingGuard loading;
    const QScopedValueRollback waiting(m_isOwnerWaiting, true);
    co_await m_cards;
}

Task<> FeedStart::welcome()
{
    co_await helpPopupManager->showOnFirstVisit();
    if (!PlayerPref_Manager::GetBool(collectionNoticeKey)) {
        co_await m_help_once_Popup->Ask();
        // Stored only after the popup has been answered, so a visit that breaks off earlier shows
        // it again next time.
        PlayerPref_Manager::SetBool(collectionNoticeKey, true);
        PlayerPref_Manager::Save();
    }
    if (const auto notice = noticeFor(app().GetCurrentRobotInfo())) {
        MessagePopupManager::Instance().Setup(textOf(*notice), true);
        MessagePopupManager::Instance().ShowHide();
    }
}

#include "moc_feed_start.cpp"
