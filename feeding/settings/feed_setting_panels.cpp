/*
 * Gives four settings panels what the shared base asks of them: load fills a FeedSettings,
 * describe turns the edited copy into switches and lists, and save stores it. Three of them talk
 * to the server, while the shake panel keeps a preference on the phone. Switches and list entries
 * carry callbacks that change the settings handed to them and nothing else, so a choice takes
 * effect only through save. Describe and save dereference the records without a check, which is
 * why load gives up when its record can't be fetched.
 */
#include "feeding/settings/feed_setting_panels.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "feeding/scene/feed_mode_manager.h"
#include "feeding/shake/shake_box.h"
#include "server/shop/feed_utility.h"

using enum eStringID;

namespace {

// A template, so that one helper serves the const copy in describe as well as the changeable one
// in a callback. Every level down from settings.user must be filled, as it is after a successful
// fetchUser.
template <class Settings> auto &foodCharge(Settings &settings)
{
    return *settings.user->user->settings->feedAutoCharge;
}

template <class Settings> auto &coinCharge(Settings &settings)
{
    return *settings.user->user->settings->currencyAutoCharge;
}

template <class Settings> auto &command(Settings &settings)
{
    return *settings.robot->robot->settings->feedCommand;
}

// The trigger alone decides between the two texts: a trigger of 1 with a purchase of 3 takes the
// SG one, 5 with 10 the PL one.
QString presetTitle(int trigger, int purchase)
{
    return textOf(trigger <= 1 ? QUOR_STR_BTN_AUTO_CHARGE_CONF_CHOICE_SG_FOOD
                               : QUOR_STR_BTN_AUTO_CHARGE_CONF_CHOICE_PL_FOOD)
        .replace("[TRIGGER_NUM]", QString::number(trigger))
        .replace("[PURCHASE_NUM]", QString::number(purchase));
}

QString limitTitle(int limit)
{
    return textOf(limit <= 1 ? QUOR_STR_BTN_FOOD_EASY_CONF_DAY_LIMIT_SG : QUOR_STR_BTN_FOOD_EASY_CONF_DAY_LIMIT_PL)
        .replace("[LIMIT_NUM]", QString::number(limit));
}

} // namespace

Task<std::optional<FeedSettings>> FeedSettingAutoChargeController::load()
{
    const auto user = co_await fetchUser(true);
    co_return user ? std::optional(FeedSettings{.user = user}) : std::nullopt;
}

QList<FeedSettingPanel::Field> FeedSettingAutoChargeController::describe(const FeedSettings &edited) const
{
    // The presets edit the same two numbers as foodTrigger and foodPurchase below. With 5 and 10
    // the second preset is the checked one; moving the trigger to 10 gives 10 and 10, which is no
    // preset, and this text is there for that case.
    Field presets{.name = "preset",
                  .text = presetTitle(*foodCharge(edited).triggerNumber, *foodCharge(edited).purchaseNumber)};
    for (const std::pair<int, int> &preset : {std::pair{1, 3}, {5, 10}, {10, 20}}) {
        presets.entries << Entry{presetTitle(preset.first, preset.second), [preset](FeedSettings &settings) {
                                     std::tie(foodCharge(settings).triggerNumber, foodCharge(settings).purchaseNumber) =
                                         preset;
                                 }};
    }
    return {
        flag(
            "food", [](auto &settings) -> auto & { return foodCharge(settings).isEnabled; }),
        presets,
        numbers(
            "foodTrigger", {0, 1, 5, 10}, edited,
            [](auto &settings) -> auto & { return foodCharge(settings).triggerNumber; }),
        numbers(
            "foodPurchase", {1, 5, 10}, edited,
            [](auto &settings) -> auto & { return foodCharge(settings).purchaseNumber; }),
        flag(
            "coins", [](auto &settings) -> auto & { return coinCharge(settings).isEnabled; }),
        numbers(
            "coinTrigger", {0, 100, 500, 1000}, edited,
            [](auto &settings) -> auto & { return coinCharge(settings).triggerNumber; }),
    };
}

Task<bool> FeedSettingAutoChargeController::save(FeedSettings edited)
{
    // A failed save ends here, so the log below tells only of settings that the server has taken.
    if (!co_await put(quorAPIRequest_PurchasePutUsersChargeSettings(Shop::ownerId(), *edited.user)))
        co_return false;
    const ChargeSettings::FeedAutoCharge &food = foodCharge(edited);
    ActionLogController::Instance().SendAction_FeedAutoChargeSetting(Shop::ownerId(), food.isEnabled == 1,
                                                                     *food.triggerNumber, *food.purchaseNumber);
    co_return true;
}

Task<std::optional<FeedSettings>> FeedSettingAutoEatController::load()
{
    const auto robot = co_await fetchRobot(true);
    if (!robot)
        co_return std::nullopt;
    // Starts afresh at each load with the entry that takes a mealtime's food away. If the item
    // list below can't be fetched, the panel still opens, with this as the only choice.
    m_foods = {{"", "なし"}};
    if (co_await screen->belongings->UpdateUserItemCoroutine({})) {
        for (const Belongings::Item &item :
             screen->belongings->UserItemListResponse->itemList.value_or(QList<Belongings::Item>())) {
            m_foods << Food{item.itemId, FeedUtility::nameInOneLine(item.name),
                            FeedUtility::GetItemIcon(screen->catalogue->FeedDataList, item.itemId, true, true)};
        }
    }
    co_return FeedSettings{.robot = robot};
}

QList<FeedSettingPanel::Field> FeedSettingAutoEatController::describe(const FeedSettings &) const
{
    using Meals = ChargeSettings::AutoFeeding;
    // The pointer to member lets one lambda build all four fields. Each callback copies the food's
    // id, so it doesn't depend on m_foods, which the next load replaces.
    const auto meal = [this](const QString &name, QString Meals::*itemId) {
        Field field{.name = name};
        for (const Food &food : m_foods) {
            const auto choose = [itemId, id = food.id](FeedSettings &settings) {
                *settings.robot->robot->settings->autoFeeding.*itemId = id;
            };
            field.entries << Entry{food.name, choose, food.icon};
        }
        return field;
    };
    return {meal("breakfast", &Meals::breakfastItemId), meal("lunch", &Meals::lunchItemId),
            meal("snack", &Meals::snackItemId), meal("dinner", &Meals::dinnerItemId)};
}

Task<bool> FeedSettingAutoEatController::save(FeedSettings edited)
{
    // The whole robot record goes back, voice settings included, so whatever load fetched and this
    // panel doesn't show has to stay in it unchanged.
    return put(quorAPIRequest_PurchasePutRobotsChargeSettings(Shop::ownerId(), app().cdid(), *edited.robot));
}

Task<std::optional<FeedSettings>> FeedSettingByTalkController::load()
{
    // Not waited for, so a slow history doesn't hold up the settings. The flag keeps a second load
    // from starting another request while one is under way.
    if (!isHistoryLoading)
        run(GetHistoriesCoroutine());
    const auto robot = co_await fetchRobot(true);
    if (!robot)
        co_return std::nullopt;
    // The outcome isn't looked at, because name and icon are only for display and save uses the
    // fixed item id. If the item isn't found, both keep their earlier values.
    co_await screen->belongings->UpdateUserItemCoroutine({});
    if (const auto kibble = screen->belongings->find(ITEM_ID_KARIKARI)) {
        foodName = FeedUtility::nameInOneLine(kibble->name);
        foodIcon = FeedUtility::GetItemIcon(screen->catalogue->FeedDataList, ITEM_ID_KARIKARI, true, true);
    }
    co_return FeedSettings{.robot = robot};
}

QList<FeedSettingPanel::Field> FeedSettingByTalkController::describe(const FeedSettings &edited) const
{
    return {flag(
                "voice", [](auto &settings) -> auto & { return command(settings).isEnabled; }),
            numbers(
                "limit", {1, 3, 5, 10, 30}, edited,
                [](auto &settings) -> auto & { return command(settings).feedCountLimitOfDay; }, limitTitle)};
}

Task<bool> FeedSettingByTalkController::save(FeedSettings edited)
{
    // Each of the three commands gives the basic food, so there is nothing to choose.
    command(edited).cmd1ItemId = command(edited).cmd2ItemId = command(edited).cmd3ItemId = ITEM_ID_KARIKARI;
    if (!co_await put(quorAPIRequest_PurchasePutRobotsChargeSettings(Shop::ownerId(), app().cdid(), *edited.robot)))
        co_return false;
    ActionLogController::Instance().SendAction_FeedByTalkSetting(app().cdid(), command(edited).isEnabled == 1,
                                                                 *command(edited).feedCountLimitOfDay);
    co_return true;
}

Task<> FeedSettingByTalkController::GetHistoriesCoroutine()
{
    history = {};
    hasHistoryFailed = false;
    isHistoryLoading = true;
    const ApiProc proc =
        co_await send(quorAPIRequest_PurchaseGetRobotsFeedHistories(Shop::ownerId(), app().cdid(), "2"));
    // A refusal can come inside a readable answer and could pass for a history without meals, so
    // the status is read first. Only a statusInfo that is present and not a success counts as a
    // refusal; an answer without one is still tried as a history.
    const auto status = proc->read<quorAPIResponse_PurchaseBase>();
    const bool isRefused = status && status->statusInfo && !status->IsSuccess();
    const auto answer = isRefused ? std::nullopt : proc->read<FeedHistories>();
    QVariantList rows;
    for (const FeedHistories::History &meal : answer.value_or(FeedHistories()).histories) {
        const QDateTime time = Util::DateUtility::ToLocalDateTime(meal.finishedTime.value_or(0));
        rows << QVariantMap{
            {"time", Util::DateUtility::ToMMDD(time) + time.toString(" HH:mm")},
            {"report", textOf(QUOR_STR_STU_FOOD_EASY_CONF_FEED_END).replace("[FEED_NAME]", meal.itemName)}};
    }
    // The loading flag falls last, when the rows and the failure flag are already set. A failure
    // and an owner without meals both leave the list empty, and hasHistoryFailed tells them apart.
    history = rows;
    hasHistoryFailed = !answer;
    isHistoryLoading = false;
}

Task<std::optional<FeedSettings>> FeedSettingFurufuruController::load()
{
    // Leaves user and robot empty, so foodCharge, coinCharge and command must not be used on these
    // settings.
    co_return FeedSettings{.isShakeEnabled = PlayerPref_Manager::GetBool(FeedFurufuruPopupController::settingKey)};
}

QList<FeedSettingPanel::Field> FeedSettingFurufuruController::describe(const FeedSettings &) const
{
    return {{.name = "shake",
             .isOn = [](const FeedSettings &settings) { return settings.isShakeEnabled; },
             .turn = [](FeedSettings &settings, bool on) { settings.isShakeEnabled = on; }}};
}

bool FeedSettingFurufuruController::mayTurnOn()
{
    if (FeedFurufuruPopupController::hasGyroscope())
        return true;
    run(FeedFurufuruPopupController::ProcForFurufuruShowError(textOf(QUOR_STR_ERR_FOOD_FUN_CONF_FOOD_DEVICE_SHAKE)));
    return false;
}

Task<bool> FeedSettingFurufuruController::save(FeedSettings edited)
{
    ActionLogController::Instance().SendAction_FeedFurufuruSetting(edited.isShakeEnabled);
    // UpdateFurufuruEnable reads this preference back, so it has to be written first, or the shake
    // box would take up the old setting.
    PlayerPref_Manager::SetBool(FeedFurufuruPopupController::settingKey, edited.isShakeEnabled);
    PlayerPref_Manager::Save();
    screen->feedFurufuruPopupController->UpdateFurufuruEnable();
    co_return true;
}

#include "moc_feed_setting_panels.cpp"
