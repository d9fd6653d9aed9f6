/*
 * Builds the usage events and sends them to the analytics library. Each public method picks an
 * action number and wraps its arguments with text(), id(), number(), flag() or source(), which add
 * the key and limits. The private SendAction() then clears the library's earlier values, adds the
 * new ones and sends the number last. Without a signed-in owner it stops before the first call;
 * before Init(), call() drops each step.
 */
#include "core/analytics/action_log_controller.h"

#include "core/state/global_params.h"

// These numbers are what the library receives as the event's identity, so they are written out and
// must stay as they are when entries are added or moved. The names never leave the app.
enum class ActionLogController::ActionType {
    Sample = 1010,
    QuietSetting = 6500,
    CooperatSetting = 6501,
    BiteSetting = 6503,
    HomeTVOnOffPush = 6510,
    HomeMivoAnimation = 6511,
    PushOpenNews = 6550,
    EnableAccessibility = 6551,
    FriendTutorialStep = 6600,
    FriendCalled = 6601,
    FriendChangeRegion = 6602,
    FriendDanceTutorial = 6603,
    FriendDanceLearn = 6604,
    FriendListFilter = 6605,
    GeneralErrorMessage = 6610,
    GeneralSingleAction = 6611,
    FeedSettingByTalk = 6650,
    FeedSettingFurufuru = 6651,
    FeedSettingAutoCharge = 6652,
    FeedMessageCardId = 6700,
    BookBehaviour = 6800,
    PhotoDownload = 6850,
    PhotoShare = 6851,
    ShopSortMethod = 6900,
    ShopFilterType = 6901,
    MapRedPepperSize = 6920,
    HistoryCategoryFilter = 6930,
    BioInfo = 6940,
    DigDigConfirmTreasureSearchPopup = 6950,
    NetworkTestResult = 6990,
};

namespace {

using Restriction = ActionLogController::Restriction;

// Limits handed to the library with each string. text() keeps one character less than the limit,
// so 32 leaves room for 31 and 1024 for 1023.
constexpr int shortText = 32, idText = 48, middleText = 64, longText = 128, errorText = 512, longestText = 1024;
// Bound in both directions: number() passes -10,000 and 10,000 as the range.
constexpr int largestNumber = 10'000;

// Cuts the value to one below maxLength before sending it with the limit itself. With shortText, a
// value of 40 characters keeps its first 31, while one of 20 goes out whole. The length counts
// QChars, so a character outside the basic plane takes two.
Restriction text(const char *key, const QString &value, int maxLength)
{
    constexpr bool mandatory = true;
    // A default QJsonValue is null, which holds the pattern's place in the argument list; leaving
    // it out would shift the limits after it.
    const QJsonValue noPattern;
    return {"AddRestrictionString", {key, mandatory, noPattern, 1, maxLength, value.left(maxLength - 1)}};
}

// Owner, character and similar ids share one limit, which keeps up to 47 characters.
Restriction id(const char *key, const QString &value)
{
    return text(key, value, idText);
}

// The value goes out unchanged beside its range; unlike text(), nothing is adjusted here.
Restriction number(const char *key, int value)
{
    return {"AddRestrictionInteger", {key, true, -largestNumber, largestNumber, value}};
}

// Values are mandatory unless the caller says otherwise, as the home animation does for
// "is_cancel".
Restriction flag(const char *key, bool value, bool mandatory = true)
{
    return {"AddRestrictionBoolean", {key, mandatory, value}};
}

Restriction source(ActionLogController::FRIEND_DANCE_FROM from)
{
    // Same order as FRIEND_DANCE_FROM: feed_licked is 3 and picks "feed_licked". The first entry
    // differs from its enumerator, friend_, whose underscore only avoids the C++ keyword.
    constexpr const char *names[] = {"friend", "friend_region", "feed", "feed_licked", "behaviour"};
    return text("from", names[int(from)], shortText);
}

} // namespace

// Sends one event as a series of library calls. A quiet setting makes four: ClearRestriction, a
// string for "cdid", a boolean for "enable", and SendAction with 6500.
void ActionLogController::SendAction(ActionType type, std::initializer_list<Restriction> values)
{
    if (!GlobalParams::IsSignIn())
        return;
    // The library gathers values between calls, so those of the previous event have to go before
    // new ones are added.
    call("ClearRestriction");
    for (const Restriction &value : values)
        call(value.method, value.arguments);
    // Has to come last: it carries only the number, and the values are the ones added just before.
    call("SendAction", {int(type)});
}

void ActionLogController::SendAction_QuietSetting(const QString &cdid, bool isPrim)
{
    SendAction(ActionType::QuietSetting, {id("cdid", cdid), flag("enable", isPrim)});
}

void ActionLogController::SendAction_CooperateSetting(const QString &cdid, bool isCooperate)
{
    SendAction(ActionType::CooperatSetting, {id("cdid", cdid), flag("enable", isCooperate)});
}

void ActionLogController::SendAction_BiteSetting(const QString &cdid, bool isPrim)
{
    SendAction(ActionType::BiteSetting, {id("cdid", cdid), flag("enable", isPrim)});
}

void ActionLogController::SendAction_HomeTVOnOffPush(bool on)
{
    SendAction(ActionType::HomeTVOnOffPush, {flag("on", on)});
}

void ActionLogController::SendAction_HomeMivoAnimation(const QString &cdid, const QString &behaviour,
                                                       const QString &detail, const QString &anim_name,
                                                       const QString &name, bool is_cancel)
{
    // The only event with an optional value: "is_cancel" is sent as not mandatory. The two names
    // get the longer limit and keep up to 127 characters, the behaviour and detail up to 63.
    SendAction(ActionType::HomeMivoAnimation,
               {id("cdid", cdid), text("behaviour", behaviour, middleText), text("detail", detail, middleText),
                text("anim_name", anim_name, longText), text("name", name, longText),
                flag("is_cancel", is_cancel, false)});
}

void ActionLogController::SendAction_PushOpenNews(const QString &messageId)
{
    // Uses text() rather than id(), so a message id may keep 63 characters instead of 47.
    SendAction(ActionType::PushOpenNews, {text("message_id", messageId, middleText)});
}

void ActionLogController::SendAction_EnableAccessibility(const QString &cuid, bool isEnable)
{
    SendAction(ActionType::EnableAccessibility, {id("cuid", cuid), flag("enable", isEnable)});
}

void ActionLogController::SendAction_FriendTutorialStep(const QString &cdid, const QString &step)
{
    SendAction(ActionType::FriendTutorialStep, {id("cdid", cdid), text("step", step, shortText)});
}

void ActionLogController::SendAction_FriendCalled(const QString &cdid, bool isNew)
{
    SendAction(ActionType::FriendCalled, {id("cdid", cdid), flag("new", isNew)});
}

void ActionLogController::SendAction_FriendDanceTutorial(const QString &cdid, bool isRegion, FRIEND_DANCE_FROM from)
{
    SendAction(ActionType::FriendDanceTutorial, {id("cdid", cdid), flag("region", isRegion), source(from)});
}

void ActionLogController::SendAction_FriendDanceLearn(const QString &cdid, const QString &cmid, int count, bool isNew,
                                                      FRIEND_DANCE_FROM from)
{
    // Both ids are cut separately, and the count travels as a number with its range. The origin is
    // turned into its name by source().
    SendAction(ActionType::FriendDanceLearn,
               {id("cdid", cdid), id("cmid", cmid), number("count", count), flag("new", isNew), source(from)});
}

void ActionLogController::SendAction_FriendListFilter(const QString &filterId)
{
    SendAction(ActionType::FriendListFilter, {text("filter_id", filterId, shortText)});
}

void ActionLogController::SendAction_GeneralErrorMessage(const QStringList &parts)
{
    // The screen is the last one reported through LogScreenView(), so a page has to report its
    // view before its errors for them to be counted under it. It is empty if no screen was
    // reported yet.
    SendAction(ActionType::GeneralErrorMessage,
               {text("screen_id", preScreenName, longText), text("error_message", parts.join(""), errorText)});
}

void ActionLogController::SendAction_GeneralSingleAction(const QString &unique_label)
{
    // Tied to the last reported screen in the same way, so one label can be told apart by where it
    // was used.
    SendAction(ActionType::GeneralSingleAction,
               {text("screen_id", preScreenName, longText), text("unique_label", unique_label, longText)});
}

void ActionLogController::SendAction_FeedByTalkSetting(const QString &cdid, bool isEnable, int limitNum)
{
    SendAction(ActionType::FeedSettingByTalk,
               {id("cdid", cdid), flag("enable", isEnable), number("limit_num", limitNum)});
}

void ActionLogController::SendAction_FeedFurufuruSetting(bool isEnable)
{
    SendAction(ActionType::FeedSettingFurufuru, {flag("enable", isEnable)});
}

void ActionLogController::SendAction_FeedAutoChargeSetting(const QString &cuid, bool isEnable, int triggerNum,
                                                           int purchaseNum)
{
    // Concerns the owner's account, hence "cuid" where the settings of a single character send
    // "cdid". Both amounts are sent even when the setting is being turned off.
    SendAction(ActionType::FeedSettingAutoCharge,
               {id("cuid", cuid), flag("enable", isEnable), number("trigger_num", triggerNum),
                number("purchase_num", purchaseNum)});
}

void ActionLogController::SendAction_FeedMessageCardId(const QString &msgCardId)
{
    SendAction(ActionType::FeedMessageCardId, {text("message_card_id", msgCardId, middleText)});
}

void ActionLogController::SendAction_BookBehaviour(const QString &cdid, const QString &behaviour, const QString &option)
{
    SendAction(ActionType::BookBehaviour,
               {id("cdid", cdid), text("behaviour", behaviour, middleText), text("option", option, middleText)});
}

void ActionLogController::SendAction_PhotoDownload(const QString &cpid, int ePhotoType, bool withFrame)
{
    // The photo type goes out as its bare number, so renumbering the caller's enum would change
    // the meaning of the reports.
    SendAction(ActionType::PhotoDownload,
               {text("cpid", cpid, longText), number("photoType", ePhotoType), flag("withFrame", withFrame)});
}

void ActionLogController::SendAction_PhotoShare(const QString &cpid, int ePhotoType, bool withFrame)
{
    SendAction(ActionType::PhotoShare,
               {text("cpid", cpid, longText), number("photoType", ePhotoType), flag("withFrame", withFrame)});
}

void ActionLogController::SendAction_ShopSortMethod(const QStringList &parts)
{
    // The parts run together without a separator: {"price", "up"} is sent as "priceup".
    SendAction(ActionType::ShopSortMethod, {text("sortmethod", parts.join(""), middleText)});
}

void ActionLogController::SendAction_ShopFilterType(const QStringList &parts)
{
    SendAction(ActionType::ShopFilterType, {text("sortmethod", parts.join(""), middleText)});
}

void ActionLogController::SendAction_MapRedPepperSize(const QString &size)
{
    // Cut to 31 characters here, so the cut at 63 in text() has nothing left to remove; the limit
    // told to the library is still 64.
    SendAction(ActionType::MapRedPepperSize, {text("size", size.left(shortText - 1), middleText)});
}

void ActionLogController::SendAction_HistorySelectFilter(const QString &filter)
{
    SendAction(ActionType::HistoryCategoryFilter, {text("filter", filter.left(shortText - 1), middleText)});
}

void ActionLogController::SendAction_DigDigConfirmTreasureSearchPopup(const QString &result, bool doNotShowInTheFuture,
                                                                      int rarity)
{
    SendAction(ActionType::DigDigConfirmTreasureSearchPopup,
               {text("result", result, middleText), flag("doNotShowInTheFuture", doNotShowInTheFuture),
                number("rarity", rarity)});
}

void ActionLogController::SendAction_NetworkTestResult(const QString &cuid, const QString &result)
{
    // The result gets the largest limit of the file and keeps up to 1023 characters; anything
    // after that is dropped from the end.
    SendAction(ActionType::NetworkTestResult, {id("cuid", cuid), text("result", result, longestText)});
}
